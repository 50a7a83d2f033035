/*
 * Merges the fights the player began with those others began against him, newest first, and offers
 * a replay or a return fight for them. Opening marks the log as read and draws at once from
 * `DC.selfVo.arenaData`; later events draw again, and a one-second loop renews the protection
 * countdowns. `logs` is the shared state: rows, button handlers and the loop all find their fight
 * in it by index. After a replay `reopen` brings the arena and this dialog back.
 */
import { timer } from "../../../../engine";
import { enumArenaType, MainBottomBtnEm } from "../../../message/enums";
import { ArenaLogMarkReadC2GS, type ArenaLogUserData } from "../../../message/game/ArenaMsg";
import { JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import { type LogRow, UI_VQArenaDialogView } from "../../../res/ui/VQArena";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, offer, UINameConst } from "../../manager/FGUI";
import { VQListAni } from "../../tools/VQListAni";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import type { VQArenaDialogData } from "../Tips/records/players";
import { TipsBase } from "../Tips/TipsBase";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { ArenaMgr } from "./ArenaMgr";
import { ArenaReplay } from "./ArenaReplay";
import { LOG_PROTECTION, protectionLeft, REPLAY_LIFE } from "./rules";
import { askToBuyTicket, intoFight } from "./tickets";

/**
 * Page indexes of the row's `m_state`, written there directly. The gaps in the numbers are
 * therefore part of the meaning and must not be closed.
 */
enum RowState {
  /** An attack of the player's own: nothing to return. */
  OwnAttack = 0,
  Open = 3,
  Protected = 5,
}

/** The latest fights, to be watched again or returned. */
export class VQArenaDialogView extends TipsBase<UI_VQArenaDialogView, VQArenaDialogData> {
  static override ui = UI_VQArenaDialogView;
  protected override readonly follows = [EventName.SERVER_TIME_UPDATE];

  private logs: ArenaLogUserData[] = [];
  private listAni!: VQListAni;

  override onAwake(): void {
    const { ui } = this;
    this.listAni = new VQListAni(ui.m_list);
    this.listAni.onAwake();
    offer(this, ui.m_btn_buy, () => ArenaMgr.whyNoTicket(), askToBuyTicket);
  }

  override onEnable(record: VQArenaDialogData): void {
    super.onEnable(record);
    GSMIns.onRecord(JoinNewSceneGS2C, this, this.closePanel);
    // The answer to `markRead` raises it too: it may only draw the list.
    E.ins
      .on(EventName.ARENA_DATA_CHANGED, this, this.refreshList)
      .on(EventName.VQ_ARENA_UPDATE, this, this.onUpdate)
      .on(EventName.STOCK_CHANGED, this, this.refreshTicket);
    timer.loop(1000, this, this.updateSaveTime);
    this.refreshView();
  }

  override onDestroy(): void {
    this.listAni.onDestroy();
  }

  /**
   * Draws the same as `refreshView` but without `markRead`, so a redraw sends nothing to the
   * server.
   */
  protected override redraw(): void {
    this.refreshTicket();
    this.refreshList();
  }

  refreshView(): void {
    this.markRead();
    this.refreshTicket();
    this.refreshList();
  }

  /** Somebody may have challenged him while he reads. */
  private onUpdate(): void {
    this.refreshTicket();
    // Asks only while something is unread, so an ordinary arena update does not cause a request.
    if (DC.selfVo.arenaData.hasNewLog) this.markRead();
  }

  private markRead(): void {
    GSMIns.sendServer(ArenaLogMarkReadC2GS.with({ arenaType: this.data.arenaType }));
  }

  refreshTicket(): void {
    const { settings, ticketCount } = ArenaMgr;
    if (!settings) return;
    this.ui.m_ticketIcon.icon = ItemMgr.getItemIcon(settings.play_cost[0][0]);
    this.ui.m_ticket.text = `还能打 ${ticketCount} 场`;
  }

  refreshList(): void {
    const { ui } = this;
    const { logUserList, attacklogUserList } = DC.selfVo.arenaData;
    // The spread makes a new array, so sorting leaves the two stored lists in their own order,
    // while the entries remain the same objects. Times 100, 300 and 200 come out as 300, 200, 100.
    this.logs = [...logUserList, ...attacklogUserList].sort((a, b) => b.createIime - a.createIime);
    ui.m_noLogs.visible = this.logs.length === 0;
    ui.m_list.setData(this.logs, (log, cell, index) => this.renderLog(log, cell, index));
    this.listAni.onEnable();
  }

