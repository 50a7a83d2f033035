import { DC } from "../../manager/DataCenter";
import { type ItemKey, VQItemTbl, VQPlayerLevelTbl } from "../../tbl";

/** What is given or sold before the player can use it says from which title on; empty for the rest. */
export function laterUse(key: ItemKey): string {
  const title = VQItemTbl.getCfg(Number(key))?.uselimit ?? 0;
  return DC.selfVo.cLv < title ? `${VQPlayerLevelTbl.getCfg(title)?.lv_name ?? ""}起可用` : "";
}
