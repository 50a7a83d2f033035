/*
 * Plays the draw pages of the activities as a player does, against a server in the same program,
 * and compares what the client shows with what the server holds. A test starts on the main screen
 * at a given server day, mostly with a counted stock, opens a page by its position and taps what
 * the screen says. The client's managers are shared singletons, so a test reads stock, records and
 * dots through them, while the server's side is reached through the returned game or player. Waits
 * stand between the taps, because answers, animations and the reward panel come one after another.
 */
import { expect, test, vi } from "vitest";
import {
  findNodes,
  pathOf,
  tap,
  tapText,
  textsOnScreen,
  UIButton,
  UIList,
} from "../../../../engine";
import { runningOf } from "../../../../server/features/activities/Activity";
import { openOrder, settleOrder } from "../../../../server/orders";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { ActivityDataKind } from "../../../message/enums";
import { ActivityMSG } from "../../../message/game/ActivityMsg";
import type { UI_VQActivityLotteryPage } from "../../../res/ui/VQActivityDraws";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityNet } from "../VQActivity/VQActivityNet";

const WON = "恭喜获得";
/**
 * `pos` opens the page, `day` is the server day to start on, `item` is what a draw costs and
 * `draw` is the text on its button. The card board at 110 is missing here and is added by the one
 * shared test that also fits it.
 */
const DRAWS = [
  { pos: 113, day: 22, item: 130, draw: "转一次" },
  { pos: 114, day: 29, item: 2625, draw: "摇一声" },
  { pos: 115, day: 29, item: 215, draw: "抽奖1次" },
  { pos: 117, day: 36, item: 2626, draw: "拓一张" },
];

async function closeReward(): Promise<void> {
  tap((await opened(UINameConst.VQGetRewardView)).ui.m_mask);
  // Waits until the panel is gone, since a later wait for the same text would otherwise be met by
  // the old panel.
  await until(() => !textsOnScreen().includes(WON));
}

test("turning all at once names its price, and takes no more", async () => {
  await startOnMainScreen({ serverDay: 22, stock: { 131: 8 } });
  VQActivityManager.ins.openActivity(110);
  await until("一键翻开");
  await play(1200);
  // Five cards at 1 and one at 2; the next would cost 2.
  expect(textsOnScreen()).toContain("/7");
  tapText("一键翻开");
  await until(WON);
  // By the prices above, the stock of 8 goes to 3 after five cards and to 1 after the sixth. A
  // seventh would bring it to -1, so `drawsFor` gives 6.
  expect(DC.getItemCostNum(131)).toBe(1);
});

test("turning all at once stops at the last prize; the player is asked before he goes on", async () => {
  const { player } = await startOnMainScreen({ serverDay: 22, stock: { 131: 90 } });
  VQActivityManager.ins.openActivity(110);
  // The record is taken out once and read again after each round, so answers have to update this
  // same object.
  const { activityData } = await until(() => VQActivityManager.ins.getNodeByCfgId(3606));
  // `allCount` runs on across boards: the first tap turns 12 cards and the next board comes up,
  // the second turns 20 - 12 = 8 more and that board stays, for its last prize is won but cards
  // are left.
  for (const [drawn, next] of [
    [12, "第2/3桌"],
    [20, "第2/3桌"],
  ] as const) {
    await until("一键翻开");
    await play(1200);
    tapText("一键翻开");
    await until(WON);
    expect(activityData.allCount).toBe(drawn);
    await closeReward();
    await until(`压轴大奖　${next}`);
  }
  await play(1200);
  // From here `drawsToLast` has no limit left to give, so this tap brings the question and no
  // prize.
  tapText("一键翻开");
  await until(() => textsOnScreen().some((text) => text.includes("领取最终大奖")));
  expectSameStock(player);
});

