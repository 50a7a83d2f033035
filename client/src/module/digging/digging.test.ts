/*
 * Plays the crystal mine through the real client against a server in the same process, mostly by
 * tapping what is on the screen. Most tests give the player a stock, lay a known layer on the
 * server, enter the mine and compare pickaxes, coins and cells with worked sums. Laying writes to
 * the server alone and tells the client nothing, so it comes before entering. Holding or cutting
 * the network brings taps between a request and its answer. Closing with expectSameStock checks
 * that client and server agree on the stock.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { deliverMails } from "../../../../server/features/mails";
import { crystalMineOf } from "../../../../server/features/mines/digging";
import { storeCell } from "../../../../server/features/mines/layer";
import type { Player } from "../../../../server/Player";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { stockOf } from "../../../message/applyInventory";
import { ServerCounter } from "../../../message/enums";
import { DiggingBuyShopC2GS, DiggingC2GS } from "../../../message/game/DiggingMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC, GSMIns } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { DiggingCtr } from "./DiggingCtr";
import { DiggingData } from "./DiggingData";
import type { DiggingView } from "./DiggingView";
import { COLUMNS, DiggingStatu, findAt, indexOf, KEG, LOOT, partAt, ROWS } from "./rules/cells";

const POS = 205;
/**
 * Ids of spots, as the server's cells hold them, not the gem_id that travels to the client.
 */
const [KEY, BOX, SOLDIER, LION] = [101, 102, 104, 105];
const { DEFAULT } = DiggingStatu;

/** A layer of coins, with these finds by their upper left cells. */
function lay(player: Player, things: readonly (readonly [what: number, x: number, y: number])[]) {
  // Coins everywhere first, so that each cell not named by the test is worth 4500 when picked up.
  const cells = Array.from({ length: COLUMNS * ROWS }, () =>
    storeCell({ statu: DEFAULT, content: LOOT + 3, part: 0 }),
  );
  for (const [content, x, y] of things)
    for (const at of content === KEG ? [indexOf(x, y)] : findAt(content, x, y).places) {
      // For a lion at (1, 1), the cell (2, 2) has place 12. That is one right and one below, so
      // its part is 1 + 3 = 4.
      const part = partAt((at % COLUMNS) - x, Math.floor(at / COLUMNS) - y);
      cells[at] = storeCell({ statu: DEFAULT, content, part });
    }
  crystalMineOf(player).cells = cells;
}

async function enterMine(): Promise<DiggingView> {
  VQActivityManager.ins.openActivity(POS);
  return opened(UINameConst.DiggingView);
}

async function closeReward(): Promise<void> {
  tap((await opened(UINameConst.VQGetRewardView)).ui.m_mask);
  await play(600);
}

/**
 * The 900 ms leave time for the answer and the animation, unless the network is held. A bare tap
 * is used where the next one must come sooner.
 */
async function strike(view: DiggingView, x: number, y: number): Promise<void> {
  tap(view.ui.m_box.cells[indexOf(x, y)]);
  await play(900);
}

const picks = () => DC.getItemCostNum(211);
/**
 * The states of a find stand in the same order as its places, so the index of the cell among the
 * places picks its own state.
 */
const statuAt = (x: number, y: number) => {
  const slate = DiggingData.ins.getItemDataByPos([x, y])!;
  return slate.statu[slate.places.indexOf(indexOf(x, y))];
};

test("from the menu down to the second layer, which is still there after a restart", async () => {
  const game = await startOnMainScreen({ stock: { 211: 5 } });
  lay(game.player, [[KEY, 1, 0]]);
  await tapThrough("菜单", "活动");
  await opened(UINameConst.VQActivityEntranceView);
  await tapThrough("水晶矿");
  const view = await opened(UINameConst.DiggingView);
  const coins = DC.getItemCostNum("MONEY");
  await strike(view, 0, 0);
  // One pickaxe of the five is spent, and the coins are picked up with the same stroke.
  expect([picks(), DC.getItemCostNum("MONEY")]).toEqual([4, coins + 4500]);
  tapText("往下走"); // without a key nothing happens
  await strike(view, 1, 0);
  // The key has been found, so now a question comes; declining it must leave the player on level
  // 1.
  await tapThrough("往下走", "返回");
  expect(DiggingData.ins.info?.level).toBe(1);
  await tapThrough("往下走", "前往");
  await until("2层");
  expect(DiggingData.ins.getRemainCount()).toBe(COLUMNS * ROWS);
  expectSameStock(game.player);

  await restartServer(game);
  await until(() => GameSocketManager.ins && DiggingData.ins.info?.level === 2);
  // Two strokes took two of the five pickaxes. The way down cost none, and the restart gave none
  // back.
  expect(picks()).toBe(3);
});

