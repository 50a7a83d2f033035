import { createCanvas, Path2D } from "@napi-rs/canvas";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { inTurn } from "../host/turns";
import type { Batch, Delivery } from "./paintWorker";
import type { Share, Strip } from "./strips";
import { Studio } from "./studio";
import type { Pen } from "./svg/pen";

/**
 * It answers nothing: the batches pile up to be read, and both the worker's deliveries and its
 * death are events that a test dispatches.
 */
class SilentWorker extends EventTarget {
  batches: Batch[] = [];
  postMessage(batch: Batch): void {
    this.batches.push(batch);
  }
  terminate(): void {}
}

/**
 * The viewBox stays 10 units wide whatever the side, so RED covers a picture of any size: at a
 * side of 800 a unit takes 80 pixels.
 */
const wish = (drawing: string, side = 10) => ({
  svg: `<svg viewBox="0 0 10 10">${drawing}</svg>`,
  width: side,
  height: side,
  rank: "next" as const,
  share: [0, 1] as Share,
});
const RED = '<rect width="10" height="10" fill="#f00"/>';
const always = new AbortController().signal;

/** Has it painted, and gives the strips that have come by its end. */
async function paint(studio: Studio, picture: ReturnType<typeof wish>, signal = always) {
  const strips: Strip[] = [];
  await studio.paint(picture, signal, (strip) => strips.push(strip));
  return strips;
}

const pixelOf = ({ pixels }: Strip, x: number, y: number): number[] => [
  ...((pixels as HTMLCanvasElement).getContext("2d") as Pen).getImageData(x, y, 1, 1).data,
];

beforeEach(() => {
  vi.stubGlobal("document", { createElement: () => createCanvas(1, 1) });
  vi.stubGlobal("Path2D", Path2D);
});
afterEach(() => void vi.unstubAllGlobals());

test("without a worker a picture is painted here, with its border, in strips of at most half a MiB", async () => {
  const strips = await paint(new Studio(), wish(RED, 800));
  // With its border the picture is 802 wide, and 2 ** 17 / 802 leaves 163 whole rows. Four such
  // strips reach row 652, and the last has the remaining 150.
  expect(strips.map(({ y, pixels }) => [y, pixels.width, pixels.height])).toEqual([
    [0, 802, 163],
    [163, 802, 163],
    [326, 802, 163],
    [489, 802, 163],
    [652, 802, 150],
  ]);
  // Both corners lie in the border, so they are red only if the edge pixels were repeated there.
  // The first strip is read after the last was painted, so each needs a canvas of its own.
  expect([pixelOf(strips[0], 0, 0), pixelOf(strips[4], 801, 149)]).toEqual([
    [255, 0, 0, 255],
    [255, 0, 0, 255],
  ]);
});

test("two painters have all strips of a picture between them, and each tells its last", async () => {
  const paintShare = (at: number) => paint(new Studio(), { ...wish(RED, 800), share: [at, 2] });
  const shares = await Promise.all([paintShare(0), paintShare(1)]);
  expect(shares.map((strips) => strips.map(({ y, isLast }) => [y, isLast]))).toEqual([
    [
      [0, false],
      [326, false],
      [652, true],
    ],
    [
      [163, false],
      [489, true],
    ],
  ]);
});

test("orders go in one batch; when the worker dies, those still wanted are painted here", async () => {
  vi.spyOn(console, "warn").mockImplementationOnce(() => {});
  const worker = new SilentWorker();
  const studio = new Studio(() => worker as unknown as Worker);
  const dropped = new AbortController();
  const paintings = [paint(studio, wish(RED)), paint(studio, wish(RED), dropped.signal)];
  // This lets the microtask with the batch run. The withdrawal below then has to go in a second
  // message.
  await undefined;
  dropped.abort();
  await undefined;
  expect(worker.batches).toMatchObject([{ orders: [{ id: 1 }, { id: 2 }] }, { withdrawn: [2] }]);
  worker.dispatchEvent(new Event("error"));
  paintings.push(paint(studio, wish(RED)));
  // The first is painted anew after the worker's death, the second ended without a strip when it
  // was dropped, and the third found no worker left.
  expect((await Promise.all(paintings)).map((strips) => strips.length)).toEqual([1, 0, 1]);
});

test("a worker's strips are taken one by one; those that nobody wants any more give their memory back", async () => {
  const worker = new SilentWorker();
  const studio = new Studio(() => worker as unknown as Worker);
  const left = new AbortController();
  const taken: number[] = [];
  const ended = vi.fn<() => void>();
  void studio.paint(wish(RED), always, ({ y }) => taken.push(y)).then(ended);
  void studio.paint(wish(RED), left.signal, ({ y }) => taken.push(y));
  const deliver = (id: number, y: number, isLast: boolean) => {
    const pixels = { close: vi.fn<() => void>() };
    const strip = { y, isLast, pixels };
    // Listeners run before dispatchEvent returns, so the strip is already taken or discarded when
    // the caller gets its close.
    worker.dispatchEvent(Object.assign(new Event("message"), { data: { id, strip } }));
    return pixels.close;
  };
  deliver(1, 0, false);
  deliver(2, 1, false);
  left.abort();
  await undefined;
  expect([taken, ended.mock.calls.length]).toEqual([[0, 1], 0]);
  expect(deliver(2, 5, true)).toHaveBeenCalledOnce();
  expect(deliver(1, 6, true)).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(ended).toHaveBeenCalledOnce(), 300_000);
  expect([taken, studio.load]).toEqual([[0, 1, 6], 0]);
});

test.each([
  ['<line x1="0" x2="5"/>', "no <line>"],
  ['<path d="M0 0H5" filter="url(#blur)"/>', 'no "filter" on <path>'],
  ['<circle r="NaN"/>', 'r="NaN"'],
  ['<rect width="5" height="5" fill="url(#lost)"/>', "nothing stands behind url(#lost)"],
  ['<g transform="spin(3)"/>', 'no transform "spin"'],
  [`<g>${RED}`, "closes what is not open"],
])("%s is refused", async (drawing, reason) => {
  await expect(paint(new Studio(), wish(drawing))).rejects.toThrow(reason);
});

test("the worker paints an icon between a backdrop's strips, and no further strip of what is withdrawn", async () => {
  const delivered: number[] = [];
  let receive: (message: { data: Batch }) => void = () => {};
  vi.stubGlobal("navigator", { userAgent: "AppleWebKit" }); // it sends bare pixels
  vi.stubGlobal("addEventListener", (_type: string, listen: typeof receive) => (receive = listen));
  vi.stubGlobal("postMessage", ({ id }: Delivery) => {
    delivered.push(id);
    if (delivered.length === 4) receive({ data: { orders: [], withdrawn: [1] } });
  });
  // The module registers its listener while it loads, so the stubs above have to come first.
  await import("./paintWorker");
  const order = (id: number, side: number) => ({ id, ...wish(RED, side) });
  receive({ data: { orders: [order(1, 800), order(2, 10)], withdrawn: [] } });
  await inTurn("last", () => {});
  // The fourth delivery is the third of the backdrop's five strips, and withdraws it from within:
  // the other two must not come.
  expect(delivered).toEqual([1, 2, 1, 1]);
});
