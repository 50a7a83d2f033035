/*
 * Shows the team halls before a fight, the choice of a line, the boss's main view and the form of
 * a challenge team. inHall creates a room, asks for mates and moves the clock until one of the two
 * halls is open, then runs the scene's steps. Scenes that need no room open their panel directly
 * in the game. Where a scene needs a special state, it writes into the shared data and then opens
 * the panel, calls it or raises an event.
 */
import { stage, tapText } from "../../engine";
import { toJson } from "../message/commands";
import { enumChatType, eTeambattleType } from "../message/enums";
import { cTeamChallengeInfo, cTeamChallengeUser } from "../message/vq/teamData";
import { moveServerClock } from "../src/debug/serverClock";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { ChatContentVo } from "../src/module/chat/ChatContentVo";
import { goalKey } from "../src/module/VQTeamFight/rules";
import { VQTeamCtrl } from "../src/module/VQTeam/VQTeamCtrl";
import { VQCSTeamCCtrl } from "../src/module/VQTeamChallenge/ctrl/VQCSTeamCCtrl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, settle, until, viewScene } from "./scene";

const views = UINameConst;

/** Waits until the server has found mates, and the hall is open. */
const inHall = (kind: eTeambattleType, land: number, then = async () => {}) =>
  inGame(
    async () => {
      VQTeamCtrl.rTeamCreate(kind, land);
      await until(() => VQTeamCtrl.data.getRoom());
      VQTeamCtrl.rTeamMatchState(VQTeamCtrl.data.myRoomId!, true, 1);
      await settle();
      // Residents take their time.
      await moveServerClock(12);
      await moveServerClock(6);
      // The kind of team decides which hall opens: lingjing gives the first, elementLord the
      // second. The wait takes whichever is there, so both kinds share this code.
      await until(
        () =>
          FGUIManager.ins.getActivePanel(views.VQTeamHallView.uiName) ??
          FGUIManager.ins.getActivePanel(views.VQTeamMapBossHallView.uiName),
      );
      await play(1800);
      await then();
    },
    { cLv: 12, shipGrade: 40 },
  );

/**
 * Empty seats become empty arrays, which flatMap drops, so the indexes count people and not seats.
 * A room must exist, or there is nothing to read teamMembers from.
 */
const mates = () => VQTeamCtrl.data.getRoom()!.teamMembers.flatMap((user) => user ?? []);

/** Talk, a ready mate, and the leader's hero on his way to another column. */
export const VQTeamHallView = inHall(eTeambattleType.lingjing, 1, async () => {
  const hall = FGUIManager.ins.getActivePanel(views.VQTeamHallView.uiName)!;
  const [, mate, other] = mates();
  const line = { channel: enumChatType.team, nickname: mate.nickname, username: mate.username };
  hall.onChatUpdate(ChatContentVo.with({ ...line, content: "我好了，出发吧" }));
  other.isReady = true;
  hall.onReadyStateChanged(other.username, true);
  await play(1200);
  const { form } = hall.group;
  const [from, to] = [1, 5].map((at) => form.getTbl(at).localToGlobal(0, -20));
  // Pressed at column 1 and moved to column 5 without a release, so the picture catches the hero
  // in mid-drag. The input takes global points, while the -20 is counted within each column, hence
  // localToGlobal.
  stage.input.press(from.x, from.y);
  stage.input.move(to.x, to.y);
  await play(100);
});

/** The last seconds before the fight. */
export const VQTeamMapBossHallView = inHall(eTeambattleType.elementLord, 1, async () => {
  FGUIManager.ins.getActivePanel(views.VQTeamMapBossHallView.uiName)!.countDown();
  await film(8, 300);
});

