/*
 * Plays the game's map, area and chat windows from the outside: a test starts a game at a chosen
 * chapter, taps what is on the screen, lets time run with play and then checks windows, texts and
 * player data. Server state is changed directly where a walk there would take too long, and sync
 * then brings it to the client. The last two tables check plain calculations without a game.
 */
import { expect, test, vi } from "vitest";
import { placeOfText, stage, tap, textsOnScreen, type UIObject } from "../../../../engine";
import { standAt } from "../../../../server/players";
import { countForNotes } from "../../../../server/players/notes";
import { sync } from "../../../../server/players/sync";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { ServerCounter } from "../../../message/enums";
import type { ChapterButton } from "../../../res/ui/VQExploreMap";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { GJJMgr } from "../../manager/GJJMgr";
import { PageMgr } from "../PageMgr";
import { type ItemPair, VQBigMapInfoTbl, VQBigMapNodeInfoTbl, VQPlayingHouseTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQAreaCtr } from "../VQArea/VQAreaCtr";
import { VQAreaFuncData } from "../VQAreaFunc/VQAreaFuncData";
import { ChapterState, getChapterPec, getChapterState } from "./chapters";
import { BOSS_NODE, reachedNode, Road } from "./Road";
import { viewportOffset } from "./rules";
import { travelledNode } from "./travelled";
import { CrossChapterState } from "./VQMapView";

async function closeReward(): Promise<void> {
  // Waits for the window to open before closing it, then gives it 400 ms to go, so that the next
  // tap doesn't land on it.
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(400);
}

test("the road is travelled once, and leads to the objectives and the world", async () => {
  // A fresh player has travelled no road yet, so the walk starts from node 0.
  const { player } = await startGame({ player: "created", chapter: 4, pointsCleared: 0 });
  tap(
    FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName)!.ui.m_exploreProgressBar
      .m_mainAntiqueProgress,
  );
  const travel = await opened(UINameConst.VQMapViewNew);
  // Node 5 of land 1. Both areas open on the way, and playAreaIdx holds the further one, 1.
  expect([travel.mapId, travel.toNodeIdx, travel.playAreaIdx]).toEqual([1, 5, 1]);
  // Runs second by second until the view has closed itself. The limit of 30 makes a walk that
  // hangs fail at the check below instead of looping on.
  for (let seconds = 0; seconds < 30 && !travel.destroyed; seconds++) await play(1000);
  // 105 is land 1 times 100 plus node 5, noted by the travel itself.
  expect([travel.destroyed, travelledNode()]).toEqual([true, 105]);

  await tapThrough("全程");
  const world = await opened(UINameConst.VQMapView);
  const { Done, Exploring, Next, Locked } = CrossChapterState;
  // One id for each state, in the order that getChapterState counts them off from the current
  // area.
  expect([1, 2, 3, 4].map((id) => world.getChapterState(id))).toEqual([
    Done,
    Exploring,
    Next,
    Locked,
  ]);
  // The functions of chapters.ts have their own enum, without Next. With the player in chapter 4,
  // chapter 2 lies behind him and is full, chapter 6 ahead and empty.
  expect([getChapterState(6), getChapterPec(2), getChapterPec(6)]).toEqual([
    ChapterState.Locked,
    1,
    0,
  ]);
  world.close();

  await tapThrough("目标");
  tap((await opened(UINameConst.VQExploreChapterOKRView)).ui.m_list_okr.cells[0].m_claim);
  await opened(UINameConst.VQGetRewardView);
  // The claimed objective has reached the client's data by its id.
  expect(DC.selfVo.vq_exploreChapterData.coArr).toEqual([1]);
  expectSameStock(player);

  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreMapView);
  const { m_map: land } = (await opened(UINameConst.VQExploreMapView)).ui;
  // The vertical distance between the first and the last chapter, measured anew at each call.
  const apart = () => (land.children[0] as UIObject).y - (land.children.at(-1) as UIObject).y;
  const before = apart();
  stage.setSize(1080, 2400);
  await play();
  // The road is drawn to the screen's height, so going from 2160 to 2400 should stretch the
  // distance by the same factor, about 1.11.
  expect(apart() / before, "the chapters stay on the drawn road").toBeCloseTo(2400 / 2160);
});

