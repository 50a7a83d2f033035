// @ownModules: it counts the pictures that are held, and other files leave theirs behind.
import { describe, expect, test, vi } from "vitest";
import {
  clock,
  liveCounts,
  resources,
  setPainter,
  stage,
  textsOnScreen,
  tweens,
} from "../../../../../engine";
import { loadTables } from "../../../../../tables";
import { freshStart, play, until } from "../../../../../testing/bench";
import { zvCfg } from "../../../../cfg/zvCfg";
import { artPainter, installArt } from "../../../art";
import { VQBuffTbl, VQMonsterGroupTbl, VQSkillClientTbl, VQSkillTbl } from "../../../tbl";
import * as L from "../logic";
import { standardProps } from "../samples/fighters";
import { type Camps, sampleCamps, StagedFight } from "../samples/StagedFight";
import * as playback from ".";
import { getBuffLooks } from "./buffs";
import { isAway } from "./movement";
import { ActorHideFlags } from "./records";
import { showAmount } from "./showEffect";
import { beginLoopVFX } from "./vfx";

vi.setConfig({ testTimeout: 600_000 }); // hundreds of fights, on a busy machine

async function start(): Promise<void> {
  await loadTables();
  freshStart();
  installArt();
  vi.spyOn(console, "log").mockImplementation(() => {}); // every sound is logged
}

async function staged(camps: Camps, seed = 1): Promise<StagedFight> {
  const fight = new StagedFight(camps, seed);
  await until(() => fight.player.isReady);
  return fight;
}

/** Frames of so many ms, until the fight ends or the test holds. */
async function watch(fight: StagedFight, frameMs = 50, stops = () => false): Promise<void> {
  for (let frames = 0; fight.finishes === 0 && !stops(); frames++) {
    if (frames > 50_000) throw new Error(`the fight hangs in turn ${fight.player.turnIndex}`);
    clock.step(frameMs);
    await new Promise(setImmediate);
  }
}

/** A group of the tables, against a team of its level that bears some more skills of the tables. */
function campsOf(n: number): Camps {
  const groups = VQMonsterGroupTbl.getAllCfg();
  const { group_id, monsterLevel } = groups[(n * 7919) % groups.length];
  const skills = VQSkillTbl.getAllCfg();
  const camps = sampleCamps(n % 5 === 0 ? undefined : group_id);
  camps.blue.forEach((record, at) => {
    if (record.type !== L.ActorType.Pet) return;
    record.skills.push({ id: skills[(n * 6 + at) % skills.length].id, lv: 1 });
    if (n % 5 !== 0) record.props = standardProps("hero", monsterLevel);
  });
  return camps;
}

function expectEndOfSimulation(
  { combat, player, bars, finishes }: StagedFight,
  what: string,
): void {
  const shown = combat.units.map(({ id }) => {
    const actor = playback.findActor(player, id)!;
    const { hp, hpMax, shield, rage, energy } = actor;
    const buffs = actor.buffs.map(({ buffID }) => buffID).sort();
    return { id, hp, hpMax, shield, rage, energy, buffs, isAway: isAway(player, actor) };
  });
  const computed = combat.units.map(({ id, power: { hp, hpMax, shield, rage, energy }, buff }) => {
    const buffs = [...new Set(buff.buffs.map(({ cfg }) => cfg.raw.id))].sort();
    return { id, hp, hpMax, shield, rage, energy, buffs, isAway: false };
  });
  expect(shown, what).toEqual(computed);
  for (const { actor, ui } of bars.flat())
    expect((actor.camp ? ui.m_enemy : ui.m_own).value, what).toBe(actor.hp / actor.hpMax);
  expect([finishes, player.timeScales, player.coroutines], what).toEqual([1, [], []]);
}

/** Those that do not stand with their bearer, or are still fading. */
const strayEffects = ({ actors }: playback.CombatPlayer) =>
  actors.flatMap(({ view, loopVFXs }) =>
    [...loopVFXs.values()].filter(
      ({ x, sk }) => sk && (sk.x !== view.sk!.x + x || tweens.count(sk) > 0),
    ),
  );

