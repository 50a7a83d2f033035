/*
 * Checks the rules that combat code leans on, largely as tables of input and expected result:
 * seeding and weighted draws, integer maths, reuse of pooled objects, the end of a frame, and the
 * helpers for time, paths, lists, rectangles and text. Comparing a generator's seed shows whether
 * a draw was spent.
 */
import { expect, test } from "vitest";
import { clock, NodeEvent, stage } from "../../../../../engine";
import { freshStart } from "../../../../../testing/bench";
import { Camps, CastType, Random, rollRoundTable, TACast, TEBuffEnd } from "../logic";
import { Arena } from "./Arena";
import { fractionCompare, intDivide, mulPercent } from "./determinate";
import { roll } from "./order";
import { calcTextSizeExact, makeFontName } from "./font";
import { G } from "./global";
import { Keys } from "./Keys";
import { Rect, rectContains, rectLeft, rectRight } from "./rect";
import { arrayEquals, formatTimeDiff, memo, Path } from "./utils";

test.each([
  [42, 42, 2027382],
  [0, 2147483646, 2147435376],
  [2147483647, 2147483646, 2147435376],
  [-1, 2147483645, 2147387105],
  [Number.MAX_SAFE_INTEGER, 2147483645, 2147387105],
  [0x80000002, 2147483646, 2147435376], // would come out as 0
])("the seed %d becomes %d and first draws %d", (given, seed, draw) => {
  const random = new Random(given);
  expect([random.seed, random.nextInt()]).toEqual([seed, draw]);
});

test.each([
  { weights: [0, 5, 5], draw: 20, index: 1, draws: 1 },
  { weights: [0, 5, 5], draw: 25, index: 2, draws: 1 },
  { weights: [], draw: 7, index: 0, draws: 1 },
  { weights: undefined, draw: 7, index: 0, draws: 0 },
])("the weights $weights and the draw $draw pick $index", ({ weights, draw, index, draws }) => {
  const random = { seed: 0, nextInt: () => (random.seed++, draw) };
  expect([rollRoundTable(random, weights), random.seed]).toEqual([index, draws]);
});

test("the maths cut toward zero, exactly also beyond 2^53, and certainty costs no draw", () => {
  // -7.5 is cut to -7, and -0.0001 must come out as 0, because `toEqual` tells -0 from 0.
  expect([mulPercent(-15, 5000), mulPercent(-1, 1), intDivide(7, 0)]).toEqual([-7, 0, 0]);
  // Times 9999 this passes 2^53, so `mulPercent` has to split off the whole ten thousands; BigInt
  // gives the exact result to compare with.
  const big = 4_503_599_627_379_999;
  expect(BigInt(mulPercent(big, 9999))).toBe((BigInt(big) * 9999n) / 10000n);
  expect([
    fractionCompare(1, 3, 2, 6),
    fractionCompare(2, 3, 1, 2),
    fractionCompare(5, 0, 1, 9),
  ]).toEqual([0, 1, -1]);
  const random = new Random(1);
  expect([roll(random, 0), roll(random, 10000), random.seed]).toEqual([false, true, 1]);
});

test("a record that the arena hands out again carries nothing of its last use", () => {
  const arena = new Arena();
  // The fields are dirtied on purpose: whatever `reset` and `init` both miss would show against
  // the new TACast below.
  const used = arena.struct(TACast, CastType.Combo, 1, 2, Camps.Red, 3, 4);
  Object.assign(used, { hasNext: true, cd: 3 });
  used.pushHitTarget(3);
  used.skillsCanCast.push(2);
  used.effects.push(new TEBuffEnd());
  arena.array().push(1);
  arena.clear();
  const args = [CastType.Normal, 5, 6, Camps.Blue, 7, 7] as const;
  expect(arena.struct(TACast, ...args)).toBe(used);
  expect([used, arena.array()]).toEqual([new TACast().init(...args), []]);
});

test("the frame's lists and key presses last until the frame ends", () => {
  freshStart();
  G.init();
  const list = G.frame.array();
  list.push(1);
  // The key is sent as "Z" but looked up as "z". The tick empties the same array in place and
  // forgets the press, while the key stays held until its key-up.
  stage.event(NodeEvent.KEY_DOWN, { key: "Z" });
  expect(G.keys.hasDownEvent(Keys.Z)).toBe(true);
  clock.tick();
  expect([list, G.keys.hasDownEvent(Keys.Z), G.keys.isDown(Keys.Z)]).toEqual([[], false, true]);
});

// A negative span counts as 0. 90000000 ms is one day of 86400000 and an hour of 3600000.
test.each([
  [-5, "0分0秒"],
  [2730000, "45分30秒"],
  [3600000, "1时0分"],
  [90000000, "1天1时"],
])("%d ms read %s", (ms, text) => {
  expect(formatTimeDiff(ms, ["天", "时", "分", "秒"])).toBe(text);
});

test.each([
  ["a/b/c.png", "a/b", "c", ".png"],
  ["c", "", "c", ""],
  ["/c.png", "", "c", ".png"],
])("the path %s", (url, dir, basename, ext) => {
  expect(new Path().init(url)).toMatchObject({ dir, basename, ext });
});

test("lists of different lengths differ, and memo keeps all results but empty ones", () => {
  expect(arrayEquals([1], [1, 2])).toBe(false);
  const asked: number[] = [];
  const lookUp = memo(
    new Map(),
    (n: number) => (asked.push(n), n > 0 ? 0 : undefined),
    (n) => n,
  );
  // The result 0 is falsy yet kept, so 1 is asked once; `undefined` is not kept, so -1 is asked
  // twice.
  for (const n of [1, 1, -1, -1]) lookUp(n);
  expect(asked).toEqual([1, -1, -1]);
});

test("the two parts of a rectangle share no point, and a text is as wide as its widest line", () => {
  const row = new Arena().struct(Rect, 10, 20, 100, 30);
  // The row spans 10 to 110, so the parts meet at x = 70, and that point belongs to the right one
  // alone.
  const parts = [rectLeft(row, 60), rectRight(row, 40)];
  expect(parts.map((part) => [part.centerX, rectContains(part, 70, 49)])).toEqual([
    [40, false],
    [90, true],
  ]);
  expect(calcTextSizeExact({ x: 0, y: 0 }, "ab\n回合", makeFontName("Arial", 28))).toEqual({
    x: 56,
    y: 56,
  });
});
