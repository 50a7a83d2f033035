// @ownModules: it counts what lives, and other files leave theirs behind.
import { beforeEach, expect, test, vi } from "vitest";
import {
  clock,
  drag,
  findNodes,
  list,
  liveCounts,
  NodeEvent,
  shape,
  stage,
  uiRoot,
} from "../../../engine";
import { freshStart } from "../../../testing/bench";
import { FlyIcon } from "./FlyIcon";
import { MouseDownHook } from "./MouseDownHook";
import { MsgLock } from "./MsgLock";
import { StepBase } from "./StepBase";
import { VQListAni } from "./VQListAni";

beforeEach(() => void freshStart());

test("a lock holds for its delay from the first tap, and a cleared one leaves no unlock behind", () => {
  const lock = MsgLock.getOne();
  const sends = [0, 200, 100].map((ms) => {
    clock.step(ms);
    const free = !lock.isLock;
    lock.addLock();
    return free;
  });
  expect(sends).toEqual([true, false, true]);
  clock.step(200);
  lock.clear();
  MsgLock.getOne().addLock();
  clock.step(200);
  expect(lock.isLock).toBe(true);
});

test("a step tells its parent once", () => {
  const step = new StepBase();
  const onChildComplete = vi.fn(() => step.onComplete());
  step.setParent({ onChildComplete });
  step.onComplete();
  expect(onChildComplete.mock.calls).toEqual([[step]]);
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
    firstCallback: () => inFlight.push(icons().length),
  });
  clock.tick(250);
  const [first] = icons();
  expect(stage.nodeAt(first.x, first.y)).toBe(stage);
  clock.tick(1000);
  expect([inFlight, first.x, first.y, icons(), liveCounts()]).toEqual([[4], 900, 100, [], before]);
});

test.each([
  { moved: 10, heard: "tap 7" },
  { moved: 60, heard: "drag 7" },
])("a press that moves by $moved is a $heard", ({ moved, heard }) => {
  const stone = uiRoot.addChild(shape("#fff", { width: 200, height: 200 }).create());
  const log: string[] = [];
  const hook = new MouseDownHook<number>(
    uiRoot,
    (id) => log.push(`drag ${id}`),
    (id) => log.push(`tap ${id}`),
  );
  stone.on(NodeEvent.DOWN, hook, hook.onMouseDown, [7]);
  stage.input.press(10, 10, 1); // a thumb rests there
  drag(stone, moved, 0);
  stage.input.cancel(1);
  expect(log).toEqual([heard]);
});

test("rows that enter again in mid-flight still end at rest", () => {
  const rows = uiRoot.addChild(
    list(shape("#fff", { width: 900, height: 150 }), { height: 600 }).create(),
  );
  const entrance = new VQListAni(rows);
  entrance.onAwake();
  rows.numItems = 3;
  for (let times = 0; times < 2; times++) {
    entrance.onEnable();
    clock.tick(100);
  }
  expect(rows.cells[2].alpha).toBeLessThan(rows.cells[0].alpha);
  clock.tick(300);
  expect(rows.cells.map(({ alpha, offsetX }) => [alpha, offsetX])).toEqual([
    [1, 0],
    [1, 0],
    [1, 0],
  ]);
});
