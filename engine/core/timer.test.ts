/*
 * Drives the shared clock by hand and checks when timers, deferred calls and frame listeners run.
 * `tick` splits a span into frames of about 1/60 s, `step` makes one frame of any length, and
 * `follow` decides from display time stamps whether a frame runs at all.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { clock, resetCore, timer, tweenMs } from ".";

beforeEach(() => resetCore());

test("a frame runs its phases in order", () => {
  const order: string[] = [];
  // Registered out of order, so the expected sequence can come only from the clock's phases.
  for (const phase of ["draw", "end", "skeletons", "frame", "input"] as const) {
    clock.on(phase, null, () => order.push(phase));
  }
  timer.callLater(null, () => order.push("later"));
  tweenMs.value(0, 1, 100, () => order.push("tween"));
  timer.frameOnce(1, null, () => order.push("timer"));
  clock.tick();
  expect(order.join(" ")).toBe("input timer tween frame skeletons later end draw");
});

// At 118 Hz the gap is about 8.47 ms: 16.67 / 8.47 + 0.25 is 2.2, so every second frame runs, 59 a
// second. At 90 Hz the sum is 1.75, and none is left out.
test.each([
  { hertz: 30, frames: 30 },
  { hertz: 60, frames: 60 },
  { hertz: 72, frames: 72 },
  { hertz: 90, frames: 90 },
  { hertz: 118, frames: 59 },
  { hertz: 144, frames: 72 },
  { hertz: 240, frames: 60 },
])("a display of $hertz Hz gets $frames frames a second, each as long as the next", (row) => {
  const lengths: number[] = [];
  clock.on("frame", null, (_, passedMs) => lengths.push(passedMs));
  const jitter = (i: number) => (i % 3) * 0.4;
  for (let i = 0; i < row.hertz * 10; i++) clock.follow(5000 + (i * 1000) / row.hertz + jitter(i));
  const settled = lengths.slice(10);
  expect(Math.abs(lengths.length - row.frames * 10)).toBeLessThanOrEqual(8); // until it is known
  expect(Math.max(...settled) - Math.min(...settled)).toBeLessThan(2);
});

test("arming a pair again replaces its timer, which fires on the millisecond", () => {
  const fired = vi.fn();
  const start = clock.now;
  timer.loop(10, null, fired, ["old"]);
  timer.once(1000, null, fired, ["new"]);
  // A surviving 10 ms loop would have fired many times by now.
  clock.tick(999);
  expect(fired).not.toHaveBeenCalled();
  clock.tick(1);
  expect([fired.mock.calls, timer.count(), clock.now - start]).toEqual([[["new"]], 0, 1000]);
});

test("a loop does not drift, and fires once after a stall", () => {
  const fired = vi.fn();
  timer.loop(1000 / 24, null, fired);
  clock.tick(10_000);
  expect(fired).toHaveBeenCalledTimes(240);
  // One frame covers 120 periods of the loop but brings a single call; the tick after it shows
  // that the missed ones are not made up.
  clock.step(5000);
  clock.tick();
  expect(fired).toHaveBeenCalledTimes(241);
});

test("what an earlier timer clears does not fire in the same frame", () => {
  const owner = {};
  const fired = vi.fn();
  timer.once(9, owner, fired);
  timer.callLater(owner, fired);
  // Armed last but due first: all three fall into one 16.67 ms frame, and this one has to run
  // before the timer due at 9 ms.
  timer.once(5, null, () => timer.clearAll(owner));
  clock.tick();
  expect(fired).not.toHaveBeenCalled();
});

test("call-later runs once a frame with the last arguments, even when it asks again", () => {
  const heard: number[] = [];
  const refresh = (n: number) => {
    heard.push(n);
    timer.callLater(null, refresh, [n + 1]);
  };
  timer.callLater(null, refresh, [0]);
  // Replaces the waiting arguments, so 0 is never heard; the call made from inside `refresh` waits
  // for the next frame and brings 11.
  timer.callLater(null, refresh, [10]);
  clock.tick();
  clock.tick();
  expect(heard).toEqual([10, 11]);
});
