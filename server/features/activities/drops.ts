import { type ItemPair, VQRaterewardRandomTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { runningOf } from "./Activity";

const CERTAIN = 10_000;

/** By drop row and place in it: how far he has come on a stretch, and whether he has had its find. */
const stretchesOf = playerState(
  "eventDrops",
  () => ({}) as Record<string, { steps: number; isFound: boolean }>,
);

/** What steps of exploring bring for the running activities, beyond their own drops. */
export function eventFinds(player: Player, steps: number): ItemPair[] {
  const rows = runningOf(player).flatMap(({ row, isOver }) => {
    const drops = row.trigger.startsWith("Rank") ? undefined : row.parameterone;
    return (!isOver && drops && VQRaterewardRandomTbl.getCfg(drops)) || [];
  });
  return Array.from({ length: steps }, () =>
    rows.flatMap((row) => findsOfStep(player, row)),
  ).flat();
}

/**
 * A rate of one in a hundred is one find on each hundred steps, anywhere among them: a festival is
 * short, and many of its tickets come in no other way.
 */
function findsOfStep(player: Player, { id, reward, rate }: VQRaterewardRandomTbl): ItemPair[] {
  const held = stretchesOf(player);
  const stretches = rate.map((share, at) => ({
    length: Math.round(CERTAIN / share),
    walked: (held[`${id}/${at}`] ??= { steps: 0, isFound: false }),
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
