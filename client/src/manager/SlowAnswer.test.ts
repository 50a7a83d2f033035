/*
 * Plays through the main screen with the server's answers held back, to see when the sign for slow
 * things appears, when it goes and what covers it. The connection has to be paused before the tap
 * or the opening that asks for something, or the answer could come before any sign is due. Signs
 * are looked up by node name among all that is on the stage.
 */
import { expect, test } from "vitest";
import { findNodes, isBehind, tap } from "../../../engine";
import { play } from "../../../testing/bench";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { opened } from "../../../testing/walking";
import { JumpView } from "../module/jump/JumpView";
import { GSMIns } from "./DataCenter";
import { UINameConst } from "./FGUI";

test("a button whose answer is slow shows that it is coming", async () => {
  await startOnMainScreen();
  JumpView.openNamed("VQGrowthFundView");
  const view = await opened(UINameConst.VQGrowthFundView);
  await play(500);
  const isDigging = () => findNodes(({ name }) => name === "pickaxe").length > 0;
  const seen = async (ms: number) => {
    await play(ms);
    return isDigging();
  };
  GSMIns.pause(); // a weak signal
  tap(view.ui.m_list.cells[0].m_free);
  // The sign is due 700 ms after the tap: at 400 it is not there yet, at 900 it is.
  expect([await seen(400), await seen(500)]).toEqual([false, true]);
  GSMIns.resume();
  expect(await seen(300)).toBe(false);
});

test("what opens over a list that is slow to come covers its sign", async () => {
  await startOnMainScreen();
  GSMIns.pause();
  JumpView.openNamed("VQExchangeCompanyView", 2);
  const market = await opened(UINameConst.VQExchangeCompanyView);
  await play(500);
  const [sign] = findNodes(({ name }) => name === "SmallLoadingSign");
  JumpView.openNamed("VQMailView");
  const mails = await opened(UINameConst.VQMailView);
  // The sign lies above the window that waits for its list, but below the one opened later.
  expect([isBehind(market.ui, sign), isBehind(sign, mails.ui)]).toEqual([true, true]);
});
