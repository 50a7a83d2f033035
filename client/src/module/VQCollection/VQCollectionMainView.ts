/*
 * Frames the collection pages with tabs, red dots, a currency bar and a warning about the space
 * left. The controller holds the current page; this view passes on a permitted tap as an event and
 * otherwise sets the tab back. Stock changes and finished decompositions lead through redraw to a
 * new count.
 */
import { FunctionOpenType } from "../../../message/enums";
import { timer, type UIComponent } from "../../../../engine";
import { UI_VQCollectionMainView } from "../../../res/ui/VQCollection/deck";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { DontShowWarnMgr, WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { CollectionPage, VQCollectionMainCtrl } from "./VQCollectionMainCtrl";

interface Tab {
  page: CollectionPage;
  funcOpen?: number;
  redDot?: string;
}

/**
 * Read by tab number, so the place in the array must equal the page's value. The last tab names no
 * dot of its own, because showDecomposeHint drives it.
 */
const TABS: readonly Tab[] = [
  {
    page: CollectionPage.Deck,
    funcOpen: FunctionOpenType.Collection,
    redDot: VQReddotConst.collectionBag,
  },
  {
    page: CollectionPage.Talent,
    funcOpen: FunctionOpenType.Collection,
    redDot: VQReddotConst.collectionTalent,
  },
  {
    page: CollectionPage.Atlas,
    funcOpen: FunctionOpenType.Collection,
    redDot: VQReddotConst.collectionAtlas,
  },
  { page: CollectionPage.Decompose, funcOpen: FunctionOpenType.Collection },
];

enum Fullness {
  Fine = 0,
  NearlyFull = 1,
  Full = 2,
}

/** With so few places left, the player is warned. */
const FEW_PLACES = 5;
/**
 * Indexed by Fullness, so the order must match.
 */
const WARNINGS = ["", "箱子快满了 {count}", "箱子满了 {count}"];

/** The room of the collectibles, with a tab for each of its pages. */
export class VQCollectionMainView extends FUIBase<UI_VQCollectionMainView> {
  static override ui = UI_VQCollectionMainView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.STOCK_CHANGED,
    EventName.VQ_COLLECTION_DECOMPOSE,
  ];

  private readonly ctrl = VQCollectionMainCtrl.ins;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_tab.onChanged(this, this.onStateChanged);
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.bindRed(true);
    E.ins.on(EventName.VQ_COLLECTION_DECOMPOSE_VIEW_OPEN, this, this.showDecomposeHint);
    this.showDecomposeHint();
  }

  override onEnable(tab: CollectionPage = CollectionPage.Deck): void {
    // A page that is still closed gives way to the deck, without a hint to the player.
    this.ctrl.attach(this, this.checkOpen(tab) ? tab : CollectionPage.Deck);
    this.onCollectionCountChange();
  }

  protected override redraw(): void {
    this.onCollectionCountChange();
  }

  override onDestroy(): void {
    this.bindRed(false);
  }

  setTab(index: number): void {
    if (index >= 0) this.ui.m_tab.selectedIndex = index;
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page).set({ inset: 0 });
    // The tab follows the page that the controller has settled on, also when the page was opened
    // from code and not by a tap.
    this.setTab(this.ctrl.currentPageIndex);
  }

  /** A tab that is not open springs back. */
  onStateChanged(): void {
    const { currentPageIndex } = this.ctrl;
    const tab = this.ui.m_tab.selectedIndex;
    // Setting the tab from code may end up here as well. Equal numbers mean that there is nothing
    // to switch, which stops a circle between view and controller.
    if (tab === currentPageIndex) return;
    if (this.checkOpen(tab, true)) E.ins.event(EventName.VQ_COLLECTION_MAIN_TAB_CHANGE, [tab]);
    else timer.frameOnce(1, this, () => this.setTab(currentPageIndex));
  }

  /** A tab without a function counts as closed. */
  checkOpen(tab: number, showHint = false): boolean {
    // A number outside TABS, such as -1, finds no gate and counts as closed too.
    const gate = TABS[tab]?.funcOpen;
    return gate !== undefined && VQFunctionOpenMgr.ins.isOpen(gate, showHint);
  }

  bindRed(bind: boolean): void {
    const { m_tab0, m_tab1, m_tab2, m_tab3 } = this.ui;
    // Binding and unbinding walk the same tabs with the same dots, so onDestroy releases exactly
    // what onAwake bound.
    [m_tab0, m_tab1, m_tab2, m_tab3].forEach(({ m_red }, at) => {
      const { redDot } = TABS[at];
      if (!redDot) return;
      if (bind) VQReddotManager.ins.bindReddot(m_red, redDot);
      else VQReddotManager.ins.unbindReddot(redDot, m_red);
    });
  }

  /** A dot leads to the page once, when there is a piece to break up. */
  private showDecomposeHint(): void {
    // Runs at the start and again when the decompose page opens. That page has cleared the mark by
    // then, so the dot goes out.
    this.ui.m_tab3.m_red.visible =
      DC.selfVo.bagData.collectionArr.length > 0 &&
      DontShowWarnMgr.inst.isLayerNeedShow(WarnLayerEm.CollectionDecomposeRed);
  }

  onCollectionCountChange(): void {
    const { collectionArr, collectionCount } = DC.selfVo.bagData;
    // With 50 places and 46 pieces, 4 are left and the warning reads "箱子快满了 46/50". Holding more
    // than there is room for gives a negative number, which counts as full.
    const left = collectionCount - collectionArr.length;
    const state =
      left <= 0 ? Fullness.Full : left <= FEW_PLACES ? Fullness.NearlyFull : Fullness.Fine;
    this.ui.m_full.selectedIndex = state;
    const count = `${collectionArr.length}/${collectionCount}`;
    this.ui.m_warning.text = WARNINGS[state].replace("{count}", count);
  }
}
