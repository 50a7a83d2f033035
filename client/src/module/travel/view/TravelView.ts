import { TravelRequest } from "../../../../message/enums";
import { UI_TravelView } from "../../../../res/ui/VQTravel";
import { FUIBase } from "../../../manager/FGUI";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { TravelCtr, TravelTab } from "../TravelCtr";
import { TravelGameView } from "./TravelGameView";
import { TravelMainView } from "./TravelMainView";
import { TravelRankView } from "./TravelRankView";
import { TravelShopView } from "./TravelShopView";

/** The travel window: setting out, ranking, shop, and the trip itself. */
export class TravelView extends FUIBase<UI_TravelView> {
  static override ui = UI_TravelView;
  override blockOther = true;

  readonly pages = [
    new TravelMainView(),
    new TravelRankView(),
    new TravelShopView(),
    new TravelGameView(),
  ] as const;

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, () => this.showTab(ui.m_c1.selectedIndex));
    ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  /** Without a page it opens on the one that was left last. */
  override onEnable(tab?: TravelTab): void {
    this.showTab(tab ?? TravelCtr.ins.enterMainView());
  }

  /** The answer tells what has been bought in the shop. */
  protected override redraw(): void {
    TravelCtr.ins.TravelMsg(TravelRequest.Open);
  }

  override onDisable(): void {
    this.pages[this.ui.m_page.selectedIndex].disable();
  }

  override doShowAniComplete(): void {
    this.pages[this.ui.m_page.selectedIndex].doShowAniComplete();
  }

  showTab(tab: TravelTab): void {
    const { m_c1, m_page } = this.ui;
    TravelCtr.ins.curIndex = m_page.selectedIndex = tab;
    if (tab !== TravelTab.Game) m_c1.selectedIndex = tab;
    this.makePage(tab);
    FUIBase.enableOnly(this.pages, tab);
  }

  /** Each when it is first looked at: all four would hold up the window. */
  private makePage(tab: TravelTab): void {
    const { ui, pages } = this;
    if (pages[tab].ui) return;
    if (tab === TravelTab.Main) pages[tab].wrap(ui.m_main);
    else if (tab === TravelTab.Rank) pages[tab].wrap(ui.m_rank);
    else if (tab === TravelTab.Shop) pages[tab].wrap(ui.m_shop);
    else pages[tab].wrap(ui.m_game);
  }
}
