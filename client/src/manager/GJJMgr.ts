/*
 * Holds the current quiz question and its start time, and keeps them in step with two server
 * messages. A question message fills or clears the state; an answer message credits the rewards,
 * clears the state and opens the result panel. Both then raise the same event, so listeners reread
 * `isAsking` and `options` from here. Sending an answer changes nothing locally: the question
 * stays until the server replies.
 */
import type { Granted } from "../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../message/commands";
import { PopupType, QuizState } from "../../message/enums";
import { InventoryAddGS2C } from "../../message/game/Inventory";
import { single } from "../single";
import { VQPlayingHouseTbl, VQQuestionTbl } from "../tbl";
import { weekday } from "../utils/calendar";
import { ServerTime } from "../utils/ServerTime";
import { ask } from "./ask";
import { DC, GSMIns } from "./DataCenter";
import { E } from "./E";
import { EventName } from "./EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "./FGUI";

/** The chat quiz. It raises `VQ_CHAT_QUESTION_CHANGE` when a question begins, and when it is answered. */
export class GJJMgr {
  static get ins(): GJJMgr {
    return single(GJJMgr);
  }

  /** When the present question began, in the server's seconds; 0 without one. */
  questionTime = 0;
  /** The player has closed its panel. */
  isPutAway = false;
  question: VQQuestionTbl | undefined = undefined;

  /**
   * The handlers are attached here, so messages reach this class only once an instance exists.
   */
  constructor() {
    GSMIns.onGranted(eCmdType.gjjQuestion, this, this.onQuestion).onGranted(
      eCmdType.gjjAnswer,
      this,
      this.onAnswer,
    );
  }

  /** Whether the storyteller comes today. */
  GJJQuestionIsOpen(): boolean {
    // Without a config row the quiz counts as closed.
    const row = VQPlayingHouseTbl.getQuestionCfg();
    return row !== undefined && row.week_open.includes(weekday(ServerTime.serverTime));
  }

  /** A question waits for the player's answer. */
  get isAsking(): boolean {
    // The end is exclusive: with a start of 1000 and an `active_time` of 60, 1059 still asks and
    // 1060 does not.
    const active = VQPlayingHouseTbl.getQuestionCfg()?.active_time ?? 0;
    return (
      this.question !== undefined &&
      !this.isPutAway &&
      this.questionTime > 0 &&
      ServerTime.serverTime < this.questionTime + active
    );
  }

  get options(): string[] {
    // Without a question the empty object gives four undefined answers, and the result is an empty
    // list. The filter drops null and undefined but keeps an empty string.
    const { answer1, answer2, answer3, answer4 } = this.question ?? {};
    return [answer1, answer2, answer3, answer4].filter((answer) => answer != null);
  }

  /** `option` counts from 1. */
  answer(option: number): void {
    if (this.question)
      ask(this, eCmdType.gjjAnswer, { value: [this.question.id, option], alone: true });
  }

  /**
   * The put-away flag is compared with the old `questionTime`, so it must be settled before that
   * field is overwritten below.
   */
  private onQuestion({ value2: [, id, time, state] }: Granted<eCmdType.gjjQuestion>): void {
    // A new connection tells of the same one again.
    this.isPutAway &&= time === this.questionTime;
    this.question = state === QuizState.Open ? VQQuestionTbl.getCfg(id) : undefined;
    this.questionTime = state === QuizState.Open ? time : 0;
    E.ins.event(EventName.VQ_CHAT_QUESTION_CHANGE);
  }

  private onAnswer({ value1: [, rows, rewards] }: Granted<eCmdType.gjjAnswer>): void {
    // Null from `fromJson` becomes an empty list, here and for the rewards.
    const cfgIds = fromJson(rows) ?? [];
    const invs = (fromJson(rewards) ?? []).map((inv) => new InventoryAddGS2C().copydata(inv));
    for (const inv of invs) DC.addInventoryToC(inv);
    // Cleared before the event, so listeners already find `isAsking` false.
    this.question = undefined;
    this.questionTime = 0;
    E.ins.event(EventName.VQ_CHAT_QUESTION_CHANGE);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGJJQuestionTurntableView, {
      args: [cfgIds, invs],
      showAni: enumWindowAniType.Scale,
      // The rewards are in the inventory by now; this only passes them on in an event.
      openErrorBack: () => E.ins.event(EventName.START_POPUP, [PopupType.Settlement, invs]),
    });
  }
}