test("the last chapter of all is ticked off once its boss is beaten", async () => {
  await startGame({
    chapter: 58,
    pointsCleared: 60,
    // An event id is the chapter times 1000 plus the point, so this boss event belongs to chapter
    // 59. `void` drops the value of the assignment.
    prepare: ({ data }) => void (data.vq_exploreChapterData.maxBossId = 59_001),
  });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreMapView);
  const { m_map } = (await opened(UINameConst.VQExploreMapView)).ui;
  const states = m_map.children.map((one) => (one as ChapterButton).m_state.selectedIndex);
  // No area follows to push the last chapter behind the player, so comparing areas alone would
  // leave it at Exploring.
  expect(states).toEqual([ChapterState.Done, ChapterState.Done]);
});

test("a chapter that calls opens the objectives at its own, past those that are due before it", async () => {
  await startGame({ chapter: 58 });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreMapView);
  const { m_map } = (await opened(UINameConst.VQExploreMapView)).ui;
  tap(m_map.children[0] as ChapterButton);
  const { m_list_okr } = (await opened(UINameConst.VQExploreChapterOKRView)).ui;
  // Anything above 0 means that the list has scrolled down from its top to get to the tapped
  // chapter.
  expect(m_list_okr.scrollPane.posY).toBeGreaterThan(0);
});

test("the road's head stands at the place that the main screen names", async () => {
  await startGame({ chapter: 20, pointsCleared: 12 });
  const { title } = FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName)!.ui
    .m_exploreProgressBar;
  // Both texts come from the same node: the one that reachedNode gives for land 4.
  expect(title).toContain(VQBigMapNodeInfoTbl.getCfg(4, reachedNode(4))!.nodeName);
});

test("the head on a road leaves names and the boss's prize free, and no stop's picture lies over a name", async () => {
  await startGame({ chapter: 20 });
  tap(
    FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName)!.ui.m_exploreProgressBar
      .m_mainAntiqueProgress,
  );
  const { ui } = await opened(UINameConst.VQMapViewNew);
  // A second Road over the same view lets the test set the head itself. Nothing is awaited from
  // here on, so the running travel can't move it between two measurements.
  const road = new Road(ui, VQBigMapInfoTbl.getCfg(4)!);
  // Puts the head at each stop in turn and collects what it would cover. At other stops that is
  // the name; at its own stop the head may cover the name, but not a boss's prize.
  const hidden = road.stops.flatMap((stop) => {
    road.standAt(stop.row.nodeId);
    road.putHead({ headX: stop.headX, y: stop.pos.y });
    const head = road.mapUI.m_head.m_pin.localToGlobalRect();
    return road.stops
      .filter(({ node, row }) =>
        node === stop.node
          ? row.nodeType === BOSS_NODE && node.m_antique.localToGlobalRect().intersects(head)
          : node.m_name.localToGlobalRect().intersects(head),
      )
      .map(({ row }) => `${row.nodeName}, from ${stop.row.nodeName}`);
  });
  // A later child is drawn over an earlier one, so only pictures with a higher index can hide a
  // name. This also keeps a stop from being compared with itself.
  const layer = road.mapUI.m_nodes;
  const covered = road.stops.filter(({ node }) => {
    const name = node.m_name.localToGlobalRect();
    return road.stops.some(
      (other) =>
        layer.getChildIndex(other.node) > layer.getChildIndex(node) &&
        other.node.m_antique.localToGlobalRect().intersects(name),
    );
  });
  // Comparing lists of names rather than counts makes a failure say which stops collide.
  expect([hidden, covered.map(({ row }) => row.nodeName)]).toEqual([[], []]);
});

test("a land's box is opened from the main screen", async () => {
  await startGame();
  await tapThrough("捉魂匣");
  tap((await opened(UINameConst.VQExploreChapterBoxView)).ui.m_list.cells[0].m_claim);
  // The claim goes through the server, so the test waits until box 1 is marked in the client's
  // data.
  await until(() => DC.selfVo.z7z8Data.exBox[1]?.status);
});

