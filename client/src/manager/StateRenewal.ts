import { timer } from "../../../engine/core";
import { eCmdType } from "../../message/commands";
import { GSMIns } from "./DataCenter/DC";
import { single } from "../single";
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

  constructor() {
    for (const event of RENEWALS) E.ins.on(event, this, this.onRenewed);
    // The calendar's day turns hours ahead of the game's: "today" becomes "yesterday", and contests move on.
    E.ins.on(EventName.HOURLY_TIME_SIGNAL, this, (hour) => hour === 0 && this.onRenewed());
    GSMIns.onReply(eCmdType.heartbeat, this, this.onTurnEnd);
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
