/** The effects of fights. Those of a blow point to the right; a camp's cover its six tiles. */
import type { Track } from "../figure";
import {
  cycle,
  type Effect,
  fixed,
  flare,
  type Keys,
  keys,
  many,
  type Particle,
  pulse,
  SECONDS,
  sized,
  sparksOut,
  sparksUp,
  swell,
  wave,
} from "./moves";
import type { HueName, ShapeName } from "./shapes";

/**
 * `moved` divides by this when it shifts a flat particle, so a shift of 42 down the screen becomes
 * 100 in the particle's own y.
 */
export const FLOOR_SLANT = 0.42;

/**
 * `hit` is a share and not a count of seconds: an effect of 0.9 seconds with a hit of 0.42 lands
 * after 0.378 seconds. The tracks, in contrast, are already in seconds once `timed` has built the
 * effect.
 */
export interface CombatEffect extends Effect {
  /** The share of its time at which it lands. */
  hit: number;
  /** Its 0, 0 is on the floor, and not the point of a blow. */
  isGrounded: boolean;
}

/** Over a camp, from its middle. */
const SPOTS = [
  [-110, -280],
  [100, -270],
  [-105, 0],
  [110, 10],
  [-120, 290],
  [115, 285],
] as const;

/** What each element throws about. */
const DEBRIS: Partial<Record<HueName, ShapeName>> = {
  fire: "flame",
  ice: "flake",
  wind: "leaf",
  dust: "rock",
  violet: "fizz",
};

/**
 * Changes only the first element of each key, the time, and carries value and ease along as they
 * are. It builds new lists, so the given track stays as it was. Each channel that is present must
 * hold a list.
 */
const retimed = (track: Track, time: (seconds: number) => number): Track =>
  Object.fromEntries(
    Object.entries(track).map(([channel, list]) => [
      channel,
      list.map(([at, ...rest]) => [time(at), ...rest]),
    ]),
  );

/** Its particles are written in shares of the time, and take `seconds`. */
const timed =
  (isGrounded: boolean) =>
  (seconds: number, hit: number, ...particles: Particle[]): CombatEffect => ({
    seconds,
    hit,
    isGrounded,
    reach: 170,
    particles: particles.map((one) => ({
      ...one,
      track: retimed(one.track, (at) => (at * seconds) / SECONDS),
    })),
  });

/**
 * `blow` and `grounded` differ in `isGrounded` alone. Both take the length in seconds, then the
 * hit as a share, then the particles, whose times from 0 to SECONDS are stretched to that length;
 * changing the length therefore keeps all parts of an effect in step.
 */
const blow = timed(false);
const grounded = timed(true);

/** The same somewhere else, and within a part of the time. */
const moved = (x: number, y: number, particles: Particle[], from = 0, to = 1): Particle[] =>
  particles.map(({ track, ...particle }) => {
    // Adds the offset to every key, which shifts the whole motion without changing its form. A
    // channel that is missing counts as a constant 0, so a particle that never sets x or y moves
    // as well.
    const by = (list: Keys | undefined, way: number): Keys =>
      (list ?? fixed(0)).map(([at, value, ease]) => [at, value + way, ease]);
    // For a flat particle the y offset is scaled up first, so that callers can give one offset in
    // screen units for flat and upright particles alike.
    const there = {
      ...track,
      x: by(track.x, x),
      y: by(track.y, particle.isFlat ? y / FLOOR_SLANT : y),
    };
    // Squeezes the whole motion into the part between `from` and `to`. With 0.2 and 1, a key at
    // 0.42 lands at 0.2 + 0.42 * 0.8 = 0.536. Calls can be nested, since the result is again a
    // track between 0 and SECONDS.
    return { ...particle, track: retimed(there, (at) => from * SECONDS + at * (to - from)) };
  });

