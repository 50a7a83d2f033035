import { enumItemType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQItemTbl } from "../../tbl";

export interface ItemEntry {
  cfg: VQItemTbl;
  num: number;
  /** When a timed chest opens; 0 for any other item. */
  et: number;
}

/** Each timed chest is an entry of its own; those without a time are one. Items that no table has are left out. */
export function bagItems(): ItemEntry[] {
  return DC.getBagData().itemArr.flatMap(({ id, num, eTArr }) => {
    const cfg = VQItemTbl.getCfg(id);
    if (!cfg || num <= 0) return [];
    const timed = cfg.type === enumItemType.tp_12 ? eTArr.map((et) => ({ cfg, num: 1, et })) : [];
    const others = num - timed.length;
    return others > 0 ? [...timed, { cfg, num: others, et: 0 }] : timed;
  });
}