export const VQTeamSelectLineView = inHall(eTeambattleType.lingjing, 1, async () => {
  const { data } = VQTeamCtrl;
  data.run.selectStartTime = ServerTime.serverTime - 4;
  // The key 2 is the same as the first argument below, which ties the recommendations to the
  // choice on show. Each of the two lists holds one mate.
  data.recommendInfo.set(2, [[mates()[1].username], [mates()[2].username]]);
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamSelectLineView, {
    args: [2, "view-bamboo", "story-inn"],
  });
  const choice = await until(() =>
    FGUIManager.ins.getActivePanel(views.VQTeamSelectLineView.uiName),
  );
  await play(900);
  choice.setSelectState(1);
  await play(200);
});

export const VQTeamConfirmView = viewScene("VQTeamConfirmView", [
  "是否使用背包中的风水罗盘?",
  "背包中存在可使用的风水罗盘：",
  220,
  2,
  () => {},
]);

export const mapBossRanking = inGame(
  async () => {
    // The townspeople try every hour.
    for (let hour = 0; hour < 4; hour++) await moveServerClock(3600);
    FGUIManager.ins.createOrOpenPanel2(views.VQTeamMapBossMainView);
    await until("排行");
    await play(600);
    tapText("排行");
    await play(900);
  },
  { cLv: 12 },
);

/** The player leads a challenge team whose members have pets of his. */
export const VQCSTeamCFormEditView = inGame(
  async () => {
    const { username, nickname, sex, headIcon, combatPower } = DC.selfVo;
    const pets = DC.getAllDeputy([], false, 0).map((pet) => toJson(pet));
    const columns = [
      { pos: [1, 9, 2], horcruxId: 5201 },
      { pos: [9, 1, 2], horcruxId: 5202 },
      { pos: [2, 0, 9], horcruxId: 0 },
    ];
    // Its answer says that he has no team.
    await until(() => VQCSTeamCCtrl.getMySvrData());
    // The spreads apply in order, so for the first column the player's own username, nickname and
    // sex replace those of mate0; for the others the spread of false adds nothing. The pets
    // overlap: member 0 has pets 0 and 1, member 1 has 1 and 2, member 2 has 2 and 3.
    const [teamLeader, ...teamMembers] = columns.map((column, at) =>
      Object.assign(new cTeamChallengeUser(), {
        ...{ username: `mate${at}`, nickname: ["", "柳青", "石敢"][at], sex: 1 + (at % 2) },
        ...(at === 0 && { username, nickname, sex }),
        ...{ headIcon, combatPower, pet: pets.slice(at, at + 2), horcruxHsfLv: 10, horcruxLv: 1 },
        ...column,
      }),
    );
    const pos = [teamLeader, ...teamMembers].map((user) => user.username);
    const team = { GUID: "own", teamLeader, teamMembers, pos };
    const { data } = VQCSTeamCCtrl;
    data.teamMap.set("own", Object.assign(new cTeamChallengeInfo(), team));
    data.myTeamGUID = "own";
    FGUIManager.ins.createOrOpenPanel2(views.VQCSTeamCFormEditView);
    await until(() => FGUIManager.ins.getActivePanel(views.VQCSTeamCFormEditView.uiName));
    await play(1800);
  },
  { cLv: 15 },
);

/** Whoever has had today's card sees it ticked off. */
export const mapBossAgain = inGame(
  async () => {
    FGUIManager.ins.createOrOpenPanel2(views.VQTeamMapBossMainView);
    await until("说明");
    await settle();
    const { data } = VQTeamCtrl;
    const goal = { type: eTeambattleType.elementLord, mainland: data.eleLord.currCfgId };
    // The key is built from the current boss's id, so the mark belongs to the boss on show. The
    // event has to follow, because the panel was opened before the data changed.
    data.paidToday = [goalKey({ ...goal, fightType: 1 })];
    E.ins.event(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED);
    await play(900);
  },
  { cLv: 12 },
);

export const VQTeamMapBossMainView = inGame(
  async () => {
    FGUIManager.ins.createOrOpenPanel2(views.VQTeamMapBossMainView);
    await until("说明");
    await play(900);
    tapText("匹配队伍");
    await play(2400);
    tapText("说明");
    await play(200);
  },
  { cLv: 12 },
);
