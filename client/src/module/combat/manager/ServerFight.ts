import { type FightInputs, toJson } from "../../../../message/commands";
import { type eTeamtype, FightEndCode, type FightStep } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FightLine, type FightRequest } from "./FightLine";
import { decodeFightMainLevel, type Envelope, type FightReply } from "./fightReplies";
import { VQServerCombatMgr2 } from "./server-combat-2";

export enum FightStage {
  Requested,
  Opened,
  /** The server has been told the end. */
  Finished,
  /** Its closing reply has come. */
  Closed,
  Over,
}

/** How far a fight has come, for the one that takes it over. */
export interface FightProgress {
  progress: number;
  /** The number of turns played. */
  frame: number;
  inputs: FightInputs;
}

/** One fight that the server computes, from its request to its end. Modes extend `FGFight` or `BGFight`. */
export abstract class ServerFight<Reply extends FightReply = FightReply> {
  abstract readonly type: eTeamtype;
  abstract readonly isOnScreen: boolean;
  stage = FightStage.Requested;
  startProgress = 0;
  /** False for one that the exploration begins by itself: it stands below the player's windows. */
  isActiveOpen = true;

  /** It counts, and goes on without the line. */
  protected readonly outlivesLine: boolean = false;
  /** They come before all that are made in this fight. */
  protected earlierInputs: FightInputs = [];

  constructor(
    readonly cfgID: number,
    readonly guid = "",
  ) {}

  abstract get reached(): FightProgress;

  /** Before the start: goes on where another has stopped. */
  abstract inherit(reached: FightProgress): void;
  abstract onFightBegin(msg: Reply): void;
  abstract onFightEnd(msg: Reply): void;

  /** The same fight for the screen, if it can come back there. */
  onScreen(): ServerFight | undefined {
    return undefined;
  }

  start(step: FightStep): void {
    this.ask(step, [], (msg) => {
      if (this.stage !== FightStage.Requested) return;
      if (!msg) return this.abandon();
      this.stage = FightStage.Opened;
      this.onFightBegin(msg);
    });
  }

  /** Ends it on this side only: it was refused, the line is cut, or another goes on with it. */
  abandon(): void {
    this.over(FightEndCode.Cancel, false);
  }

  /** A mode with more to say than row and guid fills in `value[2]` and `value[3]`. */
  protected encode(request: FightRequest): FightRequest {
    return request;
  }

  /** A mode that narrows `Reply` overrides it. */
  protected decode(reply: Envelope): Reply {
    return decodeFightMainLevel(reply) as Reply;
  }

  protected ask(step: FightStep, inputs: FightInputs, answer: (msg?: Reply) => void): void {
    const request = this.encode({
      value: [this.type, this.cfgID, 0, 0, step, 0],
      strvalue: [toJson([...this.earlierInputs, ...inputs]), this.guid],
    });
    FightLine.ins.request(
      request,
      (reply) => answer(reply && this.decode(reply)),
      this.outlivesLine && this.stage > FightStage.Requested,
    );
  }

  /** `isVoid`: nobody has lost it, though it has not been fought to its end. */
  protected tellEnd(endCode: FightEndCode, isVoid = false): void {
    if (this.stage !== FightStage.Opened) return;
    this.stage = FightStage.Finished;
    const answer = (reply?: Envelope) => {
      if (!reply) return this.abandon();
      this.stage = FightStage.Closed;
      this.onFightEnd(this.decode(reply));
    };
    FightLine.ins.end(this.type, this.cfgID, endCode, answer, isVoid, this.outlivesLine);
  }

  protected over(endCode: FightEndCode | 0, isWin: boolean): void {
    if (this.stage === FightStage.Over) return;
    this.stage = FightStage.Over;
    VQServerCombatMgr2.ins.release(this);
    E.ins.event(EventName.VQ_FIGHT_OVER, [this.type, endCode || FightEndCode.Cancel, isWin]);
  }
}
