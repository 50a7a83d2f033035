import { SECONDS_PER_DAY } from "../client/src/utils/calendar";

/** So much is kept of what a client may not have heard. The oldest goes first. */
const MOST_BYTES = 256 << 10;
/** Short ones take more room than their bytes. */
const MOST_FRAMES = 1000;
/** Whoever has been away for longer gets the state alone. */
const KEPT_SECONDS = SECONDS_PER_DAY;

/**
 * What a player has been sent since the state of his last login, for the case that the line was lost
 * meanwhile. A server that stops forgets it.
 */
export class Outbox {
  /** Of all messages to him, over all his connections. */
  count = 0;
  /** Off while a login sends the whole state, which the next one sends anew. */
  keeps = false;
  /** The last login has told all that was unheard: his page is the same, and so is this server. */
  hasRetold = false;
  private kept: { number: number; frame: Uint8Array }[] = [];
  private bytes = 0;
  private filledAt = 0;
  /** The number of the last message that made room, heard or not. */
  private forgotten = 0;

  add(frame: Uint8Array, now: number): void {
    this.count++;
    if (!this.keeps) return;
    this.kept.push({ number: this.count, frame });
    this.bytes += frame.length;
    this.filledAt = now;
    while (this.bytes > MOST_BYTES || this.kept.length > MOST_FRAMES) this.forgetFirst();
  }

  /** For whoever may never come back. */
  forgetOld(now: number): void {
    if (now - this.filledAt >= KEPT_SECONDS) while (this.kept.length > 0) this.forgetFirst();
  }

  /** Hands over what came after the message `heard`, and forgets all. */
  takeUnheard(heard: number): Uint8Array[] {
    this.hasRetold = heard >= this.forgotten && heard <= this.count;
    const unheard = this.kept.filter(({ number }) => number > heard);
    this.kept = [];
    this.bytes = 0;
    return unheard.map(({ frame }) => frame);
  }

  private forgetFirst(): void {
    const { number, frame } = this.kept.shift()!;
    this.bytes -= frame.length;
    this.forgotten = number;
  }
}
