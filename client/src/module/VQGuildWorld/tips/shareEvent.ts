import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { whyNoShare } from "../rules/counts";
import { type MapEvent, type SLGGridData, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";

/** The player has told the guild of it, and has to wait until he may again. */
export const whyUnshared = (event: MapEvent | undefined): string | undefined =>
  event && whyNoShare(event.isShare, ServerTime.serverTime);

/** Tells the guild of it, but not all the time. The cooldown runs from the tap, unless nothing comes of it. */
export function shareEvent(event: MapEvent | undefined, cell: SLGGridData | undefined): void {
  if (!event || !cell) return;
  const reason = whyUnshared(event);
  if (reason) return FloatEffect.upItems(reason);
  const before = event.isShare;
  event.isShare = ServerTime.serverTime;
  SLGEventMgr.ins.sendUnionExtraEventShare(cell.key, () => {
    const held = VQGuildSLGDataMgr.ins.getUnionSLGEventData(cell.key);
    if (held) held.isShare = before;
  });
}
