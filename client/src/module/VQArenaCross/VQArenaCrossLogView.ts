/*
 * Lists the player's recent arena fights from his record and marks them as read by being open. A
 * redraw first moves the read mark to the newest log and then fills the rows; the followed events
 * bring in new fights and keep the spoken ages current. A row's button asks the manager whether he
 * may fight and then starts a duel with that rival.
 */
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { JoinNewSceneGS2C } from "../../../message/game/FightMsg";
import type { JJCLogUserData } from "../../../message/game/JJCMsg";
import { type CrossLogRow, UI_VQArenaCrossLogView } from "../../../res/ui/VQArenaCross";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { DateUtil } from "../../utils/DateUitl";
import { StringUtils } from "../../utils/StringUtils";
import { opensCard } from "../VQOtherPlayer/playerHead";
import { logReadTime, newestLog } from "./claims";
import { VQArenaCrossMgr } from "./VQArenaCrossMgr";

/** The latest fights on the terrace. A lost seat can be asked back. */
export class VQArenaCrossLogView extends FUIBase<UI_VQArenaCrossLogView> {
  static override ui = UI_VQArenaCrossLogView;
  protected override readonly follows = [
    EventName.VQ_ARENA_CROSS_LOG_LIST_CHANGED,
    EventName.SERVER_TIME_UPDATE,
  ];

  override onEnable(): void {
    // A granted fight changes the scene, so the log closes itself, whichever view asked for the
    // fight.
    GSMIns.onRecord(JoinNewSceneGS2C, this, () => this.close());
    this.redraw();
  }

  protected override redraw(): void {
    markRead();
    const { logUserList } = DC.selfVo.jjcData;
    this.ui.m_empty.visible = logUserList.length === 0;
    this.ui.m_list.setData(logUserList, (log, cell) => this.showLog(log, cell));
  }

  private showLog(log: JJCLogUserData, cell: CrossLogRow): void {
    const { attack, win, state, tar_username, tar_nickname, combatPower, headIcon } = log;
    cell.m_result.selectedIndex = win ? 0 : 1;
    // Page 0 covers his own challenges and the defences he won. A lost defence shows 1 + state, so
    // state 0 gives page 1.
    cell.m_state.selectedIndex = attack || win ? 0 : 1 + state;
    cell.m_name.text = tar_nickname;
    cell.m_what.text = `${attack ? "我去讨座" : "他来讨座"} · 战力 ${StringUtils.convertNum(combatPower)}`;
    cell.m_when.text = DateUtil.pastTimeDesc(log.createTime);
    cell.m_head.setOtherHead(headIcon, 0, 0, 0, 0);
    opensCard(cell, tar_username);
    cell.m_btn_fight.setClick(() => {
      if (VQArenaCrossMgr.ins.mayFight()) VQArenaCrossMgr.ins.intoFight(tar_username, 0);
    });
  }
}

function markRead(): void {
  const newest = newestLog();
  // The view redraws again and again, so nothing is stored or sent unless there is a newer log.
  // The mark is stored before the event, because the red dot compares with it when the event
  // comes.
  if (newest <= logReadTime()) return;
  DC.setCustomData(CustomIndexEm.Tessel, CustomKey.HOFLogReadTime, newest);
  E.ins.event(EventName.JJC_FIGHT_LOG_READ);
}
