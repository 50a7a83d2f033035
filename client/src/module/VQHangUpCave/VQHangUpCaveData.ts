/*
 * Wraps the table rows in line objects once, when constructed, and hands out the same two arrays
 * on each call, so a caller copies before sorting.
 */
import { DC } from "../../manager/DataCenter";
import { VQIdleExpTbl, VQIdleRewardTbl } from "../../tbl";
import { mainLevelOf } from "./rules";
import { VQHangUpCaveItemData } from "./VQHangUpCaveItemData";

/** One line for each row of the tables; each finds its own record. */
export class VQHangUpCaveData {
  private readonly caves = VQIdleRewardTbl.rows
    .toSorted((a, b) => a.order - b.order)
    .map((row) => new VQHangUpCaveItemData(row));
  /**
   * The empty first argument marks these as camp lines.
   */
  private readonly camps = VQIdleExpTbl.rows.map((row) => new VQHangUpCaveItemData(undefined, row));

  getArrCave(): VQHangUpCaveItemData[] {
    return this.caves;
  }

  getArrIdle(): VQHangUpCaveItemData[] {
    return this.camps;
  }

  getLv(): number {
    return mainLevelOf(DC.selfVo).mainLv;
  }
}