/** On each tile of a camp, one after the other. */
const overCamp = (make: (i: number) => Particle[]): Particle[] =>
  SPOTS.flatMap(([x, y], i) => {
    // Gives the six tiles six different delays, 0, 0.2, 0.16, 0.12, 0.08 and 0.04, because 5 and 6
    // share no factor. Each tile plays for 0.8 of the time, so the latest ends exactly at 1. With
    // another number of spots, both the remainder and the 0.8 need another look.
    const late = ((i * 5) % 6) * 0.04;
    return moved(x, y, make(i), late, 0.8 + late);
  });

/**
 * Fades in within 0.06, holds until 70% of the way and fades out by `to`. For `seen(0.08)` that is
 * full from 0.14 to 0.724 and gone at 1. `to` must lie at least 0.09 or so after `from`, or the
 * keys would be out of order.
 */
const seen = (from: number, to = 1): Keys =>
  keys("linear", from, 0, from + 0.06, 1, from + (to - from) * 0.7, 1, to, 0);

/**
 * Pops up from a scale of 0.2, overshooting a little because of `backOut`. The cap at 1 matters
 * for late starts: from 0.42 the fade would otherwise end at 1.07, past the end of the effect.
 */
const springing = (shape: ShapeName, from: number, scale: number, turn = 0): Particle => ({
  shape,
  track: {
    ...sized(keys("backOut", from, 0.2, from + 0.22, scale)),
    rotate: fixed(turn),
    alpha: seen(from, Math.min(1, from + 0.65)),
  },
});

/** Thrown up and out, and falling. */
const thrown = (shape: ShapeName, count: number, from: number, reach = 150): Particle[] =>
  many(count, (i) => {
    // Spreads evenly from left to right without reaching -1 or 1: five particles get -0.8, -0.4,
    // 0, 0.4 and 0.8.
    const side = ((i + 0.5) / count - 0.5) * 2;
    // Negative is up. The remainder gives neighbours different heights, between 0.55 and 1.03 of
    // the reach; for a reach of 150 that is 82.5 to 154.5.
    const top = -reach * (0.55 + ((i * 7) % 5) * 0.12);
    // The y keys come from two calls because the rise slows down towards its peak and the fall
    // speeds up. The peak is halfway between `from` and 1, and the fall stops at 0.3 of the
    // height, still above the start. Flames turn by 30 degrees at most, so they stay upright,
    // while other shapes tumble.
    return {
      shape,
      track: {
        x: keys("out", from, 0, 1, side * reach),
        y: [...keys("out", from, 0, (from + 1) / 2, top), ...keys("in", 1, top * 0.3)],
        rotate: keys("linear", from, 0, 1, side * (shape === "flame" ? 30 : 200)),
        ...sized(fixed((shape === "flame" ? 0.4 : 0.8) * (i % 2 ? 0.75 : 1.1))),
        alpha: seen(from),
      },
    };
  });

/**
 * A hue without an entry in DEBRIS, gold for one, throws eight sparks; the others throw five of
 * their own shape and four sparks. `from` should be the moment of the hit.
 */
const debris = (hue: HueName, from: number): Particle[] =>
  DEBRIS[hue]
    ? [...thrown(DEBRIS[hue], 5, from, 130), ...sparksOut(4, 140, from)]
    : sparksOut(8, 140, from);

/** Past a figure that stands on 0, 0: upwards, or for a negative `rise` downwards. */
const drifting = (shape: ShapeName, count: number, rise: number, scale = 1): Particle[] =>
  many(count, (i) => {
    // The latest start stays below 0.4, so each particle can take its 0.6 and still finish in
    // time. Five start in the order 0, 2, 4, 1, 3; because of the factor 3, three particles start
    // together and six in two groups.
    const from = ((i * 3) % count) * (0.4 / count);
    // Centres the way on -100: a rise of 150 goes from -25 to -175, and one of -110 goes down from
    // -155 to -45. A negative rise also flips the shape, so that an arrow points the way it goes.
    // Odd particles run 40 higher.
    const y = -100 + rise / 2 - (i % 2) * 40;
    return {
      shape,
      track: {
        x: fixed((count > 1 ? i / (count - 1) - 0.5 : 0) * 150),
        y: keys("out", from, y, from + 0.6, y - rise),
        scaleX: fixed(scale),
        scaleY: fixed(rise < 0 ? -scale : scale),
        alpha: seen(from, from + 0.6),
      },
    };
  });

