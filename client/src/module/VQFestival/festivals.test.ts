/*
 * Plays the festivals through from the player's side: it starts a game on a chosen day of the
 * server, walks by taps and texts, and looks at pages, red dots and stock. Progress is made by
 * raising counters on the server, and time passes by moving its clock. The waits with play() let
 * animations and answers finish before the next look. At the end stand plain sums for the carousel
 * and the score track.
 */
import { expect, test, vi } from "vitest";
import { findNodes, tap, tapText, textsOnScreen } from "../../../../engine";
import { buy, count } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { ActivityDataKind, enumStatus, ServerCounter } from "../../../message/enums";
import type { HubButton } from "../../../res/ui/VQFestival";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../../manager/FGUI";
import { VQActivityPosExtensionTbl } from "../../tbl";
import { FlyIcon } from "../../tools/FlyIcon";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { VQActivityPosExtension } from "../VQActivity/VQActivityPosExtension";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { cardPosition, cardScale, centreIndex } from "./carousel";
import { trackFill } from "./dayTasks";

const view = UINameConst;
const SPARK = 908;
const TICKET = 130;
const LANTERN_TASKS = 3649;
/**
 * The `!` speaks to the type checker alone: a row that is not running still gives `undefined`,
 * which one test expects.
 */
const nodeOf = (row: number) => VQActivityManager.ins.getNodeByCfgId(row)!;

/** The page that a hall shows. */
async function pageInHall<V extends FUIBase>({ uiName }: UIInfo<V>): Promise<V["ui"]> {
  // Waits for the node to appear under the view's name, as a hall loads its pages on its own time.
  const ui = await until(() => findNodes(({ name }) => name === uiName).at(0));
  await play(600);
  return ui as V["ui"];
}

/**
 * Waits for the reward's title, lets the window finish and closes it by name. Without this it
 * would lie over the next tap.
 */
async function closeReward(): Promise<void> {
  await until("恭喜获得");
  await play(900);
  FGUIManager.ins.closePanel(view.VQGetRewardView.uiName);
  await play(600);
}

test("from the street to the points of a day; a later day waits, and all is there after a restart", async () => {
  const game = await startOnMainScreen({ serverDay: 1 });
  const said = notices();
  await tapThrough("菜单", "活动", "开服庆典", "庆典任务");
  const ui = await pageInHall(view.VQQingDianTaskView);
  // On the first day the second one is still locked: the tap brings a word and the choice stays on
  // day one.
  tapText("第二天");
  expect([said.at(-1), ui.m_dayList.cells[0].selected]).toEqual(["未解锁", true]);
  // The deeds are entered in the server's counters instead of being played; together they complete
  // the five tasks claimed below.
  count(game.player, ServerCounter.Explorations, 60);
  count(game.player, ServerCounter.PetLevels, 10);
  count(game.player, ServerCounter.EquipRefined, 5);
  count(game.player, ServerCounter.DogFed, 1);
  for (let task = 0; task < 5; task++) {
    // The first cell is fetched anew in each round, because a claimed task makes way there for the
    // next one.
    const { m_btn } = ui.m_list.cellAt(0)!;
    tap(m_btn);
    // A second tap before the answer has come must not claim the task again.
    tap(m_btn);
    await closeReward();
  }
  // The points are compared in the data and on the page, so that a page left undrawn is noticed
  // too.
  expect([nodeOf(3632).activityData.allCount, ui.m_score.text]).toEqual([50, "50"]);
  const [reward] = ui.m_scoreList.cells;
  // Read before the claim, so that the 5 gained can be told from what he had.
  const gold = DC.getItemCostNum("GOLD");
  tap(reward);
  await closeReward();
  expect(DC.getItemCostNum("GOLD")).toBe(gold + 5);
  expectSameStock(game.player);

  // The hall stands open while the player comes back.
  const { server } = await restartServer(game);
  await play(600);
  // Looked up again after the restart, so that what follows is read from the page that is there
  // now.
  const again = await pageInHall(view.VQQingDianTaskView);
  expect(nodeOf(3632).activityData.children[0].status).toBe(enumStatus.yilingqu);
  // One day further the second day is open, and the same tap that was refused before now chooses
  // it.
  await moveClock(server, SECONDS_PER_DAY);
  await play(600);
  tapText("第二天");
  expect(again.m_dayList.cells[1].selected).toBe(true);
  expect(again.m_list.numItems).toBe(6);
});

