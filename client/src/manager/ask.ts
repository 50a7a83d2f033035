import { isSecondTap, stage } from "../../../engine";
import { clock, EventDispatcher, timer } from "../../../engine/core";
import {
  ANSWERED,
  GameSocketManager,
  type Granted,
  replyKey,
} from "../../loginmodule/manager/GameSocketManager";
import { type Commands, eCmdType } from "../../message/commands";
import type { changeG2C } from "../../message/envelope";
import type { MessageBase } from "../../message/messageBase";
import { game } from "../game";
import { single } from "../single";
import { SlowAnswer } from "./SlowAnswer";

export interface AskOptions {
  /** A refusal is not shown. That of a record always is. */
  quiet?: boolean;
  /**
   * Nothing else of this kind of the owner's runs beside it, whatever it says: a claim of all rows, a
   * draw, one choice of several.
   */
  alone?: boolean;
  /** Even an equal one goes out beside it: its answer may be another by now. */
  parallel?: boolean;
  /**
   * What it is about, as an applicant. Nothing else of the owner's that is about the same goes out
   * meanwhile: of "yes" and "no" within one round trip the first holds.
   */
  about?: string;
  /**
   * What it brings is to be seen first: for a moment after the answer nothing else of the owner's that
   * is of this kind, or about the same, goes out. The second tap of two quick ones would meet a button
   * that by then means something else, or costs more. What has cost jade rests by itself, but holds back
   * only its equal: whoever raises something step by step with what he has found is quick.
   */
  rests?: boolean;
  /** Nothing else of the owner's goes out meanwhile: whoever leaves a room has no more to say in it. */
  isLast?: boolean;
  /**
   * Runs when no grant will come: with the server's reason, or with none when the request was lost with
   * the line. An answer that was lost comes once more, ahead of the renewed state, so the wait lasts
   * until then.
   */
  onFailed?: (error?: string) => unknown;
}

/** A claim of one row goes out beside those of other rows, a claim of several only alone. */
export const claimOf = (rows: readonly unknown[]): AskOptions => ({ alone: rows.length > 1 });

type List<Name extends string, L> = [] extends L ? { [N in Name]?: L } : { [N in Name]: L };

export type Request<T extends keyof Commands> = List<"value", Commands[T]["value"]> &
  List<"strvalue", Commands[T]["strvalue"]>;

/** The commands that have a reply of their own type. */
export type Answered = {
  [T in keyof Commands]: [Commands[T]["value2"]] extends [never] ? never : T;
}[keyof Commands];

/**
 * Sends a command, unless `owner` still waits for the reply to an equal one. A refusal is shown.
 * The callbacks run after the managers have taken the reply, and only while the owner lives and,
 * if it is a view, stays open. False when nothing went out.
 */
export function ask<T extends Answered>(
  owner: object,
  command: T,
  request: Request<NoInfer<T>> & AskOptions,
  onGranted?: (reply: Granted<T>) => unknown,
): boolean {
  const { value, strvalue } = request as { value?: number[]; strvalue?: string[] };
  const question = new Question(owner, replyKey(command), request);
  question.content = JSON.stringify([value, strvalue]);
  return single(Questions).put(question, onGranted, () =>
    GameSocketManager.ins.sendLists(command, value, strvalue),
  );
}

/**
 * The same for a request that is a record, answered by a record of the class `answer`, which is
 * cleared afterwards. `when` tells the answer from records of that class that come unasked.
 */
export function askRecord<R extends MessageBase>(
  owner: object,
  request: MessageBase,
  options: { answer: (new () => R) & { KEY: string }; when?: (record: R) => boolean } & AskOptions,
  onAnswer?: (record: R) => unknown,
): boolean {
  const question = new Question(owner, options.answer.KEY, options);
  question.recordKind = request.constructor;
  question.content = JSON.stringify(request);
  question.fits = (record) => options.when?.(record as R) ?? true;
  return single(Questions).put(question, onAnswer, () => sendRecord(request));
}

/**
 * Sends a record, unless one with the same content is with the server: a thumb taps twice. For claims,
 * purchases and deeds whose answer the managers hear. False when nothing went out. `onLost` runs when
 * it was lost with the line, once that is back.
 */
export function sendOnce(request: MessageBase, onLost?: () => unknown): boolean {
  const { KEY } = request.constructor as typeof MessageBase;
  const questions = single(Questions);
  const question = new Question(questions, TURN_END, { onFailed: onLost });
  question.recordKind = KEY + JSON.stringify(request);
  return questions.put(question, undefined, () => sendRecord(request));
}

/** The same for a command whose only reply is a refusal, which is shown. */
export function sendCommandOnce<T extends Exclude<keyof Commands, Answered>>(
  command: T,
  request: Request<NoInfer<T>> & AskOptions,
): boolean {
  const asked: eCmdType = command;
  return endTurn(ask(single(Questions), asked as Answered, request as Request<Answered>));
}

