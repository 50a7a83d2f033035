/*
 * Frames the two growth pages with tabs and a back button, and decides which page may open. The
 * pages themselves compute the marks and set them here through the controller's window. The star
 * page is open to everyone, while the level page needs a placed lingbao, because it lists slots by
 * what lies in them.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQLingBaoDevelopMainView } from "../../../res/ui/VQLingBao/growth";
import type { PageMainCtrl } from "../../manager/FGUI";
import { FloatEffect } from "../floatText/FloatEffect";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { SLOT_TYPES } from "./rules";
import { DevelopPage, VQLingBaoDevelopMainCtrl } from "./VQLingBaoDevelopMainCtrl";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

/** The window around the levels of slots and the stars of lingbao. */
export class VQLingBaoDevelopMainView extends TabbedWindow<UI_VQLingBaoDevelopMainView> {
  static override ui = UI_VQLingBaoDevelopMainView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQLingBaoDevelopMainCtrl.ins;

  /** The blue mark of the level tab. */
  setBtnBlueState(isOn: boolean): void {
    this.ui.m_tab0.m_red.improves = isOn;
  }

  /** The red dot of the star tab. */
  setBtnRedState(isOn: boolean): void {
    this.ui.m_tab1.m_red.visible = isOn;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  override addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page).set({ inset: 0 });
    // Set from the controller's index once the page is in, so the tab agrees with the page shown.
    this.setTab(this.ctrl.currentPageIndex);
  }

  protected override mayShow(page: number): boolean {
    // One placed lingbao of either type is enough, since the page turns to a type that has
    // entries.
    const hasPlaced = SLOT_TYPES.some(
      (type) => VQLingBaoMgr.ins.getLingBaoSlotByType(type).length > 0,
    );
    if (page === DevelopPage.Star || hasPlaced) return true;
    FloatEffect.upItems("先给灵宝安排个位置");
    return false;
  }
}
