/*
 * Plays the team chapter from its stage to the settlement and shows the panels around it. atStage
 * jumps to the stage, waits for the main view and then runs the scene's own steps. gather fills
 * the team, fight gathers and starts the battle, and the settlement scene goes on from fight, so
 * each step relies on the one before.
 */
import { tap, tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQTeamChapterMgr } from "../src/module/VQTeamChapter/VQTeamChapterMgr";
import { film, inGame, play, until } from "./scene";

const STAGE = 1279;
const views = UINameConst;
const SAMPLE = { cLv: 12, shipGrade: 40 };
/**
 * Looked up anew at each call. The main view must be open, since the exclamation mark only quiets
 * the compiler and an absent panel would throw here.
 */
const page = () => FGUIManager.ins.getActivePanel(views.VQTeamChapterMainView.uiName)!.ui;

const atStage = (then = async () => {}) =>
  inGame(async () => {
    JumpView.jump(STAGE);
    await until(() => FGUIManager.ins.getActivePanel(views.VQTeamChapterMainView.uiName));
    await play(1200);
    await then();
  }, SAMPLE);

async function gather(): Promise<void> {
  tap(page().m_btn_team);
  await play(600);
  tapText("一键找齐");
  await until(() => VQTeamChapterMgr.ins.teamates.length === 2);
  await play(1500);
}

async function fight(): Promise<void> {
  await gather();
  tapText("开演");
  await until(() => FGUIManager.ins.getActivePanel(views.VQBattleTeamView.uiName));
  await play(3500);
}

export const VQTeamChapterMainView = atStage();
/** With one of the two about to be replaced. */
export const teamChapterTeam = atStage(async () => {
  await gather();
  await play(2000); // the notices of those who have come
  tap(page().m_slot1);
  await play(600);
});
export const VQTeamChapterInvitationListView = atStage(async () => {
  // The slot is tapped without gather, so nobody has been found for it and the tap leads to the
  // invitations.
  tap(page().m_btn_team);
  await play(600);
  tap(page().m_slot1);
  await until("邀请");
  await play(900);
});
export const teamChapterFight = atStage(fight);
export const VQTeamChapterSettlementView = atStage(async () => {
  await fight();
  const { ui } = FGUIManager.ins.getActivePanel(views.VQBattleTeamView.uiName)!;
  // The button may not show as soon as the battle view does, so the tap waits for it.
  await until(() => ui.m_btn_skip.visible);
  tap(ui.m_btn_skip);
  await until(() => FGUIManager.ins.getActivePanel(views.VQTeamChapterSettlementView.uiName));
  await film(8, 150);
});
export const VQTeamChapterRewardView = atStage(async () => {
  tapText("谢幕礼");
  await play(1200);
});
export const VQTeamChapterYellingView = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamChapterYellingView, { args: 2 });
  await play(900);
}, SAMPLE);
export const VQTeamChapterShopView = atStage(async () => {
  tapText("铺子");
  await play(1200);
});