test("a hall that is asked for over another one shows its own pages", async () => {
  await startOnMainScreen({ serverDay: 1 });
  VQActivityManager.ins.openActivity(103);
  await pageInHall(view.VQQingDianTaskView);
  // The second hall is asked for while the first is still open. Afterwards neither the first one's
  // page nor its hall may be left.
  VQActivityManager.ins.openActivity(105);
  await pageInHall(view.VQActivityDuiHuanView);
  expect(findNodes(({ name }) => name === view.VQQingDianTaskView.uiName)).toEqual([]);
  expect(VQActivityManager.ins.getHallView(103)).toBeUndefined();
});

test("a festival's ground and the hall over it end with one word", async () => {
  const { server } = await startOnMainScreen({ serverDay: 21 });
  // The ground opens first and the hall over it, so that two pages lose their activity at the same
  // moment.
  for (const pos of [307, 147]) {
    VQActivityManager.ins.openActivity(pos);
    await play(900);
  }
  // Listened to from here on, so that the list holds only what is said at the end: one word for
  // both pages.
  const said = notices();
  await moveClock(server, SECONDS_PER_DAY);
  await play(600);
  expect([said, FGUIManager.ins.topPageName]).toEqual([["活动已结束"], view.VQMainView.uiName]);
});

test("the advanced trial opens only to whoever has all points", async () => {
  const { player, server } = await startOnMainScreen({ serverDay: 49 });
  count(player, ServerCounter.Explorations, 80);
  server.settle(player); // as after each of his deeds
  VQActivityManager.ins.openActivity(118);
  const ui = await pageInHall(view.VQActivityTrialTaskView);
  // On this day of the server the trial is in its seventh day, which has index 6.
  expect(ui.m_dayList.cells[6].selected, "today").toBe(true);
  // Sets the points in the client's data and redraws both nodes; the server is not asked.
  const score = () => {
    nodeOf(3643).activityData.allCount = 280;
    nodeOf(3643).refreshPage();
    nodeOf(3612).refreshPage();
  };
  score();
  await play();
  // The points are there but the start is not, so the tap brings the window with the tips and not
  // the trial.
  tap(ui.m_btn_plus);
  await opened(view.VQActivityTrialTaskTipsView);
  await tapThrough("这就去练");
  expect(ui.m_plusTime.visible).toBe(true);

  // A day later the advanced trial has begun, and the countdown beside its button has to go.
  await moveClock(server, SECONDS_PER_DAY);
  await play(1500);
  expect(ui.m_plusTime.visible).toBe(false);
  // What was done before its start is not done yet.
  expect(nodeOf(3648).activityData.children[0]).toMatchObject({ count: 0, status: 0 });
  // Nothing calls him to a door that does not open yet.
  count(player, ServerCounter.Explorations, 80);
  server.settle(player);
  await play();
  // A function, so that the count is asked for afresh after each change of the points.
  const called = () => VQActivityManager.ins.getPosReddotCount(201) > 0;
  // Without points the trial must not call, although the deeds just done count for it; with all of
  // them it must.
  nodeOf(3643).activityData.allCount = 0;
  expect(called()).toBe(false);
  score();
  expect(called()).toBe(true);
  await play();
  tap(ui.m_btn_plus);
  const advanced = await opened(view.VQActivityTrialTaskView);
  // Both trials open the same view, so the name on it shows which one this is.
  expect(advanced.ui.m_name.text).toBe("进阶试炼");
  expectSameStock(player);
});

