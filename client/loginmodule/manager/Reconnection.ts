import { chance, timer } from "../../../engine/core";
import { device } from "../../../engine/host";

const FIRST_WAIT_MS = 1000;
const LONGEST_WAIT_MS = 16_000;
const SPREAD = 0.25; // players who lose a server together do not all come back in one instant
const ATTEMPT_MS = 10_000; // to connect and to be admitted; a dead network answers nothing
/** About two minutes, a server's restart. Without a network, or with the page hidden, none is the last. */
const MAX_ATTEMPTS = 10;

/** What a reconnection does to the socket. */
export interface Line {
  open(): void;
  abandon(): void;
  /** No further attempt follows. */
  giveUp(): void;
}

/** Times the attempts to win back a lost connection, each after twice the wait of the last. */
export class Reconnection {
  /** The number of the attempt that is due or under way; 0 while there is no need of one. */
  attempt = 0;

  constructor(private readonly line: Line) {}

  /** The connection, or the last attempt at one, has failed. */
  retry(): void {
    timer.clearAll(this);
    this.line.abandon();
    const isLast = this.attempt === MAX_ATTEMPTS;
    if (isLast && device.online && !globalThis.document?.hidden) {
      this.line.giveUp();
      return;
    }
    const waitMs = Math.min(FIRST_WAIT_MS * 2 ** this.attempt, LONGEST_WAIT_MS);
    if (!isLast) this.attempt++;
    timer.once(waitMs * (1 - SPREAD * chance.random()), this, this.begin);
  }

  /** The network is back, or the player: he waits for no attempt, and all are before him again. */
  hurry(): void {
    if (this.attempt === 0) return;
    timer.clearAll(this);
    this.line.abandon();
    this.attempt = 1;
    // The first frame after an absence covers all of it, and would end an attempt that is older.
    timer.once(0, this, this.begin);
  }

  stop(): void {
    timer.clearAll(this);
    this.attempt = 0;
  }

  private begin(): void {
    timer.once(ATTEMPT_MS, this, this.retry);
    this.line.open();
  }
}
