/** So much is kept of what a client may not have heard. The oldest goes first. */
const MOST_BYTES = 256 << 10;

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

  add(frame: Uint8Array): void {
    this.count++;
    if (!this.keeps) return;
    this.kept.push({ number: this.count, frame });
    this.bytes += frame.length;
    while (this.bytes > MOST_BYTES) this.bytes -= this.kept.shift()!.frame.length;
  }

  /** Hands over what came after the message `heard`, and forgets all. */
  takeUnheard(heard: number): Uint8Array[] {
    this.hasRetold = heard <= this.count;
    const unheard = this.kept.filter(({ number }) => number > heard);
    this.kept = [];
    this.bytes = 0;
    return unheard.map(({ frame }) => frame);
  }
}
