/*
 * Follows jumps through the real main screen: which view a way leads to, which windows it leaves
 * open, and on which page of the bar it ends. The first tests only compare the names in the tables
 * with the registered views. The others start a main screen, jump, wait until a window is open or
 * on top, and then look at the order of the windows. Jumps finish over time, so each has to be
 * waited for before the next step.
 */
import { beforeAll, expect, test, vi } from "vitest";
import { canTap, findNodes, tap } from "../../../../engine";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { opened, tapThrough } from "../../../../testing/walking";
import { loadTables } from "../../../../tables";
import { MainBottomBtnEm, PopupType, ServerCounter, ShopTypeEm } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQActivity1Tbl, VQGamePanelTbl, VQGuildWorldActivityTbl, VQWeekTaskTbl } from "../../tbl";
import { JumpView } from "./JumpView";

/** A group of `VQDialogGroup`. */
const STORY = 1801;

beforeAll(() => loadTables());

// The names come from functions because `test.each` takes its rows while the file is read, before
// `beforeAll` has loaded the tables.
test.each([
  [
    "the way of every function",
    () => VQGamePanelTbl.getAllCfg().map(({ data }) => String(data[0])),
  ],
  ["every activity", () => VQActivity1Tbl.getAllCfg().map(({ clientkey }) => clientkey)],
  ["every activity of a guild", () => VQGuildWorldActivityTbl.getAllCfg().map((row) => row.uiName)],
])("%s leads to a built view", (_, namesOf) => {
  const names = namesOf();
  // An empty table would otherwise pass, as it has no name without a view.
  expect(names).not.toEqual([]);
  expect(names.filter((name) => !UINameConst.getUIInfoByKey(name)?.view)).toEqual([]);
});

test("a jump to a window that lies open under another brings it forward, on the page that is meant; one to the main screen leaves them", async () => {
  await startOnMainScreen();
  const { VQBlackMarketView, VQTaskMainView, VQMainView } = UINameConst;
  // Rows of `VQGamePanel`. The two shops lead to the same window but to different pages of it.
  const [dailyShop, cycleShop, tasks, exploring] = [1234, 1350, 1212, 1211];
  JumpView.jump(dailyShop);
  const shop = await opened(VQBlackMarketView);
  JumpView.jump(tasks);
  await opened(VQTaskMainView);
  expect(FGUIManager.ins.topPageName).toBe(VQTaskMainView.uiName);
  JumpView.jump(cycleShop);
  await opened(VQBlackMarketView);
  // `shop` is the window from the first jump: it was brought over the tasks and turned to page 2,
  // not built a second time.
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
  // `clearTheView` copies the names and closes them from the top down, so the weapons' page, to
  // which the bag leads back, is closed in its turn.
  expect(FGUIManager.ins.topPageName).toBe(VQMainView.uiName);
  // A story that a letter has led out of is told to its end.
  E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, STORY]);
  const story = await opened(UINameConst.VQDialogView);
  JumpView.jump(exploring);
  await play(1000);
  // The dialog is among the views that `clearTheView` keeps, so the same jump that swept the bag
  // away passes it over.
  expect(story.destroyed).toBe(false);
});

test("a goal of bosses leads to the wanted ones, and as long as none are wanted to those of the story", async () => {
  const bosses = VQWeekTaskTbl.getAllCfg().find(({ type }) => type === ServerCounter.BossesBeaten)!;
  await startOnMainScreen();
  JumpView.jump(bosses.moduleID!);
  await opened(UINameConst.VQBossWantedView);

  // Here the bosses' function is still closed, so `jump` turns to the exploration before `mayJump`
  // could give a reason. That is why the bag is gone and no notice was heard.
  await startOnMainScreen({ player: "created", chapter: 4, pointsCleared: 0 });
  const said = notices();
  JumpView.openNamed("VQBagMainView");
  await opened(UINameConst.VQBagMainView);
  JumpView.jump(bosses.moduleID!);
  await play(1000);
  expect([FGUIManager.ins.topPageName, said]).toEqual([UINameConst.VQMainView.uiName, []]);
});

const [SHOP, EXPLORING, BIG_WORLD, DICE_BOARD] = [1234, 1211, 1228, 1246];
const [CAMP, DOG_HOUSE, GUILD, GUILD_MAP, TRAVEL] = [1225, 1217, 1232, 1258, 1245];
const settings = { idleResidents: true };

/** A shop, opened on the board: its goods' tips have ways to everywhere. */
async function shopOnDiceBoard() {
  // The board has to come first, so that the shop lies over it.
  JumpView.jump(DICE_BOARD);
  await opened(UINameConst.ExpeditionMainView);
  JumpView.jump(SHOP);
  await opened(UINameConst.VQBlackMarketView);
}

