/** The great candle of the sacrifice: its moon for the lingbao that act, its ring for those that guard. */
import { wave } from "../../../art/people/tracks";
import { cinnabar, fine, gold, inked, line, shadow, shine } from "../../../art/scenes/brush";
import { spiritFlame } from "../../../art/scenes/places/summoning";
import { type Box, circle, ellipse, glow, path, vertical } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { placed } from "./drawings";
import { numbered } from "./puppets";

const REST_SECONDS = 2.6;
/**
 * The last keys of ring, light, flame and sparks fall on this moment; the candle itself is still
 * by 0.9.
 */
const CALL_SECONDS = 1.3;
const SPARKS = 12;
/**
 * The flame's foot, set on the wick, which runs from -410 to -440. The light hangs 80 higher and
 * the sparks start 60 higher.
 */
const MOUTH = -420;
const BODY: Box = [-240, -450, 480, 500];
const HALO: Box = [-320, -320, 640, 640];
const FLAME: Box = [-90, -220, 180, 240];
const SPARK: Box = [-30, -30, 60, 60];
/**
 * Beads of radius 22 on a circle of 176 reach 198, so 12 are left for their outlines.
 */
const RING: Box = [-210, -210, 420, 420];

const wax = vertical("#FFF8E6", "#F7D9AE", "#CF8F5C");
const bronze = vertical("#F2C878", "#B0722C", "#6E3E14");

/** A candle as thick as a tree, in a bronze dish on three feet; it has seen a great deal, and smiles. */
const body = (): string =>
  shadow(190) +
  path("M-150-70L-186 18H-116L-84-46ZM150-70L186 18H116L84-46Z", bronze, inked) +
  path("M-24-70H24L34 22H-34Z", bronze, inked) +
  path("M-214-120Q0-64 214-120Q196-30 0-26Q-196-30-214-120Z", bronze, inked) +
  ellipse(0, -120, 214, 50, gold, inked) +
  ellipse(0, -122, 168, 36, "#7A4618", fine) +
  path(
    "M-118-124V-380Q-104-420-60-404Q-30-430 6-408Q52-432 84-400Q122-408 118-364V-124Q0-88-118-124Z",
    wax,
    inked,
  ) +
  path("M-118-350Q-150-290-128-226Q-104-214-98-250V-376Z", "#FFF8E6", inked) +
  path("M118-330Q146-270 126-190Q104-180 98-214V-360Z", "#FBE6C2", inked) +
  line("M-54-276Q-40-292-26-276M26-276Q40-292 54-276", "#6B3A1E", 9) +
  line("M-22-238Q0-218 22-238", "#6B3A1E", 8) +
  circle(-70, -246, 15, "#F59A7E", { opacity: 0.6 }) +
  circle(70, -246, 15, "#F59A7E", { opacity: 0.6 }) +
  circle(0, -168, 30, cinnabar, fine) +
  path("M0-188L16-168L0-148L-16-168Z", gold, fine) +
  line("M0-410V-440", "#3A2418", 10) +
  shine(-82, -340, 34, 8);

/**
 * The dark circle is 30 wide and the green one over it 16, which leaves a dark edge of 7 on either
 * side. Large green beads alternate with small golden ones.
 */
const ring = (): string =>
  circle(0, 0, 176, "none", { stroke: "#0C1A24", "stroke-width": 30 }) +
  circle(0, 0, 176, "none", { stroke: "#A6E6C8", "stroke-width": 16 }) +
  Array.from({ length: 8 }, (_, n) => {
    const turn = (n * Math.PI) / 4;
    return circle(
      176 * Math.cos(turn),
      176 * Math.sin(turn),
      n % 2 ? 14 : 22,
      n % 2 ? gold : "#4DB394",
      fine,
    );
  }).join("");

/**
 * The place in this list is the `kind` in the names of pieces and tracks. `1 - kind` stands for
 * the other one, so the animations work for exactly two kinds.
 */
const KINDS = [
  { light: "#FFE27C", main: "#F5902A" },
  { light: "#C6FFE6", main: "#2FA98A" },
] as const;

const hidden: PuppetTrack = { alpha: [[0, 0]] };

