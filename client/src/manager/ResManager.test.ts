// @ownModules: it counts what is held, and other files leave theirs behind.
import { beforeEach, expect, test, vi } from "vitest";
import {
  clock,
  loader,
  packages,
  Picture,
  pretendDevice,
  resources,
  setPainter,
  stage,
  whenDrawn,
} from "../../../engine";
import { loadTables } from "../../../tables";
import { freshStart, play } from "../../../testing/bench";
import { zvCfg } from "../../cfg/zvCfg";
import { ResManager } from "./ResManager";

const MIB = 1024 * 1024;

beforeEach(() => {
  freshStart();
  // The limit is a static field, so a value set by one test would otherwise still hold in the
  // next.
  ResManager._limitMemerySize = 512 * MIB;
});

/** A picture that was shown and is not any more. */
async function leaveBehind(source: Picture["source"]): Promise<void> {
  // Waiting for the draw gives the picture its texture. Destroying it afterwards leaves that
  // texture in memory without a user, which makes it one that `releaseUnused` may free.
  const picture = new Picture(source);
  await whenDrawn();
  picture.destroy();
}

// When both are named "Effect" the tooltips are equal too, so only the address in
// `marks.requestedIcon`, which includes the package, tells the requests apart.
test.each([
  { first: "a", second: "b" },
  { first: "Effect", second: "Effect" },
])(
  "of $first and then $second, the later request shows though its package comes first",
  async ({ first, second }) => {
    const log = vi
      .spyOn(console, "log")
      .mockImplementation(() => {})
      .mockClear();
    // The source puts its `resolve` in here when it is asked, so the slow package stays on its way
    // until the test calls this.
    let arrive = () => {};
    packages.addSources({
      [`Slow${first}`]: () => new Promise<void>((resolve) => (arrive = resolve)),
    });
    const icon = stage.addChild(loader().create());
    ResManager.getFguiRes(icon, `Slow${first}`, first);
    ResManager.getFguiRes(icon, "Quick", second);
    await play();
    arrive();
    await play();
    expect([icon.url, log.mock.calls]).toEqual([
      `ui://Quick/${second}`,
      [[`异步加载图片id不一致已忽略id=${first}`]],
    ]);
  },
);

// The second loader is disposed of before time moves on, and `_loadPath` returns without the
// callback for a disposed object. The first is still playing after 300 ms and has ended by 700.
test("an effect plays once in its loader, hides it and calls back; a disposed one does not", async () => {
  const [shown, gone] = [loader("", { visible: false }).create(), loader().create()];
  const ended: string[] = [];
  ResManager.getResAndPlayGloader(shown, "VQEffectBossBoom", "Effect", () => ended.push("shown"));
  ResManager.getResAndPlayGloader(gone, "VQEffectBossBoom", "Effect", () => ended.push("gone"));
  stage.addChild(shown);
  gone.dispose();
  await play(300);
  expect([shown.visible, ended]).toEqual([true, []]);
  await play(400);
  expect([shown.visible, ended]).toEqual([false, ["shown"]]);
});

// No type counts as `Whole`, which drops the picture with its texture. 1 drops the texture alone,
// and 3 matches neither, so both stay.
test.each([
  { type: undefined, isLoaded: false, hasTexture: false },
  { type: 1, isLoaded: true, hasTexture: false },
  { type: 3, isLoaded: true, hasTexture: true },
])("clear with type $type", async ({ type, isLoaded, hasTexture }) => {
  await leaveBehind("a.png");
  ResManager.clear("a.png", type);
  expect([!!ResManager.getRes("a.png"), resources.memoryBytes > 0]).toEqual([isLoaded, hasTexture]);
});

// The large pictures together take more than 65 MiB but less than 512, so the sweep frees them and
// the limit does not. The small ones reach 4 MiB but not more than 65, so there it is the other
// way round.
test.each([
  { closeAstc: true, limit: 512, side: 4000, ms: 300_000, isFreed: false },
  { closeAstc: true, limit: 4, side: 100, ms: 10_000, isFreed: true },
  { closeAstc: false, limit: 4, side: 100, ms: 300_000, isFreed: false },
  { closeAstc: false, limit: 512, side: 4000, ms: 300_000, isFreed: true },
])("closeAstc $closeAstc, limit $limit MiB, pictures of $side: freed $isFreed", async (row) => {
  zvCfg.closeAstc = row.closeAstc;
  ResManager._limitMemerySize = row.limit * MIB;
  // `init` reads `closeAstc` once to choose its timer, so the setting has to come first.
  ResManager.init();
  for (const key of "ab")
    await leaveBehind({ key, box: [0, 0, row.side, row.side], svg: () => "" });
  // One millisecond short of the period nothing may have been freed yet.
  clock.step(row.ms - 1);
  expect(resources.memoryBytes).toBeGreaterThan(0);
  clock.step(1);
  expect(resources.memoryBytes === 0).toBe(row.isFreed);
});

test.each([
  { screenHeight: 812, limit: 512 * MIB },
  { screenHeight: 667, limit: 838_860_800 },
])("an iPhone of 375 x $screenHeight has a limit of $limit", ({ screenHeight, limit }) => {
  pretendDevice({ onIOS: true, screenWidth: 375, screenHeight });
  ResManager.checkIsInLimitMemery();
  expect(ResManager._limitMemerySize).toBe(limit);
});

test("a skeleton that cannot be loaded gives nothing", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const before = setPainter({
    picture: () => undefined,
    puppet: () => Promise.reject(new Error()),
  });
  expect(await ResManager.loadSpine("hero")).toBeUndefined();
  // With the former painter back, the same address loads, so a failure does not stick to it.
  setPainter(before);
  expect(await ResManager.loadSpine("hero")).toHaveProperty("url", "hero");
});

test("a label takes the colour of its grade and keeps its text", () => {
  loadTables();
  const label = { color: "", text: "铁剑" };
  ResManager.setLabWithQuality(label, 302);
  expect(label).toEqual({ color: "#8FD2FF", text: "铁剑" });
});
