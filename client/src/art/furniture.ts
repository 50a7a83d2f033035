/** What moves about the dog's furniture, as skeletons "dynamic/skin/furniture/<name>" over its picture. */
import { wave } from "../../../art/people/tracks";
import { fine, flame, gold, line } from "../../../art/scenes/brush";
import { prop, type PropName } from "../../../art/scenes/props";
import { type Box, circle, ellipse, ink, path, rect, vertical } from "../../../art/svg";
import type { Puppet, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { placed } from "./drawings";

/** The pictures of all places end so far below the floor on which their things stand. */
const PICTURE_END = 22;

/**
 * One moving piece. `box` bounds the drawing around its own origin, and `x` and `y` place that
 * origin over the thing, with y 0 on the floor and negative values above it.
 */
interface Part {
  box: Box;
  draw: () => string;
  x: number;
  y: number;
  track: PuppetTrack;
  glows?: boolean;
}

/**
 * `over` names the prop whose box gives the puppet its size. `seconds` is the length of the whole
 * loop, so the tracks of the parts have to end by then.
 */
interface Moving {
  over: PropName;
  seconds: number;
  parts: Part[];
}

const FLAME: Box = [-22, -66, 44, 74];
const PUFF: Box = [-16, -16, 32, 32];

/**
 * Width and height get different wave counts, 3 and 4, so the flame flickers instead of swelling
 * as a whole. A size of 0.54 gives heights between about 0.43 and 0.64.
 */
const burning = (seconds: number, x: number, y: number, size: number, late: number): Part => ({
  ...{ box: FLAME, draw: () => flame(0, 0), x, y },
  track: {
    scaleX: wave(seconds, 3, size, size * 0.86, late),
    scaleY: wave(seconds, 4, size * 0.8, size * 1.18, late),
  },
});

/** A puff that rises from a spout, and is gone before the next. */
const steam = (seconds: number, x: number, y: number, late: number): Part => ({
  ...{ box: PUFF, draw: () => circle(0, 0, 13, "#E6F2F2"), x, y },
  track: {
    y: [
      [0, 0],
      [late, 0, "hold"],
      [late + seconds / 2, -54, "out"],
    ],
    scaleX: [
      [0, 0.3],
      [late, 0.3, "hold"],
      [late + seconds / 2, 1],
    ],
    scaleY: [
      [0, 0.3],
      [late, 0.3, "hold"],
      [late + seconds / 2, 1],
    ],
    alpha: [
      [0, 0],
      [late, 0, "hold"],
      [late + seconds / 8, 0.6],
      [late + seconds / 2, 0],
    ],
  },
});

/**
 * Two flames of unequal size and delay burn side by side in the mouth. The two puffs share the
 * spout half a loop apart: one rises from 0 to 1.2 seconds, the other from 1.2 to 2.4, which is
 * just when the loop ends.
 */
const hearth = (over: PropName, mouth: [number, number], spout: [number, number]): Moving => {
  const seconds = 2.4;
  const [x, y] = mouth;
  return {
    ...{ over, seconds },
    parts: [
      burning(seconds, x - 8, y, 0.54, 0),
      burning(seconds, x + 9, y, 0.48, 0.3),
      steam(seconds, ...spout, 0),
      steam(seconds, ...spout, seconds / 2),
    ],
  };
};

const SWIM_SECONDS = 6;
const FISH: Box = [-40, -24, 80, 48];
/**
 * Drawn facing right, with the eye at 9 and the tail at -34, so a positive scaleX swims right and
 * a negative one left.
 */
const fish = (): string =>
  path("M-18 0C-10-16 12-14 18 0C12 12-10 14-18 0L-34 11V-12Z", "#FF8B4A", fine) +
  circle(9, -3, 3.2, ink);

/** Over the picture's own water, in which the fish stands still. */
const water = (): string =>
  path("M-42-56H42Q46-42 40-28Q32-6 0-6T-40-28Q-46-42-42-56Z", vertical("#6FC1F2", "#2B86B4")) +
  line("M-30-10Q-36-24-28-34M-22-8Q-26-16-20-22", "#2F9C66", 6);

/**
 * Keyed by the name in the address. Within an entry the order of the parts is their stacking
 * order, so a backing such as the water has to come before what moves in front of it.
 */
const moving: Record<string, Moving> = {
  stove: hearth("stove", [0, -2], [50, -140]),
  copperStove: hearth("copperStove", [0, -4], [74, -150]),
  clock: {
    ...{ over: "clock", seconds: 2 },
    parts: [
      {
        ...{ box: [-18, -60, 36, 48], x: 0, y: 0, track: {} },
        draw: () => rect(-17, -59, 34, 46, 1, "#3A2018"),
      },
      {
        ...{ box: [-14, -4, 28, 54], x: 0, y: -60 },
        // Drawn downwards from its own origin, which sits 60 above the floor, so that the rotation
        // swings it from its upper end.
        draw: () => line("M0 0V34", "#FFD978", 4) + circle(0, 36, 9, gold, fine),
        track: { rotate: wave(2, 1, -13, 13) },
      },
    ],
  },
  fishBowl: {
    ...{ over: "fishBowl", seconds: SWIM_SECONDS },
    parts: [
      { ...{ box: [-48, -60, 96, 58], draw: water, x: 0, y: 0 }, track: {} },
      {
        ...{ box: FISH, draw: fish, x: 0, y: -32 },
        track: {
          x: wave(SWIM_SECONDS, 1, -14, 14),
          y: wave(SWIM_SECONDS, 3, -4, 5),
          // He turns at the glass.
          scaleX: [
            [0, 0.8],
            [2.8, 0.8, "hold"],
            [3.2, -0.8, "inOut"],
            [5.6, -0.8, "hold"],
            [SWIM_SECONDS, 0.8, "inOut"],
          ],
          scaleY: [[0, 0.8]],
        },
      },
    ],
  },
  /** A butterfly has found the swing. */
  swing: {
    ...{ over: "swing", seconds: 8 },
    parts: [-1, 1].map((side) => ({
      ...{ box: [-4, -28, 40, 52] as Box, x: 20, y: -104 },
      // One wing, reaching to the right; the side of -1 mirrors it through a negative scaleX. The
      // beat goes between 0.8 and 0.25 and never through zero, so a wing narrows without flipping
      // over. Both halves share the same x and y waves, which keeps them joined in flight.
      draw: () =>
        path("M0 0C6-30 34-30 32-8Q28 2 0 0Q26 4 22 16Q10 24 0 0Z", "#FFB25A", fine) +
        ellipse(0, 0, 3.5, 11, ink),
      track: {
        x: wave(8, 1, -64, 64),
        y: wave(8, 2, 16, -30),
        scaleX: wave(8, 24, side * 0.8, side * 0.25),
        scaleY: [[0, 0.8]],
      },
    })),
  },
};

/**
 * A name without an entry moves as the stove does.
 */
export function furniturePuppet({ name }: Address): Puppet {
  const { over, seconds, parts } = moving[name] ?? moving.stove!;
  const [, top, width, height] = prop(over).box;
  // Shifts the parts from the floor of the prop to that of the place's picture. A prop box with
  // top -150 and height 180 ends at 30, so the foot is -8 and each part moves up by 8.
  const foot = PICTURE_END - (top + height);
  const pieces = parts.map(({ box, draw, x, y }, at): PuppetPiece => ({
    ...{ name: `part${at}`, x, y: y + foot, z: at },
    picture: placed(`furniture ${name} ${at}`, box, draw),
  }));
  // The names are built from the same index as those of the pieces above, which is what ties a
  // track to its piece.
  const tracks = Object.fromEntries(parts.map(({ track }, at) => [`part${at}`, track]));
  return {
    ...{ width, height: -top, points: {} },
    views: { all: pieces },
    animations: [{ name: "idle_a", view: "all", motion: { seconds, tracks } }],
  };
}
