/** What client and server both judge a place by. */
import { inRange } from "../../../tbl";

/** A request for rankings names each by its kind, the first place and how many. */
export const NUMBERS_A_WISH = 3;

/** A value of the lands' ranking is the land times this, plus ten times what is known of it. */
const LAND = 10_000_000;
const PARTS = 10;

export const valueOfLand = (land: number, known: number): number => land * LAND + known * PARTS;
export const landOfValue = (value: number): [land: number, known: number] => [
  Math.floor(value / LAND),
  (value % LAND) / PARTS,
];

/** What pays a place: its own band or, where that asks for more points, the next one that he reaches. */
export function bandOf<Band extends { rank: readonly number[]; limit?: number }>(
  bands: readonly Band[],
  place: number,
  score = Infinity,
): Band | undefined {
  const own = bands.findIndex(({ rank }) => inRange(rank, place));
  return own < 0 ? undefined : bands.slice(own).find(({ limit = 0 }) => score >= limit);
}
