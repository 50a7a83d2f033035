/*
 * Plays tweens and coroutine tasks on the simulated clock and checks where targets stand, which
 * callbacks ran and what is left alive. The clock, timers and tweens are shared by the whole
 * module, so each test starts from `resetCore`. `tick` runs frames without a break; `run` also
 * lets awaiting code resume between them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import {
  async_tasks,
  beginCoroutine,
  clock,
  Coroutine,
  destroyCoroutines,
  Ease,
  liveCounts,
  resetCore,
  timer,
  tweenMs,
  tweens,
  tweenSeconds,
} from ".";

beforeEach(() => resetCore());

// At the end a tween shows 1 without asking its curve, so a curve only has to come near 1 just
// before: here within 0.005.
test.each(Object.entries(Ease))("%s leads from 0 to 1", (_, ease) => {
  expect(ease(0)).toBeCloseTo(0);
  expect(ease(0.9999)).toBeCloseTo(1, 2);
});

test("a delayed tween starts from where the target then stands, and ends on its goal", () => {
  const box = { x: 0 };
  const onComplete = vi.fn();
  tweenSeconds.to(box, { x: 0.3 }, 1, { delay: 0.5, onComplete });
  clock.tick(400);
  box.x = 0.1;
  clock.tick(600);
  // The start value is read at 500 ms, when the delay is over, so half the way gives 0.1 + (0.3 -
  // 0.1) * 0.5 = 0.2.
  expect(box.x).toBeCloseTo(0.2);
  clock.tick(500);
  expect([box.x, onComplete.mock.calls.length, tweens.count()]).toEqual([0.3, 1, 0]);
});

type Box = { x: number; destroyed: boolean };
test.each([
  { end: "stopped", act: (box: Box) => tweens.stop(box), x: 50, completions: 0 },
  { end: "finished", act: (box: Box) => tweens.finish(box), x: 100, completions: 1 },
  { end: "destroyed", act: (box: Box) => (box.destroyed = true), x: 50, completions: 0 },
])("$end half way, the target stays at $x", ({ act, x, completions }) => {
  const box = { x: 100, destroyed: false };
  const onComplete = vi.fn();
  tweenMs.from(box, { x: 0 }, 200, { onComplete });
  clock.tick(100);
  act(box);
  clock.tick(500);
  expect(box.x).toBeCloseTo(x);
  expect([onComplete.mock.calls.length, tweens.count()]).toEqual([completions, 0]);
});

test("a path is walked at one speed", () => {
  const walker = { x: 0, y: 0 };
  tweenMs.path(
    walker,
    [
      { x: 100, y: 0 },
      { x: 100, y: 0 },
      { x: 100, y: 300 },
    ],
    400,
  );
  // The legs measure 100, 0 and 300. Half of 400 is 200: the first leg takes 100, the repeated
  // point takes nothing, and 100 of the last 300 remain.
  clock.tick(200);
  expect([walker.x, Math.round(walker.y)]).toEqual([100, 100]);
});

test("a sequence goes from wait to wait, also past a target that is gone", async () => {
  const co = new Coroutine();
  const box = { x: 0, destroyed: false };
  const steps: string[] = [];
  void (async () => {
    await co.task(new async_tasks.Delay(100));
    steps.push("waited");
    await co.task(new async_tasks.To(box, { x: 1 }, 9000));
    steps.push("moved");
  })();
  await clock.run(200);
  expect([steps, co.taskNum]).toEqual([["waited"], 1]);
  // Setting the flag calls nothing; the tween sees it on its next frame and cancels, which
  // finishes the task too.
  box.destroyed = true;
  await clock.run();
  expect([steps, co.taskNum]).toEqual([["waited", "moved"], 0]);
});

test("nothing resumes after an abort, not even what finished earlier in that frame", async () => {
  const list: Coroutine[] = [];
  const resumed = vi.fn();
  const handled = new async_tasks.HandlerFinish();
  const tasks = [new async_tasks.Delay(1), new async_tasks.To({ x: 0 }, { x: 1 }, 500), handled];
  for (const task of tasks) void beginCoroutine(list).task(task).then(resumed);
  // The delay ends in the timers phase and this runs later in the same frame, before any awaiting
  // code can resume.
  timer.callLater(null, () => destroyCoroutines(list));
  await clock.run();
  handled.handler.run();
  expect(liveCounts()).toMatchObject({ timers: 0, tweens: 0 });
  await clock.run(1000);
  expect([list, resumed.mock.calls]).toEqual([[], []]);
});
