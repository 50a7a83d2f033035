/*
 * Shows the way into the treasure realm: the road, the gifts, the gate with its ranking and some
 * single tips. atGate sets the guide step, jumps to the realm, taps 竹溪 and waits for the gate
 * before the scene's own steps. pretendGrades writes progress into VQTeamCtrl.data, and its
 * callers refresh the open view afterwards. The last scenes take no such road and name just a view
 * and its arguments.
 */
import { eTeambattleType } from "../message/enums";
import { tap, tapText } from "../../engine";
import { moveServerClock } from "../src/debug/serverClock";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQTeamCtrl } from "../src/module/VQTeam/VQTeamCtrl";
import { film, inGame, play, until, viewScene } from "./scene";

const REALM = 1238;
const views = UINameConst;
const SAMPLE = { cLv: 12, shipGrade: 40, stock: { 207: 4 } };
const { lingjing } = eTeambattleType;

/** Two depths of the first land lie behind the player. */
async function pretendGrades(): Promise<void> {
  const { data } = VQTeamCtrl;
  // The server's own history has to come first, or it could overwrite the grades set below.
  await until(() => data.historyUpdateTime > 0);
  // In land 1, depth 1 has grade 4 and depth 2 has grade 2.
  data.history = { [lingjing]: { 1: { 1: 4, 2: 2 } } };
  data.unlockLingjingCfgId = { 1: 2 };
  data.lingjingRankPresonNum = { 1: 12, 2: 3 };
}

const atGate = (then: () => Promise<void>) =>
  inGame(async () => {
    // Done before the jump, so the guide step is already in place when the realm opens.
    VQTeamCtrl.setPassGuideStep(5);
    JumpView.jump(REALM);
    await until("竹溪");
    await play(900);
    tapText("竹溪");
    await until(() => FGUIManager.ins.getActivePanel(views.VQTeamMainView.uiName));
    await play(900);
    await then();
  }, SAMPLE);

const gate = () => FGUIManager.ins.getActivePanel(views.VQTeamMainView.uiName)!;

/** The road after twelve days, with grades and rewards. */
export const teamRoad = inGame(
  async () => {
    JumpView.jump(REALM);
    await until("竹溪");
    await play(600);
    await pretendGrades();
    FGUIManager.ins.getActivePanel(views.VQTeamPlayMenuView.uiName)?.refresh();
    await play(900);
  },
  { ...SAMPLE, serverDay: 12 },
);

export const teamGifts = inGame(async () => {
  JumpView.jump(REALM);
  await until("礼包");
  await play(900);
  tapText("礼包");
  await until("三人行");
  await play(1500);
}, SAMPLE);

export const VQTeamMainView = atGate(async () => {
  await pretendGrades();
  gate().refresh();
  await play(900);
  tap(gate().ui.m_ball3);
  await play(300);
});
export const teamGateDark = atGate(async () => {});
export const teamGateLit = atGate(async () => {
  tapText("点亮");
  await film(8, 200);
});
export const VQTeamLingJingRankView = atGate(async () => {
  // Eight hours pass one at a time before the ranking is opened, each awaited before the next
  // begins.
  for (let hour = 0; hour < 8; hour++) await moveServerClock(3600);
  tap(gate().ui.m_btn_rank);
  await play(1500);
});

export const VQTeamPassRewardView = viewScene("VQTeamPassRewardView", [1, 1]);
export const VQTeamFirstDoubleTips = viewScene("VQTeamFirstDoubleTips", [1, 2, () => {}]);
export const VQTeamBuffAppearTips = viewScene("VQTeamBuffAppearTips", [1, () => {}]);
export const VQTeamMyLuckyStarTips = viewScene("VQTeamMyLuckyStarTips", [1, 2, () => {}]);
