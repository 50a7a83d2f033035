/*
 * Runs a fight off the screen, where it appears only through events that carry its progress. Once
 * the reply is in, a timer counts `frame` up to the number of turns; the end is then told, and the
 * answer to it books the reward, reports the result and closes the fight. A cut line or a call to
 * `abandon` ends it early. Position and inputs can be read from `reached` and taken over with
 * `inherit`.
 */
import { timer } from "../../../../../engine/core";
import { FightEndCode, type FightStep, TurnInput } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FloatEffect } from "../../floatText/FloatEffect";
import type { BGFightInfo } from "../../VQMain/view/BGFightList";
import { LINE_CUT_NOTICE } from "../fightFlow";
import { FightLine } from "./FightLine";
import { applyReward, type FightReply, parseFightResult } from "./fightReplies";
import { type FightProgress, FightStage, ServerFight } from "./ServerFight";

/** About what a turn takes on screen at the second speed. */
const TURN_MS = 600;

/** The pages of an entry in the main screen's list. */
export enum BGFightState {
  Fighting = 0,
  Won = 1,
  Lost = 2,
}

/** A server's fight that nobody watches: it takes its time, with all big skills cast by themselves. */
export abstract class BGFight<Reply extends FightReply = FightReply> extends ServerFight<Reply> {
  readonly isOnScreen = false;
  abstract readonly title: string;
  abstract readonly subTitle: string;

  protected override earlierInputs = [{ frame: 0, input: TurnInput.AutoCast }];

  private frame = 0;
  /**
   * Starts at 1 so that `reached` never divides by zero before the fight has begun.
   */
  private turnCount = 1;

  get reached(): FightProgress {
    const { frame, turnCount } = this;
    return { progress: frame / turnCount, frame, inputs: this.earlierInputs };
  }

  /**
   * The inputs given so far stay, and AutoCast is added from the frame reached: taken over at
   * frame 5, the fight keeps what was chosen before and casts by itself from there.
   */
  inherit({ progress, frame, inputs }: FightProgress): void {
    this.startProgress = progress;
    this.frame = frame;
    this.earlierInputs = [...inputs, { frame, input: TurnInput.AutoCast }];
  }

  override onScreen(): ServerFight | undefined {
    return this.stage === FightStage.Opened ? this.inForeground() : undefined;
  }

  override start(step: FightStep): void {
    FightLine.ins.on(FightLine.CUT, this, this.onCut);
    super.start(step);
  }

  onFightBegin(msg: Reply): void {
    this.turnCount = Math.max(1, parseFightResult(msg).turns.flat().length);
    // Leaves at least one tick to go. An inherited frame of 80 in a fight of 50 turns becomes 49,
    // and the next tick ends it.
    this.frame = Math.min(this.frame, this.turnCount - 1);
    timer.loop(TURN_MS, this, this.onTurn);
    E.ins.event(EventName.VQ_BG_FIGHT_BEGIN, this.info());
  }

  onFightEnd(msg: Reply): void {
    // Booked before the end event is sent, so its listeners already find the reward in place.
    this.settle(msg);
    const state = msg.isWin ? BGFightState.Won : BGFightState.Lost;
    // An end code that is missing or 0 is reported as Cancel.
    const endCode = msg.endCode || FightEndCode.Cancel;
    // `state` has to follow the spread, because `info` says Fighting.
    E.ins.event(EventName.VQ_BG_FIGHT_END, { ...this.info(), state, endCode });
    this.over(endCode, Boolean(msg.isWin));
  }

  override abandon(): void {
    E.ins.event(EventName.VQ_BG_FIGHT_REMOVE, this.info());
    super.abandon();
  }

  /** The same fight for the screen; without one a tap on its entry only says that it runs. */
  protected inForeground(): ServerFight | undefined {
    return undefined;
  }

  /** Books the reward and the progress. */
  protected settle(msg: Reply): void {
    DC.floatInv2(applyReward(msg.rewardStr));
  }

  protected override over(endCode: FightEndCode | 0, isWin: boolean): void {
    // The loop and the line listener both point at this fight, so they go before the parent closes
    // it.
    timer.clearAll(this);
    FightLine.ins.offAllCaller(this);
    super.over(endCode, isWin);
  }

  private onTurn(): void {
    this.frame++;
    E.ins.event(EventName.VQ_BG_FIGHT_UPDATE, this.info());
    // The last update has already shown a progress of 1, as in 50 / 50, when the end is told.
    if (this.frame < this.turnCount) return;
    timer.clearAll(this);
    this.tellEnd(FightEndCode.Normal);
  }

  private onCut(): void {
    if (this.stage === FightStage.Finished) return;
    FloatEffect.upItems(LINE_CUT_NOTICE);
    this.abandon();
  }

  private info(): BGFightInfo {
    const { type, title, subTitle } = this;
    return { type, title, subTitle, progress: this.reached.progress, state: BGFightState.Fighting };
  }
}
