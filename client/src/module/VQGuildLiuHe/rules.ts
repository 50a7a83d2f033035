/** The six-harmony box. Its state is a list: whether one is open, then its keyholes, then its kind. */
import { VQGuildRuinSettingTbl, VQGuildTrapRewardTbl } from "../../tbl";

/** What a request asks for. */
export enum TrapAction {
  Start = 1,
  OpenKeyhole = 3,
}

export const keyholeCount = (): number => VQGuildRuinSettingTbl.getValue("trap_number") ?? 0;

/** Whether a box waits for keys. */
export const isBoxOpen = (box: readonly number[]): boolean => box[0] === 1;

/** The keyhole that comes next, from 1. None when all are open. */
export function nextKeyhole(box: readonly number[]): number | undefined {
  for (let i = 1; i <= keyholeCount(); i++) if (!box[i]) return i;
  return undefined;
}

export const openedKeyholes = (box: readonly number[]): number =>
  box.slice(1, keyholeCount() + 1).filter((one) => one === 1).length;

export const newBox = (kind: number): number[] => [
  1,
  ...Array.from({ length: keyholeCount() }, () => 0),
  kind,
];

export const kindOf = (box: readonly number[]): VQGuildTrapRewardTbl | undefined =>
  VQGuildTrapRewardTbl.getCfg(box[keyholeCount() + 1] ?? 0);
