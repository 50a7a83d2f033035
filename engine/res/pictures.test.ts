// @ownModules: it counts what is held, and other files leave theirs behind.
import { beforeEach, expect, test, vi } from "vitest";
import {
  clock,
  component,
  faults,
  liveCounts,
  packages,
  resetCore,
  shape,
  stage,
  type DisplayNode,
  uiRoot,
} from "..";
import { startHeadless } from "../headless";
import {
  clip,
  type Drawing,
  image,
  isStandIn,
  loader,
  packagePictures,
  Picture,
  PictureEvent,
  resources,
  setPainter,
  type Still,
  whenDrawn,
} from ".";
import { Atlas } from "./atlas";
import { textures } from "./textures";

/**
 * With no `size` the whole box is the layout rectangle. Given as a painter's `picture`, it takes
 * the address for its key.
 */
const drawing = (key: string, width = 100, height = 50): Drawing => ({
  key,
  box: [0, 0, width, height],
  svg: () => "",
});
/**
 * One run lasts 3 × 100 = 300 ms.
 */
const film = { frames: ["a", "b", "c"].map((key) => ({ picture: drawing(key) })), intervalMs: 100 };

/** Where the node's sprite lies in the node. */
async function shownArea(node: DisplayNode): Promise<number[]> {
  // The tick comes first: `whenDrawn` waits only for what has been asked for by then.
  clock.tick();
  await whenDrawn();
  const { minX, minY, width, height } = node.container.getLocalBounds();
  // Adding 0 turns a rounded -0 into 0, which `toEqual` would otherwise tell apart.
  return [minX, minY, width, height].map((length) => Math.round(length) + 0);
}

/**
 * Lets a test decide when each picture arrives, and in what order. An address asked for twice
 * keeps only its later resolver.
 */
let arrivals: Map<string, (picture: Drawing | Promise<Drawing>) => void>;

// The painter's promises stay open until a test calls the resolver in `arrivals`, so a test that
// needs an answer without that sets a painter of its own.
beforeEach(() => {
  startHeadless();
  resetCore();
  resources.reset();
  arrivals = new Map();
  setPainter({
    picture: (url) => new Promise<Drawing>((resolve) => arrivals.set(url, resolve)),
    puppet: () => undefined,
  });
});

// The box overhangs its 100 by 50 layout by 4 left and right, 2 above and 10 below. Sliced, these
// stay as they are: 300 + 8 = 308 and 100 + 12 = 112. Unsliced, they grow with the scale of 3 by
// 2: -4 becomes -12, and 108 becomes 324.
test.each([
  {
    name: "a nine-slice keeps its overhang",
    slices: [20, 20, 20, 20] as const,
    area: [-4, -2, 308, 112],
  },
  { name: "a whole picture scales it", slices: undefined, area: [-12, -4, 324, 124] },
])("$name", async ({ slices, area }) => {
  const button = { ...drawing("button"), box: [-4, -2, 108, 62], size: [100, 50], slices } as const;
  expect(
    await shownArea(stage.addChild(image(button, { width: 300, height: 100 }).create())),
  ).toEqual(area);
});

// For 100 by 50 in 200 by 200 the scales are 2 and 4. "none" centres at (200 - 100) / 2 = 50 and
// (200 - 50) / 2 = 75; "inside" takes 2 and leaves 50 above. "cover" takes 4, so the picture is
// 400 wide from x = -100, and the clip cuts it back to 200.
test.each([
  { fill: "none", area: [50, 75, 100, 50] },
  { fill: "inside", area: [0, 50, 200, 100] },
  { fill: "stretch", area: [0, 0, 200, 200] },
  { fill: "cover", area: [0, 0, 200, 200] },
] as const)("a loader that fills $fill", async ({ fill, area }) => {
  const shown = stage.addChild(loader(drawing("wide"), { width: 200, height: 200, fill }).create());
  expect(await shownArea(shown)).toEqual(area);
});

test("one length given, an image keeps its proportions and is drawn once, at that size", async () => {
  const shown = stage.addChild(image(drawing("wide"), { height: 100 }).create());
  expect(await shownArea(shown)).toEqual([0, 0, 200, 100]);
  // A single texture, 200 wide, shows that none was made at the picture's own width of 100 before
  // the layout settled.
  expect(textures.all.map(({ texture }) => texture.frame.width)).toEqual([200]);
});

