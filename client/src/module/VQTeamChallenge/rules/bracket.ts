/**
 * The bracket of a season. A level is named by the number of its teams, its positions 2i and 2i+1
 * fight for position i of the next one; -2 and -1 are the match for the third place.
 */
import type { ChallengeMatch } from "../../../../message/commands";
import { eTeamChallengeStatus } from "../../../../message/enums";

export type MatchData = readonly (readonly ChallengeMatch[] | null | undefined)[];

export interface VQCSTeamCMatchNode {
  teamIdx: number;
  matchIdx: number;
  teamGUID: string;
  rank: number;
  round: number;
  alive: number;
}

export interface VQCSTeamCMatchTree {
  nodes: Record<string, VQCSTeamCMatchNode | undefined>;
  /** The first level, 0 without match data, and the smallest one that has been reached. */
  ranks: [first: number, reached: number];
}

export const emptyTree = (): VQCSTeamCMatchTree => ({ nodes: {}, ranks: [0, 0] });

export const [THIRD_PLACE_MATCH, THIRD_PLACE] = [-2, -1];

/** Between two levels. */
export function getMatchNum(from: number, to: number): number {
  let count = 0;
  for (let level = Math.abs(from); level > Math.abs(to); level /= 2) count++;
  return count;
}

/** The third-place match has a round of its own, after that of the final. */
export const thirdPlaceRound = (first: number): number => getMatchNum(first, 1);

/** A team that stands there already keeps its place. */
export function getOrCreateChildNode(
  tree: VQCSTeamCMatchTree,
  round: number,
  rank: number,
  teamIdx: number,
  matchIdx: number,
  teamGUID: string,
  alive: number,
): VQCSTeamCMatchNode {
  const key = `${rank}_${teamIdx}`;
  const node = tree.nodes[key];
  if (node) return Object.assign(node, { matchIdx, round, alive });
  return (tree.nodes[key] = { teamIdx, matchIdx, teamGUID, rank, round, alive });
}

/** A match that has not been decided has no winner yet. */
export function createResultNode(
  tree: VQCSTeamCMatchTree,
  [, , winner]: ChallengeMatch,
  resultNum: number,
  index: number,
  left: VQCSTeamCMatchNode,
  right: VQCSTeamCMatchNode,
): void {
  const side = [left, right].find(({ teamGUID }) => teamGUID === winner);
  if (!winner || !side) return;
  const { round, matchIdx, alive } = side;
  getOrCreateChildNode(tree, round, resultNum, index, matchIdx, winner, alive);
}

export function processExtraFinalRound(
  tree: VQCSTeamCMatchTree,
  matchData: MatchData,
  round: number,
  rankNum: number,
  resultNum: number,
): void {
  const match = round < 0 ? undefined : matchData[round]?.[0];
  if (match) enterMatch(tree, match, round, rankNum, resultNum, 0);
}

export function transMatchData(matchData: MatchData): VQCSTeamCMatchTree {
  const tree = emptyTree();
  const first = (matchData[0]?.length ?? 0) * 2;
  if (first === 0) return tree;
  tree.ranks = [first, first];
  for (let round = 0, level = first; level > 1; round++, level /= 2) {
    const matches = matchData[round];
    if (!matches?.length) break;
    matches.forEach((match, at) => enterMatch(tree, match, round, level, level / 2, at));
    if (tree.nodes[`${level / 2}_0`]) tree.ranks[1] = level / 2;
  }
  const extra = thirdPlaceRound(first);
  processExtraFinalRound(tree, matchData, extra, THIRD_PLACE_MATCH, THIRD_PLACE);
  return tree;
}

function enterMatch(
  tree: VQCSTeamCMatchTree,
  match: ChallengeMatch,
  round: number,
  level: number,
  resultLevel: number,
  at: number,
): void {
  const [left, right, , , leftAlive, rightAlive] = match;
  createResultNode(
    tree,
    match,
    resultLevel,
    at,
    getOrCreateChildNode(tree, round, level, at * 2, at, left, leftAlive),
    getOrCreateChildNode(tree, round, level, at * 2 + 1, at, right, rightAlive),
  );
}

/** The four matches of the finals; -1 before them. */
export function getFinalStage(status: eTeamChallengeStatus): number {
  const first = eTeamChallengeStatus.FinalsPreMatch;
  return status < first ? -1 : Math.min(Math.floor((status - first) / 2), 3);
}

const FINAL_NODES = [
  ["4_0", "4_1", "2_0"],
  ["4_2", "4_3", "2_1"],
  ["-2_0", "-2_1", "-1_0"],
  ["2_0", "2_1", "1_0"],
] as const;

export function getFinalStageNodeName(
  finalStage: number,
): readonly [left: string, right: string, result: string] | undefined {
  return FINAL_NODES[finalStage];
}