test("over 240 fights, at any speed and when skipped, all ends as the simulation says", async () => {
  await start();
  for (let n = 0; n < 240; n++) {
    const fight = await staged(campsOf(n), n);
    const before = JSON.stringify(fight.turns);
    fight.speed = n % 14 === 0 ? [1, 2, 3, 6][(n / 14) % 4] : 18;
    if (n % 3 === 1) {
      let frames = (n * 13) % 90;
      await watch(fight, 50, () => frames-- === 0);
      playback.skipCombatPlayerTurns(fight.player);
      expect(strayEffects(fight.player), `fight ${n}`).toEqual([]);
    }
    await watch(fight, 100);
    clock.step(100);
    expectEndOfSimulation(fight, `fight ${n}`);
    expect(JSON.stringify(fight.turns)).toBe(before);
    fight.dispose();
  }
});

test("100 fights that are left at any moment leave nothing behind", async () => {
  await start();
  const countAfter = async (fights: number) => {
    for (let n = 0; n < fights; n++) {
      const fight = await staged(campsOf(n), n);
      let frames = 10 + ((n * 17) % 70);
      fight.speed = 3;
      await watch(fight, 50, () => frames-- === 0);
      if (n % 4 === 0) playback.fadeOutAndDestroyActors(fight.player, L.Camps.Red);
      fight.dispose();
    }
    await play(100);
    resources.releaseUnused();
    return { ...liveCounts(), nodes: stage.numChildren, textures: resources.pictureList.length };
  };
  expect(await countAfter(100)).toEqual(await countAfter(1));
  expect(resources.pictureList).toEqual([]);
});

test("every skill that is cast shows an effect, and so does every buff that passes", async () => {
  await start();
  const bare = VQSkillClientTbl.getAllCfg().filter(
    (row) => row.action && !row.hitVFX && !row.campVFX,
  );
  const unseen = VQBuffTbl.getAllCfg().filter(
    ({ id, buffTime }) => buffTime > 0 && getBuffLooks(id).length === 0,
  );
  expect([...bare, ...unseen].map(({ name }) => name)).toEqual([]);
});

describe("turns", () => {
  test("playing starts at the index, waits while paused, and counts on over trimmed and new lists", async () => {
    await start();
    const fight = await staged(sampleCamps());
    const { player, turns } = fight;
    playback.setCombatPlayerTurns(player, turns.slice(0, 3), 1);
    playback.pauseCombatPlayer(player);
    await play(1500);
    expect(player.globalTurnIndex).toBe(0);
    playback.resumeCombatPlayer(player);
    await until(() => player.globalTurnIndex === 1);
    expect(player.turnData).toBe(turns[1]);
    playback.trimCombatPlayerTurns(player);
    await watch(fight);
    expect([player.globalTurnIndex, player.isFinished]).toEqual([1, true]);
    fight.finishes = 0;
    playback.pushCombatPlayerTurns(player, turns.slice(2, 4));
    await watch(fight);
    expect([player.globalTurnIndex, playback.getLastTurn(player)]).toEqual([3, turns[3]]);
  });

  test("a great skill shows its banner, darkens the bystanders, and its numbers add up", async () => {
    await start();
    const fight = await staged(sampleCamps());
    const { player } = fight;
    fight.seekCast(({ skill }) => VQSkillClientTbl.getCfg(skill)?.name === "满堂红");
    const [first] = [player.turnIndex];
    let told = 0;
    player.onNumber = (isDamage, value) => (told += isDamage ? value : 0);
    await until("满堂红");
    await until(() => player.shade === 1);
    await watch(fight, 16, () => player.turnIndex > first + 1);
    const effects = fight.turns[first].actions.flatMap((action) => action.effects);
    const dealt = effects.flatMap((one) =>
      "damage" in one && !(one.flags & L.DamageEffectFlags.NoFloatText) ? one.damage : [],
    );
    expect(told).toBe(dealt.reduce((sum, damage) => sum + damage));
  });

  test("a heal that gives nothing does not take the place of a blow's total", async () => {
    await start();
    const { player } = await staged(sampleCamps());
    const onNumber = (player.onNumber = vi.fn());
    const [actor] = player.actors;
    for (const heal of [0, 5])
      showAmount(player, actor, Object.assign(new L.TEHeal(), { heal }), heal);
    expect(onNumber.mock.calls).toEqual([[false, 5, actor.camp]]);
  });

  test("rage that a skill takes is told as a word, and what the blows bring is not", async () => {
    await start();
    const fight = await staged(sampleCamps());
    fight.seekCast(({ skill }) => VQSkillClientTbl.getCfg(skill)?.name === "一醉方休");
    await until("怒气-20");
    expect(textsOnScreen()).not.toContain("怒气+");
  });

  test("a summon is unseen until its cast lands, and a third row makes the camera step back", async () => {
    await start();
    const fight = await staged(sampleCamps());
    const { player } = fight;
    const count = player.actors.length;
    fight.seekCast(({ effects }) => effects.some(({ type }) => type === L.TurnEffectType.Summon));
    const summon = await until(() => player.actors.at(count));
    expect([summon.hideFlags > 0, player.camera.targetScale]).toEqual([true, zvCfg.combatZooms[1]]);
    await until(() => summon.view.sk?.visible);
    expect(player.camera.targetScale).toBe(zvCfg.combatZooms[2]);
    const { x, y } = player.root.localToGlobal(summon.view.sk!.x, summon.view.sk!.y - 40);
    expect(playback.peekActorFromScreen(player, x, y)).toBe(summon);

    // A skip may leave fewer rows, and no frame follows.
    const { root, bg } = player;
    await until(() => root.scaleX === zvCfg.combatZooms[2]);
    for (const one of player.actors) one.hideFlags |= ActorHideFlags.Summon;
    playback.resetPlayerZoom(player);
    expect(bg!.width * bg!.scaleX * root.scaleX).toBeGreaterThanOrEqual(stage.width);
  });
});