  updateSaveTime(): void {
    const { m_list } = this.ui;
    for (const cell of m_list.cells) {
      const log = this.logs.at(m_list.indexOfCell(cell));
      // Rows of the player's own attacks are passed over: `showProtection` would replace their
      // page by Open or Protected.
      if (log && cell.m_state.selectedIndex !== RowState.OwnAttack) showProtection(log, cell);
    }
  }

  /**
   * The index is a place in `logs` as last sorted. `refreshList` replaces the array and the row
   * handlers together, which keeps them in step.
   */
  onChallenge(index: number): void {
    intoFight(this.logs[index]);
  }

  onReplay(index: number): void {
    const log = this.logs[index];
    // Checked again on the press, because the row was grayed by the time of its drawing, and the
    // replay may have run out while the dialog stood open.
    if (isPast(log)) {
      ArenaReplay.ins.lastFight = null;
      return FloatEffect.upItems("战斗录像已过期");
    }
    // `reopen` is handed over, not called here; it leads back to this dialog.
    ArenaReplay.ins.play(log, reopen);
    ArenaMgr.rArenaTrackingPoint("点击回放");
  }

  private renderLog(log: ArenaLogUserData, cell: LogRow, index: number): void {
    const { username, nickname, headIcon, cLv, sex, isWin, score, createIime } = log;
    // `includes` compares by identity. It works because `refreshList` puts the stored entries
    // themselves into `logs`; a copied entry would pass for a fight the other one began.
    const isOwnAttack = DC.selfVo.arenaData.attacklogUserList.includes(log);
    cell.m_result.selectedIndex = isWin ? 0 : 1;
    cell.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
    opensCard(cell, username);
    cell.m_name.text = nickname;
    cell.m_what.text = `${isOwnAttack ? "我去找他" : "他来找我"} · ${score}分`;
    cell.m_when.text = DateUtil.pastTimeDesc(createIime);
    cell.m_btn_replay.visible = log.fightuuid !== "";
    // Gray is only the look: the click handler is set all the same, and `onReplay` then tells that
    // the replay has expired.
    cell.m_btn_replay.grayed = isPast(log);
    cell.m_btn_replay.setClick(() => this.onReplay(index));
    offer(
      this,
      cell.m_btn_fight,
      () => ArenaMgr.whyNoFight(),
      () => this.onChallenge(index),
    );
    // The page set here is also what `updateSaveTime` goes by later, so an own attack never gets a
    // countdown.
    if (isOwnAttack) cell.m_state.selectedIndex = RowState.OwnAttack;
    else showProtection(log, cell);
  }
}

/** Its replay is kept no longer. */
const isPast = ({ createIime }: ArenaLogUserData): boolean =>
  ServerTime.serverTime - createIime > REPLAY_LIFE;

function showProtection({ protectTime }: ArenaLogUserData, cell: LogRow): void {
  const left = protectionLeft(protectTime, ServerTime.serverTime, LOG_PROTECTION);
  // Open is the page for a fight whose protection is over. The loop comes through here too, so a
  // row changes from Protected to Open without a new drawing.
  cell.m_state.selectedIndex = left > 0 ? RowState.Protected : RowState.Open;
  if (left > 0) cell.m_time.text = DateUtil.getMS_countdown(left);
}

/** Back to where the replay was chosen. */
function reopen(): void {
  // The work is wrapped in `open` because it may have to wait: with the expedition window active
  // it runs at once, otherwise it travels with the event that turns the main view to Play.
  const windows = FGUIManager.ins;
  const open = () => {
    windows.leadBack(UINameConst.VQArenaMainView, { args: [enumArenaType.common] });
    // Leading back may already have left the dialog active; a second one is not opened then.
    if (windows.getActivePanel(UINameConst.VQArenaDialogView.uiName)) return;
    const log = FGUITipsManager.ins.getData(EventName.VQ_ARENA_DIALOG);
    log.arenaType = enumArenaType.common;
    log.show();
  };
  // The hall would take the scene away from under the dice board.
  if (windows.getActivePanel(UINameConst.ExpeditionMainView.uiName)) open();
  else E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, [MainBottomBtnEm.Play, open]);
}
