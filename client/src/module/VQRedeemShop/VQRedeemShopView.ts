/*
 * Shows the point shops as tabs over one list and sends purchases on to the shop's own code.
 * Opening the window or changing the tab sets shownTab and then redraws: titles and dots, the
 * currency bar, the list of offers, and last the mark that this shop was looked at. Refreshed shop
 * data or guild news bring the same redraw. The numbers of ShopTypeEm, the pages of m_c1 and the
 * order of the tab buttons must agree, since one index serves all three.
 */
import { eShopType, ShopTypeEm } from "../../../message/enums";
import { UI_VQRedeemShopView } from "../../../res/ui/VQRedeemShop";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQListAni } from "../../tools/VQListAni";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { buyOffer } from "../VQShop/purchase";
import { ownBuyer } from "../VQShop/ownBuyer";
import { leftOf, lockOf, shelfOf } from "../VQShop/rules";
import { VQShopItem } from "../VQShop/VQShopItem";
import { TABS } from "./tabs";

/**
 * Whole-number keys come in rising order, so the first open shop found in this list is the one
 * with the lowest number.
 */
const ALL = Object.keys(TABS).map(Number) as ShopTypeEm[];

type Args = [tab?: ShopTypeEm | null, showBars?: boolean];

/** The shops for points, a tab each. Without its bars it is a page of another window. */
export class VQRedeemShopView extends FUIBase<UI_VQRedeemShopView> {
  static override ui = UI_VQRedeemShopView;

  protected override readonly follows = [EventName.VQ_REFRESH_SHOP, EventName.VQ_GUILD_INFO_CHANGE];

  private bar!: VQCurrencyBar;
  private listAni!: VQListAni;
  private shownTab = ShopTypeEm.GuildShop;
  private _shopType = eShopType.union;

  override onAwake(): void {
    this.bar = new VQCurrencyBar(this.ui.m_top);
    this.listAni = new VQListAni(this.ui.m_list);
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_c1.onChanged(this, this.onStateChanged);
    this.tabs.forEach((tab, index) =>
      offer(this, tab, () => whyNotOpen(TABS[index as ShopTypeEm].opens)),
    );
    this.listAni.onAwake();
  }

  /** A window that is opened by its name alone has its bars, and begins with the first open shop. */
  override onEnable(args: Args = [ALL.find((tab) => !whyNotOpen(TABS[tab].opens)), true]): void {
    const { ui } = this;
    const [tab, showBars = false] = args;
    this.bar.onEnable();
    // On the way back from another window the tab stays as it was. Otherwise shownTab gets its
    // value before the controller does, so onStateChanged finds them equal and doesn't draw a
    // second time.
    if (!this.isBack && tab !== null && tab !== undefined)
      ui.m_c1.selectedIndex = this.shownTab = tab;
    this.redraw();
    for (const part of [ui.m_top, ui.m_bottom, ui.m_pageTitle, ui.m_bg]) part.visible = showBars;
    this.listAni.onEnable(this.shownTab);
  }

  override onDisable(): void {
    super.onDisable();
    this.bar.onDisable();
  }

  override onDestroy(): void {
    this.listAni.onDestroy();
    super.onDestroy();
  }

  private get tabs() {
    // The place in this list is used as the key into TABS, so a button moved here would get
    // another shop's title, dot and lock.
    const { m_tab0, m_tab1, m_tab2, m_tab3, m_tab4, m_tab5, m_tab6 } = this.ui;
    return [m_tab0, m_tab1, m_tab2, m_tab3, m_tab4, m_tab5, m_tab6];
  }

  private onStateChanged(): void {
    const tab = this.ui.m_c1.selectedIndex as ShopTypeEm;
    if (tab === this.shownTab) return;
    this.shownTab = tab;
    this.redraw();
    this.listAni.onEnable(this.shownTab);
  }

  protected override redraw(): void {
    const { ui } = this;
    const { shop, module } = TABS[this.shownTab];
    // Set before the list is drawn, because onShowList takes the shop from this field.
    this._shopType = shop;
    this.tabs.forEach((tab, index) => {
      tab.title = ui.m_c1.pageNames[index];
      VQReddotManager.ins.bindReddot(tab.m_red, TABS[index as ShopTypeEm].reddot);
    });
    this.bar.currModule = module;
    // As a page it has the purse of its window.
    if (this.module !== module) this.setUIModule(module);
    this.onShowList();
    this.onShopRead();
  }

  private onShowList(): void {
    const shop = this._shopType;
    const buyer = ownBuyer();
    this.ui.m_list.setData(shelfOf(shop, buyer), (offer, cell) => {
      // What is left and what locks the offer are worked out once per cell, and the buy button
      // gets the same values that the cell shows. They stay until the next redraw.
      const standing = {
        left: leftOf(shop, offer, DC.selfVo),
        lock: lockOf(shop, offer.id, buyer),
      };
      const item = new VQShopItem(cell);
      item.show(offer, standing);
      item.onBuy(standing, () => buyOffer(shop, offer));
    });
  }

  private onShopRead(): void {
    const { read, reddot } = TABS[this.shownTab];
    // A shop without a read flag keeps its dot after a look, and goes on calling while something
    // there can be bought.
    if (!read || DC.getBoardVal(read) === true) return;
    // The flag is set before the dot is put out, so a recount from then on also finds the shop
    // read and leaves it dark.
    DC.setBoardVal(read, true);
    VQReddotManager.ins.setReddotCount(reddot, 0, true);
  }
}
