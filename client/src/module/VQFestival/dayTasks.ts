import type { VQActivityNode } from "../VQActivity/VQActivityNode";

/** `VQActivity1.parameterone` of the activities that one programme of days is made of. */
export enum Role {
  Days = 1,
  Score = 2,
  Tasks = 3,
  Packs = 4,
}

export const inRole = (nodes: readonly VQActivityNode[], role: Role): VQActivityNode | undefined =>
  nodes.find((one) => Number(one.config.parameterone) === role);

/**
 * How far the bar of a track of `width` is filled. Its rewards stand in equal cells, each in the
 * middle of its own; the last one fills it.
 */
export function trackFill(score: number, goals: readonly number[], width: number): number {
  if (goals.length === 0) return 0;
  const cell = width / goals.length;
  const next = goals.findIndex((goal) => score < goal);
  if (next < 0) return width;
  const before = next > 0 ? goals[next - 1]! : 0;
  const share = (score - before) / (goals[next]! - before);
  return next > 0 ? (next - 0.5 + share) * cell : share * 0.5 * cell;
}
