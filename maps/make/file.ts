/*
 * Turns a finished plan into the JSON text of an isometric Tiled map. roomText() sizes the grid,
 * fills the tile layers from the room's pictures and converts lights and objects into records,
 * then mapText() adds the header and numbers the layers. Cells become map units at the very end,
 * in place() and objectRecord(), so the plan itself stays in columns and rows.
 */
import { cell as tile } from "../drawing";
import type { MapObject, Properties, Value } from "./objects";
import { outline } from "./outline";
import type { Plan } from "./plan";
import { type Cell, key } from "./room";
import { type Layer, layersOf, lightsOf } from "./tiles";
import type { TileSet } from "./tileset";

/** In the places of objects a cell spans as much along both axes. */
const unit = tile.height;

export interface Frame {
  columns: number;
  rows: number;
  sets: TileSet[];
  /** The folder of the tile sets, seen from the map. */
  folder: string;
  properties?: Properties;
}

/** A map file. Each layer stands on a line of its own. */
export function mapText(frame: Frame, layers: object[]): string {
  const { columns, rows, sets, folder, properties } = frame;
  const tilesets = sets.map(({ name, firstgid }) => ({
    firstgid,
    source: `${folder}${name}.json`,
  }));
  const head = {
    type: "map",
    version: "1.10",
    orientation: "isometric",
    renderorder: "right-down",
    infinite: false,
    compressionlevel: -1,
    width: columns,
    height: rows,
    tilewidth: tile.width,
    tileheight: tile.height,
    tilesets,
    ...(properties && { properties: listed(properties) }),
  };
  // Ids count from 1 in layer order; a layer that brings its own id keeps it, because it is spread
  // last.
  const lines = layers.map((layer, i) => JSON.stringify({ id: i + 1, ...layer }));
  // Cuts the closing brace off the header so that the layers can be appended inside it, one per
  // line, and closes the object again by hand.
  return `${JSON.stringify(head).slice(0, -1)},"layers":[\n${lines.join(",\n")}\n]}\n`;
}

const common = { opacity: 1, visible: true, x: 0, y: 0 };

export const tileLayer = ({ columns, rows }: Frame, name: string, data: number[]): object => ({
  name,
  type: "tilelayer",
  ...common,
  width: columns,
  height: rows,
  data,
});

/**
 * An object without an id gets its position in this layer plus 1, so inserting one earlier shifts
 * the numbers after it.
 */
const objectLayer = (name: string, objects: object[]): object => ({
  name,
  type: "objectgroup",
  draworder: "topdown",
  ...common,
  objects: objects.map((object, i) => ({ id: i + 1, ...object })),
});

/** The map of a room. */
export function roomText(
  { room, objects, properties }: Plan,
  sets: { land: TileSet; things: TileSet },
  folder: string,
): string {
  // Wall cells count towards the size as well. A largest column of 9 gives 11 columns: ten for 0
  // to 9 and one for what hangs over. Counting starts at 0, so a cell with a negative column or
  // row would be left out of the tile layers.
  const cells = [...room.cells, ...room.wallCells];
  // What hangs at the ground's near sides belongs to the next column and row.
  const frame: Frame = {
    columns: Math.max(...cells.map(({ column }) => column)) + 2,
    rows: Math.max(...cells.map(({ row }) => row)) + 2,
    sets: [sets.land, sets.things],
    folder,
    properties,
  };
  const layer = (name: string, tiles: Layer) => {
    const data = Array.from({ length: frame.columns * frame.rows }, (_, i) => {
      // Tiles are stored row by row: with 11 columns, index 25 is column 3 of row 2.
      const [column, row] = [i % frame.columns, Math.floor(i / frame.columns)];
      const picture = tiles.get(key({ column, row }));
      if (!picture) return 0;
      // The picture's prefix decides which set numbers it; a cell without a picture has already
      // become 0, Tiled's empty tile.
      return (picture.startsWith("tile/") ? sets.land : sets.things).gid(picture);
    });
    return tileLayer(frame, name, data);
  };
  const { edges, ground, standing } = layersOf(room);
  // Cells where one can stand, written as a hidden layer. The same path picture fills all of them,
  // so it marks the cell and says nothing of its look.
  const road = room.cells.filter((cell) => room.canStand(cell));
  const corners = outline(room.cells).map(([x, y]) => ({ x: x * unit, y: y * unit }));
  return mapText(frame, [
    layer("底边", edges),
    layer("地面", ground),
    layer("立着的", standing),
    {
      ...layer(
        "SirThisWay",
        new Map(road.map((cell) => [key(cell), `tile/${room.land}/path/0/0`])),
      ),
      visible: false,
    },
    objectLayer("太君,ここでどうぞ", [record({ name: "地界", x: 0, y: 0, polygon: corners })]),
    objectLayer("light", lightsOf(room).map(objectRecord)),
    objectLayer("addObject", objects.map(objectRecord)),
  ]);
}

/**
 * The defaults come first, so whatever the given object sets replaces them.
 */
const record = (object: object): object => ({
  type: "",
  width: 0,
  height: 0,
  rotation: 0,
  visible: true,
  ...object,
});

/**
 * By default the middle of the cell; 0 gives its corner. If a unit were 100, column 3 would become
 * 350 or 300.
 */
const place = ({ column, row }: Cell, within = 0.5): { x: number; y: number } => ({
  x: Math.round((column + within) * unit),
  y: Math.round((row + within) * unit),
});

/** Kinds that stand in a map under their bare name. */
const bare = ["light", "furniture", "child", "pos"];

function objectRecord({ kind, name, at, line, size, properties = {} }: MapObject): object {
  // A polyline's points are relative to its object, so a line that begins at `at` starts with 0,
  // 0.
  const from = ({ column, row }: Cell) => ({
    x: Math.round((column - at.column) * unit),
    y: Math.round((row - at.row) * unit),
  });
  const list = listed(properties);
  return record({
    name,
    type: bare.includes(kind) ? kind : `WorldObject_${kind}`,
    ...place(at, size ? 0 : 0.5),
    ...(size && { width: size[0] * unit, height: size[1] * unit }),
    ...(line && { polyline: line.map(from) }),
    ...(!line && !size && { point: true }),
    ...(list.length && { properties: list }),
  });
}

/**
 * Drops undefined values, so callers may pass optional properties as they are; false and 0 are
 * kept.
 */
const listed = (properties: Properties): object[] =>
  Object.entries(properties)
    .filter((entry): entry is [string, Value] => entry[1] !== undefined)
    .map(([name, value]) => ({ name, ...typed(value) }));

function typed(value: Value): { type: string; value: unknown } {
  // Lists are written as one comma-separated string: [8, 7, 9, 7] becomes "8,7,9,7".
  if (Array.isArray(value)) return { type: "string", value: value.join(",") };
  if (typeof value === "boolean") return { type: "bool", value };
  if (typeof value === "string") return { type: "string", value };
  // The type follows the value, not the property: a camera scale of 0.8 is a float, but a scale of
  // 1 is an int.
  return { type: Number.isInteger(value) ? "int" : "float", value };
}
