/*
 * Gives the dog its own motion table: the shared `motions` are spread first, and four of them are
 * then replaced by greeting, sitting, sleeping and fainting. Spreads inside a motion work the same
 * way, so a later track for a part replaces the whole earlier one and is not merged with it. That
 * is why the paw in `greet` starts and ends at 16, the angle `seated` would have held. `faint`
 * ends in the lying pose of `sleep`, with the body at 17 and the near hind leg at 25 and -82, so
 * changes to one pose usually concern the other.
 */
import { motions } from "./motions";
import { asleep, blink, breathing, held, poses, wave } from "./tracks";
import type { SharedMotion, Tracks } from "./tracks";

/** Hind legs folded, front legs upright under the raised chest. */
const seated: Tracks = {
  body: { y: held(12), rotate: held(-16) },
  armNear: { rotate: held(16) },
  armFar: { rotate: held(16) },
  legNear: { y: held(24), rotate: held(-80) },
  legFar: { y: held(22), rotate: held(-80) },
};

/**
 * Each list in `poses` needs one value for each time. Here the head stays at 12 until 1.5, reaches
 * 0 at 1.75, stays there until 2.9 and is back at 12 by 3.2. First and last values agree, so a
 * repeat starts without a jump. The length 4.2 is also written into the tracks and the last pose,
 * and must be changed everywhere together.
 */
const sit: SharedMotion = {
  seconds: 4.2,
  tracks: {
    ...breathing(4.2, 3),
    ...seated,
    ...poses([[0], [1.5], [1.75], [2.9], [3.2], [4.2]], {
      head: [12, 12, 0, 0, 12, 12],
      ears: [0, 0, -7, 0, 6, 0],
    }),
    tail: { rotate: wave(4.2, 9, -8, 14) },
    eyes: blink(1.6, 3),
  },
};

/** Sits down and offers a paw. */
const greet: SharedMotion = {
  seconds: 2.8,
  tracks: {
    ...breathing(2.8, 2),
    ...seated,
    ...poses([[0], [0.2], [0.5, "backOut"], [0.8], [1.1], [1.4], [1.7], [2.1], [2.8]], {
      armNear: [16, 16, -66, -44, -66, -44, -62, 16, 16],
      head: [12, 12, -2, 0, -2, 0, -2, 12, 12],
    }),
    ears: { rotate: wave(2.8, 4, -3, 4) },
    tail: { rotate: wave(2.8, 9, -12, 18) },
    eyes: blink(0.3, 2),
  },
};

/** On its belly, the chin on the front paws. */
const sleep: SharedMotion = {
  seconds: 3.4,
  tracks: {
    body: { y: held(17), scaleY: wave(3.4, 1, 0.97, 1.05) },
    head: { x: held(8), y: wave(3.4, 1, 21, 18, 0.15), rotate: wave(3.4, 1, 7, 4, 0.15) },
    armNear: { x: held(4), y: held(8), rotate: held(-84) },
    armFar: { x: held(10), y: held(4), rotate: held(-84) },
    legNear: { y: held(25), rotate: held(-82) },
    legFar: { y: held(22), rotate: held(-82) },
    tail: { rotate: wave(3.4, 1, -20, -14, 0.3) },
    ...poses([[0], [2.2], [2.28], [2.36], [2.44], [2.55], [3.4]], { ears: [0, 0, 6, -3, 4, 0, 0] }),
    eyes: asleep,
  },
};

/** Sways, lies down and does not get up again. */
const faint: SharedMotion = {
  seconds: 1.6,
  tracks: poses([[0], [0.25], [0.5], [0.9, "in"], [1.05, "out"], [1.2, "in"], [1.6]], {
    root: { x: [0, -4, 4, 0, 0, 0, 0], scaleY: [1, 1, 1, 0.9, 1.03, 1, 1] },
    body: { y: [0, 0, 0, 17, 17, 17, 17], rotate: [0, -4, 6, 0, 0, 0, 0] },
    head: {
      x: [0, 0, 0, 8, 8, 8, 8],
      y: [0, 3, 6, 20, 14, 20, 20],
      rotate: [0, -8, 10, 6, 4, 6, 6],
    },
    armNear: {
      x: [0, 0, 0, 4, 4, 4, 4],
      y: [0, 0, 0, 8, 8, 8, 8],
      rotate: [0, 0, -6, -84, -84, -84, -84],
    },
    armFar: {
      x: [0, 0, 0, 10, 10, 10, 10],
      y: [0, 0, 0, 4, 4, 4, 4],
      rotate: [0, 0, -6, -84, -84, -84, -84],
    },
    legNear: { y: [0, 0, 0, 25, 25, 25, 25], rotate: [0, 0, 0, -82, -82, -82, -82] },
    legFar: { y: [0, 0, 0, 22, 22, 22, 22], rotate: [0, 0, 0, -82, -82, -82, -82] },
    tail: [0, -6, -10, 16, -20, -34, -34],
    ears: [0, 0, 0, 8, -4, 0, 0],
    eyes: { scaleY: [1, 0.6, 0.8, 0.22, 0.22, 0.22, 0.22] },
  }),
};

/** The dog moves as all do, but sits, lies and greets in a dog's way. */
export const dogMotions: Record<keyof typeof motions, SharedMotion> = {
  ...motions,
  idle2: greet,
  idle4: sit,
  idle5: sleep,
  die: faint,
};
