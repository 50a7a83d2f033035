/*
 * Checks the treasure dig in two ways: tables of counts go straight to the pure functions of
 * `rules`, and the longer tests play it through the real views against a test server. Those start
 * a fresh player with `startOnMainScreen`, since the views, `DC` and `VQWaBaoHelp` read shared
 * client state. An action is then tapped or sent, `play` or `until` gives its answer time to
 * arrive, and only after that are counts, stock and texts compared. Grid ids start at 1 while the
 * count arrays start at 0, so grid 7 is read at index 6.
 */
import { expect, test } from "vitest";
import { type DisplayNode, stage, tap, textsOnScreen, uiRoot } from "../../../../engine";
import { buy } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { eShopType, UILayerType, WaBaoDropType as Drop } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { VQExploreEventWaBaoTbl, VQShopWaBaoTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ACTIVE_NUM, dropOf, dug, othersCompleted, progressOf, shareDug } from "./rules";
import { VQWaBaoHelp } from "./VQWaBaoHelp";
import type { VQWaBaoView } from "./VQWaBaoView";

const [DIG, SHOVEL, KEY] = [1363, 214, 215];
/**
 * Enough shovels and keys for the tests that dig and wish. The test of the dug-out map lowers
 * `chapter` to 20, and there map 6 is refused as not open.
 */
const player = { cLv: 14, chapter: 30, stock: { [SHOVEL]: 60, [KEY]: 5, DRAGON: 100 } };

/**
 * Fills in the lists on which the rules call `includes`, which would throw if they were undefined.
 * `maxCount` has no default, so each caller has to give it.
 */
const map = (columns: Partial<VQExploreEventWaBaoTbl>) =>
  ({ times: [], special1Point: [], special2Point: [], ...columns }) as VQExploreEventWaBaoTbl;

// The counts are those after the dig. With `times` of 10 and 20, [5, 4] adds up to 9 and misses
// both, so grid 1 is judged by itself: 5 of 5 is Completed, while grid 2 with 4 of 5 gives None.
test.each([
  { counts: [5, 5], grid: 1, drop: Drop.Fixed }, // wins over a full grid
  { counts: [5, 4], grid: 1, drop: Drop.Completed },
  { counts: [5, 4], grid: 2, drop: Drop.None },
  { counts: [ACTIVE_NUM, 4], grid: 1, drop: Drop.TreasureBox },
  { counts: [ACTIVE_NUM, 10], grid: 1, drop: Drop.Fixed }, // a box's digs do not count
])("after $counts, grid $grid has given $drop", ({ counts, grid, drop }) => {
  expect(dropOf(map({ maxCount: [5, 5], times: [10, 20] }), counts, grid)).toBe(drop);
});

// Counts may be shorter than `maxCount`: a missing one is 0 for the progress but never completes
// its grid. A grid of `special2Point` with a maximum of 0 is left out of the total, and where
// nothing remains to divide by, the progress is 0 and not NaN.
test.each([
  { maxCount: [5, 5], counts: [5, 0], special2Point: [2], completed: true, progress: 0.5 },
  { maxCount: [5, 5], counts: [5, 0], completed: false, progress: 0.5 },
  { maxCount: [5, 5], counts: [5], completed: false, progress: 0.5 },
  { maxCount: [5, 5, 0], counts: [5, 5, 0], special2Point: [3], completed: true, progress: 1 },
  // The bar does not fall back as a chest opens.
  { maxCount: [5, 5], counts: [5, ACTIVE_NUM], special1Point: [2], progress: 0.5, bar: 1 },
  { maxCount: [0], counts: [], special2Point: [1], completed: true, progress: 0 },
])("$counts of $maxCount: others completed $completed, progress $progress", (one) => {
  // Takes the expectations out, so that what is left in `columns` belongs to the table row. `bar`
  // follows `progress` unless a case sets it: with an open box, `progressOf` gives 5 / 10, while
  // `shareDug` caps 9999 at 5 and gives 10 / 10.
  const { counts, completed = true, progress, bar = progress, ...columns } = one;
  const row = map(columns);
  expect([othersCompleted(row, counts), progressOf(row, counts), shareDug(row, counts)]).toEqual([
    completed,
    progress,
    bar,
  ]);
  // One dig of two is done, so this one makes 2 of 2. As the grid is in `special1Point`, its count
  // becomes ACTIVE_NUM instead of 2.
  const last = dug(map({ maxCount: [2], special1Point: [1] }), [1], 1);
  expect(last).toEqual([ACTIVE_NUM]);
});

