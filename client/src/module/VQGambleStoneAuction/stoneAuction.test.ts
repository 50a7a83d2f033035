/*
 * Plays the stone auction from the player's side against a running game server: bidding, cutting,
 * claiming, chatting and jumping between windows. Each test starts its own main screen, and all
 * but the last walk into the yard through `enterYard`. Taps and texts drive the screen, while the
 * clock is moved on the server to reach openings, hammers and blows. Results are then read from
 * the shared `VQGambleStoneAuctionData` and the gold in stock, so a step has to wait for its
 * answer before the next one relies on it.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { returnStake } from "../../../../server/features/gambleStone/auctionRecords";
import type { GameServer } from "../../../../server/GameServer";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGambleAuctionTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { JumpView } from "../jump/JumpView";
import { RecordMode } from "../VQGambleStoneCommon/VQGambleStoneRecordView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGambleStoneAuctionMainCtrl } from "./VQGambleStoneAuctionCtrl";
import { isFinished, VQGambleStoneAuctionData } from "./VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "./VQGambleStoneAuctionNet";
import type { VQGambleStoneAuctionView } from "./VQGambleStoneAuctionView";

/**
 * In seconds, as `moveClock` counts: four of them make 172,800, two full days.
 */
const HALF_DAY = 43_200;
const HALL = 1237;
const EXPLORING = 1211;
const WATCHING = 2;
const gambler = { cLv: 20, stock: { GOLD: 20_000 }, settings: { idleResidents: true } };
const auction = () => VQGambleStoneAuctionData.ins;
const gold = () => DC.getItemCostNum("GOLD");
/**
 * Tapped through twice on the way in, since the hall and the yard each show these three pages.
 */
const TUTORIAL = ["下一页", "下一页", "知道了"];

/** By the camp site, on the first day of an auction, a minute after its opening. */
async function enterYard(server: GameServer): Promise<VQGambleStoneAuctionView> {
  // The shift is relative to the server's time: an hour before the opening it is 3600 + 60 = 3660
  // seconds, which lands a minute into the auction.
  await moveClock(server, auction().nextOpening + 60 - ServerTime.serverTime);
  await tapThrough("营地", "赌石", ...TUTORIAL, "去看拍卖", ...TUTORIAL);
  await opened(UINameConst.VQGambleStoneAuctionMainView);
  const { mainView, currentPageIndex } = VQGambleStoneAuctionMainCtrl.ins;
  expect([mainView?.isOpening, currentPageIndex]).toEqual([true, 0]);
  return VQGambleStoneAuctionMainCtrl.ins.page as VQGambleStoneAuctionView;
}

