/*
 * Lets two kinds of player tap 250 times at random and expects no findings; the same seed goes to
 * the game and to the tapper.
 */
import { expect, test } from "vitest";
import { startOnMainScreen } from "./mainScreen";
import { PLAYERS, tapAtRandom } from "./tapper";

/** `npm run bench -- taps` plays hundreds of such lives. */
test.each([
  { player: "seasoned", seed: 1 },
  { player: "created", seed: 2 },
] as const)(
  "a $player player who taps at random on a failing line meets no fault, and finds back (seed $seed)",
  { timeout: 1_200_000 },
  async ({ player, seed }) => {
    const game = await startOnMainScreen({ ...PLAYERS[player], settings: { seed } });
    expect(await tapAtRandom(game, { seed, taps: 250 })).toEqual([]);
  },
);
