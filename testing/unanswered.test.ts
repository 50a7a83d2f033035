/** What the server is still being asked for, no window tells to be missing. */
import { expect, test } from "vitest";
import { FGUIManager, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { textsOnScreen } from "../engine";
import { LONG_FRAME_MS, play } from "./bench";
import { startOnMainScreen } from "./mainScreen";

const SLOW_ANSWER_MS = 2500;
/**
 * Each row gives a window and the texts that would claim there is nothing. They are compared with
 * whole texts on the screen, so "1" matches a lone 1 but not "10".
 */
const WORDS: [view: UIInfo, ...words: string[]][] = [
  [UINameConst.VQRankMainView, "我还没上榜", "我们团还没上榜"],
  [UINameConst.VQSeasonScoreOverviewView, "未上榜"],
  [UINameConst.VQArenaChallengeListViewNew, "擂台边没人"],
  [UINameConst.VQAuctionCompanyContentView, "台上空着"],
  [UINameConst.VQWRankListView, "还没有人上榜", "未上榜"],
  [UINameConst.VQAreaPeakView, "1"],
  [UINameConst.VQArenaView, "虚位以待", "擂台刚扫过"],
  [UINameConst.TravelView, "第1名还在路上"],
];

test("a window says that there is nothing once it knows, and not before", async () => {
  const { network } = await startOnMainScreen({ cLv: 20, chapter: 50, inGuild: true });
  const said: string[] = [];
  for (const [view, ...words] of WORDS) {
    await FGUIManager.ins.preload(view);
    // The hold begins before the window opens and lasts through the 2500 ms of play, so whatever
    // it says by then it says without an answer.
    network.isHeld = true;
    FGUIManager.ins.createOrOpenPanel2(view);
    await play(SLOW_ANSWER_MS, LONG_FRAME_MS);
    const texts = textsOnScreen(FGUIManager.ins.getActivePanel(view.uiName)!.ui);
    said.push(...texts.filter((text) => words.includes(text)));
    // The hold ends before the closing and the extra play, so that the next window is preloaded
    // with the network answering again.
    network.isHeld = false;
    FGUIManager.ins.closePanel(view.uiName);
    await play();
  }
  expect(said).toEqual([]);
});
