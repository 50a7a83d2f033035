import { expect, test, vi } from "vitest";
import { inTurn, type Rank } from "./turns";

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
  expect(seen.join(" ")).toBe("urgent a | b c | ornament |");
  expect(outcomes.map(({ status }) => status).indexOf("rejected")).toBe(2);
});
