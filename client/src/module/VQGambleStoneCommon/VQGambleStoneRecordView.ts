/*
 * Fills three tabs: possible rewards, recent gambles, and the player's own auction records.
 * Opening sets the mode first, then draws all tabs, then picks the tab to start on, because each
 * step reads what the one before has set. Data events redraw single lists, and a one-second timer
 * drops rows that have grown too old. Every redraw of gambles or trades ends in showEmpty, which
 * also reports finished records as read while the trades tab is open. Claiming, deleting and
 * reading are sent to the auction's net by record guid.
 */
import { timer } from "../../../../engine";
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import { TradeRecordAction } from "../../../message/enums";
import type { cEmail } from "../../../message/vq/auctionData";
import type { GambleStoneResultData } from "../../../message/vq/gambleStone";
import { UI_VQGambleStoneRecordView } from "../../../res/ui/VQGambleStoneAuction";
import { afterAnswers, isAsking } from "../../manager/ask";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import {
  VQGambleAuctionrewardshowTbl,
  VQGambleAuctionTbl,
  VQGambleJadeTbl,
  VQGambleStoneAuctionTbl,
  VQGambleStoneRewardShowTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { wordsOf } from "../VQAuctionCompany/records";
import { VQGambleStoneData } from "../VQGambleStone/VQGambleStoneData";
import { isGain } from "../VQGambleStone/rules";
import { VQGambleStoneNet } from "../VQGambleStone/VQGambleStoneNet";
import {
  isFinished,
  isNews,
  stoneOf,
  VQGambleStoneAuctionData,
} from "../VQGambleStoneAuction/VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "../VQGambleStoneAuction/VQGambleStoneAuctionNet";
import { sentText } from "../VQMail/VQMailItem";
import { opensCard } from "../VQOtherPlayer/playerHead";

/** The sale whose records are shown. */
export enum RecordMode {
  /**
   * The values double as page indexes of the controller m_c2.
   */
  Gamble = 0,
  Auction = 1,
}

/**
 * The values are page indexes of m_c1; showEmpty casts the selected index straight to this type.
 */
enum Tab {
  Rewards = 0,
  Gambles = 1,
  Trades = 2,
}

/** What may be in the stones, who has won and lost by them, and the player's own affairs at the auction. */
export class VQGambleStoneRecordView extends FUIBase<UI_VQGambleStoneRecordView> {
  static override ui = UI_VQGambleStoneRecordView;

  /**
   * Read afresh on each use, so the lists follow its current setting and mailMap.
   */
  private readonly auction = VQGambleStoneAuctionData.ins;
  private gambles: GambleStoneResultData[] = [];
  private trades: cEmail[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.showEmpty);
    ui.m_btn_delete.onClick(this, this.deleteFinished);
    ui.m_btn_receive.onClick(this, this.receive);
  }

  override onEnable(mode = RecordMode.Gamble): void {
    const { ui } = this;
    // Must come before redraw, because showTrades reads the mode back from this controller.
    ui.m_c2.selectedIndex = mode;
    ui.m_tab_trade.visible = mode === RecordMode.Auction;
    E.ins
      .on(EventName.VQ_GAMBLE_STONE_DATA_CHANGED, this, this.showRewards) // each day has its own
      .on(EventName.VQ_GAMBLE_STONE_RESULT_DATA_CHANGED, this, this.showGambles)
      .on(EventName.VQ_GAMBLE_STONE_AUCTION_HISTORY, this, this.showTrades);
    this.redraw();
    // Needs the trades that redraw has just gathered. The mode is tested too, as in gamble mode
    // showTrades leaves the array as it was.
    const isDue = mode === RecordMode.Auction && this.trades.some(isNews);
    ui.m_c1.selectedIndex = isDue ? Tab.Trades : Tab.Rewards;
    // The calls made within redraw judged the tab that was selected before; this one judges the
    // tab just chosen.
    this.showEmpty();
    timer.loop(1000, this, this.dropExpired);
    this.inquire();
  }

  protected override inquire(): void {
    VQGambleStoneNet.ins.send(eCmdType.gambleStone5, {});
  }

  protected override redraw(): void {
    this.showRewards();
    this.showGambles();
    this.showTrades();
  }

  private showRewards(): void {
    // Whether the auction has a setting picks the tables here, not the mode the view was opened
    // in. The set number falls back from the auction to the gamble sale, and then to 1.
    const isAuction = this.auction.setting !== undefined;
    const setId = this.auction.setting?.setId ?? VQGambleStoneData.ins.setting?.setId ?? 1;
    const rows = isAuction
      ? VQGambleAuctionrewardshowTbl.getArrBySetId(setId)
      : VQGambleStoneRewardShowTbl.getArrBySetId(setId);
    const jades = isAuction ? VQGambleAuctionTbl : VQGambleJadeTbl;
    // Rows whose id has no entry in the jade table are left out, since the cell takes its icon
    // from there.
    const shown = rows.filter(({ id }) => jades.getCfg(id)).toSorted((a, b) => a.order - b.order);
    this.ui.m_list_reward.setData(shown, ({ id, name, priceinterval: [low, high] }, cell) => {
      cell.m_icon.url = jades.getIcon(id);
      cell.m_name.text = name;
      cell.m_coin.url = ItemMgr.getItemIcon("GOLD");
      // Equal bounds show as one number: 500 and 500 give 500, while 500 and 900 give 500~900.
      cell.m_price.text = low === high ? String(low) : `${low}~${high}`;
    });
  }

  /**
   * The auction's mail_delet is the lifetime for both gambles and trades. The end is exclusive:
   * with since 1000 and a lifetime of 300, a row is listed at 1299 and gone at 1300.
   */
  private isListed(since: number): boolean {
    return ServerTime.serverTime < since + this.auction.settingCfg.mail_delet;
  }

  private showGambles(): void {
    // Age is judged by timeStamp, whereas the date and time in the cell come from eT, scaled by
    // 1000.
    this.gambles = VQGambleStoneData.ins.resultArr.filter(({ timeStamp }) =>
      this.isListed(timeStamp),
    );
    this.ui.m_list_gamble.setData(this.gambles, (one, cell) => {
      const { nickname, username, headIcon, cLv, curTitle, buyNum, jiazhi, gjId, name, eT } = one;
      cell.m_head.setOtherHead(headIcon, cLv, 0, curTitle);
      opensCard(cell, username);
      cell.m_nickname.text = nickname;
      cell.m_stone.text = name;
      cell.m_date.text = DateUtil.getYTD_hms(eT * 1000, "y-t-d");
      cell.m_time.text = DateUtil.getHM(eT * 1000);
      cell.m_bought.setVars({ n: buyNum });
      cell.m_value.text = String(jiazhi);
      cell.m_icon.url = VQGambleJadeTbl.getIcon(gjId);
      cell.m_c1.selectedIndex = Number(isGain(one));
    });
    this.showEmpty();
  }

  private showTrades(): void {
    const { ui } = this;
    // In gamble mode the trades tab is hidden, so neither the list nor its buttons are worked out.
    if (ui.m_c2.selectedIndex !== Number(RecordMode.Auction)) return;
    this.trades = Object.values(this.auction.mailMap)
      .filter(({ timestamp }) => this.isListed(timestamp))
      .toSorted((a, b) => b.timestamp - a.timestamp);
    // The buttons reflect the listed records: receive lights up for unclaimed money, delete for
    // anything finished.
    const isDue = this.trades.some(isMoneyDue);
    ui.m_btn_receive.grayed = !isDue;
    ui.m_btn_receive.m_red.visible = isDue;
    ui.m_btn_delete.grayed = !this.trades.some(isFinished);
    ui.m_list_trade.setData(this.trades, (record, cell) => {
      const { title, text } = wordsOf(record);
      const stone = stoneOf(record);
      const isDone = isFinished(record);
      const row = VQGambleStoneAuctionTbl.getCfg(stone?.gsaId ?? 0);
      // A record without a stone, or whose stone has no row, shows the gold coin instead.
      cell.m_icon.url = row?.getIcon() ?? ItemMgr.getItemIcon("GOLD");
      cell.m_title.text = title;
      // The hammer price needs both the stone and its row for the name; otherwise the record's own
      // text stands. A buyNum of 500 ends the line in 落槌500玉币.
      cell.m_text.text = stone && row ? `${row.stone_name}，落槌${stone.buyNum}玉币` : text;
      cell.m_time.text = sentText(record.timestamp);
      cell.m_rewards.show(ItemMgr.getItemArr(fromJson(record.rewardStr), true), {
        claimed: isDone,
      });
      // Page 1 is for a stone still to be cut; once finished, it falls back to page 0 like money.
      cell.m_kind.selectedIndex = Number(stone !== undefined && !isDone);
      cell.m_red.visible = !isDone;
      cell.m_state.selectedPage = isDone ? "done" : "due";
      cell.setClick(() => this.openRecord(record));
    });
    this.showEmpty();
  }

  /**
   * Runs on a change of tab as well as after new data, so the empty notice always matches the tab
   * in view. The rewards tab never counts as empty.
   */
  private showEmpty(): void {
    const { ui } = this;
    const isEmpty = {
      [Tab.Rewards]: false,
      [Tab.Gambles]: this.gambles.length === 0,
      [Tab.Trades]: this.trades.length === 0,
    }[ui.m_c1.selectedIndex as Tab];
    ui.m_isEmpty.selectedIndex = Number(isEmpty);
    if (ui.m_c1.selectedIndex === Number(Tab.Trades)) this.noteRead();
  }

  /** What has nothing to take has been read in the list. */
  private noteRead(): void {
    // Records that still have something due are left unread, even though the player sees them in
    // the list.
    const told = this.trades.filter((one) => !one.isRead && isFinished(one));
    // showEmpty comes here on each redraw of the open tab; without this return, each one would
    // send a request with an empty list.
    if (told.length === 0) return;
    VQGambleStoneAuctionNet.ins.send(this, eCmdType.ga_history, {
      value: [TradeRecordAction.Read],
      strvalue: [toJson(told.map(({ emailGuid }) => emailGuid))],
      quiet: true,
    });
  }

  /**
   * Checks every second but redraws a list only when one of its rows has expired, so the cells are
   * otherwise left alone.
   */
  private dropExpired(): void {
    if (this.gambles.some(({ timeStamp }) => !this.isListed(timeStamp))) this.showGambles();
    if (this.trades.some(({ timestamp }) => !this.isListed(timestamp))) this.showTrades();
  }

  private openRecord(record: cEmail): void {
    // Each row has a click handler, finished ones included, so they are turned away here.
    if (isFinished(record)) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneMailView, {
      args: record,
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  private deleteFinished(): void {
    if (!this.sendDelete()) FloatEffect.upItems("没有可删的记录");
  }

  /** False when there is none to delete. */
  private sendDelete(): boolean {
    // What he has just claimed can go too.
    if (isAsking(VQGambleStoneAuctionNet.ins, eCmdType.ga_history)) {
      // The ids are gathered on the later run, when the pending answers have updated the records.
      // True only says that the tap is being dealt with, which keeps the message about nothing to
      // delete from showing.
      afterAnswers(this, this.sendDelete);
      return true;
    }
    const ids = this.idsOf(isFinished);
    if (ids.length === 0) return false;
    VQGambleStoneAuctionNet.ins.send(this, eCmdType.ga_history, {
      value: [TradeRecordAction.Delete],
      strvalue: [toJson(ids)],
    });
    return true;
  }

  private receive(): void {
    // Stones are left out, as they have to be cut one at a time through their own window.
    const ids = this.idsOf(isMoneyDue);
    if (ids.length === 0) return FloatEffect.upItems("没有可领的东西");
    VQGambleStoneAuctionNet.ins.claim(ids);
  }

  /**
   * Goes through the whole mailMap rather than the listed trades, so records too old for the list
   * are included.
   */
  private idsOf(isMeant: (record: cEmail) => boolean): string[] {
    return Object.values(this.auction.mailMap)
      .filter(isMeant)
      .map(({ emailGuid }) => emailGuid);
  }
}

/**
 * An unfinished record counts as money as soon as it carries no stone.
 */
const isMoneyDue = (record: cEmail): boolean => !isFinished(record) && !stoneOf(record);
