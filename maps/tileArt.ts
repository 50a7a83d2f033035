import { at, type Box } from "../art/svg";
import { flame } from "../art/scenes/brush";
import { lane, meadow } from "../art/scenes/fields";
import { type Side, spot } from "../art/scenes/iso";
import { type Land, landNames } from "../art/scenes/lands";
import { type Picture, picture } from "../art/scenes/picture";
import { torchHeight, wallSpot } from "../art/scenes/plan";
import type { Fire } from "../art/scenes/props/prop";
import { tomb } from "../art/scenes/props/tomb";
import { pictured } from "../art/scenes/roomProps";
import { tile, type TileKind, tileKinds } from "../art/scenes/tiles";

/**
 * What the names in the tile sets draw:
 * - `tile/<land>/<kind>/<variant>/<light>[/<word>..]`: light in fifths, of a wall at its far and its
 *   near end, as in 2-4; words: `left` for the left side, `end` for a wall's free end; on water and pits
 *   the sides that have a bank; on an edge the sides that break off, `west` and `east` where the
 *   ground's corner shows.
 * - `meadow/<shade>/<variant>`, `lane/<shade>/<variant>`: open country, and a way over it.
 * - `prop/<name>[/<size>]`: size in tenths.
 * - `torch/<side>`: a torch on the wall behind the cell.
 * - Two names with a + between them: the second stands on the first.
 */
export interface Drawn extends Picture {
  /** How many columns and rows from its own cell the tile is stored. */
  seat: [columns: number, rows: number];
}

export const cell = { width: 162, height: 94 };

/** The pictures of lights, `light/<name>.png`: a soft spot of 660 x 460 in this colour. */
export const lightColours: Record<string, string> = {
  amber: "#FFB25A",
  red: "#FF7A4A",
  jade: "#6FE0B0",
  blue: "#6FB8FF",
  violet: "#B58CFF",
};

/** The ground lies on its cell. What stands up is wider than a cell and stored one row nearer. */
const lying: Drawn["seat"] = [0, 0];
const standing: Drawn["seat"] = [0, 1];

const seats: Partial<Record<TileKind, Drawn["seat"]>> = {
  stairs: standing,
  door: standing,
  edge: [1, 1],
};

const behind: Record<Side, Drawn["seat"]> = { right: [0, -1], left: [-1, 0] };

const walls: TileKind[] = ["wall", "window", "gate"];

/** Draws a thing that stands in a room, or nothing if it does not know it. */
type PropArt = (name: string, fire: Fire) => Picture | undefined;

/** Whoever draws tiles says from which props: a phone fetches only some of them at first. */
export function tileArt(propArt: PropArt) {
  /** Its flames are drawn by `fire`, at their places in the drawing. */
  function drawn(name: string, fire: Fire = flame): Drawn {
    const [ground, thing] = name.split("+");
    if (ground && thing) {
      const [below, above] = [drawn(ground), drawn(thing)];
      const box = around(below.box, above.box);
      return { ...below, drawing: below.drawing + above.drawing, box };
    }
    const [family, ...words] = name.split("/");
    if (family === "tile") return tileOf(name, words);
    if (family === "meadow" || family === "lane") {
      const [shade, variant] = words.map(Number);
      return { ...{ meadow, lane }[family](shade ?? 0, variant ?? 0), seat: lying };
    }
    if (family === "torch") return torch(words[0] === "left" ? "left" : "right", fire);
    const [what = "", size = "10"] = words;
    const scale = Number(size) / 10;
    const prop = family === "prop" && propArt(what, scale === 1 ? fire : flame);
    if (!prop) throw new Error(`nothing draws ${name}`);
    const [left, top, width, height] = prop.box.map((length) => length * scale) as Box;
    return {
      ...picture(at(0, 0, prop.drawing, { scale }), [left, top, width, height]),
      seat: standing,
    };
  }

  /** A drawing without its flames, and where they burn. */
  function unlit(name: string): Drawn & { flames: [x: number, y: number, scale: number][] } {
    const flames: [number, number, number][] = [];
    const rest = drawn(name, (x, y, scale = 1) => {
      flames.push([x, y, scale]);
      return "";
    });
    return { ...rest, flames };
  }

  return { drawn, unlit };
}

/** What bends in the draught. */
export const sways = (name: string): boolean =>
  /^prop\/(bamboo|fern|palm|tree|blossomTree|pine|bush)$/.test(name);

/** The part of the drawing that is the tile's image: its cell's left and lower corner bound it. */
export function frameOf({ box, seat: [columns, rows] }: Drawn): Box {
  const [x, y] = spot(-columns, -rows);
  const [left, top, width] = box;
  const from = -cell.width / 2 - x;
  // What lies or stands can be mirrored: its image is as wide on the right as on the left.
  const to = columns === 0 && rows >= 0 ? -from : Math.ceil(left + width);
  const above = Math.min(Math.floor(top), -cell.height / 2);
  return [from, above, to - from, cell.height / 2 - y - above];
}

function tileOf(name: string, [land, kind, variant, light, ...words]: string[]): Drawn {
  if (!isLand(land) || !isKind(kind) || !variant || !light) throw new Error(`no tile is ${name}`);
  const [far = 0, near = far] = light.split("-").map((fifths) => Number(fifths) / 5);
  const sides = (["left", "right"] as const).filter((side) => words.includes(side));
  if (kind === "edge") return edge(land, far, sides, words);
  if (kind === "water" || kind === "pit") {
    return { ...tile(land, kind, { variant: +variant, light: far, banks: sides }), seat: lying };
  }
  const side = sides[0] ?? "right";
  const seat = walls.includes(kind) ? behind[side] : (seats[kind] ?? lying);
  const piece = tile(land, kind, { variant: +variant, light: [far, near], side });
  if (!words.includes("end")) return { ...piece, seat };
  const end = tile(land, "end", { light: near, side });
  return { drawing: piece.drawing + end.drawing, box: piece.box, seat };
}

/** Where the ground breaks off: its sides, with a line at each corner that shows. */
function edge(land: Land, light: number, sides: Side[], words: string[]): Drawn {
  const hanging = sides.map((side) => tile(land, "edge", { light, side }));
  const corner = tile(land, "point").drawing;
  const corners = [
    sides.length > 1 ? corner : "",
    words.includes("east") ? at(...spot(0, -1), corner) : "",
    words.includes("west") ? at(...spot(-1, 0), corner) : "",
  ];
  return {
    ...picture(
      hanging.map(({ drawing }) => drawing).join("") + corners.join(""),
      [-86, -4, 172, 140],
    ),
    seat: seats.edge!,
  };
}

function torch(side: Side, fire: Fire): Drawn {
  const [x, y] = wallSpot(0, side, torchHeight);
  const { drawing, box } = pictured(tomb.torch, (across, down, scale) =>
    at(-x, -y, fire(x + across, y + down, scale)),
  );
  const [left, top, width, height] = box;
  return { ...picture(at(x, y, drawing), [left + x, top + y, width, height]), seat: standing };
}

function around([x, y, w, h]: Box, [x2, y2, w2, h2]: Box): Box {
  const [left, top] = [Math.min(x, x2), Math.min(y, y2)];
  return [left, top, Math.max(x + w, x2 + w2) - left, Math.max(y + h, y2 + h2) - top];
}

const isLand = (name?: string): name is Land => (landNames as string[]).includes(name ?? "");
const isKind = (name?: string): name is TileKind => (tileKinds as string[]).includes(name ?? "");
