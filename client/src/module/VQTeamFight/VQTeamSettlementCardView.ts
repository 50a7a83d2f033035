/*
 * Lets a player turn one reward card after a dungeon, paid for with a ticket, a bought ticket or a
 * key, while a side line's card is free. Every change to tickets, day or card runs through
 * refreshTickets, which redraws the counter and the state of the button. Turning goes through the
 * ticket check first, and leaving goes through a question if a reward could still be had.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQTeamSettlementCardView } from "../../../res/ui/VQTeamFight";
import { isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamTreasureSetTbl } from "../../tbl";
import { askToConfirm } from "../Tips/askToConfirm";
import { REALM_KEY, SIDE_LINE } from "../VQTeam/rules";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { CardTable } from "./CardTable";

/** The cards of a dungeon: each costs a ticket. */
export class VQTeamSettlementCardView extends CardTable<UI_VQTeamSettlementCardView> {
  static override ui = UI_VQTeamSettlementCardView;

  private get isSideLine(): boolean {
    return VQTeamCtrl.getCurrTeamCfg()?.type === SIDE_LINE;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_buy.onClick(this, this.onBuyTicket);
    this.ui.m_btn_stat.onClick(this, this.onOpenFightStat);
    E.ins.on(EventName.ENTER_NEW_DAY, this, this.onNewDay);
  }

  override onEnable(closeHandler?: () => unknown): void {
    super.onEnable(closeHandler);
    this.ui.m_tickets.visible = !this.isSideLine;
    this.ui.m_btn_stat.visible = VQTeamCtrl.data.waveFights.size > 0;
    this.refreshTickets();
  }

  refreshTickets(): void {
    const { ui } = this;
    const { joinCount_max: max, buy_ticket } = VQTeamTreasureSetTbl.getCfg(1)!;
    const have = VQTeamCtrl.getTicketsRealNum();
    // Times are left with a ticket in hand or a purchase still open. With no ticket, 2 bought and
    // 3 entries in buy_ticket, 2 < 3 still holds.
    const hasTimes = have > 0 || VQTeamCtrl.getTicketRealBuyNum() < buy_ticket.length;
    ui.m_cost.setVars({ have, max });
    ui.m_hasTimes.selectedIndex = Number(hasTimes);
    // A key in the bag keeps the button live even when m_hasTimes already shows that no times are
    // left.
    const mayTurn = this.isSideLine || hasTimes || DC.getItemCostNum(REALM_KEY) > 0;
    ui.m_btn_get.grayed = this.isOpened || !mayTurn;
  }

  onNewDay(): void {
    this.refreshTickets();
  }

  onBuyTicket(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamTicketBuyView, {
      args: [this._mainland, this._fightType],
    });
  }

  onOpenFightStat(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFightStatView);
  }

  /** Who could still take his reward is asked first, but not while his card is being turned. */
  override onCloseView(): void {
    // A request under way counts as turned, so nobody is asked to give up a card whose answer is
    // still coming.
    const hasTurned = this.isOpened || isAsking(VQTeamCtrl.data, eCmdType.teamFanpai);
    const mayTurn = !hasTurned && VQTeamCtrl.checkTicketsNum(this._mainland, this._fightType);
    if (!mayTurn) return this.doCloseView();
    askToConfirm("当前可领取奖励，是否确认放弃领取离开", () => this.doCloseView(), {
      title: "确认离开",
    });
  }

  /** Whoever goes without a card says so: his mates see him in the hall again. */
  doCloseView(): void {
    if (!this.isOpened) this.request(-1);
    this.close();
  }

  protected override onEntered(): void {
    super.onEntered();
    E.ins.on(EventName.VQ_TEAM_TICKETS_NUM_CHANGED, this, this.refreshTickets);
  }

  protected override onOwnOpened(): void {
    this.refreshTickets();
  }

  protected override turn(pos: number): void {
    const request = () => this.request(pos);
    // A side line skips the ticket check and sends the request directly; otherwise checkTickets
    // gets the request and, as its other way out, the purchase window.
    if (this.isSideLine) return request();
    VQTeamCtrl.checkTickets(this._mainland, this._fightType, request, () => this.onBuyTicket());
  }
}
