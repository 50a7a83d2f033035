/*
 * Stages the task, check-in, player level and title pages, plus a few moments such as a level-up.
 * Pages are reached by window name and tab through `page`, or by a jump through `openTitlePage`,
 * and a script waits for a text or panel before it lets time play. Moments are brought about on
 * the client, by changing the player's data or raising an event, and are then played or filmed.
 */
import { tap, tapText } from "../../engine";
import { enumStatus } from "../message/enums";
import { sampleRewards } from "../src/debug/samples";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { FGUITipsManager } from "../src/module/Tips/FGUITipsManager";
import { film, type GameOptions, inGame, play, until, viewScene } from "./scene";

/** A tab of a window, once `text` stands on it. */
const page = (window: string, tab: number, text: string, options?: GameOptions) =>
  inGame(async () => {
    // The text is the only sign that the tab has opened, so it should be one that the window's
    // other tabs lack; the four task tabs each wait for a different one.
    JumpView.openNamed(window, tab);
    await until(text);
    await play(900);
  }, options);

async function openTitlePage() {
  JumpView.jump(1213);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQPlayerLevelViewNew.uiName),
  );
  // The panel is active before its opening animation ends. Callers tap its cells and buttons
  // without a further wait, so the wait belongs here.
  await until(() => view.isShowAniCompleted);
  return view;
}

export const VQMainTaskView = page("VQTaskMainView", 0, "本幕主线");
export const VQDailyTaskView = page("VQTaskMainView", 1, "今日活跃");
export const VQWeeklyQuestsView = page("VQTaskMainView", 2, "本周活跃");
export const VQAchievementView = page("VQTaskMainView", 3, "已记下的成就");
export const VQDailyCheckinView = page("VQDailyMainView", 0, "第7天");
export const VQPlayerLevelListView = page("VQPlayerLevelMainView", 0, "最终形象");
export const VQPlayerLevelTaskView = page("VQPlayerLevelMainView", 1, "掌灯人的历练");
export const VQPlayerLevelNewGiftView = page("VQPlayerLevelMainView", 2, "七五折");
export const VQPlayerLevel3View = page("VQPlayerLevel3MainView", 0, "晋升条件");

export const titleEarly = inGame(async () => void (await openTitlePage()), { cLv: 5 });
export const titleHighest = inGame(
  async () => {
    await openTitlePage();
    await until("已是最高头衔");
  },
  { cLv: 30 },
);

export const VQAreaFuncView = inGame(
  async () => {
    tap((await openTitlePage()).ui.m_list_privilege.cells[0]);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQAreaFuncView.uiName));
    await play(400);
  },
  { cLv: 3 },
);

export const VQPlayerLevelLvUpViewNew = inGame(
  async () => {
    await openTitlePage();
    // The event is raised directly with sample rewards, so the window opens while the player's
    // level stays at 6.
    E.ins.event(EventName.VQ_PLAYER_LEVEL_UP_REWARD, [sampleRewards(3)]);
    await until("点击空白处继续");
  },
  { cLv: 6 },
);

export const titleRising = inGame(
  async () => {
    await openTitlePage();
    tapText("晋升");
    await until("头衔晋升");
    await film(3, 150);
    await until("点击空白处继续");
    // Started right before the second film, so that the film has the list's animation from its
    // beginning. If the window is gone, the call is skipped and the filming goes on.
    FGUIManager.ins.getActivePanel(UINameConst.VQPlayerLevelLvUpViewNew.uiName)?.playListShowAni();
    await film(9, 400);
  },
  { cLv: 3 },
);

export const VQPlayerLevelGiftPushView = viewScene("VQPlayerLevelGiftPushView", undefined, {
  cLv: 3,
});

export const VQLoongLvUpView = inGame(async () => {
  DC.selfVo.vq_antiqueData.loong = 2;
  FGUITipsManager.ins.getData(EventName.VQ_LOONG_LVUP).show();
  await until("龙脉贯通");
  await play(600);
});

/** The main task is met, and its sign flies into the line. */
export const taskMet = inGame(async () => {
  // The event carries no data, so the new status has to stand in `newTask` before it is raised.
  DC.selfVo.newTask.status = enumStatus.kelingqu;
  E.ins.event(EventName.NEW_TASK_CHANGE);
  await film(8, 200);
});