test("from the menu to a card: it is paid once, stays open after a restart, and a full board is dealt anew", async () => {
  const game = await startOnMainScreen({ serverDay: 22, stock: { 131: 40 } });
  await tapThrough("菜单");
  await tapThrough("活动");
  await opened(UINameConst.VQActivityEntranceView);
  await tapThrough("欢乐街", "翻一张");
  tapText("翻一张");
  await until(WON);
  expect(DC.getItemCostNum(131)).toBe(39);
  expectSameStock(game.player);

  // The server restarts while the reward panel is still open; the one opened card must be in the
  // record afterwards.
  await restartServer(game);
  // Looks the node up at each call, so that the checks do not hang on an object from before the
  // restart.
  const record = () => VQActivityManager.ins.getNodeByCfgId(3606)!.activityData;
  expect(record().numArr).toHaveLength(1);
  await closeReward();
  await until("一键翻开");
  // The first request for a new board is lost with the line.
  vi.spyOn(VQActivityNet.ins, "GetActivityDataC2GS").mockReturnValueOnce(true);
  await tapThrough("一键翻开");
  await until(WON);
  // The swallowed request returned true as if it had gone out, so the page has to ask again before
  // the count reaches 1 and the list of opened cards is empty.
  await until(() => record().children[0].count === 1 && record().numArr.length === 0);
  await closeReward();
  expect(textsOnScreen()).toContain("压轴大奖　第2/3桌");

  // Behind an empty board waits the next. The last stays open, and a tap on it says so.
  const left = DC.getItemCostNum(131);
  // Fills the board in the client's record alone; the server knows nothing of these twelve cards.
  record().numArr = Array.from({ length: 12 }, (_, at) => at + 1);
  const callsAt = (count: number) => {
    record().children[0].count = count;
    return VQActivityManager.ins.getPosReddotCount(110) > 0;
  };
  // With three boards, `BoardReddotData` compares the count with 3 - 1: at 1 the next board's
  // first card is affordable and calls, at 2 nothing follows. The order matters, as the second
  // call leaves the count at 2 for the tap below.
  expect([callsAt(1), callsAt(2)]).toEqual([true, false]);
  const said = notices();
  tapText("翻一张");
  await play(600);
  // `left > 0` shows that the refusal comes from the finished board and not from an empty purse.
  expect([left > 0, DC.getItemCostNum(131), said]).toEqual([true, left, ["都翻完了"]]);
  E.ins.event(EventName.REFRESH_GIFT_DATA);
  await play(600);
  // Prices are written like "/7", so no text of that form may remain once nothing can be bought.
  expect(textsOnScreen().filter((text) => /^\/\d/.test(text))).toEqual([]);
});

test.each(DRAWS)(
  "$draw: one paid draw, one prize, and the page is free again",
  async ({ pos, day, item, draw }) => {
    const { player } = await startOnMainScreen({ serverDay: day, stock: { [item]: 2 } });
    const calls = () => VQActivityManager.ins.getPosReddotCount(pos) > 0;
    VQActivityManager.ins.openActivity(pos);
    await until(draw);
    expect(calls()).toBe(true);
    const rests = () =>
      findNodes((node) => node instanceof UIButton && node.title === draw && node.grayed).length >
      0;
    for (const left of [1, 0]) {
      await play(1200);
      await tapThrough(draw);
      // The button has to be seen gray first; without this, the wait for its release below would
      // also pass for a button that was free all along.
      await until(rests);
      await until(WON);
      expect(DC.getItemCostNum(item)).toBe(left);
      await closeReward();
      await until(() => !rests());
    }
    expect(calls()).toBe(false);
    expectSameStock(player);

    // What is found meanwhile calls at the button.
    const dots = () => findNodes(({ name, isShowing }) => name === "red" && isShowing).length;
    await play(600);
    // Counted just before the grant, so that exactly one new dot can be asked for whatever other
    // dots are showing.
    const before = dots();
    player.send(grant(player, [[item, 1]], "vq_drop"));
    await play(600);
    expect(dots()).toBe(before + 1);
  },
);

