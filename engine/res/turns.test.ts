/*
 * Runs five steps on a fake clock and fake frames, to check how `inTurn` groups them and that a
 * step that throws rejects its own promise alone.
 */
import { afterEach, expect, test, vi } from "vitest";
import { inTurn } from "./turns";

afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

test("costly steps are spread over frames, and one that fails holds up no other", async () => {
  let now = 0;
  const frames: string[][] = [[]];
  vi.spyOn(performance, "now").mockImplementation(() => now);
  vi.stubGlobal("requestAnimationFrame", (draw: () => void) =>
    setTimeout(() => {
      frames.push([]);
      draw();
    }),
  );
  const step = (name: string) => () => {
    // Against a budget of 10 ms, two steps fill a frame: 6 is below it, 12 is not.
    now += 6;
    frames.at(-1)!.push(name);
    if (name === "b") throw new Error("broken");
  };
  const outcomes = await Promise.allSettled([
    ...["a", "b", "c", "d"].map((name) => inTurn("last", step(name))),
    inTurn("first", step("urgent")),
  ]);
  expect(frames).toEqual([["a", "urgent"], ["b", "c"], ["d"]]);
  expect(outcomes.map(({ status }) => status === "rejected").indexOf(true)).toBe(1);
});
