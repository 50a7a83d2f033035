/*
 * Chooses a speed, cuts the connection right after the window closes, and expects client and
 * server to agree once the player is connected again.
 */
import { expect, test } from "vitest";
import { tapText } from "../../../../engine";
import { exploreSpeedOf } from "../../../../server/features/privileges";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQAutoExploreMgr } from "./VQAutoExploreMgr";

test("a speed that is chosen as the line goes reaches the server with the next login", async () => {
  const { network, player, server } = await startOnMainScreen({ cLv: 20 });
  const speeds = () => [VQAutoExploreMgr.ins.speed, exploreSpeedOf(player, server.now)];
  const choose = async (title: string) => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAutoExploreView);
    const view = await opened(UINameConst.VQAutoExploreView);
    tapText(title);
    view.close();
  };
  // 三倍 comes first so that 一倍 has something to undo: the second pass covers the message that
  // switches the former privilege off, as 一倍 has none of its own.
  for (const [title, speed] of [
    ["三倍", 3],
    ["一倍", 1],
  ] as const) {
    await choose(title);
    network.cut();
    await until(() => player.connection);
    await play(2000);
    expect(speeds()).toEqual([speed, speed]);
  }
});
