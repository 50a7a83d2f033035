/*
 * Serves two modes in one window: it sets a price for goods and puts them up, or shows how a lot
 * stands and takes it down. Opening stores the mode, config id and guid, and the getters work out
 * the lot and its goods from these on every read. Both buttons pass through confirm, and the
 * request goes out only when the dialog calls back.
 */
import { timer } from "../../../../engine";
import { toJson } from "../../../message/commands";
import { AuctionAction, AuctionKind } from "../../../message/enums";
import type { AuctionData, AuctionGoods } from "../../../message/vq/auctionData";
import { UI_VQAuctionCompanyLaunchView } from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQAuctionCompanySettingTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import { ownLots, showGoods } from "./lotRow";
import { OwnLotMode } from "./openLot";
import { auctionRow, feeShare, whyNoSlot, whyNoTakingDown } from "./rules";
import { PriceField } from "./steppers";

/** Puts one of the player's own goods up, or takes it down. */
export class VQAuctionCompanyLaunchView extends FUIBase<UI_VQAuctionCompanyLaunchView> {
  static override ui = UI_VQAuctionCompanyLaunchView;

  protected override readonly follows = [EventName.VQ_AC_UPDATE];

  private type = OwnLotMode.Launch;
  private cfgId = 0;
  private guid = "";
  private price!: PriceField;

  override onAwake(): void {
    const { ui } = this;
    // The field is made once but serves whatever goods the window is opened for, so its bounds are
    // functions that look up the current cfgId. Without an auction row the price starts at 1 and
    // has no upper end.
    this.price = new PriceField(ui.m_stepper, this, {
      step: (price, steps) => VQAuctionCompanySettingTbl.getPrice(price, steps),
      least: () => auctionRow(this.cfgId)?.firstprice ?? 1,
      most: () => auctionRow(this.cfgId)?.final_price ?? Infinity,
    });
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    const whyNoLaunch = () => whyNoSlot(ownLots().length, DataCenter.acLaunchCount);
    offer(this, ui.m_btn_launch, whyNoLaunch, this.onClickLaunch);
    // The reason is worked out from the lot's current bidder through a function, so a bid that
    // arrives while the window is open counts too.
    offer(
      this,
      ui.m_btn_withdraw,
      () => whyNoTakingDown(this.lot?.username ?? ""),
      this.onClickWithdraw,
    );
  }

  override onEnable([type, cfgId, guid]: [type: OwnLotMode, cfgId: number, guid: string]): void {
    // This has to come first: isWithdrawing, goods, recycling and the price bounds all read these
    // fields.
    Object.assign(this, { type, cfgId, guid });
    if (this.isWithdrawing) timer.loop(1000, this, this.showTime);
    const { ui } = this;
    const row = auctionRow(cfgId);
    ui.m_mode.selectedIndex = type;
    ui.m_ribbon.text = this.isWithdrawing ? "下架" : "上架";
    showGoods(ui.m_item, this.goods);
    ui.m_name.text = ItemMgr.getItemName(cfgId);
    ui.m_stepper.visible = !this.isWithdrawing;
    ui.m_time.visible = false;
    ui.m_hint.text = this.isWithdrawing
      ? "还没人举手的，随时可以拿回来"
      : `拍一天，卖掉了抽${this.feePercent}%灯油钱。没人举手，东西会自己走回来。${this.recycling()}`;
    this.price.showCurrency(VQAuctionCompanySettingTbl.auction_currency);
    this.price.set(row?.firstprice ?? 1);
    this.redraw();
  }

  /**
   * The share is in hundredths of a percent, so 500 reads as 5%.
   */
  private get feePercent(): number {
    return feeShare(DataCenter.acData.gNum, DC.selfVo.vipData, ServerTime.serverTime) / 100;
  }

  /** The house keeps a collectible that has found no buyer so often. */
  private recycling(): string {
    // The sentence is left out if the number of rounds or the house's price is missing or zero, or
    // if the guid belongs to no collectible in the bag.
    const { recycle: times } = VQAuctionCompanySettingTbl;
    const price = auctionRow(this.cfgId)?.recycle;
    if (!times || !price || !DC.selfVo.bagData.getCollection(this.guid)) return "";
    return `连着${times}回没人要，行里就出${price}收下。`;
  }

  private get lot(): AuctionData | null {
    return DataCenter.getAC(DataCenter.acMyShowACArr, this.guid);
  }

  private get goods(): AuctionGoods {
    const { cfgId, guid } = this;
    // A lot that is up brings its own goods; otherwise the bag is asked for the collectible. What
    // is left is an item, which goes up one at a time, however many the bag holds.
    return this.lot?.ag ?? DC.selfVo.bagData.getCollection(guid) ?? { id: cfgId, num: 1 };
  }

  private get isWithdrawing(): boolean {
    return this.type === OwnLotMode.Withdraw;
  }

  /** The price is the player's. */
  protected override redraw(): void {
    const { ui } = this;
    if (!this.isWithdrawing) {
      const row = auctionRow(this.cfgId);
      ui.m_info.text = `起拍${row?.firstprice ?? 1}，封顶${row?.final_price ?? 1}`;
      return;
    }
    this.showTime();
  }

  private showTime(): void {
    const { lot } = this;
    // A missing lot counts as -1, so it closes the window just like one whose time has passed.
    // With exactly 0 left the window still stays: an end at 100 closes it when the server time
    // reads 101.
    const left = lot ? lot.eT - ServerTime.serverTime : -1;
    if (!lot || left < 0) return this.close();
    const bidder = lot.username ? `${lot.nickname}出到` : "起拍";
    this.ui.m_info.text = `${bidder}${lot.buyNum}，还有${DateUtil.timeCountDown1(left)}`;
  }

  private onClickLaunch(): void {
    this.confirm(OwnLotMode.Launch, this.price.value, (price) => {
      const { goods } = this;
      // The collectible's data has a cfgId, while the fallback for items has only id and num, so
      // the key itself tells the kind.
      const kind = "cfgId" in goods ? AuctionKind.Collectible : AuctionKind.Item;
      DataCenter.reqACItems(AuctionAction.PutUp, toJson(goods), kind, price);
    });
  }

  private onClickWithdraw(): void {
    // The price is only shown in the dialog; the callback ignores it, as taking down needs just
    // the guid.
    this.confirm(OwnLotMode.Withdraw, this.lot?.buyNum ?? 0, () =>
      DataCenter.reqACItems(AuctionAction.TakeDown, this.guid),
    );
  }

  private confirm(mode: OwnLotMode, price: number, act: (price: number) => unknown): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyDialogView, {
      args: [mode, this.guid, price, act],
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }
}
