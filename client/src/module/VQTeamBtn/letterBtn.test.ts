/*
 * Checks when the floating buttons of team letters show, how often the errand sound plays and
 * where the buttons lie. The first test gets its letter from a second player who founds a team and
 * invites; the second makes two letters itself, one by a server push and one written into the
 * client's data. Both run on from the main screen as one long sequence, so a step relies on the
 * pages and letters that the steps before it left. `until` waits for a state and `play` lets time
 * pass before places are read.
 */
import { expect, test } from "vitest";
import {
  canTap,
  component,
  placeOfText,
  sound,
  stage,
  tap,
  tapText,
  text,
  uiRoot,
} from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { connectRival } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { dim, screen } from "../../../res/ui/VQCommon";
import type { TeamInviteBtn } from "../../../res/ui/VQTeamBtn";
import { eCmdType, toJson } from "../../../message/commands";
import { eTeambattleType, UILayerType } from "../../../message/enums";
import { cTeamChallengeInfo, cTeamChallengeUser } from "../../../message/vq/teamData";
import { DC } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { views } from "../../manager/FGUI/UIInfo";
import { ServerTime } from "../../utils/ServerTime";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { VQTeamInvitationLetter } from "../VQTeam/VQTeamData";

const SETUP = { cLv: 12, shipGrade: 40 };
/**
 * Whatever lies on this layer counts as a letter button, for the cast checks nothing.
 */
const buttons = () =>
  uiRoot.children.filter(({ zOrder }) => zOrder === UILayerType.Hourse) as TeamInviteBtn[];
const button = () => buttons().at(0);
/**
 * Counts over the whole history and never falls back, so a total that stays at 1 proves that no
 * second call was played.
 */
const calls = () => sound.history.filter((url) => url.includes("errand")).length;

test("letters call, and float above the screens, but over no guide, no reward and not their own list", async () => {
  const { server, player } = await startOnMainScreen(SETUP);
  const guide = (runs: boolean) => DC.setCommonState(enumBlackboard.GuideState, runs, "test");
  // The guide must run before the letter arrives, so that the letter meets it.
  guide(true);
  await play();
  const leader = connectRival(server, { account: "柳青", ...SETUP });
  leader.ask(eCmdType.teamCreate, [eTeambattleType.lingjing, 1, 1]);
  leader.ask(eCmdType.teamInvite, [eTeambattleType.lingjing, 1, 1], [player.username]);
  await until(() => VQTeamCtrl.data.invitationLetter.size === 1);
  // Gives a button that should stay away the time to appear; checked at once, the next line could
  // pass too early.
  await play(300);
  expect([button()?.visible ?? false, calls()]).toEqual([false, 0]);

  guide(false);
  // `until` hands back the button itself, and the later steps test this same object after windows
  // have come and gone.
  const floating = await until(() => button()?.visible && button());
  expect([(floating as TeamInviteBtn).m_red.count, calls()]).toEqual([1, 1]);
  FGUIManager.ins.show(UINameConst.VQGetRewardView, []);
  await until(() => !button()?.visible);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await until(() => button()?.visible);
  tap(floating as TeamInviteBtn);
  const list = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQTeamInviteListView.uiName),
  );
  await play(300);
  expect(canTap(floating as TeamInviteBtn)).toBe(false);
  (list as { close(): void }).close();
  await until(() => button()?.visible);
  // The button has been hidden and shown again twice since the first call, but no new letter came,
  // so the count is still 1.
  expect(calls()).toBe(1);
});