/** Taps a cell of a big grid, away from its sign. */
async function tapGrid(view: VQWaBaoView, id: number): Promise<void> {
  // The grid has to be loaded already, which is why callers first wait for `_bigGridMap` to fill.
  const { record } = view._bigGridMap.get(id)!;
  const { m_field, m_map } = view.ui;
  // `offset0` leads from the corner of the grid's box to the middle of its sign; the shift of 30
  // to the left and 50 down gets clear of it.
  const [x, y] = [record.startX + record.offset0[0] - 30, record.startY + record.offset0[1] + 50];
  m_map.scrollPane.setPosX(x - 540);
  await play(50);
  // Converted only after the scroll, because the place on the stage depends on where the map then
  // stands.
  const at = m_field.localToGlobal(x, y);
  stage.input.tap(at.x, at.y);
}

test("a dug map pays its last reward, opens the plot that has waited, and needs another map", async () => {
  const { player: stored } = await startOnMainScreen({ ...player, chapter: 20 });
  const [row] = VQExploreEventWaBaoTbl.getAllCfg();
  // Grid 8 waits for the others, so the server refuses it while nothing else is dug.
  expect((await ask(eCmdType.wabaoWa, [1, 8])).refusal).toBe(Refused.ConditionUnmet);
  // Goes by rising id, so grid 8 comes up only once the grids before it are full. A maximum of 0
  // means no dig at all.
  for (const [at, max] of row.maxCount.entries())
    for (let dig = 0; dig < max; dig++) {
      const { refusal } = await ask(eCmdType.wabaoWa, [1, at + 1]);
      expect(refusal).toBe(0);
    }
  // Two different refusals: the first map has nothing left to dig, and map 6 is not open to this
  // player.
  expect((await ask(eCmdType.wabaoWa, [1, 1])).refusal).toBe(Refused.TopLevel);
  expect((await ask(eCmdType.wabaoWa, [6, 1])).refusal).toBe(Refused.NotOpen);
  JumpView.jump(DIG);
  const view = await opened(UINameConst.VQWaBaoView);
  // With the first map dug out, the jump lands on map 2.
  expect([view._cfg?.id, VQWaBaoHelp.checkOtherGridCompleted(1)]).toEqual([2, true]);
  expectSameStock(stored);

  // Without a shovel he is led to the well where he can make a wish.
  view.close();
  // Spends every shovel the client counts and gives nothing in return. The result has to be sent
  // and given time, or the view would open on the old stock.
  stored.send(buy(stored, [[SHOVEL, DC.getItemCostNum(SHOVEL)]], []));
  await play(400);
  JumpView.jump(DIG);
  const { _cfg: map, ui } = await opened(UINameConst.VQWaBaoView);
  expect(map?.id).toBe(1);
  expect(ui.m_field.m_box.m_bubble.m_red.visible).toBe(true);
  expect(textsOnScreen()).toContain("钥匙够了，去井边许个愿");

  // The third wish takes two keys; the one that is left pays the first on another map.
  for (let wish = 0; wish < 2; wish++) await ask(eCmdType.wabaoXuyuan, [1]);
  // Takes all keys but one, whatever the two wishes have cost.
  stored.send(buy(stored, [[KEY, DC.getItemCostNum(KEY) - 1]], []));
  await play(400);
  // The dot moves from the well's bubble to the map button, as one key no longer pays here but
  // does elsewhere.
  expect([ui.m_field.m_box.m_bubble.m_red, ui.m_btn_map.m_red].map((dot) => dot.visible)).toEqual([
    false,
    true,
  ]);
  expect(textsOnScreen()).toContain("这里挖完了，换一张藏宝图");
  JumpView.openNamed("VQWaBaoAreaView", 1);
  const { m_list } = (await opened(UINameConst.VQWaBaoAreaView)).ui;
  expect([0, 1].map((at) => m_list.cellAt(at)!.m_red.visible)).toEqual([false, true]);
});