test("the celebration's leftovers come when it ends: a free pack lights their tab until it is seen", async () => {
  const { server } = await startOnMainScreen({ serverDay: 7, stock: { [SPARK]: 20 } });
  // While the celebration runs, the activity of its leftovers does not exist yet.
  expect(nodeOf(263)).toBeUndefined();
  await moveClock(server, SECONDS_PER_DAY);
  await play(600);
  VQActivityManager.ins.openActivity(108);
  const ui = await pageInHall(view.VQActivityKaiFuQingDianViewOld);
  // Both are checked before the gift tab is opened, since opening it puts the dot out.
  expect([ui.m_tab_task.visible, ui.m_tab_gift.m_red.visible]).toEqual([true, true]);
  tapText("礼包");
  await play(100);
  expect(ui.m_tab_gift.m_red.visible).toBe(false);
  // The dot has gone, but the pack is still there to be taken.
  tap(ui.m_giftList.cells[0].m_btn);
  await closeReward();
  expect(nodeOf(3637).activityData.children[0].count).toBe(1);

  // What has just sold out keeps its place: the next goods would come under the thumb.
  tapText("兑换");
  await play(100);
  const first = () => ui.m_exchangeList.cells[0];
  // Remembered before the purchase: sorted anew, the sold-out row would go to the end and another
  // name would stand here.
  const name = first().m_title.text;
  tap(first().m_btn);
  await closeReward();
  expect([first().m_title.text, first().m_state.selectedPage]).toEqual([name, "done"]);
});

test("a festival's ground leads to its activities, and a task from there into the game", async () => {
  const { player } = await startOnMainScreen({ serverDay: 43 });
  const said = notices();
  await tapThrough("菜单", "活动", "灯会", "灯会小事");
  const ui = await pageInHall(view.VQActivityXinChunTaskView);
  count(player, ServerCounter.Explorations, 60);
  // Asks the hall to draw its dots again after the deeds.
  VQActivityManager.ins.getHallView(202)!.refreshTabReddot();
  const isOpen = ({ uiName }: UIInfo) => Boolean(FGUIManager.ins.getActivePanel(uiName));
  // Somebody who is on the way with a team stays in the hall.
  vi.spyOn(JumpView, "mayJump").mockReturnValueOnce(false);
  // The second cell, because the first one's task is complete after these deeds and a tap there
  // would claim it.
  tap(ui.m_list.cellAt(1)!.m_btn);
  await play(900);
  expect(isOpen(view.VQActivityHallView2)).toBe(true);
  // Now the way is free, and both the hall and the ground beneath it have to close.
  tap(ui.m_list.cellAt(1)!.m_btn);
  await play(900);
  expect([view.VQActivityHallView2, view.VQActivityXinChun2025View].map(isOpen)).toEqual([
    false,
    false,
  ]);
  // Neither the refusal nor the jump has brought up a notice from the page.
  expect(said).toEqual([]);
});

test("a task's points fly to the pass once its reward has been seen", async () => {
  const { player } = await startOnMainScreen({ serverDay: 43 });
  const flown = vi.spyOn(FlyIcon, "fly");
  count(player, ServerCounter.Explorations, 60);
  await tapThrough("菜单", "活动", "灯会小事");
  const ui = await pageInHall(view.VQActivityXinChunTaskView);
  // Asks the server for the activity's data, then waits until the first task is shown as ready.
  VQActivityNet.ins.GetActivityDataC2GS(ActivityDataKind.FirstEntry, nodeOf(LANTERN_TASKS).id);
  await until(() => ui.m_list.cellAt(0)!.m_state.selectedPage === "fresh");
  // They are the lantern among its rewards, and are told there.
  expect(ui.m_list.cellAt(0)!.m_score.visible).toBe(false);
  tap(ui.m_list.cellAt(0)!.m_btn);
  await until("恭喜获得");
  await play(900);
  // The reward window is still open, so the points have to wait; after it closes they fly once.
  expect(flown).not.toHaveBeenCalled();
  await closeReward();
  expect(flown).toHaveBeenCalledOnce();
});

