/** The events of quick exploration, which wait off the coast of the newest land until their time is up. */
import type { BoomHintData } from "../../../message/vq/VQExploreProgressMsg";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { VQBoomHintTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { JumpView } from "../jump/JumpView";
import { BoomEventType } from "../VQMain/boom/rules";
import { VQFastBoomEventSetting } from "../VQMain/boom/VQFastBoomEventSetting";

/** `VQBoomHint.type` */
export const SHOP_HINT = 2;

export interface PassingEvent extends Pick<BoomHintData, "guid" | "cfgId"> {
  row: VQBoomHintTbl;
  icon: string;
  endTime: number;
}

/**
 * Rounds up, so that zero comes only once the time is over: with an end at 100, a clock at 98.2
 * gives 2, and a clock at 100 or later gives 0. `passingEvents` drops an event at that same
 * border.
 */
export const passingSecondsLeft = ({ endTime }: Pick<PassingEvent, "endTime">): number =>
  Math.max(0, Math.ceil(endTime - ServerTime.serverTime));

export function passingEvents(): PassingEvent[] {
  return DC.selfVo.z7z8Data.boomData.hintArr.flatMap(({ guid, cfgId, eT }) => {
    const row = VQBoomHintTbl.getCfg(cfgId);
    if (!row || eT <= ServerTime.serverTime) return [];
    return { guid, cfgId, row, endTime: eT, icon: `dynamic/icon/boom/${row.icon}.png` };
  });
}

/**
 * A shop hint has a window of its own; the other types open the one named in the `Hint` setting.
 * Without that setting nothing opens.
 */
export function openPassingEvent({ row, guid }: PassingEvent): void {
  const setting = VQFastBoomEventSetting.ins.getSettingTbl(BoomEventType.Hint);
  const name = row.type === SHOP_HINT ? UINameConst.VQBigWorldShopTip.uiName : setting?.package;
  if (name) JumpView.openNamed(name, guid);
}
