/*
 * Checks the banner inside the main screen's menu: when it pages, what holds it still, where a tap
 * on it leads, and that its table covers the festivals. The first test runs a started game with
 * real time steps, the second compares table rows only.
 */
import { expect, onTestFinished, test } from "vitest";
import { stage } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { loadTables } from "../../../../tables";
import { zvCfg } from "../../../cfg/zvCfg";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { VQActivity1Tbl, VQActivityFastTbl } from "../../tbl";
import { ActivityChange } from "../VQActivity/ActivityChange";
import { VQActivityManager } from "../VQActivity/VQActivityManager";

test("the menu's banner pages from two entries on, waits for the finger that holds it, and leads on", async () => {
  await startGame();
  // No activity has a banner.
  VQActivityManager.ins.userActivityData.listArr = [];
  E.ins.event(EventName.ACTIVITY_DATA_CHANGE, [ActivityChange.Init]);
  await tapThrough("菜单");
  const { m_list, m_page } = (await opened(UINameConst.VQMainView)).ui.m_menuComp.m_content;
  // A single entry remains, and dragging is off because there is nothing to page to.
  expect([m_list.numItems, m_list.scrollPane.touchEffect]).toEqual([1, false]);

  zvCfg.openAssistant = true;
  // The switch is shared by whatever runs after this test, so it is put back even on failure.
  onTestFinished(() => void (zvCfg.openAssistant = false));
  E.ins.event(EventName.VQ_REFRESH_BANNER_LIST);
  const { x, y } = m_list.localToGlobal();
  const { input } = stage;
  input.press(x + 50, y + 50, 1);
  input.press(x + 90, y + 50, 2);
  // Only the second finger is lifted. The first still holds the banner, so 5000 ms pass without a
  // turn, though 4600 are enough once it lets go.
  input.cancel(2);
  await play(5000);
  expect(m_page.selectedIndex).toBe(0);
  input.cancel(1);
  await play(4600);
  expect([m_page.selectedIndex, m_list.scrollPane.posX]).toEqual([1, m_list.width]);

  await tapThrough("每周提篮");
  await until("每周一篮");
});

test("the menu's banner tells of every festival", () => {
  loadTables();
  const told = VQActivityFastTbl.getArrByType(1).map((row) => row.function);
  const festivals = VQActivity1Tbl.getAllCfg().filter(({ trigger }) => trigger === "Hub");
  // Compares names, so that a failure lists the festivals that have no banner row.
  expect(festivals.filter(({ pos }) => !told.includes(pos)).map(({ name }) => name)).toEqual([]);
});
