import { callGuarded, EventDispatcher, type EventKey, timer } from "../../engine/core";
import { insist } from "../../engine/host/line";
import { breathe } from "../../engine/host/turns";
import { ANSWERED } from "../loginmodule/manager/GameSocketManager";
import { MessageBase } from "../message/messageBase";
import { single } from "./single";

const RETRY_MS = 5000;

/**
 * The managers that the main screen does without (`lateControllers.ts`). Their script comes once it is
 * drawn, or with the first window that opens before. Then they hear all that the others have heard
 * since the start, in its order.
 */
export class Latecomers {
  static get ins(): Latecomers {
    return single(Latecomers);
  }

  /** From now on windows wait for them. */
  isDue = false;
  areThere = false;

  private past: [from: EventDispatcher, name: EventKey, data: unknown][] = [];
  private sources: EventDispatcher[] = [];
  private coming: Promise<void> | undefined;

  /** Keeps for them what these raise. To be called when all others listen. */
  keep(server: EventDispatcher, ...others: EventDispatcher[]): void {
    this.sources = [server, ...others];
    for (const from of this.sources)
      from.witness = (name, data) => {
        // The player's state follows, whole.
        if (name === "caughtUp") this.past = this.past.filter((one) => one[0] !== server);
        if (name !== ANSWERED)
          this.past.push([from, name, Array.isArray(data) ? data.map(ownCopy) : ownCopy(data)]);
      };
  }

  /** Completes when they are there. Fails when their script stays away, and soon tries again by itself. */
  come(): Promise<void> {
    return (this.coming ??= this.fetch());
  }

  private async fetch(): Promise<void> {
    try {
      const { lateControllers, lastControllers } = await insist(() => import("./lateControllers"));
      for (const from of this.sources) from.witness = undefined;
      const { lastRegistration } = EventDispatcher;
      for (const start of lateControllers) callGuarded("a late manager", start, null);
      for (const [from, name, data] of this.past) from.event(name, data, lastRegistration);
      this.past = [];
      this.areThere = true;
      // In one go, all this is a long task.
      for (const start of lastControllers) {
        await breathe();
        callGuarded("a late manager", start, null);
      }
    } catch (failure) {
      this.coming = undefined;
      timer.once(RETRY_MS, this, () => this.come().catch(() => {}));
      throw failure;
    }
  }
}

/** A record that the pool has lent is cleared after its listeners. */
const ownCopy = (data: unknown): unknown =>
  data instanceof MessageBase && data.createguid ? data.copyOne() : data;