test("a soft picture has a quarter of the pixels each way, and covers the same", async () => {
  const shown = stage.addChild(new Picture({ ...drawing("glow", 400, 200), soft: true }));
  expect(await shownArea(shown)).toEqual([0, 0, 400, 200]);
  expect(textures.all.map(({ texture }) => texture.frame.width)).toEqual([100]);
});

// The rectangle is 100 wide and shown at 200, so all is doubled. The spark starts at (-50 + 50) ×
// 2 = 0 and ends at (40 + 50) × 2 = 180; its y of 0 gives 100. At pace 2 the two seconds of motion
// pass in one.
test("a movie moves its one picture within its rectangle, ends in time, and lets go", async () => {
  const spark = { name: "spark", picture: drawing("spark", 10, 10), x: 0, y: 0, z: 0 };
  const x = [
    [0, -50],
    [1, 40, "hold"],
  ] as const;
  const motion = { seconds: 2, tracks: { spark: { x } } };
  const movie = { box: [-50, -50, 100, 100], pieces: [spark], motion, pace: 2 } as const;
  const shown = stage.addChild(clip(movie, { width: 200 }).create());
  const done = vi.fn();
  shown.setPlaySettings(0, -1, 1, -1, done);
  expect(await shownArea(shown)).toEqual([0, 100, 20, 20]);
  clock.tick(1000);
  expect(await shownArea(shown)).toEqual([180, 100, 20, 20]);
  expect([done.mock.calls.length, textures.all.length]).toEqual([1, 1]);
  shown.source = "";
  resources.releaseUnused();
  expect([resources.memoryBytes, shown.container.children]).toEqual([0, []]);
});

test("a picture that arrives after the address changed, or after disposal, is dropped", async () => {
  const [cell, gone] = [loader("first.png").create(), loader("other.png").create()];
  cell.url = "second.png";
  gone.dispose();
  // The wanted picture arrives first, so a late one that was not dropped would replace it.
  for (const url of ["second.png", "first.png", "other.png"]) arrivals.get(url)!(drawing(url));
  await whenDrawn();
  expect([cell.content, resources.loadedList]).toMatchObject([
    { key: "second.png" },
    ["second.png"],
  ]);
  cell.url = "";
  expect([cell.content, cell.container.children]).toEqual([undefined, []]);
});

test("a picture that stays away raises the error and shows a stand-in, until there is a line again", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  setPainter({ picture: () => Promise.reject(new Error("offline")), puppet: () => undefined });
  const failed = vi.fn();
  const shown = stage.addChild(loader("lost.png").create()).on(PictureEvent.ERROR, null, failed);
  await whenDrawn();
  expect([failed.mock.calls.length, isStandIn(shown.content as Still)]).toEqual([1, true]);
  // This painter answers at once rather than with a promise, so the content can be checked right
  // after `fetchLost`, with no wait.
  setPainter({ picture: drawing, puppet: () => undefined });
  resources.fetchLost();
  expect(shown.content).toMatchObject({ key: "lost.png" });
});

test("a backdrop stays until the next one is there, a picture in a cell does not", async () => {
  setPainter({ picture: async (url) => drawing(url), puppet: () => undefined });
  // Both are as wide as the root and cover, but only the first reaches half its height, which the
  // `source` setter asks of a backdrop.
  const places = [2160, 290].map((height) =>
    uiRoot.addChild(loader("day", { width: 1080, height, fill: "cover" }).create()),
  );
  const areShown = () => places.map(({ container }) => container.getLocalBounds().width > 0);
  await whenDrawn();
  for (const place of places) await shownArea(place);
  expect(areShown()).toEqual([true, true]);
  for (const place of places) place.url = "night";
  // Read before the new picture can arrive: the backdrop still shows the old one, the cell is
  // already empty. An empty address clears both.
  expect(areShown()).toEqual([true, false]);
  places[0].url = "";
  expect(areShown()).toEqual([false, false]);
});

