/*
 * Draws the still pictures and builds the animated puppets for the idle stages: a bowl that bursts
 * open, a steamer and a whirling hourglass. The picture functions read what they need from the
 * address name, while the puppet functions take no input and list pieces along with the motions
 * that move them. Pieces and motion tracks are tied together only by name, so numbered pieces such
 * as "coin3" must get their tracks under the same prefix and number. The spray of coins and the
 * spray of sparks share one path function, differing only in when it starts.
 */
import { wave } from "../../../art/people/tracks";
import { landNames } from "../../../art/scenes/lands";
import * as art from "../../../art/scenes/places/idling";
import { qualities } from "../../../art/parts";
import { type Box, glow } from "../../../art/svg";
import { sign } from "../../../art/things/signs/signs";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { nested, placed } from "./drawings";
import { numbered } from "./puppets";

const SMALL: Box = [-64, -84, 128, 128];
/**
 * The number must share no factor with the 5 in `thrown`, or several pieces land on the same spot:
 * with 15, only three landing places would remain.
 */
const SPRAY = 14;
/**
 * Long enough for the last coin: n = 13 starts at 0.5 + 13 * 0.025 = 0.825 and ends 0.72 later, at
 * 1.545.
 */
const BURST_SECONDS = 1.6;

const byLand = { road: art.road, cave: art.cave, lair: art.lair };

/** "kitchen", or a kind with its land: "cave-tomb". */
export function stagePicture({ name }: Address): Drawing | undefined {
  const [kind, landName] = name.split("-");
  // "kitchen" has no second part and an unknown land is not found, so both fall back to "tomb".
  const land = landNames.find((one) => one === landName) ?? "tomb";
  // A key of `byLand` wins over the same key in `stages`. Searching the entries, instead of
  // indexing by `kind`, finds own keys only; an unknown kind leaves `draw` undefined, and so the
  // result.
  const draw = Object.entries({ ...art.stages, ...byLand }).find(([key]) => key === kind)?.[1];
  return draw && placed(`idle ${name}`, art.STAGE, () => draw(land));
}

/** A rumour, in the light of its quality. */
export function hintPicture({ name }: Address): Drawing {
  // Qualities count from 1 and the list from 0, so number 3 reads index 2. A number outside the
  // list gets the light of quality 1.
  const { light } = Object.values(qualities)[numberIn(name) - 1] ?? qualities[1];
  return placed(
    name,
    [0, 0, 160, 160],
    () => glow(80, 80, 80, 80, light) + nested(sign("treasureMap"), [16, 16, 128, 128]),
  );
}

const piece = (name: string, picture: Drawing, z: number, x = 0, y = 0): PuppetPiece => ({
  name,
  picture,
  x,
  y,
  z,
});
const smalls = { coin: art.coin, ingot: art.ingot, spark: art.spark, steam: art.steam };
const small = (key: keyof typeof smalls) => placed(`idle ${key}`, SMALL, smalls[key]);
/**
 * Keys run from 0 to count - 1: "spark" with 3 gives spark0, spark1 and spark2, matching the names
 * of the pieces.
 */
const tracksOf = (name: string, count: number, track: (n: number) => PuppetTrack) =>
  Object.fromEntries(numbered(0, count - 1, (n) => [`${name}${n}`, track(n)]));

function puppet(
  height: number,
  pieces: PuppetPiece[],
  motions: Record<string, PuppetMotion>,
): Puppet {
  // The view must be the "all" under which the pieces are stored below.
  const animations = Object.entries(motions).map(([name, motion]) => ({
    name,
    view: "all",
    motion,
  }));
  return { width: height, height, points: {}, views: { all: pieces }, animations };
}

/** The nth of a fountain, which rises from `start` on and falls to its own side. */
function thrown(n: number, start: number): PuppetTrack {
  const from = start + n * 0.025;
  const [peak, end] = [from + 0.36, from + 0.72];
  // Multiplying by 5 modulo 14 gives each n its own step from 0 to 13, scattered so that
  // neighbours fly apart. The result runs from -0.5 to 0.5: n = 1 gives 5 / 13 - 0.5, about
  // -0.115, and lands near x = -94.
  const reach = ((n * 5) % SPRAY) / (SPRAY - 1) - 0.5;
  return {
    x: [
      [from, 0],
      [end, reach * 820, "linear"],
    ],
    y: [
      [from, 0],
      [peak, -260 - ((n * 67) % 220), "out"],
      [end, 120, "in"],
    ],
    rotate: [
      [from, 0],
      [end, reach * 900, "linear"],
    ],
    alpha: [
      [0, 0],
      [from, 1, "hold"],
      [end - 0.12, 1],
      [end, 0],
    ],
  };
}

