/*
 * Checks on a fixed seed that a fractional amount yields its neighbouring whole numbers with the
 * right average, and that a whole amount stays exact.
 */
import { expect, test } from "vitest";
import { Chance } from "./chance";

test("a fifth more of single pieces is, in the long run, a fifth more", () => {
  const chance = new Chance().seed(7);
  const found = Array.from({ length: 1000 }, () => chance.whole(1.2));
  const sum = found.reduce((all, count) => all + count, 0);
  expect([Math.abs(sum - 1200) < 50, new Set(found)]).toEqual([true, new Set([1, 2])]);
  expect(chance.whole(3)).toBe(3);
});