test("whoever has dug half a layer comes upon its key", async () => {
  const { player, server } = await startGame({ stock: { 211: 30 } });
  lay(player, [
    [SOLDIER, 0, 3],
    [KEY, 4, 5],
  ]);
  // The first 18 cells in reading order. The key was laid at place 29, beyond them, so a key found
  // here comes from the rule and not from the layout.
  const places = Array.from({ length: 18 }, (_, at) => [at % COLUMNS, Math.floor(at / COLUMNS)]);
  // Holds the number of keys after each stroke. Half of the 30 cells are open after 15, the next
  // stroke hits the soldier at place 15, and the coins at place 16 turn into the key.
  const keys = places.map(([grid_x, grid_y]) => {
    server.act(player, DiggingC2GS.with({ grid_x, grid_y }));
    return crystalMineOf(player).keys;
  });
  // Not in the sixteenth, which is part of a statue.
  expect(keys.indexOf(1)).toBe(16);
});

test("a statue is dug out whole, then shows its rolls and gives what it held; so does the next", async () => {
  const { network, player } = await startOnMainScreen({ stock: { 211: 10 } });
  const said = notices();
  lay(player, [
    [LION, 1, 1],
    [SOLDIER, 4, 1],
  ]);
  const view = await enterMine();
  const dragon = DC.getItemCostNum("DRAGON");
  await strike(view, 1, 1);
  // The same cell again while the lion is still partly covered: a notice, and no pickaxe spent.
  await strike(view, 1, 1);
  expect(said.at(-1)).toContain("整块");
  for (const [x, y] of [
    [2, 1],
    [1, 2],
    [2, 2],
    [4, 1],
    [4, 2],
  ])
    await strike(view, x, y);
  // Four cells of the lion and two of the soldier cost six of the ten; the repeated stroke was
  // free.
  expect(picks()).toBe(4);
  const sprang: unknown[] = [];
  // Wrapped rather than replaced: the place is noted and the award still springs as usual.
  const { creatAward } = view;
  view.creatAward = (gains, award) => {
    sprang.push([award.data.x, award.data.y]);
    creatAward.call(view, gains, award);
  };
  // Holds the answers back, so that all the following taps fall while the first statue is still
  // being opened.
  network.isHeld = true;
  tap(view.ui.m_box.cells[indexOf(1, 1)]);
  await strike(view, 2, 2); // as impatient thumbs do
  await strike(view, 0, 0);
  await strike(view, 4, 1);
  network.isHeld = false;
  // The one notice is that of the repeated stroke above; the hasty taps add none.
  expect(said).toHaveLength(1);
  // The lion shows three rolls and the soldier two. The second box has to wait until the first is
  // closed.
  for (const rolls of [3, 2]) {
    const box = await opened(UINameConst.DiggingBoxView);
    expect(box.ui.m_list.cells).toHaveLength(rolls);
    await play(1500);
    tap(box.ui.m_mask);
    // All that it held springs out of one place, and so one after the other.
    for (let ms = 0; ms < 1000; ms += 50) {
      await play(50);
      expect(view.ui.m_awards.children.filter(({ visible }) => visible).length).toBeLessThan(2);
    }
  }
  await strike(view, 1, 0);
  // The coins at (0, 0) spring before either statue, though they were struck after the lion. A
  // statue springs from its upper left cell.
  const from = [
    [0, 0],
    [1, 1],
    [4, 1],
    [1, 0],
  ];
  expect([sprang, DC.getItemCostNum("DRAGON")]).toEqual([from, dragon + 12 + 6]);
  // Of the four pickaxes left, (0, 0) and (1, 0) took one each. Opening the statues cost none.
  expect([picks(), statuAt(1, 1)]).toEqual([2, DiggingStatu.AWARDED]);
  expectSameStock(player);
});

