/** What the draws of the activities and the server both judge by. */
import type { Activity1Data } from "../../../message/game/ActivityMsg";
import {
  type ItemPair,
  VQActivityboxLayerTbl,
  type VQActivityboxTbl,
  VQActivityduobaoTbl,
  VQActivityLotteryTbl,
  VQActivitylotteryModuleTbl,
  VQActivitylotteryRewardTbl,
} from "../../tbl";

/** `ActivityMSG.type` of the draws' pages. */
export enum DrawAction {
  Draw = 1,
  /** Rewards for rounds and layers, and the choice of the ruins. */
  Claim = 2,
  /** Everything that the stock can pay, or an exchange. */
  Other = 3,
  /** Gives the last draws as a `DrawRecord[]`. */
  Record = 4,
}

export type DrawRecord = [time: number, prizes: ItemPair[]];

/** The price of the next draw of a board: the last one holds for all that follow. */
export const priceOfDraw = <P>(cost: readonly P[], opened: number): P | undefined =>
  cost[Math.min(cost.length - 1, opened)];

/** How many draws at these prices a stock covers; at least the one that is then refused. */
export function drawsFor(
  prices: readonly ItemPair[],
  stockOf: (key: ItemPair[0]) => number,
): number {
  const left = new Map<ItemPair[0], number>();
  const isShort = ([key, amount]: ItemPair) => {
    left.set(key, (left.get(key) ?? stockOf(key)) - amount);
    return left.get(key)! < 0;
  };
  const at = prices.findIndex(isShort);
  return Math.max(1, at < 0 ? prices.length : at);
}

/** Turning all at once stops where the last prize is won: from there on the player is asked first. */
export const drawsToLast = (goal: number, drawn: number): number =>
  drawn < goal ? goal - drawn : Infinity;

// The tower: its floors count from the top, its cells from the ground.

export const TOP_FLOOR = 1;
const LAYERS_A_BOX = 10_000;
const ROUNDS_A_LOTTERY = 1000;

/** The round that follows so many passed ones. After the last it comes again. */
export function roundAfter(lottery: number, passed: number): number {
  const rounds = VQActivityLotteryTbl.getAllCfg().flatMap((row) =>
    row.lottery_ID === lottery ? row.round_ID : [],
  );
  return Math.min(passed + 1, Math.max(...rounds));
}

/** The prizes of a round in the order of the cells: the ground floor first, the top prize last. */
export const jackpotOf = (lottery: number, round: number): VQActivitylotteryModuleTbl[] =>
  VQActivitylotteryModuleTbl.getAllCfg()
    .filter((row) => row.lottery_ID === lottery && row.round_ID === round)
    .sort((a, b) => b.layer_ID - a.layer_ID || a.ID - b.ID);

/** The floors that the light can reach in a round, after so many passed ones. */
export const floorsOf = (lottery: number, round: number, passed: number): VQActivityLotteryTbl[] =>
  VQActivityLotteryTbl.getAllCfg().filter(
    (row) => row.lottery_ID === lottery && row.round_ID === round && row.unlock <= passed,
  );

export const roundRewardsOf = (lottery: number): VQActivitylotteryRewardTbl[] =>
  VQActivitylotteryRewardTbl.getAllCfg().filter((row) => row.lottery_ID === lottery);

export const roundOf = (code: number): number => code % ROUNDS_A_LOTTERY;

type Passed = Pick<Activity1Data, "allCount" | "strArr">;

/** The rewards for rounds passed that were not taken yet. */
export const openRounds = (lottery: number, { allCount, strArr }: Passed) =>
  roundRewardsOf(lottery).filter(
    ({ criteria_round: code }) => roundOf(code) <= allCount && !strArr.includes(String(code)),
  );

// The cellar.

export const layerRewardsOf = (box: number): VQActivityboxLayerTbl[] =>
  VQActivityboxLayerTbl.getAllCfg().filter(({ layer }) => Math.floor(layer / LAYERS_A_BOX) === box);

/**
 * The chests that can open next. The good ones wait until enough others are open; where only they
 * are left, they come.
 */
export function nextChests({ rate, min_count }: VQActivityboxTbl, opened: readonly number[]) {
  const closed = rate.flatMap((weight, chest) =>
    opened.includes(chest) ? [] : { chest, weight, isReady: opened.length >= min_count[chest] },
  );
  const ready = closed.filter(({ isReady }) => isReady);
  return ready.length > 0 ? ready : closed;
}

export const layerOf = (code: number): number => code % LAYERS_A_BOX;

/** The rewards for layers emptied that were not taken yet. */
export const openLayers = (box: number, { allCount, strArr }: Passed) =>
  layerRewardsOf(box).filter(
    ({ layer }) => layerOf(layer) <= allCount && !strArr.includes(String(layer)),
  );

// The ruins: three rings, of which the outer two each have a cell that leads inwards.

/** `Activity1Data.numArr` of the ruins. */
export enum Relic {
  Cycle,
  Ring,
  /** Until when the player may stay on an inner ring, in the server's seconds. */
  EndTime,
  /** 1: to go on here, or to the next cycle. */
  Choice,
  /** How often each of the two exchanges was made. */
  Exchange1,
  Exchange2,
}

/** After the last row its board comes again. */
export function relicRow(activity: number, cycle: number): VQActivityduobaoTbl | undefined {
  const rows = VQActivityduobaoTbl.getAllCfg().filter((row) => row.activityID === activity);
  return rows[Math.min(cycle, rows.length) - 1];
}

export const ringsOf = (row: VQActivityduobaoTbl): ItemPair[][] => [
  row.outercircleitem,
  row.middlecircleitem,
  row.innercircleitem,
];

/** The cells that lead inwards, by ring. */
export const specialsOf = (row: VQActivityduobaoTbl): number[] => [
  row.outerspecial,
  row.middleouterspecial,
];

/** Where one may draw who stands on `ring`; `isTimed` while the time for inner rings runs. */
export function ringToDraw(ring: number, isTimed: boolean, isDone: readonly boolean[]): number {
  if (ring === 0 && !isDone[0]) return 0;
  if (ring > 0 && isTimed && !isDone[ring]) return ring;
  const open = isDone.slice(0, 2).indexOf(false);
  return open < 0 ? 2 : open;
}
