/*
 * Lets the player bid on one lot or note a price for it. The window keeps only the lot's guid and
 * looks the lot up anew on each use, so fresh data shows without being handed over. The first draw
 * after opening sets the price to the least bid; later draws update the figures around it and
 * leave the player's price alone. Once the lot is gone or its time has run out, the window closes
 * itself.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import type { AuctionData } from "../../../message/vq/auctionData";
import { UI_VQAuctionCompanyBidView } from "../../../res/ui/VQAuctionCompany";
import { ask } from "../../manager/ask";
import { DataCenter, DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQAuctionCompanySettingTbl as Settings } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { showGoods } from "./lotRow";
import { leastBid, termsOf, whyNoBid } from "./rules";
import { PriceField } from "./steppers";

/** Bids on a lot, or notes the price at which the player wants to be told. */
export class VQAuctionCompanyBidView extends FUIBase<UI_VQAuctionCompanyBidView> {
  static override ui = UI_VQAuctionCompanyBidView;

  protected override readonly follows = [EventName.VQ_AC_UPDATE];

  private cfgId = 0;
  private guid = "";
  /** None until it is first drawn: afterwards the price is the player's. */
  private curPrice: number | undefined;
  /**
   * The least bid at the time of opening. Finding the price still on it tells that the player has
   * not set another.
   */
  private openingPrice = 0;
  private price!: PriceField;

  override onAwake(): void {
    const { ui } = this;
    this.price = new PriceField(ui.m_stepper, this, {
      // Whoever has been passed is a tap away from the next bid that counts.
      step: (price, steps) =>
        Math.max(Settings.getPrice(price, steps), steps > 0 && this.lot ? leastBid(this.lot) : 0),
      // The field may go below the least bid, so both bid and setHeart have to check the price.
      least: () => 1,
      // Without a lot, or without a final price in its terms, there is no upper limit.
      most: () => (this.lot && termsOf(this.lot.ag)?.final_price) ?? Infinity,
      onChanged: () => {
        // Until the first draw has set a price, changes of the field are not taken for the
        // player's.
        if (this.curPrice !== undefined) this.curPrice = this.price.value;
        this.showHeart();
      },
    });
    const icon = ItemMgr.getItemIcon(Settings.auction_currency ?? "");
    ui.m_startIcon.url = ui.m_leastIcon.url = icon;
    this.price.showCurrency(Settings.auction_currency);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    offer(this, ui.m_btn_bid, this.whyNot, this.bid);
    ui.m_btn_heart.onClick(this, this.setHeart);
  }

  /** Without arguments it has nothing to show. */
  override onEnable(args?: [type: number, cfgId: number, guid: string]): void {
    if (!args) return;
    [, this.cfgId, this.guid] = args;
    // The window can be opened again for another lot; this makes the next redraw start afresh.
    this.curPrice = undefined;
    timer.loop(1000, this, this.showTime);
    this.redraw();
  }

  /** A login brings the lots that the player follows; those of the page come when they are asked for. */
  private get lot(): AuctionData | null {
    const { acCurrShowACArr, acMyFollowACArr } = DataCenter;
    return (
      DataCenter.getAC(acMyFollowACArr, this.guid) ?? DataCenter.getAC(acCurrShowACArr, this.guid)
    );
  }

  protected override redraw(): void {
    const { ui, lot } = this;
    if (!lot) return this.close();
    if (this.curPrice === undefined) {
      // Set before the field is, so that the price counts as known from here on.
      this.curPrice = this.openingPrice = leastBid(lot);
      this.price.set(this.curPrice);
      showGoods(ui.m_item, lot.ag);
      ui.m_name.text = ItemMgr.getItemName(this.cfgId);
      ui.m_time.visible = false;
    }
    ui.m_start.text = String(lot.buyNum);
    // Follows the current bids, and may thus rise above the price in the field.
    ui.m_least.text = String(leastBid(lot));
    this.showHeart();
    this.showTime();
  }

  /** A noted price is taken back, unless another one has been set. */
  private get forgets(): boolean {
    const heart = this.lot?.heartNum ?? 0;
    // With 500 noted and an opening price of 120, the button takes the note back at 120 or at 500,
    // while 300 replaces it. Without a note it is always false.
    return heart > 0 && [heart, this.openingPrice].includes(this.price.value);
  }

  private showHeart(): void {
    const { ui, lot } = this;
    const heart = lot?.heartNum ?? 0;
    ui.m_heart.text = heart > 0 ? `记下的心理价：${heart}` : "到了心理价，账本会告诉你";
    ui.m_btn_heart.title = this.forgets ? "不惦记了" : "记心理价";
  }

  private showTime(): void {
    const { lot } = this;
    // A missing lot counts as -1 and closes the window; at exactly 0 it stays open until the next
    // tick.
    const left = lot ? lot.eT - ServerTime.serverTime : -1;
    if (left < 0) return this.close();
    this.ui.m_info.text = `还有${DateUtil.timeCountDown1(left)}`;
  }

  private whyNot(): string | undefined {
    const { lot } = this;
    if (!lot) return undefined;
    const least = leastBid(lot);
    const reason = whyNoBid(lot.username, DC.selfVo.username);
    // A reason that lies in the bidder comes first, and only then a price that is too low.
    return reason ?? (this.price.value < least ? `至少出${least}` : undefined);
  }

  private bid(): void {
    const { lot, guid } = this;
    const price = this.price.value;
    if (!lot) return;
    // Nothing is sent unless the player can pay the whole price in the auction currency.
    if (DC.chkItemCostEnough([[Settings.auction_currency ?? "", price]]))
      ask(DC, eCmdType.ac_auction, { value: [price], strvalue: [guid], about: guid });
  }

  private setHeart(): void {
    const { lot, guid } = this;
    if (!lot) return;
    // 0 is the request to drop the note, which is why the check below lets it pass.
    const price = this.forgets ? 0 : this.price.value;
    // The least bid may have risen since the window opened, so it is worked out anew here.
    if (price > 0 && price < leastBid(lot))
      return FloatEffect.upItems(`现在至少要${leastBid(lot)}了`);
    ask(DC, eCmdType.ac_setHeart, { value: [price], strvalue: [guid] });
  }
}
