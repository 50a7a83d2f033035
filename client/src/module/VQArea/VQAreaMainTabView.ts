/*
 * Draws the frame that stays the same while the pages change: background, area name, currency bar
 * and the red dot on the trial tab. The area comes from `shownArea()`, so the pages and this frame
 * share the selection kept in `VQAreaCtr`.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQAreaMainTabView } from "../../../res/ui/VQArea";
import { EventName } from "../../manager/EventName";
import { FUIBase, type PageMainView } from "../../manager/FGUI";
import { PageMgr } from "../PageMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { CONDITION_EVENTS } from "../VQTask/goals";
import { shownArea } from "./shownArea";
import { hasTrialReward } from "./trials";
import { VQAreaCtr } from "./VQAreaCtr";

/** The selected area's land, behind the pages of `VQAreaMainTabCtr`. */
export class VQAreaMainTabView extends FUIBase<UI_VQAreaMainTabView> implements PageMainView {
  static override ui = UI_VQAreaMainTabView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_AREA_PROGRESS_CHANGE, ...CONDITION_EVENTS];

  setTab(index: number): void {
    this.ui.m_c1.selectedIndex = index;
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page).set({ inset: 0 });
  }

  override onAwake(): void {
    const { ui } = this;
    const { areaCtrl } = PageMgr.ins;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // `setTab` moves the same controller. The comparison lets through an index that `areaCtrl`
    // does not hold yet, and keeps a switch it has already made from being asked for again.
    ui.m_c1.onChanged(this, () => {
      if (ui.m_c1.selectedIndex !== areaCtrl.currentPageIndex)
        areaCtrl.refresh(ui.m_c1.selectedIndex);
    });
  }

  override onEnable(): void {
    this.redraw();
  }

  /**
   * Forgets the selection, so that `shownArea()` falls back to the area being explored when the
   * window is next opened.
   */
  override onDisable(): void {
    VQAreaCtr.ins.curSelectTbl = undefined;
  }

  /**
   * The background's name is derived from the map picture's: `chapter3` would load `view3.jpg`.
   */
  protected override redraw(): void {
    const area = shownArea();
    this.ui.m_bg.url = `dynamic/ui/uibg/${area.back_pic.replace("chapter", "view")}.jpg`;
    this.ui.m_name.title = area.name;
    this.ui.m_btn_trial.m_red.visible = hasTrialReward(area);
  }
}