/** Without end, up the figure. */
const rising = (shape: ShapeName, count: number, scale: number, rise = 110): Particle[] =>
  many(count, (i) => {
    // One helper with one phase for all channels, so that position, size and opacity of a particle
    // stay in step through the loop. The phases 0, 0.618, 0.236, 0.854 keep neighbours well apart.
    // `count` must be at least 2, as x is divided by `count - 1`.
    const along = (value: (share: number) => number) => cycle(SECONDS, (i * 0.618) % 1, value, 6);
    return {
      shape,
      track: {
        x: fixed((i / (count - 1) - 0.5) * 140),
        y: along((share) => -14 - (i % 2) * 40 - share * rise),
        ...sized(along((share) => scale * (0.4 + 0.6 * swell(share)))),
        alpha: along((share) => Math.min(1, swell(share) * 2)),
      },
    };
  });

/** Without end, around 0, 0; smaller and paler on the far side. */
const circling = (shape: ShapeName, count: number, radius: number, scale: number): Particle[] =>
  many(count, (i) => {
    // Spaces the particles evenly by starting each one i / count of a round later. The circle is
    // flattened to 0.3 of its height; at its lowest, nearest point the scale is full and the
    // opacity 1, at the farthest the scale drops to 0.7 of that and the opacity to 0.1.
    const round = (value: (angle: number) => number) =>
      cycle(SECONDS, i / count, (share) => value(share * 2 * Math.PI), 16);
    return {
      shape,
      track: {
        x: round((angle) => Math.cos(angle) * radius),
        y: round((angle) => Math.sin(angle) * radius * 0.3),
        ...sized(round((angle) => scale * (0.85 + 0.15 * Math.sin(angle)))),
        alpha: round((angle) => Math.min(1, 1.1 + Math.sin(angle))),
      },
    };
  });

/**
 * Lands at 0.42, so whatever the landing sets off has to start at 0.42 too, within the same
 * `moved` if there is one. `turn` should match the slope of the way: 560 down and 160 across is
 * about 74 degrees, and 230 across about 68. With a slant of 0 it drops straight down.
 */
const falling = (shape: ShapeName, scale: number, turn: number, slant = 160): Particle => ({
  shape,
  track: {
    x: keys("in", 0, -slant, 0.42, 0),
    y: keys("in", 0, -620, 0.42, -60),
    rotate: fixed(turn),
    ...sized(fixed(scale)),
    alpha: keys("linear", 0, 0, 0.12, 1, 0.42, 1, 0.5, 0),
  },
});

/**
 * `alpha` is the highest opacity, held from 0.15 to 0.5 before the puffs fade away. They spread
 * from 0.3 of the reach to all of it.
 */
const puffs = (count: number, reach: number, alpha: number, scale = 1): Particle[] =>
  many(count, (i) => {
    // A single puff stays in the middle; the formula for several would divide 0 by 0.
    const side = count > 1 ? (i / (count - 1) - 0.5) * 2 : 0;
    return {
      shape: "puff",
      track: {
        x: keys("out", 0, side * reach * 0.3, 1, side * reach),
        y: keys("out", 0, -30, 1, -50 - (i % 2) * 80),
        ...sized(keys("out", 0, 0.4 * scale, 0.5, scale)),
        alpha: keys("linear", 0, 0, 0.15, alpha, 0.5, alpha, 1, 0),
      },
    };
  });

/**
 * The middle flame starts at once and grows highest, to 2.1 against 1.4; the outer two follow at
 * 0.08. All keep stretching upwards while they narrow and fade, which works because the shape
 * stands on its 0, 0.
 */
