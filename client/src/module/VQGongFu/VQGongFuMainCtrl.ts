/*
 * Registers the pages of the main view under numbers, and opens or closes that view when
 * VQ_GONGFU_MAIN_OPEN_CLOSE is sent.
 */
import { ShopTypeEm } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

/** The pages of the four stages come first, each at its stage less one. */
export enum GongFuPage {
  Shop = 4,
  Rules = 5,
}

export class VQGongFuMainCtrl extends PageMainCtrl {
  static get ins(): VQGongFuMainCtrl {
    return single(VQGongFuMainCtrl);
  }

  override uiInfo = UINameConst.VQGongFuMainView;

  /** The page of the week's stage. */
  override get firstTab(): number {
    // A stageId of 0 is raised to 1, so the index does not fall below 0; stage 3 gives page 2.
    return Math.max(VQGongFuCtrl.inst.data.stageId, 1) - 1;
  }

  constructor() {
    super();
    // The place in this list becomes the page's index, so firstTab depends on the stages standing
    // in order.
    [
      UINameConst.VQGongFuFightStage1Page,
      UINameConst.VQGongFuFightStage2Page,
      UINameConst.VQGongFuFightStage3Page,
      UINameConst.VQGongFuFightStage4Page,
    ].forEach((page, at) => this.registerCtrl(at, page));
    this.registerCtrl(GongFuPage.Shop, UINameConst.VQRedeemShopView, [ShopTypeEm.GongFu, false]);
    this.registerCtrl(GongFuPage.Rules, UINameConst.VQGongFuRulePage);
    E.ins.on(EventName.VQ_GONGFU_MAIN_OPEN_CLOSE, this, (opens: boolean) =>
      this.openOrCloseMainView(opens),
    );
  }
}
