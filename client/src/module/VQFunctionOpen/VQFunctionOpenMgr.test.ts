/*
 * Tests how functions open, from the stored list at the login to the last effect in the queue. The
 * cases lay out table rows, start the manager with init, change the player's record and fire the
 * event that makes the conditions look again. Being open is checked right after the event, while
 * the shows need the clock to be ticked, because the queue runs on the timer. Entrance stands in
 * for a view and logs what it is told, so its log gives the order of states and effects.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { clock, type Handler } from "../../../../engine";
import { freshStart } from "../../../../testing/bench";
import { CustomIndexEm, CustomKey, FunctionConditionType as Type } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { type Pair, VQArtifactSuitTbl, VQFunctionOpenTbl } from "../../tbl";
import { useRows } from "../../tbl/fixture";
import { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

const DAY_MS = 86_400_000;
const mgr = () => VQFunctionOpenMgr.ins;
const stored = (key = CustomKey.openFunctionIdArr) => DC.getCustomData(CustomIndexEm.Tessel, key);
const level = (cLv: number): Pair[] => [[Type.PlayerLevel, cLv]];
const guided: Pair[] = [[Type.NoviceGuide, 0]];

/** Rows get the ids 1, 2, 3 and so on. */
function functions(rows: Partial<VQFunctionOpenTbl>[], openIds?: number[]): void {
  // The defaults come first, so a field given by the test wins. With switch 1 a row goes through
  // the queue; with 0 it opens without a show.
  useRows(
    VQFunctionOpenTbl,
    rows.map((row, at) => ({ id: at + 1, sort: 1, switch: 1, ...row })),
  );
  // Has to be stored before init, which reads the list once.
  if (openIds) DC.setCustomData(CustomIndexEm.Tessel, CustomKey.openFunctionIdArr, openIds);
}

function reachLevel(cLv: number): void {
  DC.selfVo.cLv = cLv;
  // Changing the level alone opens nothing: the condition tests its rows when this event comes.
  E.ins.event(EventName.PLAY_MSG_DATA);
}

/** A view whose effects last until they are ended. */
class Entrance {
  destroyed = false;
  readonly log: string[] = [];
  private done: Handler | undefined;

  constructor(...ids: number[]) {
    // Before init the first state is logged during init; after it, at once.
    mgr().registerFunctionOpenNode(this, ids);
  }

  setOpenState(id: number, open: boolean): void {
    this.log.push(`${open ? "open" : "closed"} ${id}`);
  }

  playOpenEffect(id: number, done: Handler): void {
    this.log.push(`play ${id}`);
    this.done = done;
  }

  /** What it is told from the end of its effect on. */
  endEffect(): string[] {
    // Drops the earlier entries, so that the result holds just what follows the callback.
    this.log.length = 0;
    this.done?.run();
    // The next opening starts from the timer's poll, not from the callback itself.
    clock.tick(50);
    return this.log;
  }
}

let errors: string[];
beforeEach(() => {
  ({ errors } = freshStart());
  DC.selfVo.cLv = 1;
  // The record counts in seconds and the clock in milliseconds. Both dates are now, so the test
  // starts on day 1 of the server and of the player.
  DC.selfVo.svrOpenTime = DC.selfVo.createtime = Math.floor(clock.now / 1000);
});

test("no id is open, an unknown one closed; only a closed row says why", () => {
  functions([{ require: level(5), error: "五级再来" }]);
  mgr().init();
  const hints: string[] = [];
  E.ins.on(EventName.SHOW_FLOAT_PROMPT, null, (text: string) => hints.push(text));
  expect([0, undefined, 77, 1].map((id) => mgr().isOpen(id, true))).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(hints).toEqual(["五级再来"]);
});

const explored = (data: object) => ({ vq_exploreChapterData: { exploreDic: { 1: data } } });
const artifacts = (...ids: number[]) => ({
  vq_artifact: { artifactArr: Object.fromEntries(ids.map((id) => [id, { id }])) },
});
const sideLines = (subLineFinishArr: number[]) => ({
  exploreMapUserData: { exploreMapList: [{}, { subLineFinishArr }] },
});
const setRecord = (fields: (n: number) => object) => (n: number) => DC.selfVo.copydata(fields(n));
/**
 * Day 3 puts the clock two days, 172,800,000 ms, after the creation of the player.
 */
