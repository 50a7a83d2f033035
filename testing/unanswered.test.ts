/** What the server is still being asked for, no window tells to be missing. */
import { expect, test } from "vitest";
import { FGUIManager, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { textsOnScreen } from "../engine";
import { play } from "./bench";
import { startOnMainScreen } from "./mainScreen";

const WORDS: [view: UIInfo, ...words: string[]][] = [
  [UINameConst.VQRankMainView, "我还没上榜", "我们团还没上榜"],
  [UINameConst.VQSeasonScoreOverviewView, "未上榜"],
  [UINameConst.VQArenaChallengeListViewNew, "擂台边没人"],
  [UINameConst.VQAuctionCompanyContentView, "台上空着"],
];

test("a window says that there is nothing once it knows, and not before", async () => {
  const { network } = await startOnMainScreen({ cLv: 20, chapter: 50, inGuild: true });
  const said: string[] = [];
  for (const [view, ...words] of WORDS) {
    await FGUIManager.ins.preload(view);
    network.isHeld = true;
    FGUIManager.ins.createOrOpenPanel2(view);
    await play(300);
    const texts = textsOnScreen(FGUIManager.ins.getActivePanel(view.uiName)!.ui);
    said.push(...texts.filter((text) => words.includes(text)));
    network.isHeld = false;
    FGUIManager.ins.closePanel(view.uiName);
    await play();
  }
  expect(said).toEqual([]);
});
