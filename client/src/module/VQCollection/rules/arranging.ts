/** Laying pieces on a deck. */
import { Refused } from "../../../../message/enums";
import {
  type CollectionDeckData,
  type CollectionItem,
  CollectionPresetMsg,
  type CollectionUserData,
} from "../../../../message/game/CollectionMsg";
import type { Reason } from "../../../../message/reason";
import { VQCollectibleInfoTbl } from "../../../tbl";
import { suitsOf } from "./growth";
import { shapeOf, whyNotBeside } from "./pieces";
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
export function lay(board: VQBagData, piece: CollectionItem, x: number, y: number): Reason {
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
  const reason = whyNotBeside(others, piece);
  if (reason) return reason;
  if (board.getItem(piece.id)) return board.moveItem(piece.id, x, y) ? undefined : Refused.NoSpace;
  if (isSwap) board.removeItem(there.instanceId);
  return board.placeItem(item, x, y) ? undefined : Refused.NoSpace;
}

/**
 * The best deck that is found: `laid` with the best piece of each of its kinds, or one filled in from the
 * upper left, by worth, by worth for each cell, or by size, with the pieces of some suits ahead of the rest.
 * `worthOf` judges a piece, `totalOf` what lies together; of each kind only one may lie there. Among
 * equals, what lies there stays.
 */
export function bestPlaces(
  deck: CollectionDeckData,
  pieces: readonly CollectionItem[],
  worthOf: (piece: CollectionItem) => number,
  laid: readonly CollectionPresetMsg[] = [],
  totalOf = (together: readonly CollectionItem[]): number =>
    together.reduce((sum, piece) => sum + worthOf(piece), 0),
): CollectionPresetMsg[] {
  const laidIds = new Set(laid.map(({ id }) => id));
  const judged = pieces.map((piece) => {
    const [width, height] = shapeOf(piece.cfgId);
    const kind = VQCollectibleInfoTbl.getCfg(piece.cfgId)?.collectibleId ?? 0;
    return { piece, kind, worth: worthOf(piece), cells: width * height };
  });
  type Judged = (typeof judged)[number];
  const isLaid = ({ piece }: Judged) => Number(laidIds.has(piece.id));
  // In a map, the last of each kind stays.
  judged.sort((a, b) => a.worth - b.worth || isLaid(a) - isLaid(b));
  const best = new Map(judged.map((one) => [one.kind, one]));
  const bestFor = new Map(judged.map(({ piece, kind }) => [piece.id, best.get(kind)]));
  const orders = [
    (a: Judged, b: Judged) => b.worth - a.worth,
    (a: Judged, b: Judged) => b.worth / b.cells - a.worth / a.cells,
    (a: Judged, b: Judged) => b.cells - a.cells || b.worth - a.worth,
  ];

  const fill = (board: VQBagData, order: (typeof orders)[number], ahead: readonly number[]) => {
    const isAhead = ({ kind }: Judged) => Number(ahead.includes(kind));
    for (const { piece } of [...best.values()].sort(
      (a, b) => isAhead(b) - isAhead(a) || order(a, b),
    )) {
      const item = boardItem(piece);
      const place = !board.getItem(piece.id) && board.findPlace(item.width, item.height);
      if (place) board.placeItem(item, ...place);
    }
    const together = board.items.flatMap(({ instanceId }) => bestFor.get(instanceId) ?? []);
    const kinds = together.map(({ kind }) => kind);
    return { board, ahead, kinds, total: totalOf(together.map(({ piece }) => piece)) };
  };
  type Try = ReturnType<typeof fill>;
  const better = (one: Try, other: Try) => (other.total > one.total ? other : one);
  const fillAnew = (ahead: readonly number[]) =>
    orders
      .map((order) =>
        fill(
          boardOf(deck, [], () => null),
          order,
          ahead,
        ),
      )
      .reduce(better);

  const suits = suitsOf(pieces).filter(({ effect }) => effect);
  /** One suit after the other comes ahead, for as long as that gains. */
  const withSuits = (found: Try): Try => {
    const next = suits
      .filter((suit) => !suit.laid.every((kind) => found.kinds.includes(kind)))
      .map((suit) => fillAnew([...found.ahead, ...suit.laid]))
      .reduce(better, found);
    return next === found ? found : withSuits(next);
  };
  const kept = fill(
    boardOf(deck, laid, (id) => bestFor.get(id)?.piece),
    orders[0],
    [],
  );
  // Where there is room for every kind, nothing else can be better.
  const isAll = kept.kinds.length === best.size;
  return placesOf((isAll ? kept : withSuits(better(kept, fillAnew([])))).board);
}
