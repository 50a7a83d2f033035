/*
 * Gathers fourteen motions, giving for each a length in seconds and the tracks by which named
 * parts of a figure move in that time. Steady swings come from wave and its kin, while poses sets
 * lists of values against a row of key times, matched by position. The length recurs in seconds,
 * in the wave and breathing calls and in the last key time, so these have to change together.
 * Spreads are shallow: a part named later replaces its whole earlier track. That is why idle4
 * repeats x 15 and y 4 for legFar beside the tapping rotate, or the foot would lose its seated
 * place.
 */
import { asleep, blink, breathing, held, poses, wave } from "./tracks";
import type { SharedMotion, Tracks } from "./tracks";

/*
 * The motions that every figure shares. A figure looks to the right: a positive turn leans it forwards,
 * raises its tail and swings a hanging limb back. Hops and squashes move the root, so that round
 * creatures without limbs live as well. The far arm is the one towards which the figure looks: it
 * strikes, unless `weapon` does, the arm with all that it holds.
 */

const idle: SharedMotion = {
  seconds: 2.8,
  tracks: { ...breathing(2.8, 2), eyes: blink(1.9) },
};

/** Stands at ease and shifts the weight from one foot to the other. */
const idle1: SharedMotion = {
  seconds: 4.2,
  tracks: {
    ...breathing(4.2, 3),
    ...poses([[0], [1.6], [2.1], [3.7], [4.2]], {
      body: { x: [-2, -2, 3, 3, -2], rotate: [-1.5, -1.5, 2, 2, -1.5] },
      head: [2, 2, -3, -3, 2],
    }),
    eyes: blink(1.9, 3.3),
  },
};

/** Greets: a hand or paw goes up, and whoever has none hops and wags. */
const idle2: SharedMotion = {
  seconds: 4.2,
  tracks: {
    ...breathing(4.2, 3),
    ...poses(
      // oxfmt-ignore
      [[0], [0.2], [0.5, "backOut"], [0.75], [1], [1.25], [1.5], [2], [2.7], [3.4], [4.2]],
      {
        root: {
          y: [0, 0, -8, 0, -8, 0, -6, 0, 0, 0, 0],
          scaleX: [1, 1.04, 0.97, 1.03, 0.97, 1.03, 0.98, 1.01, 0.992, 1.01, 1],
          scaleY: [1, 0.95, 1.04, 0.96, 1.04, 0.96, 1.03, 0.985, 1.02, 0.985, 1],
        },
        body: [0, 4, -6, 1, -6, 1, -6, 0, 0, 0, 0],
        head: [0, 3, -6, -4, -6, -4, -6, 0, 2, 0, 0],
        armFar: [0, 14, -132, -100, -132, -100, -128, 4, -6, 0, 0],
        weapon: {
          y: [0, 0, -12, -12, -12, -12, -12, 0, 0, 0, 0],
          rotate: [0, 5, -10, 8, -10, 8, -8, 3, -1, 1, 0],
        },
        ears: [0, -4, 7, -6, 7, -6, 5, 0, 1, -1, 0],
        extra: [0, -8, 16, -16, 16, -16, 14, -8, 4, -3, 0],
      },
    ),
    tail: { rotate: wave(4.2, 9, -10, 14) },
    eyes: blink(0.25, 2.4, 3.6),
  },
};

/** Looks back over the shoulder, then ahead into the dark. */
const idle3: SharedMotion = {
  seconds: 3.6,
  tracks: {
    ...breathing(3.6, 2),
    ...poses([[0], [0.3], [0.6, "out"], [1.4], [1.8, "out"], [2.9], [3.3], [3.6]], {
      body: [0, 0, -4, -4, 6, 6, 0, 0],
      head: { x: [0, 0, -6, -6, 6, 6, 0, 0], rotate: [0, 0, -7, -5, 7, 8, 0, 0] },
      armFar: [0, 0, 0, 0, -112, -108, 0, 0],
      weapon: [0, 0, 0, 0, 12, 12, 0, 0],
      ears: [0, 0, 5, -3, -8, 0, 3, 0],
      eyes: { x: [0, -4, -7, -7, 5, 5, 0, 0], scaleY: [1, 0.1, 1, 1, 1, 1, 0.1, 1] },
    }),
  },
};

