/** The rules of refining, which the server follows too. A level belongs to the slot, not to its piece. */
import type { EquipPos } from "../../../../message/game/UserEquipMsg";
import { type AttrPair, VQEquipRefineSuitTbl, VQEquipRefineTbl } from "../../../tbl";
import { sumProps } from "../../VQProp/attributes";

export enum RefineState {
  Refine = 0,
  /** The next step enters a new stage. */
  RankUp = 1,
  Max = 2,
}

/** The first number of an `EquipRefine` request. */
export enum RefineAction {
  All = 1,
  One = 3,
}

/** What stands in the way of a slot's next step, its cost aside. */
export enum RefineBar {
  Empty = "请先穿戴装备",
  Max = "当前已满级",
  Grade = "精炼等级不能超过角色等级",
}

export const refineRowId = (idx: number, level: number): number => idx * 1000 + level;

/** Level 0 has no row. */
export function refineRowOf({ idx, level }: EquipPos): VQEquipRefineTbl | undefined {
  return VQEquipRefineTbl.getCfg(refineRowId(idx, level));
}

export function refineState(slot: EquipPos): RefineState {
  if (slot.level === 0) return RefineState.Refine;
  const row = refineRowOf(slot);
  if (!row) console.error(`no refine row for slot ${slot.idx} at level ${slot.level}`);
  const next = row && VQEquipRefineTbl.getCfg(row.id + 1);
  if (!row || !next) return RefineState.Max;
  return next.equiorder > row.equiorder ? RefineState.RankUp : RefineState.Refine;
}

/** The row that the slot would reach, or why it cannot. */
export function nextRefine(slot: EquipPos, shipGrade: number): VQEquipRefineTbl | RefineBar {
  if (slot.equArr.length === 0) return RefineBar.Empty;
  const next = VQEquipRefineTbl.getCfg(refineRowId(slot.idx, slot.level + 1));
  if (!next) return RefineBar.Max;
  return slot.level < shipGrade ? next : RefineBar.Grade;
}

/** The highest resonance that all slots have reached; 0 for none. */
export function resonanceOf(slots: readonly EquipPos[]): number {
  const lowest = slots.length > 0 ? Math.min(...slots.map((slot) => slot.level)) : 0;
  return VQEquipRefineSuitTbl.getAllCfg().findLast((row) => row.equiplevel <= lowest)?.id ?? 0;
}

/** Resonances add up. */
export function resonanceProps(refineSuitId: number): AttrPair[] {
  const reached = VQEquipRefineSuitTbl.getAllCfg().filter((row) => row.id <= refineSuitId);
  return sumProps(reached.map((row) => row.props));
}
