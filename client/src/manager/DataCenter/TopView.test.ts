/*
 * Opens the main view twice, with a closing in between, and checks the names told before any time
 * passes.
 */
import { expect, test } from "vitest";
import { play } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { EventName } from "../EventName";
import { FGUIManager, UINameConst } from "../FGUI";

test("the main view's opening tells at once that it is on top, and never the view before it", async () => {
  await startOnMainScreen();
  const { VQMainView } = UINameConst;
  const tops = heard(EventName.UI_TOP_PAGE_CHANGED);
  const told = () => tops.splice(0).map(([, name]) => name);
  FGUIManager.ins.createOrOpenPanel2(VQMainView);
  expect(told()).toEqual(["VQMainView"]);

  FGUIManager.ins.closePanel(VQMainView.uiName, false);
  await play(200);
  // Empties the list of what the closing told, so that the names below come from the reopening
  // alone.
  told();
  FGUIManager.ins.createOrOpenPanel2(VQMainView);
  const names = told();
  expect(names).toContain("VQMainView");
  expect(names).not.toContain("");
});
