import { hash } from "../../art/svg";
import { type Frame, mapText, tileLayer } from "./file";
import { around, by, type Cell, key } from "./room";
import { TileSet } from "./tileset";

/** A row of the sheet of places: squares of `range` x `range` by their first cells. */
export interface Place {
  range: number;
  position: number[];
  icon_res: string;
}

/** The row of a map in the sheet of settings: where the game's grid lies on it. */
export interface Grid {
  areastartpoint: [column: number, row: number];
  mapgrid: [columns: number, rows: number];
}

/** The map is a square of this side, with the grid in its middle. */
const side = 100;

/** The bit of a tile's number that mirrors it. */
const mirror = 0x80000000;

interface Style {
  set: string;
  /** The shades of the grass, from hollow to hill. */
  fields: number[];
  trees: string[];
  rocks: string[];
  /** What grows here and there and is in nobody's way. */
  herbs: string[];
  /** What floats on the river. */
  afloat: string[];
}

const styles: Record<string, Style> = {
  slgMap: {
    set: "slg",
    fields: [2, 3, 3, 4],
    trees: ["tree", "tree", "bush"],
    rocks: ["mossyRock", "rock"],
    herbs: ["fern", "mushrooms", "bush", "rock"],
    afloat: [],
  },
  // The neighbour's grass is always a little brighter.
  slgMap2: {
    set: "slg2",
    fields: [4, 5, 5, 6],
    trees: ["pine", "blossomTree", "pine"],
    rocks: ["rock", "mossyRock"],
    herbs: ["bush", "fern"],
    afloat: ["lotus", "boat", "lotus"],
  },
};

const yard = "tile/bamboo/floor/1/3";

/** The river ends in a lake: all water together has so many cells. */
const wet = 376;

/** So many of them carry something. */
const floating = 25;

type Kind = "water" | "pond" | "bridge" | "road" | "cart" | "rock" | "tree" | "yard";

/** The ground under a place, by its sign; whatever has a figure of its own stands in a yard. */
const kinds: Record<string, Kind> = {
  water: "water",
  lotus: "pond",
  bridge: "bridge",
  road: "road",
  cart: "cart",
  mossyRock: "rock",
  tree: "tree",
};

const all = Array.from({ length: side * side }, (_, i): Cell => ({
  column: i % side,
  row: Math.floor(i / side),
}));

/** A strategy map with its tile set: fields, river, roads, woods, and yards for the buildings. Groves leave out what is kept for tents and events. */
export function strategyMap(
  name: string,
  grid: Grid,
  places: Place[],
  kept: Pick<Place, "range" | "position">[],
): { text: string; set: TileSet } {
  const style = styles[name];
  if (!style) throw new Error(`nobody has drawn ${name}`);
  const found = groundsOf(grid, places);
  const chance = (cell: Cell, what: string) => diced(`${what} ${key(cell)} ${name}`);
  const pick = <T>(list: T[], cell: Cell, what: string): T =>
    list[Math.floor(chance(cell, what) * list.length)]!;

  const kindOf = (cell: Cell): Kind | undefined => {
    const thick = beyond(grid, cell) / 14;
    if (!thick || found.has(key(cell))) return found.get(key(cell));
    if (chance(cell, "wood") < thick) return "tree";
    return chance(cell, "rocks") < thick / 4 ? "rock" : undefined;
  };
  const free = new Set(
    cellsOf(grid, kept).flatMap((cell) => around.map(([c, r]) => key(by(cell, c, r)))),
  );
  /** Small woods, which stand together. */
  const isGrove = (cell: Cell): boolean =>
    !free.has(key(cell)) && chance(cell, "grove") < (hill(cell, 5, "grove") - 0.66) * 1.6;
  const isWet = (cell: Cell) => isWater(found.get(key(cell)));
  const water = (cell: Cell): string => {
    const banks = [!isWet(by(cell, -1, 0)) && "left", !isWet(by(cell, 0, -1)) && "right"];
    return ["tile/river/water/0/3", ...banks.filter(Boolean)].join("/");
  };
  /** Height between the corners of wide squares, so that the fields roll. */
  const hill = ({ column, row }: Cell, wide = 7, what = "hill"): number => {
    const [x, y] = [column / wide, row / wide];
    const at = (dx: number, dy: number) =>
      chance({ column: Math.floor(x) + dx, row: Math.floor(y) + dy }, what);
    const mix = (from: number, to: number, part: number) => from + (to - from) * part;
    return mix(mix(at(0, 0), at(1, 0), x % 1), mix(at(0, 1), at(1, 1), x % 1), y % 1);
  };
  const shade = (cell: Cell) => style.fields[Math.floor(hill(cell) * style.fields.length)];
  /** Most of it is bare, or the eye finds nothing on it. */
  const field = (cell: Cell): string =>
    `meadow/${shade(cell)}/${Math.max(0, Math.floor(chance(cell, "grass") * 11) - 7)}`;
  const land = (cell: Cell): string => {
    const kind = kindOf(cell);
    // A road that just stops has somebody who is still building it.
    if (kind === "road" || kind === "cart")
      return `lane/${shade(cell)}/${Math.floor(chance(cell, "pebbles") * 3)}${kind === "cart" ? "+prop/cart/5" : ""}`;
    if (kind === "yard") return yard;
    if (kind === "tree") return `${field(cell)}+prop/${pick(style.trees, cell, "tree")}/6`;
    if (kind === "rock") return `${field(cell)}+prop/${pick(style.rocks, cell, "rock")}/9`;
    if (isGrove(cell)) return `${field(cell)}+prop/${pick(style.trees, cell, "tree")}/6`;
    const herb = chance(cell, "herb") < 0.05 ? `+prop/${pick(style.herbs, cell, "which")}/4` : "";
    return field(cell) + herb;
  };
  // Bridges first, then boats and lotus wherever chance puts them.
  const rank = (cell: Cell) => (found.get(key(cell)) === "bridge" ? 0 : chance(cell, "float"));
  const bridges = [...found.values()].filter((kind) => kind === "bridge").length;
  const held = all
    .filter(isWet)
    .sort((a, b) => rank(a) - rank(b))
    .slice(0, style.afloat.length ? floating : bridges);
  const above = new Map(
    held.map((cell): [string, string] => {
      const thing = rank(cell) ? `${pick(style.afloat, cell, "what")}/5` : "bridge/6";
      return [key(cell), `${water(cell)}+prop/${thing}`];
    }),
  );

  type Layer = [name: string, picture: (cell: Cell) => string | undefined];
  const layers: Layer[] = style.afloat.length
    ? [
        ["地表层", (cell) => (isWet(cell) ? water(cell) : land(cell))],
        ["河流", (cell) => above.get(key(cell))],
      ]
    : [
        ["图块层 7", (cell) => (isWet(cell) ? (above.get(key(cell)) ?? water(cell)) : undefined)],
        ["地面", (cell) => (isWet(cell) ? undefined : land(cell))],
      ];
  const pictures = layers.map(([, picture]) => all.map(picture));

  // The commonest pictures get the shortest numbers: a map has ten thousand cells.
  const set = new TileSet(style.set, 1);
  const counts = new Map<string, number>();
  for (const picture of pictures.flat()) {
    if (picture) counts.set(picture, (counts.get(picture) ?? 0) + 1);
  }
  for (const [picture] of [...counts].sort((a, b) => b[1] - a[1])) set.gid(picture);

  const frame: Frame = { columns: side, rows: side, sets: [set], folder: "../tiles/" };
  const number = (picture: string | undefined, i: number): number => {
    if (!picture) return 0;
    const isMirrored = picture.includes("+prop/") && chance(all[i]!, "mirror") < 0.05;
    return set.gid(picture) + (isMirrored ? mirror : 0);
  };
  const text = mapText(
    frame,
    layers.map(([title], i) => tileLayer(frame, title, pictures[i]!.map(number))),
  );
  return { text, set };
}

