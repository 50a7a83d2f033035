import { SoundUtils } from "../../manager/SoundUtils";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

/** Leaves the room once the player is sure; the leader's going ends it for everybody. */
export function askToLeave(): void {
  SoundUtils.ins.playClick();
  const leads = VQTeamCtrl.data.isLeader();
  const { myRoomId: GUID } = VQTeamCtrl.data;
  askToConfirm(" 当前正在队伍中", () => VQTeamCtrl.rTeamLeave(GUID), {
    title: "确认提示",
    next: `是否要${leads ? "解散队伍" : "退出队伍"}?`,
    yes: leads ? "确认解散" : "确认退出",
    no: "取消",
    holds: () => VQTeamCtrl.data.myRoomId === GUID,
  });
}
