/** The stones of the gambling with their jades, and the bench on which one is cut. */
import { wave } from "../../../art/people/tracks";
import { gold, inked, rod, shadow } from "../../../art/scenes/brush";
import {
  benchBox,
  benches,
  benchesBox,
  cuttingBench,
} from "../../../art/scenes/places/stoneAuction";
import { curtainBox, stoneCurtain } from "../../../art/scenes/places/stoneHall";
import { type Box, circle, glow, path, radial } from "../../../art/svg";
import { jadeBox, jadePiece, rawStone, stoneBox } from "../../../art/things/rawStones";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { placed } from "./drawings";
import { numbered } from "./puppets";

/**
 * Height of the light, the rays and the jade over the stone's foot; y grows downwards. The chips
 * start 40 higher, at -190.
 */
const MIDDLE = -150;
/**
 * Must share no factor with the 5 in `flying`, or chips would fly along the same lines: 15 chips
 * would have only three angles between them.
 */
const CHIPS = 14;
/**
 * In this time the rays turn from 22 to 52 degrees. That is 30, the distance between two beams, so
 * the light can begin again without a visible jump.
 */
const SHINE_SECONDS = 3;
/**
 * Centred on the piece's origin, with 10 to spare around glows and beams that reach 330.
 */
const HALO: Box = [-340, -340, 680, 680];
const CHIP: Box = [-26, -26, 52, 52];
/**
 * The origin is the lower end of the handle, so the head swings around it when the track rotates
 * the piece.
 */
const HAMMER: Box = [-70, -250, 230, 280];

/** Half of the curtain between two parts of a bout. */
export const curtainPicture = (): Drawing =>
  placed("stone curtain", curtainBox, () => stoneCurtain());

/** "黄皮原石" is the whole stone or jade, "黄皮原石_3" the third step of its cutting. */
export function stonePicture({ name }: Address): Drawing {
  // Without "_" there is no step, which counts as 0, the uncut stone. A jade ignores its step, so
  // its key holds only the part before "_".
  const [whole, step] = name.split("_");
  return /原石/.test(whole)
    ? placed(`raw stone ${name}`, stoneBox, () => rawStone(whole, Number(step ?? 0)))
    : placed(`stone jade ${whole}`, jadeBox, () => jadePiece(whole));
}

/** The workshop around the stone. */
export const benchPicture = (): Drawing => placed("stone cutting bench", benchBox, cuttingBench);

export const benchesPicture = (): Drawing => placed("stone sale benches", benchesBox, benches);

/**
 * The handle runs from the origin up to the right. The head lies across its upper end, and the
 * darker path adds the two striking faces.
 */
const hammer = (): string =>
  rod("M0 0L96-176", "#C98A4A", 22) +
  path("M40-222L142-166L118-122L16-178Z", gold, inked) +
  path("M16-178L40-222L26-230L0-186ZM118-122L142-166L156-158L132-114Z", "#8C4F12", inked);

/** One path, so that all its beams fade out together. */
const beam = (): string => {
  // Twelve beams, 30 degrees apart. Each is 0.26 radians wide, about 15 degrees, so light and gap
  // are nearly equal.
  const beams = Array.from({ length: 12 }, (_, n) => {
    const turn = (n * Math.PI) / 6;
    const at = (angle: number) => `${330 * Math.cos(angle)} ${330 * Math.sin(angle)}`;
    return `M0 0L${at(turn - 0.13)}L${at(turn + 0.13)}Z`;
  });
  // The fill fades to nothing at the rim, which keeps the straight outer ends of the beams from
  // showing.
  return path(
    beams.join(""),
    radial([0, "#FFF3B8", 0.7], [0.5, "#FFF3B8", 0.42], [1, "#FFF3B8", 0]),
  );
};

/**
 * One object shared by many tracks, so it must not be changed in place.
 */
const hidden: PuppetTrack = { alpha: [[0, 0]] };
/**
 * Used for the tracks as well as for the pieces, so that the names "chip0" to "chip13" agree in
 * both.
 */
const chips = numbered(0, CHIPS - 1, (n) => n);

/** The blow lands a quarter of a second after the hammer is lifted. */
const HIT = 0.26;
/**
 * Lifted to 38 degrees, down to -34 at the blow, then a small rebound. The opening is cut off at
 * 0.3 seconds, while the hammer is still in sight between -34 and -20, and the show takes it up
 * from there at -30.
 */
const swing: PuppetTrack = {
  alpha: [
    [0, 1],
    [0.55, 1],
    [0.7, 0],
  ],
  rotate: [
    [0, 10],
    [0.16, 38, "out"],
    [HIT, -34, "in"],
    [0.36, -20, "out"],
    [0.7, 12],
  ],
};