test.each([{ pos: 110, day: 22, item: 131, draw: "翻一张" }, ...DRAWS])(
  "$draw over a bad line: paid once at most, no prize lost, and a refusal at an empty purse",
  async ({ pos, day, item, draw }) => {
    const { player, network } = await startOnMainScreen({ serverDay: day, stock: { [item]: 1 } });
    const said = notices();
    // Both ends must agree: the server has a connection for the player, and the client has
    // finished reconnecting.
    const isBack = () => player.connection && !GameSocketManager.ins.isReconnecting;
    VQActivityManager.ins.openActivity(pos);
    await until(draw);
    await play(1200);
    tapText(draw);
    network.cut(); // the request is lost
    await play();
    await until(isBack);
    await until(draw);
    await play(1200);
    // The lost request cost nothing, so the single item is still there for the second try.
    expect(DC.getItemCostNum(item)).toBe(1);

    tapText(draw);
    await play(500);
    // Makes sure that the cut below falls before the prize is shown; the prize must then appear
    // all the same.
    expect(textsOnScreen()).not.toContain(WON);
    network.cut(); // in the middle of its play
    await until(WON);
    await until(isBack);
    await closeReward();
    expectSameStock(player);

    await play(1200);
    tapText(draw);
    await play();
    // Looks at the last notice alone, since the two cuts may have brought others.
    expect([DC.getItemCostNum(item), said.at(-1)]).toEqual([0, expect.stringContaining("不足")]);
  },
);

test.each([
  { pos: 114, day: 29, item: 2625, draw: "摇一声" },
  { pos: 115, day: 29, item: 215, draw: "抽奖1次" },
])("$draw: a reward that is taken while the light runs is marked at once", async (row) => {
  const { pos, day, item, draw } = row;
  const { player } = await startOnMainScreen({ serverDay: day, stock: { [item]: 1 } });
  const part = runningOf(player).find((one) => one.row.pos === pos)!;
  // One round or layer counts as passed, on the server, without a draw having been made.
  part.setAll({ allCount: 1 });
  VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.FirstEntry, part.id); // it tells what is new
  await play();
  VQActivityManager.ins.openActivity(pos);
  await until(draw);
  await play(1200);
  const [reward] = findNodes(({ name }) => name === "list").flatMap((list) =>
    (list as UI_VQActivityLotteryPage["m_list"]).cells.slice(0, 1),
  );
  tapText(draw);
  await play(500);
  // Half a second into the draw, the reward is taken before the draw's own prize is shown.
  tap(reward);
  await until(WON);
  // The cell found before the draw is checked itself: `showMilestones` must have run again, giving
  // no red dot and the claimed state.
  expect([reward.m_red.visible, reward.m_item.m_state.selectedPage]).toEqual([false, "claimed"]);
});

test("the rules tell the chances of the next draw", async () => {
  await startOnMainScreen({ serverDay: 29, stock: { 215: 9 } });
  const chancesAt = async (pos: number, ready: string) => {
    VQActivityManager.ins.openActivity(pos);
    await until(ready);
    tap(findNodes(({ name }) => name === "btn_info")[0]);
    const view = await opened(UINameConst.VQGachaAntiqueProbabilityView);
    await play(300);
    // Takes texts that are a bare percentage. The three chests' shares, 35.71 + 33.33 + 30.95,
    // make 99.99 through rounding.
    const chances = textsOnScreen().filter((text) => /^[\d.]+%$/.test(text));
    // Closed before the next page is opened, or its chances would be mixed with these.
    view.onClosePanel();
    await play(300);
    return chances;
  };
  // The finest chest of the four waits for two others.
  expect(await chancesAt(115, "抽奖4次")).toEqual(["100%", "35.71%", "33.33%", "30.95%"]);
  // Of the tower's four floors the first turn reaches the lower two, with seven prizes.
  expect(await chancesAt(114, "摇一声")).toHaveLength(1 + 7);
});

test("the strip above the wheel shows one great prize at a time", async () => {
  await startOnMainScreen({ serverDay: 22 });
  VQActivityManager.ins.openActivity(113);
  await until("转一次");
  const [strip] = findNodes(
    (node) => node instanceof UIList && node.name === "list_show",
  ) as UIList[];
  const first = strip.firstItemInView;
  await play(3600);
  // A remainder of 0 means that the strip rests on a whole page and not between two prizes; the
  // next check shows that it has moved.
  expect(strip.scrollPane.posX % strip.width).toBe(0);
  expect(strip.firstItemInView).not.toBe(first);
});

