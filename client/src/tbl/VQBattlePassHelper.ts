import type { enumBPType } from "../../message/enums";
import { append } from "./groups";
import type { VQBattlePassLoginDay } from "./rows/draws";

/** A level of a pass; the sheets of all passes have the same columns. */
export type PassLevel = VQBattlePassLoginDay;

const levels = new Map<string, PassLevel[]>();

/** The levels of all passes, by kind and by group (the pass's season). */
export class VQBattlePassHelper {
  static addOneCfg(accessor: { kind: enumBPType }, row: PassLevel): void {
    append(levels, `${accessor.kind}_${row.group}`, row);
  }

  static getCfgArr(kind: enumBPType, group: number): PassLevel[] {
    return levels.get(`${kind}_${group}`) ?? [];
  }
}