/** So many chips fly, so far. */
const flying = (count: number, reach: number, from = HIT): Record<string, PuppetTrack> =>
  Object.fromEntries(
    chips.map((n) => {
      // Chips beyond the count get a hidden track instead of none, so `flying(0, 0)` is the way to
      // hide them all.
      if (n >= count) return [`chip${n}`, hidden];
      // Angles lie between 14.4 and 154.8 degrees, in steps of 10.8. Multiplying by 5 scatters
      // neighbours: chips 0, 1 and 2 leave at 14.4, 68.4 and 122.4 degrees, so even a few chips
      // spread to both sides.
      const angle = Math.PI * (0.08 + (0.84 * ((n * 5) % CHIPS)) / CHIPS);
      // Between 0.4 and 1 times the reach. It depends on the number alone, so a chip flies the
      // same way at every blow of equal force.
      const out = reach * (0.7 + 0.3 * Math.sin(n * 7));
      // A chip rises for 0.24 seconds, then falls to 150 below its start, which is 40 above the
      // stone's foot. After a blow at 0.26 it is gone by 0.86, just within the 0.9 seconds of a
      // knock. Odd and even chips spin opposite ways.
      const track: PuppetTrack = {
        x: [
          [from, 0],
          [from + 0.6, out * Math.cos(angle), "out"],
        ],
        y: [
          [from, 0],
          [from + 0.24, -out * Math.sin(angle), "out"],
          [from + 0.6, 150, "in"],
        ],
        rotate: [
          [from, 0],
          [from + 0.6, 360 * (n % 2 ? 1 : -1)],
        ],
        alpha: [
          [0, 0],
          [from, 1, "hold"],
          [from + 0.45, 1],
          [from + 0.6, 0],
        ],
      };
      return [`chip${n}`, track];
    }),
  );

/** The stone gives way, springs back, and something inside lights up. */
function knock(force: number): PuppetMotion {
  // Force 1 presses the stone to 0.95 of its height, force 4 to 0.8. The width gains what the
  // height loses, 1.05 or 1.2, so the stone looks soft but not smaller.
  const dip = 1 - 0.05 * force;
  // Stone and light end as they began, at scale 1 and alpha 0.25, so another knock or the opening
  // can follow without a jump. Forces 1 to 4 send off 5, 8, 11 and 14 chips; the last uses up all
  // that there are.
  return {
    seconds: 0.9,
    labels: { hit: HIT },
    tracks: {
      hammer: swing,
      yinyangjing: hidden,
      rays: hidden,
      "01": {
        scaleY: [
          [HIT, 1],
          [HIT + 0.05, dip, "out"],
          [HIT + 0.2, 1 + 0.02 * force, "out"],
          [HIT + 0.4, 1, "backOut"],
        ],
        scaleX: [
          [HIT, 1],
          [HIT + 0.05, 2 - dip, "out"],
          [HIT + 0.4, 1, "backOut"],
        ],
        rotate: [
          [HIT, 0],
          [HIT + 0.08, 1.6 * force, "out"],
          [HIT + 0.18, -1.2 * force],
          [HIT + 0.36, 0, "out"],
        ],
      },
      light: {
        alpha: [
          [0, 0.25],
          [HIT, 0.25],
          [HIT + 0.05, 0.4 + 0.12 * force, "out"],
          [0.9, 0.25],
        ],
      },
      flash: {
        alpha: [
          [0, 0],
          [HIT, 1, "hold"],
          [HIT + 0.2, 0, "out"],
        ],
        scaleX: [
          [HIT, 0.2],
          [HIT + 0.2, 0.4 + 0.14 * force, "out"],
        ],
        scaleY: [
          [HIT, 0.2],
          [HIT + 0.2, 0.4 + 0.14 * force, "out"],
        ],
      },
      ...flying(2 + 3 * force, 130 + 40 * force),
    },
  };
}

/** Set down on the bench. */
const arrival: PuppetMotion = {
  seconds: 0.5,
  tracks: {
    hammer: hidden,
    yinyangjing: hidden,
    rays: hidden,
    flash: hidden,
    ...flying(0, 0),
    light: { alpha: [[0, 0.25]] },
    "01": {
      y: [
        [0, -90],
        [0.22, 0, "in"],
      ],
      scaleY: [
        [0.22, 1],
        [0.28, 0.9, "out"],
        [0.5, 1, "backOut"],
      ],
    },
  },
};

/** The last blow. What follows it is the show. */
const opening: PuppetMotion = {
  seconds: 0.3,
  tracks: {
    ...knock(4).tracks,
    light: {
      alpha: [
        [0, 0.25],
        [HIT, 0.9, "in"],
      ],
    },
    flash: {
      alpha: [
        [0, 0],
        [HIT, 1, "hold"],
      ],
      scaleX: [
        [HIT, 0.3],
        [0.3, 0.7],
      ],
      scaleY: [
        [HIT, 0.3],
        [0.3, 0.7],
      ],
    },
    ...flying(0, 0),
  },
};