test("out of a shop on the dice board every way to a page stands on it, with nothing over a page itself", async () => {
  const { bar } = await startOnMainScreen({ cLv: 14, chapter: 22, inGuild: true, settings });
  const { VQMainView, ExpeditionMainView } = UINameConst;
  const { TanBao, Campsite, Guild, Play } = MainBottomBtnEm;
  const isOnBoard = () => FGUIManager.ins.getActivePanel(ExpeditionMainView.uiName) !== undefined;
  // The page that the bar must show afterwards, and whether the board is still open. It is kept
  // only by ways on the exploration's page that do not lead to the bare page itself; for any other
  // page `jump` closes it.
  const ways: [id: number, page: MainBottomBtnEm, onBoard?: boolean][] = [
    [EXPLORING, TanBao],
    [BIG_WORLD, TanBao, true],
    [DICE_BOARD, TanBao, true],
    [CAMP, Campsite],
    [DOG_HOUSE, Campsite],
    [GUILD_MAP, Guild],
    [GUILD, Guild],
    [TRAVEL, Play],
  ];
  for (const [id, page, onBoard = false] of ways) {
    await shopOnDiceBoard();
    JumpView.jump(id);
    const { uiName } = JumpView.viewOf(id)!;
    await until(() => FGUIManager.ins.topPageName === uiName);
    // The right window may be on top before the rest has settled, so the board and the bar are
    // looked at a little later.
    await play(500);
    const { topPageName } = FGUIManager.ins;
    expect([topPageName, bar.getSelectIdx(), isOnBoard()]).toEqual([uiName, page, onBoard]);
    // Clears the board and the windows, so that the next way starts from the bare page.
    JumpView.jump(EXPLORING);
    await until(() => FGUIManager.ins.topPageName === VQMainView.uiName);
  }
});

test.each([GUILD, GUILD_MAP])(
  "without a guild the way %i leads to the guilds that one could join, and to nothing else",
  async (way) => {
    const { bar } = await startOnMainScreen({ cLv: 14, chapter: 22, settings });
    await shopOnDiceBoard();
    // `whyNoMode` gives no reason to whoever has no guild, so the jump is not refused; it goes to
    // the bar's own event, which brings the list.
    JumpView.jump(way);
    await opened(UINameConst.VQGuildListView);
    const { VQMainView, VQGuildListView } = UINameConst;
    const open = [VQMainView.uiName, bar.uiInfo?.uiName, VQGuildListView.uiName];
    // The whole order is compared: neither the shop nor the board may be left.
    expect(FGUIManager.ins.pageNameOrderList).toEqual(open);
  },
);

test("a page that a tip has led back to opens its windows again", async () => {
  await startOnMainScreen();
  const [tower, { VQPetTowerReward }] = [1242, UINameConst];
  JumpView.jump(tower);
  await tapThrough("首通");
  await opened(VQPetTowerReward);
  JumpView.jump(tower);
  await tapThrough("首通");
  // Being open would not be enough: the second tap must have put the rewards on top of the tower
  // again.
  expect(FGUIManager.ins.topPageName).toBe(VQPetTowerReward.uiName);
});

test("a button brings up its window that lies open further down, at what it asks for; a lineup stays as it was left", async () => {
  await startOnMainScreen({ cLv: 14, chapter: 22 });
  const { VQRedeemShopView, VQFormationView, VQLadderMatchView } = UINameConst;
  const [ladder, { ins }] = [1239, FGUIManager];
  ins.show(VQRedeemShopView, [ShopTypeEm.Rogue, true]);
  const shop = await opened(VQRedeemShopView);
  ins.show(VQFormationView);
  const lineup = await opened(VQFormationView);
  // Watched only after the first opening, so any call found later means that the lineup was set up
  // anew.
  const enabled = vi.spyOn(lineup, "onEnable");
  JumpView.jump(ladder);
  const { ui } = await opened(VQLadderMatchView);
  tap(ui.m_btn_shop);
  // The button names a tab, so the shop that was open for `Rogue` is turned to `Ladder`.
  expect([ins.topPageName, shop.ui.m_c1.selectedIndex]).toEqual([
    VQRedeemShopView.uiName,
    ShopTypeEm.Ladder,
  ]);
  shop.close();
  tap(ui.m_btn_formation);
  // The lineup is only brought forward: `onEnable` was not called again, which could have reset
  // what the player had arranged.
  expect([ins.topPageName, enabled.mock.calls]).toEqual([VQFormationView.uiName, []]);
});

test.each([
  ["the altar with a draw's result", 1320, "祭祀1次", "VQSacrificeLotteryView"],
  ["the dog's home with its furniture", 1217, "家具", "VQDogFurnitureView"],
])("%s open on it is led back to, and can be left", async (_, target, button, over) => {
  await startOnMainScreen({ cLv: 13, chapter: 22, stock: { 204: 5 } });
  JumpView.jump(target);
  await tapThrough(button);
  await until(() => FGUIManager.ins.topPageName === over);
  // Covers both the target and the window over it, so that the second jump has to bring them up
  // from below.
  JumpView.jump(1212);
  await opened(UINameConst.VQTaskMainView);
  JumpView.jump(target);
  const home = await opened(JumpView.viewOf(target)!);
  await play(1500);
  // Only a button that can be tapped now will do; if none can, there is nothing to tap and the
  // test fails.
  tap(findNodes((node) => node.name === "btn_back" && canTap(node), home.ui)[0]);
  // Being back on top is not enough: the view has to close by its own button.
  await until(() => home.destroyed);
});