test("the cards in the mist tell the prizes of each board, and the chances of the next card", async () => {
  await startOnMainScreen({ serverDay: 71 });
  VQActivityManager.ins.openActivity(142);
  await until("翻一张");
  tap(findNodes(({ name }) => name === "btn_info")[0]);
  await until("第2桌");
  await play(600);
  tapText("下一张的概率");
  await opened(UINameConst.VQGachaAntiqueProbabilityView);
  await play(300);
  const chances = textsOnScreen().filter((text) => /^[\d.]+%$/.test(text));
  expect(chances.length).toBeGreaterThan(12);
});

test("an answer that never comes frees the page, and shows what was won", async () => {
  const { player } = await startOnMainScreen({ serverDay: 22, stock: { 130: 2 } });
  // Bound before the spy is set, since the mock would otherwise call itself through `player.send`.
  const send = player.send.bind(player);
  const sent = vi.spyOn(player, "send");
  // Swallows the activity's answers and passes everything else on, so the client must show the
  // prize without the answer.
  sent.mockImplementation((record) => record instanceof ActivityMSG || send(record));
  VQActivityManager.ins.openActivity(113);
  await tapThrough("转一次");
  await until(WON);
  await closeReward();
  sent.mockRestore();
  await tapThrough("转一次");
  await until(WON);
  expect(DC.getItemCostNum(130)).toBe(0);
});

test("no dot stays while the wheel turns for the last tickets", async () => {
  await startOnMainScreen({ serverDay: 22, stock: { 130: 10 } });
  VQActivityManager.ins.openActivity(113);
  await until("转十次");
  await play(1200);
  const dots = () => findNodes((node) => /foot.*red$/.test(pathOf(node)) && node.isShowing);
  expect(dots()).toHaveLength(2);
  tapText("转十次");
  // Waits for the payment and not for the prize, which catches the moment when the wheel is still
  // turning.
  await until(() => DC.getItemCostNum(130) === 0);
  expect([dots(), textsOnScreen().includes(WON)]).toEqual([[], false]);
});

test("a prize that comes when he is at another draw already is shown there", async () => {
  const { network } = await startOnMainScreen({ serverDay: 22, stock: { 130: 2 } });
  VQActivityManager.ins.openActivity(113);
  await until("转一次");
  await play(1200);
  // With the line held, the draw stays unanswered while its page is closed and another opened.
  network.isHeld = true;
  tapText("转一次");
  FGUIManager.ins.closePanel(UINameConst.VQActivityHallView2.uiName);
  VQActivityManager.ins.openActivity(110);
  await until("翻一张");
  network.isHeld = false;
  await until(WON);
  expect(DC.getItemCostNum(130)).toBe(1);
});

test("the road: a day opens by its time, the great gift is chosen, waits for all five, and ends with the road", async () => {
  const isLocked = () => textsOnScreen().some((text) => text.endsWith("后开启"));
  const game = await startOnMainScreen({ serverDay: 36 });
  VQActivityManager.ins.openActivity(116);
  await until("第1站　土地庙");
  await tapThrough("第2天");
  await until(isLocked);
  // One day in seconds; the lock must go by itself, without another tap.
  await moveClock(game.server, 86_400);
  await until(() => !isLocked());

  await tapThrough("+");
  await tapThrough("一把签");
  await tapThrough("就它了");
  await until("寻宝签 x3");
  expect(textsOnScreen()).not.toContain("领取大礼");

  await tapThrough("换一份");
  await opened(UINameConst.VQActivityBaoZangSelectView);
  // The choice is still open when the road ends, and its panel has to close on its own.
  await moveClock(game.server, 6 * 86_400);
  await until(() => !textsOnScreen().includes("就它了"));
});

