/*
 * Makes the check-in page 0 of the daily window and ties that window to two events, one opening or
 * closing it and one refreshing it at a tab index. The declaration at the end types what these
 * events carry.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageCtrlBase, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import type { VQDailyCheckinView } from "./VQDailyCheckinView";

class VQDailyCheckinCtrl extends PageCtrlBase<VQDailyCheckinView> {
  override uiInfo = UINameConst.VQDailyCheckinView;

  override createView(): void {
    super.createView();
    if (this.view) this.view.ui.m_ctr_hasback.selectedIndex = 1;
  }
}

/** The daily window, whose one page is the check-in. */
export class VQDailyMainCtrl extends PageMainCtrl {
  override uiInfo = UINameConst.VQDailyMainView;

  constructor() {
    super();
    this.registerCtrl(0, VQDailyCheckinCtrl);
    E.ins.on(EventName.VQ_DAILY_MAIN_OPEN_CLOSE, this, this.openOrCloseMainView);
    E.ins.on(EventName.VQ_DAILY_MAIN_TAB_CHANGE, this, this.refresh);
  }
}

/**
 * Taking the parameters from openOrCloseMainView keeps the event's payload in step with that
 * method.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_DAILY_MAIN_OPEN_CLOSE]: Parameters<PageMainCtrl["openOrCloseMainView"]>;
    [EventName.VQ_DAILY_MAIN_TAB_CHANGE]: [index: number];
  }
}
