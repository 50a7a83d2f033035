/*
 * Draws the manager's help logs and the number of helps left. What the manager already holds is
 * shown at once, and the list is drawn again when the asked logs arrive or a single new one is
 * pushed.
 */
import { UI_VQQinLingLogView } from "../../../../res/ui/VQQinLing";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQQinLingSettingTbl as Settings } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { VQQinLingMgr } from "../VQQinLingMgr";

/** Whom the player has helped in the round, and who has helped him. */
export class VQQinLingLogView extends FUIBase<UI_VQQinLingLogView> {
  static override ui = UI_VQQinLingLogView;
  protected override readonly follows = [EventName.SERVER_TIME_UPDATE];

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_QIN_LING_BAO_KU_LOGS, this, this.refresh)
      .on(EventName.VQ_QIN_LING_BAO_KU_PUSH_LOG, this, this.refresh);
    // The listeners above stand before the request goes out, so its answer cannot be missed.
    VQQinLingMgr.ins.reqLogs();
    this.refresh();
  }

  private refresh(): void {
    const { ui } = this;
    const { logs, info } = VQQinLingMgr.ins;
    const total = Settings.helpTime_number ?? 0;
    // Never below 0: a total of 5 with 7 helps counted leaves 0.
    ui.m_left.setVars({ left: Math.max(0, total - (info?.helpCount ?? 0)), total });
    ui.m_isEmpty.selectedIndex = Number(logs.length === 0);
    // toReversed makes a copy, so the manager's own array keeps its order.
    ui.m_list.setData(logs.toReversed(), (entry, cell) => {
      const { isHelp, helpUserNickname: name, level, score } = entry;
      cell.m_icon.icon = `dynamic/sign/${isHelp ? "help" : "friends"}.png`;
      cell.m_text.text = isHelp
        ? `帮${name}过了第${level + 1}层`
        : `${name}陪你过了第${level + 1}层`;
      cell.m_time.text = DateUtil.pastTimeDesc(entry.helpTime);
      // An entry without score hides the label instead of showing "+0".
      cell.m_score.set({ title: `+${score}分`, visible: score > 0 });
    });
  }
}
