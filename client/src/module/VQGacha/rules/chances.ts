/** What a draw may bring, and how likely it is. */
import type { OneLottery } from "../../../../message/game/TreasureHuntMsg";
import {
  type ItemKey,
  type ItemPair,
  VQGachaGeneralTbl,
  type VQGachaSpecialTbl,
  VQItemTbl,
  VQPetTbl,
  VQRaterewardRandomTbl,
} from "../../../tbl";

const QUALITY_STEP = 100;
const FRAGMENT = 9;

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

/** Of a piece that a guarantee brings: fragments by their number, a pet whole. */
export function fragmentsOf({ pool2 }: VQGachaSpecialTbl): number {
  const [[key, count] = [0, 0]] = VQRaterewardRandomTbl.getCfg(pool2)?.reward ?? [];
  return VQItemTbl.getCfg(Number(key))?.type === FRAGMENT ? count : 0;
}

const counterOf = ({ reset }: Pick<VQGachaSpecialTbl, "reset">) =>
  `allCount${reset}` as "allCount1" | "allCount2" | "allCount3";

/** Draws since such a prize came last. */
export const drawsTowards = (lottery: OneLottery | undefined, row: VQGachaSpecialTbl): number =>
  lottery?.[counterOf(row)] ?? 0;

export function setDrawsTowards(lottery: OneLottery, row: VQGachaSpecialTbl, draws: number): void {
  lottery[counterOf(row)] = draws;
}
