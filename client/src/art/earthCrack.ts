/*
 * Draws the cave, its doors and niches, and builds the puppet of a door being broken open. The
 * puppet has four motions in fixed order: rest, a knock from either side and the collapse. Stone
 * chips fly in the last three by one shared recipe, and tracks reach their pieces by name.
 */
import { type Quality, qualities } from "../../../art/parts";
import * as crack from "../../../art/scenes/places/earthCrack";
import { screen } from "../../../art/scenes/places/scenery";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { signPicture } from "./signs";

/**
 * How far each chip flies sideways, negative to the left. The length of the list also sets how
 * many chips there are.
 */
const CHIPS = [-190, -90, 110, 200];
/** A picture of the whole screen, as fine as other places are. */
const whole = { size: [1080, 2160], finest: 0.75 } satisfies Partial<Drawing>;
const hidden: PuppetTrack = { alpha: [[0, 0]] };

/** The cave, its doors by quality, the hollows of the list and the ground of an event. */
export function crackPicture({ name }: Address): Drawing {
  if (name === "bg_cave2") return { ...placed("cave", screen, crack.cave), ...whole };
  if (name === "shaft") return { ...placed("shaft", screen, crack.shaft), ...whole };
  if (name === "open" || name === "complete")
    return placed(`grotto ${name}`, crack.sceneBox, () => crack.grotto(name === "complete"));
  const quality = numberIn(name) as Quality;
  if (name.startsWith("niche"))
    return placed(name, crack.nicheBox, () => crack.niche(qualities[quality].light));
  return placed(`cave door ${quality}`, crack.doorBox, () => crack.door(quality));
}

const filterSigns = [
  ["book", "clock", "medal"],
  ["map", "attack", "chest"],
];

/** "btn_<filter>_<value>" */
export function filterSign({ name }: Address) {
  // "btn_1_2" becomes NaN, 1 and 2, and the first is skipped, so the sign is "chest". The type
  // must be 0 or 1, since there is no other row.
  const [, type, key] = name.split("_").map(Number);
  return signPicture(filterSigns[type][key]);
}

/** The door in front is "men01"; when it falls, "men02" stands behind it. */
export function doorPuppet(): Puppet {
  // A door slot has a box to fit but no picture of its own.
  const slot = (name: string, z: number): PuppetPiece => ({
    name,
    x: 0,
    y: 0,
    z,
    fit: crack.doorBox,
  });
  const chip = placed("cave chip", crack.chipBox, crack.chip);
  const pieces: PuppetPiece[] = [
    slot("men02", 0),
    slot("men01", 1),
    { name: "arch", picture: placed("cave arch", crack.archBox, crack.arch), x: 0, y: 0, z: 2 },
    { name: "pick", picture: placed("cave pick", crack.pickBox, crack.pick), x: 0, y: -90, z: 3 },
    ...CHIPS.map((_, i) => ({ name: `chip${i}`, picture: chip, x: 0, y: -200, z: 4 + i })),
  ];
  // The pick and the chips belong to the one view all the time, so the resting door has to hide
  // them.
  const rest: PuppetMotion = { seconds: 1, tracks: { pick: hidden, ...chipTracks(() => hidden) } };
  // The position gives the name: rest is "idle1_a", the knocks "idle2_a" and "idle3_a", the
  // collapse "idle4_a".
  const motions = [rest, knock(1), knock(-1), collapse()];
  return {
    width: 500,
    height: 500,
    points: {},
    views: { front: pieces },
    animations: motions.map((motion, i) => ({ name: `idle${i + 1}_a`, view: "front", motion })),
  };
}

const chipTracks = (trackOf: (reach: number) => PuppetTrack) =>
  Object.fromEntries(CHIPS.map((reach, i) => [`chip${i}`, trackOf(reach)]));

/**
 * In a knock the chip of reach 200 ends 120 to the side, is highest at 0.2 seconds with -70, then
 * drops to 190. Chips of shorter reach rise higher. The flight must last longer than 0.08 seconds,
 * which the fading takes at its end.
 */
const flying = (from: number, to: number, size: number) =>
  chipTracks((reach) => ({
    x: [
      [from, 0],
      [to, reach * size, "out"],
    ],
    y: [
      [from, 0],
      [(from * 2 + to) / 3, Math.abs(reach) / 2 - 170, "out"],
      [to, 190, "in"],
    ],
    rotate: [
      [from, 0],
      [to, reach * 2],
    ],
    scaleX: [[0, size]],
    scaleY: [[0, size]],
    alpha: [
      [0, 0],
      [from, 1, "hold"],
      [to - 0.08, 1],
      [to, 0],
    ],
  }));

/**
 * The side mirrors everything but the chips. The pick lands at 0.09 seconds, just when the chips
 * start, and the door is pushed away from it.
 */
function knock(side: 1 | -1): PuppetMotion {
  return {
    seconds: 0.42,
    tracks: {
      pick: {
        x: [[0, 190 * side]],
        rotate: [
          [0, 40 * side],
          [0.09, -55 * side, "in"],
          [0.3, -20 * side, "out"],
        ],
        alpha: [
          [0.28, 1],
          [0.4, 0],
        ],
      },
      men01: {
        x: [
          [0.08, 0],
          [0.12, -9 * side],
          [0.18, 6 * side],
          [0.26, 0],
        ],
      },
      ...flying(0.09, 0.42, 0.6),
    },
  };
}

/**
 * The front door is pressed down to 0.06 of its height by 0.4 seconds and gone by 0.6, which
 * uncovers the one behind it.
 */
function collapse(): PuppetMotion {
  return {
    seconds: 0.8,
    tracks: {
      pick: hidden,
      root: {
        y: [
          [0, 0],
          [0.06, 8],
          [0.14, -5],
          [0.24, 0],
        ],
      },
      men01: {
        scaleY: [
          [0, 1],
          [0.4, 0.06, "in"],
        ],
        scaleX: [
          [0, 1],
          [0.4, 1.2, "in"],
        ],
        alpha: [
          [0.4, 1],
          [0.6, 0],
        ],
      },
      ...flying(0.05, 0.8, 1.4),
    },
  };
}