const setDay = (day: number) => (clock.now = DC.selfVo.createtime * 1000 + (day - 1) * DAY_MS);

// Each entry has a type, the event that triggers it and a step that brings the player to mark n.
// The main level is set one higher: for mark 3 it is 4.
test.each<[Type, EventName, (n: number) => unknown]>([
  [
    Type.MainLevel,
    EventName.VQ_MAIN_LEVEL_UPDATE,
    setRecord((n) => ({ playerData: { mainLevelId: n + 1 } })),
  ],
  [Type.PlayerLevel, EventName.PLAY_MSG_DATA, setRecord((cLv) => ({ cLv }))],
  [Type.OpenDay, EventName.ON_EVERY_DAY, setDay],
  [Type.CreatePlayerDay, EventName.ON_EVERY_DAY, setDay],
  [
    Type.FinishAdventure,
    EventName.UPDATE_BAG,
    setRecord((n) => ({ bagData: { adventureUse: [n] } })),
  ],
  [
    Type.FinishEventId,
    EventName.VQ_EXPLORE_DATA_CHANGE,
    setRecord((n) => explored({ maxExploreEventId: n })),
  ],
  [
    Type.TanBaoCount,
    EventName.VQ_EXPLORE_DATA_CHANGE,
    setRecord((n) => explored({ battleTimes: n })),
  ],
  [Type.ArtifactSuit, EventName.VQ_NEW_ANTIQUE, setRecord((n) => artifacts(1, 2, n))],
  [Type.RadarCount, EventName.VQ_SLG_COUNT_REFRESH, (n) => (DC.radarCount = n)],
  [Type.SubLine, EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE, setRecord((n) => sideLines([n]))],
])("a condition of type %i opens at its mark, not before, on %s", (type, trigger, reach) => {
  // The town's residents, who grow with the days, have suits of their own.
  if (type === Type.ArtifactSuit) useRows(VQArtifactSuitTbl, [{ id: 3, artifact: [1, 2, 3] }]);
  const pair: Pair = [type, 3];
  // The first row adds a pair that is met, the second one that never is. At mark 2 neither opens,
  // at mark 3 just row 1, since all pairs of a row must hold.
  functions([{ require: [[Type.Default, 0], pair] }, { require: [pair, [Type.NeverOpen, 0]] }]);
  mgr().init();
  const opened = [2, 3].map((mark) => {
    reach(mark);
    E.ins.event(trigger);
    clock.tick(50);
    return [...mgr().openIdArr];
  });
  expect(opened).toEqual([[], [1]]);
});

test("a row without conditions never opens, and an unknown condition is passed over", () => {
  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  // Restores the console even if an expectation fails.
  onTestFinished(() => warn.mockRestore());
  functions([{ require: [] }, { require: [[55, 1]] }]);
  mgr().init();
  expect(stored()).toEqual([2]);
  expect(warn.mock.calls.flat()).toEqual([
    "---- gongnengkaiqi 表id: 1 require 参数配置错误 ----",
    "---- 未知的功能开启条件: 55 ----",
  ]);
});

test("what is earned is open at once; openings play one at a time by sort and id, each once, on one node", () => {
  functions([
    { require: level(2), sort: 5 },
    { require: level(2), sort: 3 },
    { require: level(2), sort: 3 },
    { require: level(3), sort: 1, switch: 0 },
  ]);
  const [main, other] = [new Entrance(1, 2, 3, 4), new Entrance(2)];
  mgr().init();
  expect(other.log).toEqual(["closed 2"]);

  // No tick comes before the check: the nodes hear of the opening within the event, ahead of any
  // effect.
  reachLevel(2);
  expect([main.log.slice(4), other.log, stored()]).toEqual([
    ["open 1", "open 2", "open 3"],
    ["closed 2", "open 2"],
    [1, 2, 3],
  ]);
  // The same trigger again must not queue the rows twice.
  reachLevel(2);
  clock.tick(50);
  reachLevel(3);
  clock.tick(50);
  // The seven entries skipped are four closed and three open. Row 4 has the lowest sort, but with
  // switch 0 it opens beside the running effect and is not played.
  expect(main.log.slice(7)).toEqual(["play 2", "open 4"]);
  // Rows 2 and 3 share sort 3, so the id decides between them; row 1 with sort 5 comes last.
  expect(main.endEffect()).toEqual(["play 3"]);
  expect(main.endEffect()).toEqual(["play 1"]);
  expect([main.endEffect(), mgr().startExecute]).toEqual([[], false]);
});

