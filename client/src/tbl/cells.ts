/** Whatever a cell can hold; an empty cell is null. */
export type Cell = number | string | boolean | null | Cell[] | { [key: string]: Cell };

/** An item's id, or the `define` of a currency ("GOLD"). */
export type ItemKey = number | string;

/** One entry of a cost or a reward. */
export type ItemPair = [key: ItemKey, count: number];

/** A pair always comes; of the entries with a weight, one is drawn. */
export type Drop = [key: ItemKey, count: number, weight?: number];

/** Percent attributes are in hundredths of a per cent. */
export type AttrPair = [key: string, value: number];

/** Attribute values by key: {"ATK": 120}. */
export type AttrMap = Record<string, number>;

/** A range [low, high], a point [x, y], an entry [value, weight]. */
export type Pair = [number, number];
