/*
 * Starts the main screen with a chosen stock and checks what the currency bar shows and what its
 * plus buttons buy. Most cases set or change the module, let the bar redraw, and compare its
 * entries, icons and counts with the stock or with a second bar. Purchases run through the real
 * windows, so jade, daily count and owned items must agree at the end. A few cases read only the
 * config tables, because any item with a price there gets a plus.
 */
import { expect, test, vi } from "vitest";
import { liveCounts, tap, textsOnScreen, uiRoot } from "../../../../engine";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { eShopType, FunctionConditionType, MainBottomBtnEm } from "../../../message/enums";
import { currencyList } from "../../../res/ui/VQMain";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import {
  ExpdSettingTbl,
  type ItemPair,
  VQAncientTombSettingTbl,
  VQFunctionOpenTbl,
  VQGamePanelTbl,
  VQItemTbl,
  VQModuleTbl,
  VQShopDailyTbl,
} from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { coinsFor } from "../VQGoldExchange/rules";
import { VQCurrencyBar } from "./VQCurrencyBar";

/** 招灵符: 60 jade, 20 a day. */
const CHARM = 201;
/**
 * A jump id; the last purchase case expects the pet bag to open under it.
 */
const PETS = 1215;

// Entries flagged 1 come first and the others keep their order, so POWER moves before WBB. The
// charm has flag 0 and still gets a plus, because it has a price of its own. A row with if_show 0
// shows nothing, while an empty list or a missing row falls back to the default entries.
test.each<{
  row?: { resource_bar: ItemPair[]; if_show: number };
  keys: unknown[];
  plus: boolean[];
}>([
  {
    row: {
      resource_bar: [
        ["WBB", 0],
        ["POWER", 1],
        [CHARM, 0],
      ],
      if_show: 1,
    },
    keys: ["POWER", "WBB", CHARM],
    plus: [true, false, true],
  },
  { row: { resource_bar: [["WBB", 0]], if_show: 0 }, keys: [], plus: [] },
  { row: { resource_bar: [], if_show: 1 }, keys: ["GOLD", "MONEY"], plus: [true, false] },
  { keys: ["GOLD", "MONEY"], plus: [true, false] },
])("the module row $row shows $keys", async ({ row, keys, plus }) => {
  const { currencyBar: bar } = (await startOnMainScreen()).main;
  // The setter reads the row at once, so the stub need only stand during the assignment. The
  // module must be above 0, or no row is looked up.
  const table = vi.spyOn(VQModuleTbl, "getCfg").mockReturnValue(row as VQModuleTbl);
  bar.currModule = 7;
  table.mockRestore();
  expect(bar.currencyList.map(([key]) => key)).toEqual(keys);
  expect(bar.ui.cells.map((cell) => cell.m_add.visible)).toEqual(plus);
  expect(bar.getIconPos("DRAGON")).toBeUndefined();
});

test("through a window's own purse no other one shines", async () => {
  const { main } = await startOnMainScreen();
  FGUIManager.ins.show(UINameConst.VQMaterialMainView);
  const { ui } = await opened(UINameConst.VQMaterialMainView);
  await play(600);
  const icons = (bar: typeof ui.m_top) => bar.cells.map((cell) => cell.m_icon.url);
  expect(icons(main.currencyBar.ui)).toEqual(icons(ui.m_top));
});

test("a page that comes up below a window leaves the window's purse as it is", async () => {
  await startOnMainScreen();
  FGUIManager.ins.show(UINameConst.VQMagicWeaponBagView);
  const { ui } = await opened(UINameConst.VQMagicWeaponBagView);
  // The cells are read anew on each call, so a bar that had switched its module would show in the
  // second reading.
  const icons = () => ui.m_top.cells.map((cell) => cell.m_icon.url);
  const before = icons();
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
  await opened(UINameConst.VQMainCampsiteView);
  expect(icons()).toEqual(before);
});

test("no screen's bar sells a ticket that its visitors cannot use yet", () => {
  // Gathers names instead of a count, so that a failure tells which view sells what. If a view
  // opens at level 20, an item usable from 30 is listed and one usable from 20 is not. Views
  // without a level condition are passed over.
  const early = VQGamePanelTbl.getAllCfg().flatMap(({ data: [view], funid }) => {
    const module = UINameConst.getUIInfoByKey(String(view))?.module;
    const title = VQFunctionOpenTbl.getCfg(funid)?.require.find(
      ([type]) => type === FunctionConditionType.PlayerLevel,
    )?.[1];
    return (VQModuleTbl.getCfg(module ?? 0)?.resource_bar ?? []).flatMap(([key]) => {
      const { gold_buy: price, uselimit } = VQItemTbl.getCfg(Number(key)) ?? {};
      return price && title && (uselimit ?? 0) > title ? [`${view}: ${key}`] : [];
    });
  });
  expect(early).toEqual([]);
});

