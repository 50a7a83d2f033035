/** The shop of many floors: its floors, the clouds before those that are shut, and the scroll with their names. */
import {
  cloudBox,
  floorBox,
  floorCloud,
  scrollPaper,
  scrollPaperBox,
  scrollRoller,
  scrollRollerBox,
  towerFloor,
} from "../../../art/scenes/places/shops";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetTrack } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";

const UNROLL_SECONDS = 0.5;
/**
 * Half the distance between the opened rollers, and so half the puppet's width.
 */
const HALF = 290;

/**
 * "cloud" is the one special name; any other is taken for a floor, whose number is read from it.
 */
export function towerPicture({ name }: Address): Drawing {
  if (name === "cloud") return placed("shop cloud", cloudBox, floorCloud);
  return placed(`shop ${name}`, floorBox, () => towerFloor(numberIn(name)));
}

/**
 * An offset from the roller's own place, ending at 0. The right one (side 1) starts at 290 - 260 =
 * 30 and the left one at -30, so they part from near the middle.
 */
const rolled = (side: number): PuppetTrack => ({
  x: [
    [0, -side * (HALF - 30)],
    [UNROLL_SECONDS, 0, "out"],
  ],
});

/** Unrolls once, from the middle to both sides. */
export function scrollPuppet(): Puppet {
  const roller = placed("shop roller", scrollRollerBox, scrollRoller);
  // The keys must equal the names of the pieces below. Paper and rollers share the duration and
  // the easing "out", which keeps the paper's edges with the rollers.
  const tracks: Record<string, PuppetTrack> = {
    paper: {
      scaleX: [
        [0, 0.1],
        [UNROLL_SECONDS, 1, "out"],
      ],
    },
    left: rolled(-1),
    right: rolled(1),
  };
  return {
    width: 2 * HALF,
    height: 130,
    points: {},
    views: {
      all: [
        {
          name: "paper",
          picture: placed("shop scroll", scrollPaperBox, scrollPaper),
          x: 0,
          y: 0,
          z: 0,
        },
        { name: "left", picture: roller, x: -HALF, y: 0, z: 1 },
        { name: "right", picture: roller, x: HALF, y: 0, z: 1 },
      ],
    },
    animations: [{ name: "open", view: "all", motion: { seconds: UNROLL_SECONDS, tracks } }],
  };
}
