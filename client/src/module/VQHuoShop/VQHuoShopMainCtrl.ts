/*
 * Ties the tower's three pages to their page numbers and opens or closes the main window on an
 * event. Other code sends that event instead of calling the window, but the listener exists only
 * once the controller has been created.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, PageCtrlBase, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQHuoShopData } from "./VQHuoShopData";
import { VQHuoShopNet } from "./VQHuoShopNet";

/**
 * The numbers double as tab indexes: the main view compares its selected tab with them.
 */
export enum HuoShopPage {
  Shop = 0,
  Task = 1,
  Gift = 2,
}

class ShopPageCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQHuoShopView;
}

class TaskPageCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQHuoShopTaskView;
}

class GiftPageCtrl extends PageCtrlBase {
  override uiInfo = UINameConst.VQHuoShopGiftView;
}

export class VQHuoShopMainCtrl extends PageMainCtrl {
  static get ins(): VQHuoShopMainCtrl {
    return single(VQHuoShopMainCtrl);
  }

  override uiInfo = UINameConst.VQHuoShopMainView;
  /**
   * Asking for the instance also creates it, and its constructor registers the handlers for the
   * server's answers to claims and purchases.
   */
  readonly net = VQHuoShopNet.ins;

  constructor() {
    super();
    // Clears the chosen land, so that the start land holds until the window sets one.
    VQHuoShopData.mainlandId = 0;
    this.registerCtrl(HuoShopPage.Shop, ShopPageCtrl);
    this.registerCtrl(HuoShopPage.Task, TaskPageCtrl);
    this.registerCtrl(HuoShopPage.Gift, GiftPageCtrl);
    E.ins.on(
      EventName.VQ_OPEN_OR_CLOSE_HUO_SHOP_MAIN_VIEW,
      this,
      (opens: boolean, tab = HuoShopPage.Shop, ani = enumWindowAniType.None) =>
        this.openOrCloseMainView(opens, tab, ani),
    );
  }
}
