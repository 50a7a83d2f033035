/*
 * Opens each entry of `openings` twice within one game, waits for its `isThere` and clears it
 * away, so the second round also shows whether the first left something behind.
 */
import { expect, test } from "vitest";
import { UIComponent, uiRoot } from "../../engine";
import { play, until } from "../../testing/bench";
import { startGame } from "../../testing/startGame";
import { FGUIManager } from "../src/manager/FGUI";
import { openings } from "./openings";
import { SEASONED_GUEST } from "./seasonedGuest";

test("each screen that is timed on a slow phone opens, and opens again", async () => {
  const { sample: player, ...guest } = SEASONED_GUEST;
  await startGame({ ...guest, player });
  const views = FGUIManager.ins;
  const missing: string[] = [];
  for (const [name, { open, isThere, close }] of Object.entries(openings))
    for (const time of ["first", "second"]) {
      // The panels open by now are handed to `closeAllPanel` below, which sets them apart from
      // those the entry adds.
      const before = [...views.uiDic.keys()];
      const sheet = uiRoot.addChild(new UIComponent());
      await open(sheet);
      // A wait that fails is noted and the loop goes on, so one run names every screen that did
      // not come.
      await until(isThere).catch(() => missing.push(`${name}, the ${time} time`));
      await close?.();
      sheet.dispose();
      views.closeAllPanel(before);
      await play();
    }
  expect(missing).toEqual([]);
});
