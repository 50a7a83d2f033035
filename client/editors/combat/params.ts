/** From the camps of the editor to a combat. */
import type {
  ActorInitParams,
  HeroInitParams,
  PetInitParams,
} from "../../message/fight/actorParams";
import { DeputyGS2C } from "../../message/game/DeputyGS2C";
import {
  LingBaoBattleData,
  LingBaoItem,
  LingBaoPos,
  LingBaoSlotData,
} from "../../message/game/LingBaoMsg";
import { deepClone } from "../../message/messageBase";
import { VQ_oneHorcruxData } from "../../message/vq/VQHorcruxMsg";
import { DC } from "../../src/manager/DataCenter";
import { MakeLocalHeroParamsFlags } from "../../src/module/combat/combat-player/heroSkills";
import {
  makeGhostInitParamsFromHorcruxData,
  makePetInitParams,
  makeRemoteHeroInitParams,
  makeRemoteHeroPartnerInitParams,
  makeRemotePlayerInitParams,
} from "../../src/module/combat/combat-player/playerParams";
import { makeMonsterInitParams } from "../../src/module/combat/combat-player/monsterParams";
import {
  ActorType,
  Arena,
  Camps,
  type Combat,
  createCombat,
  getCol,
  getNoLevelSkills,
  IDAllocator,
  isCombatOver,
  Positions,
  simulateToCondition,
  turnByTurn,
  TurnInput,
  type TurnRecord,
} from "../../src/module/combat/logic";
import { createCombatConfigSource, createUnits } from "../../src/module/combat/world";
import { getHQSkills } from "../../src/module/VQHQ/rules/lamps";
import { placedProps } from "../../src/module/VQLingBao/rules";
import {
  type AttrPair,
  VQLingBaoStarLvTbl,
  VQLingBaoTbl,
  VQPetTbl,
  VQRoleGradeTbl,
} from "../../src/tbl";
import { findOwnPet, getActorType } from "../kit/units";
import { type BothCamps, type CampEditor, slotsOf, TalentType, type UnitInfo } from "./camps";
import { getRoleTalentSkills } from "./talents";

/** Of a stage of the pets' talents. */
const ALL_LEVELS = 1000;

/**
 * A combat ready to run, with the records its units were made from. The export writes those
 * records beside the turns, so they must describe the same units.
 */
export interface EditedFight {
  combat: Combat;
  redParams: ActorInitParams[];
  blueParams: ActorInitParams[];
}

/** Red gets its ids first. */
export function createCombatFromUnitsEditor(
  editor: BothCamps & { idAllocator: IDAllocator },
  seed: number,
  logFunc?: Combat["debugLog"],
): EditedFight {
  // Both camps draw from one allocator, which keeps uids distinct within the combat. It is
  // replaced for each combat, so the numbers do not run on from the battle before.
  const ids = (editor.idAllocator = new IDAllocator());
  const redParams = createActorInitParamsFromCampEditor(ids, editor.red);
  const blueParams = createActorInitParamsFromCampEditor(ids, editor.blue);
  const combat = createCombat(ids, seed, createCombatConfigSource(), undefined, logFunc);
  createUnits(combat, Camps.Red, redParams);
  createUnits(combat, Camps.Blue, blueParams);
  return { combat, redParams, blueParams };
}

/**
 * A fetched player's team replaces the whole setup: units, lingbao, dog, lamp and attribute
 * changes of the camp are then not read. An ID whose data are not there yet falls back to the
 * units.
 */
export function createActorInitParamsFromCampEditor(
  ids: IDAllocator,
  camp: CampEditor,
): ActorInitParams[] {
  const { userID, userdata } = camp;
  return userID && userdata
    ? makeRemotePlayerInitParams(ids, userdata)
    : makeUnitInitParams(ids, camp);
}

/** The combat is played to its end, which its last round is at the latest. Gives the record of each turn. */
export function generatePredictTurns(
  combat: Combat,
  inputMap: Pick<ReadonlyMap<number, TurnInput>, "get">,
): TurnRecord[] {
  const arena = new Arena();
  const turns: TurnRecord[] = [];
  while (!isCombatOver(combat)) {
    // Nothing but `get` is asked of the map, so the export can pass an object that answers
    // AutoCast for any turn. A turn without an entry is played with None.
    const input = inputMap.get(combat.turn) ?? TurnInput.None;
    // Each pass simulates one turn and keeps its record, until the combat counts as over. A combat
    // that is over from the start gives an empty list.
    turns.push(simulateToCondition(arena, combat, turnByTurn, input)[0]);
  }
  return turns;
}

