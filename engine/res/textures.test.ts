/*
 * Checks that a `SharedTexture` whose art fails to rasterise first counts as drawn with a blank,
 * then paints the real picture by itself once the retry timer fires.
 */
import { afterEach, expect, test, vi } from "vitest";
import type { Still } from "./drawing";
import { rasterise } from "./raster";
import { SharedTexture } from "./textures";

vi.mock("./raster", () => ({ canRasterise: () => true, rasterise: vi.fn() }));

afterEach(() => vi.useRealTimers());

test("a picture whose art had no line is drawn when there is one again", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  vi.spyOn(console, "error").mockImplementation(() => {});
  let isLineUp = false;
  const painted: string[] = [];
  vi.mocked(rasterise).mockImplementation(async ({ key }) => {
    if (key && !isLineUp) throw new Error("no line");
    painted.push(key);
  });
  const picture: Still = { key: "hat", box: [0, 0, 10, 10], svg: () => "" };
  const texture = new SharedTexture(picture, 1);
  await texture.whenPainted();
  expect([texture.isDrawn, painted]).toEqual([true, [""]]);
  isLineUp = true;
  // As long as RETRY_MS, so the retry comes due; the async form also lets the promises it starts
  // settle.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(painted).toEqual(["", "hat"]);
  texture.destroy();
});
