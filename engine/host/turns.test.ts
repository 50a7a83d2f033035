import { expect, test, vi } from "vitest";
import { hurry, inTurn, isHurried, type Rank } from "./turns";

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

test("frames make room for what is in turn, but only while somebody waits for a screen", async () => {
  const hurriesWithWork = async () => {
    const done = inTurn("next", () => {});
    const answer = isHurried();
    await done;
    return answer;
  };
  expect(await hurriesWithWork()).toBe(false);
  let arrive = () => {};
  hurry(new Promise<void>((resolve) => (arrive = resolve)));
  expect(isHurried()).toBe(false);
  expect(await hurriesWithWork()).toBe(true);
  arrive();
  await inTurn("last", () => {});
  expect(await hurriesWithWork()).toBe(false);
});
