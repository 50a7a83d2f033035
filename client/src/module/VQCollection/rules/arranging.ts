/** Laying pieces on a deck. */
import {
  type CollectionDeckData,
  type CollectionItem,
  CollectionPresetMsg,
  type CollectionUserData,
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

/** The pieces that lie on any deck, also on one that is not in use. */
export const idsOnShow = ({ presetArr }: CollectionUserData): Set<string> =>
  new Set(presetArr.flatMap((group) => group.presetArr.map(({ id }) => id)));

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
 * The best deck that is found: `laid` with the best piece of each of its kinds, or one filled in from the
 * upper left, by worth, by worth for each cell, or by size. `worthOf` judges a piece; of each kind only
 * one may lie there. Among equals, what lies there stays.
 */
export function bestPlaces(
  deck: CollectionDeckData,
  pieces: readonly CollectionItem[],
  worthOf: (piece: CollectionItem) => number,
  laid: readonly CollectionPresetMsg[] = [],
): CollectionPresetMsg[] {
  const judged = pieces.map((piece) => {
    const [width, height] = shapeOf(piece.cfgId);
    return { piece, worth: worthOf(piece), cells: width * height };
  });
  type Judged = (typeof judged)[number];
  const byWorth = (a: Judged, b: Judged) => b.worth - a.worth;
  const orders = [
    byWorth,
    (a: Judged, b: Judged) => b.worth / b.cells - a.worth / a.cells,
    (a: Judged, b: Judged) => b.cells - a.cells || b.worth - a.worth,
  ];
  const worths = new Map(judged.map(({ piece, worth }) => [piece.id, worth]));
  const ranked = judged.toSorted(byWorth);
  const bestOfKind = (id: string) => {
    const held = pieces.find((piece) => piece.id === id);
    const best = held && ranked.find(({ piece }) => isSameType(piece.cfgId, held.cfgId));
    return best && best.worth > (worths.get(id) ?? 0) ? best.piece : held;
  };
  const fill = (board: VQBagData, order: (a: Judged, b: Judged) => number) => {
    for (const { piece } of judged.toSorted(order)) {
      if (board.items.some(({ cfgId }) => isSameType(cfgId, piece.cfgId))) continue;
      const item = boardItem(piece);
      const place = board.findPlace(item.width, item.height);
      if (place) board.placeItem(item, ...place);
    }
    const total = board.items.reduce((sum, { instanceId }) => sum + worths.get(instanceId)!, 0);
    return { board, total };
  };
  const tries = [
    fill(boardOf(deck, laid, bestOfKind), byWorth),
    ...orders.map((order) => fill(boardOf(deck, [], bestOfKind), order)),
  ];
  const best = tries.reduce((one, other) => (other.total > one.total ? other : one));
  return placesOf(best.board);
}
