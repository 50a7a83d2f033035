import type { CollectionItem } from "../../../message/game/CollectionMsg";
import { type BagItem, isSameType, type Shape, shapeOf, type VQBagData } from "./rules";

/** Where a piece would come to lie, and what has to make room for it. */
export interface Place {
  x: number;
  y: number;
  swap?: BagItem;
  can: boolean;
}

/** The place of a piece whose first cell is held over this one. */
export function placeFor(
  board: VQBagData,
  item: CollectionItem,
  at: { x: number; y: number },
): Place {
  const [width, height] = shapeOf(item.cfgId);
  const isFree = board.getItem(item.id)
    ? board.canMoveItem(item.id, at.x, at.y)
    : board.canPlaceItem({ width, height }, at.x, at.y);
  if (isFree) return { ...at, can: true };
  const others = board
    .getItemsInRect(at.x, at.y, width, height)
    .filter(({ instanceId }) => instanceId !== item.id);
  const [there] = others;
  if (others.length !== 1) return { ...at, can: false };
  if (canReplace(board, item, there, at)) return { ...at, swap: there, can: true };
  // Near enough: it takes exactly the other's place.
  if (canReplace(board, item, there)) return { x: there.x!, y: there.y!, swap: there, can: true };
  return { ...at, can: false };
}

/** What the pieces are worth together that the cheapest place of this shape would cost. */
export function leastInTheWay(
  board: VQBagData,
  [width, height]: Shape,
  worthOf: (item: BagItem) => number,
): number {
  let least = Infinity;
  for (let y = 0; y + height <= board.line; y++)
    for (let x = 0; x + width <= board.column; x++) {
      if (!board.isOpen(x, y, width, height)) continue;
      const others = board.getItemsInRect(x, y, width, height);
      least = Math.min(
        least,
        others.reduce((sum, one) => sum + worthOf(one), 0),
      );
    }
  return least;
}

/** With `there` taken off, the piece fits in its place or in the given one, and is alone of its type. */
export function canReplace(
  board: VQBagData,
  item: CollectionItem,
  there: BagItem,
  { x, y }: { x?: number; y?: number } = there,
): boolean {
  if (there.instanceId === item.id || x === undefined || y === undefined) return false;
  const goes = (instanceId = "") => instanceId === there.instanceId || instanceId === item.id;
  const isTwin = ({ instanceId, cfgId }: BagItem) =>
    !goes(instanceId) && isSameType(cfgId, item.cfgId);
  if (board.items.some(isTwin)) return false;
  const [width, height] = shapeOf(item.cfgId);
  return Array.from({ length: width * height }, (_, at) => at).every((at) => {
    const [column, line] = [x + (at % width), y + Math.floor(at / width)];
    return (
      goes(board.getGrid(column, line)?.instanceId) ||
      board.canPlaceItem({ width: 1, height: 1 }, column, line)
    );
  });
}