/** Animations by their number: at rest, called; the second pair burns green, within its ring. */
export function drawPuppet(_: Address): Puppet {
  const piece = (name: string, picture: Drawing, z: number, y = 0): PuppetPiece => ({
    name,
    picture,
    x: 0,
    y,
    z,
  });
  const sparks = numbered(0, SPARKS - 1, (n) => n);
  // The light lies behind ring and candle, flame and sparks in front of them. All sparks of a kind
  // look alike and share one key, while their names differ, as in "spark1-0", so that each can fly
  // its own way.
  const ofKind = ({ light, main }: (typeof KINDS)[number], kind: number): PuppetPiece[] => [
    piece(
      `light${kind}`,
      { ...placed(`altar light ${kind}`, HALO, () => glow(0, 0, 320, 320, light)), soft: true },
      0,
      MOUTH - 80,
    ),
    piece(
      `flame${kind}`,
      placed(`altar flame ${kind}`, FLAME, () => spiritFlame(light, main)),
      4,
      MOUTH,
    ),
    ...sparks.map((n) =>
      piece(
        `spark${kind}-${n}`,
        placed(
          `altar spark ${kind}`,
          SPARK,
          () => glow(0, 0, 30, 30, light) + circle(0, 0, 9, "#FFFDF0"),
        ),
        5,
        MOUTH - 60,
      ),
    ),
  ];
  // The pieces of both kinds are in the one view, so every animation has to hide the light, the
  // flame and the twelve sparks of the other kind.
  const without = (kind: number): Record<string, PuppetTrack> =>
    Object.fromEntries(
      [`light${kind}`, `flame${kind}`, ...sparks.map((n) => `spark${kind}-${n}`)].map((name) => [
        name,
        hidden,
      ]),
    );
  // At rest a kind hides its own sparks as well; only a call lets them fly.
  const noSparks = (kind: number) =>
    Object.fromEntries(sparks.map((n) => [`spark${kind}-${n}`, hidden]));
  // Only kind 1 shows the ring; for kind 0 it is hidden. Width and height of the flame are waved
  // differently, so that it flickers instead of merely growing and shrinking.
  const rest = (kind: number): Record<string, PuppetTrack> => ({
    ...without(1 - kind),
    ...noSparks(kind),
    body: { scaleY: wave(REST_SECONDS, 1, 0.99, 1.012) },
    ring: kind
      ? {
          alpha: wave(REST_SECONDS, 1, 0.7, 1),
          rotate: [
            [0, 0],
            [REST_SECONDS, 45],
          ],
        }
      : hidden,
    [`light${kind}`]: { alpha: wave(REST_SECONDS, 1, 0.45, 0.8) },
    [`flame${kind}`]: {
      scaleX: wave(REST_SECONDS, 2, 0.92, 1.06),
      scaleY: wave(REST_SECONDS, 3, 0.92, 1.12),
    },
  });
  // Candle and flame first shrink together until 0.2. Then the flame shoots up to 2.7 times its
  // height at 0.45, with the sparks leaving at 0.35. Every scale comes back to 1 and the ring
  // makes one full turn, so the pose at the end fits the start of the rest.
  const call = (kind: number): Record<string, PuppetTrack> => ({
    ...without(1 - kind),
    body: {
      scaleY: [
        [0, 1],
        [0.2, 0.9, "out"],
        [0.42, 1.08, "out"],
        [0.9, 1, "backOut"],
      ],
    },
    ring: kind
      ? {
          rotate: [
            [0, 0],
            [CALL_SECONDS, 360, "inOut"],
          ],
          scaleX: [
            [0.2, 1],
            [0.5, 1.35, "out"],
            [CALL_SECONDS, 1],
          ],
          scaleY: [
            [0.2, 1],
            [0.5, 1.35, "out"],
            [CALL_SECONDS, 1],
          ],
        }
      : hidden,
    [`light${kind}`]: {
      scaleX: [
        [0, 1],
        [0.45, 2.2, "out"],
        [CALL_SECONDS, 1],
      ],
      scaleY: [
        [0, 1],
        [0.45, 2.2, "out"],
        [CALL_SECONDS, 1],
      ],
    },
    [`flame${kind}`]: {
      scaleX: [
        [0, 1],
        [0.2, 0.7],
        [0.45, 1.7, "out"],
        [CALL_SECONDS, 1],
      ],
      scaleY: [
        [0, 1],
        [0.2, 0.6],
        [0.45, 2.7, "out"],
        [CALL_SECONDS, 1],
      ],
    },
    ...Object.fromEntries(
      sparks.map((n): [string, PuppetTrack] => {
        // The half puts each spark in the middle of its slice of 15 degrees, so none flies off
        // level. Spark 0 has 7.5 degrees and ends about 476 to the left and 73 up; spark 11
        // mirrors it on the right.
        const turn = ((n + 0.5) / SPARKS) * Math.PI;
        // Unseen until it leaves at 0.35, at full strength until 0.9, and faded out at the end of
        // the call.
        return [
          `spark${kind}-${n}`,
          {
            x: [
              [0.35, 0],
              [CALL_SECONDS, -Math.cos(turn) * 480, "out"],
            ],
            y: [
              [0.35, 0],
              [CALL_SECONDS, -Math.sin(turn) * 560, "out"],
            ],
            alpha: [
              [0, 0],
              [0.35, 1, "hold"],
              [0.9, 1],
              [CALL_SECONDS, 0],
            ],
          },
        ];
      }),
    ),
  });
  const motion = (seconds: number, tracks: Record<string, PuppetTrack>) => ({ seconds, tracks });
  // `flatMap` hands each kind's index to `ofKind`. The names of the animations count from 1 but
  // the kinds from 0, so "idle2_a" and "call2_a" play kind 1, the green one.
  return {
    width: 480,
    height: 460,
    points: {},
    views: {
      all: [
        piece("ring", placed("altar ring", RING, ring), 1, -290),
        piece("body", placed("altar candle", BODY, body), 2),
        ...KINDS.flatMap(ofKind),
      ],
    },
    animations: [
      { name: "idle1_a", view: "all", motion: motion(REST_SECONDS, rest(0)) },
      { name: "call1_a", view: "all", motion: motion(CALL_SECONDS, call(0)) },
      { name: "idle2_a", view: "all", motion: motion(REST_SECONDS, rest(1)) },
      { name: "call2_a", view: "all", motion: motion(CALL_SECONDS, call(1)) },
    ],
  };
}
