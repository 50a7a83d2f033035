// @ownModules: it counts what lives, and other files leave theirs behind.
import { beforeEach, expect, test, vi } from "vitest";
import {
  clock,
  drag,
  findNodes,
  group,
  list,
  ListEvent,
  liveCounts,
  NodeEvent,
  type Pointer,
  shape,
  stage,
  uiRoot,
} from "../../../engine";
import { freshStart } from "../../../testing/bench";
import { FlyIcon } from "./FlyIcon";
import { hideBeside } from "./hideBeside";
import { liftOut } from "./liftOut";
import { MouseDownHook } from "./MouseDownHook";
import { MsgLock } from "./MsgLock";
import { StepBase } from "./StepBase";
import { VQListAni } from "./VQListAni";

beforeEach(() => void freshStart());

test("a lock holds for its delay from the first tap, and a cleared one leaves no unlock behind", () => {
  const lock = MsgLock.getOne();
  // The steps add up to taps at 0, 200 and 300 ms. The one at 200 is refused and must not prolong
  // the lock, or the one at 300 would be refused too.
  const sends = [0, 200, 100].map((ms) => {
    clock.step(ms);
    const free = !lock.isLock;
    lock.addLock();
    return free;
  });
  expect(sends).toEqual([true, false, true]);
  clock.step(200);
  lock.clear();
  // The expectation below reads `lock`, so it counts on `getOne` handing out the cleared lock
  // again. The lock taken at 300 ms would have ended by 600; at 700 only the new one, taken at
  // 500, may still hold.
  MsgLock.getOne().addLock();
  clock.step(200);
  expect(lock.isLock).toBe(true);
});

test("a step tells its parent once", () => {
  const step = new StepBase();
  // The parent completes the step again from within its own callback, so a step that marks itself
  // done only after telling would call back endlessly.
  const onChildComplete = vi.fn(() => step.onComplete());
  step.setParent({ onChildComplete });
  step.onComplete();
  expect(onChildComplete.mock.calls).toEqual([[step]]);
});

test("a touch beside a box hides it, one on it or on its button does not", () => {
  const square = (x: number) =>
    uiRoot.addChild(group({ x, y: 0, width: 100, height: 100, opaque: true }, {}).create());
  const [box, button] = [square(0), square(200)];
  hideBeside({}, box, button);
  // The box covers 0 to 100 and the button 200 to 300. The tap at 450, beside both, comes last
  // because nothing shows the box again.
  const shown = [50, 250, 450].map((x) => {
    stage.input.tap(x, 50);
    return box.visible;
  });
  expect(shown).toEqual([true, true, false]);
});

test("a burst takes no taps, calls back once when the first icon lands, and leaves nothing", () => {
  const icons = () => findNodes(({ name }) => name === "flyIcon");
  const before = liveCounts();
  const inFlight: number[] = [];
  FlyIcon.fly({
    quantity: 5,
    iconUrl: "dynamic/icon/coin.png",
    startPoint: { x: 500, y: 1000 },
    endPoint: { x: 900, y: 100 },
    // Counts the icons at the moment of the callback: 4 of 5 means that the first has already been
    // removed when it is told.
    firstCallback: () => inFlight.push(icons().length),
  });
  clock.tick(250);
  const [first] = icons();
  // The point lies on a flying icon, yet the stage itself is hit, so the icon lets touches
  // through.
  expect(stage.nodeAt(first.x, first.y)).toBe(stage);
  clock.tick(1000);
  // `first` is still held here after it has left the stage, so its last position can be read as
  // the end point.
  expect([inFlight, first.x, first.y, icons(), liveCounts()]).toEqual([[4], 900, 100, [], before]);
});

test.each([
  { moved: 10, heard: ["drag 7", "back", "tap 7"] },
  { moved: 60, heard: ["drag 7"] },
  { moved: 0, heard: ["tap 7"] },
])("a press that moves by $moved tells $heard", ({ moved, heard }) => {
  const stone = uiRoot.addChild(shape("#fff", { width: 200, height: 200 }).create());
  const log: string[] = [];
  const hook = new MouseDownHook<number>(
    uiRoot,
    (id) => log.push(`drag ${id}`),
    (id) => log.push(`tap ${id}`),
    () => log.push("back"),
  );
  stone.on(NodeEvent.DOWN, hook, hook.onMouseDown, [7]);
  // This second pointer also lands on the stone, so the hook hears two presses. Neither it nor its
  // cancelling may add to the log.
  stage.input.press(10, 10, 1); // a thumb rests there
  drag(stone, moved, 0);
  stage.input.cancel(1);
  expect(log).toEqual(heard);
});

