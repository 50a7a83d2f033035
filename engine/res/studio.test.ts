import { createCanvas, Path2D } from "@napi-rs/canvas";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { Batch } from "./paintWorker";
import type { Strip } from "./strips";
import { Studio } from "./studio";
import type { Pen } from "./svg/pen";

class SilentWorker extends EventTarget {
  batches: Batch[] = [];
  postMessage(batch: Batch): void {
    this.batches.push(batch);
  }
  terminate(): void {}
}

const wish = (drawing: string, side = 10) => ({
  svg: `<svg viewBox="0 0 10 10">${drawing}</svg>`,
  width: side,
  height: side,
  rank: "next" as const,
});
const RED = '<rect width="10" height="10" fill="#f00"/>';
const always = new AbortController().signal;

const pixelOf = ({ pixels }: Strip, x: number, y: number): number[] => [
  ...((pixels as HTMLCanvasElement).getContext("2d") as Pen).getImageData(x, y, 1, 1).data,
];

beforeEach(() => {
  vi.stubGlobal("document", { createElement: () => createCanvas(1, 1) });
  vi.stubGlobal("Path2D", Path2D);
});
afterEach(() => void vi.unstubAllGlobals());

test("without a worker a picture is painted here, with its border, in strips of at most half a MiB", async () => {
  const strips = await new Studio().paint(wish(RED, 800), always);
  expect(strips.map(({ y, pixels }) => [y, pixels.width, pixels.height])).toEqual([
    [0, 802, 163],
    [163, 802, 163],
    [326, 802, 163],
    [489, 802, 163],
    [652, 802, 150],
  ]);
  expect([pixelOf(strips[0], 0, 0), pixelOf(strips[4], 801, 149)]).toEqual([
    [255, 0, 0, 255],
    [255, 0, 0, 255],
  ]);
});

test("orders go in one batch; when the worker dies, those still wanted are painted here", async () => {
  vi.spyOn(console, "warn").mockImplementationOnce(() => {});
  const worker = new SilentWorker();
  const studio = new Studio(() => worker as unknown as Worker);
  const dropped = new AbortController();
  const paintings = [studio.paint(wish(RED), always), studio.paint(wish(RED), dropped.signal)];
  await undefined;
  dropped.abort();
  await undefined;
  expect(worker.batches).toMatchObject([{ orders: [{ id: 1 }, { id: 2 }] }, { withdrawn: [2] }]);
  worker.dispatchEvent(new Event("error"));
  paintings.push(studio.paint(wish(RED), always));
  expect((await Promise.all(paintings)).map((strips) => strips.length)).toEqual([1, 0, 1]);
});

test.each([
  ['<line x1="0" x2="5"/>', "no <line>"],
  ['<path d="M0 0H5" filter="url(#blur)"/>', 'no "filter" on <path>'],
  ['<circle r="NaN"/>', 'r="NaN"'],
  ['<rect width="5" height="5" fill="url(#lost)"/>', "nothing stands behind url(#lost)"],
  ['<g transform="spin(3)"/>', 'no transform "spin"'],
  [`<g>${RED}`, "closes what is not open"],
])("%s is refused", async (drawing, reason) => {
  await expect(new Studio().paint(wish(drawing), always)).rejects.toThrow(reason);
});
