/*
 * Checks the path from tables and player data to records, from records to the units of a combat,
 * and from there to worlds that play it. The first group looks at records, skills, talents, stats
 * and suppression, mostly against rows of the real tables. The second starts a game where it needs
 * a local player, and puts a fake playback in place of the display, which shows a turn per update
 * and notes what it was given. Worlds are then driven by hand through `update`, and their ends are
 * gathered from the finish callback.
 */
import { beforeAll, describe, expect, test } from "vitest";
import { loadTables } from "../../../../../tables";
import { pretend } from "../../../../../testing/pretend";
import { startGame } from "../../../../../testing/startGame";
import type { FightResult } from "../../../../message/commands";
import type { PetInitParams } from "../../../../message/fight/actorParams";
import { OtherDataGS2C } from "../../../../message/game/OtherDataGS2C";
import { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { fromJson, toJson } from "../../../../message/json";
import { HERO_ID } from "../../../../message/lineup";
import { VQ_oneHorcruxData } from "../../../../message/vq/VQHorcruxMsg";
import type { Game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { VQLingBaoTbl, VQMonsterAttributeTbl, VQRoleTalentTbl } from "../../../tbl";
import { makeLocalPlayerInitParams } from "../combat-player/localParams";
import * as L from "../logic";
import { castsOf } from "../logic/fixture";
import { BLUE_TEAM, makeSampleTeam, RED_TEAM } from "../samples/sampleTeams";
import { WorldFightSign } from "../WorldFightSign";
import * as W from "./index";
import {
  createWorld,
  createWorldWithBossWanted,
  createWorldWithLevelID,
  createWorldWithRemotePlayer,
  skipFightWithRemotePlayer,
} from "./localWorlds";
import type { CombatLayers, CombatPlayer } from "./BattleWorld";

// The builders look up rows by id, so the tables must be there before the first test.
beforeAll(loadTables);

describe("records", () => {
  test("monsters stand at their indices, with the level's attributes adjusted and their extras", () => {
    // The 0 in the middle is an empty place: it uses up no uid, yet the next monster keeps its
    // index. So the third entry has uid 2 at `pos` 2.
    const records = W.makeMonstersInitParams(
      new L.IDAllocator(),
      [101, 0, 102],
      ["5", "", "7"],
      20,
      15000,
      [1],
      [0, 0, 4],
    );
    expect(records).toMatchObject([
      { uid: 1, pos: 0, extraAttID: 5, monsterTitle: 1 },
      { uid: 2, pos: 2, extraAttID: 7, monsterTitle: 4 },
    ]);
    // Read from the table rather than written out, so the test holds when the sheet's numbers
    // change.
    const { HP, SPEED } = Object.fromEntries(VQMonsterAttributeTbl.getCfg(20)?.normal_type1 ?? []);
    const [tough] = W.createCombatOf(records, [], 1).units; // its unique attribute: a fifth more life
    // Life is scaled by the adjustment of 15000, which is 1.5, and then by the extra fifth. Speed
    // is not among the adjusted attributes and stays. The skill level is 1 + trunc(20 / 15) = 2.
    expect([
      tough.power.hp,
      tough.stats.get(L.StatType.SPEED),
      tough.caster.skills[0].level,
    ]).toEqual([Math.floor(HP * 1.5 * 1.2), SPEED, 2]);
  });

  // Quality 99 lies beyond the list of skills and gets the one at index 4.
  test.each([
    [2, 0],
    [6, 3],
    [99, 4],
  ])("a lingbao of quality %d has its skill %d", (antiqueQuality, index) => {
    const skills: L.SkillEntry[] = [];
    W.getAntiqueUnlockSkill(skills, {
      antiqueID: 5001,
      antiqueQuality,
      antiqueStar: 2,
      antiqueLV: 30,
    });
    // The star of 2 comes out as `lv` 3, and the level of 30 unchanged as `lv2`.
    expect(skills).toMatchObject([
      { id: VQLingBaoTbl.getCfg(5001)?.trueSkill[index], signs: 4 | 512, lv: 3, lv2: 30 },
    ]);
  });

  test("the hero's skills: own, lingbao by slot, artifact, talents of the chosen element", () => {
    // Any talent node that teaches a skill will do, so it is searched for and not named by id.
    const node = VQRoleTalentTbl.getAllCfg().find((row) => row.skill1?.length);
    const lingbao = (pos: number, cfgId: number) => ({ pos, lingbao: { cfgId, starLvId: 100 } });
    // The slots are given as 11, 2, 1, out of order on purpose: a result that merely followed the
    // array would fail below.
    const player = new UserDataGS2C().copydata({
      skillArr: [{ id: 1001, lv: 2 }],
      lingbaobattleData: { lingbaoArr: [lingbao(11, 5003), lingbao(2, 5001), lingbao(1, 5002)] },
      userRoleTalentData: { roleType: 1, mainTalentArr: [{ IdArr: [node?.nodeId, 1] }] },
    });
    // Reads `player` anew at each call, so the change of `roleType` further down counts in the
    // last check.
    const ids = (flags?: number) => W.getHeroSkills(player, flags).map(({ id }) => id);
    expect(ids()).toEqual([1001, 62120, 62110, 62130, ...(node?.skill1 ?? [])]);
    expect(ids(W.MakeLocalHeroParamsFlags.NoAntique | W.MakeLocalHeroParamsFlags.NoTalent)).toEqual(
      [1001],
    );
    // With no element chosen the node in `mainTalentArr` no longer teaches, and four skills are
    // left: the own one and three from the equipment.
    player.userRoleTalentData.roleType = 0;
    expect(ids()).toHaveLength(4);
  });

  test("a way of talents counts whole stages, and the levels of the last", () => {
    // Each row is written as stage and level in one number, so 23 is stage 2, level 3. Stage 1
    // lies below the asked stage and counts whole, 11 to 15; of stage 2 only levels up to 3 count.
    expect(
      W.collectPetTalentConfigs([], 1011, 2, 3).map((row) => row.talentStage * 10 + row.talentLv),
    ).toEqual([11, 12, 13, 14, 15, 21, 22, 23]);
  });

  test("a pet does its own skills at its grade, and what its talents teach as their texts tell", () => {
    // Its talents come from the front group and the selected way, 1011. The other way, 1012, is in
    // the record but is not read.
    const wolf: PetInitParams = {
      type: L.ActorType.Pet,
      uid: 1,
      pos: 0,
      cfgID: 10151,
      level: 1,
      skills: [],
      props: {},
      petTalentData: {
        frontTalentGroup: 1010,
        talentGroupA: 1011,
        talentGroupB: 1012,
        selectTalent: 1011,
        frontTalentLv: 11,
        talentStage: 2,
        talentLv: 5,
      },
    };
    const [{ caster }] = W.createCombatOf([wolf], [], 1).units;
    const levels = new Map(caster.skills.map(({ cfg, level }) => [cfg.raw.id, level]));
    // The first two ids are skills of the pet's row and have its grade, 5. The last two come from
    // talents only and have level 1. A skill that is absent would show as undefined.
    expect([10150, 10161, 5031, 5028].map((id) => levels.get(id))).toEqual([5, 5, 1, 1]);
  });

  test("the soul shares its hero's stats; dog and ghost have copies", () => {
    const { units } = W.createCombatOf([], makeSampleTeam(new L.IDAllocator(), BLUE_TEAM), 1);
    // A pet comes first, then the hero, with his soul directly after him.
    const [, hero, soul] = units;
    // The probe for sharing: whoever holds the same stats object now reads 1, while a copy still
    // has the 3520 from before.
    hero.stats.set(L.StatType.ATK, 1);
    // The big skills are split off: the soul has the three of them and the hero none.
    expect([
      soul.id,
      soul.pos,
      soul.power.energy,
      soul.caster.bigSkills.length,
      hero.caster.bigSkills,
    ]).toEqual([-hero.id, hero.pos, 2, 3, []]);
    expect([soul, ...units.slice(-2)].map(({ stats }) => stats.get(L.StatType.ATK))).toEqual([
      1, 3520, 3520,
    ]);
  });

  test("a partner has his row's attributes and the defaults; only pets with a row count their tags", () => {
    const partner = { type: L.ActorType.NPC as const, uid: 1, pos: 0, cfgID: 1 };
    const [{ power, caster }] = W.createCombatOf([partner], [], 1).units;
    // The life comes from the partner's row, the maximum of rage from the defaults that fill what
    // the row lacks.
    expect([power.hp, power.rageMax, caster.normalAttack?.cfg.raw.id]).toEqual([1485, 100, 1001]);
    // No pet has the id 7, so it must add no tags and not throw.
    const pets = [10106, 10406, 7].map((cfgID) => ({
      ...partner,
      type: L.ActorType.Pet as const,
      cfgID,
      level: 1,
      skills: [],
      props: {},
    }));
    // The first record has a pet's id but the type of an NPC. Were it counted, tag 1 would come to
    // 3 and not 2.
    const counts = W.createPetTagsCounter([{ ...partner, cfgID: 10106 }, ...pets]);
    expect([1, 4, 3].map((tag) => counts.get(tag))).toEqual([2, 1, 1]);
  });

  // Blue is two titles below the monsters, at 300 each: 10000 - 2 * 300 = 9400. With `powerSupOn`
  // the missing power counts as well, and 9400 * 0.8 = 7520. Red is ahead and keeps its full
  // 10000.
  test.each([
    { powerSupOn: 0, ofBlue: 9400, ofRed: 10000 },
    { powerSupOn: 1, ofBlue: 7520, ofRed: 10000 },
  ])("two titles and four tenths of the power short: $ofBlue", ({ powerSupOn, ofBlue, ofRed }) => {
    const ids = new L.IDAllocator();
    const combat = W.createCombatOf(
      makeSampleTeam(ids, RED_TEAM),
      makeSampleTeam(ids, BLUE_TEAM),
      1,
    );
    L.initPVESupOn(combat, 600, { powerSupOn, needFight: 1000 }, 3, 300, { monsterTitle: [5] });
    const [[blue], [red]] = combat.souls;
    expect([L.getPowerSupOn(blue, red), L.getPowerSupOn(red, blue)]).toEqual([ofBlue, ofRed]);
  });
});

describe("the player's fights", () => {
  // An empty object is enough, as the fake playback never looks at the layers.
  const NO_LAYERS = {} as CombatLayers;

  /** Shows a turn in one update. */
  function fakePlayback() {
    const shown = {
      turns: [] as L.TurnRecord[],
      speeds: [] as number[][],
      lives: [] as number[],
      destroyed: 0,
    };
    const combat_player: Partial<Game["combat_player"]> = {
      createCombatPlayer: () => ({ timeScales: [] }) as unknown as CombatPlayer,
      destroyCombatPlayer: () => shown.destroyed++,
      createActors() {},
      // Notes the life that the world shows, so that a test can look for a certain value among
      // them.
      setActorsPowers: (_player, powers) =>
        shown.lives.push(...[...powers.values()].map(({ hp }) => hp)),
      setCombatPlayerTurns: (_player, turns) => shown.turns.push(...turns),
      // `push` answers the new length, so this is true at each call, which tells the world that
      // the turn has been shown. The scales are copied, because the world empties that array
      // later.
      updateCombatPlayer: ({ timeScales }) => shown.speeds.push([...timeScales]) > 0,
      skipCombatPlayerTurns() {},
      // Slots 0 to 2 can be cast; a press on slot 3 is refused.
      isBigSkillCanCast: (_player, slot) => slot < 3,
    };
    pretend({ combat_player: combat_player as Game["combat_player"] });
    return shown;
  }

  test("client, server and other players describe the same camp, and it survives the wire", async () => {
    const { player } = await startGame({
      prepare: ({ data }) =>
        Object.assign(data.userFateData, { fateId: 1, level: 2, isApply: 1, buffTime: 3 }),
    });
    // Each description gets a new allocator. Otherwise the uids would differ and the comparisons
    // below would fail.
    const local = makeLocalPlayerInitParams(new L.IDAllocator());
    const { Hero, Pet, Partner } = L.ActorType;
    expect(local.map(({ type }) => type)).toEqual([Pet, Hero, Pet, Pet, Pet, Pet, Partner]);
    expect(local.slice(0, 6).map((record) => ("cfgID" in record ? record.cfgID : 0))).toEqual(
      DC.getFormationForFight().map((pet) => pet?.cfgId),
    );
    expect(W.makePlayerInitParams(new L.IDAllocator(), player.data)).toEqual(local);
    const seen = W.makeRemotePlayerInitParams(
      new L.IDAllocator(),
      new OtherDataGS2C().copydata(player.data),
    );
    // `toEqual` passes over undefined properties, so this says that the other player's view is the
    // same but for the blessing.
    expect(seen).toEqual(local.map((record) => ({ ...record, blessing: undefined })));

    const { combat, red, blue } = W.createLevelFight(30, player.data, 9);
    const turns = L.simulateToEndWithAutoInputs(new L.Arena(), combat);
    expect(turns[0].actions[0].effects[0]).toMatchObject({ buffID: 62912 });
    // Through JSON and back: nothing in the turns may be lost or changed on the way between server
    // and client.
    const result: FightResult = fromJson(
      toJson<FightResult>({ turns: [turns], redUnits: red, blueUnits: [blue] }),
    );
    expect(result.turns[0]).toEqual(turns);
  });

  test("a world plays turn by turn, takes a press for the next turn, and ends once", async () => {
    const shown = fakePlayback();
    const ends: boolean[] = [];
    const ids = new L.IDAllocator();
    const world = createWorld(
      NO_LAYERS,
      W.makeMonstersInitParams(ids, [9001], [], 50, 10000),
      makeSampleTeam(ids, BLUE_TEAM),
      {
        // The callback must answer a boolean; the length after a push is above 0, so it answers
        // true.
        finishCallback: (win) => ends.push(win) > 0,
      },
    );
    // The presses happen while the array is built, in this order and before the first update. Slot
    // 3 is refused by the playback, slot 1 accepted.
    expect([world.curPlayerIndex, world.castBigSkill(3), world.castBigSkill(1)]).toEqual([
      0,
      false,
      true,
    ]);
    // Far more updates than the fight has turns, so that an end reported twice would show.
    for (let frame = 0; frame < 400; frame++) world.update(0.016, 2);
    // Souls have negative uids and the lone monster has no soul, so these are the player's big
    // skills. The one press is played in turn 2 and in no other.
    expect(
      shown.turns
        .filter((turn) => castsOf([turn]).some(({ uid }) => uid < 0))
        .map(({ turn }) => turn),
    ).toEqual([2]);
    // Leaving after the end must not report a second result, and the second `destroy` must not
    // destroy the player again: one end and one destroyed player are expected.
    world.exit();
    world.destroy();
    world.destroy();
    expect([
      ends,
      shown.speeds.length,
      shown.speeds[0],
      world.player.timeScales,
      shown.destroyed,
    ]).toEqual([[true], shown.turns.length, [2], [], 1]);
  });

  test("a press for a turn in which the foe's big skill comes first waits for the next", () => {
    const shown = fakePlayback();
    const ids = new L.IDAllocator();
    // Both teams draw from the same allocator, or their uids would clash in one combat.
    const [red, blue] = [RED_TEAM, BLUE_TEAM].map((team) => makeSampleTeam(ids, team));
    const world = createWorld(NO_LAYERS, red, blue, {});
    const { combat } = world;
    const [soul] = combat.souls[L.Camps.Blue];
    // One update shows one turn, so this steps the fight by a turn and answers the casts of the
    // latest.
    const next = () => (world.update(0.016, 1), castsOf(shown.turns.slice(-1)));
    next();
    // Red now acts first and, with full energy on both sides, its big skill comes before Blue's.
    // Lack of energy thus cannot be why the press waits.
    combat.firstHandCamp = L.Camps.Red;
    for (const { power } of combat.souls.flat()) power.energy = power.energyMax;
    world.castBigSkill();
    const turns = [next(), next()];
    // The soul does not cast in the turn of the press but in the one after, so the press is kept
    // and not dropped.
    expect(turns.map((casts) => casts.some(({ uid }) => uid === soul.id))).toEqual([false, true]);
  });

  test("a duel shows the other player as Red, from his full life to the end", async () => {
    const { player } = await startGame();
    const shown = fakePlayback();
    const other = new OtherDataGS2C().copydata(player.data);
    // A shorter camp for the other player, so that the uids tell the camps apart.
    other.deputyData.deputyPosArr.length = 1;
    const ends: boolean[] = [];
    const world = createWorldWithRemotePlayer(
      NO_LAYERS,
      W.GamePlayType.BiWuDaHui,
      undefined,
      other,
      "fightSite2.jpg",
      (win) => ends.push(win) > 0,
    );
    // No sign was passed, so it comes from the kind of play.
    expect(world.options).toMatchObject({
      fightSign: WorldFightSign.Ladder,
      bgURL: "fightSite2.jpg",
      playerFlags: W.CombatPlayerFlags.ZoomOnBegin,
    });
    for (let frame = 0; frame < 400; frame++) {
      world.autoCastBigSkill();
      world.update(0.016, 1);
    }
    const { red, blue } = world.combat.statistics[0];
    // Red drew its uids first: 1, 2 and 3, with the 2 seen twice as the hero and his soul of uid
    // -2. Blue therefore starts at 4.
    expect([ends, red.slice(0, 4).map(({ uid }) => Math.abs(uid)), blue[0].uid]).toEqual([
      [true],
      [1, 2, 2, 3],
      4,
    ]);
    // The other hero's full life must have been shown at some time, not only what was left of it.
    expect(shown.lives).toContain(
      W.makeRemoteHeroInitParams(new L.IDAllocator(), 0, 0, other).props.HP,
    );
  });

  test("the local camp follows the formation, and the lamp in use comes after the dog", async () => {
    await startGame();
    const { formationData, vq_horcruxData: lamps } = DC.selfVo;
    const [formation] = formationData.formationArr;
    const petID = formation.deputyId.find((id) => id !== HERO_ID);
    // The hero is first in these arrays, yet the pet is expected first with uid 1: records follow
    // the places on the field, not the order of the formation.
    Object.assign(formation, { idx: [6, 4], deputyId: [HERO_ID, petID] });
    lamps.horcruxDic[5201] = VQ_oneHorcruxData.with({ id: 5201, lv: 6 });
    // The lamp must be both owned and in use to join the fight as the ghost.
    lamps.curId = 5201;
    DC.dogzData.stagelevel = 3;
    expect(makeLocalPlayerInitParams(new L.IDAllocator())).toMatchObject([
      { uid: 1, type: L.ActorType.Pet, pos: L.Positions.Pos5 },
      { uid: 2, type: L.ActorType.Hero, pos: L.Positions.Pos6 },
      { uid: 3, type: L.ActorType.Partner, stage: 3 },
      { uid: 4, type: L.ActorType.Ghost, pos: L.Positions.NormalPosGhost, cfgID: 5201 },
    ]);
  });

  test("empty and unknown monsters leave their places empty; leaving loses; a destroyed world is silent", async () => {
    await startGame();
    fakePlayback();
    const ends: boolean[] = [];
    const finish = (win: boolean) => ends.push(win) > 0;
    // The 0 is an empty place and 7 has no row. Neither becomes a unit, and the other two keep
    // their indices 1 and 3, which are `Pos2` and `Pos4`.
    const wanted = createWorldWithBossWanted(
      NO_LAYERS,
      { monster: [0, 501, 7, 502], monsterTitle: [], monsterLevel: 60 },
      10000,
      0,
      finish,
    );
    expect(
      wanted.combat.units.filter(({ camp }) => camp === L.Camps.Red).map(({ pos }) => pos),
    ).toEqual([L.Positions.Pos2, L.Positions.Pos4]);
    // Leaving before the end counts as a defeat and is reported at once.
    wanted.exit();
    const level = createWorldWithLevelID(NO_LAYERS, 1, finish);
    // Both worlds share one callback. The single false is from the world that was left, so the
    // destroyed one reported nothing in spite of its updates.
    level.destroy();
    for (let frame = 0; frame < 400; frame++) level.update(0.016, 1);
    expect(ends).toEqual([false]);
  });

  // In the last case neither side can bring the other down in time, and a fight that runs out is
  // no win for the local player.
  test.each([
    { HP: 1, ATK: 1, wins: true },
    { HP: 1e8, ATK: 1e8, wins: false },
    { HP: 1e9, ATK: 0, wins: false }, // nobody falls
  ])("the instant result against a hero of $HP life and $ATK attack", async ({ HP, ATK, wins }) => {
    await startGame();
    expect(
      skipFightWithRemotePlayer(
        new OtherDataGS2C().copydata({ propFight: { HP, ATK }, skillArr: [{ id: 1001, lv: 1 }] }),
      ),
    ).toBe(wins);
  });

  test("what is skipped counts the player's big skills", async () => {
    await startGame({ lingbao: [5001, 5004, 5006] });
    fakePlayback();
    DC.selfVo.propFight.ATK = 1e6;
    // Without them he never gets so far in thirty rounds.
    const tough = new OtherDataGS2C().copydata({ propFight: { HP: 1.08e8, ATK: 1 } });
    // The same foe is beaten in both ways of skipping: computed without a world here, and by
    // `skip` on a world below. The second result is read right after the call, so `skip` must
    // report it before it returns.
    const wins = [skipFightWithRemotePlayer(tough)];
    const { MainLevel } = W.GamePlayType;
    const finish = (win: boolean) => wins.push(win) > 0;
    createWorldWithRemotePlayer(NO_LAYERS, MainLevel, undefined, tough, "", finish).skip();
    expect(wins).toEqual([true, true]);
  });
});
