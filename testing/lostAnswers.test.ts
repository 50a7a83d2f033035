/** The server has done what the player tapped for, and its answer is lost with the line. */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { stockOf } from "../client/message/applyInventory";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { findNodes, pathOf, tap, textsOnScreen } from "../engine";
import { pay } from "../server/player";
import { LONG_FRAME_MS, play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { sampleArgs } from "./sampleArgs";
import { VETERAN } from "./tapper";

/** What these windows show stands in no record: it must be asked for again. */
const DEEDS: [ViewName, button: RegExp][] = [
  ["VQAreaGiftView", /btn_buy$/],
  ["VQBoxShopView", /btn_buy$/],
  ["VQHuoShopMainView", /btn_buy$/],
  ["VQSacrificeMainView", /lotteryBtn0$/],
  ["VQTeamMainView", /btn_unlock$/],
];

const BOX_POINTS = 233;

test("an open window says what a fresh one says", async () => {
  const { network, player } = await startOnMainScreen({
    ...{ ...VETERAN, inGuild: true },
    prepare(one) {
      VETERAN.prepare(one);
      // Whoever can pay for several pieces is asked how many.
      pay(one, [[BOX_POINTS, stockOf(one.data, BOX_POINTS) - 20]]);
    },
  });
  const textsOf = async (name: ViewName) => {
    const window: UIInfo<FUIBase> = UINameConst[name];
    FGUIManager.ins.closePanel(window.uiName);
    FGUIManager.ins.createOrOpenPanel2(window, { args: sampleArgs[name]?.() });
    const view = await until(() => FGUIManager.ins.getActivePanel(window.uiName));
    await play(800, LONG_FRAME_MS);
    return { ui: view.ui, texts: () => textsOnScreen(view.ui) };
  };
  for (const [name, button] of DEEDS) {
    const { ui, texts } = await textsOf(name);
    const before = texts();
    tap(findNodes((node) => button.test(pathOf(node)), ui)[0]);
    await play(1);
    network.cut();
    await play();
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    await play(1000, LONG_FRAME_MS);
    const after = texts();
    expect(after, name).not.toEqual(before);
    expect(after, name).toEqual((await textsOf(name)).texts());
  }
});
