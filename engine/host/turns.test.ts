/*
 * Tries the order and slicing of queued steps on a clock that only the steps move, then how long
 * the display rests after a frame. The rest is asked for with and without a step in the queue,
 * before and during a hurry.
 */
import { expect, test, vi } from "vitest";
import { hurry, inTurn, type Rank, restAfter } from "./turns";

test("steps run by rank in slices of 12 ms, and one that fails holds up no other", async () => {
  let now = 0;
  const time = vi.spyOn(performance, "now").mockImplementation(() => now);
  const seen: string[] = [];
  const step = (rank: Rank, name: string) =>
    inTurn(rank, () => {
      now += 6;
      seen.push(name);
      if (name === "b") throw new Error("broken");
      // Runs when the slice has ended.
      queueMicrotask(() => seen.at(-1) === "|" || seen.push("|"));
    });
  const outcomes = await Promise.allSettled([
    step("last", "ornament"),
    ...["a", "b", "c"].map((name) => step("next", name)),
    step("first", "urgent"),
  ]);
  time.mockRestore();
  // Each step takes 6 ms, so two fill a slice. The failing b leaves no bar of its own; c sets the
  // one after both.
  expect(seen.join(" ")).toBe("urgent a | b c | ornament |");
  expect(outcomes.map(({ status }) => status).indexOf("rejected")).toBe(2);
});

test("after a frame the display rests for a screen that somebody waits for, and for nothing else", async () => {
  const rests = async (frameMs: number) => {
    const withoutTurns = restAfter(frameMs);
    const done = inTurn("next", () => {});
    const withTurns = restAfter(frameMs);
    // Empties the queue, so that the next call begins without a waiting step.
    await done;
    return [withoutTurns, withTurns];
  };
  expect(await rests(30)).toEqual([0, 0]);
  let arrive = () => {};
  hurry(new Promise<void>((resolve) => (arrive = resolve)));
  expect(await rests(12)).toEqual([0, 100]);
  expect(await rests(36)).toEqual([40, 100]);
  expect(await rests(70)).toEqual([100, 100]);
  arrive();
  // The hurry hears of the arrival only in a later microtask; a turn gives it time.
  await inTurn("last", () => {});
  expect(await rests(30)).toEqual([0, 0]);
});
