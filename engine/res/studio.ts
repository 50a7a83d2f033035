import { inTurn } from "../host/turns";
import type { Batch, Delivery, Order } from "./paintWorker";
import { paintStrips, type Strip } from "./strips";
import { readSvg } from "./svg/paintSvg";
import { discard } from "./svg/pen";

/** Reading the text of a small picture costs as much as so many pixels. */
const ORDER_PIXELS = 2 ** 14;

type Wish = Omit<Order, "id">;

/** Gets the strips of a picture one by one. After a failure they begin anew. */
export type Taker = (strip: Strip) => void;

interface Waiting {
  wish: Wish;
  signal: AbortSignal;
  take: Taker;
  resolve(end?: Promise<void>): void;
}

/** Has SVG painted in the worker; on the page where there is none, and from its death on. */
export class Studio {
  private worker: Worker | undefined;
  private readonly waiting = new Map<number, Waiting>();
  private batch: Batch | undefined;
  private lastId = 0;
  private _load = 0;

  constructor(hire: () => Worker | undefined = startWorker) {
    try {
      this.worker = hire();
    } catch (error) {
      console.warn(`Pictures are painted on the page: ${String(error)}`);
    }
    this.worker?.addEventListener("message", ({ data }) => this.receive(data));
    this.worker?.addEventListener("error", () => this.dismiss());
    this.worker?.addEventListener("messageerror", () => this.dismiss());
  }

  /** What it still has to paint, about as the time that this takes. */
  get load(): number {
    return this._load;
  }

  /** Ends with the last strip, or when the order is withdrawn. Rejects for SVG that the painter does not know. */
  paint(wish: Wish, signal: AbortSignal, take: Taker): Promise<void> {
    if (!this.worker) return paintHere(wish, signal, take);
    const id = ++this.lastId;
    this.nextBatch().orders.push({ id, ...wish });
    this._load += costOf(wish);
    return new Promise((resolve) => {
      this.waiting.set(id, { wish, signal, take, resolve });
      signal.addEventListener("abort", () => {
        if (this.strike(id)) this.nextBatch().withdrawn.push(id);
        resolve();
      });
    });
  }

  /** All that one turn has to say goes in one message. */
  private nextBatch(): Batch {
    if (!this.batch) {
      queueMicrotask(() => {
        this.worker?.postMessage(this.batch);
        this.batch = undefined;
      });
    }
    return (this.batch ??= { orders: [], withdrawn: [] });
  }

  private receive(delivery: Delivery): void {
    const { id } = delivery;
    const waiting = this.waiting.get(id);
    if ("hasFailed" in delivery) {
      this.strike(id);
      // The fault may be the worker's own, as when its canvas has no 2D pen: the page has a try.
      if (waiting) paintInstead(waiting);
    } else if (waiting) {
      waiting.take(delivery.strip);
      if (!delivery.strip.isLast) return;
      this.strike(id);
      waiting.resolve();
    } else discard(delivery.strip.pixels);
  }

  private dismiss(): void {
    console.warn("Pictures are painted on the page: the worker has died");
    this.worker?.terminate();
    this.worker = undefined;
    for (const waiting of this.waiting.values()) paintInstead(waiting);
    this.waiting.clear();
    this._load = 0;
  }

  private strike(id: number): Waiting | undefined {
    const waiting = this.waiting.get(id);
    if (waiting) this._load -= costOf(waiting.wish);
    this.waiting.delete(id);
    return waiting;
  }
}

const costOf = ({ width, height, share }: Wish): number =>
  ORDER_PIXELS + (width * height) / share[1];

function startWorker(): Worker | undefined {
  if (typeof OffscreenCanvas === "undefined") return undefined;
  return new Worker(new URL("./paintWorker.ts", import.meta.url), { type: "module" });
}

const paintInstead = ({ wish, signal, take, resolve }: Waiting): void =>
  resolve(paintHere(wish, signal, take));

function paintHere(
  { svg, width, height, rank, share }: Wish,
  signal: AbortSignal,
  take: Taker,
): Promise<void> {
  return inTurn(rank, () => {
    if (signal.aborted) return;
    const strips = paintStrips(width, height, readSvg(svg), undefined, share);
    for (const strip of strips) take(strip);
  });
}
