/*
 * Sorts the player's limited titles into expired and running ones when the window opens, and
 * reports to the controller when it is destroyed. That report removes the expired titles and lets
 * the controller's watch go on.
 */
import type { OneTitleData } from "../../../message/game/TitleMsg";
import { type LimitItem, UI_VQHeadTitleLimitView } from "../../../res/ui/VQHeadTitle";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQHeadTitleTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { hasExpired, isLimited } from "./rules";
import { VQHeadTitleCtr } from "./VQHeadTitleCtr";

/** The limited titles: those that have run out, which go when it closes, and those that still run. */
export class VQHeadTitleLimitView extends FUIBase<UI_VQHeadTitleLimitView> {
  static override ui = UI_VQHeadTitleLimitView;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable(): void {
    const { ui } = this;
    const limited = DC.selfVo.titleData.oneArr.filter(isLimited);
    const lost = limited.filter((one) => hasExpired(one, ServerTime.serverTime));
    // Taken from what is not in the first list instead of asking the clock again, so each title
    // stands in exactly one list.
    const running = limited.filter((one) => !lost.includes(one));
    ui.m_list_lost.setData(lost, renderTitle);
    ui.m_list_running.setData(running, renderTitle);
    ui.m_g_lost.visible = lost.length > 0;
    ui.m_g_running.visible = running.length > 0;
  }

  override onDestroy(): void {
    // Until finish runs, islost stays set and checkUpdate returns early. It compares the times
    // afresh, so a title that ran out while the window stood open is dropped as well.
    VQHeadTitleCtr.ins.finish();
  }
}

function renderTitle({ cfgId, eT }: OneTitleData, cell: LimitItem): void {
  VQHeadTitleTbl.setTitle(cell.m_picture, cfgId);
  // A title without a row in the table gets an empty text.
  cell.m_prop.text = VQHeadTitleTbl.getCfg(cfgId)?.have_des ?? "";
  cell.m_time.until(eT, { ended: "已到期" });
}