test.each([
  [15, 307],
  [43, 203],
  [64, 302],
  [71, 303],
  [78, 304],
  [85, 305],
  [92, 306],
])("on day %i whatever calls in the festival %i calls from its place", async (serverDay, pos) => {
  await startOnMainScreen({ serverDay });
  const { ins } = VQActivityManager;
  // Lets the activities all report one dot, so that the test does not depend on what a new player
  // can claim on that day.
  vi.spyOn(ins, "getActivityReddotCount").mockReturnValue(1);
  E.ins.event(EventName.ON_ACTiVITY_RERREFRESH);
  ins.openActivity(pos);
  await play(900);
  const places = VQActivityPosExtension.getCfg(pos)!.posArr;
  // A button that is missing from the layout counts as unlit.
  const isLit = (index: number) =>
    findNodes(({ name }) => name === `btn${index}`).some((one) => (one as HubButton).m_red.visible);
  const isCalling = (place: number) => ins.getPosReddotCount(place) > 0;
  // Compared index by index: a dot bound to the wrong button fails even if the number of lit ones
  // is right.
  expect(places.map((_, index) => isLit(index))).toEqual(places.map(isCalling));
  // Without this a festival in which nothing calls would pass, with false on both sides.
  expect(places.some(isCalling)).toBe(true);
});

test("a ticket found on the way lights the place that takes it, and its tab in an open hall", async () => {
  const { player } = await startOnMainScreen({ serverDay: 78 });
  // Read through a function, as the count before the ticket and the one after it are both needed.
  const dot = () => VQReddotManager.ins.getReddotCount(VQReddotConst.ZhenHunShiLianZhaoYiZhao);
  VQActivityManager.ins.openActivity(143);
  const { ui } = await opened(view.VQActivityHallView2);
  const isTabLit = () => ui.m_tabList.cells[0].m_red.visible;
  expect([dot(), isTabLit()]).toEqual([0, false]);
  // A purchase that costs nothing and gives one ticket, sent while the hall is open. The tab has
  // to light up without being opened again.
  player.send(buy(player, [], [[TICKET, 1]]));
  await play(400);
  expect([dot(), isTabLit()]).toEqual([1, true]);
});

test.each([
  [1, "开服庆典", view.VQActivityKaiFuQingDianView, "庆典任务"],
  [92, "灵兽运动会", view.VQActivityNuHaiXunZongView, "运动登录"],
] as const)(
  "on day %i the festival %s has a stall at the camp's market",
  async (serverDay, name, ground, place) => {
    await startOnMainScreen({ serverDay });
    await tapThrough("营地", "集市", name);
    await opened<FUIBase>(ground);
    // The name of a place is on the screen only if the page has found its activity, which
    // showFestivalAt() looks for on opening.
    expect(textsOnScreen()).toContain(place);
  },
);

test.each([1, 15, 64, 71, 78, 85, 92])(
  "on day %i the street tells of each festival what its own page tells",
  async (serverDay) => {
    await startOnMainScreen({ serverDay });
    const { ins } = VQActivityManager;
    const festivals = VQActivityPosExtensionTbl.getAllCfg().filter(({ pos }) => pos >= 301);
    const running = festivals.flatMap(({ pos }) => ins.getNodeArrByPos(pos));
    // Keeps the comparison below from passing with two empty lists.
    expect(running.length).toBeGreaterThan(0);
    // The end told for a position has to be the `rT` of the activity that runs there.
    expect(running.map(({ pos }) => ins.getET(pos))).toEqual(
      running.map(({ activityData }) => activityData.rT),
    );
  },
);

