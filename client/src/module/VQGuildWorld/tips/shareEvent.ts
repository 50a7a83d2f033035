import { VQGuildWorldSettingTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import type { MapEvent, SLGGridData } from "../mgr/VQGuildSLGDataMgr";

/** Tells the guild of it, but not all the time. The cooldown runs from the tap. */
export function shareEvent(event: MapEvent | undefined, cell: SLGGridData | undefined): void {
  if (!event || !cell) return;
  const { extra_collect_cd = 0 } = VQGuildWorldSettingTbl;
  const elapsed = ServerTime.serverTime - event.isShare;
  if (elapsed <= extra_collect_cd)
    return FloatEffect.upItems(`${extra_collect_cd - elapsed}秒后可分享`);
  event.isShare = ServerTime.serverTime;
  SLGEventMgr.ins.sendUnionExtraEventShare(cell.key);
}
