/*
 * Registers the three pages of the arena's window under their numbers and gives access to their
 * views. One shared instance is reached through `ins`.
 */
import { ShopTypeEm } from "../../../message/enums";
import { type FUIBase, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQArenaCtrl } from "./VQArenaCtrl";

/**
 * The numbers are the keys under which the constructor registers the pages and `pageView` finds
 * them.
 */
export enum ArenaPage {
  Venue = 0,
  Ranking = 1,
  Shop = 2,
}

/** The arena's window. It is loaded with it. */
export class VQArenaMainCtrl extends PageMainCtrl {
  static get ins(): VQArenaMainCtrl {
    return single(VQArenaMainCtrl);
  }

  override uiInfo = UINameConst.VQArenaMainView;

  constructor() {
    super();
    this.registerCtrl(ArenaPage.Venue, VQArenaCtrl);
    this.registerCtrl(ArenaPage.Ranking, UINameConst.VQArenaView);
    // The array goes along with the page as its arguments, shop type first.
    this.registerCtrl(ArenaPage.Shop, UINameConst.VQRedeemShopView, [ShopTypeEm.AreanShop, false]);
  }

  /** Nothing until the page has been shown. */
  pageView(page: ArenaPage): FUIBase | undefined {
    return this._ctrlDic.get(page)?.view;
  }
}
