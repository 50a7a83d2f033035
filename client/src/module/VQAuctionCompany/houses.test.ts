/*
 * Plays through the auction hall and the exchange with a real client against a server in the same
 * process, tapping buttons by name or text and waiting for what appears on screen. Most tests
 * enter by inHall, then act in one of three ways: through the windows, through DataCenter
 * requests, or directly on the server's room to play a rival. Server state, client data and shown
 * texts are compared, so a test can fail at either end. Since answers take time, steps wait with
 * until or play before they check; leaving such a wait out makes a test look too early.
 */
import { expect, test } from "vitest";
import { findNodes, tap, tapText, textsOnScreen, type UIInput } from "../../../../engine";
import { ask, connectRival, expectSameStock, skip } from "../../../../testing/commands";
import { LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { stockOf } from "../../../message/applyInventory";
import { moveClock, restartServer } from "../../../../testing/server";
import type { RunningGame } from "../../../../testing/startGame";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import {
  AuctionList,
  enumChatType,
  ExchangeSide,
  PopupType,
  TradeRecordAction,
} from "../../../message/enums";
import { type CollectionItem, CollectionPresetMsg } from "../../../message/game/CollectionMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { roomOf } from "../../../../server/features/trade/AuctionRoom";
import type { Lot } from "../../../../server/features/trade/Lot";
import { tell } from "../../../../server/features/trade/records";
import type { GameServer } from "../../../../server/GameServer";
import { grant, pay } from "../../../../server/players";
import { MOST_OF_ANYTHING } from "../../../../server/players/inventory";
import { ChatManager } from "../../manager/ChatManager";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { MarketMode, openMarket } from "./openMarket";
import { openBid, openOwn, OwnLotMode } from "./openLot";
import { isWaiting } from "./records";
import { leastBid, pairOf } from "./rules";
import { VQAuctionCompanyCtrl } from "./VQAuctionCompanyCtrl";

const HALL = 1337;
const SEAL = 110;
const FEED = 501;
const PILLS = 106;
/** Of a seal: it ends the auction at once. */
const TOP_PRICE = 200;
/** Of feed: no resident pays it. */
const TOO_DEAR = 90;
/**
 * The purse and bag that most tests begin with; rivals are made from it too. Expected numbers such
 * as the 100 feed are read from here or rest on it.
 */
const trader = { cLv: 20, stock: { GOLD: 20_000, [SEAL]: 1, [FEED]: 100 } };
const { VQAuctionCompanyLaunchView, VQAuctionCompanyBidView, VQExchangeCompanyInfo } = UINameConst;

/**
 * Starts a new game and walks in. The doors are texts to tap in order: "拍卖", "我的" opens the
 * auctions and then the player's own page.
 */
async function inHall(...doors: string[]) {
  const running = await startOnMainScreen(trader);
  JumpView.jump(HALL);
  await opened(UINameConst.VQAuctionCompanyView);
  await tapThrough(...doors);
  return running;
}
/**
 * The first visible node of that name, or undefined if there is none yet, which is why callers
 * wrap it in until.
 */
const shown = (name: string) => findNodes((node) => node.name === name && node.isShowing)[0];

/** The first lot of the page. */
async function openLot() {
  const open = await until(() => shown("btn"));
  await play(600);
  tap(open);
  return opened(VQAuctionCompanyBidView);
}

/**
 * Cuts the connection, lets something happen that the client cannot hear of, and waits until it is
 * back.
 */
async function cutLine({ network, player }: RunningGame, meanwhile = () => {}): Promise<void> {
  await play(1);
  // Set before the cut, so that no attempt to reconnect succeeds until meanwhile has run.
  network.isUp = false;
  network.cut();
  await play(LONG_FRAME_MS);
  meanwhile();
  network.isUp = true;
  // Both ends have to agree: the server has a connection for the player, and the client has
  // finished reconnecting.
  await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
  await play(2500, LONG_FRAME_MS);
}

/** A resident offers the least that counts. */
function bidByResident(server: GameServer, isWanted: (lot: Lot) => boolean): void {
  // Works on the server's room, so the client learns of the bid just as it would of a stranger's.
  const room = roomOf(server);
  const lot = room.running().find(isWanted)!;
  const rival = server.residents.find(
    ({ username }) => username !== lot.seller && username !== lot.leader,
  )!;
  // Gives the resident exactly the stake, so the bid cannot fail for want of money.
  grant(rival, [["GOLD", lot.leastBid]]);
  room.bid(lot, rival, lot.leastBid);
}

test("a bid leaves the window, holds the stake and leads the page; the price that was set outlives a refresh", async () => {
  const { player } = await inHall("拍卖");
  const view = await openLot();
  const gold = DC.getItemCostNum("GOLD");
  const price = Number(view.ui.m_least.text);
  await tapThrough("出价");
  await until(() => !FGUIManager.ins.getActivePanel(VQAuctionCompanyBidView.uiName));
  // The whole bid is taken from the purse at once, not when the auction is won.
  expect(gold - DC.getItemCostNum("GOLD")).toBe(price);
  await until("领先");
  // The lot he leads now stands first; the second one serves as the other window.
  const [own, { guid }] = DataCenter.acCurrShowACArr;
  expect(own.username).toBe(DC.selfVo.username);

  // On a slow line he is at another lot by the time that he hears of his bid.
  openBid(1, 0, guid);
  const next = await opened(VQAuctionCompanyBidView);
  const said = notices();
  // Plays the late answer to the first bid. It has to be announced, but the window of the other
  // lot must stay open.
  player.push(eCmdType.ac_auction, { texts: ["", toJson(own)] });
  await until(() => said.includes("竞价成功"));
  await play(600);
  expect(next.isOpening).toBe(true);
});

test("on a slow line he bids on one lot after the other, and no answer closes the window of other goods", async () => {
  const { network } = await inHall("拍卖");
  // Puts his own seal up, so that there is something to withdraw while the line is held.
  DataCenter.reqACItems(1, toJson({ id: SEAL, num: 1 }), 2, TOP_PRICE);
  await until(() => DataCenter.acMyShowACArr.length > 0);
  const said = notices();
  // From here on answers are held back: two bids and a withdrawal are under way when the last
  // window opens.
  network.isHeld = true;
  // Sorted as a copy, so the page keeps its order.
  const cheapest = DataCenter.acCurrShowACArr.toSorted((a, b) => a.buyNum - b.buyNum);
  for (const { guid, ac_type } of cheapest.slice(0, 2)) {
    openBid(ac_type, 0, guid);
    const view = await opened(VQAuctionCompanyBidView);
    await play(600);
    tap(view.ui.m_stepper.m_btn_add); // past whoever leads
    await tapThrough("出价");
    view.close();
    await play(600);
  }
  DataCenter.reqACItems(2, DataCenter.acMyShowACArr[0].guid);
  openOwn(OwnLotMode.Launch, FEED, String(FEED));
  const { ui } = await opened(VQAuctionCompanyLaunchView);
  network.isHeld = false;
  await until(() => DataCenter.acMyShowACArr.length === 0);
  await play(600);
  // The notices come in the order of the requests, and none of the three answers may close the
  // window for the feed.
  expect([said, ui.isDisposed]).toEqual([["竞价成功", "竞价成功", "下架成功"], false]);
});

test("whoever is outbid while his line is cut can bid again", async () => {
  const game = await inHall("拍卖");
  await openLot();
  await tapThrough("出价", "惦记");
  // He is outbid while the line is down, so the client can know of it only from what it loads
  // after reconnecting.
  await cutLine(game, () => bidByResident(game.server, (lot) => lot.hasBid(game.player)));
  await until("被超过");
  const { ui } = await openLot();
  tap(ui.m_stepper.m_btn_add);
  await tapThrough("出价");
  await until("领先");
});

test("in a lot's window the plus leads past whoever has bid more; it closes with its auction, also if the page shows others", async () => {
  const { server } = await inHall("拍卖", "惦记");
  const rival = connectRival(server, { ...trader, account: "柳青" });
  // The lot belongs to a rival, so the player may bid on it, and the test knows its price and its
  // end.
  rival.ask(eCmdType.ac_items, [1, 2, 30], [toJson({ id: SEAL, num: 1 })]);
  const [{ guid }] = roomOf(server).listOf(rival.player, AuctionList.Own);
  // Refusal 0 means that the server has accepted the bid of 30.
  expect((await ask(eCmdType.ac_auction, [30], [guid])).refusal).toBe(0);
  openBid(2, SEAL, guid);
  const { ui } = await opened(VQAuctionCompanyBidView);
  bidByResident(server, (lot) => lot.guid === guid);
  // The least that beats 30 is 31, and the open window has to show it without being opened again.
  await until(() => ui.m_start.text === "31");
  tap(ui.m_stepper.m_btn_add);
  // One tap has to reach the least valid bid, however far the field was behind.
  await until(() => ui.m_stepper.m_input.text === ui.m_least.text);
  // Ends the auction at the present moment without moving the clock for the rest of the game.
  roomOf(server).find(guid)!.endTime = server.now;
  await until(() => ui.isDisposed);
});

test("a lot's window tells of the very piece, with its traits", async () => {
  const { server, player } = await inHall("拍卖");
  await until(() => DataCenter.acCurrShowACArr.length > 0);
  const lots = roomOf(server).running();
  // Looks for a lot with traits; for one without them the last check would prove nothing.
  const lot = lots.find(({ goods }) => "affixArr" in goods && goods.affixArr.length > 0)!;
  const piece = lot.goods as CollectionItem;
  // Hands the lot to the client's list, so the test does not depend on which lots the page has
  // loaded.
  DataCenter.updateAC(DataCenter.acCurrShowACArr, lot.shownTo(player));
  openBid(1, piece.cfgId, lot.guid);
  const { ui } = await opened(VQAuctionCompanyBidView);
  await play(600);
  tap(ui.m_item);
  const tips = await opened(UINameConst.VQCollectionTipsView);
  expect(tips.ui.m_own.m_traits.cells).toHaveLength(piece.affixArr.length);
});

test("the month's income follows a sale, and begins anew with the month", async () => {
  const { server, player } = await inHall("抽成");
  await until("这个月卖得0玉币");
  // At TOP_PRICE the resident's bid ends the sale. Of the 200 paid 190 reach the seller, which is
  // the sum awaited below.
  DataCenter.reqACItems(1, toJson({ id: SEAL, num: 1 }), 2, TOP_PRICE);
  await play();
  bidByResident(server, ({ seller }) => seller === player.data.username);
  await until("这个月卖得190玉币");
  // No month has more than 31 days, so this leads into another month from whatever date the test
  // starts.
  await moveClock(server, 31 * SECONDS_PER_DAY);
  await until("这个月卖得0玉币");
});

test("a count that is being typed outlives what comes in meanwhile", async () => {
  const { player } = await inHall("交换行");
  const [row] = DataCenter.exShowCfgs.filter(({ ex_type }) => ex_type === 1);
  const said = notices();
  openMarket(MarketMode.Buy, row);
  const { ui } = await opened(VQExchangeCompanyInfo);
  // Without a market whyNoBuying gives no reason and buy returns early, so the tap must pass in
  // silence.
  ui.m_btn_buy.fireClick(); // what is on sale is still on its way
  expect(said).toEqual([]);
  await play(1200);
  const input = ui.m_buyCount.m_input.m_input;
  input.focus();
  input.text = "3";
  // The change of stock makes the window ask for the market again, and the answer sets the count
  // anew while the field has the focus.
  player.send(grant(player, [[row.id, 1]]));
  await play(1500);
  expect(input.text).toBe("3");
  const total = () => textsOnScreen(ui.m_total).join();
  // Setting text directly does not report a change, so the total is still that of one group; type
  // below does report it.
  const ofOne = total();
  input.type("2");
  expect(total(), "the total of what is being typed").not.toBe(ofOne);

  // The gift has opened a reward window, which has to go before the button can be tapped.
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play();
  tap(ui.m_btn_ask);
  const order = await opened(UINameConst.VQExchangeCompanyPurchase);
  const price = order.ui.m_price.m_input.m_input;
  const owned = () => textsOnScreen(order.ui.m_owned).join();
  const before = owned();
  price.focus();
  price.text = "43";
  // The same for the purchase window: the stock on display must follow the gift while the typed
  // price stays.
  player.send(grant(player, [[row.id, 1]]));
  await play(1500);
  expect(owned()).not.toBe(before);
  expect(price.text).toBe("43");
});

test("an open market follows what others offer; that of an own order which has just been sold does not open", async () => {
  const { player, server } = await inHall("交换行");
  const [row] = DataCenter.exShowCfgs.filter(({ ex_type }) => ex_type === 1);
  const rival = connectRival(server, { ...trader, account: "柳青", stock: { [row.id]: 900 } });
  openMarket(MarketMode.Buy, row);
  const { ui } = await opened(VQExchangeCompanyInfo);
  player.send(grant(player, [[row.id, 1]])); // so it looks again at once
  await play(1200);
  const onSale = () => textsOnScreen(ui.m_onSale).join();
  const before = onSale();
  // Side, item, price and groups, as in reqEXSellaskone.
  const terms = [1, row.id, row.first_price + 2, 3];
  expect(rival.ask(eCmdType.ex_sellaskone, terms).refusal).toBe(0);
  await until(() => onSale() !== before);
  FGUIManager.ins.closePanel(VQExchangeCompanyInfo.uiName);

  // The order is the rival's and so not among the player's own, just like one that has been sold.
  // showOwn does not find it and closes the window while it opens.
  const [sold] = JSON.parse(rival.ask(eCmdType.ex_sellasklist, [1]).value1[1]);
  openMarket(MarketMode.Own, row, sold);
  await play(600);
  expect(FGUIManager.ins.getActivePanel(VQExchangeCompanyInfo.uiName)).toBeUndefined();
});

test("what lies on any deck is not offered for sale", async () => {
  await startOnMainScreen({
    ...trader,
    prepare: ({ data: { bagData, collectionUserData } }) => {
      // Takes the second deck, which is not the active one, and lays all his collectibles on it.
      const [, idle] = collectionUserData.presetArr;
      idle.presetArr = bagData.collectionArr.map(({ id }) => CollectionPresetMsg.with({ id }));
    },
  });
  JumpView.jump(HALL);
  await tapThrough("拍卖", "我的");
  const { cells } = (await until(() => shown("list_bag"))) as unknown as { cells: unknown[] };
  expect(cells).toHaveLength(2); // the seal and a chest
});

test("the player's own goods go up by two confirmations, survive a restart, and come back", async () => {
  const running = await inHall("拍卖", "我的");
  const bag = await until(() => shown("list_bag"));
  await play(600);
  tap((bag as unknown as { cells: (typeof bag)[] }).cells.at(-1)!);
  const { m_stepper } = (await opened(VQAuctionCompanyLaunchView)).ui;
  // It begins at the lowest price.
  expect([m_stepper.m_btn_sub.grayed, m_stepper.m_btn_add.grayed]).toEqual([true, false]);
  // The first confirmation; the dialog that follows asks for the second, and the lot goes up after
  // that.
  tap(shown("btn_launch"));
  await opened(UINameConst.VQAuctionCompanyDialogView);
  tapText("确定");
  await until(() => DataCenter.acMyShowACArr.length === 1);
  expect(FGUIManager.ins.getActivePanel(VQAuctionCompanyLaunchView.uiName)).toBeUndefined();
  // The lot has to come back from what the server has saved, not from its memory.
  await restartServer(running);
  await until(() => DataCenter.acMyShowACArr.length === 1);
  await tapThrough("下架");
  await opened(VQAuctionCompanyLaunchView);
  tap(shown("btn_withdraw"));
  await opened(UINameConst.VQAuctionCompanyDialogView);
  tapText("确定");
  await until(() => DataCenter.acMyShowACArr.length === 0);
  // The seal left the bag when it was put up; withdrawing returns it.
  expect(DC.getItemCostNum(SEAL)).toBe(1);
});

test("a stall is told of only once it stands; what is refused takes nothing", async () => {
  const { player } = await inHall("交换行", "摆摊");
  const bag = await until(() => shown("list_bag"));
  await play(600);
  // There may be orders already, so the test counts from here instead of from 0.
  const before = DataCenter.exMyShowACArr.length;
  tap((bag as unknown as { cells: (typeof bag)[] }).cells[0]);
  const view = await opened(VQExchangeCompanyInfo);
  await until(() => DC.getItemCostNum(FEED) > 0 && view.ui.m_sellCount.m_input.text !== "");
  await play(1200);
  tapText("摆上去");
  // The notice depends on the server's answer, so the list may be compared right after it.
  await until("上架成功");
  expect(DataCenter.exMyShowACArr.length).toBe(before + 1);
  expect(stockOf(player.data, "GOLD")).toBe(DC.getItemCostNum("GOLD"));

  // What is bought from under his hand never stands there.
  player.send(grant(player, [[PILLS, 20]]));
  const [, market] = (await ask(eCmdType.ex_onedata, [2, PILLS])).value1;
  // Selling at the price of somebody who already asks is settled at once. No stall is set up, and
  // so none may be announced.
  const [{ price }] = fromJson(market)!.askPriceList;
  const said = notices();
  expect((await ask(eCmdType.ex_sellaskone, [ExchangeSide.Sell, PILLS, price, 1])).refusal).toBe(0);
  expect(said).toEqual([]);
});

test("what his stall has not sold comes back in passing, wherever he is", async () => {
  const { server } = await startOnMainScreen(trader);
  // Nobody buys at this price, so the group is sure to be left when the time is up.
  await ask(eCmdType.ex_sellaskone, [ExchangeSide.Sell, FEED, TOO_DEAR, 1]);
  const [{ eT }] = await until(() => DataCenter.exMyShowACArr);
  const popups = heard(EventName.START_POPUP);
  await moveClock(server, eT - server.now);
  // He is on the main screen and has opened no market; the feed still has to be back at its full
  // 100.
  await until(() => DC.getItemCostNum(FEED) === trader.stock[FEED]);
  expect(popups.filter(([, type]) => type === PopupType.Settlement)).toEqual([]);
});

test("a lot at which the player wants to be told of a price is not among his own; he can take that back", async () => {
  await inHall("拍卖");
  const { ui } = await openLot();
  // Goes two steps above the price the window begins with, and notes that price instead of bidding
  // it.
  for (let steps = 0; steps < 2; steps++) tap(ui.m_stepper.m_btn_add);
  await tapThrough("记心理价", "我的");
  // The lot he watches belongs to somebody else, so his own page has to be empty.
  await until("还没有上架");
  await tapThrough("惦记");
  await openLot();
  await tapThrough("不惦记了");
  await until("还没有惦记的");
});

test("wherever the player is, he hears that his price is reached and that he is outbid; the ledger's dot stays until he looks", async () => {
  const { server, player } = await inHall("拍卖");
  await openLot();
  await tapThrough("记心理价");
  FGUIManager.ins.closeAllPanel();
  // Such a notice begins with its title and a full-width colon; what follows varies and is not
  // compared.
  const isTold = (title: string) =>
    until(() => textsOnScreen().some((text) => text.startsWith(`${title}：`)));
  // Picks the lot on which he has set his price; the least bid on it is enough to reach that
  // price.
  bidByResident(server, (lot) => lot.hearts.has(player.username));
  await isTold("到你心里那个价了");
  const [lot] = DataCenter.acMyFollowACArr;
  // Now he bids himself, so that the next bid of a resident outbids him.
  await ask(eCmdType.ac_auction, [leastBid(lot)], [lot.guid]);
  bidByResident(server, (one) => one.hasBid(player));
  await isTold("有人比你高");

  const news = () => VQReddotManager.ins.getReddotCount(VQReddotConst.campsiteAuctionLedger);
  // One for the price reached and one for being outbid; neither has been looked at yet.
  expect(news()).toBe(2);
  // What is claimed with all the others is not asked for once more in its own window.
  const [{ modelId: template }] = DataCenter.acAllEmailDataArr;
  for (const guid of ["one", "two"])
    tell(player, server.now, { template, values: [1], guid, reward: new InventoryAddGS2C() });
  // Records that still have something to claim. This is empty before the two below arrive, so
  // their count is exactly 2.
  const due = () => DataCenter.acAllEmailDataArr.filter(isWaiting).map((one) => one.emailGuid);
  await until(() => due().length === 2);
  const told = notices();
  // Both lists are made before the first request. The second claim therefore names a record which
  // the first has already claimed, and it must not raise a notice.
  for (const guids of [due(), due().slice(1)])
    DataCenter.reqACHistory(TradeRecordAction.Claim, guids);
  await until(() => due().length === 0);
  await play();
  expect(told).toEqual([]);
  JumpView.jump(HALL);
  await tapThrough("账本");
  await opened(UINameConst.VQAuctionCompanyHistoryView2);
  await tapThrough("一键领取");
  await until("没有可领的东西");
  FGUIManager.ins.closeAllPanel();
  // The dot goes once the ledger has been opened and closed, not when the rewards are claimed.
  await until(() => news() === 0);
});

test("the enter key searches for the typed name", async () => {
  await inHall("拍卖");
  // Waits for at least two lots, so the search has something to leave out; until hands back the
  // list itself.
  const [first] = await until(
    () => DataCenter.acCurrShowACArr.length > 1 && DataCenter.acCurrShowACArr,
  );
  const name = ItemMgr.getItemName(pairOf(first.ag)[0]);
  const { m_input } = (await until(() => shown("field"))) as unknown as { m_input: UIInput };
  m_input.focus();
  m_input.type(name);
  m_input.submit();
  await until(() =>
    DataCenter.acCurrShowACArr.every(({ ag }) => ItemMgr.getItemName(pairOf(ag)[0]).includes(name)),
  );
});

test("the exchange's search turns to the tab that has the goods", async () => {
  await inHall("交换行");
  // An ex_type above 1 is not on the first tab, with which the page opens, so the search has to
  // turn to another.
  const { id } = DataCenter.exShowCfgs.find(({ ex_type }) => ex_type > 1)!;
  const name = ItemMgr.getItemName(id);
  const { m_input } = (await until(() => shown("field"))) as unknown as { m_input: UIInput };
  m_input.focus();
  m_input.type(name);
  m_input.submit();
  // In the field and in the row.
  await until(() => textsOnScreen().filter((text) => text === name).length > 1);
});

test("once the lots of an open page have ended, those of the next move up", async () => {
  await inHall("拍卖");
  await until(() => DataCenter.acCurrShowACArr.length > 0);
  // Five steps of two hours: lots end again and again, and after each step the page must have some
  // to show.
  for (let hours = 0; hours < 10; hours += 2) {
    await skip(2 * SECONDS_PER_HOUR);
    await play(1500, LONG_FRAME_MS);
    expect(DataCenter.acCurrShowACArr).not.toEqual([]);
  }
});

test("after a lost answer nothing is offered a second time, and the market is shown as it is", async () => {
  const game = await inHall("交换行");
  openOwn(OwnLotMode.Launch, SEAL, String(SEAL));
  await opened(VQAuctionCompanyLaunchView);
  tap(shown("btn_launch"));
  await opened(UINameConst.VQAuctionCompanyDialogView);
  tapText("确定");
  // The request has gone out but its answer is lost. After reconnecting there must be exactly one
  // lot, and the window from which it was offered must be gone.
  await cutLine(game);
  expect(DataCenter.acMyShowACArr).toHaveLength(1);
  expect(FGUIManager.ins.getActivePanel(VQAuctionCompanyLaunchView.uiName)).toBeUndefined();

  const [row] = DataCenter.exShowCfgs.filter(({ ex_type }) => ex_type === 1);
  const textsOfMarket = async () => {
    openMarket(MarketMode.Buy, row);
    const { ui } = await opened(VQExchangeCompanyInfo);
    // Longer than the second for which the window may put off its request, so the market is there.
    await play(1200);
    return { ui, texts: () => textsOnScreen(ui) };
  };
  const { ui, texts } = await textsOfMarket();
  const before = texts();
  tap(ui.m_btn_buy);
  await cutLine(game);
  // Read from the window that was open during the cut. It has to show the purchase, and the same
  // texts as a window opened afresh.
  const after = texts();
  expect(after).not.toEqual(before);
  FGUIManager.ins.closePanel(VQExchangeCompanyInfo.uiName);
  const anew = await textsOfMarket();
  expect(after).toEqual(anew.texts());

  tap(anew.ui.m_btn_buy);
  await opened(UINameConst.VQGetRewardView);
  await play(1200);
  // The words for what is on sale, kept to compare them with the list in the hall.
  const onSale = anew.texts().find((text) => /^在卖\d/.test(text))!;
  expect(after).not.toContain(onSale);
  FGUIManager.ins.closePanel(VQExchangeCompanyInfo.uiName);
  // Closing the window makes the hall's page ask again, so its row has to arrive at the same
  // number.
  await until(onSale);
  expectSameStock(game.player);
});

test("what a full purse refuses from the ledger is said", async () => {
  const { player } = await inHall("拍卖", "我的");
  DataCenter.reqACItems(1, toJson({ id: SEAL, num: 1 }), 2, 200);
  await until(() => DataCenter.acMyShowACArr.length === 1);
  // Nobody has bought the seal within the day, and it comes back as a record in the ledger.
  await skip(SECONDS_PER_DAY);
  await until(() => DataCenter.acAllEmailDataArr.length === 1);
  // Fills the server's stock without telling the client, so the refusal has to come from the
  // server.
  grant(player, [[SEAL, MOST_OF_ANYTHING]]);
  DataCenter.reqACHistory(3, [DataCenter.acAllEmailDataArr[0].emailGuid]);
  await until("背包满了");

  // Makes room again, so that the next claim can succeed.
  pay(player, [[SEAL, MOST_OF_ANYTHING]]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyHistoryView2);
  const { ui } = await opened(UINameConst.VQAuctionCompanyHistoryView2);
  await play(600);
  // It is thrown away ahead of the answer that claims it.
  for (const button of [ui.m_btn_get, ui.m_btn_del]) tap(button);
  await until(() => DataCenter.acAllEmailDataArr.length === 0);
});

test("the day's lot is shown to everybody as a card, whose button leads into the hall; the next day has its own", async () => {
  const { server } = await startOnMainScreen({ ...trader, stock: { MONEY: 8000 } });
  JumpView.jump(HALL);
  const hall = await opened(UINameConst.VQAuctionCompanyView);
  tap(hall.ui.m_btn_fortune);
  const { ui } = await opened(UINameConst.VQAuctionCompanyFuView);
  await play(600);
  const words = ui.m_hint.text;
  tap(ui.m_btn_draw);
  await until(() => ui.m_btn_draw.grayed);
  expect(ui.m_hint.text).toBe(words); // the vase still shakes
  (await opened(UINameConst.VQAuctionCompanyFuResultView)).close();
  // Once drawn, the lot can be looked at again from the same window without another draw.
  await play(600);
  tapText("看看我的签");
  const result = await opened(UINameConst.VQAuctionCompanyFuResultView);
  await play(600);
  tap(result.ui.m_btn_share);
  // Sharing sends a message to the world channel; the card appears when the chat is opened.
  await until(() => ChatManager.ins.getChatVoArr([enumChatType.world]).length === 1);
  FGUIManager.ins.closeAllPanel();
  await play(600);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true]);
  await tapThrough("我也抽");
  await opened(UINameConst.VQAuctionCompanyView);
  expect(VQAuctionCompanyCtrl.ins.fortune).toBeGreaterThan(0);
  // A day later the number is back at 0, which means that he has not drawn yet.
  await moveClock(server, SECONDS_PER_DAY);
  await until(() => VQAuctionCompanyCtrl.ins.fortune === 0);
});