/** At rest it glitters; in "open" it shakes and throws out its treasure. */
export function bowlPuppet(): Puppet {
  const light = {
    ...placed("idle light", [-460, -460, 920, 920], () => glow(0, 0, 460, 460, "#FFB25A")),
    soft: true,
  };
  // Every fourth piece, from n = 0 on, is an ingot, yet it keeps the name "coin", so one set of
  // tracks moves them all.
  const pieces = [
    piece("light", light, 0, 0, -220),
    piece("body", placed("idle bowl", art.BOWL, art.bowl), 2),
    ...numbered(0, SPRAY - 1, (n) =>
      piece(`coin${n}`, small(n % 4 ? "coin" : "ingot"), 3, 0, -260),
    ),
    ...numbered(0, 2, (n) =>
      piece(`spark${n}`, small("spark"), 4, (n - 1) * 140, n === 1 ? -350 : -280),
    ),
  ];
  // The coins lie in the bowl's pieces all the time, so "idle" has to hide them with alpha 0. The
  // sparks start 0.8 seconds apart, a third of the 2.4 second round.
  return puppet(330, pieces, {
    idle: {
      seconds: 2.4,
      tracks: {
        light: { alpha: wave(2.4, 1, 0.6, 0.9) },
        ...tracksOf("coin", SPRAY, () => ({ alpha: [[0, 0]] })),
        ...tracksOf("spark", 3, (n) => ({
          alpha: wave(2.4, 1, 0, 1, n * 0.8),
          rotate: [
            [0, 0],
            [2.4, 90, "linear"],
          ],
        })),
      },
    },
    open: {
      seconds: BURST_SECONDS,
      tracks: {
        light: { scaleX: wave(BURST_SECONDS, 1, 1, 1.5), scaleY: wave(BURST_SECONDS, 1, 1, 1.5) },
        body: {
          rotate: [
            [0, 0],
            [0.08, -5],
            [0.16, 5],
            [0.24, -6],
            [0.32, 6],
            [0.42, 0],
          ],
          scaleY: [
            [0.3, 1],
            [0.46, 0.86, "out"],
            [0.58, 1.12, "out"],
            [0.9, 1, "backOut"],
          ],
        },
        ...tracksOf("coin", SPRAY, (n) => thrown(n, 0.5)),
      },
    },
  });
}

export function steamerPuppet(): Puppet {
  const pieces = [
    piece("body", placed("idle steamer", art.STEAMER, art.steamer), 1),
    ...numbered(0, 2, (n) =>
      piece(`steam${n}`, small("steam"), 2, (n - 1) * 76, n === 1 ? -226 : -190),
    ),
  ];
  // Both waves take the same offset, so that a puff's fading stays in step with its rising.
  const rising = (n: number) => ({
    alpha: wave(2.4, 1, 0, 1, n * 0.7),
    y: wave(2.4, 1, 6, -22, n * 0.7),
  });
  const tracks = { body: { scaleY: wave(2.4, 2, 0.99, 1.02) }, ...tracksOf("steam", 3, rising) };
  return puppet(250, pieces, { idle: { seconds: 2.4, tracks } });
}

/** An hourglass that whirls and throws sparks. */
export function speedUpPuppet(): Puppet {
  const box: Box = [-110, -110, 220, 220];
  const pieces = [
    piece(
      "body",
      placed("idle hourglass", box, () => nested(sign("hourglass"), box)),
      1,
    ),
    ...numbered(0, SPRAY - 1, (n) => piece(`spark${n}`, small("spark"), 0)),
  ];
  const body: PuppetTrack = {
    rotate: [
      [0, 0],
      [1.2, 720, "inOut"],
    ],
    alpha: [
      [0, 0],
      [0.15, 1],
    ],
  };
  // The last spark ends at 0.2 + 0.325 + 0.72 = 1.245 seconds, within the 1.4 of the motion.
  return puppet(220, pieces, {
    speed: { seconds: 1.4, tracks: { body, ...tracksOf("spark", SPRAY, (n) => thrown(n, 0.2)) } },
  });
}
