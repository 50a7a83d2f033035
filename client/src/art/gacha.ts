/** What the draws are made with: the burner of the pets, the vase of the treasures, the wheels. */
import { qualities } from "../../../art/parts";
import { wave } from "../../../art/people/tracks";
import * as summoning from "../../../art/scenes/places/summoning";
import * as wheels from "../../../art/scenes/places/wheels";
import { type Box, circle, glow } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetPiece, PuppetTrack } from "../../../engine/res/puppet";
import { type Address, numberIn } from "./address";
import { placed } from "./drawings";
import { numbered } from "./puppets";

/**
 * The qualities that get their own light, flame and sparks, and their own two calls.
 */
const GRADES = [3, 4, 5, 6, 7] as const;
const SPARKS = 10;
const REST_SECONDS = 2.4;
const CALL_SECONDS = 1.9;
const SPARK: Box = [-26, -26, 52, 52];
const LIGHT: Box = [-300, -300, 600, 600];

/**
 * The grade is held within 1 to 7 and then used as a position in the list: 9 becomes 7 and takes
 * the seventh entry, 0 becomes 1 and takes the first. NaN passes through the clamp and finds no
 * entry, so it ends at `qualities[3]`.
 */
const coloursOf = (grade: number) =>
  Object.values(qualities)[Math.min(Math.max(grade, 1), 7) - 1] ?? qualities[3];

export function drawPicture({ name }: Address): Drawing {
  if (name === "disc") return placed("wheel disc", wheels.wheelBox, () => wheels.wheelDisc(10));
  if (name === "ring") return placed("wheel ring", wheels.wheelBox, wheels.wheelRing);
  if (name === "hand") return placed("wheel hand", wheels.handBox, wheels.wheelHand);
  const { light, dark } = coloursOf(numberIn(name));
  return {
    ...placed(name, summoning.pillarBox, () => summoning.pillar(light, dark)),
    soft: true,
  };
}

const hidden: PuppetTrack = { alpha: [[0, 0]] };

/** Shakes harder and harder, then leaps. */
const shaken: PuppetTrack = {
  rotate: [
    [0, 0],
    ...numbered(1, 10, (n) => [n * 0.11, (n % 2 ? 1 : -1) * (1 + n * 0.55)] as const),
    [1.2, 0],
  ],
  scaleY: [
    [1.1, 1],
    [1.22, 0.84, "out"],
    [1.36, 1.14, "out"],
    [1.7, 1, "backOut"],
  ],
};

/** Rises, swells, and bursts with what has been called. */
const risen: PuppetTrack = {
  alpha: [
    [0, 0],
    [0.3, 1],
  ],
  scaleX: [
    [0, 0.4],
    [1.1, 1.15, "inOut"],
    [1.3, 2.1, "out"],
    [CALL_SECONDS, 1.6],
  ],
  scaleY: [
    [0, 0.4],
    [1.1, 1.2, "inOut"],
    [1.3, 2.9, "out"],
    [CALL_SECONDS, 2.2],
  ],
};

/**
 * Spreads the sparks over the upper half circle, the half step keeping them off the horizontal.
 * Spark 0 leaves at 9 degrees and lands near -514, -88; spark 9 mirrors it on the right. They
 * start at 1.15 seconds, while the flame of `risen` is bursting.
 */
const thrown = (n: number): PuppetTrack => {
  const turn = ((n + 0.5) / SPARKS) * Math.PI;
  return {
    x: [
      [1.15, 0],
      [CALL_SECONDS, -Math.cos(turn) * 520, "out"],
    ],
    y: [
      [1.15, 0],
      [CALL_SECONDS, -Math.sin(turn) * 560, "out"],
    ],
    alpha: [
      [0, 0],
      [1.15, 1, "hold"],
      [1.6, 1],
      [CALL_SECONDS, 0],
    ],
  };
};

const spark = (light: string) => glow(0, 0, 26, 26, light) + circle(0, 0, 8, "#FFFDF0");

