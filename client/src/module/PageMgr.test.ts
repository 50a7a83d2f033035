/*
 * Guards the choice of a tabbed window's first page: every such window must have one on record,
 * and a window sent to a given tab must refresh that page and no other before it.
 */
import { expect, test, vi } from "vitest";
import { play, until } from "../../../testing/bench";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { VETERAN } from "../../../testing/tapper";
import type { PageMainCtrl, UIInfo } from "../manager/FGUI";
import { firstPageOf } from "../manager/FGUI/firstPages";
import { allViews } from "../manager/FGUI/UINameConst";
import { PageMgr } from "./PageMgr";
import { CaveTab, VQBigWorldCaveMainCtrl } from "./VQDifeng/VQBigWorldCaveMainCtrl";
import { EquipTab } from "./VQEquip/VQEquipMainCtrl";
import { ChallengePage, VQCSTeamCMainCtrl } from "./VQTeamChallenge/ctrl/VQCSTeamCMainCtrl";

test("every window with tabs has told its first page before it opens", async () => {
  await startOnMainScreen();
  const silent: string[] = [];
  for (const info of Object.values<UIInfo>(allViews)) {
    // `in` also finds an inherited `addView`, so subclasses of a tabbed window count too. An entry
    // without a view falls back to `{}` and is passed over.
    const hasTabs = "addView" in ((await info.view?.())?.prototype ?? {});
    if (hasTabs && !firstPageOf(info)) silent.push(info.uiName);
  }
  expect(silent).toEqual([]);
});

test("a window that chooses its first page itself makes none before that to which it is sent", async () => {
  await startOnMainScreen(VETERAN);
  const sent: [PageMainCtrl, tab: number][] = [
    [PageMgr.ins.equipCtrl, EquipTab.Refine],
    [VQBigWorldCaveMainCtrl.ins, CaveTab.Events],
    [VQCSTeamCMainCtrl.ins, ChallengePage.Match],
  ];
  // The spy is set before the window opens, and 300 ms follow the loading, so an early default
  // page or a late extra one would show up as a second call beside `[tab]`.
  for (const [ctrl, tab] of sent) {
    const shown = vi.spyOn(ctrl, "refresh");
    ctrl.openOrCloseMainView(true, tab);
    await until(() => ctrl.mainView && !ctrl.isPageLoading);
    await play(300);
    expect(shown.mock.calls, ctrl.uiInfo?.uiName).toEqual([[tab]]);
    ctrl.openOrCloseMainView(false);
  }
});