test("a keg opens what is around it, and what lies there is picked up or carried along", async () => {
  const { player, network } = await startOnMainScreen({ stock: { 211: 31 } });
  const said = notices();
  // The first keg opens the nine cells around (1, 1), among them the second keg, which opens nine
  // around (2, 2). Four are shared, so 9 + 9 - 4 = 14 lie open for one pickaxe.
  lay(player, [
    [KEG, 1, 1],
    [KEG, 2, 2],
    [KEY, 0, 0],
    [BOX, 3, 3],
  ]);
  const view = await enterMine();
  const coins = DC.getItemCostNum("MONEY");
  tap(view.ui.m_box.cells[indexOf(1, 1)]);
  // By the time this stroke counts, the keg has uncovered the cell, so it picks up the coins
  // without a second pickaxe.
  await strike(view, 1, 0); // covered as yet when it is struck
  expect(DiggingData.ins.getRemainCount()).toBe(COLUMNS * ROWS - 14);
  expect([said, picks(), DC.getItemCostNum("MONEY")]).toEqual([[], 30, coins + 4500]);
  await tapThrough("往下走");
  // Keeps the descent unanswered, so that the next two taps meet a layer which is about to go.
  network.isHeld = true;
  await tapThrough("前往");
  await play(400);
  // What he strikes while he is on his way down is still the old layer.
  await strike(view, 4, 5);
  tapText("全部敲开");
  network.isHeld = false;
  await until("2层");
  await play(900);
  // Neither the stroke nor the tap for the whole layer has cost a pickaxe, above or below.
  expect(picks()).toBe(30);
  // Ten cells of coins lay open, of which one was picked up.
  expect(DC.getItemCostNum("MONEY")).toBe(coins + 10 * 4500);
  expectSameStock(player);
});

test("all at once costs a pickaxe a cell; a cut line leaves the mine free", async () => {
  const { player, network } = await startOnMainScreen({ stock: { 211: 31 } });
  const said = notices();
  lay(player, [
    [KEY, 0, 0],
    [SOLDIER, 2, 2],
  ]);
  const view = await enterMine();
  await strike(view, 4, 4);
  await strike(view, 4, 5);
  await strike(view, 3, 5); // 28 pickaxes, 27 cells
  tapText("全部敲开");
  // The line goes before the answer to the request can come. Once it is back, the view must have
  // dropped isAll, or the button would stay blocked.
  network.cut();
  await play();
  await until(() => player.connection && !GameSocketManager.ins.isCatchingUp);
  expect([view.isAll, picks()]).toEqual([false, 28]);
  await tapThrough("全部敲开");
  await until("恭喜获得");
  // All 27 cells that were left are paid for: 28 - 27 = 1.
  expect([picks(), DiggingData.ins.getRemainCount()]).toEqual([1, 0]);
  expectSameStock(player);
  await closeReward();
  expect(view.ui.m_btn_all.m_bill.visible).toBe(false);
  tap(view.ui.m_btn_all);
  expect(said.at(-1)).toBe("这一层都敲开了");
  // The way down is open, and a statue waits.
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.diggingWaCount!)).toBe(1);
  tapText("往下走"); // nothing is left: no question
  tapText("往下走"); // falls into the lock
  await until("2层");
  expect(said).not.toContain("还没找到往下走的钥匙");
  // The soldier was uncovered but not opened above; going down hands over what it held.
  await closeReward(); // what the soldier held
  // One pickaxe against thirty covered cells is not enough, so this ends in a notice and the
  // pickaxe stays.
  tapText("全部敲开");
  await play();
  // Taking the notices out empties the list, so that the next check sees new ones alone.
  expect(said.splice(0).at(-1)).toBe("水晶矿锄数量不足");
  // The last pickaxe goes with the stroke on its way, however slow the line is.
  network.isHeld = true;
  await strike(view, 4, 4);
  await play(300);
  await strike(view, 4, 5);
  // The stock still shows 1 because the answer is held, yet the second stroke is refused: the
  // pickaxe is already promised to the first.
  expect([said, picks()]).toEqual([["水晶矿锄数量不足"], 1]);
  network.isHeld = false;
});

test.each(["up", "down"])(
  "whoever is in the mine as its two weeks end, with the line %s, hears of the next one",
  async (line) => {
    const game = await startOnMainScreen({ stock: { 211: 1 } });
    const view = await enterMine();
    const said = notices();
    if (line === "down") game.network.cut();
    // Two weeks is the length of one run of the mine. With the line cut, the client has to learn
    // of the end once it is connected again.
    await moveClock(game.server, 14 * SECONDS_PER_DAY);
    await until(() => view.destroyed && said.length > 0);
    expect(said).toContain("这一期结束了，新的一期已经开了");
  },
);