/** A record need not be answered, or may be by another than was expected. */
const sendRecord = (request: MessageBase): boolean =>
  endTurn(GameSocketManager.sendServer(request));

/** The answer to the heartbeat says that the server has done what was sent ahead of it. */
function endTurn(isSent: boolean): boolean {
  if (isSent) GameSocketManager.ins.send(eCmdType.heartbeat);
  return isSent;
}

/** Whether `owner` waits for the answer to this command, or to a record of this class; without one, for any. */
export function isAsking(owner: object, request?: Answered | (new () => MessageBase)): boolean {
  return single(Questions).isOpen(owner, typeof request === "number" ? replyKey(request) : request);
}

/** Whether a request under way keeps another of its kind back. */
function isRepeated(open: Question, next: Question): boolean {
  if (open.kind !== next.kind) return false;
  if (open.options.alone || next.options.alone) return true;
  return !next.options.parallel && open.content === next.content;
}

/**
 * Whether a request under way was the same window's before it was closed and opened anew: its answer is
 * for this one too, and nothing is paid or claimed twice.
 */
function isLeftTo(next: Question, open: Question): boolean {
  const isSame = open.owner.constructor === next.owner.constructor && open.kind === next.kind;
  const isLeft = isSame && !open.hasListener("granted");
  return isLeft && !next.options.parallel && open.content === next.content;
}

/** Whether a request under way leaves no sense to the next one, of whatever kind. */
function bars(open: AskOptions, { about }: AskOptions): boolean {
  return open.isLast === true || (about !== undefined && open.about === about);
}

/**
 * Whether the second half of a double tap is heard whose first half has sent a request. It meets what
 * that has brought about: a claimed row, an empty purse.
 */
export function isEcho(): boolean {
  const { x, y, tapped } = stage.input;
  if (!tapped) return false;
  const { asked } = single(Questions);
  const waited = stage.input.time - asked.heardAt;
  return waited > 0 && isSecondTap(asked, { x, y }, waited);
}

/** What comes now may well be the answer to a tap of his. */
export const hasJustAsked = (): boolean =>
  clock.elapsed - single(Questions).asked.at < LONGEST_ANSWER_MS;

/** Runs `then` once all has been answered that the server is being asked for now. */
export function afterAnswers(owner: object, then: () => unknown): void {
  single(Questions).latest?.on("ended", owner, then);
}

/** Does `work`. Gives what tells whether all has been answered that it has sent to the server. */
export function whetherAnswered(work: () => void): () => boolean {
  const line = GameSocketManager.ins;
  const before = line.sent;
  work();
  if (line.sent === before) return () => true;
  let turn: number | undefined;
  return () => {
    if (turn === undefined) line.hasAllAnswers(); // ends the turn, which nothing else may
    turn ??= line.turns.begun;
    return line.turns.ended >= turn;
  };
}

/** For developers (`debug/unheard.ts`): the events of the answers that somebody has waited for. */
export class Awaited extends Set<string> {}

const TURN_END = replyKey(eCmdType.heartbeat);
/** Longer than there is between the taps of a double one. */
const REST_MS = 400;
/** On a slow line, with the flight of an icon. */
const LONGEST_ANSWER_MS = 2000;

const jadeHeld = (): number => game.DataCenter?.ins.getItemCostNum("GOLD") ?? 0;

/** A request under way. Its owner listens on it, so whatever ends his listeners ends his wait. */
class Question extends EventDispatcher {
  /** Set where the request is a record. */
  recordKind: object | string | undefined;
  content = "";
  /** The heartbeat whose answer ends the wait at the latest. */
  turn = 0;
  fits: (answer: unknown) => boolean = () => true;
  /** What is refused to the second half of a double tap, the first has had. */
  readonly isQuiet: boolean;
  private readonly jadeBefore = jadeHeld();

  constructor(
    readonly owner: object,
    readonly answerKey: string,
    readonly options: AskOptions,
  ) {
    super();
    this.isQuiet = options.quiet || isEcho();
  }

  get kind(): object | string {
    return this.recordKind ?? this.answerKey;
  }

  get hasCostJade(): boolean {
    return jadeHeld() < this.jadeBefore;
  }

  end(outcome: "granted" | "failed", result?: unknown): void {
    this.event(outcome, [result]);
    this.event("ended");
    this.offAll();
  }
}

/**
 * The requests under way, oldest first, as the server answers them. One whose owner has gone keeps
 * its place, so that its reply is not taken for a later request's.
 */
class Questions {
  /** Where and when a tap has sent a request last. */
  asked = { x: 0, y: 0, at: -Infinity, heardAt: -Infinity };
  private readonly open: Question[] = [];
  private readonly slowAnswer = new SlowAnswer();
  /** Those that were done just now, and rest. */
  private readonly resting: Question[] = [];
  /**
   * Granted in a turn that goes on. What others do comes under the same commands: the grant may have
   * told of that, and the answer is still to come.
   */
  private readonly doubtful: Question[] = [];