test("a bid against another player, the hammer, a restart, ten blows, and the money once", async () => {
  const game = await startOnMainScreen(gambler);
  const { ui } = await enterYard(game.server);
  const rival = connectRival(game.server, { account: "柳青", cLv: 20, stock: { GOLD: 9000 } });
  const [{ stoneId }] = auction().auctionList;
  const before = gold();

  // The first round checks the stake both ways: leading takes exactly the shown price out of the
  // stock, and being outbid by 40 puts all of it back.
  await tapThrough("出价");
  const { ui: bid } = await opened(UINameConst.VQGambleStoneAuctionBidView);
  tap(bid.m_btn_bid);
  await until("举牌成功，现在你领先");
  const first = Number(ui.m_price.text);
  expect(before - gold()).toBe(first);
  rival.ask(eCmdType.ga_auction, [first + 40], [stoneId]);
  await until("被超了");
  expect([gold(), Number(ui.m_price.text)]).toEqual([before, first + 40]);
  await tapThrough("出价");
  const { ui: again } = await opened(UINameConst.VQGambleStoneAuctionBidView);
  tap(again.m_btn_bid);
  await until("领先");
  // Read while he leads, since this second stake is the one that stays paid and enters every later
  // sum.
  const { buyNum } = auction().find(stoneId)!;

  // Twelve hours on the hammer has fallen. The restart that follows shows that the won stone and
  // the paid stake outlast the running server.
  await moveClock(game.server, HALF_DAY);
  await until("我的");
  const later = await restartServer(game);
  expect(before - gold()).toBe(buyNum);
  tapText("我的");
  // Closed again at once, so that the cutting can be entered by the other way as well.
  (await opened(UINameConst.VQGambleStoneAuctionOperateView)).close();
  await play(600);
  tapText("解石"); // the yard's large button leads there too
  await until("15秒后自动完成解石");
  await play(15_500); // the first blow comes by itself
  // 45 seconds are three spans of 15, so blows two to four are due together. With the first that
  // makes the four signs awaited below.
  await moveClock(later.server, 45); // the next three have fallen due while he looked away
  const bench = await opened(UINameConst.VQGambleStoneAuctionOperateView);
  await until(() => bench._stone.signs.length === 4);
  // Six taps, for blows five to ten, finish the stone by hand.
  for (let blow = 5; blow <= 10; blow++) await tapThrough("敲一下");
  await tapThrough("收好", "记录");
  const told = notices();
  // Collected before the tap, while the records still count as unfinished; the same ids are then
  // claimed a second time on purpose.
  const due = Object.values(auction().mailMap).filter((record) => !isFinished(record));
  tapText("一键领取");
  VQGambleStoneAuctionNet.ins.claim(due.map(({ emailGuid }) => emailGuid)); // in the record's own window
  tapText("删掉旧的"); // ahead of the answer
  const worth = auction().find(stoneId)!.jiazhi;
  expect(worth).toBeGreaterThan(0);
  // With a stake of 500 and a worth of 800, 20,000 must end at 20,300. A claim paid twice would
  // give 21,100 and fail.
  await until(() => gold() === before - buyNum + worth);
  expect(told).toEqual([]);
  expectSameStock(later.player);
  // The deletion was tapped before the claim was answered, yet in the end it has to clear the
  // claimed records too.
  await until(() => Object.keys(auction().mailMap).length === 0);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);

  // From now on everybody may see how it went.
  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneRecordView.uiName);
  await tapThrough("看解石");
  const { ui: watched } = await opened(UINameConst.VQGambleStoneAuctionOperateView);
  const { gaId, jiazhiArr } = auction().find(stoneId)!;
  // A watcher sees the cutting but cannot strike. Before the first blow the worth is the table's
  // base value, and after some 15 seconds the first entry of `jiazhiArr`.
  expect(watched.m_btn_knock.visible).toBe(false);
  expect(watched.m_stage.m_worth.text).toBe(
    String(VQGambleAuctionTbl.getCfg(gaId)?.fundamentalvalue),
  );
  await play(15_500);
  expect(watched.m_stage.m_worth.text).toBe(String(jiazhiArr[0]));
});

test("a way to the exploration leaves the yard at once, also while a cutting is watched", async () => {
  const { server, network } = await startOnMainScreen(gambler);
  const yard = await enterYard(server);
  const [stone] = auction().auctionList;
  // Sets the watching state by hand, which spares the test a sale and a cutting.
  yard._watchItem = { data: stone };
  yard._changeStage(WATCHING);
  // What he says to the others goes out once, however long the answer takes.
  network.isHeld = true;
  yard.ui.m_chat.m_input.m_input.type("好石头");
  // Both taps fall while the network is held, so the second meets a message still unanswered. One
  // line in the chat map proves that it sent nothing.
  for (let taps = 0; taps < 2; taps++) {
    tap(yard.ui.m_chat.m_btn_send);
    await play(600);
  }
  network.isHeld = false;
  await play(600);
  expect(auction().chatMap[stone.stoneId]).toHaveLength(1);
  JumpView.jump(EXPLORING);
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQMainView.uiName);
});

