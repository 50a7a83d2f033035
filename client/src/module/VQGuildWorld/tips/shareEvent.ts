import { VQGuildWorldSettingTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { type MapEvent, type SLGGridData, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";

const restSeconds = (): number => VQGuildWorldSettingTbl.extra_collect_cd ?? 0;

const elapsedSince = ({ isShare }: MapEvent): number => ServerTime.serverTime - isShare;

/** The player has told the guild of it, and has to wait until he may again. */
export const isJustShared = (event: MapEvent): boolean => elapsedSince(event) <= restSeconds();

/** Tells the guild of it, but not all the time. The cooldown runs from the tap, unless nothing comes of it. */
export function shareEvent(event: MapEvent | undefined, cell: SLGGridData | undefined): void {
  if (!event || !cell) return;
  if (isJustShared(event))
    return FloatEffect.upItems(`${restSeconds() - elapsedSince(event)}秒后可分享`);
  const before = event.isShare;
  event.isShare = ServerTime.serverTime;
  SLGEventMgr.ins.sendUnionExtraEventShare(cell.key, () => {
    const held = VQGuildSLGDataMgr.ins.getUnionSLGEventData(cell.key);
    if (held) held.isShare = before;
  });
}