/** On the ground, the feet forwards. */
const seated: Tracks = {
  body: { y: held(16), rotate: held(-6) },
  legNear: { x: held(5), y: held(6), rotate: held(-16) },
  legFar: { x: held(15), y: held(4), rotate: held(-34) },
};

/** Sits and taps the air with one foot. */
const idle4: SharedMotion = {
  seconds: 4.2,
  tracks: {
    ...breathing(4.2, 3),
    ...seated,
    ...poses([[0], [1.2], [1.6], [2.4], [2.6], [2.8], [3], [3.2], [3.8], [4.2]], {
      head: [4, 4, -4, -4, -5, -4, -5, -4, 4, 4],
      legFar: {
        x: [15, 15, 15, 15, 15, 15, 15, 15, 15, 15],
        y: [4, 4, 4, 4, 4, 4, 4, 4, 4, 4],
        rotate: [-34, -34, -34, -34, -46, -34, -46, -34, -34, -34],
      },
    }),
    armNear: { rotate: wave(4.2, 3, 16, 20, 0.15) },
    armFar: { rotate: wave(4.2, 3, -26, -30, 0.15) },
    weapon: { y: held(-10), rotate: wave(4.2, 3, 6, 8, 0.1) },
    eyes: blink(1.4, 3.3),
  },
};

/** Sits asleep: the head sinks with each breath. */
const idle5: SharedMotion = {
  seconds: 3.2,
  tracks: {
    ...breathing(3.2, 1),
    ...seated,
    root: { scaleX: wave(3.2, 1, 1.05, 1.02), scaleY: wave(3.2, 1, 0.93, 0.985) },
    head: { y: wave(3.2, 1, 8, 2, 0.2), rotate: wave(3.2, 1, 13, 7, 0.2) },
    armNear: { rotate: wave(3.2, 1, 10, 16, 0.3) },
    armFar: { rotate: wave(3.2, 1, -20, -26, 0.3) },
    weapon: { y: held(-10), rotate: wave(3.2, 1, 9, 6, 0.3) },
    ears: { y: held(4), rotate: wave(3.2, 1, 5, 1, 0.4) },
    tail: { rotate: wave(3.2, 1, -14, -8, 0.4) },
    eyes: asleep,
  },
};

/**
 * Legs and arms pass 1 as the second number of wave and the other parts pass 2, to suit one stride
 * made of two steps. The limbs are set crosswise: legNear starts at -42, forwards, while armNear
 * starts at 48, backwards, and the far pair does the reverse. The numbers of the root belong
 * together as well: y 0 goes with scaleX 1.04 and scaleY 0.94, a squash on the ground, and y -14
 * with 0.97 and 1.04, a stretch in the air. The last small number, 0.05 to 0.1, is given to parts
 * that hang on the body, such as head, tail and ears.
 */
const run: SharedMotion = {
  seconds: 0.52,
  tracks: {
    root: {
      y: wave(0.52, 2, 0, -14),
      scaleX: wave(0.52, 2, 1.04, 0.97),
      scaleY: wave(0.52, 2, 0.94, 1.04),
    },
    body: { rotate: wave(0.52, 2, 8, 5) },
    head: { y: wave(0.52, 2, 3, -2, 0.05), rotate: wave(0.52, 2, -1, -5, 0.05) },
    legNear: { rotate: wave(0.52, 1, -42, 42) },
    legFar: { rotate: wave(0.52, 1, 42, -42) },
    armNear: { rotate: wave(0.52, 1, 48, -36) },
    armFar: { rotate: wave(0.52, 1, -52, 34) },
    weapon: { rotate: wave(0.52, 2, 4, -5, 0.06) },
    tail: { rotate: wave(0.52, 2, 4, 22, 0.1) },
    ears: { rotate: wave(0.52, 2, -3, -11, 0.1) },
    wings: { scaleX: wave(0.52, 2, 0.75, 1.05, 0.05) },
    extra: { rotate: wave(0.52, 2, 8, 22, 0.1) },
  },
};

