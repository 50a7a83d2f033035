/*
 * Holds a player's record for one list of bosses and sends the three actions on it: fight, sweep
 * and buy. Chances, price and what is open or beaten are worked out anew from the record at each
 * call. Sending an action does not touch the record: onData replaces it when the server's data
 * arrives, then fires the subclass's event so that the views can redraw.
 */
import { BossFightAction } from "../../../message/enums";
import { BossTowerFight, StartShangJinBossFight } from "../../../message/game/TaskMsg";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import type { eCmdType } from "../../../message/commands";
import { fromJson } from "../../../message/json";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import type { EventName } from "../../manager/EventName";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import {
  type BossList,
  type BossRecord,
  type BossRow,
  chancesLeft,
  isUnlocked,
  nextPrice,
} from "./rules";

type Request = typeof StartShangJinBossFight | typeof BossTowerFight;

const FULL = "今天加满了，明天再来";

/** What a player has done on one of the two lists of bosses. The server keeps it. */
export abstract class BossListMgr {
  record: BossRecord = { today: 0, bought: 0, beaten: [] };
  /** A sweep is on its way: its rewards come before the list moves. */
  isSweeping = false;
  /** The second tap of a double one would take the next chance, or say that none is left. */
  private readonly swept = new MsgLock();

  abstract readonly list: BossList;
  protected abstract readonly request: Request;
  protected abstract readonly changed:
    | EventName.VQ_BOSS_WANTED_DATA_CHANGED
    | EventName.VQ_BOSS_TOWER_DATA_CHANGED;

  get chances(): number {
    return chancesLeft(this.list, this.record);
  }

  get price() {
    return nextPrice(this.list, this.record);
  }

  isOpen(row: BossRow): boolean {
    return isUnlocked(row, this.record, DC.selfVo);
  }

  isBeaten(row: BossRow): boolean {
    return this.record.beaten.includes(row.id);
  }

  /**
   * Undefined means that a chance is left. Otherwise the price decides between the offer to add
   * one and the word that today's additions are used up.
   */
  whyNoChance(): string | undefined {
    if (this.chances > 0) return undefined;
    return this.price ? "今天的次数用完了，可以再加一次" : FULL;
  }

  /** Asks for the fight; `start` runs once the server has allowed it. */
  fight(row: BossRow, start: () => void): void {
    if (this.hasChance()) this.send(BossFightAction.Fight, row.id, start);
  }

  sweep(row: BossRow): void {
    // hasChance() comes last because it may show a notice: a tap that is refused by the flag or
    // the lock stays silent.
    if (this.isSweeping || !this.swept.take(row.id) || !this.hasChance()) return;
    this.isSweeping = true;
    const end = () => (this.isSweeping = false);
    // The flag falls on the answer, on a failure, and here when send() returns false. Without one
    // of these ways, later sweeps would be refused.
    if (!this.send(BossFightAction.Sweep, row.id, end, end)) end();
  }

  buy(): void {
    if (this.price) this.send(BossFightAction.Buy, 0);
    else FloatEffect.upItems(FULL);
  }

  protected onData({
    value2: [, today, bought],
    value1: [, beaten],
  }: Granted<eCmdType.bossWantedData> | Granted<eCmdType.bossTowerData>): void {
    // The beaten ids come as text and are parsed. The record is replaced before the event, so that
    // listeners read the new numbers.
    this.record = { today, bought, beaten: fromJson(beaten) };
    E.ins.event(this.changed);
  }

  private hasChance(): boolean {
    FloatEffect.upItems(this.whyNoChance());
    return this.chances > 0;
  }

  private send(
    type: BossFightAction,
    cfgId: number,
    onAnswer = () => {},
    onFailed = () => {},
  ): boolean {
    // The count is the one known before this action: with today at 1 and bought at 0, a fight
    // sends 1 and a purchase 0.
    const count = type === BossFightAction.Buy ? this.record.bought : this.record.today;
    const { request: Request } = this;
    // The annotation and the cast below serve the types only. At run time the answer's class is
    // the subclass's own request class.
    const answer: new () => StartShangJinBossFight | BossTowerFight = Request;
    return askRecord(
      this,
      Object.assign(new Request(), { type, cfgId, count }),
      { answer: answer as typeof StartShangJinBossFight, onFailed, alone: true },
      onAnswer,
    );
  }
}
