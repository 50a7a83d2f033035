import { clock, timer } from "../../../engine/core";
import { eCmdType } from "../../message/commands";
import { GSMIns } from "./DataCenter/DC";
import { single } from "../single";
import { ServerTime } from "../utils/ServerTime";
import { E } from "./E";
import { EventName } from "./EventName";

/** After these, much of what the views show is another. */
const RENEWALS = [
  EventName.INIT_SELFSETOVER,
  EventName.ON_EVERY_DAY,
  EventName.ENTER_NEW_DAY,
  EventName.OTHER_GUILD,
  EventName.ON_PLAYER_LV_UP, // a title opens and raises much at once
];
/** Whoever has put his phone aside for longer comes back to contests, errands and prices that have gone on. */
const ASIDE_MS = 10_000;
/** All managers have heard of it by then, and the two events of a new day count as one. */
const FRAMES_TO_ASK = 2;

/**
 * Tells the open views when the state that they show has come anew: when it is there, and once more
 * when the server has answered what the managers have then asked for.
 */
export class StateRenewal {
  static get ins(): StateRenewal {
    return single(StateRenewal);
  }

  /** The heartbeat behind the managers' requests. */
  private lastTurn = Infinity;
  /** How far the server's time is ahead of the play, which stands still on a sleeping phone. */
  private lead = Infinity;

  constructor() {
    for (const event of RENEWALS) E.ins.on(event, this, this.onRenewed);
    // The calendar's day turns hours ahead of the game's: "today" becomes "yesterday", and contests move on.
    E.ins.on(EventName.HOURLY_TIME_SIGNAL, this, (hour) => hour === 0 && this.onRenewed());
    E.ins.on(EventName.SERVER_TIME_UPDATE, this, this.onTime);
    GSMIns.onReply(eCmdType.heartbeat, this, this.onTurnEnd);
  }

  private onTime(): void {
    const lead = ServerTime.serverMS - clock.elapsed;
    if (lead - this.lead > ASIDE_MS) E.ins.event(EventName.PHONE_WOKEN);
    this.lead = lead;
  }

  private onRenewed(): void {
    E.ins.event(EventName.STATE_RENEWED, [false]);
    timer.frameOnce(FRAMES_TO_ASK, this, this.awaitAnswers);
  }

  private awaitAnswers(): void {
    if (GSMIns.send(eCmdType.heartbeat)) this.lastTurn = GSMIns.turns.begun;
  }

  private onTurnEnd(): void {
    if (GSMIns.turns.ended < this.lastTurn) return;
    this.lastTurn = Infinity;
    E.ins.event(EventName.STATE_RENEWED, [true]);
  }
}

declare module "./E" {
  interface Payloads {
    [EventName.STATE_RENEWED]: [isComplete: boolean];
  }
}
