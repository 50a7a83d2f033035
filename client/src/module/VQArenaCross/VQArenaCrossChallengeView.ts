/*
 * Shows five rivals to challenge, and the tickets that a challenge needs. `onEnable` starts
 * listening and then asks for rivals; the answer reaches `onRivals`, which either rewrites the
 * cards in place or lets new figures step in one after another. Taps on a figure, on the quick
 * fights and on the refresh are checked here and then sent off. The player's own rank and tickets
 * run separately, redrawn when data or stock change, and the tickets once a second besides.
 */
import { timer } from "../../../../engine";
import {
  JJCBuyCountC2GS,
  JJCQuickC2GS,
  JJCStartC2GS,
  JJCStartGS2C,
  type JJCUserBriefData,
} from "../../../message/game/JJCMsg";
import { type Rival, UI_VQArenaCrossChallengeView } from "../../../res/ui/VQArenaCross";
import { askRecord, isAsking, sendOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQArenaCrossTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { showPlayer } from "../../utils/VQViewUtils";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { ArenaMgr } from "../VQArena/ArenaMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ticketsAt, whyNoTicket } from "./rules";
import { VQArenaCrossMgr } from "./VQArenaCrossMgr";

const FIGURE_SCALE = 0.82;
/** Between two of the five who step onto their rocks. */
const STEP_MS = 110;

/** The terrace: five opponents ahead of the player, whose places he can take. */
export class VQArenaCrossChallengeView extends FUIBase<UI_VQArenaCrossChallengeView> {
  static override ui = UI_VQArenaCrossChallengeView;

  /**
   * True from the arrival of new rivals until the last has stepped in; `onRefresh` does nothing
   * meanwhile.
   */
  private isScrolling = false;
  /** The second tap of a double one would take the next ticket. */
  private readonly swept = new MsgLock();
  /**
   * The rivals of the last answer, in the order of `rivals`: the one at index 2 stands on the
   * third rock. Timers read it later, so it must not be out of step with the cells.
   */
  private shown: JJCUserBriefData[] = [];

  private get rivals(): Rival[] {
    const { m_rival0, m_rival1, m_rival2, m_rival3, m_rival4 } = this.ui;
    return [m_rival0, m_rival1, m_rival2, m_rival3, m_rival4];
  }

  override onAwake(): void {
    const { ui } = this;
    const showAni = enumWindowAniType.Scale;
    offer(
      this,
      ui.m_btn_buy,
      () => whyNoTicket(DC.selfVo.jjcData, ServerTime.serverTime),
      this.askToBuy,
    );
    ui.m_btn_refresh.show(VQArenaCrossTbl.getCfg()?.refresh_cost[0]);
    ui.m_btn_refresh.onClick(this, this.onRefresh);
    ui.m_btn_quick.onClick(this, () => this.onFastFight(1));
    ui.m_btn_quick5.onClick(this, () => this.onFastFight(5));
    ui.m_btn_log.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaCrossLogView, { showAni }),
    );
    ui.m_btn_reward.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaCrossRewardView, { showAni }),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_quick.m_red, VQReddotConst.playArenaCrossFree);
    VQReddotManager.ins.bindReddot(ui.m_btn_log.m_red, VQReddotConst.playArenaCrossLog);
    VQReddotManager.ins.bindReddot(ui.m_btn_reward.m_red, VQReddotConst.playArenaCrossReward);
    // The rocks stay empty until the first answer; `showRival` makes them visible one by one.
    for (const rival of this.rivals) rival.visible = false;
  }

  override onEnable(): void {
    // Listens before `askRivals` sends its request at the end.
    GSMIns.onRecord(JJCStartGS2C, this, this.onRivals);
    E.ins
      .on(EventName.VQ_ARENA_CROSS_DATA_CHANGED, this, this.refreshOwn)
      .on(EventName.STOCK_CHANGED, this, this.refreshOwn);
    // A flag left over from an earlier showing would block the refresh.
    this.isScrolling = false;
    timer.loop(1000, this, this.refreshTickets);
    this.refreshOwn();
    // Not a paid refresh, so no cost is checked.
    this.askRivals(false);
  }

  /**
   * Checks the stock again, because it may have changed while the question stood open.
   */
  doBuy(): void {
    const cost = VQArenaCrossTbl.getCfg()?.buy_cost;
    if (cost && DC.chkItemCostEnough(cost)) sendOnce(new JJCBuyCountC2GS());
  }

  onRefresh(): void {
    if (this.isScrolling) return;
    const cost = VQArenaCrossTbl.getCfg()?.refresh_cost;
    if (!cost || !DC.chkItemCostEnough(cost)) return;
    // Forgets the old names, so that a paid refresh is played as a new entrance even if the same
    // five come back.
    this.shown = [];
    this.askRivals(true);
  }

  /** Those on stage are on their way out while others are drawn. */
  onFight(username: string, robotId: number): void {
    if (isAsking(this, JJCStartC2GS)) return;
    if (VQArenaCrossMgr.ins.mayFight()) this.intoFight(username, robotId);
  }

  intoFight(username: string, robotId: number): void {
    VQArenaCrossMgr.ins.intoFight(username, robotId);
  }

  onFastFight(times: number): void {
    // Comes before the check of tickets, so that a second quick tap ends here without a message.
    if (!this.swept.take(times)) return;
    if (VQArenaCrossMgr.ins.maySweep(times)) sendOnce(JJCQuickC2GS.with({ count: times }));
  }

  private askRivals(isRefresh: boolean): void {
    askRecord(this, JJCStartC2GS.with({ isRefresh }), { answer: JJCStartGS2C });
  }

  private onRivals({ userList }: JJCStartGS2C): void {
    const before = this.shown.map(nameOf);
    // Copies, so that later changes to the received record do not reach the cards.
    const users = (this.shown = userList.map((user) => user.copyOne()));
    // The same ones keep their rocks, though one may have another place by now.
    if (users.map(nameOf).join() === before.join())
      return users.forEach((_, at) => this.tellRival(at));
    // Names or their order differ, so everybody steps in anew.
    this.isScrolling = true;
    this.rivals.forEach((cell, at) => {
      cell.visible = false;
      // With fewer than five rivals the remaining rocks stay hidden. The first comes after 110 ms,
      // the fifth after 550.
      if (users[at]) timer.once((at + 1) * STEP_MS, cell, () => this.showRival(at));
    });
    // For five rivals this is 7 * 110 = 770 ms, safely after the last has appeared at 550.
    timer.once((users.length + 2) * STEP_MS, this, () => (this.isScrolling = false));
  }

  private showRival(at: number): void {
    // The timer may fire after the window is gone, when its cells can no longer be drawn.
    if (this.destroyed) return;
    const cell = this.rivals[at];
    cell.visible = true;
    this.tellRival(at);
    // Clears the figure of the previous rival, or two would stand on one rock.
    cell.m_pos.removeChildren(true);
    void showPlayer(cell.m_pos, ArenaMgr.inst.lookOf(this.shown[at].userinfo), FIGURE_SCALE);
    cell.m_t_come.play();
  }

  /**
   * Writes the text and the tap of one card but leaves its figure alone, so it also serves when
   * the same rivals come with new places. The tap is set again each time, as it holds the name and
   * id of this rival.
   */
  private tellRival(at: number): void {
    const cell = this.rivals[at];
    const { rank, robot_id, userinfo } = this.shown[at];
    const { username, nickname, combatPower } = userinfo;
    cell.m_place.title = `第${rank}席`;
    cell.m_name.text = nickname;
    cell.m_power.text = `战力 ${StringUtils.convertNum(combatPower)}`;
    cell.setClick(() => this.onFight(username, robot_id));
  }

  private refreshOwn(): void {
    const { ui } = this;
    const { rank, best_rank } = DC.selfVo.jjcData;
    // A rank of 0 means that there is no seat to tell of, so the line is hidden.
    ui.m_rank.set({ title: `我坐第 ${rank} 席`, visible: rank > 0 });
    ui.m_best.set({ title: `最高 ${best_rank}`, visible: best_rank > 0 });
    this.refreshTickets();
  }

  private refreshTickets(): void {
    const { ui } = this;
    const { isOpenNow, fightsLeft, tickets } = VQArenaCrossMgr.ins;
    // Without the table both are 0, and the line about recovery stays hidden, as no count is below
    // 0.
    const { ticket_max = 0, ticket_time = 0 } = VQArenaCrossTbl.getCfg() ?? {};
    const { left_count, recover_stamp } = ticketsAt(DC.selfVo.jjcData, ServerTime.serverTime);
    ui.m_ticket.text = `还能打 ${fightsLeft} 场`;
    // Grey for want of tickets or while the terrace is closed; the quick five need all five
    // tickets at once.
    ui.m_btn_quick.grayed = !isOpenNow || tickets < 1;
    ui.m_btn_quick5.grayed = !isOpenNow || tickets < 5;
    ui.m_recover.visible = left_count < ticket_max;
    // Recovery runs from the stamp: with a stamp of 1000, a `ticket_time` of 600 and the clock at
    // 1300, 300 seconds are left.
    const left = recover_stamp + ticket_time - ServerTime.serverTime;
    ui.m_recover.text = `${DateUtil.getHMS_countdown(left)}后多一场`;
    const invitation =
      DC.selfVo.jjcData.rank === 1 ? "头一席了，赢了也不用挪" : "点一点台上的人，赢了就换座";
    ui.m_hint.text = isOpenNow ? invitation : "云台正在点名，一会儿再来";
  }

  private askToBuy(): void {
    const { ticket_buytime = 0, buy_cost } = VQArenaCrossTbl.getCfg() ?? {};
    // Purchases still open today, told in the question: 3 made of 5 leaves 2.
    const left = ticket_buytime - DC.selfVo.jjcData.day_buy_count;
    if (!buy_cost || !DC.chkItemCostEnough(buy_cost)) return;
    const [[key, count]] = buy_cost;
    askToConfirm(`是否消耗${ItemMgr.getItemName(key)}*${count}多打一场`, () => this.doBuy(), {
      next: `今日剩余可购买次数:${left}/${ticket_buytime}`,
      layer: WarnLayerEm.ArenaCrossTicket,
    });
  }
}

/**
 * May stand below the class although it is a constant: the methods that use it run after the
 * module has been evaluated.
 */
const nameOf = ({ userinfo }: JJCUserBriefData): string => userinfo.username;
