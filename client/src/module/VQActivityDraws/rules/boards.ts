/** How the boards of the draws go: the tower's floors, the cellar's chests, the rings of the ruins. */
import {
  type ItemPair,
  type VQActivityboxTbl,
  type VQActivityduobaoTbl,
  VQActivityLotteryTbl,
  VQActivitylotteryModuleTbl,
} from "../../../tbl";

/** The kinds of the card boards' entries: the draw itself, and the last prize. Those between are the cells of the rounds. */
export const BOARD = 0;
export const LAST_PRIZE = 9;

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

/** The prizes of a round in the order of the cells: the ground floor first, the top prize last. */
export const jackpotOf = (lottery: number, round: number): VQActivitylotteryModuleTbl[] =>
  VQActivitylotteryModuleTbl.getAllCfg()
    .filter((row) => row.lottery_ID === lottery && row.round_ID === round)
    .sort((a, b) => b.layer_ID - a.layer_ID || a.ID - b.ID);

/**
 * The floors on which the light can stop next, after so many rounds and so many turns of this one. The
 * upper ones are out of reach at first; a turn that is certain has one only.
 */
export function nextFloors(lottery: number, passed: number, turns: number): VQActivityLotteryTbl[] {
  const round = roundAfter(lottery, passed);
  const floors = VQActivityLotteryTbl.getAllCfg().filter(
    (row) => row.lottery_ID === lottery && row.round_ID === round && row.unlock <= passed,
  );
  const certain = floors.find(({ max_num }) => max_num > 0 && turns + 1 >= max_num);
  return certain ? [certain] : floors.filter(({ min_num }) => turns + 1 >= min_num);
}

/** The round that follows so many passed ones. After the last it comes again. */
export function roundAfter(lottery: number, passed: number): number {
  const rounds = VQActivityLotteryTbl.getAllCfg().flatMap((row) =>
    row.lottery_ID === lottery ? row.round_ID : [],
  );
  return Math.min(passed + 1, Math.max(...rounds));
}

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
