/*
 * Restarts a world on its old store with a random source that counts its draws, and checks that
 * old and new chances all draw from it.
 */
import { expect, test } from "vitest";
import { freshStart } from "../testing/bench";
import { createGameServer } from ".";
import { collectiblesChance } from "./players/collectibles";

test("what an old world has kept of its seeds foretells nothing where it has a source of its own", () => {
  const { server } = freshStart();
  const old = server.playerOf("阿满", 1);
  collectiblesChance(old).random();
  old.chance.random();
  server.save();
  let drawn = 0;
  // The first draw gives 0.01, the second 0.02.
  const settings = { ...server.settings, random: () => ++drawn / 100 };
  const next = createGameServer(settings, server.archive.store);
  const [again, newcomer] = [next.playerOf("阿满", 1), next.playerOf("小葵", 1)];
  // Draws made during the start are left out of the count.
  const before = drawn;
  const draws = [again.chance, collectiblesChance(again), newcomer.chance, next.chance];
  expect(draws.map((chance) => Math.round(chance.random() * 100) - before)).toEqual([1, 2, 3, 4]);
});