test("a jump leads from the yard into the hall, and from a window over the hall back to all of it", async () => {
  const { server } = await startOnMainScreen(gambler);
  await enterYard(server);
  const { VQGambleStoneView, VQGambleStoneBarrageView, VQGambleStoneRecordView } = UINameConst;
  JumpView.jump(HALL);
  await opened(VQGambleStoneView);
  await tapThrough("记录");
  await opened(VQGambleStoneRecordView);
  // The hall is already open beneath the record window. The second jump must leave each of the
  // three windows in the list a single time, in this order.
  JumpView.jump(HALL);
  await play(600);
  const rooms = FGUIManager.ins.pageNameOrderList.filter((name) => name.includes("GambleStone"));
  const order = [VQGambleStoneRecordView, VQGambleStoneView, VQGambleStoneBarrageView];
  expect(rooms).toEqual(order.map(({ uiName }) => uiName));
});

test("a noted price is taken back by the next tap; the top price ends the sale at once", async () => {
  const { server } = await startOnMainScreen(gambler);
  const { ui } = await enterYard(server);
  await tapThrough("出价");
  const { ui: bid } = await opened(UINameConst.VQGambleStoneAuctionBidView);
  const hearts = () => auction().auctionList.filter(({ heartNum }) => heartNum > 0);
  // Three steps up give a price above the one first offered, which is noted without a bid.
  for (let steps = 0; steps < 3; steps++) tap(bid.m_stepper.m_btn_add);
  await tapThrough("记心理价");
  // `until` hands back the list itself as soon as it is not empty. The id is named `args` to be
  // passed on as the window's argument.
  const [{ stoneId: args }] = await until(() => hearts().length > 0 && hearts());
  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneAuctionBidView.uiName);
  await play(600);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneAuctionBidView, { args });
  await tapThrough("不惦记了");
  await until(() => hearts().length === 0);

  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneAuctionBidView.uiName);
  await play(600);
  await tapThrough("出价");
  const { ui: last } = await opened(UINameConst.VQGambleStoneAuctionBidView);
  // Far more than his 20,000 gold, so the sale can only go through if the amount is brought down
  // to the top price on the way.
  last.m_stepper.m_input.m_input.type("999999");
  tap(last.m_btn_bid);
  await play(1500);
  expect(ui.m_btn_bid.title).toBe("解石");
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["已落槌", "我的"]));
  // Whoever pays the top price owns the stone, so the message about merely leading must not
  // appear.
  expect(textsOnScreen()).not.toContain("举牌成功，现在你领先");
});

test("what was won at the weekend is still cut on a weekday, from the hall", async () => {
  const { server } = await startOnMainScreen(gambler);
  await enterYard(server);
  await tapThrough("出价");
  const { ui: bid } = await opened(UINameConst.VQGambleStoneAuctionBidView);
  tap(bid.m_btn_bid);
  await until("领先");
  await moveClock(server, 4 * HALF_DAY);
  // Two days later no auction is running, so the yard cannot be the way to the stone.
  expect(auction().setting).toBeUndefined();
  JumpView.jump(HALL);
  const { ui } = await opened(UINameConst.VQGambleStoneView);
  expect(ui.m_btn_record.m_red.visible).toBe(true);
  const told = notices();
  // An uncut stone is neither claimed with the rest nor deleted as old: both buttons only give
  // their notice, and the stone can still be cut afterwards.
  await tapThrough("记录", "一键领取", "删掉旧的", "去切", "去切石", "敲一下");
  expect(told).toEqual(["没有可领的东西", "没有可删的记录"]);
});

test("who was outbid while he was away is called to the records until he has seen them", async () => {
  const game = await startOnMainScreen(gambler);
  // Puts the returned stake straight into the player's records on the server; the restart then
  // lets the client meet it as news from his absence.
  returnStake(game.player, auction().settingCfg.bidding_surpass, ["雾石", 60], 40);
  await restartServer(game);
  const news = () => VQReddotManager.ins.getReddotCount(VQReddotConst.gambleStoneRecord);
  await until(() => news() === 1);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneRecordView, {
    args: RecordMode.Auction,
  });
  await until("石头被加价了");
  await until(() => news() === 0);
  await restartServer(game);
  // Waiting for zero would pass before the records arrive, so some time is played first. The dot
  // must stay away after a new start, too.
  await play(600);
  expect(news()).toBe(0);
});
