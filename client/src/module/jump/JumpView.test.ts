import { beforeAll, expect, test } from "vitest";
import { canTap, findNodes, tap } from "../../../../engine";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { play, until } from "../../../../testing/bench";
import { opened, tapThrough } from "../../../../testing/walking";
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
  // The way out of the weapons' bag leads to their page, and no further.
  JumpView.openNamed("VQMagicWeaponMainView");
  await tapThrough("法宝袋");
  await opened(UINameConst.VQMagicWeaponBagView);
  JumpView.jump(exploring);
  await play(1000);
  expect(FGUIManager.ins.topPageName).toBe(VQMainView.uiName);
});

test("a page that a tip has led back to opens its windows again", async () => {
  await startOnMainScreen();
  const [tower, { VQPetTowerReward }] = [1242, UINameConst];
  JumpView.jump(tower);
  await tapThrough("首通");
  await opened(VQPetTowerReward);
  JumpView.jump(tower);
  await tapThrough("首通");
  expect(FGUIManager.ins.topPageName).toBe(VQPetTowerReward.uiName);
});

test.each([
  ["the altar with a draw's result", 1320, "祭祀1次", "VQSacrificeLotteryView"],
  ["the dog's home with its furniture", 1217, "家具", "VQDogFurnitureView"],
])("%s open on it is led back to, and can be left", async (_, target, button, over) => {
  await startOnMainScreen({ cLv: 13, chapter: 22, stock: { 204: 5 } });
  JumpView.jump(target);
  await tapThrough(button);
  await until(() => FGUIManager.ins.topPageName === over);
  JumpView.jump(1212);
  await opened(UINameConst.VQTaskMainView);
  JumpView.jump(target);
  const home = await opened(JumpView.viewOf(target)!);
  await play(1500);
  tap(findNodes((node) => node.name === "btn_back" && canTap(node), home.ui)[0]);
  await until(() => home.destroyed);
});