const flames = (): Particle[] =>
  [-1, 1, 0].map((place) => {
    const from = Math.abs(place) * 0.08;
    return {
      shape: "flame",
      track: {
        x: fixed(place * 52),
        y: fixed(16),
        scaleX: keys("inOut", from, 0.6, 0.3, 1.4, 0.5, 1.1, 0.7, 1.3, 1, 0.4),
        scaleY: keys("out", from, 0, 0.3, place ? 1.4 : 2.1, 0.6, place ? 1.2 : 1.7, 1, 2.2),
        alpha: seen(from),
      },
    };
  });

/**
 * Each place is a signed distance from the middle and may be a fraction. The farther out, the
 * later, lower and more tilted: place 2 starts at 0.12 at x 88, leans 22 degrees and grows to
 * 0.65, while place 0 starts at 0 and grows to 1.05.
 */
const shards = (places: number[]): Particle[] =>
  places.map((place) => {
    const from = Math.abs(place) * 0.06;
    return {
      shape: "shard",
      track: {
        x: fixed(place * 44),
        y: fixed(24 - Math.abs(place) * 8),
        rotate: fixed(place * 11),
        scaleY: keys("backOut", from, 0, from + 0.25, 1.05 - Math.abs(place) * 0.2),
        alpha: seen(from),
      },
    };
  });

/**
 * A funnel of stacked gusts: with five turns the sizes go from 0.5 to 1.22, and the highest climbs
 * to -194.
 */
const whirl = (turns: number): Particle[] =>
  many(turns, (i) => {
    const [size, from] = [0.5 + (i * 0.9) / turns, i * 0.04];
    // The sign alternates, so that neighbouring turns swing against each other. `scaleX` then runs
    // between the size and its negative, passing through 0, which makes a flat shape seem to spin.
    const flip = i % 2 ? size : -size;
    return {
      shape: "gust",
      track: {
        x: keys("inOut", 0, -flip * 14, 0.5, flip * 18, 1, -flip * 14),
        y: keys("out", from, 0, 0.5, (-i * 230) / turns - 10),
        scaleX: keys("inOut", 0, flip, 0.25, -flip, 0.5, flip, 0.75, -flip, 1, flip),
        scaleY: fixed(size),
        alpha: seen(from),
      },
    };
  });

const cracked = (): Particle => ({
  shape: "crack",
  isFlat: true,
  track: { ...sized(keys("out", 0, 0.2, 0.2, 1)), alpha: seen(0) },
});

/** Sound that crosses a camp from its front. */
const soundWaves = (): Particle[] =>
  many(4, (i) => {
    // The fourth wave starts at 0.39 and ends at 0.94. A fifth at this spacing would end at 1.07,
    // after the effect is over.
    const from = i * 0.13;
    return {
      shape: "arc",
      track: {
        x: keys("out", from, -380, from + 0.55, 240),
        y: fixed(-90),
        scaleX: keys("out", from, 0.8, from + 0.55, 2),
        scaleY: keys("out", from, 0.7, from + 0.55, 3.6),
        alpha: keys("linear", from, 0, from + 0.08, 0.9, from + 0.55, 0),
      },
    };
  });

/**
 * Turns by 45 degrees over the time. Used in a loop, it joins up only as long as the shape looks
 * the same after such a turn. The caller gives the opacity, as a fade for a spell and a pulse for
 * a loop.
 */
const floorSeal = (scale: number, alpha: Keys): Particle => ({
  shape: "seal",
  isFlat: true,
  track: { rotate: keys("linear", 0, 0, 1, 45), ...sized(fixed(scale)), alpha },
});

const bodyGlow = (alpha: number): Particle => ({
  shape: "glow",
  track: { y: fixed(-90), ...sized(fixed(1.5)), alpha: keys("inOut", 0, 0, 0.3, alpha, 1, 0) },
});