/** The skin bursts, and what was inside rises out of the dust. */
const show: PuppetMotion = {
  seconds: 1.4,
  tracks: {
    hammer: {
      alpha: [
        [0, 1],
        [0.3, 0],
      ],
      rotate: [
        [0, -30],
        [0.3, 10, "out"],
      ],
    },
    "01": {
      scaleX: [
        [0, 1],
        [0.16, 1.2, "out"],
      ],
      scaleY: [
        [0, 1],
        [0.16, 1.14, "out"],
      ],
      alpha: [
        [0.04, 1],
        [0.18, 0],
      ],
    },
    flash: {
      alpha: [
        [0, 1],
        [0.55, 0, "out"],
      ],
      scaleX: [
        [0, 0.7],
        [0.3, 1.6, "out"],
      ],
      scaleY: [
        [0, 0.7],
        [0.3, 1.6, "out"],
      ],
    },
    light: {
      scaleX: [
        [0, 1],
        [0.3, 1.3, "out"],
      ],
      scaleY: [
        [0, 1],
        [0.3, 1.3, "out"],
      ],
    },
    yinyangjing: {
      alpha: [
        [0, 0],
        [0.08, 1, "hold"],
      ],
      scaleX: [
        [0.08, 0.2],
        [0.6, 1, "backOut"],
      ],
      scaleY: [
        [0.08, 0.2],
        [0.6, 1, "backOut"],
      ],
      y: [
        [0.08, 70],
        [0.6, 0, "backOut"],
      ],
    },
    rays: {
      alpha: [
        [0.2, 0],
        [0.8, 1],
      ],
      rotate: [
        [0, 8],
        [1.4, 22],
      ],
    },
    ...flying(CHIPS, 340, 0),
  },
};

/** It turns in its own light. */
const shining: PuppetMotion = {
  seconds: SHINE_SECONDS,
  tracks: {
    hammer: hidden,
    flash: hidden,
    "01": hidden,
    ...flying(0, 0),
    yinyangjing: {
      y: wave(SHINE_SECONDS, 1, -10, 10),
      rotate: wave(SHINE_SECONDS, 1, -3, 3),
    },
    light: {
      alpha: wave(SHINE_SECONDS, 1, 0.75, 1),
      scaleX: [[0, 1.3]],
      scaleY: [[0, 1.3]],
    },
    rays: {
      rotate: [
        [0, 22],
        [SHINE_SECONDS, 52],
      ],
    },
  },
};

/** Animations 0 to 5 are the steps of the cutting, then come the show of what was inside, and its light. */
export function stonePuppet(): Puppet {
  const piece = (
    name: string,
    picture: Drawing | undefined,
    z: number,
    x: number,
    y: number,
    more: Partial<PuppetPiece> = {},
  ): PuppetPiece => ({ name, picture, x, y, z, ...more });
  const chip = placed(
    "stone chip",
    CHIP,
    () => path("M-18 6L-6-16L16-10L14 14Z", "#C9A26A", inked) + circle(-2, -4, 3, "#FFF2CE"),
  );
  // `stonePicture` makes the same key for "黄皮原石_1", with the same box and drawing. Change them
  // together, or one key would stand for two different pictures.
  const shell = placed("raw stone 黄皮原石_1", stoneBox, () => rawStone("黄皮原石", 1));
  // The glows and the rays share the box HALO and the mark `soft`.
  const soft = (key: string, draw: () => string): Drawing => ({
    ...placed(key, HALO, draw),
    soft: true,
  });
  // Names of the pieces must equal the keys of the tracks above. From back to front: light, rays,
  // shadow, stone, jade, chips, hammer, flash. The jade's piece has no picture here, only the
  // square that one has to fit. The order of the animations matters too, since they go by number:
  // "arrive" is 0, the knocks are 1 to 4, "open" is 5.
  return {
    width: 440,
    height: 330,
    points: {},
    views: {
      all: [
        piece(
          "light",
          soft("stone light", () => glow(0, 0, 330, 330, "#FFD98A")),
          0,
          0,
          MIDDLE,
        ),
        piece("rays", soft("stone rays", beam), 1, 0, MIDDLE),
        piece(
          "shadow",
          placed("stone shadow", [-220, -60, 440, 120], () => shadow(200)),
          2,
          0,
          0,
        ),
        piece("01", shell, 3, 0, 0, { fit: stoneBox }),
        piece("yinyangjing", undefined, 4, 0, MIDDLE, { fit: [-150, -150, 300, 300] }),
        ...chips.map((n) => piece(`chip${n}`, chip, 5, 0, MIDDLE - 40)),
        piece("hammer", placed("stone hammer", HAMMER, hammer), 6, 170, -180),
        piece(
          "flash",
          soft("stone flash", () => glow(0, 0, 330, 330, "#FFFDF0")),
          7,
          70,
          -230,
        ),
      ],
    },
    animations: [
      { name: "arrive", view: "all", motion: arrival },
      ...numbered(1, 4, (force) => ({ name: `knock${force}`, view: "all", motion: knock(force) })),
      { name: "open", view: "all", motion: opening },
      { name: "show", view: "all", motion: show },
      { name: "shine", view: "all", motion: shining },
    ],
  };
}
