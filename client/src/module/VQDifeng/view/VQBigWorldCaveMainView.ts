/*
 * Frames the pages of the cracks and keeps them on one land. The pages themselves are put into
 * m_loadPos through addView, while VQBigWorldCaveMainCtrl keeps the current page. The selected
 * land is shared with the world map, so the window remembers its own in setTab and restores it
 * when it becomes the top page again. A change of tab goes through onTab, which turns the player
 * back as long as no crack is open.
 */
import type { UIComponent } from "../../../../../engine";
import { UI_VQBigWorldCaveMainView } from "../../../../res/ui/VQDifeng";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQBigWorldMapMgr } from "../../VQBigWorld/VQBigWorldMapMgr";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { CaveTab, VQBigWorldCaveMainCtrl } from "../VQBigWorldCaveMainCtrl";
import { TaskFilter, TypeFilter, VQDifengCtr } from "../VQDifengCtr";
import { openCracks } from "./eventLook";
import { showTutorial } from "../../Tips/showRules";

/** `VQGameplayTutorial.type` */
const TUTORIAL = 47;

/** The window of the cracks: digging, the events, and the choice of a land. */
export class VQBigWorldCaveMainView extends FUIBase<UI_VQBigWorldCaveMainView> {
  static override ui = UI_VQBigWorldCaveMainView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_DIFENG_DATA_CHANGE];

  /** Whose crack is shown. The world map, to which a reward's sources lead, chooses lands too. */
  private land = 0;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_btn_rules.onClick(this, () => showTutorial(TUTORIAL));
    this.ui.m_c1.onChanged(this, this.onTab);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  /**
   * Without an argument the land selected on the world map is taken. If it has no open crack the
   * first open one replaces it: with cracks in 1 and 3, land 2 becomes 1. With none at all the
   * selection stays, and the list of caves is shown first.
   */
  override onEnable([land] = [VQBigWorldMapMgr.ins.curSelectMapId]): void {
    const lands = openCracks().map(({ mapId }) => mapId);
    if (lands.length > 0)
      VQBigWorldMapMgr.ins.curSelectMapId = lands.includes(land) ? land : lands[0];
    const first = lands.length > 0 ? CaveTab.Dig : CaveTab.Caves;
    VQBigWorldCaveMainCtrl.ins.attach(this, this.uiData?.tab ?? first);
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, this.onTopPage);
  }

  private onTopPage(uiName: string): void {
    // Other pages coming to the top are no concern of this window, and an unchanged land needs no
    // refresh.
    if (uiName !== this.ui.name || VQBigWorldMapMgr.ins.curSelectMapId === this.land) return;
    VQBigWorldMapMgr.ins.curSelectMapId = this.land;
    VQBigWorldCaveMainCtrl.ins.refresh(VQBigWorldCaveMainCtrl.ins.currentPageIndex);
  }

  setTab(index: number): void {
    // Taken at each change of tab, so a land chosen in the list of caves becomes the one that
    // onTopPage restores.
    this.land = VQBigWorldMapMgr.ins.curSelectMapId;
    this.ui.m_c1.selectedIndex = index;
    this.redraw();
  }

  addView(component: UIComponent): void {
    this.ui.m_loadPos.addChild(component);
  }

  private onTab(): void {
    const ctrl = VQBigWorldCaveMainCtrl.ins;
    const tab = this.ui.m_c1.selectedIndex;
    // A tab set by code to the page already shown ends here; this also stops the step back at the
    // end from refreshing the page or warning twice.
    if (tab === ctrl.currentPageIndex) return;
    if (openCracks().length > 0) return ctrl.refresh(tab);
    FloatEffect.upItems("还没发现裂缝");
    this.setTab(ctrl.currentPageIndex);
  }

  protected override redraw(): void {
    const ctr = VQDifengCtr.ins;
    const open = ctr.getByFilterType(TaskFilter.Open, TypeFilter.AllType);
    // The dot shows that at least one open event can be taken up now; resting events do not light
    // it.
    this.ui.m_tab1.m_red.visible = open.some((event) => ctr.isWaiting(event));
  }
}