/** The fighters by position; then the dog and the lamp, who belong to a hero. */
function makeUnitInitParams(ids: IDAllocator, camp: CampEditor): ActorInitParams[] {
  // Lanes count from 1 and teams from 0, so lane 3 becomes team 2. Without simTeam everybody is in
  // team 0.
  const teamAt = (pos: Positions) => (camp.simTeam ? getCol(pos) - 1 : 0);
  // Places that give no fighter turn into an empty list, which flatMap drops. The index is still
  // the place on the board, so gaps do not shift the units behind them.
  const fighters = camp.units.flatMap(
    (unit, pos) => makeFighter(ids, camp, unit, teamAt(pos), pos) ?? [],
  );
  const heroes = fighters.filter(({ type }) => type === ActorType.Hero);
  // A set, so two heroes in one team still get one dog and one lamp between them. A camp without a
  // hero gets neither, even with both switches on.
  const teams = new Set(heroes.map(({ team = 0 }) => team));
  const beside: ActorInitParams[] = [];
  for (const team of teams) {
    if (camp.useDog) {
      const dog = makeRemoteHeroPartnerInitParams(ids, team, Positions.NormalPosPartner, DC.selfVo);
      // The record is made from the player's own data, and the stage set in the editor is laid
      // over it.
      beside.push({ ...dog, stage: camp.dogStage });
    }
    const lamp = camp.useGhost && makeLamp(ids, camp, team);
    if (lamp) beside.push(lamp);
  }
  return [...fighters, ...beside];
}

function makeFighter(
  ids: IDAllocator,
  camp: CampEditor,
  unit: UnitInfo,
  team: number,
  pos: Positions,
): ActorInitParams | undefined {
  switch (getActorType(unit)) {
    case ActorType.Hero:
      return makeHero(ids, camp, unit, team, pos);
    case ActorType.Pet:
      return makePet(ids, unit, team, pos);
    case ActorType.Monster:
      return { ...makeMonsterInitParams(ids, pos, unit.id, 0, unit.lv), team };
    case ActorType.NPC:
      return { type: ActorType.NPC, uid: ids.alloc(), pos, team, cfgID: unit.id };
    default:
      return undefined; // a lamp stands beside the board
  }
}

/** The player's own hero, with the level, the lingbao and the talents of the editor. */
function makeHero(
  ids: IDAllocator,
  camp: CampEditor,
  { lv, talent }: UnitInfo,
  team: number,
  pos: Positions,
): HeroInitParams {
  const own = DC.selfVo;
  const lingbaobattleData = makeLingbao(camp);
  const isOwnTalent = talent.type !== TalentType.Role;
  // With a Role talent the player's own talents are left out, and the skills of the chosen stage
  // are appended below. Otherwise the hero would have both sets.
  const { None, NoTalent } = MakeLocalHeroParamsFlags;
  // A shallow copy with other lingbao, so the player's live record is not changed by a test
  // battle.
  const player = { ...own, lingbaobattleData } as typeof own;
  const hero = makeRemoteHeroInitParams(ids, team, pos, player, isOwnTalent ? None : NoTalent);
  const props = { ...hero.props };
  // Changes attributes in the copy made above and holds each at 0 or more after every single step,
  // so the order of the calls matters.
  const add = (pairs: readonly AttrPair[], sign: 1 | -1) => {
    for (const [key, value] of pairs) props[key] = Math.max(0, (props[key] ?? 0) + sign * value);
  };
  // The edited shares are added before the player's own are taken off. With 100 in the props, 80
  // to add and 150 to remove, this gives 180 and then 30. The other way round, the floor at 0
  // would make it 80.
  add(placedProps(lingbaobattleData, own.shipGrade), 1);
  add(VQRoleGradeTbl.getCfg(lv)?.prop ?? [], 1);
  add(placedProps(own.lingbaobattleData, own.shipGrade), -1);
  add(VQRoleGradeTbl.getCfg(own.shipGrade)?.prop ?? [], -1);
  const skills = [...hero.skills, ...getNoLevelSkills(getRoleTalentSkills([], talent))];
  // The attribute text travels beside the props and is not added into them here.
  return { ...hero, level: lv, props, skills, devStatsMod: parseStatsMod(camp.statsMod) };
}

