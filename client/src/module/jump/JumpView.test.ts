import { beforeAll, expect, test } from "vitest";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { until } from "../../../../testing/bench";
import { opened } from "../../../../testing/walking";
import { loadTables } from "../../../../tables";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQActivity1Tbl, VQGamePanelTbl, VQGuildWorldActivityTbl } from "../../tbl";
import { JumpView } from "./JumpView";

beforeAll(() => loadTables());

test.each([
  [
    "the way of every function",
    () => VQGamePanelTbl.getAllCfg().map(({ data }) => String(data[0])),
  ],
  ["every activity", () => VQActivity1Tbl.getAllCfg().map(({ clientkey }) => clientkey)],
  ["every activity of a guild", () => VQGuildWorldActivityTbl.getAllCfg().map((row) => row.uiName)],
])("%s leads to a built view", (_, namesOf) => {
  const names = namesOf();
  expect(names).not.toEqual([]);
  expect(names.filter((name) => !UINameConst.getUIInfoByKey(name)?.view)).toEqual([]);
});

test("a jump to a window that lies open under another brings it forward, on the page that is meant; one to the main screen leaves them", async () => {
  await startOnMainScreen();
  const { VQBlackMarketView, VQTaskMainView, VQMainView } = UINameConst;
  const [dailyShop, cycleShop, tasks, exploring] = [1234, 1350, 1212, 1211];
  JumpView.jump(dailyShop);
  const shop = await opened(VQBlackMarketView);
  JumpView.jump(tasks);
  await opened(VQTaskMainView);
  expect(FGUIManager.ins.topPageName).toBe(VQTaskMainView.uiName);
  JumpView.jump(cycleShop);
  await opened(VQBlackMarketView);
  expect([FGUIManager.ins.topPageName, shop.mainCtrl?.currentPageIndex]).toEqual([
    VQBlackMarketView.uiName,
    2,
  ]);
  JumpView.jump(exploring);
  await until(() => FGUIManager.ins.topPageName === VQMainView.uiName);
});
