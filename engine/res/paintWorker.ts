/** The worker that paints. It imports nothing of the engine but the painter, and starts at once. */
import "../host/standIns";
import { inTurns, type Rank } from "../host/turns";
import { paintStrips, type Photo, type Share, type Strip } from "./strips";
import { readSvg } from "./svg/paintSvg";
import { newPen, type Pen } from "./svg/pen";

export interface Order {
  id: number;
  svg: string;
  width: number;
  height: number;
  rank: Rank;
  share: Share;
}

/** What the page sends: new orders, and the ids of those that it wants no more. */
export interface Batch {
  orders: Order[];
  withdrawn: number[];
}

/** A strip of a picture that was not withdrawn in time. After a failure no more of them come. */
export type Delivery = { id: number } & ({ strip: Strip<Photo> } | { hasFailed: true });

/**
 * WebKit uploads a bitmap from a worker without its alpha multiplied in: soft light becomes a glaring
 * disc. Bare pixels it uploads right.
 */
const TAKES_BITMAPS = !/AppleWebKit(?!.*Chrom)/.test(navigator.userAgent);

const open = new Set<number>();
let easel: Pen | undefined;

addEventListener("message", ({ data: { orders, withdrawn } }: MessageEvent<Batch>) => {
  for (const order of orders) {
    open.add(order.id);
    void inTurns(order.rank, deliver(order));
  }
  for (const id of withdrawn) open.delete(id);
});

/** One canvas serves every picture: a new one costs as much as a small picture to paint. */
function blankPen(width: number, height: number): Pen {
  easel ??= newPen(width, height);
  Object.assign(easel.canvas, { width, height });
  return easel;
}

/**
 * Each strip goes as soon as it is painted: the page sends it to the graphics card meanwhile, and the
 * next one gets its memory. Fresh memory would cost as much as the painting. Each is a turn of its own,
 * so that a window's icons need not wait for its backdrop.
 */
function* deliver({ id, svg, width, height, share }: Order): Generator<void> {
  if (!open.has(id)) return;
  try {
    for (const strip of paintStrips(width, height, readSvg(svg), blankPen, share)) {
      const pixels = photograph(strip.pixels as OffscreenCanvas);
      const transfer = ["data" in pixels ? pixels.data.buffer : pixels];
      postMessage({ id, strip: { ...strip, pixels } } satisfies Delivery, { transfer });
      if (!strip.isLast) yield;
      if (!open.has(id)) return;
    }
  } catch {
    postMessage({ id, hasFailed: true } satisfies Delivery);
  } finally {
    open.delete(id);
  }
}

function photograph(canvas: OffscreenCanvas): Photo {
  if (TAKES_BITMAPS) return canvas.transferToImageBitmap();
  return canvas.getContext("2d")!.getImageData(0, 0, canvas.width, canvas.height);
}
