/** What client and server both judge a place by. */
import { inRange } from "../../../tbl";

/** What pays a place: its own band or, where that asks for more points, the next one that he reaches. */
export function bandOf<Band extends { rank: readonly number[]; limit?: number }>(
  bands: readonly Band[],
  place: number,
  score = Infinity,
): Band | undefined {
  const own = bands.findIndex(({ rank }) => inRange(rank, place));
  return own < 0 ? undefined : bands.slice(own).find(({ limit = 0 }) => score >= limit);
}