test("on every map one sees how far each plot is dug, past the well and the bubbles", async () => {
  await startOnMainScreen(player);
  await tapThrough("玩法", "闲趣", "挖宝");
  const view = await opened(UINameConst.VQWaBaoView);
  const { m_box } = view.ui.m_field;
  for (const { id } of VQExploreEventWaBaoTbl.getAllCfg()) {
    view._loadMap(id);
    await until(() => view._bigGridMap.size > 0);
    const plots = [...view._bigGridMap.values()].map(({ ui }) => ui);
    // Whatever could lie over a sign: the well, its bubble and the bubbles of the plots.
    // Rectangles are taken in global coordinates because these nodes have different parents, and
    // invisible ones cover nothing.
    const covers = [m_box.m_box, m_box.m_bubble, ...plots.map((plot) => plot.m_bubble)]
      .filter((one) => one.visible)
      .map((one) => one.localToGlobalRect());
    const hidden = plots
      .filter((plot) => plot.m_sign.visible)
      .map((plot) => plot.m_sign.localToGlobalRect())
      .filter((sign) => covers.some((cover) => cover.intersects(sign)));
    // An empty list means that no visible sign is touched; the message names the map whose layout
    // fails.
    expect(hidden, `map ${id}`).toEqual([]);
  }
});

test("the digging shop sells what lies on this week's shelf", async () => {
  const { player: stored } = await startOnMainScreen(player);
  JumpView.openNamed("VQWaBaoShopView");
  const shop = await opened(UINameConst.VQWaBaoShopView);
  expect(shop.ui.m_list.numItems).toBe(8);
  const coins = DC.getItemCostNum("DRAGON");
  tap(shop.ui.m_list.cellAt(6)!.m_btn_buy);
  await play(400);
  expect([
    coins - DC.getItemCostNum("DRAGON"),
    shop.ui.m_list.cellAt(6)!.m_state.selectedPage,
  ]).toEqual([20, "sold"]);
  // A row of the shop's table that is not on the shelf now.
  const offShelf = VQShopWaBaoTbl.getAllCfg().find(({ id }) => !VQWaBaoHelp.shelf.includes(id))!;
  const said = notices();
  // Sent directly, since the list has no cell to tap for it. One notice has to appear and the
  // stock has to stay as it was.
  DC._shopBuyMsg(eShopType.wabao, offShelf.id);
  await play(200);
  expect(said).toHaveLength(1);
  expectSameStock(stored);
});

test("who turns to another map before the answer hears all the same what he has dug up", async () => {
  const { network } = await startOnMainScreen(player);
  await tapThrough("玩法", "闲趣", "挖宝", "点一下就到");
  const view = await opened(UINameConst.VQWaBaoView);
  // Matches a gain as it floats up: a name, two spaces, a plus and a number.
  const isTold = () => textsOnScreen().some((text) => /^\S+  \+\d+$/.test(text));
  // What he was given as he came in is still told.
  await until(() => view._bigGridMap.size > 0 && !isTold());
  // Held before the tap, so that the answer cannot come in before the view has turned to map 2.
  network.isHeld = true;
  await tapGrid(view, 7);
  E.ins.event(EventName.VQ_WA_BAO_AREA_CHANGED, [2]);
  await play(600);
  expect(isTold()).toBe(false);
  network.isHeld = false;
  await until(isTold);
  // Renewing the state must not bring the view back to the map where the dig was made.
  E.ins.event(EventName.STATE_RENEWED, [true]);
  await play();
  expect(view._cfg?.id).toBe(2);
});