/** Blows on one target. */
const blows = {
  // The hit and the start of the debris are the same share, 0.08. The other blows pair the two in
  // the same way or nearly so, so move them together.
  burst: (hue) =>
    blow(0.5, 0.08, flare(1.5), wave(0.05, 1.1), springing("flash", 0, 0.9), ...debris(hue, 0.08)),
  slash: (hue) =>
    blow(
      0.5,
      0.12,
      flare(1),
      ...[38, 128].map((turn, i): Particle => {
        // Two cuts at right angles, 38 and 128 degrees, the second 0.14 later and gone by 0.84.
        // Each swings through 50 degrees into its final angle, then thins out.
        const from = i * 0.14;
        return {
          shape: "slash",
          track: {
            rotate: keys("out", from, turn - 50, from + 0.35, turn),
            scaleX: keys("out", from, 0.3, from + 0.2, 1.05),
            scaleY: keys("in", from + 0.25, 1, from + 0.7, 0.15),
            alpha: seen(from, from + 0.7),
          },
        };
      }),
      springing("impact", 0.12, 0.55),
      ...debris(hue, 0.12),
    ),
  // Three scratches start 0.04 apart but all end their stroke at 0.25. Each is dragged 40 to the
  // left and downwards, to rest at x -44, 0 and 44; the middle one is the longest.
  claw: (hue) =>
    blow(
      0.5,
      0.12,
      flare(1.1),
      ...many(3, (i) => ({
        shape: "scratch",
        track: {
          x: keys("out", i * 0.04, i * 44 - 4, 0.25, (i - 1) * 44),
          y: keys("out", i * 0.04, -70, 0.25, (i - 1) * 14),
          rotate: fixed(26),
          scaleX: keys("in", 0.4, 1.3, 0.9, 0.3),
          scaleY: keys("out", i * 0.04, 0.2, 0.25, i === 1 ? 1.15 : 1),
          alpha: seen(i * 0.04, 0.9),
        },
      })),
      ...debris(hue, 0.14),
    ),
  // The jaws open from 60 to 92, then snap to 20 at 0.28, the moment of the hit. One shape serves
  // for both, mirrored by `side`. The impact starts at 0.26, just before they close, and `moved`
  // fits its whole motion into the time that is left.
  bite: (hue) =>
    blow(
      0.55,
      0.28,
      ...moved(0, 0, [springing("impact", 0, 0.9)], 0.26),
      ...[1, -1].map((side): Particle => ({
        shape: "jaw",
        track: {
          y: [...keys("out", 0, -60 * side, 0.14, -92 * side), ...keys("in", 0.28, -20 * side)],
          scaleY: fixed(side),
          alpha: seen(0, 0.8),
        },
      })),
      ...debris(hue, 0.28),
    ),
  punch: () =>
    blow(
      0.5,
      0.06,
      wave(0, 1.2),
      springing("impact", 0, 1.15, 12),
      ...thrown("star", 5, 0.06, 140),
    ),
  // The first spear is the large one, on the line of the blow; the two smaller ones follow above
  // and below it, 0.06 apart. All fly from 170 before the point of the blow to 170 behind it, the
  // last arriving at 0.52, before the common fade ends at 0.6.
  pierce: (hue) =>
    blow(
      0.5,
      0.14,
      springing("impact", 0.12, 0.7),
      ...moved(30, 0, [wave(0.12, 0.8)]),
      ...[0, -34, 30].map((y, i): Particle => ({
        shape: "spear",
        track: {
          x: keys("out", i * 0.06, -170, 0.4 + i * 0.06, 170),
          y: fixed(y),
          ...sized(fixed(i ? 0.7 : 1.25)),
          alpha: seen(i * 0.06, 0.6),
        },
      })),
      ...debris(hue, 0.14),
    ),
  /** A talisman is slapped on. */
  mark: () =>
    blow(
      0.8,
      0.16,
      {
        shape: "seal",
        track: {
          ...sized(keys("out", 0.14, 0.3, 0.5, 1.1)),
          rotate: keys("linear", 0, 0, 1, 60),
          alpha: seen(0.14),
        },
      },
      {
        shape: "talisman",
        track: {
          ...sized(keys("in", 0, 2, 0.16, 1)),
          rotate: keys("in", 0, -30, 0.16, 8),
          alpha: seen(0),
        },
      },
      ...sparksOut(6, 120, 0.16),
    ),
  // The hit is at 0, as the plate has to be up at once. It stands 60 to the right, in front of the
  // point of the blow.
  parry: () => blow(0.45, 0, ...moved(60, 0, [springing("plate", 0, 1), ...sparksOut(5, 90)])),
} satisfies Record<string, (hue: HueName) => CombatEffect>;

