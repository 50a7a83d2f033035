/** What the draws' screens and the server both judge by. */
import type { OneLottery } from "../../../message/game/TreasureHuntMsg";
import type { VipData } from "../../../message/game/RechargeMsg";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  furthestExploreEvent,
  type ItemKey,
  type ItemPair,
  VQExploreChapterTbl,
  VQExtrarewardTbl,
  VQGachaGeneralTbl,
  type VQGachaSpecialTbl,
  VQItemTbl,
  VQPetTbl,
  VQRaterewardRandomTbl,
} from "../../tbl";

/** `type` of `LotteryMsg` */
export enum DrawKind {
  Pool = 1,
  Boxes = 2,
  ExtraReward = 4,
  Slingshot = 5,
}

/** What a draw is paid with. */
export enum BuyType {
  Free = 0,
  Cost2 = 1,
  Cost1 = 2,
}

export enum DrawPool {
  Pet = 1,
  Treasure = 5,
}

/** Marks the points that come on top of a draw's prizes. */
export const POINTS_TAG = "drawpoint";
/** Claims every extra reward that is due. */
export const ALL_DUE = -1;

const QUALITY_STEP = 100;
const FRAGMENT = 9;
const EVENTS_A_CHAPTER = 1000;

/**
 * The quality of a prize, a hundred for each. Only pets and fragments are prizes that a guarantee
 * speaks of; materials are 0, however fine.
 */
export function prizeQuality(key: ItemKey): number {
  const pet = VQPetTbl.getCfg(Number(key));
  if (pet) return pet.quality;
  const item = VQItemTbl.getCfg(Number(key));
  return item?.type === FRAGMENT ? item.quality * QUALITY_STEP : 0;
}

/** The list that a pool draws from. A pool with several has one for each land. */
export function dropRowOf(
  { pool1 }: VQGachaGeneralTbl,
  land: number,
): VQRaterewardRandomTbl | undefined {
  return VQRaterewardRandomTbl.getCfg(pool1[Math.min(Math.max(land, 1), pool1.length) - 1]);
}

export interface Chance {
  prize: ItemPair;
  /** 1 is certain. */
  chance: number;
}

/** The chances of one draw, by which the server draws and which the screens show. */
export function chancesOf(pool: VQGachaGeneralTbl, land: number): Chance[] {
  const drops = dropRowOf(pool, land);
  if (!drops) return [];
  const sum = drops.rate.reduce((total, rate) => total + rate, 0);
  return drops.reward.map((prize, at) => ({ prize, chance: drops.rate[at] / sum }));
}

const counterOf = ({ reset }: Pick<VQGachaSpecialTbl, "reset">) =>
  `allCount${reset}` as "allCount1" | "allCount2" | "allCount3";

/** Draws since such a prize came last. */
export const drawsTowards = (lottery: OneLottery | undefined, row: VQGachaSpecialTbl): number =>
  lottery?.[counterOf(row)] ?? 0;

export function setDrawsTowards(lottery: OneLottery, row: VQGachaSpecialTbl, draws: number): void {
  lottery[counterOf(row)] = draws;
}

export interface ScoreTrack {
  count: number;
  target: number;
  row: VQExtrarewardTbl;
}

/**
 * The extra reward that comes next. They are claimed in their order: `erLun` counts the claims,
 * and `erCount` the draws of the cycle, which begins anew after the last of them.
 */
export function scoreTrackOf(type: number, erLun: number, erCount: number): ScoreTrack | undefined {
  const rows = VQExtrarewardTbl.getCfgAll(type);
  if (!rows?.length) return undefined;
  const row = rows[erLun % rows.length];
  return { count: erCount, target: row.val, row };
}

/** Takes the next extra reward off the track, if it is due. */
export function claimExtraReward(lottery: OneLottery): VQExtrarewardTbl | undefined {
  const track = scoreTrackOf(lottery.type, lottery.erLun, lottery.erCount);
  if (!track || track.count < track.target) return undefined;
  lottery.erLun++;
  if (track.row === VQExtrarewardTbl.getCfgAll(lottery.type)?.at(-1))
    lottery.erCount -= track.target;
  return track.row;
}

/** What whoever has a month card pays in a pool with `is_sale`, in per cent. */
const CARD_PERCENT = 80;
export const FULL_PERCENT = 100;

export const percentOf = (
  { is_sale }: Pick<VQGachaGeneralTbl, "is_sale">,
  { mcET }: Pick<VipData, "mcET">,
  now: number,
): number => (is_sale && mcET > now ? CARD_PERCENT : FULL_PERCENT);

/** No purse holds a part of a ticket. */
export const costAt = ([key, amount]: ItemPair, percent: number): ItemPair => [
  key,
  Math.ceil((amount * percent) / FULL_PERCENT),
];

/** The place of a number of draws among the options of a pool. */
export const optionOf = ({ count }: VQGachaGeneralTbl, draws: number): number =>
  count.indexOf(draws);

/** The furthest land that the player has come to, from 1. */
export function landReached(ud: UserDataGS2C): number {
  const chapter = Math.floor(furthestExploreEvent(ud) / EVENTS_A_CHAPTER);
  return VQExploreChapterTbl.getCfg(chapter)?.mainLandId ?? 1;
}