test.each([
  [6, /^还有\d+小时/],
  [7, /^名次已定$/],
])(
  "on day %i a contest is told up to its last score, though its places hang for a day more",
  async (serverDay, told) => {
    await startOnMainScreen({ serverDay });
    await tapThrough("菜单", "活动");
    await opened(view.VQActivityEntranceView);
    const texts = textsOnScreen();
    // The text that follows the contest's title on the screen is its time: hours on the sixth day,
    // and on the seventh the word that the ranks are settled.
    expect(texts[texts.indexOf("冲榜") + 1]).toMatch(told);
  },
);

test("the menu's way to a page of an activity leads into its hall, and is there only while it runs", async () => {
  const { server } = await startOnMainScreen({ serverDay: 7 });
  await tapThrough("菜单", "每日一充");
  const hall = await opened(view.VQActivityHallView2);
  // The hall must not merely open, but stand at the tab that the menu named.
  expect(hall.getTabArr()[hall.getPageController().selectedIndex].name).toBe("每日一充");
  hall.close();
  // The next day the daily entry has left the menu, while the one for three days is still there
  // and leads to its page.
  await moveClock(server, SECONDS_PER_DAY);
  await tapThrough("菜单");
  expect(textsOnScreen()).not.toContain("每日一充");
  await tapThrough("三日连充");
  await pageInHall(view.VQActivitySanRiLianChongView);
});

test("whoever comes back from a place of the celebration finds its card, which stays its whole time", async () => {
  await startOnMainScreen({ serverDay: 1 });
  // Loaded beforehand, so that the hall's loading time does not eat into the four seconds measured
  // below.
  await FGUIManager.ins.preload(view.VQActivityHallView2); // the cards turn on while it loads
  await tapThrough("菜单", "活动", "开服庆典");
  const { m_dots } = (await opened(view.VQActivityKaiFuQingDian2026View2)).ui;
  const { value } = m_dots;
  // More than half of the four seconds has passed when he taps, so a timer that simply ran on
  // would turn the strip soon after.
  await play(2500);
  tapText("新服特惠");
  const hall = await opened(view.VQActivityHallView2);
  await play(600);
  hall.close();
  await play(500);
  // The tapped card was the one after the middle, and it is in the middle now that he is back.
  expect(m_dots.value).toBe(value + 1);
  // With the 500 ms before, 3.5 s have passed since the hall closed: less than a full turn, but
  // far beyond what was left of the old one.
  await play(3000);
  expect(m_dots.value).toBe(value + 1);
});

// In the middle 0.77 + 0.24 = 1.01. One width away the growth has shrunk to nothing, and farther
// out the size stays at 0.77.
test.each([
  [0, 500, 1.01],
  [500, 500, 0.77],
  [750, 500, 0.77],
])("a card %i from the middle", (distance, width, scale) =>
  expect(cardScale(distance, width)).toBeCloseTo(scale),
);

test("the middle card is the second in view, past the last one too", () => {
  // Three cards of 320 fit into 1000, and half of three rounded down is 1: first cell 0 gives 1,
  // and first cell 6 gives 7 % 7 = 0.
  expect([centreIndex(0, 1000, 320, 7), centreIndex(6, 1000, 320, 7)]).toEqual([1, 0]);
  // The margin is (1080 - 500) / 2 = 290 and the step 520. (10 + 290) / 520 rounds to 1, so the
  // strip stands at 520 - 290 = 230.
  expect(cardPosition(10, 1080, 500, 20, 0)).toBe(520 - 290);
});

// Three goals share 300, so each cell is 100 wide with its goal in the middle. 50 points reach the
// first middle at 50; 75 are halfway to the second goal and fill to 100; 400 are past the last
// goal and fill it all.
test.each([
  [0, 0],
  [50, 50],
  [75, 100],
  [100, 150],
  [400, 300],
])("%i points fill the track to %i", (score, width) =>
  expect(trackFill(score, [50, 100, 200], 300)).toBe(width),
);