test("awards leave in the order of their cells; one place waits once", async () => {
  const { player } = await startOnMainScreen({ stock: { 211: 9 } });
  lay(player, [[KEY, 0, 0]]);
  const view = await enterMine();
  for (const x of [0, 1]) await strike(view, x, 0);
  // Two cells are dug and the third is not, so the queue also gets an entry that is still covered.
  const [key, coin, covered] = [0, 1, 2].map((x) => DiggingData.ins.getItemDataByPos([x, 0])!);
  const shown: unknown[] = [];
  // Replaced altogether here: nothing is drawn, and the data is noted in the order of the calls.
  view.creatAward = (_, { data }) => void shown.push(data);
  // Hands the view one inventory message and returns how many places still wait. A count of 0
  // makes an empty message, and the string names where the gains come from.
  const give = (count: number, z7z8Str = "digging") => {
    const inv = Object.assign(new InventoryAddGS2C(), { z7z8Str });
    if (count) inv.addCurrency("GOLD", count);
    view.setAwardInv(inv);
    return view.awardPos.length;
  };
  view.setAwardPos({ x: 1, y: 1 }, key);
  // The same place as the key's, so it is not queued twice: four calls leave three waiting.
  view.setAwardPos({ x: 1, y: 1 }, coin);
  view.setAwardPos({ x: 2, y: 1 }, covered);
  view.setAwardPos({ x: 3, y: 1 }, coin);
  // Gains from elsewhere leave all three waiting, and so does the first empty message. The covered
  // cell leaves the queue without reaching creatAward.
  expect([give(5, "wabao"), give(0), give(5), give(5), give(0)]).toEqual([3, 3, 2, 1, 0]);
  expect(shown).toEqual([key, coin]);
});

test("the shop opens by layers and sells for money too; a look into it puts out its dot for the day", async () => {
  const { player, server } = await startOnMainScreen({ stock: { DRAGON: 30 } });
  // Changed on the server alone, which is why the client asks for its data again below.
  crystalMineOf(player).level = 3;
  const state = (layer: number, id: number) => DiggingCtr.checkShopState({ layer, id });
  const view = await enterMine();
  DiggingCtr.GetDiggingUserDataC2GS();
  await until("3层");
  const isCalling = () => view.ui.m_btn_gift2.m_red.visible;
  expect(isCalling()).toBe(true);
  tap(view.ui.m_btn_gift2);
  const shop = await opened(UINameConst.VQActivityScoreView);
  // 1 is open and 0 is locked: on layer 3 the rows up to the third are open, and the fourth waits.
  expect([state(1, 1), state(3, 3), state(4, 4)]).toEqual([1, 1, 0]);
  expect(textsOnScreen()).toContain("到第 4 层开张");
  tap(shop.ui.m_list.cells[0].m_btn);
  await closeReward();
  expect([state(1, 1), picks()]).toEqual([2, 2]);
  expect(textsOnScreen()).toContain("已领取");
  await tapThrough("6元", "付款");
  await closeReward();
  // The row for money brings six pickaxes on top of the two that were free.
  expect([state(3, 3), picks()]).toEqual([2, 8]);
  expectSameStock(player);
  tap(shop.ui.m_btn_close);
  expect(await opened(UINameConst.DiggingView)).toBe(view);
  // The second row can still be bought, yet the dot is out, because the shop has been looked into
  // that day.
  expect([state(2, 2), isCalling()]).toEqual([1, false]);
  // A day later the unbought row calls again without any change in the shop.
  await moveClock(server, SECONDS_PER_DAY);
  await until(isCalling);
  // Of these only the second row is bought as in a shop.
  GSMIns.sendServer(DiggingBuyShopC2GS.with({ shopId: 2 }));
  await closeReward();
  expect(player.data.activeData.numArr[ServerCounter.ShopPurchases]).toBe(1);

  // A closed mine hears nothing more of its activity.
  const refresh = vi.spyOn(view, "refresh");
  view.close();
  await play(600);
  // Refreshes the activity's node after the view has closed; a listener left behind would show up
  // as a call of the spy.
  VQActivityManager.ins.getNodeArrByPos(POS)[0].refreshPage();
  expect(refresh).not.toHaveBeenCalled();
});

test("the shop shuts with its mine", async () => {
  const { server } = await startOnMainScreen();
  tap((await enterMine()).ui.m_btn_gift2);
  const shop = await opened(UINameConst.VQActivityScoreView);
  // The end of the mine must close the shop as well, though it is a window of its own.
  await moveClock(server, 14 * SECONDS_PER_DAY);
  await until(() => !shop.isOpening);
});

test("what lies free on the shelves that he has dug his way to comes by mail at the mine's end", async () => {
  const { player, server } = await startGame({
    settings: { idleResidents: true },
    stock: { 211: 0 },
  });
  // Sets the tenth layer directly, with row 7 already on the list of the shop. The stock of 211
  // starts at 0, so the three at the end come by mail.
  Object.assign(crystalMineOf(player), { level: 10, shopIdArr: [7] });
  server.moveClock(14 * SECONDS_PER_DAY);
  deliverMails(player, 3600);
  expect(stockOf(player.data, 211)).toBe(3);
});
