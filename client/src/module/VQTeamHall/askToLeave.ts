import { EventName } from "../../manager/EventName";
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
  question.btnConfirmHandle = () => VQTeamCtrl.rTeamLeave(VQTeamCtrl.data.myRoomId);
  question.show();
}
