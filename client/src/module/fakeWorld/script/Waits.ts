import { faults, Handler, releaseOwner } from "../../../../../engine";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { objects } from "../scope";
import type { WorldObject } from "../worldObject/WorldObject";
import type { MessageKey } from "../worldObject/WorldObjectMessage";

/** How a wait ends when nobody needs its end any more. It is no fault. */
export class Abandoned extends Error {}

/** For a run that nobody awaits: being abandoned is no fault. */
export function unawaited(run: Promise<unknown>): void {
  run.catch((failure: unknown) => {
    if (!(failure instanceof Abandoned)) faults.report(failure, "the world's script");
  });
}

/** All that one owner waits for. After `abandon` each of these waits fails, and so does any later one. */
export class Waits {
  private readonly open = new Set<() => void>();
  private isAbandoned = false;

  /** `start` gets the function that ends the wait, and may give back what is to be undone then. */
  async until<T = void>(start: (done: (result: T) => void) => unknown): Promise<T> {
    this.throwIfAbandoned();
    let undo: unknown;
    let fail = () => {};
    const result = await new Promise<T>((resolve, reject) => {
      fail = () => {
        if (typeof undo === "function") undo();
        undo = undefined;
        reject(new Abandoned());
      };
      this.open.add(fail);
      undo = start(resolve);
    }).finally(() => {
      this.open.delete(fail);
      if (typeof undo === "function") undo();
    });
    // The owner may have gone between the end of the wait and now.
    this.throwIfAbandoned();
    return result;
  }

  /** In the world's time, which stands while it is paused. `show` gets the part that has passed. */
  seconds(seconds: number, show?: (part: number) => void): Promise<void> {
    let passed = 0;
    return this.until((done) => {
      const stop = objects().everyFrame((dt) => {
        passed += dt;
        show?.(seconds > 0 ? Math.min(1, passed / seconds) : 1);
        if (passed < seconds) return;
        stop();
        done();
      });
      return stop;
    });
  }

  /** Asked in each frame of the world. */
  condition(isMet: () => boolean): Promise<void> {
    return this.until((done) => objects().everyFrame(() => isMet() && done()));
  }

  /** The next write of a key, which `cause` may bring about. An object's removal ends the wait too. */
  message(object: WorldObject, key: MessageKey, cause?: () => void): Promise<void> {
    return this.until((done) => {
      const end = () => done();
      const handlers = [key, "removed" as const].map((one) => {
        const handler = Handler.create(null, end);
        object.registerRefreshCompHandler(one, handler);
        return handler;
      });
      cause?.();
      return () => handlers.forEach((handler) => handler.recover());
    });
  }

  /** The closing of one of these views. `open` gets what to call if the view will not come. */
  viewClosed(uiNames: readonly string[], open?: (callOff: () => void) => void): Promise<void> {
    return this.listening((owner, done) => {
      E.ins.on(EventName.OPEN_CLOSE_PANEL, owner, (isOpen, uiName) => {
        if (!isOpen && uiNames.includes(uiName)) done();
      });
      open?.(done);
    });
  }

  /** Listeners and timers that are set with `owner` end with the wait. */
  listening<T = void>(start: (owner: object, done: (result: T) => void) => void): Promise<T> {
    const owner = {};
    return this.until<T>((done) => {
      start(owner, done);
      return () => releaseOwner(owner);
    });
  }

  abandon(): void {
    this.isAbandoned = true;
    for (const fail of this.open) fail();
  }

  private throwIfAbandoned(): void {
    if (this.isAbandoned) throw new Abandoned();
  }
}