test("letters of two kinds have a button each: none covers another, nor an entrance, and in a window they keep to the edge", async () => {
  const { player } = await startOnMainScreen({
    ...{ cLv: 13, chapter: 22, shipGrade: 40, inGuild: true },
  });
  // The places expected below are exact numbers and hold for this size.
  stage.setSize(1440, 2160);
  // Lists the entrances whose label has no place on the screen; an empty list means that none is
  // covered.
  const covered = () => ["任务", "笔记", "捉魂匣"].filter((entrance) => !placeOfText(entrance));
  const user = Object.assign(new cTeamChallengeUser(), { username: "柳青", nickname: "柳青" });
  const team = Object.assign(new cTeamChallengeInfo(), { GUID: "theirs", teamLeader: user });
  // One letter of each kind. Writing into the map tells nobody, so the second needs its event sent
  // by hand. Both have fixed keys: another call renews the two letters instead of adding more.
  const invite = () => {
    player.push(eCmdType.teamChallengeRecInvite, { numbers: [0], texts: [toJson(team)] });
    const letter = Object.assign(new VQTeamInvitationLetter(), { time: ServerTime.serverTime });
    VQTeamCtrl.data.invitationLetter.set("room", letter);
    E.ins.event(EventName.VQ_TEAM_INVITE_LETTER_CHANGED);
  };
  invite();
  await until(() => buttons().length === 2);
  await play(16);
  const places = () => buttons().map(({ x }) => x);
  const areFree = () => buttons().every(canTap) && covered().length === 0;
  expect([places(), areFree()]).toEqual([[194, 194], true]);
  tapText("营地");
  await until(() => FGUIManager.ins.topPageName === UINameConst.VQMainCampsiteView.uiName);
  await play(600);
  expect([places(), areFree()]).toEqual([[194, 194], true]);
  // The market's stalls come to lie there.
  tapText("集市");
  // No wait stands between tap and check, so the buttons must go, and two lines on come back,
  // within the tap itself.
  expect(buttons().some(({ visible }) => visible)).toBe(false);
  tapText("集市");
  expect(buttons().every(({ visible }) => visible)).toBe(true);
  tapText("灵兽");
  await until(() => FGUIManager.ins.topPageName === UINameConst.VQPetBagView.uiName);
  await play(600);
  expect([places(), canTap(buttons()[0])]).toEqual([[0, 0], true]);

  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAreaMainView);
  const area = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQAreaMainView.uiName));
  await play(900);
  const arrow = area.ui.m_btn_left.localToGlobalRect();
  // Beside the arrow means wholly above its top or wholly below its bottom; merely touching it is
  // allowed.
  const isBeside = ({ y, height }: TeamInviteBtn) => y + height <= arrow.y || y >= arrow.bottom;
  expect([places(), buttons().every(isBeside)]).toEqual([[0, 0], true]);
  area.close();

  // Between his rows there is room for one, and for the other only above them.
  const row = (top: number, height: number) => text("行", { left: 0, width: 300, top, height });
  // The rows cover 600 to 1000 and 1140 to 2040 at the left edge, which leaves a gap of 140.
  class Crowded extends FUIBase {
    static override ui = component(
      "Test",
      "Crowded",
      screen({ mask: dim(), upper: row(600, 400), lower: row(1140, 900) }),
    );
  }
  const { Full } = views({ Full: { view: async () => Crowded } });
  invite(); // the first have run out
  FGUIManager.ins.show(Full);
  await until("行");
  await until(() => buttons().every(({ visible }) => visible));
  await play(900);
  const heights = () => buttons().map(({ y }) => y);
  // Both lie 112 above the top of a row: 1140 - 112 = 1028 in the gap, and 600 - 112 = 488 above
  // the upper row.
  expect(heights()).toEqual([1028, 488]);
  // A tab's page has more of them; on a full one they still lie off each other.
  const upper = FGUIManager.ins.getActivePanel(Full.uiName)!.ui.getChild("upper")!;
  // The upper row still ends at 480 + 520 = 1000, so the gap keeps its button and only the other
  // moves, to 480 - 112 = 368. No event is sent: the buttons have to notice it within the time
  // played.
  upper.set({ top: 480, height: 520 });
  await play(2000);
  expect(heights()).toEqual([1028, 368]);
  upper.set({ top: 160, height: 840 });
  E.ins.event(EventName.UI_TOP_PAGE_CHANGED, Full.uiName);
  expect(heights()).toEqual([1028, 368]); // a phone would lay out the whole page within the tap
  await play(100);
  // The second button now lies 1152 - 1028 = 124 below the first, over the lower row but clear of
  // its neighbour.
  expect(heights()).toEqual([1028, 1152]);
  FGUIManager.ins.closePanel(Full.uiName);

  FGUIManager.ins.closePanel(UINameConst.VQPetBagView.uiName);
  await play(600);
  tapText("探宝团");
  await until(() => FGUIManager.ins.topPageName === UINameConst.VQGuildWorldView.uiName);
  await play(900);
  const entrances = ["团院", "礼物", "战报", "集结", "玩法"];
  expect([canTap(buttons()[0]), entrances.every(placeOfText)]).toEqual([true, true]);
});
