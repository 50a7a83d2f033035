/*
 * Turns a room into named pictures, cell by cell in three layers, and its lamps into light
 * objects. `layersOf` writes land, kind, variant and brightness into the names of the tiles, with
 * the brightness taken from `lightIn` and rounded to fifths, which leaves six levels. Within a
 * layer a cell holds one picture, and a second one for it is an error.
 */
import { torchHeight } from "../../art/scenes/plan";
import { drawn } from "../drawing";
import type { MapObject } from "./objects";
import { by, type Cell, key, type Room } from "./room";

/** The drawn layers of a map, lowest first: per cell the name of what lies there. */
export type Layer = Map<string, string>;
export interface Layers {
  edges: Layer;
  ground: Layer;
  standing: Layer;
}

/** The light at a place from 0 to 1; 90 units of height count as one cell. */
export function lightIn(room: Room): (column: number, row: number, height?: number) => number {
  const lamps = room.lampsWithin();
  return (column, row, height = 0) => {
    const sum = lamps.reduce((light, lamp) => {
      // A lamp's share falls evenly to nothing at its reach: strength 0.6 and reach 4 give 0.3 at
      // two cells. Without the lower bound of 0, lamps further off would darken the place.
      const far = Math.hypot(column - lamp.column, row - lamp.row, (height - lamp.height) / 90);
      return light + lamp.strength * Math.max(0, 1 - far / lamp.reach);
    }, room.daylight);
    return Math.min(1, sum);
  };
}

/** The reach in cells at which a glow has its own size. */
const fullReach = 4;

const fifths = (light: number): number => Math.round(light * 5);

/** Who enters a room stands far from its lamps, and would seem to hang in the air. */
const DIMMEST_PATH = 2;

/** Flags and drifts repeat after this many kinds. */
const variants = 5;

export function layersOf(room: Room): Layers {
  const layers: Layers = { edges: new Map(), ground: new Map(), standing: new Map() };
  const { land } = room;
  const light = lightIn(room);

  const put = (layer: Layer, cell: Cell, name: string): void => {
    // A picture is filed under its cell shifted by its own `seat`, so walls, torch and thing of
    // one cell can share the standing layer as long as their shifted cells differ.
    const at = key(by(cell, ...drawn(name).seat));
    const before = layer.get(at);
    if (before) throw new Error(`${before} and ${name} need the same cell ${at} in ${land}`);
    layer.set(at, name);
  };

  for (const cell of room.cells) {
    const { column, row } = cell;
    const kind = room.ground.get(key(cell))!;
    const shine = Math.max(fifths(light(column, row)), kind === "path" ? DIMMEST_PATH : 0);
    // Also true at the border of the room, where no ground is found.
    const isBank = (to: Cell) => room.ground.get(key(to)) !== kind;
    const banks = [isBank(by(cell, -1, 0)) && "left", isBank(by(cell, 0, -1)) && "right"];
    const words = kind === "water" || kind === "pit" ? banks.filter(Boolean) : [];
    // Depends on the cell alone, so the same room gets the same floor again: column 3, row 1 gives
    // 19 and so variant 4. `Math.abs` keeps negative cells from giving a negative variant.
    const variant = kind === "floor" ? Math.abs(column * 3 + row * 7 + column * row) % variants : 0;
    put(layers.ground, cell, ["tile", land, kind, variant, shine, ...words].join("/"));

    const [right, left] = [!room.has(by(cell, 1, 0)), !room.has(by(cell, 0, 1))];
    if (right || left) {
      const ends = [
        right && "right",
        left && "left",
        right && !room.has(by(cell, 0, -1)) && "east",
        left && !room.has(by(cell, -1, 0)) && "west",
      ];
      put(layers.edges, cell, ["tile", land, "edge", 0, shine, ...ends.filter(Boolean)].join("/"));
    }

    for (const side of ["right", "left"] as const) {
      const wall = room.wall(cell, side);
      if (!wall) continue;
      const next = side === "right" ? by(cell, 1, 0) : by(cell, 0, 1);
      // Measured at both ends of the wall, half a cell either way, so that neighbours in a line
      // meet in the same light: column 3 ends at 3.5, where column 4 begins.
      const glow = ([-0.5, 0.5] as const).map((step) =>
        fifths(
          side === "right"
            ? light(column + step, row - 0.5, torchHeight)
            : light(column - 0.5, row + step, torchHeight),
        ),
      );
      const isLast = !room.wall(next, side);
      const ornament = Math.abs(column + row) % 3;
      const words = [side === "left" && "left", isLast && "end"].filter(Boolean);
      put(
        layers.standing,
        cell,
        ["tile", land, wall, ornament, glow.join("-"), ...words].join("/"),
      );
    }
    if (room.wall(cell, "right") && room.wall(cell, "left")) {
      const glow = fifths(light(column - 0.5, row - 0.5, torchHeight));
      put(layers.standing, cell, `tile/${land}/corner/0/${glow}`);
    }
    const torch = room.torches.get(key(cell));
    if (torch) put(layers.standing, cell, `torch/${torch}`);
    if (room.stairs.has(key(cell))) put(layers.standing, cell, `tile/${land}/stairs/0/${shine}`);
    const thing = room.thing(cell);
    if (thing) put(layers.standing, cell, `prop/${thing}`);
  }
  return layers;
}

/** The glow around each lamp, painted over the scene. */
export function lightsOf(room: Room): MapObject[] {
  // A reach of 6 stretches the glow to 1.5 times its size; a lamp with a height is painted fainter
  // than one at height 0.
  return room.lampsWithin().map(({ column, row, name, glow, reach, height }) => ({
    kind: "light",
    name,
    at: { column, row },
    properties: {
      url: `light/${glow}.png`,
      alpha: height ? 0.12 : 0.18,
      scaleX: reach / fullReach,
      scaleY: reach / fullReach,
      rotation: 0,
      speed: 1,
    },
  }));
}
