/*
 * Lets the player pick a price on a stepper and either send it as a bid or have it noted for the
 * stone. The window holds only the stone's id and looks the stone up in the shared auction data on
 * each read, so a list replaced by the net is picked up by itself. From onEnable on, refresh runs
 * once a second and on each auction update. It redraws the texts, lifts a price that has become
 * too low, and closes the window once the stone is gone or sold.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import type { Plain } from "../../../message/json";
import type { GambleAuctionData } from "../../../message/vq/gambleStone";
import { UI_VQGambleStoneAuctionBidView } from "../../../res/ui/VQGambleStoneAuction";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQGambleAuctionSettingTbl, VQGambleStoneAuctionTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { PriceField } from "../VQAuctionCompany/steppers";
import { STAKE } from "./rules";
import { leastBid, whyNoStoneBid, whySold } from "./rules/bids";
import { VQGambleStoneAuctionData } from "./VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "./VQGambleStoneAuctionNet";

/** A refusal says nothing: what has changed meanwhile has come already, and shows. */
interface Bid {
  /**
   * With ga_setHeart a price of 0 takes the noted price back.
   */
  value: [price: number];
  strvalue: [stoneId: string];
  quiet: true;
}

/** Bids for a stone, or notes the price at which the player wants to be told. */
export class VQGambleStoneAuctionBidView extends FUIBase<UI_VQGambleStoneAuctionBidView> {
  static override ui = UI_VQGambleStoneAuctionBidView;

  private stoneId = "";
  private price!: PriceField;

  private get stone(): Plain<GambleAuctionData> | undefined {
    return VQGambleStoneAuctionData.ins.find(this.stoneId);
  }

  private get row(): VQGambleStoneAuctionTbl {
    return VQGambleStoneAuctionTbl.getCfg(this.stone?.gsaId ?? 0)!;
  }

  override onAwake(): void {
    const { ui } = this;
    this.price = new PriceField(ui.m_stepper, this, {
      step: (price, steps) => VQGambleAuctionSettingTbl.getPrice(price, steps),
      // The stepper itself allows anything from 1. The least that counts for a bid moves with the
      // others' bids, so refresh and bid compare against it afresh.
      least: () => 1,
      // A function, because the row depends on the stone, and no stone is known yet when onAwake
      // runs.
      most: () => this.row.max_price,
      onChanged: () => this.showHeart(),
    });
    this.price.showCurrency(STAKE);
    ui.m_coin.url = ItemMgr.getItemIcon(STAKE);
    offer(this, ui.m_btn_bid, this.whyNoBid, this.bid);
    ui.m_btn_heart.onClick(this, this.setHeart);
  }

  override onEnable(stoneId: string): void {
    // Must come before stone and row are read, since both look the stone up by this id.
    this.stoneId = stoneId;
    const { ui, stone } = this;
    if (!stone) return this.close();
    const { stone_name, desc, predict_value, tips_open } = this.row;
    ui.m_icon.url = this.row.getIcon();
    ui.m_name.text = stone_name;
    ui.m_desc.text = desc;
    ui.m_tips.text = tips_open;
    ui.m_guess.setVars({ low: predict_value[0], high: predict_value[1] });
    this.price.set(leastBid(stone, this.row));
    E.ins.on(EventName.VQ_GAMBLE_STONE_AUCTION_UPDATE, this, this.refresh);
    // The hammer's news may come a moment before this clock has reached it.
    timer.loop(1000, this, this.refresh);
    this.refresh();
  }

  /** A bid that others have passed meanwhile rises to the least that counts. */
  private refresh(): void {
    const { ui, stone } = this;
    if (!stone || whySold(stone, ServerTime.serverTime)) return this.close();
    const least = leastBid(stone, this.row);
    const isOwn = stone.username === DC.selfVo.username;
    if (this.price.value < least) this.price.set(least);
    ui.m_nowWord.text = stone.username ? "现价" : "起拍价";
    // With a buyNum of 0 and a firstprice of 100 this shows 100; with a buyNum of 150 it shows
    // 150.
    ui.m_now.text = String(Math.max(stone.buyNum, this.row.firstprice));
    ui.m_leader.text = isOwn ? "你领先" : stone.nickname && `${stone.nickname}领先`;
    ui.m_hint.text =
      stone.heartNum > 0 ? `记下的心理价：${stone.heartNum}` : `至少出${least}，被人超过就退给你`;
    this.showHeart();
  }

  /** A noted price is taken back, unless another one has been set. */
  private get forgets(): boolean {
    const { stone, row } = this;
    if (!stone?.heartNum) return false;
    // With 500 noted and a least bid of 300, the button withdraws the note at 500 and at 300,
    // where the stepper starts, but notes 400 when the stepper stands there.
    return [stone.heartNum, leastBid(stone, row)].includes(this.price.value);
  }

  private showHeart(): void {
    this.ui.m_btn_heart.title = this.forgets ? "不惦记了" : "记心理价";
  }

  private whyNoBid(): string | undefined {
    const { auctionList } = VQGambleStoneAuctionData.ins;
    return whyNoStoneBid(this.stone?.username ?? "", DC.selfVo.username, auctionList);
  }

  private bid(): void {
    const { stone } = this;
    if (!stone) return;
    // Kept for the reply: refresh may move the stepper while the request is under way, and the
    // callback has to judge the price that was sent.
    const price = this.price.value;
    const least = leastBid(stone, this.row);
    if (price < least) return FloatEffect.upItems(`至少出${least}`);
    if (!DC.chkItemCostEnough([[STAKE, price]])) return;
    const request: Bid = { value: [price], strvalue: [this.stoneId], quiet: true };
    VQGambleStoneAuctionNet.ins.send(this, eCmdType.ga_auction, { ...request, alone: true }, () => {
      // The top price has won, which its record tells.
      if (price < this.row.max_price) FloatEffect.upItems("举牌成功，现在你领先");
      this.close();
    });
  }

  private setHeart(): void {
    // Read before sending, because the reply can change heartNum and with it what forgets answers.
    // The window stays open afterwards, unlike after a bid.
    const price = this.forgets ? 0 : this.price.value;
    const request: Bid = { value: [price], strvalue: [this.stoneId], quiet: true };
    VQGambleStoneAuctionNet.ins.send(this, eCmdType.ga_setHeart, request, () => {
      FloatEffect.upItems(price > 0 ? "记下了，到价会告诉你" : "那就当没想过");
      this.refresh();
    });
  }
}
