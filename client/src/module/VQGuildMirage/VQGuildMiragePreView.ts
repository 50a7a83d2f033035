import { UI_VQGuildMiragePreView } from "../../../res/ui/VQGuildMirage";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQMirageTbl } from "../../tbl";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";

/** Tells that the mirage is here, or that it comes tomorrow. */
export class VQGuildMiragePreView extends FUIBase<UI_VQGuildMiragePreView> {
  static override ui = UI_VQGuildMiragePreView;

  override onAwake(): void {
    this.ui.m_btn_sign.onClick(this, this.onSign);
  }

  override onEnable(): void {
    const { ui } = this;
    const { open_time = 0, over_time = 0, car_time = 0, car_reward = [] } = VQMirageTbl;
    const day = VqGuildActivityManager.ins.isMiragePreview() ? "明天" : "今天";
    // In the evening most of the cars have left.
    const count = day === "明天" ? car_time : VQGuildMirageMgr.ins.nextDepartures.length;
    ui.m_lab_time.title = `${day} ${open_time}:00 - ${over_time}:00`;
    ui.m_btn_sign.title = day === "明天" ? "知道了" : "去排队";
    ui.m_lab_trips.setVars({ count });
    ui.m_rewards.show(car_reward.map(([key, gain]) => [key, gain * count]));
  }

  override onDestroy(): void {
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }

  private onSign(): void {
    const isHere = !VqGuildActivityManager.ins.isMiragePreview();
    // The next popup comes as this one closes, and must lie over the page.
    if (isHere) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMirageView2);
    this.close();
  }
}
