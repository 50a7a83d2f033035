/** The fights that the client computes for the local player. */
import type { ActorInitParams } from "../../../../message/fight/actorParams";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import { DC } from "../../../manager/DataCenter";
import { VQMainLevelTbl } from "../../../tbl";
import { makeLocalPlayerInitParams } from "../combat-player/localParams";
import { type BossGroup, makeBossInitParams } from "../combat-player/monsterParams";
import { makeRemotePlayerInitParams } from "../combat-player/playerParams";
import { getRandomInt } from "../core/utils";
import {
  Arena,
  IDAllocator,
  initPVPSupOn,
  isBlueWin,
  simulateToEndWithAutoInputs,
  TITLE_SUPPRESSION_BP,
} from "../logic";
import { WorldFightSign } from "../WorldFightSign";
import {
  type BattleWorldOptions,
  type CombatLayers,
  CombatPlayerFlags,
  GamePlayType,
  type LocalFinishCallback,
} from "./BattleWorld";
import { createLevelFight, type Fight } from "./levelFight";
import { LocalWorld } from "./LocalWorld";
import { createCombatOf } from "./units";

/**
 * Handed to the world as `skipRound` of a duel against another player. A main level takes its own
 * from its row instead.
 */
const DUEL_SKIP_ROUND = 2;

/**
 * A kind of play that is absent here gives `undefined`, and the world then gets no fight sign
 * unless the caller names one. `MainLevel` is such a kind: `createWorldWithLevelID` sets its sign
 * itself.
 */
const FIGHT_SIGNS: Partial<Record<GamePlayType, WorldFightSign>> = {
  [GamePlayType.JiangHuQieCuo]: WorldFightSign.Arena,
  [GamePlayType.WuLinJinBang]: WorldFightSign.EliteArena,
  [GamePlayType.BiWuDaHui]: WorldFightSign.Ladder,
  [GamePlayType.BaoZangZhengDuo]: WorldFightSign.Treasure,
  [GamePlayType.LingShouMiJing]: WorldFightSign.Pet,
};

/**
 * Draws the seed itself, so two calls with the same records may go differently. Both camps should
 * take their uids from one `IDAllocator`, since `createCombatOf` finds units by uid across the
 * camps.
 */
export function createWorld(
  layer: CombatLayers,
  red: ActorInitParams[],
  blue: ActorInitParams[],
  options: BattleWorldOptions,
): LocalWorld {
  return new LocalWorld(
    layer,
    { combat: createCombatOf(red, blue, drawSeed()), red, blue },
    options,
  );
}

/** The kind of play gives the fight sign, unless the options have one. */
export function createWorldForGamePlay(
  gamePlayType: GamePlayType,
  layer: CombatLayers,
  redUnits: ActorInitParams[],
  blueUnits: ActorInitParams[],
  finishCallback: LocalFinishCallback,
  options: BattleWorldOptions = {},
): LocalWorld {
  const fightSign = options.fightSign ?? FIGHT_SIGNS[gamePlayType];
  // The spread comes first, so that the resolved sign and the callback replace whatever `options`
  // holds under those names.
  return createWorld(layer, redUnits, blueUnits, { ...options, fightSign, finishCallback });
}

/**
 * The local player is Blue, made from `DC.selfVo` by the same `createLevelFight` that the server
 * uses. Only the seed is drawn here.
 */
export function createWorldWithLevelID(
  layer: CombatLayers,
  levelID: number,
  finishCallback: LocalFinishCallback,
): LocalWorld {
  // This row serves the background and the skip round alone. Without a row `createLevelFight`
  // throws, so no world is made with these two left undefined for want of one.
  const level = VQMainLevelTbl.getCfg(levelID);
  return new LocalWorld(layer, createLevelFight(levelID, DC.selfVo, drawSeed()), {
    finishCallback,
    fightSign: WorldFightSign.MainLevel,
    playerFlags: CombatPlayerFlags.ZoomOnBegin,
    levelID,
    bgURL: level?.battleBg,
    skipRound: level?.skip,
  });
}

export function createWorldWithBossWanted(
  layer: CombatLayers,
  group: BossGroup,
  attrAdj: number,
  uniqueAttID: number,
  finishCallback: LocalFinishCallback,
  look: Pick<BattleWorldOptions, "bgURL" | "skipRound" | "flags"> = {},
): LocalWorld {
  // One allocator for both camps: the bosses draw their uids first, the local player's camp
  // carries on after them.
  const ids = new IDAllocator();
  const red = makeBossInitParams(ids, group, attrAdj, uniqueAttID);
  const options = { ...look, playerFlags: CombatPlayerFlags.ZoomOnBegin };
  return createWorldForGamePlay(
    GamePlayType.LingShouMiJing,
    layer,
    red,
    makeLocalPlayerInitParams(ids),
    finishCallback,
    options,
  );
}

/**
 * The other player is Red and the local one Blue. An explicit `fightSign` wins over that of the
 * kind of play, and a missing `seed` makes `createDuel` draw one.
 */
export function createWorldWithRemotePlayer(
  layer: CombatLayers,
  gamePlayType: GamePlayType,
  fightSign: WorldFightSign | undefined,
  other: SharedUserData,
  bgURL: string | undefined,
  finishCallback: LocalFinishCallback,
  seed?: number,
): LocalWorld {
  return new LocalWorld(layer, createDuel(other, seed), {
    ...{ finishCallback, bgURL, fightSign: fightSign ?? FIGHT_SIGNS[gamePlayType] },
    ...{ playerFlags: CombatPlayerFlags.ZoomOnBegin, skipRound: DUEL_SKIP_ROUND },
  });
}

/** The whole fight at once, all big skills cast by themselves; answers whether the local player wins. */
export function skipFightWithRemotePlayer(other: SharedUserData): boolean {
  // Only the last turn record is asked. When the rounds run out with nobody fallen, that is no win
  // for Blue.
  return isBlueWin(simulateToEndWithAutoInputs(new Arena(), createDuel(other).combat).at(-1));
}

/** The server computes its duels alike: `againstPlayer`. */
export function createDuel(other: SharedUserData, seed = drawSeed()): Fight {
  // Red draws its uids before Blue. A camp of three records as Red has 1 to 3, and the local camp
  // then starts at 4.
  const ids = new IDAllocator();
  const red = makeRemotePlayerInitParams(ids, other);
  const blue = makeLocalPlayerInitParams(ids);
  const combat = createCombatOf(red, blue, seed);
  const { combatPower, cLv } = DC.selfVo;
  // The suppression is set on a combat whose units already stand. Blue's power and level go before
  // Red's in each pair.
  initPVPSupOn(combat, combatPower, other.combatPower, cLv, other.cLv, TITLE_SUPPRESSION_BP);
  return { combat, red, blue };
}

/** A generator reads 32 bits of its seed; a wider draw would leave the low ones empty. */
function drawSeed(): number {
  return getRandomInt(0, 2 ** 32 - 1);
}
