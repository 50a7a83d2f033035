import { measures } from "../../../../art/parts";
import { type Members, row } from "../../../../engine";
import { claimButton } from "./claim";
import { lines, listRow, type RowOptions } from "./panels";
import { part } from "./parts";
import { rankPlace } from "./ranking";
import { rewardList } from "./RewardList";
import { caption } from "./texts";

export interface ClaimRowOptions extends RowOptions {
  /** So many rewards are seen at once; what is more scrolls. */
  shown?: number;
}

type None = Record<never, never>;

/** Three of them leave a row of 924 a title of eight letters. */
const SIDE = 104;
const GAP = 13;
const OVERHANG = 8;

/** A row's rewards, of which so many are seen at once. */
export const rowRewards = (shown = 3) =>
  rewardList({
    side: SIDE,
    gap: GAP,
    padding: OVERHANG,
    maxWidth: shown * (SIDE + GAP) - GAP + 2 * OVERHANG,
  });

/** From left to right: what it is for, the rewards, the button. For a ground of its own; else take `claimRow`. */
export const claimable = <D extends Members>(words: D, shown?: number) => ({
  words: lines(words),
  m_rewards: rowRewards(shown),
  m_claim: claimButton(),
});

/** A list's row for what is claimed once it is reached. `before` stands at its left, and has the controllers. */
export const claimRow = <D extends Members, B extends Members = None>(
  { shown, ...options }: ClaimRowOptions,
  words: D,
  before = {} as B,
) =>
  listRow(
    { height: measures.rows.middle, gap: 16, ...options },
    { ...before, ...claimable(words, shown) },
  );

/** A list's row for the rewards of a place, or of several. */
export const placeRow = <A extends Members = None>(after = {} as A) =>
  listRow(
    { height: measures.rows.middle },
    { place: rankPlace({ width: 170 }), m_rewards: rowRewards(5), ...after },
  );

/** A title and its rewards on a dark strip over a scene, then `after`. */
export const rewardStrip = <A extends Members = None>(after = {} as A) =>
  row(
    { width: 960, height: 112, gap: 16, padding: [0, 24] },
    {
      ground: part("strip", { inset: 0 }),
      m_title: caption("", { grow: 1, align: "left", fontSize: 36 }),
      m_rewards: rewardList({ side: 92 }),
      ...after,
    },
  );