/** What rises from the floor around one figure, or comes down on it. */
const spells = {
  cast: () => grounded(0.9, 0.8, floorSeal(1.35, seen(0)), ...drifting("spark", 5, 150, 0.8)),
  flame: (hue) =>
    grounded(
      0.75,
      0.2,
      wave(0, 1.2, true),
      bodyGlow(0.9),
      ...flames(),
      ...moved(0, -90, debris(hue, 0.2)),
    ),
  wall: () => grounded(0.8, 0.2, wave(0, 1.4, true), ...shards([-2, 2, -1, 1, 0])),
  swirl: (hue) =>
    grounded(0.8, 0.25, wave(0, 1.1, true), ...whirl(5), ...moved(0, -90, debris(hue, 0.2))),
  quake: () =>
    grounded(
      0.7,
      0.1,
      cracked(),
      wave(0, 1.5, true),
      ...puffs(3, 100, 0.55, 0.7),
      ...thrown("rock", 6, 0.05),
    ),
  ring: () =>
    grounded(
      0.7,
      0.2,
      wave(0, 1.6, true),
      wave(0.15, 1.2, true),
      ...moved(0, -100, [wave(0.1, 1.3), wave(0.3, 0.9)]),
    ),
  mist: () => grounded(0.9, 0.3, ...puffs(4, 80, 0.75), ...drifting("fizz", 4, 120)),
  poof: () =>
    grounded(
      0.7,
      0.2,
      wave(0, 1.3, true),
      ...puffs(5, 110, 1, 1.2),
      ...moved(0, -100, sparksOut(6, 150)),
    ),
  // `moved` returns a list, and `[0]` takes its only particle. The drops land one after the other,
  // from 0.42 to about 0.51, as each delay also shortens the fall.
  tears: () =>
    grounded(
      0.8,
      0.4,
      ...many(4, (i) => moved(i * 44 - 66, -40, [falling("drop", 1.3, 0, 0)], i * 0.05)[0]),
      wave(0.4, 1.1, true),
      ...thrown("drop", 6, 0.42, 120),
    ),
  // Flash, wave and debris all wait for 0.42, when `falling` arrives, which is also the hit.
  meteor: (hue) =>
    grounded(
      0.9,
      0.42,
      falling("comet", 1.5, 74),
      falling("star", 2, 0),
      wave(0.42, 1.6, true),
      ...moved(0, -80, [springing("flash", 0.42, 1.3), ...debris(hue, 0.42)]),
    ),
  coins: () =>
    grounded(
      0.9,
      0.42,
      ...many(4, (i) => moved(i * 40 - 60, -40, [falling("coin", 1.3, 0, 0)], i * 0.04)[0]),
      ...moved(0, -90, [springing("impact", 0.42, 0.7), ...thrown("coin", 7, 0.42)]),
    ),
  sleep: () =>
    grounded(
      1,
      0.3,
      bodyGlow(0.6),
      ...puffs(2, 50, 0.5, 0.8),
      ...moved(0, -70, drifting("zed", 3, 130, 1.2)),
    ),
  heal: () => grounded(0.8, 0.2, wave(0, 1, true), bodyGlow(0.7), ...drifting("cross", 5, 150)),
  glow: () => grounded(0.8, 0.2, wave(0, 1, true), bodyGlow(0.8), ...drifting("spark", 6, 150)),
  pillar: () =>
    grounded(
      1,
      0.3,
      floorSeal(1.2, seen(0)),
      { shape: "shaft", track: { scaleX: keys("out", 0, 0.1, 0.3, 1.15, 1, 0.5), alpha: seen(0) } },
      ...drifting("spark", 6, 220),
    ),
  up: () => grounded(0.7, 0.2, wave(0, 0.9, true), ...drifting("arrow", 3, 130, 0.8)),
  down: () => grounded(0.7, 0.2, ...drifting("arrow", 3, -110, 0.8)),
  /** The sign that the address names shines over the figure, and sinks into it. */
  sign: () =>
    grounded(
      1,
      0.4,
      wave(0.35, 1.1, true),
      ...moved(0, -170, [
        {
          shape: "rays",
          track: {
            rotate: keys("linear", 0, 0, 1, 60),
            ...sized(keys("out", 0, 0.2, 0.3, 0.9)),
            alpha: seen(0, 0.8),
          },
        },
        {
          shape: "emblem",
          track: {
            ...sized([...keys("backOut", 0, 0.2, 0.25, 1.15), ...keys("in", 0.6, 1.15, 0.9, 0.5)]),
            y: keys("in", 0.6, 0, 0.9, 80),
            alpha: seen(0, 0.95),
          },
        },
        ...sparksOut(6, 130, 0.2),
      ]),
    ),
} satisfies Record<string, (hue: HueName) => CombatEffect>;

