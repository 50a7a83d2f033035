/*
 * Plays the daily levels against a running server and checks the state rules by table. The long
 * test goes from the hub through a won fight, the window's return, a sweep, the refusal when no
 * entries are left and a server restart, each step building on the one before. The table calls
 * `stateOfLevel` alone.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { giveMainTask } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { openSettlement, skipFight, startFighter } from "../../../../testing/fights";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { enumStatus, MainBottomBtnEm } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQDailyLevelTbl, VQMonthCardTbl } from "../../tbl";
import { MONTH_CARD } from "../VQWelfare/rules/cards";
import { DailyLevelState, stateOfLevel } from "./rules";
import { VQDailyLevelMgr } from "./VQDailyLevelMgr";

/** Asks for an entry. */
const MAIN_TASK = 1054;

const { VQDailyLevelChallengeView: Window, VQMonthCardPopView: Offer } = UINameConst;

test("from the hub: a level is beaten, then swept, and the day's entries end", async () => {
  const running = await startFighter({ cLv: 11, shipGrade: 60 });
  await tapThrough("玩法", "冒险", "每日关卡");
  tap((await opened(Window)).ui.m_challengeBtn);
  await skipFight();
  const settlement = await until(openSettlement);
  await play(600);
  settlement.onClosePanel();
  await play(800);
  // The win has used one entry and cleared level 1; the sweep below uses the second and leaves
  // `cleared` as it is.
  expect(VQDailyLevelMgr.ins.records[1]).toEqual({ dayCount: 1, cleared: 1 });

  // The window has come back by itself, and the hub under it.
  const view = await opened(Window);
  expect(running.bar.getSelectIdx()).toBe(MainBottomBtnEm.Play);
  expect(view._dataArr.map(({ state }) => state)).toEqual([
    DailyLevelState.Sweep,
    DailyLevelState.Both,
  ]);
  expect(view.ui.m_sweepBtn.m_red.visible).toBe(true);
  tap(view.ui.m_sweepBtn);
  // The window reads its record from the manager, so this waits until the server's new count has
  // arrived.
  await until(() => view._info?.dayCount === 2);
  expect(view.ui.m_sweepBtn.m_red.visible).toBe(false);
  // Two of two entries are used, which leaves 0, drawn in red.
  expect(view.ui.m_lab_count.text).toContain("[color=#FF0000]0[/color]/2");
  expectSameStock(running.player);
  await play(1500);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(500);
  // Calls the handler itself: the button is grey by now, and the refusal is what is tested.
  view._onClickChallengeBtn();
  // What the card does, and no more: it adds no entries.
  const offer = await opened(Offer);
  expect(offer.ui.m_desc.cells.map((strip) => strip.m_title.text)).toEqual(
    VQMonthCardTbl.getCfg(MONTH_CARD)!.describe,
  );
  // The guide was ahead of the line: no entry is left for the task that comes now.
  giveMainTask(running.player, MAIN_TASK);
  await restartServer(running);
  // Both numbers must outlive the restart, or the day's entries would come back with it.
  expect(VQDailyLevelMgr.ins.records[1]).toEqual({ dayCount: 2, cleared: 1 });
  await until(() => DC.selfVo.newTask.status === enumStatus.kelingqu);
});

// `title` is the player's level as `stateOfLevel` takes it. Level 2 with nothing cleared is locked
// even at title 20, because 2 is more than one step above 0. Titles 5 and 4 stand on the two sides
// of level 1's condition.
test.each([
  { level: 1, cleared: 0, title: 5, state: DailyLevelState.Challenge },
  { level: 1, cleared: 0, title: 4, state: DailyLevelState.Locked },
  { level: 2, cleared: 0, title: 20, state: DailyLevelState.Locked },
  { level: 2, cleared: 1, title: 6, state: DailyLevelState.Both },
  { level: 1, cleared: 1, title: 6, state: DailyLevelState.Sweep },
])("level $level after $cleared with title $title", ({ level, cleared, title, state }) => {
  const row = VQDailyLevelTbl.getCfg(level)!;
  expect(stateOfLevel(row, { dayCount: 0, cleared }, title)).toBe(state);
});