  constructor() {
    GameSocketManager.ins.on(ANSWERED, this, this.onAnswered).on("caughtUp", this, this.onCaughtUp);
  }

  /** The server answers in order. */
  get latest(): Question | undefined {
    return this.open.at(-1);
  }

  isOpen(owner: object, kind?: object | string): boolean {
    return this.awaits(owner, (one) => kind === undefined || one.kind === kind);
  }

  put(
    question: Question,
    onGranted: ((answer: never) => unknown) | undefined,
    send: () => boolean,
  ): boolean {
    const { owner, options } = question;
    if (this.awaits(owner, (one) => isRepeated(one, question))) return false;
    const isOwnWish = !GameSocketManager.ins.isDelivering;
    if (isOwnWish && this.awaits(owner, (one) => bars(one.options, options))) return false;
    if (isOwnWish && this.rests(question)) return false;
    question.on("granted", owner, onGranted ?? (() => {}));
    if (import.meta.env.DEV && onGranted) single(Awaited).add(question.answerKey);
    if (options.onFailed) question.on("failed", owner, options.onFailed);
    const at = this.open.findIndex((one) => isLeftTo(question, one));
    if (at >= 0) {
      const left = this.open[at];
      question.turn = left.turn;
      // Others may wait for the end of what it has asked.
      question.on("ended", left, () => left.event("ended"));
      this.open[at] = question;
      return true;
    }
    question.turn = GameSocketManager.ins.turns.begun + 1;
    this.open.push(question);
    if (send()) {
      const { x, y, time, tapped } = stage.input;
      if (tapped) this.asked = { x, y, at: clock.elapsed, heardAt: time };
      this.slowAnswer.await(() => this.open.some(({ turn }) => turn === question.turn));
      return true;
    }
    this.take((one) => one === question)?.end("failed");
    return false;
  }

  private awaits(owner: object, matches: (question: Question) => boolean): boolean {
    return this.open.some(
      (one) => one.owner === owner && one.hasListener("granted") && matches(one),
    );
  }

  private rests({ owner, kind, content, options }: Question): boolean {
    return this.resting.some((one) => {
      if (one.owner !== owner) return false;
      if (one.options.rests && bars(one.options, options)) return true;
      const isEqual = !options.parallel && one.content === content;
      return one.kind === kind && (one.options.rests || isEqual);
    });
  }

  private end(question: Question, outcome: "granted" | "failed", answer?: changeG2C): void {
    question.end(outcome, answer);
    // What it has cost may stand in the answer itself.
    const rests = question.options.rests && outcome === "granted";
    if (!rests && !question.hasCostJade) return;
    this.resting.push(question);
    timer.once(REST_MS, this, () => this.resting.shift());
  }

  private onAnswered(key: string, answer: changeG2C): void {
    if (key === TURN_END) return this.onTurnEnd();
    const turn = GameSocketManager.ins.turns.ended + 1;
    // The code does not say which record is refused, but it comes in that one's turn.
    if (key === replyKey(eCmdType.errCode)) {
      const isRefused = (one: Question) => one.answerKey !== TURN_END && one.turn === turn;
      return this.take((one) => one.recordKind !== undefined && isRefused(one))?.end(
        "failed",
        answer.value1[0],
      );
    }
    const question = this.take(
      (one) => one.answerKey === key && (!one.recordKind || one.turn === turn) && one.fits(answer),
    );
    if (!question) return this.refuseLate(key, answer);
    if (!question.recordKind && answer.value2[0]) this.doubtful.push(question);
    if (question.recordKind || answer.value2[0]) return this.end(question, "granted", answer);
    const [error] = answer.value1;
    if (!question.isQuiet) game.DataCenter?.ins.showErr(error);
    question.end("failed", error);
  }

  /** Nobody is refused unasked: another's news has been taken for this answer. */
  private refuseLate(key: string, { value1, value2 }: changeG2C): void {
    const at = this.doubtful.findIndex(({ answerKey }) => answerKey === key);
    if (at < 0 || value2[0]) return;
    const [{ isQuiet }] = this.doubtful.splice(at, 1);
    if (!isQuiet) game.DataCenter?.ins.showErr(value1[0]);
  }

  /** What has had no answer by now gets none, or another has taken it for his own. */
  private onTurnEnd(): void {
    const { ended } = GameSocketManager.ins.turns;
    while (this.doubtful[0]?.turn <= ended) this.doubtful.shift();
    let done: Question | undefined;
    while ((done = this.take((one) => one.turn <= ended)))
      this.end(done, done.answerKey === TURN_END ? "granted" : "failed");
  }

  private onCaughtUp(): void {
    const { ended } = GameSocketManager.ins.turns;
    this.doubtful.length = 0;
    let lost: Question | undefined;
    while ((lost = this.take((one) => one.turn <= ended))) lost.end("failed");
  }

  private take(matches: (question: Question) => boolean): Question | undefined {
    const at = this.open.findIndex(matches);
    return at < 0 ? undefined : this.open.splice(at, 1)[0];
  }
}