test("an area's notes pay for each task, and then for all of them", async () => {
  const game = await startGame({ chapter: 50 });
  // Raises the three counters before the window is opened, so that the tasks are already met when
  // their buttons are tapped.
  for (const counter of [
    ServerCounter.Explorations,
    ServerCounter.MonstersBeaten,
    ServerCounter.BoxesOpened,
  ])
    countForNotes(game.player, counter, 999);
  await tapThrough("笔记");
  const { m_lab_lingbao: low, m_island1 } = (await opened(UINameConst.VQDigTombView)).ui;
  tap(low);
  const explained = await opened(UINameConst.VQAreaFuncView);
  const { m_box: tip } = explained.ui;
  // The tip's lower edge has to lie above the label's upper edge, with one pixel allowed for
  // rounding.
  expect(
    tip.localToGlobal(0, tip.height).y,
    "the tip leaves what it explains readable",
  ).toBeLessThan(low.localToGlobal().y + 1);
  explained.close();
  tap(m_island1);
  const { ui } = await opened(UINameConst.VQDigTombIslandTip);
  // The prize for the whole area is greyed out while its tasks are unclaimed.
  expect(ui.m_btn_gogogo.grayed).toBe(true);
  // So late a land teaches nothing new.
  expect(textsOnScreen()).not.toContain("这里学会的");
  // The area's button comes last, since it opens only after the tasks' rewards have been taken.
  for (const button of [...ui.m_list_task.cells.map((cell) => cell.m_claim), ui.m_btn_gogogo]) {
    tap(button);
    (await opened(UINameConst.VQGetRewardView)).close();
    await play(400);
  }
  expectSameStock(game.player);
  // The claims have to outlast a restart, so the check below also covers what the server has
  // stored.
  await restartServer(game);
  expect(DC.selfVo.moJinNote).toMatchObject({ taskArr: [67, 68, 69], areaArr: [23] });
});

test("an area gives its trials and gifts, and lets on only who has beaten its boss", async () => {
  // 150 gold pays for one gift at 100 and leaves 50, too little for a second. The double tap below
  // depends on this.
  const { player } = await startGame({ chapter: 4, stock: { GOLD: 150 } });
  const { VQAreaMainTabView, VQExploreMapView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQExploreMapView);
  await opened(VQExploreMapView);
  E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true]);
  await tapThrough("下个地域");
  // The boss of the area isn't beaten yet, so the button explains itself instead of leading on.
  expect(textsOnScreen()).toContain("击败法宝BOSS后可前往下个地域");
  E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true, 0, 0, 1]);
  await tapThrough("礼包");
  await until("100"); // the price in gold
  // Starts to collect before the taps, so that no notice slips by.
  const told = notices();
  // Kept for both taps, as the price may be gone from the screen after the first.
  const { x, y } = placeOfText("100")!;
  stage.input.tap(x, y);
  await play(100);
  stage.input.tap(x, y); // nor does he lack what the first tap has spent
  await closeReward();
  expect(told).not.toContain("玉币不足");
  // The red dot on the trials button is read live: it is the condition of the loop below and goes
  // out when nothing is left to claim.
  const { m_red: due } = (await opened(VQAreaMainTabView)).ui.m_btn_trial;
  expect(due.visible).toBe(true);
  await tapThrough("试炼");
  // Takes one reward per round, closing its window before looking for the next.
  while (due.visible) {
    await tapThrough("领取");
    await closeReward();
  }
  expect(textsOnScreen()).not.toContain("领取");
  // Gift 1 was bought once, although it was tapped twice.
  expect(VQAreaCtr.ins.progress?.gifts).toEqual({ 1: 1 });
  expectSameStock(player);
  E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true, 0]);
  await tapThrough("下个地域");
  const open = FGUIManager.ins.pageNameOrderList;
  // Going on to the next area has to close both the area's window and the land's map, which lay
  // open beneath it.
  expect(open).not.toContain(VQAreaMainTabView.uiName);
  expect(open).not.toContain(VQExploreMapView.uiName);

  // Exploring goes on behind the trials.
  E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true, 1]);
  await until("把灯市地窖探到底");
  await play(500);
  // Written into the server's data behind the open window; the client learns of it through sync.
  player.data.vq_exploreChapterData.maxBossId = 4030;
  sync(player, "vq_exploreChapterData");
  await until("1/1");
  // So it does while the first tab is away, and while it is shown.
  const cleared = async (points: number) => {
    // The server's standAt from the imports, which moves the player, not the one of Road, which
    // moves along a drawn road.
    standAt(player, 4, points);
    sync(player, "vq_exploreChapterData");
    await play();
  };
  await cleared(9);
  PageMgr.ins.areaCtrl.refresh(0);
  // 9 of 30 points; the 18 below make 60%.
  await until("30%");
  await cleared(18);
  await until("60%");
});

