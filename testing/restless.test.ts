import { appendFileSync } from "node:fs";
import { expect, test } from "vitest";
import { tapAtRandom, type TapperOptions } from "./tapper";

/** `npm run bench -- taps` names its own lives, and the file that takes what they meet. */
const { TAPPER_SEEDS = "", TAPPER_TAPS, TAPPER_LOG } = process.env;

const lives: Omit<TapperOptions, "taps">[] = TAPPER_LOG
  ? TAPPER_SEEDS.split(",").map((text) => {
      const seed = Number(text);
      return { player: seed % 3 ? "veteran" : "seasoned", seed };
    })
  : [
      { player: "seasoned", seed: 1 },
      { player: "created", seed: 2 },
    ];

test.each(lives)(
  "a $player player who taps at random on a failing line meets no fault, and finds back (seed $seed)",
  { timeout: 1_200_000 },
  async (life) => {
    const faults = await tapAtRandom({ ...life, taps: Number(TAPPER_TAPS ?? 250) });
    if (TAPPER_LOG) appendFileSync(TAPPER_LOG, `${JSON.stringify({ seed: life.seed, faults })}\n`);
    else expect(faults).toEqual([]);
  },
);
