import { callGuarded, type Listener, type Owner } from "./callbacks";
import { clock, TIME_SLACK_MS } from "./clock";

type Args = readonly unknown[] | null;

interface Call {
  readonly owner: object | null;
  readonly handler: Listener;
  readonly args: Args | undefined;
}

interface Timed extends Call {
  readonly countsFrames: boolean;
  readonly repeats: boolean;
  readonly interval: number;
  due: number;
}

/** Pending calls in the order of their arming, one for each pair of owner and handler. */
class Schedule<T extends Call> {
  readonly calls = new Set<T>();
  private readonly byOwner = new Map<object | null, Map<Listener, T>>();

  put(call: T): void {
    this.remove(call.owner, call.handler);
    const owned = this.byOwner.get(call.owner) ?? new Map<Listener, T>();
    this.byOwner.set(call.owner, owned.set(call.handler, call));
    this.calls.add(call);
  }

  has(owner: object | null, handler: Listener): boolean {
    return this.byOwner.get(owner)?.has(handler) ?? false;
  }

  count(owner?: object): number {
    return owner ? (this.byOwner.get(owner)?.size ?? 0) : this.calls.size;
  }

  remove(owner: object | null, handler: Listener): void {
    const owned = this.byOwner.get(owner);
    const call = owned?.get(handler);
    if (!owned || !call) return;
    this.calls.delete(call);
    owned.delete(handler);
    if (owned.size === 0) this.byOwner.delete(owner);
  }

  removeOwner(owner: object | null): void {
    for (const call of this.byOwner.get(owner)?.values() ?? []) this.calls.delete(call);
    this.byOwner.delete(owner);
  }

  clear(): void {
    this.calls.clear();
    this.byOwner.clear();
  }
}

const timed = new Schedule<Timed>();
const later = new Schedule<Call>();

/**
 * Timers on the one clock. Arming the same owner and handler again replaces the pending timer;
 * a new function object is a new timer.
 */
export const timer = {
  once(ms: number, owner: Owner, handler: Listener, args?: Args): void {
    arm({ owner: owner ?? null, handler, args }, ms, "ms", "once");
  },

  /** First fires after one interval; after a stall it fires once. */
  loop(ms: number, owner: Owner, handler: Listener, args?: Args): void {
    arm({ owner: owner ?? null, handler, args }, ms, "ms", "loop");
  },

  frameOnce(frames: number, owner: Owner, handler: Listener, args?: Args): void {
    arm({ owner: owner ?? null, handler, args }, frames, "frames", "once");
  },

  frameLoop(frames: number, owner: Owner, handler: Listener, args?: Args): void {
    arm({ owner: owner ?? null, handler, args }, frames, "frames", "loop");
  },

  /** Once at the end of this frame, before drawing, with the arguments given last. */
  callLater(owner: Owner, handler: Listener, args?: Args): void {
    clock.always("callLater", runLater);
    later.put({ owner: owner ?? null, handler, args });
  },

  has(owner: Owner, handler: Listener): boolean {
    return timed.has(owner ?? null, handler) || later.has(owner ?? null, handler);
  },

  clear(owner: Owner, handler: Listener): void {
    timed.remove(owner ?? null, handler);
    later.remove(owner ?? null, handler);
  },

  clearAll(owner: Owner): void {
    timed.removeOwner(owner ?? null);
    later.removeOwner(owner ?? null);
  },

  /** Clears everybody's timers. */
  reset(): void {
    timed.clear();
    later.clear();
  },

  /** The pending timers by their owners' classes and handlers, for whoever looks for a leak. */
  names(): string[] {
    return [...timed.calls, ...later.calls].map(
      ({ owner, handler }) => `${owner?.constructor.name ?? ""}.${handler.name || handler}`,
    );
  },

  /** Pending timers of every kind; with an owner, only that owner's. */
  count(owner?: object): number {
    return timed.count(owner) + later.count(owner);
  },
};

function arm(call: Call, interval: number, unit: "ms" | "frames", kind: "once" | "loop"): void {
  clock.always("timers", runTimers);
  const countsFrames = unit === "frames";
  // A wait that is negative or no number at all ends in the next frame instead of never.
  const wait = interval > 0 ? interval : 0;
  const due = reading(countsFrames) + wait;
  timed.put({ ...call, countsFrames, repeats: kind === "loop", interval: wait, due });
}

function reading(countsFrames: boolean): number {
  return countsFrames ? clock.frameCount : clock.elapsed;
}

function isDue(entry: Timed): boolean {
  return entry.due <= reading(entry.countsFrames) + TIME_SLACK_MS;
}

function dueTime(entry: Timed): number {
  return entry.countsFrames ? clock.elapsed : entry.due;
}

function runTimers(): void {
  const ripe: Timed[] = [];
  for (const entry of timed.calls) if (isDue(entry)) ripe.push(entry);
  ripe.sort((a, b) => dueTime(a) - dueTime(b));
  for (const entry of ripe) {
    if (!timed.calls.has(entry)) continue;
    if (entry.repeats) {
      entry.due += entry.interval;
      if (isDue(entry)) entry.due = reading(entry.countsFrames) + entry.interval;
    } else {
      timed.remove(entry.owner, entry.handler);
    }
    callGuarded("timer", entry.handler, entry.owner, entry.args ?? undefined);
  }
}

function runLater(): void {
  if (later.calls.size === 0) return;
  // What is asked for during this step waits for the next frame, else a refresh loop never ends.
  for (const call of Array.from(later.calls)) {
    if (!later.calls.has(call)) continue;
    later.remove(call.owner, call.handler);
    callGuarded("callLater", call.handler, call.owner, call.args ?? undefined);
  }
}
