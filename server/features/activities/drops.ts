import { type ItemPair, VQRaterewardRandomTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { type HeldActivity, runningOf } from "./Activity";

const CERTAIN = 10_000;

/** What steps of exploring bring for the running activities, beyond their own drops. */
export function eventFinds(player: Player, steps: number): ItemPair[] {
  const sources = runningOf(player).flatMap(({ held, row, isOver }) => {
    const id = row.trigger.startsWith("Rank") ? undefined : row.parameterone;
    const drops = !isOver && id ? VQRaterewardRandomTbl.getCfg(id) : undefined;
    return drops ? [{ held, drops }] : [];
  });
  return Array.from({ length: steps }, () =>
    sources.flatMap(({ held, drops }) => findsOfStep(player, held, drops)),
  ).flat();
}

/**
 * A rate of one in a hundred is one find on each hundred steps, anywhere among them: a festival is
 * short, and many of its tickets come in no other way.
 */
function findsOfStep(
  player: Player,
  held: HeldActivity,
  { reward, rate }: VQRaterewardRandomTbl,
): ItemPair[] {
  const stretches = rate.map((share, at) => ({
    length: Math.round(CERTAIN / share),
    walked: (held.stretches[at] ??= { steps: 0, isFound: false }),
  }));
  let lot = player.chance.random();
  const found = stretches.findIndex(({ length, walked: { steps, isFound } }) => {
    if (!isFound) lot -= 1 / Math.max(length - steps, 1);
    return lot < 0;
  });
  if (found >= 0) stretches[found].walked.isFound = true;
  for (const { length, walked } of stretches)
    if (++walked.steps >= length && walked.isFound)
      Object.assign(walked, { steps: 0, isFound: false });
  return found < 0 ? [] : [reward[found]];
}
