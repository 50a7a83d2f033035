/*
 * Binds the arena's three pages to their views under one shared controller; the shop page gets its
 * shop type along with the registration.
 */
import { ShopTypeEm } from "../../../message/enums";
import { PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/**
 * The numbers follow the window's tabs: Shop is 2, as m_tab2 is.
 */
enum CrossPage {
  Terrace = 0,
  Ranking = 1,
  Shop = 2,
}

export class VQArenaCrossMainCtrl extends PageMainCtrl {
  static get ins(): VQArenaCrossMainCtrl {
    return single(VQArenaCrossMainCtrl);
  }

  override uiInfo = UINameConst.VQArenaCrossMainView;

  constructor() {
    super();
    this.registerCtrl(CrossPage.Terrace, UINameConst.VQArenaCrossChallengeView);
    this.registerCtrl(CrossPage.Ranking, UINameConst.VQArenaCrossRankView);
    this.registerCtrl(CrossPage.Shop, UINameConst.VQRedeemShopView, [ShopTypeEm.ArenaCross, false]);
  }
}
