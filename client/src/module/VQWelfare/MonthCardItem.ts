/*
 * Fills one row of the card list and answers its two buttons. The card's state decides which
 * forms, texts and marks `fill` shows, and the click handlers it installs check the same state
 * before they order or claim through the managers.
 */
import type { MonthCardRow } from "../../../res/ui/VQMonthCard";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { type VQMonthCardTbl, VQPrivilegeTbl, VQRechargeTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { CardState, LIFE_CARD } from "./rules/cards";
import { VQCardMgr } from "./VQCardMgr";

/** A card on the list of cards. */
export class MonthCardItem {
  /**
   * The state is read once, when the item is made; after a purchase or a claim a new item is
   * needed to show the change.
   */
  constructor(
    private readonly card: VQMonthCardTbl,
    private readonly state = VQCardMgr.ins.stateOf(card.id),
  ) {}

  onClickBuy(): void {
    // The other cards can be bought on while they run.
    if (this.card.id === LIFE_CARD && this.state !== CardState.NotBought)
      return FloatEffect.upItems("已购买");
    RechargeMgr.ApplyGameOrderIdMSG(this.card.rechargeid);
  }

  /**
   * Claims only while a reward is ready; in other states the player just gets a notice.
   */
  onClickReceive(): void {
    if (this.state === CardState.RewardReady) VQCardMgr.ins.claim(this.card.id);
    else FloatEffect.upItems("已领取");
  }

  fill(cell: MonthCardRow): void {
    const { card, state } = this;
    const isOwned = state !== CardState.NotBought;
    // The state's number is used as the page index, so `CardState` and the pages of `m_state` must
    // keep the same order.
    cell.m_state.selectedIndex = state;
    cell.m_name.text = nameOf(card);
    cell.m_off.title = card.offinfo;
    cell.m_desc.setData(card.describe, (line, strip) => (strip.m_title.text = line));
    cell.m_now.show(card.bonus1);
    cell.m_daily.show(card.bonus2, { claimed: state === CardState.Taken });
    const left = VQCardMgr.ins.timeLeftOf(card.id);
    cell.m_left.set({ visible: left !== "", title: left });
    cell.m_btn_buy.setType(
      isOwned && card.id === LIFE_CARD ? PurchaseForm.Purchased : PurchaseForm.Price,
      card.rechargeid,
    );
    // A running card other than the life card keeps its price button, now for extending.
    const canExtend = isOwned && card.id !== LIFE_CARD;
    cell.m_btn_buy.title2 = canExtend ? "续上" : "";
    // The day's reward comes first: only that button is golden then.
    if (canExtend) cell.m_btn_buy.m_form.selectedPage = "go";
    cell.m_btn_get.visible = isOwned;
    cell.m_btn_get.setType(
      state === CardState.Taken ? PurchaseForm.Received : PurchaseForm.Receive,
    );
    cell.m_btn_get.setRedVisible(state === CardState.RewardReady);
    cell.m_btn_buy.setClick(() => this.onClickBuy());
    cell.m_btn_get.setClick(() => this.onClickReceive());
  }
}

/**
 * Falls back to the recharge's name when there is no privilege row, and to an empty text when both
 * are absent.
 */
export const nameOf = ({ privilegeid, rechargeid }: VQMonthCardTbl): string =>
  VQPrivilegeTbl.getCfg(privilegeid)?.privilegeName ?? VQRechargeTbl.getCfg(rechargeid)?.name ?? "";