// The list stands from 400 to 600; the finger comes down on a cell at 300, 500.
// prettier-ignore
test.each<{ layout: "row" | "column"; rests?: number; way: [x: number, y: number][]; does: string }>([
  { layout: "row", way: [[300, 470], [310, 200]], does: "lift drop" },
  { layout: "row", way: [[240, 490], [100, 480]], does: "scroll" },
  { layout: "row", way: [[360, 480], [700, 380], [900, 200]], does: "scroll lift drop" },
  { layout: "row", way: [[310, 495]], does: "tap" },
  { layout: "row", rests: 400, way: [[310, 495]], does: "lift back tap" },
  { layout: "row", rests: 400, way: [[150, 500]], does: "lift drop" },
  { layout: "column", way: [[300, 450], [300, 200]], does: "scroll" },
  { layout: "column", rests: 400, way: [[300, 450], [300, 200]], does: "lift drop" },
])("in a $layout, after $rests ms, a finger on its way $way does: $does", (example) => {
  const { layout, rests = 0, way, does } = example;
  const cell = shape("#fff", { width: 200, height: 200 });
  const rows = uiRoot.addChild(list(cell, { layout, width: 800, height: 200 }).create());
  rows.setXY(0, 400);
  const log: string[] = [];
  // Repeats in a row are noted once, since one gesture may scroll the list many times.
  const note = (what: string) => () => log.at(-1) === what || log.push(what);
  rows.onClickItem(null, note("tap")).on(ListEvent.SCROLL, null, note("scroll"));
  // Nine cells of 200 overflow the list in either layout; without that, `liftOut` would not wait
  // for a rest at all.
  rows.numItems = 9;
  // The press at x = 300 falls on the second cell of a row, but on the first of a column, whose
  // cells lie one below the other.
  const place = rows.cells[layout === "row" ? 1 : 0];
  place.on(NodeEvent.DOWN, null, (press: Pointer) =>
    liftOut(rows, press, {
      list: rows,
      place,
      // `push` returns the new length, which is at least 1, so the lift is always accepted. Unlike
      // `note`, this would also show a second lift.
      lift: () => Boolean(log.push("lift")),
      drop: note("drop"),
      putBack: note("back"),
    }),
  );
  stage.input.press(300, 500);
  // A rest of 400 ms passes the 300 that `liftOut` asks for, so the thing is in hand before the
  // first move and the list no longer scrolls.
  clock.tick(rests);
  for (const to of way) stage.input.move(...to);
  stage.input.release(...way.at(-1)!);
  expect(log.join(" ")).toBe(does);
});

test("out of a column that has scrolled a thing comes along once the finger rests beyond its end", () => {
  const rows = uiRoot.addChild(
    list(shape("#fff", { width: 200, height: 200 }), { width: 800, height: 200 }).create(),
  );
  rows.setXY(0, 400).numItems = 9;
  const lift = vi.fn(() => true);
  // Without a `place`, home is the square of 96 around the press, so the move to y = 450, 50 away,
  // has already left it.
  rows.on(NodeEvent.DOWN, null, (press: Pointer) => liftOut(rows, press, { list: rows, lift }));
  stage.input.press(100, 500);
  for (const y of [450, 300]) stage.input.move(100, y);
  // The list ends at y = 400 and the finger is at 300, but it went along the column, which may be
  // a mere scroll. So it is not lifted at once.
  expect(lift).not.toHaveBeenCalled();
  // Longer than the 100 ms asked for beyond the end and shorter than the 300 asked for on the
  // thing, so it is the former that lifts here.
  clock.tick(150);
  expect([lift.mock.calls.length, rows.scrollPane.isDragged]).toEqual([1, false]);
});

test("rows come in once for all that a list shows, and end at rest though others follow in mid-flight", () => {
  const rows = uiRoot.addChild(
    list(shape("#fff", { width: 900, height: 150 }), { height: 600 }).create(),
  );
  const entrance = new VQListAni(rows);
  entrance.onAwake();
  rows.numItems = 3;
  const AT_REST = Array.from({ length: 3 }, () => [1, 0]);
  const poses = () => rows.cells.map(({ alpha, offsetX }) => [alpha, offsetX]);
  // The second entrance starts 100 ms into the first, while the rows are still moving.
  for (const shows of ["levels", "powers"]) {
    entrance.onEnable(shows);
    clock.tick(100);
  }
  // The rows come in one after another, so the last is still fainter than the first.
  expect(rows.cells[2].alpha).toBeLessThan(rows.cells[0].alpha);
  clock.tick(300);
  expect(poses()).toEqual(AT_REST);
  // The same name as the last time must not start the entrance anew; 50 ms on, a replay would
  // still be in flight.
  entrance.onEnable("powers");
  clock.tick(50);
  expect(poses()).toEqual(AT_REST);
});