/** From 0 to 1, the same for the same text, and without a pattern among neighbours. */
function diced(text: string): number {
  let h = hash(text);
  for (const factor of [0x2c1b3c6d, 0x297a2d39]) h = Math.imul(h ^ (h >>> 15), factor);
  return ((h ^ (h >>> 15)) >>> 0) / 2 ** 32;
}

/** All cells of what stands at places. */
function cellsOf(
  { areastartpoint: [left, top], mapgrid: [columns] }: Grid,
  places: Pick<Place, "range" | "position">[],
): Cell[] {
  return places.flatMap(({ range, position }) =>
    position.flatMap((point) => {
      const first = {
        column: left + ((point - 1) % columns),
        row: top + Math.floor((point - 1) / columns),
      };
      return Array.from({ length: range * range }, (_, i) =>
        by(first, i % range, Math.floor(i / range)),
      );
    }),
  );
}

function groundsOf(grid: Grid, places: Place[]): Map<string, Kind> {
  const [[left, top], [columns]] = [grid.areastartpoint, grid.mapgrid];
  const found = new Map<string, Kind>();
  for (const { position, range, icon_res } of places) {
    const kind = kinds[icon_res] ?? "yard";
    for (const point of position) {
      const first = {
        column: left + ((point - 1) % columns),
        row: top + Math.floor((point - 1) / columns),
      };
      // A large rock stands on the nearest of its cells.
      const from = kind === "rock" ? range * range - 1 : 0;
      for (let i = from; i < range * range; i++) {
        found.set(key(by(first, i % range, Math.floor(i / range))), kind);
      }
    }
  }
  // The river goes on beyond the grid, slowly turning, and fills the hollow at its lower end.
  for (const cell of all) {
    if (beyond(grid, cell) || found.get(key(cell)) !== "water") continue;
    for (const [c, r] of around) {
      if (!beyond(grid, by(cell, c, r))) continue;
      for (let far = 1; far < side; far++) {
        const turn = Math.floor(far / 3);
        const next = by(cell, c * far + Math.abs(r) * turn, r * far + Math.abs(c) * turn);
        if (!isOnMap(next)) break;
        found.set(key(next), "water");
      }
    }
  }
  const outlet = all.findLast((cell) => found.get(key(cell)) === "water")!;
  const shore = ({ column, row }: Cell) =>
    Math.hypot(column - outlet.column, row - outlet.row) *
    (0.8 + 0.4 * diced(`shore ${column >> 1}`));
  const dry = all.filter((cell) => beyond(grid, cell) && !found.has(key(cell)));
  const missing = wet - [...found.values()].filter(isWater).length;
  for (const cell of dry.sort((a, b) => shore(a) - shore(b)).slice(0, missing)) {
    found.set(key(cell), "water");
  }
  return found;
}

const isOnMap = ({ column, row }: Cell): boolean =>
  column >= 0 && row >= 0 && column < side && row < side;

const isWater = (kind: Kind | undefined): boolean =>
  kind === "water" || kind === "pond" || kind === "bridge";

/** How many cells beyond the grid a cell lies: there the woods grow thicker. */
const beyond = (
  { areastartpoint: [left, top], mapgrid: [columns, rows] }: Grid,
  { column, row }: Cell,
) => Math.max(left - column, top - row, column - left - columns + 1, row - top - rows + 1, 0);
