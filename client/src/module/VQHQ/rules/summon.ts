/** The soul summon: its pool, and the bubbles that it leaves. */
import type { HorcruxBubbleData } from "../../../../message/vq/VQHorcruxMsg";
import { HorcruxColor } from "../../../../message/enums";
import { type ItemPair, type VQHQ2PrayerTbl, VQHQ2SetTbl } from "../../../tbl";

/** Each becomes a soul stone of its colour. */
export const CRYSTALS: Record<HorcruxColor, number> = {
  [HorcruxColor.Blue]: 643,
  [HorcruxColor.Red]: 644,
  [HorcruxColor.Green]: 645,
};

export const colourOfCrystal = (item: number): HorcruxColor | undefined =>
  [HorcruxColor.Blue, HorcruxColor.Red, HorcruxColor.Green].find((one) => CRYSTALS[one] === item);

export const SUMMONS = [1, 10];

export const summonCost = (pool: VQHQ2PrayerTbl, count: number): ItemPair[] =>
  pool.cost.map(([key, amount]) => [key, amount * count]);

/** Bubbles that hang at once, and the seconds in which one ripens. */
export function bubbleLimits(): [most: number, seconds: number] {
  const [most = 0, seconds = 0] = VQHQ2SetTbl.getCfg(1)?.maxCountAndTime ?? [];
  return [most, seconds];
}

/** One ripens after the other. */
export function ripeTime(bubbles: readonly HorcruxBubbleData[], now: number): number {
  return Math.max(now, ...bubbles.map(({ time }) => time)) + bubbleLimits()[1];
}