/** Leans into the load and treads hard. */
const push_cart: SharedMotion = {
  seconds: 0.9,
  tracks: {
    root: {
      x: wave(0.9, 2, -2, 3, 0.1),
      scaleX: wave(0.9, 2, 1.02, 0.99),
      scaleY: wave(0.9, 2, 0.97, 1.01),
    },
    body: { rotate: wave(0.9, 2, 16, 12) },
    head: { y: wave(0.9, 2, 3, 0, 0.1), rotate: wave(0.9, 2, -9, -5, 0.1) },
    legNear: { rotate: wave(0.9, 1, -30, 40) },
    legFar: { rotate: wave(0.9, 1, 40, -30) },
    armNear: { rotate: wave(0.9, 2, -74, -66) },
    armFar: { rotate: wave(0.9, 2, -92, -84) },
    weapon: { rotate: wave(0.9, 2, -4, 0) },
    tail: { rotate: wave(0.9, 2, -10, 2, 0.15) },
    ears: { rotate: wave(0.9, 2, -6, 0, 0.15) },
    wings: { scaleX: wave(0.9, 2, 0.8, 0.95) },
    extra: { rotate: wave(0.9, 2, -10, -2, 0.15) },
  },
};

/**
 * A short jolt away from the blow: the figure looks to the right, so the negative x of the root
 * drives it back, to -14 after 0.07 seconds. At that same key it is squashed to 1.1 by 0.88, and
 * at 0.18 it springs the other way, to 0.95 by 1.06, while x is still -12. The eyes stay narrowed
 * at 0.22 over both keys and are half open again at 0.3. Each list starts and ends at rest, 0 for
 * places and turns and 1 for scales, so the figure comes out of the jolt without a jump.
 */
const behit: SharedMotion = {
  seconds: 0.42,
  tracks: poses([[0], [0.07, "out"], [0.18], [0.3], [0.42]], {
    root: {
      x: [0, -14, -12, -5, 0],
      scaleX: [1, 1.1, 0.95, 1.02, 1],
      scaleY: [1, 0.88, 1.06, 0.98, 1],
    },
    body: [0, -14, -3, 4, 0],
    head: [0, -12, -4, 5, 0],
    armNear: [0, 58, 40, 12, 0],
    armFar: [0, -62, -44, -12, 0],
    weapon: [0, -24, -10, 6, 0],
    legFar: [0, -26, -14, 0, 0],
    tail: [0, 26, -10, -8, 0],
    ears: [0, 16, -10, -4, 0],
    wings: { scaleX: [1, 0.65, 0.8, 1.05, 1] },
    extra: [0, 34, -12, -10, 0],
    eyes: { scaleY: [1, 0.22, 0.22, 0.6, 1] },
  }),
};

/** Thrown off the feet, one bounce, and gone. Lies along the tiles of the floor. */
const die: SharedMotion = {
  seconds: 1.3,
  tracks: poses(
    [[0], [0.12, "out"], [0.28, "out"], [0.5, "in"], [0.6, "out"], [0.7, "in"], [0.9], [1.3]],
    {
      root: {
        x: [0, -10, 16, 62, 66, 68, 68, 68],
        y: [0, -26, -70, -22, -38, -22, -22, -22],
        rotate: [0, -14, -40, -70, -58, -66, -66, -66],
        scaleX: [1, 1, 1, 0.9, 1.02, 1, 1, 1],
        alpha: [1, 1, 1, 1, 1, 1, 1, 0],
      },
      head: [0, 6, 14, -10, 4, 0, 0, 0],
      armNear: [0, 40, 70, 110, 90, 100, 100, 100],
      armFar: [0, -40, -70, -20, -40, -30, -30, -30],
      weapon: [0, -20, -40, 18, 8, 10, 10, 10],
      legNear: [0, 10, 24, -20, 2, 8, 8, 8],
      legFar: [0, -16, -34, -8, -22, -18, -18, -18],
      tail: [0, -10, -26, 20, -6, 0, 0, 0],
      ears: [0, 10, 16, -14, 6, 0, 0, 0],
      wings: { scaleX: [1, 0.7, 1.1, 0.8, 0.9, 0.85, 0.85, 0.85] },
      extra: [0, 20, 50, 76, 60, 66, 66, 66],
      eyes: { scaleY: [1, 0.22, 0.22, 0.22, 0.22, 0.22, 0.22, 0.22] },
    },
  ),
};

