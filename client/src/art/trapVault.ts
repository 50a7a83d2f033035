/** The six-harmony box, "…/jiguanliuhe/dz_a_liuhebaoxiang". */
import { wave } from "../../../art/people/tracks";
import * as vault from "../../../art/scenes/places/trapVault";
import { type Box, circle, glow } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import { placed } from "./drawings";
import { numbered } from "./puppets";

const REST_SECONDS = 2.4;
const FLASH_SECONDS = 0.9;
const BURST_SECONDS = 1.8;
const SPARKS = 10;
/**
 * The lid sits at this height and the sparks start from it; up is negative.
 */
const EDGE = -306;
const MIDDLE = -162;
const LIGHT: Box = [-300, -300, 600, 600];
const SPARK: Box = [-28, -28, 56, 56];

/**
 * The number of keyholes decides how many pieces and animations there are: three would give 1 + 3
 * + 4 = 8 animations.
 */
const holes = vault.keyholes.length;
/**
 * A single key at the start, with no later one to change it. It hides a piece that stays in the
 * view.
 */
const gone: PuppetTrack = { alpha: [[0, 0]] };
const there: PuppetTrack = { alpha: [[0, 1]] };

const jolt: PuppetTrack = {
  rotate: [
    [0, 0],
    [0.08, -3],
    [0.16, 3],
    [0.24, -2],
    [0.34, 0],
  ],
};

/** It trembles harder and harder until the lid goes. */
const tremble: PuppetTrack = {
  rotate: [
    [0, 0],
    ...numbered(1, 9, (n) => [n * 0.09, (n % 2 ? 1 : -1) * (1 + n * 0.45)] as const),
    [0.9, 0],
  ],
  scaleY: [
    [0.8, 1],
    [0.9, 0.86, "out"],
    [1.02, 1.1, "out"],
    [1.3, 1],
  ],
};

/**
 * Starts at 0.9, when the body's shaking ends. The lid is at its highest at 1.3, then sinks a
 * little as it turns, and has faded by the end.
 */
const lidOff: PuppetTrack = {
  y: [
    [0.9, 0],
    [1.3, -430, "out"],
    [BURST_SECONDS, -380, "in"],
  ],
  rotate: [
    [0.9, 0],
    [BURST_SECONDS, 170],
  ],
  alpha: [
    [1.4, 1],
    [BURST_SECONDS, 0],
  ],
};

/**
 * A faint glow comes before the burst and reaches full strength at 1.05, just after the lid has
 * left.
 */
const burstLight: PuppetTrack = {
  alpha: [
    [0, 0],
    [0.85, 0.3],
    [1.05, 1],
    [BURST_SECONDS, 0.75],
  ],
  scaleX: [
    [0.85, 0.6],
    [1.3, 2, "out"],
  ],
  scaleY: [
    [0.85, 0.6],
    [1.3, 2.4, "out"],
  ],
};

const thrown = (n: number): PuppetTrack => {
  // The half step keeps the fan even on both sides: spark 0 flies at 9 degrees to about (-454,
  // -81), spark 9 at 171 degrees to (454, -81). The sine stays positive, so every spark goes up.
  const turn = ((n + 0.5) / SPARKS) * Math.PI;
  return {
    x: [
      [0.9, 0],
      [BURST_SECONDS, -Math.cos(turn) * 460, "out"],
    ],
    y: [
      [0.9, 0],
      [BURST_SECONDS, -Math.sin(turn) * 520, "out"],
    ],
    alpha: [
      [0, 0],
      [0.9, 1, "hold"],
      [1.5, 1],
      [BURST_SECONDS, 0],
    ],
  };
};

/**
 * Mind the order: z comes before x and y, which may be left out for a piece at the origin.
 */
const piece = (name: string, picture: Drawing, z: number, x = 0, y = 0): PuppetPiece => ({
  name,
  picture,
  x,
  y,
  z,
});

/**
 * With n keyholes open: "idle1_a" rests with none, "idle(2n+2)_a" lights the latest, and
 * "idle(2n+3)_a" bursts open.
 */
