import { Pool, timer } from "../../../engine/core";

/**
 * Guards a button against double taps: `if (lock.isLock) return; lock.addLock();`. Those of a list's
 * rows share one: `if (!lock.take(row.id)) return;`.
 */
export class MsgLock {
  static readonly sign = "MsgLock";

  /** A reused lock keeps the `delay` that it had. */
  static getOne(): MsgLock {
    return Pool.takeOrMake(MsgLock.sign, () => new MsgLock());
  }

  /** In ms. */
  delay = 300;
  private _isLock = false;
  private taken: unknown;

  get isLock(): boolean {
    return this._isLock;
  }

  /** A lock that holds is not made longer. */
  addLock(): void {
    if (this._isLock) return;
    this._isLock = true;
    timer.once(this.delay, this, this.reset);
  }

  /** Locks for a tap on `what`. False for a second one: on anything else it is no double tap. */
  take(what: unknown): boolean {
    if (this._isLock && this.taken === what) return false;
    this.reset();
    this.addLock();
    this.taken = what;
    return true;
  }

  reset(): void {
    this._isLock = false;
    timer.clear(this, this.reset);
  }

  /** Back to the pool, when its owner closes. */
  clear(): void {
    this.reset();
    Pool.recover(MsgLock.sign, this);
  }
}
