/** How the teams of a bracket rank. */
import { type VQCSTeamCMatchTree, THIRD_PLACE } from "./bracket";

/** Its index at that level, or -1. */
export function findTeamIndex(
  teamGUID: string,
  rank: number,
  { nodes }: VQCSTeamCMatchTree,
): number {
  for (let at = 0; at < rank; at++) if (nodes[`${rank}_${at}`]?.teamGUID === teamGUID) return at;
  return -1;
}

/** Best first. Whoever left the bracket in the same round stands in its order; rank counts from 1. */
export function rankingOf(tree: VQCSTeamCMatchTree): [teamGUID: string, rank: number][] {
  const placed = new Set<string>();
  const third = tree.nodes[`${THIRD_PLACE}_0`];
  for (let level = 1; level <= tree.ranks[0]; level *= 2) {
    for (let at = 0; at < level; at++) {
      const team = tree.nodes[`${level}_${at}`]?.teamGUID;
      if (team) placed.add(team);
    }
    if (level === 2 && third) placed.add(third.teamGUID);
  }
  return [...placed].map((team, at) => [team, at + 1]);
}
