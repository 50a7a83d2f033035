import { appendFileSync } from "node:fs";
import { expect, test } from "vitest";
import { startOnMainScreen } from "./mainScreen";
import { PLAYERS, tapAtRandom } from "./tapper";

/** `npm run bench -- taps` names its own lives, and the file that takes what they meet. */
const { TAPPER_SEEDS = "", TAPPER_TAPS, TAPPER_LOG } = process.env;

const lives: { player: keyof typeof PLAYERS; seed: number }[] = TAPPER_LOG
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
  async ({ player, seed }) => {
    const game = await startOnMainScreen({ ...PLAYERS[player], settings: { seed } });
    const faults = await tapAtRandom(game, { seed, taps: Number(TAPPER_TAPS ?? 250) });
    if (TAPPER_LOG) appendFileSync(TAPPER_LOG, `${JSON.stringify({ seed, faults })}\n`);
    else expect(faults).toEqual([]);
  },
);
