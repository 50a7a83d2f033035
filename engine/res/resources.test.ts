// @ownModules: it counts what is held, and other files leave theirs behind.
import { beforeEach, expect, test, vi } from "vitest";
import { http, line } from "../host";
import { Atlas, atlas, type Slot } from "./atlas";
import { manifest, resources, whenDrawn } from ".";
import { Chance } from "../core";

let asked: string[];
/**
 * How many of the next requests fail. The transport counts it down, so with 2 the first two fail
 * and the third and later ones succeed.
 */
let failures: number;
/**
 * Whether a failure counts as a lost answer, which is retried after a pause, or as a refusal,
 * which is retried at once.
 */
let isLost: boolean;

beforeEach(() => {
  resources.reset();
  manifest.set({});
  vi.spyOn(console, "warn").mockImplementation(() => {});
  asked = [];
  failures = 0;
  isLost = false;
  http.transport = async ({ url }) => {
    asked.push(url);
    return failures-- <= 0 ? { ok: true, text: '{"rows":3}' } : { ok: false, text: "", isLost };
  };
});

test("two loads of one address are one request, with the manifest's version", async () => {
  manifest.set({ "a.json": 7 });
  // The second call finds the resource still loading and joins its askers instead of sending a
  // request. An address with its own query is a separate entry and is asked for as it stands.
  const results = await Promise.all([resources.fetch("a.json"), resources.fetch(["a.json"])]);
  await resources.fetch("a.json?v=mine");
  expect([results, asked]).toEqual([
    [true, true],
    ["a.json?v=7", "a.json?v=mine"],
  ]);
  expect(resources.get("a.json")).toEqual({ rows: 3 });
});

// With 6 retries a refused file gets 7 tries. A lost one ends sooner: four pauses add up to 7500
// ms, and the fifth loss brings no further pause, so it fails with 2 retries left.
test.each([
  { how: "refused", fails: 6, ok: true, tries: 7, waitedMs: 0 },
  { how: "refused", fails: 7, ok: false, tries: 7, waitedMs: 0 },
  { how: "lost", fails: 4, ok: true, tries: 5, waitedMs: 7500 },
  { how: "lost", fails: 5, ok: false, tries: 5, waitedMs: 7500 },
])("a file that is $how $fails times: the batch completes with $ok", async (row) => {
  failures = row.fails;
  isLost = row.how === "lost";
  // The pauses resolve at once, and the calls of the row before are cleared, or they would add to
  // this row's sum.
  const pause = vi.spyOn(line, "pause").mockResolvedValue().mockClear();
  expect(await resources.fetch(["a.json", "drawn.png"])).toBe(row.ok);
  expect([asked.length, resources.get("a.json") !== undefined]).toEqual([row.tries, row.ok]);
  expect(pause.mock.calls.reduce((sum, [ms]) => sum + ms, 0)).toBe(row.waitedMs);
  // A failed resource is forgotten, so this sends a new request, and the failures are used up by
  // then.
  expect(await resources.fetch("a.json")).toBe(true);
});

test("a cancelled load delivers nothing and leaves nothing", async () => {
  const done = vi.fn();
  resources.load("a.json", done);
  resources.cancel("a.json");
  await whenDrawn();
  expect([done.mock.calls, resources.get("a.json")]).toEqual([[], undefined]);
});

test("the type comes from the call, else from the ending", async () => {
  await resources.fetch([
    "hero.sk",
    { url: "coin", type: "picture" },
    { url: "e.json", type: "atlas" },
  ]);
  expect(resources.get("hero")).toHaveProperty("animations");
  expect(resources.get("coin.png")).toHaveProperty("box");
  expect(resources.get("e.json")).toHaveProperty("frames.length", 4);
  // The manifest is empty, so even the atlas is drawn and nothing is requested.
  expect(asked).toEqual([]);
});

test("a drawn figure gives way to the file that a later manifest lists", async () => {
  await resources.fetch(["hero", "dog"]);
  // The answer repeats its address, to show which file was read; the reader needs `views` to go
  // through.
  http.transport = async ({ url }) => ({ ok: true, text: JSON.stringify({ url, views: {} }) });
  const dog = resources.get("dog");
  manifest.set({ "hero.sk": 2 });
  await resources.fetch(["hero", "dog"]);
  // The drawn hero has no version and the manifest now says 2, so it is loaded again. The dog's
  // version is still undefined, so the same object stays.
  expect(resources.get("hero")).toHaveProperty("url", "hero.sk?v=2");
  expect(resources.get("dog")).toBe(dog);
});

test("slots of an atlas never overlap, and its pages go with their last slot", () => {
  const chance = new Chance().seed(3);
  const slots: Slot[] = [];
  for (let i = 0; i < 1500; i++) {
    slots.push(atlas.take(chance.int(1, 500), chance.int(1, 400)));
    // Two of three rounds free a random slot, which leaves 500 of the 1500 among gaps of many
    // sizes.
    if (i % 3) atlas.free(slots.splice(chance.int(0, slots.length - 1), 1)[0]);
  }
  // Strict comparisons let slots touch at their edges.
  const meet = (a: Slot, b: Slot) =>
    a !== b &&
    a.page === b.page &&
    a.x < b.x + b.width &&
    b.x < a.x + a.width &&
    a.y < b.y + b.height &&
    b.y < a.y + a.height;
  const sticksOut = (s: Slot) => s.x + s.width > s.page.width || s.y + s.height > s.page.height;
  const misplaced = () => slots.filter((a) => sticksOut(a) || slots.some((b) => meet(a, b)));
  const share = () =>
    slots.reduce((sum, { width, height }) => sum + width * height * 4, 0) / atlas.bytes;
  expect(misplaced()).toEqual([]);
  expect(share()).toBeGreaterThan(0.55);

  // Most screens have gone: what is left of them moves together.
  for (const slot of slots.splice(0, slots.length * 0.7)) atlas.free(slot);
  // The 150 slots left still keep their pages alive, so the share falls until they are compacted.
  expect(share()).toBeLessThan(0.4);
  const places = slots.map(({ page }) => page);
  const told = new Set<Slot>();
  for (const slot of slots) slot.moved = () => told.add(slot);
  atlas.compact();
  expect(misplaced()).toEqual([]);
  expect(share()).toBeGreaterThan(0.55);
  // Exactly those slots whose page changed are told.
  expect(told).toEqual(new Set(slots.filter(({ page }, at) => page !== places[at])));
  for (const slot of slots) atlas.free(slot);
  expect(atlas.bytes).toBe(0);
});

test.each([4, 15, 53])("what many screens leave behind fills its pages again (%i)", (seed) => {
  const chance = new Chance().seed(seed);
  const pages = new Atlas();
  const size = () => chance.int(20, 400);
  const slots = Array.from({ length: 1200 }, () => pages.take(size(), size()));
  // About three in ten stay. For the others `free` runs inside the condition, and its empty answer
  // drops them from the list.
  const left = slots.filter((slot) => chance.int(1, 10) <= 3 || pages.free(slot));
  pages.compact();
  const bytes = left.reduce((sum, { width, height }) => sum + width * height * 4, 0);
  expect(bytes / pages.bytes).toBeGreaterThan(0.7);
});
