import { expect, test } from "vitest";
import { startOnMainScreen } from "../../../testing/mainScreen";
import type { UIInfo } from "../manager/FGUI";
import { firstPageOf } from "../manager/FGUI/firstPages";
import { allViews } from "../manager/FGUI/UINameConst";

test("every window with tabs has told its first page before it opens", async () => {
  await startOnMainScreen();
  const silent: string[] = [];
  for (const info of Object.values<UIInfo>(allViews)) {
    const hasTabs = "addView" in ((await info.view?.())?.prototype ?? {});
    if (hasTabs && !firstPageOf(info)) silent.push(info.uiName);
  }
  expect(silent).toEqual([]);
});
