/*
 * Simulates many settled realm runs for one connected player and checks that the share of runs
 * yielding a box rises with the grade and with the difficulty.
 */
import { expect, test } from "vitest";
import { eTeambattleType } from "../../../client/message/enums";
import { freshStart } from "../../../testing/bench";
import { connectRival } from "../../../testing/commands";
import { kindOf } from "./kinds";
import type { Settled } from "./settlements";

const { lingjing } = eTeambattleType;
const RUNS = 2000;

test("the better a run of the realm, the likelier a box comes with its card", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满" });
  const boxes = (fightType: number, grade: number) => {
    const settled = { type: lingjing, mainland: 1, fightType, grade } as Settled;
    const held = Array.from({ length: RUNS }, () =>
      kindOf(server, lingjing).box?.(player, settled),
    );
    // The share is rounded to the nearest five per cent to absorb chance: 190 boxes in 2000 runs
    // give 1.9, rounded to 2, so 10.
    return Math.round((20 * held.filter(Boolean).length) / RUNS) * 5;
  };
  // In per cent.
  expect([boxes(2, 2), boxes(2, 3), boxes(2, 4), boxes(4, 4)]).toEqual([0, 10, 15, 20]);
});
