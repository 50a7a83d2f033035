/** The vault's door, "…/trial/vaultDoor": two leaves that turn on the edge of the ring. */
import { wave } from "../../../art/people/tracks";
import * as grounds from "../../../art/scenes/places/trialGrounds";
import type { Puppet, PuppetMotion, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import { placed } from "./drawings";

const REST_SECONDS = 2.4;
const KNOCK_SECONDS = 0.5;
const POWER_SECONDS = 0.8;
/**
 * The leaves and the door's own tracks both end on this time, so they come to rest together.
 */
const ENTER_SECONDS = 1;
/** What is left to see of a leaf that stands open. */
const EDGE = 0.12;
/**
 * How far a leaf's joint moves out when open. For a leaf as wide as the radius, 0.88 of it in
 * shift plus 0.12 in remaining width puts the outer edge back on the ring.
 */
const HINGE = grounds.vaultRing.radius * (1 - EDGE);

/** A leaf turns on its outer edge, while its joint is the middle of the ring. */
const turned = (side: 1 | -1, isOpen: boolean): PuppetTrack => ({
  x: [[0, isOpen ? side * HINGE : 0]],
  scaleX: [[0, isOpen ? EDGE : 1]],
});
/**
 * The leaf stays shut for 0.35 seconds, then shifts and narrows. Both tracks need the same times
 * and easing, or the outer edge would drift off the ring on the way. The side is -1 for left and 1
 * for right.
 */
const turning = (side: 1 | -1): PuppetTrack => ({
  x: [
    [0, 0],
    [0.35, 0, "hold"],
    [ENTER_SECONDS, side * HINGE, "inOut"],
  ],
  scaleX: [
    [0, 1],
    [0.35, 1, "hold"],
    [ENTER_SECONDS, EDGE, "inOut"],
  ],
});
/**
 * A single key at time 0 keeps the piece unseen for the whole motion.
 */
const dark: PuppetTrack = { alpha: [[0, 0]] };

/**
 * Nine keys, an eighth of the time apart, swing to either side and die away. The first and last
 * are 0, so the door starts and ends in place. With `by` 20 the second key is 20 * 7/8 = 17.5 and
 * the third -15.
 */
const shaken = (seconds: number, by: number): PuppetTrack => ({
  x: Array.from({ length: 9 }, (_, i) => [
    (i / 8) * seconds,
    i % 8 === 0 ? 0 : (i % 2 ? by : -by) * (1 - i / 8),
  ]),
});

/**
 * The ring is lifted, falls past its rest by 0.4 of the angle, and settles. With 60 degrees it
 * goes to -60, then 24, then 0. The two knockers get opposite signs, so they mirror each other.
 */
const swung = (seconds: number, degrees: number): PuppetTrack => ({
  rotate: [
    [0, 0],
    [seconds * 0.3, -degrees, "out"],
    [seconds * 0.45, degrees * 0.4, "in"],
    [seconds, 0, "out"],
  ],
});

/**
 * Dark for the first 0.4 of the time, brightest at half, then fading out. The peak comes just
 * after the ring of `swung` has fallen, at 0.45.
 */
const flash = (seconds: number, strength: number): PuppetTrack => ({
  alpha: [
    [0, 0],
    [seconds * 0.4, 0, "hold"],
    [seconds * 0.5, strength],
    [seconds, 0],
  ],
});

/**
 * A shut door also hides the light behind it. Spread this first, so that a motion can still
 * replace single tracks.
 */
const shut = { left: turned(-1, false), right: turned(1, false), light: dark };
/**
 * No light track here or in `opening`: each motion decides whether the light shows.
 */
const open = { left: turned(-1, true), right: turned(1, true) };
const opening = { left: turning(-1), right: turning(1) };

/** Down the steps he comes nearer; from the room before, the next ring rolls in. */
const nearing: PuppetTrack = {
  scaleX: [
    [0, 0.62],
    [ENTER_SECONDS, 1, "out"],
  ],
  scaleY: [
    [0, 0.62],
    [ENTER_SECONDS, 1, "out"],
  ],
  alpha: [
    [0, 0],
    [ENTER_SECONDS * 0.4, 1],
  ],
};
/**
 * The ring turns back from 70 degrees to upright, and is fully visible after 0.4 of the time.
 */
const rolling: PuppetTrack = {
  rotate: [
    [0, 70],
    [ENTER_SECONDS, 0, "out"],
  ],
  alpha: [
    [0, 0],
    [ENTER_SECONDS * 0.4, 1],
  ],
};

/**
 * Builds the door from a few shared drawings and a list of named motions. Everything hangs from
 * "door", so one track on it shakes, scales or rolls the whole. `play` puts a motion's own tracks
 * after its defaults: a `spark` given there replaces the dark one, and a `rightLeaf` would undo
 * the mirroring.
 */
export function vaultDoorPuppet(): Puppet {
  const leaf = placed("vault door leaf", grounds.doorLeafBox, grounds.doorLeaf);
  const knocker = placed("vault door ring", grounds.doorRingBox, grounds.doorRing);
  const light = {
    ...placed("vault door light", grounds.doorLightBox, grounds.doorLight),
    soft: true,
  };
  // `rest` is spread last, so a piece can name a parent other than "door".
  const piece = (name: string, z: number, rest: Partial<PuppetPiece>): PuppetPiece => ({
    ...{ name, z, x: 0, y: 0, parent: "door" },
    ...rest,
  });
  // "left" and "right" have no picture; they carry the turning. The leaf is a child because the
  // right one needs a `scaleX` of its own for the mirroring, which would clash with the one that
  // opens it. By `z`, the light lies behind the leaves, the rings before them and the spark on
  // top.
  const pieces: PuppetPiece[] = [
    { name: "door", x: 0, y: 0, z: -1 },
    piece("light", 0, { picture: light }),
    piece("spark", 4, { picture: light, glows: true }),
    piece("left", 1, {}),
    piece("leftLeaf", 1, { picture: leaf, parent: "left" }),
    piece("leftRing", 3, { picture: knocker, parent: "left", x: -96, y: -10 }),
    piece("right", 1, {}),
    piece("rightLeaf", 2, { picture: leaf, parent: "right" }),
    piece("rightRing", 3, { picture: knocker, parent: "right", x: 96, y: -10 }),
  ];
  // The right leaf is the left one, mirrored.
  const play = (name: string, seconds: number, tracks: PuppetMotion["tracks"]) => ({
    name,
    view: "all",
    motion: {
      seconds,
      tracks: { rightLeaf: { scaleX: [[0, -1]] }, spark: dark, ...tracks },
    } as PuppetMotion,
  });
  return {
    width: grounds.vaultRing.radius * 2,
    height: grounds.vaultRing.radius,
    points: {},
    views: { all: pieces },
    animations: [
      play("door_a", REST_SECONDS, {
        ...shut,
        leftRing: { rotate: wave(REST_SECONDS, 1, -2, 2) },
        rightRing: { rotate: wave(REST_SECONDS, 1, 2, -2) },
      }),
      play("knock_a", KNOCK_SECONDS, {
        ...{ ...shut, spark: flash(KNOCK_SECONDS, 0.3), door: shaken(KNOCK_SECONDS, 7) },
        ...{ leftRing: swung(KNOCK_SECONDS, 26), rightRing: swung(KNOCK_SECONDS, -26) },
      }),
      play("power_a", POWER_SECONDS, {
        ...{ ...shut, spark: flash(POWER_SECONDS, 0.85), door: shaken(POWER_SECONDS, 20) },
        ...{ leftRing: swung(POWER_SECONDS, 60), rightRing: swung(POWER_SECONDS, -60) },
      }),
      play("break_a", ENTER_SECONDS, {
        ...opening,
        door: shaken(ENTER_SECONDS, 12),
        light: {
          alpha: [
            [0, 0],
            [0.35, 0.2],
            [ENTER_SECONDS, 1],
          ],
        },
      }),
      play("open_a", REST_SECONDS, { ...open, light: { alpha: wave(REST_SECONDS, 1, 0.7, 1) } }),
      play("boss_a", REST_SECONDS, { ...open, light: dark }),
      play("enterDoor_a", ENTER_SECONDS, { ...shut, door: nearing }),
      play("enterBoss_a", ENTER_SECONDS, { ...opening, light: dark, door: nearing }),
      play("enterOpen_a", ENTER_SECONDS, { ...opening, door: nearing }),
      play("nextDoor_a", ENTER_SECONDS, { ...shut, door: rolling }),
      play("nextBoss_a", ENTER_SECONDS, { ...opening, light: dark, door: rolling }),
      play("nextOpen_a", ENTER_SECONDS, { ...opening, door: rolling }),
    ],
  };
}
