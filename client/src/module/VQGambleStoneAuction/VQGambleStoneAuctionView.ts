/*
 * Runs the auction's yard, where one stone at a time lies on the table above a row of all of them.
 * The net's events lead to onStones, which updates prices in place or, if the set of stones or the
 * end of the auction has changed, rebuilds everything through _refresh. One-second loops turn the
 * stones, the auctioneer's lines and the closing countdown. Choosing another player's opened stone
 * starts a separate replay of its cut, with its own timers, skeleton and chat lines, and
 * endWatching has to clear all of these before the table is shown again.
 */
import { Skeleton, timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { CustomKey, StoneTalkAction } from "../../../message/enums";
import type { Plain } from "../../../message/json";
import type { cEmail } from "../../../message/vq/auctionData";
import type { GambleAuctionData } from "../../../message/vq/gambleStone";
import {
  type AuctionItem,
  UI_VQGambleStoneAuctionView,
} from "../../../res/ui/VQGambleStoneAuction";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { ViewMusic } from "../../manager/ViewMusic";
import { VQGambleAuctionTbl, VQGambleStoneAuctionTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import { showRules } from "../Tips/showRules";
import { stoneNumber } from "../VQGambleStone/rules";
import { drawSigns, HIT_MS } from "../VQGambleStoneCommon/CuttingTable";
import { teachOnce } from "../VQGambleStoneCommon/firstVisit";
import { HALL_MUSIC } from "../VQGambleStoneCommon/hallMusic";
import { StoneChatBar, type WayOut } from "../VQGambleStoneCommon/StoneChatBar";
import { knockStep, playKnock, STONE_SKELETON, swapSlots } from "../VQGambleStoneCommon/stoneKnock";
import { openCrowd } from "../VQGambleStoneCommon/openCrowd";
import type { VQGambleStoneBarrageView } from "../VQGambleStoneCommon/VQGambleStoneBarrageView";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { opensCard, showPlayerHead } from "../VQOtherPlayer/playerHead";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { auctionPictures } from "./auctionPictures";
import { STAKE } from "./rules";
import { whySold } from "./rules/bids";
import { isFinished, stoneOf, VQGambleStoneAuctionData } from "./VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "./VQGambleStoneAuctionNet";

/**
 * The numbers are the page indexes of the UI controller m_c1, so their values must match its
 * pages.
 */
export enum GambleAuctionViewStage {
  Closed = 0,
  Auction = 1,
  FakeGambleStone = 2,
}

type Stone = Plain<GambleAuctionData>;

/**
 * The data half is exchanged when a new list arrives, while the entry and its configuration stay.
 */
interface Entry {
  stoneCfg: VQGambleStoneAuctionTbl;
  data: Stone;
}

const TUTORIAL = 202;
/** `VQDescribe.id` */
const RULES = 3701;
const LINE_MS = 1000;
/** A stone that the player has chosen stays so much longer. */
const CHOSEN_SECONDS = 30;
const { Closed, Auction, FakeGambleStone } = GambleAuctionViewStage;

/** The yard of the auction: the stones take turns on the table, and may be watched while they are cut. */
export class VQGambleStoneAuctionView extends FUIBase<UI_VQGambleStoneAuctionView> {
  static override ui = UI_VQGambleStoneAuctionView;

  _dataArr: Entry[] = [];
  /**
   * Compared with stoneNumber of the data, not with the position in _dataArr.
   */
  _stoneIndex = 0;
  _dialogIndex = 0;
  _curStoneCfg: VQGambleStoneAuctionTbl | undefined;
  /**
   * Server time in seconds at which the stone on the table began its turn. It lies in the future
   * when the player has chosen the stone himself.
   */
  _lastTime = 0;
  _lastDialogTime = 0;
  _showDuration = 0;
  /** The stone whose cutting is watched. */
  _watchItem: { data: Stone } | undefined;
  /** All its knocks are done by then. */
  _eT = 0;
  /**
   * How many blows of the watched cut have fallen, and so how many of its signs may be shown.
   */
  _knockCount = 0;
  _sk: Skeleton | undefined;

  private readonly auction = VQGambleStoneAuctionData.ins;
  private readonly chat = new StoneChatBar();
  private readonly music = new ViewMusic(this, HALL_MUSIC);
  private crowd: VQGambleStoneBarrageView | undefined;
  /**
   * The very functions handed to the timer, kept so that endWatching can cancel those that have
   * not run.
   */
  private linesToCome: (() => unknown)[] = [];
  private shownPrice = 0;

  /**
   * The UI controller is the only place where the stage is kept.
   */
  private get stage(): GambleAuctionViewStage {
    return this.ui.m_c1.selectedIndex;
  }

  private get current(): Entry | undefined {
    return this._dataArr.find(({ data }) => stoneNumber(data) === this._stoneIndex);
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_btn_record.m_red, VQReddotConst.gambleStoneAuction);
    ui.m_coin.url = ItemMgr.getItemIcon(STAKE);
    // Who watches a stone goes back to the table first.
    ui.m_btn_back.onClick(this, () =>
      this.stage === FakeGambleStone ? this._changeStage(Auction) : this.onClosePanel(),
    );
    ui.m_btn_leave.onClick(this, () => this._changeStage(Auction));
    ui.m_btn_record.onClick(this, () => this.openRecords());
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    this.chat.wrap(ui.m_chat);
    // Fetched before wayOut is replaced; read inside the new function, it would be that function
    // itself.
    const toAll = this.chat.wayOut;
    this.chat.wayOut = () => this.toWatchers() ?? toAll();
  }

  override onEnable(): void {
    this._showDuration = this.auction.settingCfg.show_time;
    E.ins
      .on(EventName.VQ_GAMBLE_STONE_AUCTION_UPDATE, this, this.onStones)
      .on(EventName.VQ_GAMBLE_STONE_AUCTION_FOCUS, this, this.onStones)
      .on(EventName.VQ_GAMBLE_STONE_AUCTION_HISTORY, this, this.showList)
      .on(EventName.VQ_GAMBLE_STONE_AUCTION_CHAT, this, this._onChatListUpdate);
    this.chat.enable();
    this.music.start();
    // One that the hall has left open lies below this window.
    FGUIManager.ins.closePanel(UINameConst.VQGambleStoneBarrageView.uiName);
    // The crowd is handed over by callback, so seatGuests does nothing until it is there and is
    // called again here.
    openCrowd(this, (crowd) => {
      this.crowd = crowd;
      this.seatGuests();
    });
    // Draws what is already known at once; the reply to inquire then comes in through onStones.
    this._refresh();
    this.inquire();
    teachOnce(CustomKey.VQGambleAuctionTutorials, TUTORIAL);
  }

  override onDisable(): void {
    this.music.stop();
    this.chat.disable();
    this.crowd = undefined;
    this._watchItem = undefined;
    FGUIManager.ins.closePanel(UINameConst.VQGambleStoneBarrageView.uiName);
  }

  protected override redraw(): void {
    this._refresh();
  }

  /** Everything from the data, and the turns from the start. */
  _refresh(): void {
    const { ui, auction } = this;
    // _refresh is called again while these loops run, and only those that suit the new state are
    // started below.
    timer.clear(this, this.turnStones);
    timer.clear(this, this.turnDialog);
    timer.clear(this, this.showCountDown);
    this.seatGuests();
    ui.m_c2.selectedIndex = Number(auction.setting?.crossServer ?? false);
    // A stone without a configuration row is left out, so _dataArr can be shorter than the
    // auction's list.
    this._dataArr = auction.auctionList.flatMap((stone) => {
      const stoneCfg = VQGambleStoneAuctionTbl.getCfg(stone.gsaId);
      return stoneCfg ? [{ stoneCfg, data: stone }] : [];
    });
    this.showList();
    if (this._dataArr.length === 0) return this.showClosed();
    // Only the closed page is left here; a cut that is being watched goes on through a refresh.
    if (this.stage === Closed) ui.m_c1.selectedIndex = Auction;
    this._lastTime = this._lastDialogTime = ServerTime.serverTime;
    // Comes before drawDialog, because it sets _curStoneCfg, from which the spoken line is taken.
    if (this.stage === Auction) this.drawStone();
    timer.loop(1000, this, this.turnStones);
    // Either the countdown or the dialog runs, never both. onStones relies on that when it asks
    // whether turnDialog has a timer.
    if (auction.isEnd) {
      timer.loop(1000, this, this.showCountDown);
      this.showCountDown();
    } else {
      this.drawDialog();
      timer.loop(1000, this, this.turnDialog);
    }
  }

  _changeStage(stage: GambleAuctionViewStage): void {
    const { ui, _watchItem: watched } = this;
    ui.m_c1.selectedIndex = stage;
    // Also taken when the watching stage is asked for with no stone to watch.
    if (stage !== FakeGambleStone || !watched) return this.endWatching();
    const { username, headIcon, cLv, curTitle, nickname, stoneId } = watched.data;
    if (username === DC.selfVo.username) ui.m_head.showSelfHeadIcon(true);
    else ui.m_head.setOtherHead(headIcon, cLv, 0, curTitle);
    opensCard(ui.m_head, username);
    ui.m_nickname.text = nickname;
    // The answer arrives as a chat event and reaches _onChatListUpdate.
    VQGambleStoneAuctionNet.ins.send(this, eCmdType.ga_chatList, {
      value: [StoneTalkAction.Read],
      strvalue: [stoneId],
    });
  }

  _onChatListUpdate(
    kind: StoneTalkAction,
    stoneId: string,
    lines: readonly { nickname: string; str: string }[],
  ): void {
    // Drops lines about other stones, and a late answer after the watching has ended, when
    // _watchItem is undefined.
    if (this._watchItem?.data.stoneId !== stoneId) return;
    const shown =
      kind === StoneTalkAction.Read
        ? this.auction.getRandomChatArr(stoneId)
        : lines.map(({ nickname: nickName, str: content }) => ({ nickName, content }));
    const later = shown.map((line) => () => this.crowd?.players.createBarrage(line));
    this.linesToCome.push(...later);
    // Three lines appear after 0, 1000 and 2000 milliseconds.
    later.forEach((show, at) => timer.once(at * LINE_MS, this, show));
  }

  /** Whoever asks takes his place in the yard. */
  protected override inquire(): void {
    VQGambleStoneAuctionNet.ins.send(this, eCmdType.ga_update, {});
  }

  private seatGuests(): void {
    this.crowd?.players._onGetPlayers(this.auction.guests);
  }

  /** A bid changes a price; another set of stones, or the last hammer, begins everything anew. */
  private onStones(): void {
    const ids = this._dataArr.map(({ data }) => data.stoneId).join();
    const isSame = this.auction.auctionList.map(({ stoneId }) => stoneId).join() === ids;
    // turnDialog has a timer just while stones are shown and the auction was still running at the
    // last refresh. Both true means that the last hammer has fallen since; both false means that
    // the view shows an ended or closed auction though the data does not say it has ended. Either
    // way the view must be rebuilt.
    const hasEnded = this.auction.isEnd === timer.has(this, this.turnDialog);
    if (!isSame || hasEnded) return this._refresh();
    // An update replaces the objects in the list, so each entry takes the new one with its id.
    for (const entry of this._dataArr)
      entry.data = this.auction.find(entry.data.stoneId) ?? entry.data;
    this.seatGuests();
    this.showList();
    if (this.stage === Auction) this.drawStone();
  }

  private showClosed(): void {
    const { ui } = this;
    this.endWatching();
    ui.m_c1.selectedIndex = Closed;
    ui.m_ctr_dialog.selectedPage = "silent";
    ui.m_next.until(this.auction.nextOpening, {
      ended: "石头还在路上",
      onEnd: () => this.inquire(),
    });
  }

  private turnStones(): void {
    // The turns rest while a cut is watched; endWatching then gives the stone on the table a full
    // turn.
    if (this.stage !== Auction) return;
    const now = ServerTime.serverTime;
    if (now - this._lastTime < this._showDuration) return;
    this._lastTime = now;
    // With four stones, 3 is followed by 0.
    this._stoneIndex = (this._stoneIndex + 1) % this._dataArr.length;
    this.drawStone();
    this.showList(); // one may have gone under the hammer since
  }

  /** Nothing changes while no stone has the number. */
  private drawStone(): void {
    const { ui, current } = this;
    if (!current) return;
    const { stoneCfg, data } = current;
    // Has to be worked out before the row and the picture are overwritten below. A new one plays
    // m_t0; otherwise m_t1 plays only if the price has risen, so a plain redraw stays still.
    const isNew = ui.m_icon.url !== stoneCfg.getIcon() || this._curStoneCfg !== stoneCfg;
    this._curStoneCfg = stoneCfg;
    ui.m_icon.url = stoneCfg.getIcon();
    ui.m_name.text = `${stoneCfg.stone_name} ${stoneNumber(data) + 1}号`;
    const price = Math.max(data.buyNum, stoneCfg.firstprice);
    ui.m_price.text = String(price);
    if (isNew) ui.m_t0.play();
    else if (price > this.shownPrice) ui.m_t1.play();
    this.shownPrice = price;
    ui.m_leader.visible = data.username !== "";
    showPlayerHead(ui.m_head, data);
    ui.m_nickname.text = data.nickname;
    this.showButton(data);
    ui.m_time.until(data.eT, {
      ended: data.username ? "已落槌" : "没人要，它自己回去了",
      // The state depends on the clock as well as the data, so button and list are redrawn at the
      // hammer even if no update comes.
      onEnd: () => {
        this.showButton(data);
        this.showList();
      },
    });
    this.showChosen();
  }

  /** Whoever has won the stone can cut it here. */
  private showButton(stone: Stone): void {
    const { m_btn_bid: button } = this.ui;
    button.title = isToCut(stone) ? "解石" : "出价";
    // The action is the same for both titles; openBid decides between cutting and bidding when it
    // is pressed.
    offer(this, button, this.whyNoBid, this.openBid);
  }

  private whyNoBid(): string | undefined {
    const stone = this.current?.data;
    // A stone the player has won is sold too, but there the button means cutting, so that reason
    // must not block it.
    return stone && !isToCut(stone) ? whySold(stone, ServerTime.serverTime) : undefined;
  }

  private turnDialog(): void {
    const { _curStoneCfg: row } = this;
    // _refresh stops this loop and starts the closing countdown in its place.
    if (this.auction.isEnd) return this._refresh();
    if (this.stage !== Auction || !row) return;
    const now = ServerTime.serverTime;
    if (now - this._lastDialogTime < row.dialogtime) return;
    this._lastDialogTime = now;
    this._dialogIndex = (this._dialogIndex + 1) % row.dialog.length;
    this.drawDialog();
  }

  private drawDialog(): void {
    const { ui } = this;
    ui.m_ctr_dialog.selectedPage = "speaks";
    // The index carries over from stone to stone and may lie beyond a shorter list of lines; the
    // text is then empty.
    ui.m_words.text = this._curStoneCfg?.dialog[this._dialogIndex] ?? "";
    ui.m_t2.play();
  }

  private showCountDown(): void {
    const { ui, auction } = this;
    const { countDown } = auction;
    ui.m_ctr_dialog.selectedPage = "ended";
    ui.m_afterEnd.title = `${DateUtil.getHMS_countdown(countDown)} 后收摊，石头可以慢慢看`;
    if (countDown <= 0) timer.clear(this, this.showCountDown);
  }

  // The row of stones.

  private showList(): void {
    this.ui.m_list.setData(this._dataArr, (entry, cell) => this.drawItem(entry, cell));
    // Comes after setData, because it marks the cells that the list now holds.
    this.showChosen();
  }

  private drawItem({ stoneCfg, data }: Entry, cell: AuctionItem): void {
    cell.m_icon.url = stoneCfg.getIcon();
    cell.m_no.title = String(stoneNumber(data) + 1);
    cell.m_coin.url = ItemMgr.getItemIcon(STAKE);
    cell.m_price.text = String(Math.max(data.buyNum, stoneCfg.firstprice));
    cell.m_wants.selectedIndex = Number(data.heartNum > 0);
    // The names returned by stateOf must be pages of this UI controller.
    cell.m_state.selectedPage = stateOf(data);
    cell.setClick(() => this.onItem(data));
  }

  private showChosen(): void {
    // A watched stone takes precedence over the one on the table. It is compared by id, since an
    // update may have replaced the object.
    const shown = this._watchItem?.data ?? this.current?.data;
    this.ui.m_list.cells.forEach((cell, at) => {
      const isShown = shown !== undefined && this._dataArr.at(at)?.data.stoneId === shown.stoneId;
      cell.m_shown.selectedIndex = Number(isShown);
    });
  }

  private onItem(stone: Stone): void {
    const isOwn = stone.username === DC.selfVo.username;
    // An opened stone is never put on the table: the player's own goes to the bench as a replay,
    // another's is watched in the yard.
    if (stone.signs.length > 0) return isOwn ? openBench(stone, true) : this.watch(stone);
    // Must precede the lines below, because ending the watching sets _lastTime to now and draws
    // the former stone.
    if (this.stage === FakeGambleStone) this._changeStage(Auction);
    this._stoneIndex = stoneNumber(stone);
    // With a _showDuration of 10, a stone chosen at second 100 gets a _lastTime of 130 and gives
    // way at 140 at the earliest.
    this._lastTime = ServerTime.serverTime + CHOSEN_SECONDS;
    this.drawStone();
    if (isToCut(stone)) this.cutOwn(stone.stoneId);
  }

  private cutOwn(stoneId: string): void {
    // The bench needs the trade record, not the stone, because knocks are sent with the record's
    // guid. Until an unfinished record for the stone is in the map, nothing opens.
    const record = Object.values(this.auction.mailMap).find(
      (one) => stoneOf(one)?.stoneId === stoneId && !isFinished(one),
    );
    if (record) openBench(record, false);
  }

  private openBid(): void {
    const { current } = this;
    if (!current) return;
    if (isToCut(current.data)) return this.cutOwn(current.data.stoneId);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneAuctionBidView, {
      args: current.data.stoneId,
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  private openRecords(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneRecordView, {
      args: 1,
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  /** Who watches a cut talks to those who do too. */
  private toWatchers(): WayOut | undefined {
    const watched = this._watchItem?.data;
    // Undefined makes the function set in onAwake fall back to the ordinary way out.
    if (!watched) return undefined;
    return (typed, _prefix, sent) =>
      VQGambleStoneAuctionNet.ins.send(
        this,
        eCmdType.ga_chatList,
        { value: [StoneTalkAction.Say], strvalue: [watched.stoneId, typed] },
        sent,
      );
  }

  // A cut that is watched: the signs are known, and come one after the other.

  private watch(stone: Stone): void {
    const { hitnumber } = this.auction.settingCfg;
    // Clears the timers, lines and skeleton of an earlier cut. It also empties _watchItem, so it
    // has to run before the new one is set.
    this.endWatching();
    this._watchItem = { data: stone };
    this._knockCount = 0;
    // With 5 knocks of 10 seconds each, the end lies 50 seconds ahead and the first blow is due
    // after 50 - 40 = 10.
    this._eT = ServerTime.serverTime + hitnumber * this.auction.autoKnockTime;
    this._sk = this.ui.m_sk.addChild(new Skeleton(STONE_SKELETON));
    swapSlots(this._sk, 1, this.pictures);
    this._sk.play(0, false);
    // Reads _watchItem, which must therefore be set; without it this call would end the watching
    // instead.
    this._changeStage(FakeGambleStone);
    this.drawWatched();
    timer.loop(1000, this, this.countKnock);
    this.countKnock();
  }

  /**
   * Looks at _watchItem when it is used, so one set of pictures serves each cut in turn. The zeros
   * only stand in while none is watched.
   */
  private readonly pictures = auctionPictures(() => this._watchItem?.data ?? { gsaId: 0, gaId: 0 });

  private countKnock(): void {
    const { hitnumber } = this.auction.settingCfg;
    // With 5 knocks of 10 seconds and 2 done, the next is due 20 seconds before _eT. If that
    // moment has passed, the result is held at 0 and the missed blows follow one another without a
    // wait.
    const left = Math.max(
      0,
      this._eT -
        ServerTime.serverTime -
        (hitnumber - this._knockCount - 1) * this.auction.autoKnockTime,
    );
    this.ui.m_knockTime.text = `${left}秒后下一下`;
    if (left > 0) return;
    timer.clear(this, this.countKnock);
    this._knockCount++;
    // knockWatched calls countKnock again, so the step is deferred to keep overdue blows from
    // nesting.
    timer.callLater(this, this.knockWatched);
  }

  private knockWatched(): void {
    const { hitnumber } = this.auction.settingCfg;
    if (!this._watchItem || !knockStep(this._knockCount)) return;
    playKnock(this._sk, this, this._knockCount, this.pictures);
    // The new sign and value wait for HIT_MS after the blow has started. The final return below
    // comes after this, so the last blow is drawn too.
    timer.once(HIT_MS, this, this.drawWatched);
    if (this._knockCount >= hitnumber) return void (this.ui.m_knockTime.text = "切完了");
    timer.loop(1000, this, this.countKnock);
    this.countKnock();
  }

  private drawWatched(): void {
    const { ui, _watchItem: watched, _knockCount: knocks } = this;
    if (!watched) return;
    const { gsaId, gaId, signs, jiazhiArr } = watched.data;
    const base = VQGambleAuctionTbl.getCfg(gaId)?.fundamentalvalue ?? 0;
    ui.m_name.text = `${VQGambleStoneAuctionTbl.getCfg(gsaId)?.stone_name ?? ""} 现在值`;
    // After three blows this is jiazhiArr[2]; before the first it is the fundamentalvalue.
    ui.m_price.text = String(knocks > 0 ? jiazhiArr[knocks - 1] : base);
    // Set again because drawStone hides it for a stone without a bidder.
    ui.m_leader.visible = true;
    this.showChosen();
    if (knocks > 0) ui.m_t1.play();
    // The last argument is the index of the newest sign, -1 before the first blow.
    drawSigns(ui.m_signs, signs.slice(0, knocks), signs.length, knocks - 1);
  }

  /**
   * Also called when nothing is being watched, so each step has to bear an empty state. The
   * deferred knock and the delayed drawing are cancelled too; either could otherwise fall into the
   * next cut.
   */
  private endWatching(): void {
    timer.clear(this, this.countKnock);
    timer.clear(this, this.knockWatched);
    timer.clear(this, this.drawWatched);
    for (const line of this.linesToCome) timer.clear(this, line);
    this.linesToCome = [];
    this._sk?.dispose();
    this._sk = this._watchItem = undefined;
    this._lastTime = ServerTime.serverTime;
    // The table and the watched cut share the name, price and head, so the stone on the table must
    // be drawn again.
    if (this._dataArr.length > 0) this.drawStone();
  }
}

function stateOf({ signs, eT, username, isBid }: Stone) {
  const isOwn = username === DC.selfVo.username;
  // The order decides. Signs count before the clock, and the clock before the owner: a stone the
  // player has won is "mine" until its first sign, then "open" like any other.
  if (signs.length > 0) return "open";
  // While bids are taken, "passed" means that isBid is set but someone else leads.
  if (eT > ServerTime.serverTime) return isOwn ? "leads" : isBid ? "passed" : "free";
  if (isOwn) return "mine";
  return username ? "sold" : "unsold";
}

const isToCut = (stone: Stone): boolean => stateOf(stone) === "mine";

/**
 * The pair in args is what onEnable of the bench unpacks: the subject first, then the watch mode.
 * To cut, the subject has to be a record; a bare stone suits watching only.
 */
function openBench(subject: cEmail | Stone, watchMode: boolean): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneAuctionOperateView, {
    args: [subject, watchMode],
    showAni: enumWindowAniType.Scale,
    destroyOther: false,
  });
}
