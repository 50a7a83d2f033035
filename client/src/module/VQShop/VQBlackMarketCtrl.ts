/*
 * Ties the four pages of the shop to their views and opens the window on the right one. Other
 * modules need not know this controller: they raise one of two events, and the constructor listens
 * for both, so they are heard only once the instance exists. One event names the page by its view
 * and may hand it arguments, the other gives the page's number.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, PageCtrlBase, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import type { VQDailyShopView } from "./VQDailyShopView";

/**
 * The numbers are the tab indexes: pages are registered under them, and the main view looks up its
 * texts by them.
 */
export enum ShopPage {
  BlackMarket = 0,
  Daily = 1,
  Cycle = 2,
  Treasury = 3,
}

class BlackMarketPage extends PageCtrlBase {
  override uiInfo = UINameConst.VQHeiShiShopView;
}

export class VQDailyShopCtrl extends PageCtrlBase<VQDailyShopView> {
  override uiInfo = UINameConst.VQDailyShopView;
}

export class VQCycleShopCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQCycleShopView;
}

class TreasuryPage extends PageCtrlBase {
  override uiInfo = UINameConst.VQShopbaokuView;
}

/** 老秦's shop, over whose counter everything goes, and some of it under. */
export class VQBlackMarketCtrl extends PageMainCtrl {
  static get ins(): VQBlackMarketCtrl {
    return single(VQBlackMarketCtrl);
  }

  override uiInfo = UINameConst.VQBlackMarketView;

  override get firstTab(): number {
    return ShopPage.Daily;
  }

  /** The daily page, once it has been shown. */
  get dailyShop(): VQDailyShopView | undefined {
    // The entry may have no view yet, so callers must reckon with `undefined`.
    const page = this._ctrlDic.get(ShopPage.Daily);
    return page instanceof VQDailyShopCtrl ? page.view : undefined;
  }

  constructor() {
    super();
    this.registerCtrl(ShopPage.BlackMarket, BlackMarketPage);
    this.registerCtrl(ShopPage.Daily, VQDailyShopCtrl);
    this.registerCtrl(ShopPage.Cycle, VQCycleShopCtrl);
    this.registerCtrl(ShopPage.Treasury, TreasuryPage);
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_SHOP_MAIN_VIEW, this, this.onShop);
    // Without a page this event opens the black market, whereas the event above passes no index
    // when none is named.
    E.ins.on(
      EventName.VQ_OPEN_OR_CLOSE_BLACK_MARKET_MAIN_VIEW,
      this,
      (opens: boolean, page = ShopPage.BlackMarket) =>
        this.openOrCloseMainView(opens, page, enumWindowAniType.None),
    );
  }

  /** `page` is the name of a page's view, which takes `args`. */
  private onShop(opens: boolean, page?: string, args?: unknown): void {
    // Searches the registered pages for the view's name and takes the key, so the cycle page's
    // view gives 2. An unknown or absent name gives `undefined`.
    const index = [...this._ctrlDic].find(([, { uiInfo }]) => uiInfo.uiName === page)?.[0];
    this.openOrCloseMainView(opens, index, enumWindowAniType.None, args);
  }
}
