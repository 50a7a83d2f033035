/*
 * Opens the ladder by a jump and walks from there to one of its windows by tapping the words on
 * the buttons. atLadder turns a list of words into a scene, and an optional last step runs once
 * the taps are done.
 */
import { tap, tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const LADDER = 1239;

const atLadder = (words: string[], options?: GameOptions, then = async () => {}) =>
  inGame(async () => {
    JumpView.jump(LADDER);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQLadderMatchView.uiName));
    await play(1200);
    for (const word of words) {
      // The word has to be on screen before it can be tapped, so every step waits for the window
      // that the previous tap opened.
      await until(word);
      await settle();
      tapText(word);
      await play(700);
    }
    await then();
  }, options);

export const VQLadderMatchView = atLadder([]);
export const ladderVersus = atLadder(["找个对手"], {}, () => film(6, 200));
export const VQLadderRewardView = atLadder(["奖励"]);
export const ladderGrades = atLadder(["奖励", "段位"]);
export const ladderPlaces = atLadder(["奖励", "名次"]);
export const VQLadderRankView = atLadder(["排行"]);
export const ladderShop = atLadder(["商店"], { stock: { 231: 200 } });

export const VQLadderSettlementView = atLadder(["找个对手"], {}, async () => {
  const windows = FGUIManager.ins;
  const { ui } = await until(() => windows.getActivePanel(UINameConst.VQCombat.uiName));
  // The fight is skipped as soon as the button allows it, with another try on each round until the
  // settlement panel is active. The combat ui was fetched before the loop and may be disposed
  // during it, hence the check before its button is read.
  while (!windows.getActivePanel(UINameConst.VQLadderSettlementView.uiName)) {
    if (!ui.isDisposed && !ui.m_btn_skip.grayed) tap(ui.m_btn_skip);
    await play(1000);
  }
  await play(900);
});
