/*
 * Opens the loading view for waits of chosen length and compares the hints shown, checking that an
 * unread one returns and a read one gives way.
 */
import { expect, test } from "vitest";
import { LONG_FRAME_MS, play } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { readingMs } from "../popup/attention";

const { VQExploreLoadingView } = UINameConst;

/** What there is to read during a wait that is longer than a glance by so much. */
async function hintOfWait(ms: number): Promise<string> {
  FGUIManager.ins.createOrOpenPanel(VQExploreLoadingView);
  const { ui } = await opened(VQExploreLoadingView);
  // The hint appears 700 ms after opening, so it stands for roughly 200 + `ms`.
  await play(900 + ms, LONG_FRAME_MS);
  const { text } = ui.m_title;
  FGUIManager.ins.closePanel(VQExploreLoadingView.uiName);
  return text;
}

test("a hint that was gone too soon comes again with the next wait, until it can have been read", async () => {
  await startOnMainScreen();
  const hint = await hintOfWait(100);
  // This second wait uses up the remaining reading time, so the next one may pick anew.
  expect(await hintOfWait(readingMs(hint))).toBe(hint);
  // Picks are random and may repeat, hence three tries.
  const others = [await hintOfWait(5000), await hintOfWait(5000), await hintOfWait(5000)];
  expect(others.some((other) => other !== hint)).toBe(true);
});