test.each<[string, (view: Entrance) => unknown]>([
  ["unregisters", (view) => mgr().unRegisterFunctionOpenNode(view, [0, 1])],
  ["is destroyed", (view) => (view.destroyed = true)],
])("the queue goes on when the view that plays an opening %s", (_, leave) => {
  functions([{ require: level(2) }, { require: level(2) }]);
  mgr().init();
  const view = new Entrance(1);
  reachLevel(2);
  clock.tick(50);
  leave(view);
  // The poll finds that the playing node is no longer registered or is gone, and runs the callback
  // in its place.
  clock.tick(50);
  expect([view.log, stored()]).toEqual([
    ["closed 1", "open 1", "play 1"],
    [1, 2],
  ]);
});

test("an effect that throws holds up nothing", () => {
  functions([{ require: level(2) }, { require: level(2) }]);
  mgr().init();
  // Replaced after the constructor has registered the entrance, which works because the executor
  // looks the method up when it plays.
  new Entrance(1).playOpenEffect = () => {
    throw new Error("no button");
  };
  reachLevel(2);
  clock.tick(50);
  expect([stored(), errors.splice(0).length]).toEqual([[1, 2], 1]);
});

test.each([
  { before: [1, 2, 3, 77], after: [1, 3] },
  { before: [0, 1, 2], after: [0, 1, 2] },
])("the login keeps $after of $before, and what closed opens again", ({ before, after }) => {
  // At level 1 row 2 fails its test and 77 has no row, so both are dropped; row 3 stays, as its
  // guide pair counts as met. A 0 in the list skips the test altogether.
  functions([{ require: level(1) }, { require: level(2) }, { require: guided }], before);
  mgr().init();
  expect(stored()).toEqual(after);
  reachLevel(2);
  clock.tick(50);
  expect(mgr().isOpen(2)).toBe(true);
});

test("functions earned while away are open at the login, and each has its show", () => {
  const ids = [1, 2, 3, 4];
  functions(ids.map(() => ({ require: level(1) })));
  const views = ids.map((id) => new Entrance(id));
  mgr().init();
  expect(mgr().openIdArr).toEqual(ids);
  clock.tick(50);
  // Views registered before init are told their state after the rows have been tested, so no
  // closed entry comes first.
  expect(views[0].log).toEqual(["open 1", "play 1"]);
  expect(mgr().openQueue.map(({ id }) => id)).toEqual([2, 3, 4]);
});

test("active openings: asked for early, left over from the last visit, or by a step of the guide", () => {
  functions([{ require: guided }, { require: guided }, { require: guided }, { require: level(9) }]);
  DC.setCustomData(CustomIndexEm.Tessel, CustomKey.readyOpenFunctionIdArr, [1]);
  mgr().readyOpen([2, 77]);
  expect(stored(CustomKey.readyOpenFunctionIdArr)).toEqual([1, 2]);
  mgr().init();
  // Step 3 opens its row, 4 still lacks level 9, and null names no function.
  for (const func_open of [3, 4, null])
    E.ins.event(EventName.NOVICE_GUIDE_STEP_COMPLETE, [{ func_open }]);
  clock.tick(100);
  expect([stored(), stored(CustomKey.readyOpenFunctionIdArr)]).toEqual([[1, 2, 3], []]);
});

test("an opening played at once passes the queue, and is not played again from it", () => {
  functions([{ require: level(2) }, { require: level(2) }]);
  mgr().init();
  const [first, second] = [new Entrance(1), new Entrance(2)];
  reachLevel(2);
  clock.tick(50);
  // Function 1 is still playing. This takes row 2 out of the queue and plays it with an executor
  // of its own, so the end of the first effect finds nothing left to play.
  mgr().openNow(2);
  first.endEffect();
  expect(second.log).toEqual(["closed 2", "open 2", "play 2"]);
});
