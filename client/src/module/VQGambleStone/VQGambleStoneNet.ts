/*
 * Sends the hall's six commands and writes each granted reply into `VQGambleStoneData`. `init` has
 * to run first, because it binds the replies to their handlers. A stone that comes in goes through
 * `take`, which brings the copies in the guesses and the results up to date before it becomes the
 * running one. Views never get a reply handed to them: they hear an event and read the data again.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { BoutAction, FunctionOpenType } from "../../../message/enums";
import {
  GambleStoneBase,
  type GambleStoneData,
  GambleStoneGuessData,
} from "../../../message/vq/gambleStone";
import { ask, type AskOptions, type Request } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGambleStoneData } from "./VQGambleStoneData";

/** Every guess changed. */
const GUESSES_CHANGED = 3;

/**
 * `send` takes no other command, so a new one has to be added here and bound in `init`.
 */
type HallCommand =
  | eCmdType.gambleStone1
  | eCmdType.gambleStone2
  | eCmdType.gambleStone3
  | eCmdType.gambleStone4
  | eCmdType.gambleStone5
  | eCmdType.gambleStone6;

/** The live stones' side of the connection. It writes what comes into `VQGambleStoneData`. */
export class VQGambleStoneNet {
  static get ins(): VQGambleStoneNet {
    return single(VQGambleStoneNet);
  }

  private readonly data = VQGambleStoneData.ins;

  init(): void {
    GSMIns.onGranted(eCmdType.gambleStone1, this, this.onBout)
      .onGranted(eCmdType.gambleStone2, this, this.onSnatched)
      .onGranted(eCmdType.gambleStone3, this, this.onGuessed)
      .onGranted(eCmdType.gambleStone4, this, this.onPavilion)
      .onGranted(eCmdType.gambleStone5, this, this.onResults)
      .onGranted(eCmdType.gambleStone6, this, this.onGuesses);
    E.ins.on(EventName.FUNCTION_OPEN, this, this.onFunctionOpen);
  }

  /**
   * The type parameter ties the request to its command for the caller. Inside, the compiler cannot
   * follow that tie, so both are widened to the whole union.
   */
  send<T extends HallCommand>(command: T, request: Request<T> & AskOptions): boolean {
    return ask(this, command as HallCommand, request as Request<HallCommand>);
  }

  /**
   * Does nothing, and fires nothing, when the player has made no guess at this stone. Otherwise
   * the guess is changed in place and the array stays the same one.
   */
  _handleGuessData(stone: GambleStoneData): void {
    const guess = this.data.findGuessData(stone);
    if (!guess) return;
    GambleStoneGuessData.refresh(guess, stone);
    E.ins.event(EventName.VQ_GAMBLE_STONE_GUESS_DATA_CHANGED, [GUESSES_CHANGED]);
  }

  _handleResultData(stone: GambleStoneData): void {
    const result = this.data.findResultData(stone);
    if (!result) return;
    GambleStoneBase.copydataB2A(result, stone);
    E.ins.event(EventName.VQ_GAMBLE_STONE_RESULT_DATA_CHANGED);
  }

  /** The server tells nothing of the stones to those who may not see them yet. */
  private onFunctionOpen(id: number): void {
    if (id === FunctionOpenType.GambleStone)
      this.send(eCmdType.gambleStone1, { value: [BoutAction.Enter], quiet: true });
  }

  /**
   * Guests, day and stone are JSON and may each be empty. Without guests the old list stays, but
   * without a day or a stone the old one is cleared. The day is set before the stone, so that a
   * view which hears of the stone reads the settings that came with it.
   */
  private onBout({ value1: [, stone, guests, day] }: Granted<eCmdType.gambleStone1>): void {
    if (guests) this.data.guests = fromJson(guests);
    this.data.setDay(day ? fromJson(day) : undefined);
    this.take(stone ? fromJson(stone) : undefined);
  }

  private onSnatched({ value1: [, stone, inv] }: Granted<eCmdType.gambleStone2>): void {
    DC.onInventoryData(fromJson(inv));
    this.take(fromJson(stone));
  }

  private onGuessed({ value1: [, guess, inv] }: Granted<eCmdType.gambleStone3>): void {
    DC.onInventoryData(fromJson(inv));
    // The newest guess goes to the front, ahead of the older ones.
    this.data.guessArr.unshift(fromJson(guess));
    E.ins.event(EventName.VQ_GAMBLE_STONE_GUESS_DATA_CHANGED, [GUESSES_CHANGED]);
  }

  /**
   * The inventory is taken whenever it comes, but the packet is replaced, and its event fired,
   * only if the second number is 1.
   */
  private onPavilion(reply: Granted<eCmdType.gambleStone4>): void {
    const [, hasChanged] = reply.value2;
    const [, guid, rain, inv] = reply.value1;
    if (inv) DC.onInventoryData(fromJson(inv));
    if (hasChanged !== 1) return;
    DC.selfVo.rprData.rpDic[guid] = fromJson(rain);
    E.ins.event(EventName.VQ_GAMBLE_STONE_TAO_BAO_GE_DATA_CHANGED);
  }

  private onResults({ value1: [, results] }: Granted<eCmdType.gambleStone5>): void {
    this.data.resultArr = fromJson(results);
    E.ins.event(EventName.VQ_GAMBLE_STONE_RESULT_DATA_CHANGED);
  }

  /**
   * The whole list is replaced, so a guess held from before this reply is no longer the one in the
   * data.
   */
  private onGuesses({ value1: [, guesses, inv] }: Granted<eCmdType.gambleStone6>): void {
    if (inv) DC.onInventoryData(fromJson(inv));
    this.data.guessArr = fromJson(guesses);
    E.ins.event(EventName.VQ_GAMBLE_STONE_GUESS_DATA_CHANGED, [GUESSES_CHANGED]);
  }

  /**
   * Undefined means that no stone is running: the lists are left alone and only the running stone
   * is cleared.
   */
  private take(stone: GambleStoneData | undefined): void {
    if (stone) {
      this._handleGuessData(stone);
      this._handleResultData(stone);
    }
    this.data.setStone(stone);
  }
}

/**
 * Merged into the event manager's own interface, so that this event carries exactly one number, as
 * it is fired above.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GAMBLE_STONE_GUESS_DATA_CHANGED]: [kind: number];
  }
}
