/*
 * Plays the travel module against a started game: most tests put a trip into the server's player,
 * tap through the screens or send requests, and then compare the server's `travelOf` with the
 * client's `DC.selfVo.travelData` and `TravelClientData.ins`. `onTheWay` gives most of them a trip
 * already begun, with chosen events around the dog. The clock moves only as far as `play`, `until`
 * and `moveClock` take it, so the order of taps, waits and held or cut answers is part of what is
 * tested. A few tests need no screen and work on the loaded tables and rules alone.
 */
import { expect, test } from "vitest";
import {
  findNodes,
  placeOf,
  placeOfText,
  type PointLike,
  Skeleton,
  stage,
  tap,
  tapText,
  textsOnScreen,
} from "../../../../engine";
import { begin, travelOf } from "../../../../server/features/travel";
import { sendStep } from "../../../../server/features/travel/trip";
import { loadTables } from "../../../../tables";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { startFighter } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import {
  EnumTravelEventStatus,
  EnumTravelEventStatusDetail as Status,
  ServerCounter,
  TravelRequest,
} from "../../../message/enums";
import { OneTravelEvent, TravelData } from "../../../message/game/TravelMsg";
import type { UI_TravelBattle } from "../../../res/ui/VQTravel";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { TravelEventListTbl, TravelEventResultTbl, TravelEventTbl, TravelPropTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { LocalUtil } from "../../utils/LocalUtil";
import { foeOf } from "./rules";
import { duel, startValues } from "./rules/duel";
import { TravelClientData } from "./TravelClientData";
import { TravelCtr, TravelTab } from "./TravelCtr";
import type { TravelEventBattleData } from "./TravelEventBattleData";
import { hintOf } from "./view/TravelEventInvestigation";

const { TravelView, TravelEndView, VQTravelCombatView } = UINameConst;
/**
 * Item id of the points that events pay; a reward of three of them reads [240, 3].
 */
const POINTS = 240;
/** Rows of `VQTravelEvent`: fights won at a blow, hard ones, and with a point; stories; a bar across the road. */
const [MOUSE, TOAD, CRAB, CAKE, YARD, NOTHING, BRIDGE, PRINTS, OWNER] = [
  1, 5, 4, 13, 38, 31, 35, 36, 37,
];

/**
 * A `val` of 10,000 is `WHOLE`, so a monster has just the attributes of its row unless `more` says
 * otherwise.
 */
const eventOf = (id: number, eCfgId: number, more: Partial<OneTravelEvent> = {}) =>
  Object.assign(new OneTravelEvent(), { id, eCfgId, val: 10_000, ...more });

/** On the first road, with these rows around him. */
async function onTheWay(rows: number[], { prepare, ...options }: StartOptions = {}) {
  const running = await startGame({
    ...options,
    // Runs before the client opens its game, so the trip is there from the first data it gets. The
    // order matters: `begin` starts the trip on road 1, and only then are its events replaced by
    // the chosen rows.
    prepare(player, server) {
      begin(player, 1, []);
      travelOf(player).eArr = rows.map((row, at) =>
        eventOf(101 + at, row, { storyId: { [CAKE]: 1, [YARD]: 20, [PRINTS]: 19 }[row] ?? 0 }),
      );
      // The test's own changes come last, so they can override anything that `begin` has set, such
      // as `curHPC` or `dayPower`.
      prepare?.(player, server);
    },
  });
  TravelCtr.ins.openGameView();
  const view = await opened(TravelView);
  return { ...running, page: view.pages[TravelTab.Game] };
}

test("from the main screen: out, a fight to its reward, on after a restart, home, and out again the next day", async () => {
  const running = await startFighter();
  await tapThrough("玩法", "冒险", "旅行", "开始旅行", "出发");
  const { pages } = await opened(TravelView);
  const page = pages[TravelTab.Game];
  expect([travelOf(running.player).cfgId, page.isOpening]).toEqual([1, true]);
  await tapThrough("溜达");
  await play(2000);
  const [event] = TravelClientData.ins.getEventDataOpera();
  // The page turns to what the stroll has found without a tap.
  expect([page.show?.data, page.ui.m_btn_stroll.title]).toEqual([event, "继续溜达"]);

  // Whoever it is, it becomes the first mouse.
  Object.assign(travelOf(running.player).eArr[0], { eCfgId: MOUSE, val: 10_000 });
  // The row was changed on the server only; the client learns of it by this message.
  running.player.send(travelOf(running.player));
  await play(300);
  // Counted before the fight, so that the reward can be checked as a difference, whatever the
  // player had at first.
  const before = DC.getItemCostNum(POINTS);
  await tapThrough("上前");
  const fight = await opened(VQTravelCombatView);
  await until(() => fight.destroyed);
  await tapThrough("看看收获");
  // Kept from before the restart, to show that the event returns to the same cell with its reward
  // still uncollected.
  const { pos } = TravelClientData.ins.getEventDataOpera()[0];
  const { player } = await restartServer(running);
  expect(DC.selfVo.travelData).toMatchObject({ cfgId: 1, dayPower: 92, dayNum: 12 });
  expect(TravelClientData.ins.getEventDataOpera()[0]).toMatchObject({
    pos,
    status_code: Status.DONE,
    reward: [[POINTS, 3]],
  });
  await tapThrough("收下");
  // The three points arrive only when they are taken, and with that the event leaves the list.
  expect([DC.getItemCostNum(POINTS) - before, DC.selfVo.travelData.eArr]).toEqual([3, []]);
  expectSameStock(player);

  await tapThrough("回家");
  const end = await opened(TravelEndView);
  tap(end.ui.m_btn_home);
  await play(600);
  // Going home clears the road and moves the day's score of 12 into the first place of the week.
  // `saoDang` is what keeps him from a second trip on the same day.
  expect(DC.selfVo.travelData).toMatchObject({
    cfgId: 0,
    saoDang: 1,
    weekNumArr: [12, 0, 0, 0, 0],
  });
  expect(DC.selfVo.achieveData.getType1One(ServerCounter.Travel, 0)?.[0].val).toBe(1);
  const told = notices();
  await tapThrough("开始旅行");
  expect(told.at(-1)).toBe("今天太累了，明天再来吧");
  await tapThrough("回忆");
  expect(textsOnScreen()).toContain("第1趟");
  // The next day clears both the bar on a new trip and the day's score.
  await moveClock(player.server, SECONDS_PER_DAY);
  expect(DC.selfVo.travelData).toMatchObject({ saoDang: 0, dayNum: 0 });
});

test("a fight that he will lose is told; it ends in the end view, and a meal puts him back on his feet", async () => {
  const { page, player } = await onTheWay([TOAD], {
    stock: { GOLD: 100 },
    // With 1 health he falls at the first blow he takes, and speed 1 lets any faster foe begin.
    prepare: (one) => Object.assign(travelOf(one), { curHPC: 1, maxSpeed: 1 }),
  });
  // The hint must follow his health while the event stays open. The order counts: the last pass
  // leaves him at 1 health, which the lost fight below needs.
  for (const [curHPC, odds] of [
    [200, "得过几招"],
    [1, "小黄打不过它"],
  ] as const) {
    Object.assign(travelOf(player), { curHPC });
    sendStep(player);
    await until(() => textsOnScreen().some((text) => text.startsWith(odds)));
  }
  await tapThrough("上前");
  const { ui } = await opened(VQTravelCombatView);
  const [dog] = findNodes((node) => node instanceof Skeleton, ui.m_dog) as Skeleton[];
  await until("趴下了");
  await play(900);
  expect(dog.currentAnimation).toMatch(/^die/);
  const end = await opened(TravelEndView);
  // `lastFight` keeps the health he went into the fight with, while the trip data already holds
  // what the fight has left him.
  expect([DC.selfVo.travelData.curHPC, TravelCtr.ins.lastFight.curHPC]).toEqual([0, 1]);
  tap(end.ui.m_btn_meal);
  tap(end.ui.m_btn_home); // a meal that is paid for is not left standing
  await play(600);
  // A meal brings half of the greatest health, rounded up. He had 0, so that is all he has now.
  expect(DC.selfVo.travelData.curHPC).toBe(Math.ceil(DC.selfVo.travelData.maxHPC / 2));
  expect([end.destroyed, page.isOpening, DC.selfVo.travelData.eArr]).toEqual([true, true, []]);
});

// `fits` is the smaller of what the rest brings and the room that is left. At 92 power it is
// min(50, 100 - 92) = 8; at 57 of 60 health it is min(30, 60 - 57) = 3. At 50 power all 50 fit, so
// the question has no addition in brackets.
test.each([
  { rest: "power", had: { dayPower: 92 }, told: "添50点脚力（现在只装得下8点）" },
  { rest: "power", had: { dayPower: 50 }, told: "添50点脚力？" },
  { rest: "meal", had: { maxHPC: 60, curHPC: 57 }, told: "补30点体力（现在只装得下3点）" },
] as const)("the question before a rest tells what of it fits: $told", async (row) => {
  const { page, player } = await onTheWay([], {
    stock: { GOLD: 100 },
    prepare: (one) => Object.assign(travelOf(one), row.had),
  });
  tap((row.rest === "power" ? page.power : page.prop2).ui.m_btn_add);
  await until(() => textsOnScreen().some((text) => text.includes(row.told)));
  await tapThrough("确定");
  await play(300);
  const { dayPower, curHPC, maxHPC } = travelOf(player);
  // Each row ends exactly at its limit: 92 + 8 and 50 + 50 make 100, and 57 + 3 makes 60.
  expect(row.rest === "power" ? dayPower : curHPC).toBe(row.rest === "power" ? 100 : maxHPC);
});

test("what a lost fight and a meal have done shows, though the answers are lost with the line", async () => {
  const { network, page, player } = await onTheWay([TOAD], {
    stock: { GOLD: 100 },
    prepare: (one) => Object.assign(travelOf(one), { curHPC: 1 }),
  });
  Object.assign(travelOf(player), { maxSpeed: 1 });
  // The short wait lets the request leave before the line is cut. The server has then acted on it,
  // but its answer is lost.
  const cut = async () => {
    await play(1);
    network.cut();
  };
  await until("上前");
  tapText("上前");
  await cut();
  const end = await opened(TravelEndView);
  tap(end.ui.m_btn_meal);
  await cut();
  // No answer to the meal arrives, so the end view has to close by the state that comes with the
  // new connection.
  await until(() => end.destroyed);
  expect([page.isOpening, DC.selfVo.travelData.curHPC > 0]).toEqual([true, true]);
});

test("one thing leads to the next in the same cell; what bars the road keeps him from the others", async () => {
  const { page, player } = await onTheWay([PRINTS, CAKE]);
  const cell = TravelClientData.ins.getEventDataById(101)!.pos;
  page.map.onClickItem(cell!);
  await tapThrough("看看去  脚力5", "推开石头");
  // Each option says what it is good for, or else what it takes.
  expect(textsOnScreen(page.show!.getShow().ui)).toEqual(
    expect.arrayContaining(["慢慢跟着", "体力", "推开石头", "力气达到20"]),
  );
  const said = notices();
  expect(said).toEqual([]);
  await tapThrough("慢慢跟着", "然后呢", "收下");
  const next = TravelClientData.ins.getEventDataById(101)!;
  // The follow-up keeps id 101 and the cell, but has another row, and the page shows it without a
  // tap.
  expect([next.tbl.id, next.pos, page.show?.data]).toEqual([OWNER, cell, next]);
  expect(TravelCtr.ins.eventId).toBe(101);
  page.map.onClickItem(TravelClientData.ins.getEventDataById(102)!.pos!);
  expect(said.at(-1)).toBe("必须先完成当前事件才能前往其他事件");
  // Sent past the client's own check, to show that the server refuses for the same reason and
  // leaves the other event untouched.
  const refused = await ask(eCmdType.travelMsg, [TravelRequest.Event, 102, 1]);
  expect(refused.refusal).toBe("必须先完成当前事件才能前往其他事件");
  expect(travelOf(player).eArr[1].status).toBe(Status.UNSTART);
});

test("the second of two quick taps chooses nothing unread, and walks round one event only", async () => {
  const { page, player } = await onTheWay([CAKE, MOUSE, TOAD]);
  const states = () => travelOf(player).eArr.map(({ status }) => status);
  const { UNSTART, ING_0, ING_1 } = Status;
  // Both places are measured before the first tap. The later taps fall on the same spots, whatever
  // the page has put there by then.
  const look = placeOfText(/^看看去/)!;
  const round = placeOf(page.ui.m_btn_cancel)!;
  const twice = async ({ x, y }: PointLike) => {
    // The second tap comes 150 ms after the first; the 600 ms after it let the page settle before
    // the states are read.
    for (const pause of [150, 600]) {
      stage.input.tap(x, y);
      await play(pause);
    }
    return states();
  };
  // Two taps, yet only one step: the cake goes from UNSTART to ING_0. The next pair brings it to
  // ING_1.
  expect(await twice(look)).toEqual([ING_0, UNSTART, UNSTART]);
  expect((await twice(look))[0]).toBe(ING_1);
  page.map.onClickItem(TravelClientData.ins.getEventDataById(102)!.pos!);
  // Only the mouse is gone. Had the second tap counted as well, the toad would be missing too.
  expect(await twice(round)).toEqual([ING_1, UNSTART]);
});

test("what the dog finds takes nobody from what he has gone on with meanwhile", async () => {
  const { page } = await onTheWay([CAKE, MOUSE]);
  const found = heard(EventName.TRAVEL_DATA_ADD);
  // What the player may do between the find and the dog's arrival there: act on the event, use the
  // map's button, or turn to another event.
  const goOn = [
    () => tapText(/^看看去/),
    () => tap(page.ui.m_map.m_btn_right),
    () => page.map.onClickItem(TravelClientData.ins.getEventDataById(101)!.pos!),
  ];
  for (const [at, deed] of goOn.entries()) {
    tap(page.ui.m_btn_stroll);
    // The list grows by one with each find, so pass 0 waits for the first, pass 1 for the second,
    // and so on.
    await until(() => found.length > at);
    deed();
    await play(100);
    const shown = page.show?.data.uuid;
    await play(2000);
    // `at` is compared with itself so that a failure names the deed it belongs to.
    expect([at, page.show?.data.uuid]).toEqual([at, shown]);
  }
});

test("a fight tells its outcome though the dog reaches his next find before the answer", async () => {
  const { network, page } = await onTheWay([MOUSE], {
    prepare: (one) => Object.assign(travelOf(one), { maxATT: 100 }),
  });
  const found = heard(EventName.TRAVEL_DATA_ADD);
  tap(page.ui.m_btn_stroll);
  await until(() => found.length > 0);
  // The fight's answer is held back while the dog walks on to his find. Once it is released, the
  // page must show the fight's event, 101, and not the find.
  network.isHeld = true;
  tapText("上前");
  await play(3000);
  network.isHeld = false;
  await until(() => page.show!.data.status_code > Status.UNSTART);
  expect(page.show?.data.uuid).toBe(101);
});

test("the choice that is marked with points brings more of them than the others", () => {
  loadTables();
  // The amount of the first reward pair. A result without a reward gives NaN, which makes the
  // comparison below false.
  const pointsOf = ({ reward }: TravelEventResultTbl) => Number(reward?.[0][1]);
  for (const { id, is_select, result_a, result_b, result_c } of TravelEventListTbl.getAllCfg()) {
    if (!is_select) continue;
    const results = [result_a, result_b, result_c].map((row) => TravelEventResultTbl.getCfg(row)!);
    const marked = results.filter((result) => hintOf(result) === "旅途积分");
    const others = results.filter((result) => !marked.includes(result)).map(pointsOf);
    // Each marked result must beat the best of the unmarked ones. A row in which nothing is marked
    // passes, as `every` is true for an empty list. The id is there to name the row that fails.
    expect([id, marked.every((result) => pointsOf(result) > Math.max(...others))]).toEqual([
      id,
      true,
    ]);
  }
});

test("auto travel plays what needs nobody, then stops with a word", async () => {
  const { page, player } = await onTheWay([MOUSE, YARD, CAKE, CAKE, CAKE, TOAD], {
    // 13 power is just enough for the mouse and the yard, the two that play without the player,
    // and leaves 0.
    prepare: (one) => Object.assign(travelOf(one), { dayPower: 13 }),
  });
  const said = notices();
  tap(page.ui.m_btn_auto);
  await until(() => !page.auto.isAuto);
  expect(said.at(-1)).toBe("今天的脚力不够了");
  const left = travelOf(player).eArr.map(({ id }) => id);
  // Only the first four are compared, as a stroll may have added others behind them.
  expect([left.slice(0, 4), travelOf(player).dayPower]).toEqual([[103, 104, 105, 106], 0]);
  const { m_btn: next } = page.show!.getShow().ui as UI_TravelBattle;
  tap(next);
  await play();
  // The grayed button still answers a tap, with the reason why it does nothing.
  expect([next.grayed, said.at(-1)]).toEqual([true, "今天的脚力不够了"]);
  // A rest is enough for a choice, but not for the toad.
  DC.selfVo.travelData.dayPower = 5;
  tap(page.ui.m_btn_auto);
  await until(() => !page.auto.isAuto);
  expect(said.at(-1)).toBe("剩下的事，要你来拿主意");
});

test("auto travel goes on when the player turns to another event while a step is under way", async () => {
  // Six is as many as may wait at once (`maxHeld`).
  const { network, page, player } = await onTheWay(Array<number>(6).fill(MOUSE));
  // The chosen rows have the ids 101 to 106; the limit keeps later finds out of the count.
  const left = () => travelOf(player).eArr.filter(({ id }) => id <= 106).length;
  tap(page.ui.m_btn_auto);
  await play(1900);
  // Holding the answers keeps a step under way while the player turns to another event.
  network.isHeld = true;
  await play(300);
  const other = TravelClientData.ins.getEventDataOpera().find((one) => one !== page.show?.data);
  page.map.onClickItem(other!.pos!);
  network.isHeld = false;
  // Fewer than five left means that at least two of the six are finished, so it did not stop after
  // a single step.
  await until(() => left() < 5);
});

test("what a fight has won is told at its own event, though the player has turned to another", async () => {
  const { network, page } = await onTheWay([MOUSE, CRAB], {
    prepare: (one) => Object.assign(travelOf(one), { maxATT: 100 }),
  });
  const [mouse, crab] = [101, 102].map((id) => TravelClientData.ins.getEventDataById(id)!);
  page.map.onClickItem(mouse.pos!);
  network.isHeld = true;
  tapText("上前");
  page.map.onClickItem(crab.pos!);
  network.isHeld = false;
  // `mouse` is the board's own object, so its status changes here when the answer comes in.
  await until(() => mouse.status_code > Status.UNSTART);
  // The crab was on show when the answer came, and must not get the mouse's reward.
  expect([mouse.reward, crab.reward]).toEqual([mouse.tbl.reward, []]);
});

test("auto travel goes on when the player has just taken a step himself", async () => {
  const { page, player } = await onTheWay(Array<number>(6).fill(MOUSE), {
    // Every event is already DONE, so the only step left for each is to take its reward.
    prepare: (one) => travelOf(one).eArr.forEach((event) => (event.status = Status.DONE)),
  });
  const left = () => travelOf(player).eArr.filter(({ id }) => id <= 106).length;
  tap(page.ui.m_btn_auto);
  await play(1900);
  tapText("收下");
  await play(2000);
  // After the player's own step just one event is gone. Auto travel waits while that step holds it
  // back, and must then go on by itself.
  expect(left()).toBe(5);
  await until(() => left() < 5);
});

test.each([
  { why: "he can go no further", rows: [], spent: true, says: "旅行已经结束了" },
  { why: "something bars the road", rows: [BRIDGE], says: "必须完成当前事件才能自动旅行" },
  { why: "the line is cut", rows: [], cut: true, says: "自动旅行停下了" },
])("auto travel stops at once when $why", async ({ rows, spent, cut, says }) => {
  const { page, network } = await onTheWay(rows);
  const said = notices();
  // Set on the client alone, as the client has to stop without asking the server.
  if (spent) DC.selfVo.travelData.curHPC = 0;
  tap(page.ui.m_btn_auto);
  if (cut) {
    // The line is cut while auto travel is already running, not before it starts.
    await play(995);
    network.cut();
  }
  await until(() => !page.auto.isAuto);
  expect(said).toContain(says);
});

test("the board: cells last, a full one hides nobody, and a damaged book begins anew", async () => {
  await onTheWay([MOUSE, CAKE]);
  const board = TravelClientData.ins;
  const told = heard(EventName.TRAVEL_DATA_SUB, EventName.TRAVEL_DATA_MUL);
  const cells = [101, 102].map((id) => board.getEventDataById(id)!.pos!);
  // A second `init` reads the stored book, so each event must return to the cell it had.
  board.init();
  expect([101, 102].map((id) => board.getEventDataById(id)!.pos)).toEqual(cells);
  // Without the second argument an unfinished event is not deleted: the answer is false and no
  // event is sent.
  expect([board.deleteEventData(101), told]).toEqual([false, []]);

  // These 19 and the first two make 21 events. The last finds no cell free, so its `pos` is null,
  // and it must not push out one that has a cell.
  for (let id = 3; id <= 21; id++) board.addEventData(eventOf(id, CRAB));
  expect(board.getEventDataById(21)?.pos).toBeNull();
  expect(board.getEventDataByPos(cells[1])?.uuid).toBe(102);
  // With `true` the unfinished event goes as well, and its cell falls to number 21, which had
  // none.
  expect(board.deleteEventData(101, true)).toBe(true);
  board.getEventDataByPos(cells[0]);
  expect(board.getEventDataById(21)?.pos).toEqual(cells[0]);
  board.deleteEventDataByStatus([EnumTravelEventStatus.END]);
  // A single deletion tells the id it took; a deletion by status tells only that it happened.
  expect(told).toEqual([[EventName.TRAVEL_DATA_SUB, 101], [EventName.TRAVEL_DATA_MUL]]);
  expect(board.getEventData([])).toEqual([]);

  // One key without a value: a book that cannot be matched up. `init` builds a new one from the
  // trip's own events, 101 and 102; the crabs were on the board only.
  LocalUtil.setAnyLocal(board.KEY, { _keys: [[0, 0]], _values: [] }, DC.selfVo.username);
  board.init();
  expect(LocalUtil.getAnyLocal(board.KEY, DC.selfVo.username)).toMatchObject({
    _values: [101, 102],
  });
  // An empty trip means that he is at home. The stored book is then removed, and the board falls
  // back to road 1.
  DC.selfVo.travelData.copydata(new TravelData());
  board.init();
  expect([LocalUtil.getAnyLocal(board.KEY, DC.selfVo.username), board.portTbl?.id]).toEqual([
    undefined,
    1,
  ]);
});

test("events: what plays alone, where the next step leads, what a monster is worth", async () => {
  await startGame();
  const { travelData } = DC.selfVo;
  const board = TravelClientData.ins;
  const make = (row: number, more: Partial<OneTravelEvent> = {}) =>
    board.addEventData(eventOf(99, row, more), false)!;
  // The mouse has 14 health, and speed 30.
  const kills = (maxATT: number, maxSpeed: number, dayPower = 100) => {
    Object.assign(travelData, { maxATT, maxSpeed, dayPower });
    return make(MOUSE).canAuto();
  };
  // To play alone, a fight needs more attack than the foe has health and more speed than the foe:
  // 15 against 14 and 31 against 30 will do, equal values will not. `duel` is less strict, as it
  // gives the dog a win with 14 and the first blow at 30. The last call fails for its 7 power.
  expect([kills(15, 31), kills(14, 31), kills(15, 30), kills(15, 31, 7)]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  const steps = (row: number, more: Partial<OneTravelEvent>) => make(row, more).nextStatusCode();
  // The next step depends on the row as well as on the status. From UNSTART the cake goes to ING_0
  // and the yard straight to ING_1; the last row goes back to UNSTART even from ING_1.
  expect([
    steps(MOUSE, {}),
    steps(MOUSE, { status: Status.ING_0 }),
    steps(CRAB, { status: Status.ING_0 }),
    steps(CAKE, { storyId: 1 }),
    steps(YARD, { storyId: 20 }),
    steps(YARD, { storyId: 20, status: Status.ING_1 }),
    steps(NOTHING, { status: Status.ING_1 }),
  ]).toEqual([
    Status.ING_0,
    Status.END,
    Status.DONE,
    Status.ING_0,
    Status.ING_1,
    Status.DONE,
    Status.UNSTART,
  ]);
  const props = (val: number) => (make(MOUSE, { val }) as TravelEventBattleData).getProps();
  // At one and a half times its strength, 14 health become 21 and speed 30 becomes 45. Halves are
  // rounded up: an attack of 11 gives 16.5, and so 17.
  expect(props(15_000)).toEqual([
    ["HPC", 21],
    ["ATT", 17],
    ["HPD", 45],
  ]);
  const dog = { curHPC: 20, maxATT: 10, maxSpeed: 5 };
  // The faster foe begins: the dog falls to 10, the foe to 5, the dog to 0.
  expect(duel(dog, { HPC: 15, ATT: 10, HPD: 9 })).toMatchObject({ isWin: false, left: 0 });
  // At equal speed the dog begins: the foe falls to 5, the dog to 10, the foe to 0. He has taken
  // one blow and keeps 10.
  expect(duel(dog, { HPC: 15, ATT: 10, HPD: 5 })).toMatchObject({ isWin: true, left: 10 });
});

test("only with the points handed out before a trip does he come through a day's fights", () => {
  loadTables();
  const [TITLE, FIGHTS_A_DAY] = [14, 7];
  const row = TravelPropTbl.getCfg(TITLE)!;
  /** Against one after the other, the weakest first. */
  const wins = (points: number[]) => {
    // With a `prop_reduce` of 0 the road takes nothing, so he sets out with the full values of the
    // row and what the points add.
    const { HPC, ATT, HPD } = startValues(row, { prop_reduce: 0 }, points);
    const one = { curHPC: HPC, maxATT: ATT, maxSpeed: HPD };
    return TravelEventTbl.getAllCfg()
      .filter(({ monster, proportion, onlyOnce }) => monster && proportion > 0 && !onlyOnce)
      .findIndex(({ id, monsterMumberical_range }) => {
        // The foe is taken at the middle of its range of strength, which keeps the result free of
        // chance.
        const [least, most] = monsterMumberical_range ?? [0, 0];
        const { isWin, left } = duel(one, foeOf({ eCfgId: id, val: (least + most) / 2 }));
        // Health carries over from fight to fight with no meal between, while each fight adds 1 to
        // his attack.
        one.curHPC = left;
        one.maxATT++;
        // The search stops at the first lost fight, whose index is the number of fights won before
        // it.
        return !isWin;
      });
  };
  // Without points he falls before the seventh win; with all of them in health, or all in attack,
  // he gets that far.
  expect(wins([0, 0, 0])).toBeLessThan(FIGHTS_A_DAY);
  expect(wins([row.point, 0, 0])).toBeGreaterThanOrEqual(FIGHTS_A_DAY);
  expect(wins([0, row.point, 0])).toBeGreaterThanOrEqual(FIGHTS_A_DAY);
});

test("whose trip ends with the day is told so, once, and can set out again", async () => {
  const { server } = await onTheWay([MOUSE]);
  const told = notices();
  await moveClock(server, SECONDS_PER_DAY);
  await tapThrough("开始旅行", "出发");
  // The whole list is compared, so a second notice would fail the test.
  expect([told, DC.selfVo.travelData.cfgId]).toEqual([["天亮了，小黄自己回家了"], 1]);
});

test("a week's score pays once, and what is left comes by mail", async () => {
  const { server, player } = await startGame({
    prepare: (one) => Object.assign(travelOf(one), { weekNumArr: [300, 0, 0, 0, 0] }),
  });
  // A second row need not wait for the first.
  const sent = [1, 2, 1].map((row) => TravelCtr.ins.TravelMsg(TravelRequest.WeekReward, row));
  // The third request repeats row 1 while the first is still unanswered, and is not sent.
  expect(sent).toEqual([true, true, false]);
  await until(() => DC.selfVo.travelData.weekRewardArr.length === 2);
  // Row 1 has been paid already; row 4 has not, and is refused all the same. The stock must not
  // change by either.
  for (const row of [1, 4])
    expect((await ask(eCmdType.travelMsg, [TravelRequest.WeekReward, row])).refusal).toBeTruthy();
  expectSameStock(player);
  // Seven days bring a new week: score and taken rewards are empty again, and the mail stands in
  // for what he did not collect.
  await moveClock(server, 7 * SECONDS_PER_DAY);
  expect(DC.selfVo.travelData).toMatchObject({ weekNumArr: [], weekRewardArr: [] });
  expect(DC.selfVo.mailData.mailArr.some(({ mailCfgId }) => mailCfgId === 4503)).toBe(true);
});
