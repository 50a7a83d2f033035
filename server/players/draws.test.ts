/*
 * Checks that drawOffer puts a new effect ahead of weight, repeats effects only when no other is
 * left, and stops when the rows run out.
 */
import { expect, test } from "vitest";
import { Chance } from "../../engine/core";
import { drawOffer } from ".";

test.each([
  { size: 2, effects: ["attack", "life"] },
  { size: 3, effects: ["attack", "attack", "life"] },
  { size: 9, effects: ["attack", "attack", "attack", "life"] },
])("of $size things on offer no two do the same while others are left", ({ size, effects }) => {
  // At 1000 to 1, weight alone would hardly ever bring life into an offer of two.
  const rows = ["attack", "attack", "life", "attack"].map((effect) => ({
    effect,
    weight: effect === "attack" ? 1000 : 1,
  }));
  const offer = drawOffer(new Chance(), rows, size, ({ effect }) => effect);
  expect(offer.map(({ effect }) => effect).toSorted()).toEqual(effects);
  expect(new Set(offer).size).toBe(offer.length);
});