test("a release spares what is shown, with every frame of a clip, and frees the rest", async () => {
  // Counted before any node exists, so the last check finds just the listeners that these nodes
  // would leave behind.
  const listeners = liveCounts().listeners;
  const nodes = [new Picture(drawing("same")), new Picture(drawing("same")), clip(film).create()];
  await shownArea(stage.addChild(nodes[2]));
  // The other node with the key "same" still holds the shared texture, so the release must keep
  // it.
  nodes[0].destroy();
  resources.releaseUnused();
  expect(textures.all.map(({ picture }) => picture.key).sort()).toEqual(["a", "b", "c", "same"]);
  for (const node of nodes) node.destroy();
  resources.releaseUnused();
  expect([resources.memoryBytes, liveCounts().listeners]).toEqual([0, listeners]);
});

test("a page that falls empty gives its memory back, but an older batch can still bind it", () => {
  const pages = new Atlas();
  const slot = pages.take(20, 20);
  pages.free(slot);
  // The freed page leaves the atlas, hence 0 bytes there. `retire` shrinks it to 1 by 1, which is
  // 4 bytes, without destroying it.
  expect([pages.bytes, slot.page.bytes, slot.page.destroyed]).toEqual([0, 4, false]);
});

test("a loader shows the components and pictures of a package, which it loads if need be", async () => {
  packages.addSources({
    Late: async () => {
      // Puts the declarations off, so that both loaders are made before the package has anything
      // to show.
      await undefined;
      component("Late", "Badge", { m_ground: shape("#fff", { width: 40, height: 40 }) });
      packagePictures("Late", (item) => drawing(item));
    },
  });
  const [badge, star] = ["Badge", "star"].map((item) =>
    loader(`ui://Late/${item}`, { width: 80, height: 80 }).create(),
  );
  await whenDrawn();
  // The badge is sized during layout, after its package has come: 40 wide in 80, it is scaled by
  // 2.
  clock.tick();
  expect([badge.component?.actualWidth, star.content]).toMatchObject([80, { key: "star" }]);
});

// Two runs of the film take 2 × 300 = 600 ms; a still or nothing counts as 600 ms a run. The rest
// frame asked for is 1, but a single picture has only frame 0.
test.each([
  { name: "frames", source: film, ms: 600, rest: 1 },
  { name: "a single picture", source: drawing("still"), ms: 1200, rest: 0 },
  { name: "nothing", source: "", ms: 1200, rest: 1 },
])("two runs of $name end once, also while hidden, on the rest frame", ({ source, ms, rest }) => {
  const done = vi.fn();
  const movie = clip(source, { visible: false }).create();
  movie.setPlaySettings(0, -1, 2, 1, done);
  clock.tick(ms - 20);
  expect(done).not.toHaveBeenCalled();
  // Goes far past the end, so a callback that came twice would be counted.
  clock.tick(1000);
  expect([done.mock.calls.length, movie.frame]).toEqual([1, rest]);
});

test("a run of a package's clip ends when its loader is emptied", () => {
  packages.add("Test", "Spark", clip(film));
  const done = vi.fn();
  const movie = loader("ui://Test/Spark").create();
  // The loader hands the run to the package's clip. Emptying the loader empties that clip before
  // disposing of it, and this calls `done`.
  movie.setPlaySettings(0, -1, 1, -1, done);
  expect(movie.width).toBe(100);
  movie.url = "";
  expect([done.mock.calls.length, movie.width]).toEqual([1, 0]);
});

test("a picture that cannot get a texture holds up no other", async () => {
  const report = vi.spyOn(faults, "report").mockImplementation(() => {});
  // NaN is not above zero, so `Atlas.take` refuses such a width with a RangeError instead of
  // making a page.
  stage.addChild(new Picture(drawing("broken", NaN)));
  await whenDrawn();
  expect(await shownArea(stage.addChild(new Picture(drawing("next"))))).toEqual([0, 0, 100, 50]);
  expect(report).toHaveBeenCalledOnce();
  report.mockRestore();
});

test("a run waits for its clip to load, and ends when the clip is replaced", async () => {
  const done = vi.fn();
  const movie = loader("slow.png").create();
  movie.setPlaySettings(0, -1, 1, -1, done);
  clock.tick(5000);
  expect(done).not.toHaveBeenCalled();
  movie.url = "";
  expect(done).toHaveBeenCalledOnce();
  // Answers the open load at last, when its address is no longer wanted.
  arrivals.get("slow.png")!(drawing("slow"));
});
