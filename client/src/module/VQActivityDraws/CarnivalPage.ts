/*
 * Paints a board of cards from the entries of the current round, sends the player's draws and
 * animates the cards they open. refreshView turns the activity data into cards, prices and the
 * state of the last prize, and ends in _checkReset, which asks for the next board once enough
 * cards are open. A click goes through drawCards, which checks, to send, which prices the draw
 * afresh; play then lights and turns the drawn cards, and turn ends the play. _isChangeAni and
 * _numlen link the request for a new board with the refresh that deals it.
 */
import { timer } from "../../../../engine";
import { ActivityDataKind, enumInvZ7Z8Str, enumStatus } from "../../../message/enums";
import type { CardCell, UI_VQActivityHuanLeShiKeView } from "../../../res/ui/VQActivityDraws";
import { DC } from "../../manager/DataCenter";
import type { ItemPair } from "../../tbl";
import type { PageEntry } from "../VQActivity/entries";
import { indexOfEntry, kindOfEntry } from "../VQActivity/rules";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { mergePairs } from "../item/rules";
import { askToConfirm } from "../Tips/askToConfirm";
import { DontShowWarnMgr, WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { DrawStagePage, LIGHT, type Lot } from "./DrawStagePage";
import { BOARD, drawsFor, drawsToLast, LAST_PRIZE } from "./rules/boards";
import { DrawAction, priceOfDraw } from "./rules";

/** The children of the board in their roles: see `tables/activities/README.md`. */
const CARDS_FROM = 101;
/**
 * The cells are the children named "101" to "112". Those without a prize in the round are hidden.
 */
const CARDS = 12;
/** A quality from which on a card is marked. */
const GREAT = 5;
const HOPS = 7;
/**
 * Also the gap between two cards that turn after one draw.
 */
const HOP_MS = 90;
const DEAL_GAP_MS = 40;
/** A request for a board may be lost with the line. */
const ASK_AGAIN_MS = 10_000;
const WARNING =
  "您已经可以领取最终大奖，请您注意领取。活动结束欢乐券将自动折成玉币，是否继续抽奖！";

/** A board of cards, one of which opens with each draw; behind the last waits a new board. */
export abstract class CarnivalPage extends DrawStagePage<UI_VQActivityHuanLeShiKeView> {
  /** Those opened when the board was last drawn; -1 before. */
  private _numlen = -1;
  /** A fresh board is on its way. */
  private _isChangeAni = false;

  /**
   * Holds the state of the whole activity: its count is the number of boards finished, cost the
   * prices, value the open cards that end a board, and value2 the number of boards.
   */
  private get _firstTbl(): PageEntry | undefined {
    return this.entriesOf().find(({ row }) => kindOfEntry(row.id) === BOARD);
  }

  private get last(): PageEntry | undefined {
    return this.entriesOf().find(({ row }) => kindOfEntry(row.id) === LAST_PRIZE);
  }

  /** The cards that are still closed. */
  protected override get lots(): Lot[] {
    // Entries carry their round as their kind, counted from 1. With a count of 2, those of kind 3
    // lie on the table.
    const round = (this._firstTbl?.data.count ?? 0) + 1;
    return this.entriesOf().flatMap(({ row: { id, bonus, limit } }) => {
      // numArr lists the open cards by their index, counted from 1.
      const isClosed = !this._activityData.numArr.includes(indexOfEntry(id));
      const isLot = kindOfEntry(id) === round && isClosed && bonus;
      // An empty array makes flatMap drop the entry, so open cards and those of other rounds take
      // no part in the chances.
      return isLot ? { prize: bonus[0], weight: Number(limit) } : [];
    });
  }

  private get cards(): CardCell[] {
    const { ui } = this;
    return Array.from(
      { length: CARDS },
      (_, at) => ui.getChild(String(CARDS_FROM + at)) as CardCell,
    );
  }

  override onAwake(): void {
    super.onAwake();
    // The entry is looked up at the click, so its status is that of the latest data.
    this.ui.m_big.onClick(this, () => this.last && this._clickBig(this.last));
  }

  override isOwnTag(tag: string): boolean {
    return tag === enumInvZ7Z8Str.carnival;
  }

  protected refreshView(): void {
    const { ui } = this;
    const first = this._firstTbl;
    if (!first) return;
    const { numArr, allCount } = this._activityData;
    const round = first.data.count + 1;
    const prizes = this.entriesOf().filter(({ row }) => kindOfEntry(row.id) === round);
    for (const [at, cell] of this.cards.entries()) {
      // Cells count from 0 and entries from 1: the cell at 0 shows the entry with index 1.
      const prize = prizes.find(({ row }) => indexOfEntry(row.id) === at + 1);
      cell.visible = !!prize;
      if (prize) showPrize(cell, prize);
      this._openComplete(at + 1, cell);
      // Fewer open cards than before, after a request, mean that the new board has come. The cards
      // are then dealt one after another: the third, at 2, starts after 2 * 40 / 1000 = 0.08
      // seconds.
      if (this._isChangeAni && numArr.length < this._numlen)
        cell.m_t1.play(null, 1, (at * DEAL_GAP_MS) / 1000);
    }
    // Cleared after the loop, since each card reads it. A refresh that still brings the old board
    // leaves it set.
    if (numArr.length < this._numlen) this._isChangeAni = false;
    this._numlen = numArr.length;

    const { last } = this;
    ui.m_big.visible = ui.m_bar.visible = ui.m_goal.visible = ui.m_alsoWon.visible = !!last;
    if (last) {
      showPrize(ui.m_big, last);
      ui.m_alsoWon.show(last.row.bonus?.slice(1));
      const isClaimed = last.data.status === enumStatus.yilingqu;
      ui.m_big.m_c3.selectedIndex = Number(isClaimed);
      ui.m_big.m_item.m_state.selectedPage = isClaimed ? "claimed" : "normal";
      ui.m_big.m_red.visible = last.data.status === enumStatus.kelingqu;
      // While the prize can be claimed, a tap on it shall claim and not show tips.
      ui.m_big.m_item.showTips = !ui.m_big.m_red.visible;
      const goal = last.row.value ?? 0;
      ui.m_goal.text = `${last.row.title}　第${round}/${first.row.value2 ?? 1}桌`;
      // Capped at the goal, so checkIsPop can tell a full bar by comparing value with max.
      ui.m_bar.set({ max: goal, value: Math.min(allCount, goal) });
    }

    const left = prizes.length - numArr.length;
    const cost = first.row.cost ?? [];
    // The price depends on how many cards are open. With 3 of 12 open, this asks for the prices of
    // the draws at 3 to 11; at least one is asked for even when none is left.
    const prices = Array.from({ length: Math.max(1, left) }, (_, at) =>
      priceOfDraw(cost, numArr.length + at),
    ).filter((price) => price !== undefined);
    // A bulk draw stops at the last prize, so prices beyond it are cut off before the stock is
    // counted against them.
    const toLast = drawsToLast(last?.row.value ?? 0, allCount);
    const draws = drawsFor(prices.slice(0, toLast), (key) => DC.getItemCostNum(key));
    const [sum] = mergePairs(prices.slice(0, draws));
    // The count is 1 or 0, never the number of draws: showButton multiplies the price by it, and
    // the bulk sum covers all its draws already. With 0 the button is grayed and its cost hidden.
    this.showButton(ui.m_one, "翻一张", prices[0], Math.min(1, left), () => this._clickOpera());
    this.showButton(ui.m_all, "一键翻开", sum, Math.min(1, left), () => this._clickOneKey());
    // Must follow showButton, which may have lit the dot.
    ui.m_all.m_btn.m_red.visible = false;
    this._checkReset();
  }

  protected _clickOpera(): void {
    this.drawCards(DrawAction.Draw);
  }

  /** As many as the stock can pay, up to the last prize. The server counts them. */
  protected _clickOneKey(): void {
    this.drawCards(DrawAction.Other);
  }

  /** The last prize is won and waits: true when the player is asked first. */
  protected checkIsPop(type: DrawAction): boolean {
    const { m_bar } = this.ui;
    const isFull = this.last?.data.status === enumStatus.kelingqu && m_bar.value >= m_bar.max;
    if (!isFull || !DontShowWarnMgr.inst.isLayerNeedShow(WarnLayerEm.ACHuanLeShiKe)) return false;
    // The answer goes straight to send, as drawCards would only ask again.
    askToConfirm(WARNING, () => this.send(type), { layer: WarnLayerEm.ACHuanLeShiKe });
    return true;
  }

  /** The light hops over the closed cards, then the drawn ones turn, the last of them last. */
  protected play(text: string): void {
    // The text lists card indexes from 1, parted by commas: "3,7" opens the third and the seventh
    // card.
    const opened = text.split(",").map(Number);
    const { cards } = this;
    const closed = cards.filter((cell) => cell.visible && cell.m_c3.selectedIndex === 0);
    // The light hops for a single draw with at least two closed cards. Otherwise the cards turn at
    // once, and the remainder below is not taken with no closed cards.
    const hops = opened.length > 1 || closed.length < 2 ? 0 : HOPS;
    let lit: CardCell | undefined;
    const hop = (left: number): void => {
      if (lit) lit.m_c2.selectedIndex = 0;
      if (left === 0) return this.turn(opened);
      // Strides of five scatter the light, and the remainder keeps it within the list. With 12
      // closed cards and card 3 drawn, the first hop has left = 7 and lights (35 + 3) % 12 = 2,
      // the next (30 + 3) % 12 = 9.
      lit = closed[(left * 5 + opened[0]) % closed.length];
      lit.m_c2.selectedIndex = 1;
      this.playSound(LIGHT.step);
      this.after(HOP_MS, () => hop(left - 1));
    };
    hop(hops);
  }

  /** Shows a card as it lies by now: open, or still to be turned. */
  protected _openComplete(index: number, cell: CardCell, isAni = false): void {
    // With isAni the card counts as open even if numArr does not list it yet.
    const isOpen = this._activityData.numArr.includes(index) || isAni;
    cell.m_c2.selectedIndex = 0;
    cell.m_c3.selectedIndex = Number(isOpen);
    cell.m_item.m_state.selectedPage = isOpen ? "claimed" : "normal";
  }

  protected _checkReset(): void {
    const first = this._firstTbl;
    // Both must hold to block a new request. Once the timer is gone, a board that has not come can
    // be asked for again.
    const isAsked = this._isChangeAni && timer.has(this, this._checkReset);
    if (!first || this.isPlaying || isAsked) return;
    if (this._activityData.numArr.length < (first.row.value ?? 0)) return;
    if (isLastBoard(first)) return console.log("抽奖次数已满");
    // Set before the request, so that the refresh with the new board finds it and deals the cards.
    this._isChangeAni = true;
    timer.once(ASK_AGAIN_MS, this, this._checkReset);
    VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.NextRound, this._node.id);
  }

  /** What glows on a card as it opens. */
  protected showOpening(_cell: CardCell): void {}

  private turn(opened: readonly number[]): void {
    const { cards } = this;
    this.playSound(LIGHT.stop);
    for (const [at, index] of opened.entries()) {
      const cell = cards[index - 1];
      const isLast = at === opened.length - 1;
      // The face changes at the "turned" mark within the transition, not at its start, so the
      // prize stays hidden until the card is on edge.
      cell.m_t0.setHook("turned", () => this._openComplete(index, cell, true));
      // The last card starts last and ends the play for all. The check of isPlaying keeps a play
      // that was ended meanwhile from being ended twice.
      cell.m_t0.play(() => isLast && this.isPlaying && this.endPlay(), 1, (at * HOP_MS) / 1000);
      this.showOpening(cell);
    }
  }

  private drawCards(type: DrawAction): void {
    const first = this._firstTbl;
    if (!first || this.isPlaying) return;
    // Behind the last board waits none: it stays open.
    if (this.lots.length === 0) return void (isLastBoard(first) && FloatEffect.upItems("都翻完了"));
    const price = priceOfDraw(first.row.cost ?? [], this._activityData.numArr.length);
    // The question comes last, so the player is asked only about a draw whose next price he can
    // pay.
    if (!price || !DC.chkItemCostEnough([price]) || this.checkIsPop(type)) return;
    this.send(type);
  }

  private send(type: DrawAction): void {
    const first = this._firstTbl;
    // Priced again, because the question may have stood open while the data changed.
    const price = priceOfDraw<ItemPair>(first?.row.cost ?? [], this._activityData.numArr.length);
    if (first && price) this.draw(first, 1, [price], type);
  }

  private _clickBig(last: PageEntry): void {
    if (last.data.status === enumStatus.kelingqu) this.claim(last);
  }
}

/**
 * Boards count from 0 here: with a value2 of 3, a count of 2 means that the third and last one
 * lies open. Without value2 there is one board.
 */
const isLastBoard = ({ data, row }: PageEntry): boolean => data.count >= (row.value2 ?? 1) - 1;

/**
 * An entry without a bonus shows as 0 gold. Gold is not marked, whatever its quality.
 */
function showPrize(cell: CardCell, { row }: PageEntry): void {
  const [key, count] = row.bonus?.[0] ?? ["GOLD", 0];
  cell.m_item.setData(key, count);
  cell.m_c1.selectedIndex = Number(ItemMgr.getQuality(key) >= GREAT && key !== "GOLD");
}
