/** What the draws of the activities and the server both judge by; `boards.ts` has what the game does not need from its start. */
import type { Activity1Data } from "../../../../message/game/ActivityMsg";
import {
  type ItemPair,
  VQActivityboxLayerTbl,
  VQActivityduobaoTbl,
  VQActivitylotteryRewardTbl,
} from "../../../tbl";

/** `ActivityMSG.type` of the draws' pages. */
export enum DrawAction {
  Draw = 1,
  /** Rewards for rounds and layers, and the choice of the ruins. */
  Claim = 2,
  /** Everything that the stock can pay, an exchange, or the choice of the great reward. */
  Other = 3,
  /** Gives the last draws as a `DrawRecord[]`. */
  Record = 4,
}

export type DrawRecord = [time: number, prizes: ItemPair[]];

/** The price of the next draw of a board: the last one holds for all that follow. */
export const priceOfDraw = <P>(cost: readonly P[], opened: number): P | undefined =>
  cost[Math.min(cost.length - 1, opened)];

// The tower: its floors count from the top, its cells from the ground.

export const TOP_FLOOR = 1;
const LAYERS_A_BOX = 10_000;
const ROUNDS_A_LOTTERY = 1000;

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
