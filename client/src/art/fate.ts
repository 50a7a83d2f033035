/*
 * Draws the ring for a grade of luck and builds the compass puppet, whose light, ring, pool and
 * spoon are stacked as separate pieces and moved by tracks under the same names. Its animations
 * are a rest, six turns of one fate each and an endless spin. Each turn starts at the angle where
 * the one before it ended, so they join without a jump only when played in the order of their
 * numbers.
 */
import {
  compassBox,
  compassLight,
  compassPool,
  compassRing,
  compassSpoon,
  lightBox,
  spoonBox,
} from "../../../art/scenes/places/fateHall";
import { circle, glow, ink, outline } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion } from "../../../engine/res/puppet";
import { placed } from "./drawings";
import { numbered } from "./puppets";

const TURN_SECONDS = 1.6;
/** From one fate to the next. */
const STEP = 72;

/**
 * The spoon goes against the ring by the same angle: it is 14 degrees short at four fifths of the
 * time, then springs home. From 72 to 144, the spoon passes -130 at 1.28 seconds and settles at
 * -144.
 */
const turn = (from: number, to: number): PuppetMotion => ({
  seconds: TURN_SECONDS,
  tracks: {
    ring: {
      rotate: [
        [0, from],
        [TURN_SECONDS, to, "inOut"],
      ],
    },
    spoon: {
      rotate: [
        [0, -from],
        [TURN_SECONDS * 0.8, 14 - to, "inOut"],
        [TURN_SECONDS, -to, "backOut"],
      ],
    },
    light: {
      alpha: [
        [0, 0.2],
        [TURN_SECONDS / 2, 1],
        [TURN_SECONDS, 0.3],
      ],
    },
  },
});

const LUCK = ["#8FE0C6", "#7CCBF6", "#FFC53D", "#FF8B6B"];

/** The ring of a grade of luck, 1 to 4. */
export function luckRing(level: number): Drawing {
  // A level outside 1 to 4 takes the first colour, while the dots still follow the level: 3 puts
  // them at -20, 0 and 20.
  const colour = LUCK[level - 1] ?? LUCK[0];
  return placed(
    `fate luck ${level}`,
    [-64, -64, 128, 128],
    () =>
      glow(0, 0, 62, 62, colour, 0.7) +
      circle(0, 0, 50, "#16344A", outline(ink, 14)) +
      circle(0, 0, 50, "none", outline(colour, 8)) +
      Array.from({ length: level }, (_, i) =>
        circle((i - (level - 1) / 2) * 20, 50, 8, colour, outline(ink, 4)),
      ).join(""),
  );
}

/** "idle" rests, "idle2" begins to turn, each further one goes on to the next fate; "idle8" never stops. */
export function compassPuppet(): Puppet {
  const piece = (name: string, picture: ReturnType<typeof placed>, z: number) => ({
    name,
    picture,
    x: 0,
    y: -compassBox[3] / 2,
    z,
  });
  const light = { ...placed("fate light", lightBox, compassLight), soft: true };
  // Linear and from 0 to 360, so the loop neither slows nor jumps where it closes.
  const spin: PuppetMotion = {
    seconds: 6,
    tracks: {
      ring: {
        rotate: [
          [0, 0],
          [6, 360, "linear"],
        ],
      },
      light: {
        alpha: [
          [0, 0.6],
          [3, 1],
          [6, 0.6],
        ],
      },
    },
  };
  const rest: PuppetMotion = {
    seconds: 3,
    tracks: {
      spoon: {
        rotate: [
          [0, -4],
          [1.5, 4],
          [3, -4],
        ],
      },
      light: { alpha: [[0, 0.3]] },
    },
  };
  return {
    width: compassBox[2],
    height: compassBox[3],
    points: {},
    views: {
      all: [
        piece("light", light, 0),
        piece("ring", placed("fate ring", compassBox, compassRing), 1),
        piece("pool", placed("fate pool", [-150, -150, 300, 300], compassPool), 2),
        piece("spoon", placed("fate spoon", spoonBox, compassSpoon), 3),
      ],
    },
    animations: [
      { name: "idle", view: "all", motion: rest },
      ...numbered(2, 7, (n) => ({
        name: `idle${n}`,
        view: "all",
        motion: turn((n - 2) * STEP, (n - 1) * STEP),
      })),
      { name: "idle8", view: "all", motion: spin },
    ],
  };
}
