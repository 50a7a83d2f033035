/*
 * Wires the hall's buttons to the windows of the auction, the exchange, the records, the month
 * card, the fees and the daily lot. They open with destroyOther off, so the hall is not torn down
 * for them. An opening with an item id goes on to that item's market.
 */
import { UI_VQAuctionCompanyView } from "../../../res/ui/VQAuctionCompany";
import {
  enumWindowAniType,
  FGUIManager,
  FUIBase,
  type UIInfo,
  UINameConst,
} from "../../manager/FGUI";
import { VQExchangeCompanyTbl } from "../../tbl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showRules } from "../Tips/showRules";
import { MarketMode, openMarket } from "./openMarket";

/** `VQDescribe` */
const RULES = 3402;

/** The hall from which both houses are entered. */
export class VQAuctionCompanyView extends FUIBase<UI_VQAuctionCompanyView> {
  static override ui = UI_VQAuctionCompanyView;
  override blockOther = true;

  override onAwake(): void {
    const { ui } = this;
    const { None, Scale } = enumWindowAniType;
    // Only builds the handler; the window opens at the tap, not while the hall is being set up.
    const opens = (view: UIInfo, showAni: number) => () =>
      FGUIManager.ins.createOrOpenPanel2(view, { showAni, destroyOther: false });
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    // The count behind this dot is set by VQAuctionCompanyCtrl whenever the records change.
    VQReddotManager.ins.bindReddot(ui.m_btn_ledger.m_red, VQReddotConst.campsiteAuctionLedger);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_auction.onClick(this, opens(UINameConst.VQAuctionCompanyContentView, None));
    ui.m_btn_exchange.onClick(this, opens(UINameConst.VQExchangeCompanyView, None));
    ui.m_btn_ledger.onClick(this, opens(UINameConst.VQAuctionCompanyHistoryView2, None));
    ui.m_btn_privilege.onClick(this, opens(UINameConst.VQAuctionCompanyPrivilegeView, Scale));
    ui.m_btn_score.onClick(this, opens(UINameConst.VQAuctionCompanyScoreView, Scale));
    ui.m_btn_fortune.onClick(this, opens(UINameConst.VQAuctionCompanyFuView, None));
  }

  /** Whoever comes for one thing stands before its market. */
  override onEnable(wanted?: number): void {
    // The test is for undefined, so an id of 0 is looked up like any other. An id without a row in
    // the exchange table leaves the player in the hall.
    const goods = wanted === undefined ? undefined : VQExchangeCompanyTbl.getCfg(wanted);
    if (goods) openMarket(MarketMode.Buy, goods);
  }
}