test("those beside the board stand apart, dog and lamp change places on the screen only, and a fading camp is off the list at once and takes its wards along", async () => {
  await start();
  const camps = sampleCamps();
  const lamp = camps.red.find(({ type }) => type === L.ActorType.Ghost)!;
  for (const team of [1, 2]) camps.red.push({ ...lamp, uid: 900 + team, team });
  const { player } = await staged(camps);
  const onRim = player.actors.filter(({ pos }) => pos >= L.Positions.NormalFightPosNum);
  const places = new Set(onRim.map(({ view, camp }) => `${camp} ${view.tilePos.y}`));
  expect([onRim.length, places.size]).toEqual([6, 6]);

  const isDog = ({ type }: { type: L.ActorType }) => type === L.ActorType.Partner;
  expect(player.actors.find(({ initParams }) => isDog(initParams))?.pos).toBe(
    L.Positions.NormalPosGhost,
  );
  expect(camps.red.find(isDog)?.pos).toBe(L.Positions.NormalPosPartner);

  const red = playback.getHeroActor(player, L.Camps.Red)!;
  const { buffVFX } = VQBuffTbl.getAllCfg().find((row) => row.buffVFX)!;
  const ward = beginLoopVFX(red, player, 1, buffVFX!, 0, 0, 1, red.view.dir);
  await until(() => ward.sk);
  playback.fadeOutAndDestroyActors(player, L.Camps.Red);
  expect([player.actors.includes(red), red.destroyed, player.shields.length]).toEqual([
    false,
    false,
    4,
  ]);
  await play(260);
  expect([ward.sk!.alpha < 1, ward.sk!.alpha]).toEqual([true, red.view.sk!.alpha]);
  await play(260);
  expect(red.destroyed).toBe(true);
});

test("wings run in on their wearer's back, from the first frame on", async () => {
  await start();
  const camps = sampleCamps();
  const winged = { sex: 1, skinCloth: 0, skinWeapon: 0, skinWing: 7201 };
  for (const record of camps.red)
    if (record.type === L.ActorType.Hero) record.showPlayerArgs = winged;
  const { player } = await staged(camps);
  const { view, wingView } = playback.getHeroActor(player, L.Camps.Red)!;
  expect(wingView!.sk!.visible).toBe(true);
  expect(Math.abs(wingView!.sk!.x - view.sk!.x)).toBeLessThan(20);
});

test("a figure that cannot be loaded is told, and the fight still ends", async () => {
  await loadTables();
  const { errors } = freshStart();
  setPainter({
    ...artPainter,
    puppet(url) {
      if (url.includes("/hero/")) throw new Error("lost");
      return artPainter.puppet(url);
    },
  });
  const fight = await staged(sampleCamps());
  installArt();
  fight.speed = 18;
  await watch(fight);
  expect(fight.player.hasFailed).toBe(true);
  expectEndOfSimulation(fight, "without heroes");
  expect(textsOnScreen()).not.toContain("undefined");
  errors.length = 0;
});
