/*
 * Shows the making of a team: the room, the search for mates, letters of invitation, matching and
 * a pending application. createRoom sends the request and returns once the room's panel is open,
 * so scenes built on it can read getRoom() and myRoomId. The other scenes do without a room: one
 * asks for a match, one writes an application into VQTeamCtrl.data.
 */
import { moveServerClock } from "../src/debug/serverClock";
import { eTeambattleType } from "../message/enums";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { VQTeamCtrl } from "../src/module/VQTeam/VQTeamCtrl";
import { VQTeamInvitationLetter } from "../src/module/VQTeam/VQTeamData";
import { ServerTime } from "../src/utils/ServerTime";
import { inGame, play, until } from "./scene";

const views = UINameConst;
const SAMPLE = { cLv: 12, shipGrade: 40 };

const createRoom = async () => {
  VQTeamCtrl.rTeamCreate(eTeambattleType.lingjing, 1);
  await until(() => FGUIManager.ins.getActivePanel(views.VQTeamCreateView.uiName));
};

/** Two have come already, and the room looks for the third. */
export const VQTeamCreateView = inGame(async () => {
  await createRoom();
  VQTeamCtrl.rTeamPublishRecruit(VQTeamCtrl.data.myRoomId!, 0, 1, "");
  await until(() => VQTeamCtrl.data.applyList.size > 0);
  FGUIManager.ins.closePanel(views.VQTeamInviteListView.uiName);
  // A map gives its keys in order of arrival, so this is the first applicant, and the wait above
  // makes sure there is one. Matching starts only after the second seat is taken.
  const [name] = VQTeamCtrl.data.applyList.keys();
  VQTeamCtrl.rTeamApplyAgree(name);
  await until(() => VQTeamCtrl.data.getRoom()?.teamMembers[1]);
  VQTeamCtrl.rTeamMatchState(VQTeamCtrl.data.myRoomId!, true, 1);
  await play(1500);
}, SAMPLE);

export const VQTeamFindTeammateView = inGame(async () => {
  await createRoom();
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamFindTeammateView);
  await play(1200);
}, SAMPLE);

export const VQTeamInviteListView = inGame(async () => {
  await createRoom();
  const { data } = VQTeamCtrl;
  const { teamLeader } = data.getRoom()!;
  // The first letter comes from the family, the second has the lucky star, and they are 0, 6 and
  // 12 seconds old. teamLeader is spread into a new object each time, so the room's real leader
  // keeps his name.
  ["柳青", "石敢当", "阿九"].forEach((nickname, at) =>
    data.invitationLetter.set(
      nickname,
      Object.assign(new VQTeamInvitationLetter(), {
        GUID: nickname,
        mainland: 1 + at,
        fightType: 1 + at,
        luckyStar: at === 1,
        sameFamily: at === 0,
        teamLeader: { ...teamLeader, nickname, sex: (at % 2) + 1 },
        time: ServerTime.serverTime - at * 6,
      }),
    ),
  );
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamInviteListView, { args: [0] });
  await play(800);
}, SAMPLE);

/** Before he is asked along, the player has matched himself. */
export const VQTeamMatchView = inGame(async () => {
  VQTeamCtrl.rTeamAutoMatch(eTeambattleType.lingjing, 1);
  await until(() => VQTeamCtrl.data.matching);
  await moveServerClock(12); // residents take their time
  await until(() => FGUIManager.ins.getActivePanel(views.VQTeamMatchView.uiName));
  await play(600);
}, SAMPLE);

export const VQTeamApplyingView = inGame(async () => {
  // The key here and the argument below have to be the same, so that both speak of one
  // application.
  VQTeamCtrl.data.applyTime.set("1", ServerTime.serverTime - 4);
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamApplyingView, { args: "1" });
  await play(600);
}, SAMPLE);
