/*
 * Checks how the engine's callbacks are delivered and let go, for events, timers, tweens, one-shot
 * handlers and pooled items. The cases dwell on changes made while a callback is running, and on
 * what an owner still holds after a release or a reset.
 */
import { expect, test, vi } from "vitest";
import {
  clock,
  EventDispatcher,
  faults,
  Handler,
  liveCounts,
  Pool,
  releaseOwner,
  resetCore,
  timer,
  tweenMs,
} from ".";

// Neither undefined nor null adds an argument, but 0, false and the empty text do. A list is
// spread by one level only, behind the bound arguments.
test.each([
  { bound: undefined, data: undefined, heard: [] },
  { bound: [7], data: null, heard: [7] },
  { bound: [7], data: 0, heard: [7, 0] },
  { bound: undefined, data: false, heard: [false] },
  { bound: undefined, data: "", heard: [""] },
  { bound: [7], data: [1, [2]], heard: [7, 1, [2]] },
])("bound $bound and payload $data arrive as $heard", ({ bound, data, heard }) => {
  const listener = vi.fn();
  // The second `on` has the same caller and listener, so it takes the place of this one and
  // "replaced" is never heard.
  const bus = new EventDispatcher().on("a", null, listener, ["replaced"]);
  expect(bus.on("a", null, listener, bound).event("a", data)).toBe(true);
  expect(listener.mock.calls).toEqual([heard]);
});

test("during a raising, removals count at once and additions from the next", () => {
  const bus = new EventDispatcher();
  const leaver = {};
  const heard: string[] = [];
  bus.once("a", null, () => {
    heard.push("first");
    // The removal marks the leaver's entry, which the running loop then skips. The added listener
    // lands in the new list, which the loop does not walk.
    bus.offAllCaller(leaver).on("a", null, () => heard.push("added"));
  });
  bus.on("a", leaver, () => heard.push("left")).on("a", null, () => heard.push("last"));
  bus.event("a");
  bus.event("a");
  expect(heard).toEqual(["first", "last", "last", "added"]);
});

test("a once listener is gone when its call begins", () => {
  const bus = new EventDispatcher();
  const inner: boolean[] = [];
  // The only entry is removed before the call, and the name with it, so the inner raising finds no
  // list and returns false.
  bus.once("a", null, () => inner.push(bus.event("a"))).event("a");
  expect(inner).toEqual([false]);
});

test("a failing listener or timer is reported and the others still run", () => {
  const report = vi.spyOn(faults, "report").mockImplementation(() => {});
  const next = vi.fn();
  const fail = () => JSON.parse("{");
  new EventDispatcher().on("a", null, fail).on("a", null, next).event("a");
  timer.once(0, null, fail);
  timer.once(0, null, next);
  clock.tick();
  expect(next).toHaveBeenCalledTimes(2);
  // A fault carries the event's name, or "timer" for a timer.
  expect(report.mock.calls.map(([, where]) => where)).toEqual(["a", "timer"]);
  report.mockRestore();
});

test("releasing an owner drops all it holds, but for the dispatchers that are spared", () => {
  const [bus, socket, button] = [1, 2, 3].map(() => new EventDispatcher());
  const view = {};
  const listener = () => {};
  for (const each of [bus, socket, button]) each.on("a", view, listener).once("b", view, listener);
  bus.on("a", {}, listener);
  clock.on("frame", view, listener);
  timer.loop(10, view, listener);
  timer.callLater(view, listener);
  tweenMs.value(0, 1, 100, listener, { owner: view });
  releaseOwner(view, (dispatcher) => dispatcher === button);
  // The two left are the spared button's "a" and "b". The bus still has "a" because of the other
  // caller.
  expect(liveCounts(view)).toEqual({ listeners: 2, timers: 0, tweens: 0 });
  expect([bus, socket, button].map((each) => each.hasListener("a"))).toEqual([true, false, true]);
});

test("a class that goes on listening keeps nothing of the page before a fresh start", () => {
  class Manager {}
  // A class lives as long as the page, so its entry in `holdings` would keep the old dispatchers
  // reachable.
  new EventDispatcher().on("a", Manager, () => {});
  resetCore();
  expect(liveCounts(Manager).listeners).toBe(0);
});

test("a one-shot handler is spent before its method runs", () => {
  const calls: unknown[] = [];
  // The inner `run` is evaluated before the push, while the handler's own call is still in
  // progress, and gives undefined.
  const handler = Handler.create(null, (...args: number[]) => calls.push(args, handler.run()), [1]);
  handler.runWith([2, 3]);
  handler.run();
  expect(calls).toEqual([[1, 2, 3], undefined]);
});

test("an item given back twice is handed out once", () => {
  const item = {};
  Pool.recover("arrow", item);
  Pool.recover("arrow", item);
  expect(Pool.take("arrow")).toBe(item);
  expect(Pool.take("arrow")).toBeUndefined();
});
