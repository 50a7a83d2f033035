import { isProp } from "../../art/scenes/props";
import { palettes } from "./lands";
import { behind, by, type Cell, type Ground, key, type Room, type Wall } from "./room";

/**
 * A place drawn by hand. Its columns run to the lower right of the screen, its rows to the lower
 * left. # T W G D: a wall, with a torch, a window, a gate, a door; . o ~ x: floor, inlaid path, water,
 * pit; / stairs; ^ a trap; a space is the dark. Small letters: see `palettes`, unless `things` says
 * otherwise; there a name with @ only marks a spot.
 */
export interface Sketch {
  /** What is going on here. */
  name: string;
  text: string;
  things?: Record<string, string>;
  /** What somebody thinks aloud on passing. */
  bubble?: number;
  sound?: number;
}

const wallsBy: Record<string, Wall> = { "#": "wall", T: "wall", W: "window", G: "gate", D: "door" };
const groundsBy: Record<string, Ground> = { o: "path", "~": "water", x: "pit" };

/** The letters of a sketch with their places; 0, 0 is the first cell of the ground. */
export function lettersOf({ text }: Sketch, isMirrored = false): { cell: Cell; letter: string }[] {
  return text
    .split("\n")
    .filter((line) => line.trim())
    .flatMap((line, y) =>
      Array.from(line, (letter, x) => ({
        cell: isMirrored ? { column: y - 1, row: x - 1 } : { column: x - 1, row: y - 1 },
        letter,
      })),
    )
    .filter(({ letter }) => letter !== " ");
}

export const isWall = (letter: string): boolean => letter in wallsBy;

/** Puts a sketch into a room and tells where its marks are. */
export function put(room: Room, sketch: Sketch, at: Cell, isMirrored = false): Map<string, Cell[]> {
  const marks = new Map<string, Cell[]>();
  const letters = lettersOf(sketch, isMirrored).map(({ cell, letter }) => ({
    cell: by(cell, at.column, at.row),
    letter,
  }));
  for (const { cell, letter } of letters) {
    if (isWall(letter)) continue;
    room.ground.set(key(cell), groundsBy[letter] ?? "floor");
    const thing = thingOf(room, sketch, letter);
    if (thing?.startsWith("@")) marks.set(thing, [...(marks.get(thing) ?? []), cell]);
    else if (thing) room.things.set(key(cell), thing);
    if (letter === "/") room.stairs.add(key(cell));
  }
  const inSketch = new Map(letters.map(({ cell, letter }) => [key(cell), letter]));
  for (const { cell, letter } of letters) {
    if (isWall(letter)) continue;
    for (const side of ["right", "left"] as const) {
      const at = inSketch.get(key(behind(cell, side))) ?? "";
      const wall = wallsBy[at];
      if (!wall) continue;
      room.setWall(cell, side, wall);
      if (at !== "T") continue;
      if (room.thing(cell)) throw new Error(`${sketch.name}: a torch hangs over a thing`);
      room.torches.set(key(cell), side);
    }
  }
  return marks;
}

function thingOf({ land }: Room, { name, things }: Sketch, letter: string): string | undefined {
  if (letter in groundsBy || letter === "." || letter === "/") return undefined;
  if (letter === "*") return "@way";
  if (letter === "^") return "trapArmed";
  const palette: Record<string, string> = { ...palettes[land], ...things };
  const thing = palette[letter];
  if (!thing || !(thing.startsWith("@") || isProp(thing))) {
    throw new Error(`${name}: nothing is called ${letter}`);
  }
  return thing;
}
