/*
 * Frames the shop's pages with what they share: the way back, the currencies, the redeem and tea
 * buttons, and a keeper with something to say. Switching pages goes through `setTab`, which
 * changes the background, title, saying and rules to suit the index. The tea button follows the
 * gift data instead, through `redraw`, and does not depend on the page.
 */
import { shopURL, UI_VQBlackMarketView } from "../../../res/ui/VQShop";
import { EventName } from "../../manager/EventName";
import type { PageMainCtrl } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { offerJump } from "../jump/offerJump";
import { showRules } from "../Tips/showRules";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { TabbedWindow } from "../VQTask/TabbedWindow";
import { ShopPage, VQBlackMarketCtrl } from "./VQBlackMarketCtrl";
import { isTeaLeft, TEA } from "./tea";

const REDEEM = 1345;

/**
 * Typed over the whole enum, so a page added to `ShopPage` will not compile until it has a saying
 * here.
 */
const SAYINGS: Record<ShopPage, string> = {
  [ShopPage.BlackMarket]: "小声点。墙那边也有人在讲价。",
  [ShopPage.Daily]: "今天不涨价。昨天涨过了。",
  [ShopPage.Cycle]: "一篮一篮装好了，拎走就行。",
  [ShopPage.Treasury]: "宝库一天开一格，明天换一格。",
};

/** The pages whose goods change, in `VQDescribe`. */
const RULES: Partial<Record<number, number>> = {
  [ShopPage.BlackMarket]: 3401,
  [ShopPage.Daily]: 3400,
};

/** The shop's main view. Its argument is the page. */
export class VQBlackMarketView extends TabbedWindow<UI_VQBlackMarketView> {
  static override ui = UI_VQBlackMarketView;
  override blockOther = true;

  protected readonly ctrl: PageMainCtrl = VQBlackMarketCtrl.ins;
  protected override readonly follows = [EventName.REFRESH_GIFT_DATA];

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offerJump(this, ui.m_btn_redeem, REDEEM);
    ui.m_btn_tea.onClick(this, () => RechargeMgr.GetGiftC2GS(TEA));
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_tab2.m_red, VQReddotConst.cycleShop);
  }

  override onEnable(page?: number): void {
    super.onEnable(page);
    // The tea may have been taken while the window was closed, so it is checked on each opening as
    // well as on the event.
    this.redraw();
  }

  protected override redraw(): void {
    const { m_btn_tea } = this.ui;
    // Button and dot go together: as long as tea is left both show, then both vanish.
    m_btn_tea.visible = m_btn_tea.m_red.visible = isTeaLeft();
  }

  override setTab(index: number): void {
    super.setTab(index);
    const { ui } = this;
    const isDark = index === ShopPage.BlackMarket;
    ui.m_bg.url = shopURL(isDark ? "night" : "counter");
    ui.m_pageTitle.text = isDark ? "黑市" : "商店";
    ui.m_says.text = SAYINGS[index as ShopPage] ?? "";
    const rules = RULES[index];
    ui.m_btn_rules.visible = rules !== undefined;
    // Set again for each tab, so the click opens the rules of the page now shown. Pages without an
    // entry in `RULES` hide the button.
    ui.m_btn_rules.setClick(() => rules && showRules(rules));
  }
}