/**
 * At rest it smoulders. "idle1_a" and "idle3_a" with a quality call what comes, in the light of
 * that quality.
 */
export function drawPuppet({ name }: Address): Puppet {
  const isBurner = name === "burner";
  // The height of the opening above the foot. The light and the sparks sit 60 above it and the
  // flame 10 below, so for the burner they are at -286 and -216.
  const mouth = isBurner ? -226 : -290;
  const piece = (key: string, picture: Drawing, z: number, y = 0): PuppetPiece => ({
    name: key,
    picture,
    x: 0,
    y,
    z,
  });
  const body = isBurner
    ? placed("burner", summoning.burnerBox, summoning.burner)
    : placed("lot vase", summoning.vaseBox, summoning.lotVase);
  // The twelve pieces of one grade: the light behind the body, the flame in front of it and the
  // sparks foremost. The ten sparks share one picture key because only their motion differs, but
  // each needs a piece name of its own for its track.
  const ofGrade = (grade: number): PuppetPiece[] => {
    const { light, dark } = coloursOf(grade);
    const halo = {
      ...placed(`call light ${grade}`, LIGHT, () => glow(0, 0, 300, 300, light)),
      soft: true,
    };
    const flame = placed(`call flame ${grade}`, summoning.flameBox, () =>
      summoning.spiritFlame(light, dark),
    );
    return [
      piece(`light${grade}`, halo, 0, mouth - 60),
      piece(`flame${grade}`, flame, 3, mouth + 10),
      ...numbered(0, SPARKS - 1, (n) =>
        piece(
          `spark${grade}-${n}`,
          placed(`call spark ${grade}`, SPARK, () => spark(light)),
          4,
          mouth - 60,
        ),
      ),
    ];
  };
  // Has to name the same pieces as `ofGrade`; one left out here would stay visible in animations
  // that don't move it.
  const dark = (grade: number): [string, PuppetTrack][] => [
    [`light${grade}`, hidden],
    [`flame${grade}`, hidden],
    ...numbered(0, SPARKS - 1, (n): [string, PuppetTrack] => [`spark${grade}-${n}`, hidden]),
  ];
  // The one view holds the pieces of all grades at once, so each animation starts from this set of
  // hidden tracks and spreads its own after it. In the other order the hidden ones would win.
  const all = Object.fromEntries(GRADES.flatMap(dark));
  const restLight: PuppetTrack = { alpha: wave(REST_SECONDS, 1, 0.35, 0.7) };
  // The vase shows no flame at rest, only the light.
  const smoulder: PuppetTrack = {
    scaleX: wave(REST_SECONDS, 2, 0.34, 0.42),
    scaleY: wave(REST_SECONDS, 3, 0.36, 0.52),
    alpha: [[0, isBurner ? 1 : 0]],
  };
  // Grade 5, for example, gives "idle1_a5" and "idle3_a5", which share one motion. Its light,
  // flame and sparks replace their hidden tracks, and the other four grades stay dark.
  const calls = GRADES.flatMap((grade) => {
    const tracks: Record<string, PuppetTrack> = {
      ...all,
      body: shaken,
      [`light${grade}`]: risen,
      [`flame${grade}`]: risen,
      ...Object.fromEntries(numbered(0, SPARKS - 1, (n) => [`spark${grade}-${n}`, thrown(n)])),
    };
    const motion = { seconds: CALL_SECONDS, tracks };
    return [`idle1_a${grade}`, `idle3_a${grade}`].map((called) => ({
      name: called,
      view: "all",
      motion,
    }));
  });
  // At rest the pieces of grade 5 are borrowed for the glow, so that grade has to stay in
  // `GRADES`.
  return {
    width: 400,
    height: 330,
    points: {},
    views: { all: [piece("body", body, 2), ...GRADES.flatMap(ofGrade)] },
    animations: [
      {
        name: "idle_a",
        view: "all",
        motion: { seconds: REST_SECONDS, tracks: { ...all, light5: restLight, flame5: smoulder } },
      },
      ...calls,
    ],
  };
}
