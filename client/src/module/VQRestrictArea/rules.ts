/** What the client and the server both judge a maze by. */
import { mazeCellIndex, mazeCellXy } from "../../../message/game/RestrictMsg";
import { RestrictGridContent } from "../../../message/enums";
import { RestrictAreaTbl } from "../../tbl";

export const MAZE_SIDE = 5;
export const MAZE_CELLS = MAZE_SIDE ** 2;
/** Where the dog comes into a layer. */
export const START_CELL = 0;
/** What a treasure is worth to the guild. */
export const FIND_POINTS = 10;
/** So many of the week's finds are listed, the newest. */
export const LOGS_KEPT = 30;
export const ACTION_POINT = "ACTIVE";

/** The hardest maze that a title opens. */
export const areaOfTitle = (cLv: number): RestrictAreaTbl | undefined =>
  RestrictAreaTbl.rows.findLast((row) => row.level <= cLv);

/** The cells on which one can step from here. */
export function neighboursOf(index: number): number[] {
  const [x, y] = mazeCellXy(index);
  return [
    [x + 1, y],
    [x, y + 1],
    [x - 1, y],
    [x, y - 1],
  ].flatMap(([nextX, nextY]) =>
    nextX >= 1 && nextX <= MAZE_SIDE && nextY >= 1 && nextY <= MAZE_SIDE
      ? mazeCellIndex(nextX, nextY)
      : [],
  );
}

export const countTreasures = (contents: Iterable<number | undefined>): number =>
  [...contents].filter((content) => content === RestrictGridContent.Treasure).length;

/** A fight's row on the wire: which cell, of which layer. */
export const guardFightId = (layer: number, cell: number): number => layer * MAZE_CELLS + cell;
export const parseGuardFightId = (id: number): [layer: number, cell: number] => [
  Math.floor(id / MAZE_CELLS),
  id % MAZE_CELLS,
];

/** The monster group of an area's guards. */
export const guardGroupOf = (areaId: number): number => 29200 + areaId;

export interface ActionPoints {
  /** Those that the server has booked. */
  stock: number;
  most: number;
  /** When the last one came back; 0 while none is missing. */
  since: number;
  secondsEach: number;
}

/** How many have come back since then. */
export function regained({ stock, most, since, secondsEach }: ActionPoints, now: number): number {
  if (stock >= most || since <= 0) return 0;
  return Math.max(0, Math.floor((now - since) / secondsEach));
}
