/** What client and server both judge of cultivation. */
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { type AttrPair, VQRoleCultivationLevelTbl, VQRoleCultivationSuitTbl } from "../../tbl";

export const PARTS = [1, 2, 3];
export const LEVELS_A_GRADE = 10;

export const levelRow = (part: number, level: number): VQRoleCultivationLevelTbl | undefined =>
  VQRoleCultivationLevelTbl.getAllCfg().find(
    (row) => row.part_type === part && row.level === level,
  );

/** The stage that all three parts have reached; 0 while one has not begun. */
export function suitOf(levels: readonly number[]): number {
  const grades = PARTS.map((part) => {
    const level = levels[part - 1] ?? 0;
    return level > 0 ? (levelRow(part, level)?.grade ?? 0) : 0;
  });
  return Math.min(...grades);
}

export const suitProps = ({ shipLvSuit }: Pick<SharedUserData, "shipLvSuit">): AttrPair[] =>
  VQRoleCultivationSuitTbl.getAllCfg().find(({ grade }) => grade === shipLvSuit)?.props ?? [];