export function sixBoxPuppet(): Puppet {
  const light = {
    ...placed("six box light", LIGHT, () => glow(0, 0, 300, 300, "#FFD98A")),
    soft: true,
  };
  const spark = placed(
    "six box spark",
    SPARK,
    () => glow(0, 0, 28, 28, "#FFD98A") + circle(0, 0, 9, "#FFFDF0"),
  );
  // Each keyhole is there twice in one place, the open one above the shut one, so showing the open
  // one is enough to cover the other. Lid and keyholes hang on the body and shake with it; light
  // and sparks do not.
  const pieces = [
    piece("light", light, 0, 0, MIDDLE),
    piece("body", placed("six box", vault.sixBoxBox, vault.sixBox), 1),
    {
      ...piece("lid", placed("six box lid", vault.sixBoxLidBox, vault.sixBoxLid), 2, 0, EDGE),
      parent: "body",
    },
    ...vault.keyholes.flatMap(([x, y], i) =>
      [false, true].map((isOpen) => ({
        ...piece(
          `${isOpen ? "open" : "shut"}${i + 1}`,
          placed(`six box keyhole ${isOpen}`, vault.keyholeBox, () => vault.keyhole(isOpen)),
          isOpen ? 4 : 3,
          x,
          y,
        ),
        parent: "body",
      })),
    ),
    ...numbered(0, SPARKS - 1, (n) => piece(`spark${n}`, spark, 5, 0, EDGE)),
  ];
  // The base that each motion spreads first. With two open, "open1" and "open2" show, while later
  // ones, the sparks and the light are hidden.
  const still = (open: number): Record<string, PuppetTrack> =>
    Object.fromEntries([
      ...numbered(1, holes, (n): [string, PuppetTrack] => [`open${n}`, n <= open ? there : gone]),
      ...numbered(0, SPARKS - 1, (n): [string, PuppetTrack] => [`spark${n}`, gone]),
      ["light", gone],
    ]);
  // The light must come after the spread, since a later entry replaces the whole track and not
  // just some of its keys.
  const rest = {
    ...still(0),
    light: { alpha: wave(REST_SECONDS, 1, 0.2, 0.55) },
    lid: { y: wave(REST_SECONDS, 1, 0, -5) },
  };
  // The latest keyhole swaps its alpha track for one that only scales it, from 0.2 past its full
  // size and back. Here `open` must be at least 1.
  const flash = (open: number) => ({
    ...still(open),
    body: jolt,
    light: {
      alpha: [
        [0, 0],
        [0.2, 1],
        [FLASH_SECONDS, 0.35],
      ],
    } satisfies PuppetTrack,
    [`open${open}`]: {
      scaleX: [
        [0, 0.2],
        [0.35, 1.5, "out"],
        [0.6, 1],
      ],
      scaleY: [
        [0, 0.2],
        [0.35, 1.5, "out"],
        [0.6, 1],
      ],
    } satisfies PuppetTrack,
  });
  // Body, lid, light and sparks are timed to meet at about 0.9; move that moment in one track and
  // the others must follow.
  const burst = (open: number) => ({
    ...still(open),
    body: tremble,
    lid: lidOff,
    light: burstLight,
    ...Object.fromEntries(numbered(0, SPARKS - 1, (n) => [`spark${n}`, thrown(n)])),
  });
  const play = (name: number, seconds: number, tracks: Record<string, PuppetTrack>) => ({
    name: `idle${name}_a`,
    view: "all",
    motion: { seconds, tracks },
  });
  // The flashes begin at one keyhole, for with none open there is no latest. The bursts begin at
  // none, with "idle3_a". Even numbers flash and odd ones burst, so no names collide: two open
  // keyholes have "idle6_a" and "idle7_a".
  return {
    width: 460,
    height: 430,
    points: {},
    views: { all: pieces },
    animations: [
      play(1, REST_SECONDS, rest),
      ...numbered(1, holes, (n) => play(2 * n + 2, FLASH_SECONDS, flash(n))),
      ...numbered(0, holes, (n) => play(2 * n + 3, BURST_SECONDS, burst(n))),
    ],
  };
}