test("a bar that is only woken shows the stock", async () => {
  await startOnMainScreen({ stock: { GOLD: 5 } });
  const bar = new VQCurrencyBar(uiRoot.addChild(currencyList().create()));
  // Only onAwake is called here. It runs onEnable itself, which fills the list without any wait.
  bar.onAwake();
  expect(textsOnScreen(bar.ui)).toContain("5");
});

test("the bar follows the stock and the topmost module until its view closes", async () => {
  const { main, player } = await startOnMainScreen({ stock: { GOLD: 5, [CHARM]: 3 } });
  const { currencyBar: bar } = main;
  DataCenter.autoShowSettlementView = false;
  const amounts = () => bar.ui.cells.map((cell) => cell.m_count.text);
  player.send(grant(player, [["GOLD", 10]]));
  // 5 in stock and 10 granted make 15. GOLD stands second on this bar, which the position check
  // below relies on too.
  await until(() => amounts()[1] === "15");
  const { x, y } = bar.getIconPos("GOLD")!;
  expect(bar.ui.cells[1].localToGlobalRect().contains(x, y)).toBe(true);

  main.setUIModule(51);
  expect(bar.currencyList.map(([key]) => key)).toEqual(["GOLD", CHARM, 202]);
  expect(amounts()[1]).toBe("3");
  // Closing must release what the bar registered under itself, or each change of stock would go on
  // redrawing a closed list.
  main.close(false);
  expect(liveCounts(bar)).toMatchObject({ listeners: 0 });
});

// The smaller of purse and daily rest decides: 2000 jade would pay for 33 charms but the day
// allows 20, and 200 jade pay for 3 at 60 each.
test.each([
  { jade: 2000, boughtBefore: 0, gets: 20 },
  { jade: 200, boughtBefore: 0, gets: 3 },
  { jade: 2000, boughtBefore: 18, gets: 2 },
  { jade: 2000, boughtBefore: 19, gets: 1 },
  { jade: 59, boughtBefore: 0, gets: 0, notice: "玉币不足" },
  { jade: 2000, boughtBefore: 20, gets: 0, notice: "今日购买次数已用完" },
])("with $jade jade and $boughtBefore bought, the plus buys $gets at once", async (one) => {
  const { main, player } = await startOnMainScreen({ stock: { GOLD: one.jade, [CHARM]: 0 } });
  DataCenter.autoShowSettlementView = false;
  // The earlier charms are bought through the shop and cost jade as well. 18 of them take 1080,
  // and the remaining 920 would pay for 15, so it is the daily limit that leaves 2.
  if (one.boughtBefore > 0) DC._shopBuyMsg(eShopType.daily, CHARM, [], one.boughtBefore);
  await play();
  main.currencyBar.currModule = 51;
  await play(500);
  tap(main.ui.m_top.cells[1].m_addBtn);
  // With all 20 bought the plus gives only a notice and opens no window to fill in.
  if (one.boughtBefore < 20) {
    const { ui } = await opened(UINameConst.VQRedeemShopBuyView);
    tap(ui.m_amount.m_max);
    tap(ui.m_btn_ok);
  }
  await (one.notice ? until(one.notice) : play(500));
  const owned = one.boughtBefore + one.gets;
  expect([DC.getItemCostNum(CHARM), player.data.currency.GOLD]).toEqual([
    owned,
    one.jade - 60 * owned,
  ]);
});

test("where coins are spent, they are sold for jade, also for what comes in meanwhile", async () => {
  const { player } = await startOnMainScreen({ stock: { MONEY: 0, GOLD: 0 } });
  DataCenter.autoShowSettlementView = false;
  JumpView.jump(PETS);
  const { ui } = await opened(UINameConst.VQPetBagView);
  tap(ui.m_top.cells[1].m_addBtn);
  const exchange = await opened(UINameConst.VQGoldExchangeView);
  // The jade arrives while the window is open on an empty purse, so the maximum has to be reckoned
  // from the new stock.
  player.send(grant(player, [["GOLD", 40]]));
  await play(100);
  tap(exchange.ui.m_amount.m_max);
  tap(exchange.ui.m_btn_ok);
  await until(() => DC.getItemCostNum("MONEY") === 2 * coinsFor(DC.selfVo.shipGrade));
  expect(DC.getItemCostNum("GOLD")).toBe(0);
});

test("no item that the bar sells shares its id with the daily shelf", async () => {
  await startOnMainScreen();
  // The bar buys in the daily shop under the item's own id. If a shelf row had that id too, one id
  // would stand for two offers.
  const sold = VQItemTbl.getAllCfg().filter((item) => item.gold_buy?.length);
  expect(sold.filter(({ id }) => VQShopDailyTbl.getCfg(id))).toEqual([]);
});

test("a ticket that its mode's own window sells by the day has no plus in the bar besides", async () => {
  await startOnMainScreen();
  const [[torch]] = VQAncientTombSettingTbl.daily_give!;
  // Flag 0 leaves the answer to the price alone, so a gold_buy price on either ticket would fail
  // here.
  for (const ticket of [torch, ExpdSettingTbl.dice_itemid!])
    expect(VQCurrencyBar.isHasAdd([ticket, 0])).toBe(false);
});
