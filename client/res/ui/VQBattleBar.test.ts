/*
 * Checks how high the rank sits on a battle unit's bar.
 */
import { expect, test } from "vitest";
import { HPUnit } from "./VQBattleBar";

test("a rank stands beside its own life, not above it on whoever stands behind", () => {
  const bar = HPUnit.create();
  bar.m_rank.visible = true;
  // The unit's origin is its lower edge and y grows downwards, so greater means lower.
  expect(bar.m_rank.localToGlobal(0, 0).y).toBeGreaterThan(-60);
});