/** Draws back, leaps in, strikes from above. */
const attack_1: SharedMotion = {
  seconds: 0.85,
  labels: { launch: 0.31, hit: 0.38 },
  tracks: poses([[0], [0.24, "out"], [0.31, "out"], [0.38, "in"], [0.55], [0.72], [0.85]], {
    root: {
      x: [0, -16, 14, 54, 50, 18, 0],
      y: [0, 0, -16, 0, 0, -9, 0],
      scaleX: [1, 1.07, 0.95, 1.1, 0.99, 0.98, 1],
      scaleY: [1, 0.9, 1.08, 0.9, 1.02, 1.02, 1],
    },
    body: [0, -13, -7, 17, 13, 4, 0],
    head: [0, 8, 5, -10, -4, 0, 0],
    weapon: [0, -74, -68, 50, 42, 12, 0],
    armFar: [0, 46, 24, -98, -86, -30, 0],
    armNear: [0, -30, -12, 52, 40, 12, 0],
    legNear: [0, 0, 14, 36, 32, 10, 0],
    legFar: [0, 0, -30, -36, -30, -6, 0],
    tail: [0, 16, 6, -24, 12, 4, 0],
    ears: [0, 7, -14, -14, 10, -3, 0],
    wings: { scaleX: [1, 0.65, 0.9, 1.15, 1, 0.95, 1] },
    extra: [0, 52, 44, -50, -34, -8, 0],
  }),
};

/** Takes aim, shoots the claw arm forwards and braces against the rope. */
const attack_claw: SharedMotion = {
  seconds: 1,
  labels: { launch: 0.38, hit: 0.56 },
  tracks: poses([[0], [0.3, "out"], [0.38, "in"], [0.48, "out"], [0.78], [1]], {
    root: {
      x: [0, -14, 22, 10, 10, 0],
      scaleX: [1, 1.08, 1.04, 0.98, 1, 1],
      scaleY: [1, 0.88, 1.03, 1.02, 1, 1],
    },
    body: [0, -12, 12, -6, -8, 0],
    head: [0, 10, -6, 5, 6, 0],
    weapon: [0, -34, 30, 14, 18, 0],
    armFar: [0, 44, -92, -78, -82, 0],
    armNear: [0, -24, 40, 32, 30, 0],
    legNear: [0, 6, 26, 26, 26, 0],
    legFar: [0, -8, -30, -28, -26, 0],
    tail: [0, 18, -18, 8, 2, 0],
    ears: [0, 8, -16, 10, 0, 0],
    wings: { scaleX: [1, 0.7, 1.12, 1, 1, 1] },
    extra: [0, 26, -32, 12, -8, 0],
  }),
};

/** Gathers strength, floats up and lets it go. */
const attack_spell: SharedMotion = {
  seconds: 1.2,
  labels: { launch: 0.72, hit: 0.86 },
  tracks: poses([[0], [0.16], [0.4, "out"], [0.6], [0.72, "in"], [0.92], [1.2]], {
    root: {
      x: [0, 0, 0, -8, 16, 12, 0],
      y: [0, 0, -22, -32, 0, 0, 0],
      scaleX: [1, 1.09, 0.95, 0.94, 1.09, 0.99, 1],
      scaleY: [1, 0.87, 1.06, 1.08, 0.89, 1.03, 1],
    },
    body: [0, 4, -4, -9, 13, 9, 0],
    head: [0, 8, -4, -10, 4, 2, 0],
    weapon: { y: [0, 0, -8, -10, 0, 0, 0], rotate: [0, 14, -8, -18, 34, 28, 0] },
    armFar: [0, 12, -110, -140, -84, -80, 0],
    armNear: [0, -12, 76, 100, 30, 18, 0],
    legNear: [0, 0, 12, 16, 0, 0, 0],
    legFar: [0, 0, 20, 26, -16, -12, 0],
    tail: [0, -14, 14, 26, -20, 8, 0],
    ears: [0, 6, -6, 6, -16, 8, 0],
    wings: { scaleX: [1, 0.6, 1.12, 0.75, 1.15, 0.95, 1] },
    extra: [0, -12, 14, 28, -34, 12, 0],
    eyes: { scaleY: [1, 0.22, 0.22, 1, 1, 1, 1] },
  }),
};

