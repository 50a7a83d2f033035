/** What lies in a raw stone, for the hall, its pavilion and the auction alike. */
import type { VQGambleJadeTbl } from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import { drawByWeights } from "../../players";

const WHOLE = 10_000;

/** A row of `VQGambleJade`, `VQGambleSmallJade` or `VQGambleAuction`. */
export type Jade = Pick<
  VQGambleJadeTbl,
  | "addandreduce"
  | "addsign"
  | "addsignweight"
  | "reducesign"
  | "reducesignweight"
  | "fundamentalvalue"
  | "keepvalue"
>;

/** A row of `VQGambleStone`, `VQGambleSmallStone` or `VQGambleStoneAuction`. */
export interface RawStone {
  maybejade: number[];
  jadeweight: number[];
}

export const drawJade = (chance: Chance, { maybejade, jadeweight }: RawStone): number =>
  drawByWeights(chance, maybejade, jadeweight);

/** What the connoisseurs' estimate comes to: it spans nine stones of ten, and most lie at its lower end. */
export const guessedWorth = ({ predict_value: [low, high] }: { predict_value: number[] }): number =>
  (2 * low + high) / 3;

/** The signs that so many knocks will show, and the stone's worth after each. No sign shows twice. */
export function cut(
  chance: Chance,
  jade: Jade,
  knocks: number,
): { signs: number[]; jiazhiArr: number[] } {
  const signs: number[] = [];
  const jiazhiArr: number[] = [];
  let share = WHOLE;
  for (let knock = 0; knock < knocks; knock++) {
    const isGood = drawByWeights(chance, [true, false], jade.addandreduce);
    const [pairs, weights] = isGood
      ? [jade.addsign, jade.addsignweight]
      : [jade.reducesign, jade.reducesignweight];
    const fresh = weights.map((weight, at) => (signs.includes(pairs[at][0]) ? 0 : weight));
    const isSpent = fresh.every((weight) => weight === 0);
    const [sign, change] = drawByWeights(chance, pairs, isSpent ? weights : fresh);
    signs.push(sign);
    share += change;
    jiazhiArr.push(worth(jade, share));
  }
  return { signs, jiazhiArr };
}

/** A jade's worth at so many ten-thousandths of its base value, within its own bounds. */
function worth({ fundamentalvalue, keepvalue: [least, most] }: Jade, share: number): number {
  const kept = Math.min(most, Math.max(least, share));
  return Math.round((fundamentalvalue * kept) / WHOLE);
}