test("what he digs up rises from under his finger, below a notch too, and whole by the screen's edge", async () => {
  await startOnMainScreen(player);
  uiRoot.fit(60);
  const isGain = ({ zOrder }: DisplayNode) => zOrder === UILayerType.PopUp;
  // The first point leaves room on both sides; at 1070 a centred line would run over the right
  // edge.
  for (const x of [400, 1070]) VQWaBaoHelp.floatText({ x, y: 900 }, "MONEY", 5);
  const [line, last] = uiRoot.children.filter(isGain).map((one) => one.localToGlobalRect());
  // The two edges add up to twice the middle, so this checks that the line is centred on the
  // point, without dividing.
  expect([line.x + line.right, line.y + line.bottom]).toEqual([2 * 400, 2 * 900]);
  expect(last.right).toBeCloseTo(stage.width);
});

test("from the hub to a dig, a box and a wish, which are still there after a restart", async () => {
  const running = await startOnMainScreen(player);
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.playWaBao)).toBe(1);
  await tapThrough("玩法", "闲趣", "挖宝");
  const view = await opened(UINameConst.VQWaBaoView);
  await tapThrough("点一下就到");
  await until(() => view._bigGridMap.size > 0);

  const shovels = DC.getItemCostNum(SHOVEL);
  await tapGrid(view, 7);
  await tapGrid(view, 7); // falls into the lock
  // A line that comes back meanwhile has the windows drawn anew, and the dig is shown all the same.
  E.ins.event(EventName.STATE_RENEWED, [true]);
  await play(1500);
  // The two quick taps have made one dig and cost one shovel.
  expect([VQWaBaoHelp.waBaoData[1][6], shovels - DC.getItemCostNum(SHOVEL)]).toEqual([1, 1]);
  expect(view._state).toBe(0);
  // With the first dig this makes three, after which the count reads ACTIVE_NUM rather than 3.
  for (let dig = 0; dig < 2; dig++) {
    await tapGrid(view, 7);
    await play(1500);
  }
  await tapThrough("请他递出来");
  expect(VQWaBaoHelp.waBaoData[1][6]).toBe(ACTIVE_NUM);

  const said = notices();
  await tapGrid(view, 7);
  await tapGrid(view, 8);
  expect(said).toEqual(["箱子已经打开了", "先把别处都挖完，这块地才肯松口"]);

  // The server's refusal leaves nothing locked.
  view._wawawa(view._bigGridMap.get(8)!.record, 8, { x: 540, y: 900 });
  // The direct call goes past the check that has just answered the tap with a notice, so it is the
  // server that says no. The view's lock has to be released all the same.
  await play(400);
  expect([view._state, VQWaBaoHelp.waBaoData[1][7]]).toEqual([0, 0]);

  // Whoever looks into the well does not dig behind it.
  const dug = [...VQWaBaoHelp.waBaoData[1]];
  const rim = view.ui.m_field.m_box.m_box.localToGlobal(100, 70);
  // Tapped through the stage, so that the hit test decides between the well and the ground behind
  // it. The wait afterwards is as long as for a real dig, which would show by then.
  stage.input.tap(rim.x, rim.y);
  (await opened(UINameConst.VQWaBaoFindView)).close();
  await play(1500);
  expect(VQWaBaoHelp.waBaoData[1]).toEqual(dug);

  const keys = DC.getItemCostNum(KEY);
  tap(view.ui.m_field.m_box.m_bubble);
  await play(800);
  expect([VQWaBaoHelp.getXuyuanCount(1), keys - DC.getItemCostNum(KEY)]).toEqual([1, 1]);

  // Read before closing, to compare with the view that is opened next.
  const { posX } = view.ui.m_map.scrollPane;
  view.close();
  JumpView.jump(DIG);
  const again = await opened(UINameConst.VQWaBaoView);
  expect([again.ui.m_map.scrollPane.posX, again.ui.m_turn.visible]).toEqual([posX, false]);

  const { player: stored } = await restartServer(running);
  // Read from the client after the restart: the open box and the wish must both have been kept.
  expect([VQWaBaoHelp.waBaoData[1][6], VQWaBaoHelp.getXuyuanCount(1)]).toEqual([ACTIVE_NUM, 1]);
  expectSameStock(stored);
});
