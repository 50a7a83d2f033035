/*
 * Reads and changes the player's marks, one list for the kept and one for the rolled that await a
 * decision. Nothing of the marks is stored here: `marksOf` fetches the list from the record on
 * each call, and level, scores and resonance are worked out on demand by `rules`. The chosen
 * element row is the only state of its own.
 */
import type { KeYinPos } from "../../../message/game/KeYinMsg";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { type VQEquipmentMarkGachaTbl, VQEquitmentMarkResonanceTbl } from "../../tbl";
import {
  affixLines,
  type MarkLevel,
  markLevel,
  type MarkLine,
  markProps,
  resonantAffixes,
  resonates,
} from "./rules";

export enum MarkKind {
  Kept = 0,
  /** Rolled, and waiting for the player's decision. */
  New = 1,
}

/** The player's marks. Both lists are those of his record, also after that has been replaced. */
export class VQEquipMarkMgr {
  static get ins(): VQEquipMarkMgr {
    return single(VQEquipMarkMgr);
  }

  /** The row that the player has chosen for elemental marking. */
  curMarkGachaTbl: VQEquipmentMarkGachaTbl | undefined = undefined;

  get level(): MarkLevel {
    return markLevel(DC.selfVo.keYinData.exp, DC.getShipGrade());
  }

  getEquipMarkData(idx: number, kind: MarkKind): KeYinPos | null {
    return marksOf(kind).find((mark) => mark.idx === idx) ?? null;
  }

  /**
   * Keeps one mark to a slot in each list: a held one is overwritten in place, otherwise a new one
   * is added. An undefined mark changes nothing, so callers can hand on a place of an answer that
   * may be empty.
   */
  updataEquipMarkData(kind: MarkKind, mark: KeYinPos | undefined): void {
    if (!mark) return;
    const held = this.getEquipMarkData(mark.idx, kind);
    if (held) held.copydata(mark);
    else marksOf(kind).push(mark.copyOne());
  }

  /**
   * The check matters, since `splice(-1, 1)` would remove the last mark of another slot.
   */
  delEquipMarkData(kind: MarkKind, idx: number): void {
    const at = marksOf(kind).findIndex((mark) => mark.idx === idx);
    if (at >= 0) marksOf(kind).splice(at, 1);
  }

  /** Equal keys stay apart. */
  getMarkProp(mark: KeYinPos | null): MarkLine[] {
    return mark?.affixArr.flatMap(affixLines) ?? [];
  }

  /**
   * Counts the mark's own lines only. For what it is worth with resonance, `markPower` is the one
   * to use.
   */
  getMarkScore(mark: KeYinPos | null): number {
    return DC.getPower(markProps(mark));
  }

  markResonanceActive(idx: number, cfgId: number, type: number, quality: number): boolean {
    const affixes = this.getEquipMarkData(idx, MarkKind.Kept)?.affixArr ?? [];
    return affixes.some((affix) => affix.cfgId === cfgId) && resonates(cfgId, type, quality);
  }

  getMarkResonanceCount(idx: number, type: number, quality: number): number {
    const mark = this.getEquipMarkData(idx, MarkKind.Kept);
    return mark ? resonantAffixes([mark], type, quality) : 0;
  }

  /**
   * Reached is the position of the first stage that needs more than the count, which relies on the
   * stages being in rising order of need. A count of 4 against needs of 4, 8 and 12 gives [1, 3].
   */
  getAllMarkResonanceCount(type: number, quality: number): [reached: number, stages: number] {
    const count = marksOf(MarkKind.Kept).reduce(
      (sum, { idx }) => sum + this.getMarkResonanceCount(idx, type, quality),
      0,
    );
    const stages = VQEquitmentMarkResonanceTbl.getAllCfg().get(type) ?? [];
    const firstAhead = stages.findIndex(({ unlock_condition1: [[, need]] }) => need > count);
    return [firstAhead < 0 ? stages.length : firstAhead, stages.length];
  }
}

/**
 * Returns the record's own array, not a copy; `push` and `splice` above depend on that.
 */
function marksOf(kind: MarkKind): KeYinPos[] {
  const { keYinArr, keYinBackup } = DC.selfVo.keYinData;
  return kind === MarkKind.Kept ? keYinArr : keYinBackup;
}
