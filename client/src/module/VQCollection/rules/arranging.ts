/** Laying pieces on a deck. */
import {
  type CollectionDeckData,
  type CollectionItem,
  CollectionPresetMsg,
} from "../../../../message/game/CollectionMsg";
import { isSameType, shapeOf } from "./pieces";
import { type BagItem, VQBagData } from "./VQBagData";

export const LONGEST_DECK_NAME = 6;

type Find = (id: string) => CollectionItem | null | undefined;

export function boardItem({ id, cfgId }: Pick<CollectionItem, "id" | "cfgId">): BagItem {
  const [width, height] = shapeOf(cfgId);
  return { instanceId: id, cfgId, width, height };
}

/** The board with these places filled. What is not found, or does not fit, is left out. */
export function boardOf(
  deck: CollectionDeckData,
  places: readonly CollectionPresetMsg[],
  find: Find,
): VQBagData {
  const board = new VQBagData(() => deck);
  board.init();
  for (const { id, pos_x, pos_y } of places) {
    const piece = find(id);
    if (piece) board.placeItem(boardItem(piece), pos_x, pos_y);
  }
  return board;
}

export const placesOf = (board: VQBagData): CollectionPresetMsg[] =>
  board.items.map(({ instanceId, x, y }) =>
    CollectionPresetMsg.with({ id: instanceId, pos_x: x, pos_y: y }),
  );

/**
 * Puts a piece on a cell, or moves it there. It may take the place of one piece of its own shape
 * that lies exactly there. Why not, if so.
 */
export function lay(
  board: VQBagData,
  piece: CollectionItem,
  x: number,
  y: number,
): "type" | "space" | "" {
  const item = boardItem(piece);
  const there = board.getItemAt(x, y);
  const isSwap =
    there?.x === x &&
    there.y === y &&
    there.instanceId !== piece.id &&
    there.width === item.width &&
    there.height === item.height &&
    !board.getItem(piece.id);
  const others = board.items.filter(
    ({ instanceId }) => instanceId !== piece.id && !(isSwap && instanceId === there.instanceId),
  );
  if (others.some(({ cfgId }) => isSameType(cfgId, piece.cfgId))) return "type";
  if (board.getItem(piece.id)) return board.moveItem(piece.id, x, y) ? "" : "space";
  if (isSwap) board.removeItem(there.instanceId);
  return board.placeItem(item, x, y) ? "" : "space";
}

/**
 * The best deck that filling in from the upper left finds: by worth, by worth for each cell, and
 * by size. `worthOf` judges a piece; of each kind only one may lie there.
 */
export function bestPlaces(
  deck: CollectionDeckData,
  pieces: readonly CollectionItem[],
  worthOf: (piece: CollectionItem) => number,
): CollectionPresetMsg[] {
  const judged = pieces.map((piece) => {
    const [width, height] = shapeOf(piece.cfgId);
    return { piece, worth: worthOf(piece), cells: width * height };
  });
  type Judged = (typeof judged)[number];
  const orders: ((a: Judged, b: Judged) => number)[] = [
    (a, b) => b.worth - a.worth,
    (a, b) => b.worth / b.cells - a.worth / a.cells,
    (a, b) => b.cells - a.cells || b.worth - a.worth,
  ];
  const tries = orders.map((order) => {
    const board = new VQBagData(() => deck);
    board.init();
    let total = 0;
    for (const { piece, worth } of judged.toSorted(order)) {
      if (board.items.some(({ cfgId }) => isSameType(cfgId, piece.cfgId))) continue;
      const item = boardItem(piece);
      const place = board.findPlace(item.width, item.height);
      if (!place) continue;
      board.placeItem(item, ...place);
      total += worth;
    }
    return { board, total };
  });
  const best = tries.reduce((one, other) => (other.total > one.total ? other : one));
  return placesOf(best.board);
}