/**
 * Turns the editor's fields back into the form the player's record has, the reverse of
 * loadAntiqueData: quality and star are looked up to find the star row's ID. The tujianLv stays
 * the player's own.
 */
function makeLingbao(camp: CampEditor): LingBaoBattleData {
  const battle = new LingBaoBattleData();
  battle.tujianLv = DC.selfVo.lingbaobattleData.tujianLv;
  for (const [pos, { antiqueID, antiqueQuality, antiqueStar, antiqueLV }] of slotsOf(camp)) {
    const step = VQLingBaoTbl.getCfg(antiqueID)?.step ?? 0;
    const stars = VQLingBaoStarLvTbl.getCfgByQuality(step, antiqueQuality);
    const star = stars.find((row) => row.star === antiqueStar);
    // An empty slot, or a quality and star that the table does not have, yields neither a lingbao
    // nor a slot level.
    if (!star) continue;
    const lingbao = LingBaoItem.with({ cfgId: antiqueID, starLvId: star.id });
    battle.lingbaoArr.push(LingBaoPos.with({ pos, lingbao }));
    battle.slotArr.push(LingBaoSlotData.with({ pos, lv: antiqueLV }));
  }
  return battle;
}

/** The player's own pet of that kind, else one as it comes. */
function makePet(
  ids: IDAllocator,
  { id, lv, talent }: UnitInfo,
  team: number,
  pos: Positions,
): PetInitParams {
  const own = findOwnPet(id);
  // The own pet is cloned because the level is written into it next, which would otherwise change
  // the player's real pet.
  const pet = own ? deepClone(own) : DeputyGS2C.with({ cfgId: id });
  const record = makePetInitParams(ids, team, pos, Object.assign(pet, { lv }), DC.selfVo);
  const row = VQPetTbl.getCfg(id);
  // Without a Pet talent the record keeps the talents it came with.
  if (talent.type !== TalentType.Pet || !row) return record;
  const { frontTalentgroup, talentGroupA, talentGroupB } = row;
  // Group A is the selected one, and both talent levels are set to the same high number, so the
  // stage is the part that the editor varies.
  const petTalentData = {
    frontTalentGroup: frontTalentgroup ?? 0,
    talentGroupA: talentGroupA ?? 0,
    talentGroupB: talentGroupB ?? 0,
    selectTalent: talentGroupA ?? 0,
    frontTalentLv: ALL_LEVELS,
    talentStage: talent.stage,
    talentLv: ALL_LEVELS,
  };
  return { ...record, petTalentData };
}

/** The lamp that stands on one of the camp's places, else the player's own. */
function makeLamp(ids: IDAllocator, camp: CampEditor, team: number): ActorInitParams | undefined {
  // When several lamps are placed, the first by position is taken. Every team with a hero gets
  // this lamp, each time under a uid of its own.
  const lamp = camp.units.find((unit) => getActorType(unit) === ActorType.Ghost);
  if (!lamp) return makeGhostInitParamsFromHorcruxData(ids, DC.selfVo.vq_horcruxData, team);
  const skills = getHQSkills([], VQ_oneHorcruxData.with({ id: lamp.id, lv: lamp.lv }));
  const place = { uid: ids.alloc(), pos: Positions.NormalPosGhost, team };
  return { type: ActorType.Ghost, ...place, cfgID: lamp.id, baseLevel: 0, skills };
}

/** "ATK:100, HP:-50" */
export function parseStatsMod(text: string | null | undefined): [string, number][] | undefined {
  // An empty text means no change at all, which is undefined and not an empty list.
  if (!text) return undefined;
  try {
    return text.split(",").flatMap((piece): [string, number][] => {
      const parts = piece.split(":");
      // A piece needs exactly one colon. "ATK:100, HP:-50" gives ATK with 100 and HP with -50, the
      // space before HP being trimmed; other pieces are skipped without a message.
      return parts.length === 2 ? [[parts[0].trim(), Number(parts[1])]] : [];
    });
  } catch (error) {
    // Reached when the value is not a string, which a loaded file can bring since this field is
    // not checked on loading. The fight then goes on without changes.
    console.error("statsMod", error);
    return undefined;
  }
}
