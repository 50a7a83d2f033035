import { EventDispatcher } from "../../../../../engine/core";
import { type Reply, replyKey } from "../../../../loginmodule/manager/GameSocketManager";
import { type Commands, eCmdType } from "../../../../message/commands";
import type { eTeamtype, FightEndCode } from "../../../../message/enums";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { single } from "../../../single";
import { FloatEffect } from "../../floatText/FloatEffect";
import { LINE_CUT_NOTICE, onceHeard } from "../fightFlow";

export type FightRequest = Pick<Commands[eCmdType.teamFight], "value" | "strvalue">;
export type FightMessage = Reply<eCmdType.teamFight>;

/** Gets nothing after a refusal, which the player has been told. */
type Answer = (reply: FightMessage | undefined) => void;

interface Asked {
  kind: eTeamtype;
  isEnd: boolean;
  answer: Answer;
  /** Of a fight that goes on without the line: asks for its end once more. */
  again?: () => void;
}

/**
 * Brings each reply about a fight to whoever has asked. Several fights may be open at once, and a
 * refusal does not say whose it is: but the server answers in the order in which it was asked.
 */
export class FightLine extends EventDispatcher {
  /** With a reply that nobody has asked for: the server opens a fight by itself. */
  static readonly UNASKED = "unasked";
  /** The connection is gone, with every fight whose end the server has not been told. */
  static readonly CUT = "cut";

  static get ins(): FightLine {
    return single(FightLine);
  }

  private asked: Asked[] = [];

  constructor() {
    super();
    GSMIns.onReply(eCmdType.teamFight, this, this.onFightReply)
      // An end that is taken is answered as `teamFight`.
      .on(replyKey(eCmdType.teamFightEnd), this, ({ value1 }: FightMessage) =>
        this.onRefusal(true, value1[0]),
      )
      .on("close", this, this.onClose)
      .on("caughtUp", this, this.onCaughtUp);
  }

  request({ value, strvalue }: FightRequest, answer: Answer, goesOn = false): void {
    const isSent = GSMIns.send(eCmdType.teamFight, value, strvalue);
    this.expect(isSent, {
      kind: value[0],
      isEnd: false,
      answer,
      again: goesOn ? () => {} : undefined,
    });
  }

  /** With `goesOn` it is told when there is a line again. */
  end(
    kind: eTeamtype,
    row: number,
    endCode: FightEndCode,
    answer: Answer,
    isVoid = false,
    goesOn = false,
  ): void {
    const tell = () => {
      const isSent = GSMIns.send(eCmdType.teamFightEnd, [kind, row, endCode, Number(isVoid)]);
      this.expect(isSent, { kind, isEnd: true, answer, again: goesOn ? tell : undefined });
    };
    if (goesOn) onceHeard(tell);
    else tell();
  }

  private expect(isSent: boolean, asked: Asked): void {
    if (isSent) return void this.asked.push(asked);
    if (!asked.again) FloatEffect.upItems(LINE_CUT_NOTICE);
    asked.answer(undefined);
  }

  private onFightReply(reply: FightMessage): void {
    const [ok, kind, , endCode] = reply.value2;
    if (!ok) return this.onRefusal(false, reply.value1[0]);
    const asked = this.take((one) => one.kind === kind && one.isEnd === Boolean(endCode));
    if (asked) asked.answer(reply);
    else if (endCode || !GSMIns.isCatchingUp) this.event(FightLine.UNASKED, reply);
    // Opened as the line was lost, and forgotten by the server since.
    else FloatEffect.upItems(LINE_CUT_NOTICE);
  }

  private onRefusal(isEnd: boolean, error: string | undefined): void {
    DC.showErr(error);
    this.take((one) => one.isEnd === isEnd)?.answer(undefined);
  }

  private take(fits: (asked: Asked) => boolean): Asked | undefined {
    const at = this.asked.findIndex(fits);
    return at < 0 ? undefined : this.asked.splice(at, 1)[0];
  }

  private onClose(): void {
    for (const one of this.asked) {
      if (one.isEnd) continue;
      if (one.again) one.answer(undefined);
      one.answer = () => {};
    }
    this.event(FightLine.CUT);
  }

  /** An end that the server has heard has been answered by now, ahead of the state. */
  private onCaughtUp(): void {
    const { asked } = this;
    this.asked = [];
    if (asked.some(({ isEnd, again }) => isEnd && !again)) FloatEffect.upItems(LINE_CUT_NOTICE);
    for (const { isEnd, answer, again } of asked) {
      if (isEnd && again) again();
      else answer(undefined);
    }
  }
}