test("the great gift that he has just chosen is the one that he claims; a second question ends with the answer", async () => {
  const { network, player } = await startOnMainScreen({ serverDay: 40 });
  const part = runningOf(player).find(({ row }) => row.id === 3610)!;
  // Marks the first five entries as bought, so the great gift can be claimed; the number set below
  // is the choice made earlier.
  for (const entry of part.entries.slice(0, 5)) part.set(entry, { count: 1 });
  part.setAll({ numArr: [3610102] });
  VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.FirstEntry, part.id); // it tells what is new
  await play();
  VQActivityManager.ins.openActivity(116);
  const fruit = DC.getItemCostNum(502);
  await tapThrough("换一份", "一筐果");
  network.isHeld = true;
  // The claim is tapped before the new choice is answered, and the last tap asks the question a
  // second time.
  await tapThrough("就它了", "领取大礼", "确定", "领取大礼");
  network.isHeld = false;
  await until(WON);
  // A gain of 120 shows that the new choice was given, and given once.
  expect(DC.getItemCostNum(502)).toBe(fruit + 120);
  await closeReward();
  expect(textsOnScreen()).not.toContain("确认领取该奖励吗？");
});

test("the last slab of a ring asks where to go on; the next cycle is dealt, and its first draw works", async () => {
  const game = await startOnMainScreen({ serverDay: 36, stock: { 2626: 7 } });
  const part = runningOf(game.player).find(({ row }) => row.id === 3611)!;
  const inner = part.entries[2];
  part.set(inner, { numArr: [1, 1, 1, 0] });
  // In the order of `Relic`: cycle 1, ring 2, which is the innermost as rings count from 0, 900
  // seconds left, no choice pending, no exchanges. As the time still runs, `ringToDraw` stays on
  // that ring, whose last cell the draw opens.
  part.setAll({ numArr: [1, 2, game.server.now + 900, 0, 0, 0] });
  VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.FirstEntry, part.id); // it tells what is new
  await play();
  VQActivityManager.ins.openActivity(117);
  await until("拓一张");
  await play(1200);
  await tapThrough("拓一张");
  await until(WON);
  expect(DC.getItemCostNum(2626)).toBe(3);
  await closeReward();
  // The way on is free, and says so.
  const node = VQActivityManager.ins.getNodeByCfgId(3611)!;
  // `RelicReddotData` gives 1 for a pending choice whatever the stock is.
  expect(VQActivityManager.ins.getActivityReddotCount(node)).toBe(1);
  expect(textsOnScreen().filter((text) => /^\/\d/.test(text))).toEqual([]);
  const told = notices();
  await tapThrough("往前走");
  game.network.isHeld = true;
  await tapThrough("进下一环", "留下接着拓"); // the first choice holds
  game.network.isHeld = false;
  await until("第2环");
  // The second choice must be dropped silently, without a notice of refusal.
  expect(told).toEqual([]);
  await play(1500);
  game.network.isHeld = true;
  await tapThrough("拓一张", "剩5次"); // something is exchanged before the draw is answered
  game.network.isHeld = false;
  await until(WON);
  expect([DC.getItemCostNum(2626), textsOnScreen().includes("剩4次")]).toEqual([0, true]);
  await tapThrough("点击空白处关闭"); // the draw's, or what he has exchanged: one follows the other
  await closeReward();
  expectSameStock(game.player);
});

test("the fifth pack frees the great gift, which is claimed once after a question", async () => {
  const game = await startOnMainScreen({ serverDay: 40 });
  const part = runningOf(game.player).find(({ row }) => row.id === 3610)!;
  for (const pack of part.entries.slice(0, 4)) part.set(pack, { count: 1 });
  VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.FirstEntry, part.id);
  VQActivityManager.ins.openActivity(116);
  await until("进度：4/5");
  settleOrder(game.server, openOrder(game.player, 3631), 600);
  const held = DC.getItemCostNum(202);
  await until("进度：5/5");
  await closeReward();
  // Read again after the pack's reward is closed, because the pack may itself hold this item.
  const before = DC.getItemCostNum(202);
  expect(before).toBeGreaterThanOrEqual(held);
  const node = VQActivityManager.ins.getNodeByCfgId(3610)!;
  // One for the free pack and one for the gift: with the fifth pack paid, every row that has a
  // product is sold out and nothing is claimed yet.
  expect(VQActivityManager.ins.getActivityReddotCount(node)).toBe(2); // and a free pack
  await tapThrough("+", "一把签", "就它了", "领取大礼", "确定");
  await until(WON);
  expect(DC.getItemCostNum(202)).toBe(before + 3);
  await closeReward();
  for (const text of ["领取大礼", "可挑的大礼"]) expect(textsOnScreen()).not.toContain(text);
});
