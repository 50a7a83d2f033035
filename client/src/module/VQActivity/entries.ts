import type { Activity2Data } from "../../../message/game/ActivityMsg";
import { VQActivity2Tbl } from "../../tbl";
import type { VQActivityNode } from "./VQActivityNode";

/** One entry with its row, and the activity that it belongs to. */
export interface PageEntry {
  data: Activity2Data;
  row: VQActivity2Tbl;
  aId: number;
}

export const entriesOfNode = ({ id, activityData }: VQActivityNode): PageEntry[] =>
  activityData.children.flatMap((data) => {
    const row = VQActivity2Tbl.getCfg(data.cfgId);
    return row ? [{ data, row, aId: id }] : [];
  });