test("a trial whose function is still closed says so, and its window stays", async () => {
  await startGame({ player: "created" });
  E.ins.event(EventName.VQ_AREA_OPEN_OR_CLOSE_VIEW, [true, 1]);
  await until("把一只灵兽养到5级");
  await play(500);
  const told = notices();
  const { x } = placeOfText("前往")!;
  // The button's caption may stand in several rows, so x comes from the button and y from the row
  // of this trial.
  stage.input.tap(x, placeOfText("把一只灵兽养到5级")!.y);
  await play(500);
  // Exactly one notice, so the tap neither went unanswered nor was answered twice.
  expect(told).toEqual(["晾笋廊里有谁在看你。"]);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQAreaMainTabView.uiName)).toBeDefined();
});

test("the chat line counts a quiz question down, and follows only the chat's own links", async () => {
  await startGame();
  const bar = FGUIManager.ins.getActivePanel(UINameConst.VQMainBottomView.uiName)!;
  const { m_chatLine: line } = bar.ui;
  vi.spyOn(GJJMgr.ins, "GJJQuestionIsOpen").mockReturnValue(true);
  // Sets the start back so that start plus active_time lies three seconds ahead of the server's
  // time.
  GJJMgr.ins.questionTime =
    ServerTime.serverTime + 3 - VQPlayingHouseTbl.getQuestionCfg()!.active_time;
  E.ins.event(EventName.VQ_CHAT_QUESTION_CHANGE);
  expect([line.m_c1.selectedIndex, line.m_time.text]).toEqual([1, "00:03"]);
  // A little more than the three seconds, so that the countdown has surely run out.
  await play(3100);
  expect(line.m_c1.selectedIndex).toBe(0);

  const followed: string[][] = [];
  // Replaces what an item link does with a recorder of the values it is given.
  ChatManager.ins.linkKinds.set("item", (values) => followed.push(values));
  const words = "墓道里有人说话".repeat(5);
  // A real item link, a link named like a property that plain JavaScript objects inherit, and a
  // text that merely contains href outside a tag. The first alone may be followed.
  for (const text of [
    `<a href='item,7'>${words}</a>`,
    `<a href="constructor">${words}</a>`,
    `href='item,8'${words}`,
  ]) {
    line.m_content.text = text;
    tap(line.m_content);
    await play(400);
    // A tap may open the chat over the line, so it is closed before the next text is tried.
    FGUIManager.ins.closePanel("VQChatView");
    await play(400);
  }
  // The link's kind is cut off, and the rest arrives as strings.
  expect(followed).toEqual([["7"]]);
});

// A map smaller than its frame stays at 0. Otherwise the offset is 500 - at, held between -1000
// and 0: 900 gives -400, 100 would give 400 and stops at 0, 1900 would give -1400 and stops at
// -1000.
test.each([
  { at: 900, map: 800, offset: 0 },
  { at: 100, map: 2000, offset: 0 },
  { at: 900, map: 2000, offset: -400 },
  { at: 1900, map: 2000, offset: -1000 },
])("a map of $map in a frame of 1000 lies at $offset to show $at", ({ at, map, offset }) => {
  expect(viewportOffset(at, 1000, map)).toBe(offset);
});

// prettier-ignore
test.each<[ItemPair[], boolean]>([
  [[[1, 12]], true],
  [[[1, 10]], false],
  [[[2, 1]], true],
  [[[1, 10], [2, 1]], true],
])("the idle output %j against 10 of item 1 is a gain: %s", (output, isGain) => {
  // The first argument is the output so far. The same 10 is no gain, while 12 of it, or an item
  // that wasn't there before, is.
  expect(VQAreaFuncData.getDogPlaceOutChange([[1, 10]], output)).toBe(isGain);
});
