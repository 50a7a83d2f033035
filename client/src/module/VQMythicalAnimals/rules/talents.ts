/** What the beast's talents ask for and cost. */
import type { DogzData } from "../../../../message/commands";
import { finishedTalents } from "../../../manager/DataCenter/rules/beast";
import {
  type ItemPair,
  VQMythicalAnimalsSettingTbl as Settings,
  VQMythicalAnimalsTalentTbl,
} from "../../../tbl";

/** One row a level, from 1. */
export function talentRows(type: number, group: number): VQMythicalAnimalsTalentTbl[] {
  return VQMythicalAnimalsTalentTbl.dataByType[type]?.[group] ?? [];
}

export const stageOfTalents = (type: number): number =>
  Settings.talent_unlock?.[type - 1] ?? Infinity;

/** The beast has the stage of its tree, and the groups before it are full. */
export function isTalentOpen(
  beast: DogzData,
  stage: number,
  { type, former }: VQMythicalAnimalsTalentTbl,
): boolean {
  return stage >= stageOfTalents(type) && finishedTalents(beast, former, type) === former.length;
}

/** Level 0 is the activation. Nothing beyond the top. */
export function talentPrice(
  rows: readonly VQMythicalAnimalsTalentTbl[],
  level: number,
): ItemPair[] | undefined {
  return level === 0 ? rows[0].unlock : rows.find((row) => row.level === level)?.level_consume;
}

/** All that was paid for the talents: a reset gives it back. */
export function talentRefund({ talent }: DogzData): ItemPair[] {
  return Object.entries(talent).flatMap(([type, groups]) =>
    Object.entries(groups).flatMap(([group, top]) => {
      const rows = talentRows(Number(type), Number(group));
      return Array.from({ length: top + 1 }, (_, level) => talentPrice(rows, level) ?? []).flat();
    }),
  );
}