/** Over a whole camp. */
const sweeps = {
  // The hit of 0.42 lies amid the landings: `overCamp` shortens each tile's time to 0.8, so comets
  // strike at 0.336 on the first tile and at 0.536 on the last. Wind drops leaves and each hue
  // other than fire and wind drops water, three to a tile.
  rain: (hue) =>
    grounded(
      1.1,
      0.42,
      ...overCamp(() =>
        hue === "fire"
          ? [
              falling("comet", 1.2, 74),
              wave(0.42, 1.2, true),
              ...moved(0, -60, [springing("flash", 0.42, 0.8)]),
            ]
          : [
              ...[-50, 0, 50].flatMap((x, i) =>
                moved(x, 0, [falling(hue === "wind" ? "leaf" : "drop", 1.3, 0, 60)], i * 0.08),
              ),
              wave(0.42, 1, true),
            ],
      ),
    ),
  blizzard: () =>
    grounded(
      1.1,
      0.42,
      ...overCamp(() => [
        ...puffs(2, 70, 0.5, 1.2),
        falling("spear", 0.9, 68, 230),
        ...moved(0, -90, thrown("flake", 3, 0.3)),
      ]),
    ),
  storm: () =>
    grounded(1.1, 0.4, ...overCamp(() => [...whirl(4), ...moved(0, -120, thrown("leaf", 2, 0.1))])),
  fog: () => grounded(1.2, 0.4, ...overCamp(() => puffs(3, 90, 0.7, 1.3))),
  tremor: () =>
    grounded(
      1,
      0.2,
      ...overCamp(() => [cracked(), ...puffs(1, 0, 0.5), ...thrown("rock", 3, 0.05)]),
    ),
  blast: () => grounded(1, 0.2, ...overCamp(() => [wave(0, 1.3, true), ...flames()])),
  spikes: () =>
    grounded(1, 0.25, ...overCamp(() => [wave(0, 1.1, true), ...shards([-1.4, 1.4, 0])])),
  shout: () => grounded(1, 0.3, ...soundWaves()),
  song: () =>
    grounded(
      1.2,
      0.35,
      ...soundWaves(),
      ...overCamp(() => moved(0, -40, drifting("note", 2, 140))),
    ),
  snore: () =>
    grounded(
      1.2,
      0.35,
      ...soundWaves(),
      ...overCamp(() => moved(0, -50, drifting("zed", 2, 130, 1.2))),
    ),
  flood: () =>
    grounded(
      1.1,
      0.4,
      ...[-260, 30, 320].map((y, i): Particle => {
        // The three crests follow each other by 0.06, and the last is through at 0.97, just within
        // the time.
        const from = i * 0.06;
        return {
          shape: "crest",
          track: {
            x: keys("linear", from, -330, from + 0.85, 260),
            y: fixed(y),
            scaleX: fixed(1.25),
            scaleY: keys("inOut", from, 0.2, from + 0.4, 1.35, from + 0.85, 0.5),
            alpha: seen(from, from + 0.85),
          },
        };
      }),
      ...overCamp(() => moved(0, -80, thrown("drop", 3, 0.4))),
    ),
  blessing: () =>
    grounded(
      1.1,
      0.35,
      ...overCamp(() => [
        {
          shape: "shaft",
          track: { ...sized(fixed(0.8)), alpha: keys("inOut", 0, 0, 0.4, 0.8, 1, 0) },
        },
        ...drifting("spark", 2, 170),
      ]),
    ),
} satisfies Record<string, (hue: HueName) => CombatEffect>;

