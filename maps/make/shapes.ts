import { wallHeight } from "../../art/scenes/iso";
import { drawn, frameOf } from "../drawing";
import { isFlat } from "./room";

type Point = [x: number, y: number];

/** From this height on, a thing hides who stands behind it. */
const tall = 100;
/** From one cell to the one right above it on the screen. */
const cellHeight = 94;

/** Their drawings reach as far as their glow, which hides nobody; this far do they themselves. */
const lamps: Partial<Record<string, number>> = {
  ...{ lanternPost: 24, floorLamp: 24, stoneLantern: 30, brazier: 34 },
};

const coverOf = (above: number): number => -above * 0.85;

/** How many cells right above it on the screen a thing hides. */
export function cellsHidden(thing: string): number {
  const height = coverOf(drawn(`prop/${thing}`).box[1]);
  return height > tall ? Math.floor(height / cellHeight) : 0;
}

/**
 * What a tile's picture carries besides the picture, in its own pixels: the area in which a figure
 * shows through, and the ground on which nobody can stand.
 */
export function shapesOf(name: string): { objectgroup?: object } {
  const piece = drawn(name);
  const [left, top] = frameOf(piece);
  const [family, what = "", kind] = name.split("/");
  const shapes: [type: string, points: Point[]][] = [];
  if (family === "prop") {
    const [, above, width] = piece.box;
    const [half, height] = [lamps[what] ?? Math.min(width * 0.3, 60), coverOf(above)];
    // Flames hide nobody: he would be a ghost beside each of them.
    if (height > tall && what !== "campFire") {
      shapes.push([
        "objectVolume",
        [
          [-half, -24],
          [-half, -height],
          [half, -height],
          [half, -24],
        ],
      ]);
    }
    if (!isFlat(what))
      shapes.push([
        "objectCollision",
        [
          [0, -40],
          [70, 0],
          [0, 40],
          [-70, 0],
        ],
      ]);
  }
  if (family === "tile" && ["wall", "window", "gate"].includes(kind ?? "")) {
    const x = name.includes("/left") ? -81 : 81;
    shapes.push([
      "objectVolume",
      [
        [0, -47],
        [x, 0],
        [x, -wallHeight],
        [0, -47 - wallHeight],
      ],
    ]);
  }
  if (!shapes.length) return {};
  const objects = shapes.map(([type, points], i) => ({
    id: i + 1,
    type: `WorldObject_${type}`,
    x: 0,
    y: 0,
    polygon: points.map(([x, y]) => ({ x: Math.round(x - left), y: Math.round(y - top) })),
  }));
  return { objectgroup: { type: "objectgroup", objects } };
}
