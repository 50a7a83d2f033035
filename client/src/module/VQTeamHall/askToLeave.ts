import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

/** Leaves the room once the player is sure; the leader's going ends it for everybody. */
export function askToLeave(): void {
  SoundUtils.ins.playClick();
  const leads = VQTeamCtrl.data.isLeader();
  const question = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  question.title = "确认提示";
  question.context = " 当前正在队伍中";
  question.context_next = `是否要${leads ? "解散队伍" : "退出队伍"}?`;
  question.btnConfirmName = leads ? "确认解散" : "确认退出";
  question.btnCancelName = "取消";
  const { myRoomId: GUID } = VQTeamCtrl.data;
  question.btnConfirmHandle = () => VQTeamCtrl.rTeamLeave(GUID);
  question.show();
  // The room may end before he has made up his mind.
  const watch = {};
  E.ins
    .on(EventName.TIPS_PANEL_CLOSE, watch, (tips) => tips === question && E.ins.offAllCaller(watch))
    .on(EventName.OPEN_CLOSE_PANEL, watch, () => {
      if (VQTeamCtrl.data.myRoomId !== GUID)
        FGUIManager.ins.closePanel(UINameConst.TipsSelectView.uiName);
    });
}