/** What lasts: the same at both ends. */
const loops = {
  // The opposite pulses lengthen the bolt while it gets thinner. For wind, a spear flies with a
  // gust that makes one full turn, so the loop closes. Like the other loops it passes 0 for the
  // hit.
  bolt: (hue) =>
    hue === "wind"
      ? blow(
          0.25,
          0,
          { shape: "spear", track: {} },
          { shape: "gust", track: { rotate: keys("linear", 0, 0, 1, 360), ...sized(fixed(0.5)) } },
        )
      : blow(0.25, 0, {
          shape: hue === "fire" || hue === "gold" ? "comet" : "spear",
          track: { scaleX: pulse(0.9, 1.1), scaleY: pulse(1.1, 0.9) },
        }),
  paper: () =>
    blow(0.4, 0, {
      shape: "talisman",
      track: { rotate: keys("linear", 0, 0, 1, 360), ...sized(fixed(0.8)) },
    }),
  shield: () =>
    grounded(1.6, 0, {
      shape: "bubble",
      track: { y: fixed(-92), ...sized(pulse(0.72, 0.75)), alpha: pulse(0.7, 0.95) },
    }),
  burn: () => grounded(0.9, 0, ...rising("flame", 4, 0.55, 60)),
  fume: () => grounded(1.6, 0, ...rising("fizz", 4, 0.9, 130)),
  mend: () => grounded(1.8, 0, ...rising("cross", 3, 0.65)),
  might: () => grounded(1.4, 0, ...rising("arrow", 2, 0.6)),
  dizzy: () => grounded(1, 0, ...moved(0, 12, circling("star", 3, 66, 0.8))),
  block: () => grounded(1.6, 0, { shape: "block", track: {} }, ...sparksUp(3, 180, 200, -40)),
  // A quarter turn is enough for a seamless loop, because the ring and its four marks look the
  // same every 90 degrees.
  target: () =>
    blow(1.2, 0, {
      shape: "target",
      track: { rotate: keys("linear", 0, 0, 1, 90), ...sized(pulse(0.85, 1)) },
    }),
  seal: () => grounded(2, 0, floorSeal(0.95, pulse(0.7, 1))),
  /** The sign that the address names goes round the figure. */
  orbit: () => blow(2.4, 0, ...circling("emblem", 2, 84, 0.5)),
  /** Along the front of a camp. */
  ward: () =>
    grounded(
      2.4,
      0,
      {
        shape: "beam",
        track: {
          x: fixed(6),
          y: fixed(-490),
          rotate: fixed(90.6),
          scaleX: fixed(4.15),
          scaleY: fixed(0.6),
          alpha: pulse(0.45, 0.8),
        },
      },
      ...many(4, (i) => ({
        shape: "spark",
        track: {
          y: cycle(SECONDS, i * 0.25, (share) => 330 - i * 200 - share * 200, 1),
          ...sized(cycle(SECONDS, i * 0.25, (share) => swell(share) * 0.7)),
        },
      })),
    ),
} satisfies Record<string, (hue: HueName) => CombatEffect>;

/**
 * Typed by plain strings with `undefined`, so that a caller who looks up a name has to deal with
 * an unknown one. The names must be distinct across the four groups, as a later group would
 * silently replace an earlier entry.
 */
export const combatEffects: Record<string, ((hue: HueName) => CombatEffect) | undefined> = {
  ...blows,
  ...spells,
  ...sweeps,
  ...loops,
};
