/** Side towers and their mazes, as client and server both judge them. */
import type { SideMazeRun } from "../../../message/commands/exploration";
import { eRankType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { type ItemPair, type VQExploreSideFBTbl, VQExploreSideTownSettingTbl } from "../../tbl";
import { byLandId, landOf, stateOf } from "../VQBigWorld/rules";

export enum MazeNodeType {
  Start,
  Fight,
  FalseFight,
  Box,
  Jar,
  Statue,
  Key,
}

export interface MazeNode {
  type: MazeNodeType;
  /** The main level of a fight, the monster of a false one, or a treasure group. */
  tmpStr: string;
  nextXY: string[];
}

export type MazeLayout = Record<string, MazeNode>;

export const DONE = 1;
/** `VQExploreSideFB.type` of a maze with a final box. */
export const WITH_FINAL_BOX = 2;

export const getXYString = (x: number, y: number): string => `${x}_${y}`;

export function parseXY(xy: string): [x: number, y: number] {
  const [x, y] = xy.split("_").map(Number);
  return [x, y];
}

export const layoutOf = (maze: VQExploreSideFBTbl): MazeLayout =>
  maze.node as unknown as MazeLayout;

/** A fight in a maze goes by one number: maze, column and row. */
export const cellFightId = (mazeId: number, x: number, y: number): number =>
  mazeId * 10_000 + x * 100 + y;

export const parseCellFightId = (id: number): [mazeId: number, x: number, y: number] => [
  Math.floor(id / 10_000),
  Math.floor(id / 100) % 100,
  id % 100,
];

/** It is not done, and follows one that is. */
export function isReachable(maze: VQExploreSideFBTbl, { event }: SideMazeRun, xy: string): boolean {
  const leadsHere = ([from, node]: [string, MazeNode]) =>
    event[from].status === DONE && node.nextXY.includes(xy);
  return xy in event && event[xy].status !== DONE && Object.entries(layoutOf(maze)).some(leadsHere);
}

/** Of one type of node, or of all but the start. */
export function nodeCount(
  { event }: SideMazeRun,
  type?: MazeNodeType,
): [done: number, all: number] {
  const nodes = Object.values(event).filter((node) =>
    type ? node.type === type : node.type !== MazeNodeType.Start,
  );
  return [nodes.filter(({ status }) => status === DONE).length, nodes.length];
}

export function landsWithTower(ud: UserDataGS2C): number[] {
  return VQExploreSideTownSettingTbl.rows
    .filter(({ id, open_sideId }) => stateOf(landOf(ud, id), open_sideId))
    .map(({ id }) => id)
    .sort(byLandId);
}

export const towerRankType = (land: number): eRankType => eRankType.town_601 + land - 1;

export function rankTiers(
  row: VQExploreSideTownSettingTbl,
): { first: number; last: number; reward: ItemPair[] }[] {
  const tiers = [1, 2, 3, 4, 5, 6] as const;
  return row.personal_ranking_tier.map(([first, last], at) => ({
    first,
    last,
    reward: row[`personal_ranking_reward${tiers[at]}`],
  }));
}
