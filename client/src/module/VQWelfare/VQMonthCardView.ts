/*
 * Shows the lasting cards with their claim state on one list, and the privileges of the running
 * cards on another. Both lists are rebuilt on each redraw from the card table and the states that
 * VQCardMgr works out, so the view holds no copy of them.
 */
import { UI_VQMonthCardView } from "../../../res/ui/VQMonthCard";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQMonthCardTbl } from "../../tbl";
import { MonthCardItem, nameOf } from "./MonthCardItem";
import { PrivilegeItem } from "./PrivilegeItem";
import { CardState, LIFE_CARD } from "./rules/cards";
import { VQCardMgr } from "./VQCardMgr";

/** The cards that last, and the privileges of those that run. */
export class VQMonthCardView extends FUIBase<UI_VQMonthCardView> {
  static override ui = UI_VQMonthCardView;
  protected override readonly follows = [
    EventName.VQ_REFRESH_RECHARGE_INFO,
    EventName.ON_ORDER_END,
  ];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const cards = VQMonthCardTbl.getArr();
    ui.m_list.setData(
      cards.filter(({ id }) => id <= LIFE_CARD),
      (card, cell) => new MonthCardItem(card).fill(cell),
    );
    ui.m_tab_cards.m_red.visible = cards.some(
      ({ id }) => id <= LIFE_CARD && VQCardMgr.ins.stateOf(id) === CardState.RewardReady,
    );
    // No limit on the id here, unlike above: week cards that run show their privileges too.
    const running = cards.filter(({ id }) => VQCardMgr.ins.stateOf(id) !== CardState.NotBought);
    ui.m_empty.visible = running.length === 0;
    ui.m_list_privilege.setData(running, (card, cell) => {
      // Its first line tells of the rewards that stand beside.
      const desc = card.describe.slice(1).join("，");
      // Read without a guard, so a card whose state is anything but NotBought must have its entry
      // in mcDic.
      const eT = DC.selfVo.vipData.mcDic[card.id].eT;
      new PrivilegeItem(cell, {
        name: nameOf(card),
        desc,
        eT,
        rewards: [card.bonus1, card.bonus2],
      });
    });
  }
}
