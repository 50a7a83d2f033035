/** What follows from a beast's record. The local server judges by the same rules. */
import type { DogzData } from "../../../../message/commands";
import {
  VQMythicalAnimalsBloodNodeTbl,
  VQMythicalAnimalsBloodTbl,
  VQMythicalAnimalsSettingTbl,
  VQMythicalAnimalsTalentTbl,
} from "../../../tbl";

/**
 * Lies below 0, so that a talent without an entry is told apart from one stored at level 0.
 */
export const TALENT_INACTIVE = -1;

/**
 * type, subtype, group and id lead to the entry in the blood map; type and node select its limits
 * in the node table.
 */
export type BloodRow = Pick<
  VQMythicalAnimalsBloodTbl,
  "id" | "type" | "subtype" | "group" | "node"
>;
export type TalentGroups = (typeof VQMythicalAnimalsTalentTbl.dataByType)[number];

/** The server leaves out a map that it has nothing to say about. */
type Growth = Partial<DogzData>;

export function newDogzData(): DogzData {
  return {
    task: [],
    prop: {},
    stagelevel: 0,
    awake: {},
    talent: {},
    talentPropGet: {},
    talentResetCount: 0,
    talentResetTime: 0,
    talentGet: {},
    skin: {},
    blood: {},
  };
}

export function awakeLevelSum({ awake }: Growth): number {
  // Each entry is a pair whose second element is the level; a missing map sums to 0.
  return Object.values(awake ?? {}).reduce((sum, [, level]) => sum + level, 0);
}

export function talentLevel({ talent }: Growth, type: number, group: number): number {
  const level = talent?.[type]?.[group];
  return typeof level === "number" ? level : TALENT_INACTIVE;
}

/** How many of the groups in `former` stand at their top level. */
export function finishedTalents(
  growth: Growth,
  former: readonly number[],
  type: number,
  groups: TalentGroups = VQMythicalAnimalsTalentTbl.dataByType[type],
): number {
  // The last row of a group is taken as its top, so the rows must ascend. With top levels 3 and 5,
  // levels 3 and 4 give 1. A group without rows has the top Infinity and is never finished.
  return former.filter(
    (group) => talentLevel(growth, type, group) >= (groups?.[group]?.at(-1)?.level ?? Infinity),
  ).length;
}

export function bloodEntry({ blood }: Growth, row: BloodRow): number[] | null {
  return blood?.[row.type]?.[row.subtype]?.[row.group]?.[row.id] ?? null;
}

export function bloodLevel(growth: Growth, row: BloodRow): number {
  const exp = bloodEntry(growth, row)?.[0] ?? 0;
  // The first number of an entry is its total experience: 250 at 100 a level is level 2. Zero is
  // returned before the division.
  return exp && Math.floor(exp / VQMythicalAnimalsBloodNodeTbl.getMaxExp(row.type, row.node));
}

export function isNodeFull(growth: Growth, row: BloodRow): boolean {
  return bloodLevel(growth, row) >= VQMythicalAnimalsBloodNodeTbl.getMaxLv(row.type, row.node);
}

export function isBranchFull(
  growth: Growth,
  rows: readonly BloodRow[] | null | undefined,
): boolean {
  // The length is tested first because every() is true for an empty list, which would make an
  // unknown branch full.
  return Boolean(rows?.length && rows.every((row) => isNodeFull(growth, row)));
}

export function branchRows(type: number, subtype: number): VQMythicalAnimalsBloodTbl[] | undefined {
  return VQMythicalAnimalsBloodTbl.dataByType[`${type}_${subtype}`];
}

export function isBloodlineOpen(growth: Growth, stage: number, type: number): boolean {
  const leastStage = VQMythicalAnimalsSettingTbl.blood_mythical?.[type - 1];
  const before = VQMythicalAnimalsSettingTbl.blood_unlock?.[type - 1];
  // Types count from 1 and the lists from 0. A type without settings stays closed.
  if (leastStage === undefined || stage < leastStage || !before) return false;
  // A pair of zeros asks for no earlier branch; otherwise the pair is the type and subtype of the
  // branch that must be full, so [1, 2] looks up "1_2".
  return before.every((part) => part === 0) || isBranchFull(growth, branchRows(...before));
}