/** Hauls at the rope until the claw comes loose, lands on the seat, shakes the head and gets up. */
const claw_fall: SharedMotion = {
  seconds: 1.5,
  labels: { hit: 0.5 },
  tracks: poses(
    // oxfmt-ignore
    [[0], [0.14], [0.28], [0.38, "out"], [0.5, "in"], [0.57, "out"], [0.72], [0.86], [1], [1.2], [1.5]],
    {
      root: {
        x: [0, -6, -10, -26, -38, -38, -38, -38, -38, -18, 0],
        y: [0, 0, 0, -26, 0, 0, 0, 0, 0, -12, 0],
        scaleX: [1, 1, 0.97, 0.97, 0.98, 1.14, 0.98, 1, 1.04, 0.98, 1],
        scaleY: [1, 1, 1.03, 1.04, 1.03, 0.82, 1.03, 1, 0.94, 1.05, 1],
      },
      body: {
        y: [0, 0, 0, 0, 12, 16, 16, 16, 16, 2, 0],
        rotate: [0, -12, -16, -18, -16, -10, -6, -6, -6, -2, 0],
      },
      head: [0, 4, 8, 10, 8, 14, -10, 9, -6, 0, 0],
      weapon: [0, 14, 18, -24, -20, 10, 6, 6, 6, 2, 0],
      armFar: [0, -80, -72, -112, -90, -30, -16, -16, -20, -8, 0],
      armNear: [0, -24, -30, 80, 60, 26, 18, 18, 14, 6, 0],
      legNear: {
        x: [0, 0, 0, 0, 5, 5, 5, 5, 5, 0, 0],
        y: [0, 0, 0, 0, 6, 6, 6, 6, 6, 0, 0],
        rotate: [0, -6, -14, -20, -24, -16, -16, -16, -16, 0, 0],
      },
      legFar: {
        x: [0, 0, 0, 8, 15, 15, 15, 15, 15, 0, 0],
        y: [0, 0, 0, 0, 4, 4, 4, 4, 4, 0, 0],
        rotate: [0, -10, -26, -46, -48, -34, -34, -34, -34, 0, 0],
      },
      tail: [0, 8, 14, -22, -10, 24, 4, -4, 0, 8, 0],
      ears: [0, -3, -5, 14, 8, -14, 12, -10, 6, -4, 0],
      wings: { scaleX: [1, 1, 0.9, 0.6, 1.1, 0.8, 1, 1, 1, 1.05, 1] },
      extra: [0, -8, -16, 36, 20, -26, 16, -8, 3, 4, 0],
      eyes: { scaleY: [1, 1, 1, 1, 1, 0.22, 0.22, 0.22, 1, 1, 1] },
    },
  ),
};

/**
 * The constants are listed in shorthand, so renaming one also renames the key under which its
 * motion is found. No wider type is declared here, which keeps the exact names in the type of the
 * table. The motions do not all end alike: behit, the attacks and claw_fall return to rest,
 * whereas die ends lying at x 68 with alpha 0, and idle4 and idle5 hold a seat throughout. Labels
 * differ too: the three attacks carry launch and hit, claw_fall has hit alone, and the others have
 * none, so code that reads a label must allow for its absence.
 */
export const motions = {
  idle,
  idle1,
  idle2,
  idle3,
  idle4,
  idle5,
  run,
  push_cart,
  behit,
  die,
  attack_1,
  attack_claw,
  attack_spell,
  claw_fall,
};
