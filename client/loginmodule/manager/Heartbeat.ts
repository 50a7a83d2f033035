import { timer } from "../../../engine/core";

const IDLE_SECONDS = 30; // also keeps a mobile network from forgetting the connection
const UNANSWERED_SECONDS = 3; // after a request, which need not have a reply
const PATIENCE_SECONDS = 8; // a weak signal delays an answer this long
const DOUBT_SECONDS = 5;

/** What a heartbeat does to the socket. */
export interface Pulse {
  /** Sends something that the server always answers. False: nothing may be sent yet. */
  probe(): boolean;
  /** The probe has had no answer. */
  dead(): void;
}

/**
 * Finds a connection that has died without closing, as it does when the phone changes networks.
 * It counts its own beats, so that a page that has been asleep takes no silence for a death.
 */
export class Heartbeat {
  private secondsLeft = 0;
  private hasProbed = false;

  constructor(private readonly pulse: Pulse) {}

  start(): void {
    this.heard();
    timer.loop(1000, this, this.beat);
  }

  stop(): void {
    timer.clearAll(this);
  }

  heard(): void {
    this.secondsLeft = IDLE_SECONDS;
    this.hasProbed = false;
  }

  sent(): void {
    if (!this.hasProbed) this.secondsLeft = Math.min(this.secondsLeft, UNANSWERED_SECONDS);
  }

  /** The player or the network is back. The line may have died meanwhile, and is asked at once. */
  doubt(): void {
    if (!timer.has(this, this.beat) || this.hasProbed || !this.pulse.probe()) return;
    this.secondsLeft = DOUBT_SECONDS;
    this.hasProbed = true;
  }

  private beat(): void {
    if (--this.secondsLeft > 0) return;
    if (this.hasProbed) {
      this.pulse.dead();
    } else if (this.pulse.probe()) {
      this.secondsLeft = PATIENCE_SECONDS;
      this.hasProbed = true;
    }
  }
}
