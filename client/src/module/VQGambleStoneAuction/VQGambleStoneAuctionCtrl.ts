/*
 * Ties the auction's page and the window around it to their UI names, with the page registered
 * under index 0. Constructing the page's controller also creates the auction's data and attaches
 * its network handlers.
 */
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { PageCtrlBase } from "../../manager/FGUI/PageCtrlBase";
import { single } from "../../single";
import { VQGambleStoneAuctionData } from "./VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "./VQGambleStoneAuctionNet";
import type { VQGambleStoneAuctionView } from "./VQGambleStoneAuctionView";

/** The auction's page. Its state is there from the login on. */
export class VQGambleStoneAuctionCtrl extends PageCtrlBase {
  constructor(pageIndex: number) {
    super(pageIndex);
    this.uiInfo = UINameConst.VQGambleStoneAuctionView;
    // The body of init is empty; reading ins is what creates the singleton.
    VQGambleStoneAuctionData.ins.init();
    VQGambleStoneAuctionNet.ins.init();
  }
}

/** The window around that page. */
export class VQGambleStoneAuctionMainCtrl extends PageMainCtrl {
  static get ins(): VQGambleStoneAuctionMainCtrl {
    return single(VQGambleStoneAuctionMainCtrl);
  }

  override uiInfo = UINameConst.VQGambleStoneAuctionMainView;

  constructor() {
    super();
    // The page getter looks the view up under the same index 0, so both must change together.
    this.registerCtrl(0, VQGambleStoneAuctionCtrl);
  }

  /** The yard, while it is open. */
  get page(): VQGambleStoneAuctionView | undefined {
    return this._ctrlDic.get(0)?.view as VQGambleStoneAuctionView | undefined;
  }
}
