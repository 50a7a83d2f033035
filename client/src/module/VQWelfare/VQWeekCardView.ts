/*
 * Shows up to two week cards with their price, time left and rewards, and sends purchases and
 * claims on their way. Each redraw asks VQCardMgr for the state and hands it to the click
 * handlers, so a tap acts on what was last drawn. Claims go out through the manager, whose answer
 * changes the shared card data that the next redraw reads.
 */
import { UI_VQWeekCardView, type WeekCard } from "../../../res/ui/VQMonthCard";
import { eCmdType } from "../../../message/commands";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQMonthCardTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { nameOf } from "./MonthCardItem";
import { cardProduct, CardState, LIFE_CARD } from "./rules/cards";
import { VQCardMgr } from "./VQCardMgr";

/** Two cards of a week side by side. The first week has a price of its own. */
export class VQWeekCardView extends FUIBase<UI_VQWeekCardView> {
  static override ui = UI_VQWeekCardView;
  protected override readonly follows = [
    EventName.VQ_REFRESH_RECHARGE_INFO,
    EventName.ON_ORDER_END,
  ];

  override onEnable(): void {
    GSMIns.onGranted(eCmdType.receiveMonthCard, this, this.redraw);
    this.redraw();
  }

  onClickBuy(card: VQMonthCardTbl, state: CardState): void {
    if (state !== CardState.NotBought) return FloatEffect.upItems("已购买");
    // The product is chosen at the tap, since the first week sells under another one than later
    // weeks.
    RechargeMgr.ApplyGameOrderIdMSG(cardProduct(DC.selfVo.vipData, card));
  }

  onClickReceive(card: VQMonthCardTbl, state: CardState): void {
    if (state === CardState.RewardReady) VQCardMgr.ins.claim(card.id);
    else FloatEffect.upItems("已领取");
  }

  protected override redraw(): void {
    const { ui } = this;
    // The ids above LIFE_CARD are the week cards; the others belong to the month card screen.
    const cards = VQMonthCardTbl.getArr().filter(({ id }) => id > LIFE_CARD);
    ui.m_says.visible = cards.some(isCheaper);
    // Panels are filled in table order. With one card the second panel is hidden, and a third card
    // would get no place.
    [ui.m_card0, ui.m_card1].forEach((panel, i) => {
      panel.visible = i < cards.length;
      if (cards[i]) this.showCard(cards[i], panel);
    });
  }

  private showCard(card: VQMonthCardTbl, panel: WeekCard): void {
    const state = VQCardMgr.ins.stateOf(card.id);
    const product = cardProduct(DC.selfVo.vipData, card);
    const left = VQCardMgr.ins.timeLeftOf(card.id);
    // The state doubles as the page number, so the order of CardState and the pages of this
    // controller must agree.
    panel.m_state.selectedIndex = state;
    panel.m_name.text = nameOf(card);
    panel.m_icon.icon = ItemMgr.getItemIcon(card.itemId);
    panel.m_off.set({ title: card.offinfo, visible: isCheaper(card) });
    panel.m_desc.setData(card.describe, (line, strip) => (strip.m_title.text = line));
    panel.m_now.show(card.bonus1);
    panel.m_list.show(card.bonus2, { claimed: state === CardState.Taken });
    // timeLeftOf gives an empty text for a card that does not run, and the fallback then says that
    // it is not bought.
    panel.m_left.set({ title: left || "还没买", visible: true });
    panel.m_btn_buy.setType(PurchaseForm.Price, product);
    panel.m_btn_buy.setClick(() => this.onClickBuy(card, state));
    panel.m_btn_get.setType(
      state === CardState.Taken ? PurchaseForm.Received : PurchaseForm.Receive,
    );
    panel.m_btn_get.setRedVisible(state === CardState.RewardReady);
    panel.m_btn_get.setClick(() => this.onClickReceive(card, state));
  }
}

/**
 * Compares products, not amounts: any product other than the card's regular one counts as the
 * cheaper offer. Being a const, it is set only when the module has run to its end, which is early
 * enough for the methods above.
 */
const isCheaper = (card: VQMonthCardTbl): boolean =>
  cardProduct(DC.selfVo.vipData, card) !== card.rechargeid;
