import { clock } from "../../../engine/core";
import { single } from "../single";

/** The device's time without its leaps: only the server knows whether they were sleep. */
const steady = () => clock.now - clock.leapt;

/**
 * The server's clock as the client reckons it. It stands apart from `ServerTime`, which sets it, so
 * that tables and rules can read the time without the socket. Until it is set it goes by the login:
 * what comes with that is marked by the day of the server, not of the device.
 */
export class ServerClock {
  static get ins(): ServerClock {
    return single(ServerClock);
  }

  /** The server's time at the last answer, and the device's at that moment, in milliseconds. */
  _serverTime = 0;
  _localStartTime = 0;
  /** How far the server was ahead of the device when it let the player in. */
  private diffAtLogin = 0;
  /** The server has been asked for its time, and has not answered yet. */
  isAsked = false;

  get _isInited(): boolean {
    return this._serverTime !== 0;
  }

  get _timeDiff(): number {
    return this._isInited ? this._serverTime - this._localStartTime : this.diffAtLogin;
  }

  get ms(): number {
    return steady() + this._timeDiff;
  }

  /** Whole seconds. */
  get seconds(): number {
    return Math.floor(this.ms / 1000);
  }

  /** By a time that came with a login, and was on its way for a while: it never sets the clock back. */
  estimate(svrTime: number): void {
    if (!this._isInited) this.diffAtLogin = svrTime > 0 ? svrTime * 1000 - steady() : 0;
    else if (svrTime * 1000 > this.ms) this.set(svrTime);
  }

  set(svrTime: number): void {
    this._serverTime = svrTime * 1000;
    this._localStartTime = steady();
  }
}
