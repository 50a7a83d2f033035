/*
 * Opens the world boss view, then taps its way through a list of button texts and ends with a step
 * of the scene's own. Each text is waited for and the view left to settle before the tap, so the
 * words must stand in the order in which the buttons appear.
 */
import { tap, tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { type GameOptions, inGame, play, settle, until } from "./scene";

const atBoss = (words: string[], options?: GameOptions, then = async () => {}) =>
  inGame(async () => {
    JumpView.jump(1231);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQWorldBossView.uiName));
    await play(1200);
    for (const word of words) {
      await until(word);
      await settle();
      tapText(word);
      await play(700);
    }
    await then();
  }, options);

export const VQWorldBossView = atBoss([]);
export const VQWorldBossRankView = atBoss(["过秤榜"], {}, async () => {
  await until("未上榜");
  await play(300);
});
export const VQWorldBossSettlementView = atBoss(["上秤"], {}, async () => {
  const windows = FGUIManager.ins;
  const { ui } = await until(() => windows.getActivePanel(UINameConst.VQCombat.uiName));
  while (!windows.getActivePanel(UINameConst.VQWorldBossSettlementView.uiName)) {
    // The loop runs until the settlement window is active. The combat window may be disposed of
    // before that, so its button is looked at only while the window lives, and tapped only when
    // not greyed.
    if (!ui.isDisposed && !ui.m_btn_skip.grayed) tap(ui.m_btn_skip);
    await play(1000);
  }
  await play(900);
});
export const worldBossWeighed = atBoss(["上秤"], {}, async () => {
  const windows = FGUIManager.ins;
  const { ui } = await until(() => windows.getActivePanel(UINameConst.VQCombat.uiName));
  while (!windows.getActivePanel(UINameConst.VQWorldBossSettlementView.uiName)) {
    if (!ui.isDisposed && !ui.m_btn_skip.grayed) tap(ui.m_btn_skip);
    await play(1000);
  }
  await until("下秤");
  await settle();
  tapText("下秤");
  await play(1500);
});
