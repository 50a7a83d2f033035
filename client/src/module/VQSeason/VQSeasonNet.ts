/*
 * Sends the season's requests and writes the server's replies into the player's season record.
 * Requests go out through the static sendMsg, or through claimAll for several rows; the instance
 * registers a handler for each kind of reply when it is constructed. A handler unpacks the reply's
 * arrays by position, updates its part of the record, books the reward if there is one and raises
 * the change event last, so that listeners find the new data. The instance also remembers the
 * highest trial step asked for, until that request ends.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type InventoryText } from "../../../message/commands";
import type { SeasonCommands } from "../../../message/commands/season";
import { enumInvZ7Z8Str, SeasonAction } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import {
  OneMedalData,
  SeasonScoreData,
  UserSeasonBPTask,
  UserSeasonGiftData,
} from "../../../message/vq/VQSeasonMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQSeasonBattlepassMissionTbl, VQSeasonTrialTaskTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { tellTogether } from "../popup/tellTogether";
import { VQSeasonHelper } from "./VQSeasonHelper";

type SeasonCommand = keyof SeasonCommands;

/** The season's requests, and the replies that keep `seasonData` current. */
export class VQSeasonNet {
  static get ins(): VQSeasonNet {
    return single(VQSeasonNet);
  }

  /** The trial's highest step that is asked for. */
  askedStep = 0;

  /** Levels are not sold once the season is over. */
  static sendMsg(
    type: SeasonCommand,
    numArr: readonly number[] = [],
    strArr: readonly string[] = [],
  ): void {
    // The first number of a request is its action. For this command Claim is the one that buys
    // levels; its other actions pass even when the season is over.
    const buysLevels = type === eCmdType.season_bpExpUpdate && numArr[0] === SeasonAction.Claim;
    const reason = buysLevels && VQSeasonHelper.whyOver();
    if (reason) return FloatEffect.upItems(reason);
    // The lists are the caller's affair: each command has its own.
    const lists = { value: [...numArr] as [number], strvalue: [...strArr] as [] };
    const { ins } = VQSeasonNet;
    // A step of the trial brings those before it: one of them, tapped right after, would be refused.
    const isStep = type === eCmdType.season_trialTask && numArr[0] === SeasonAction.ClaimScore;
    // After step 5 has been asked for, taps on 3 or 5 are dropped, while 6 still goes out and
    // becomes the new mark.
    if (isStep && numArr[1] <= ins.askedStep) return;
    if (isStep) ins.askedStep = numArr[1];
    // Runs on success and on failure alike. If the mark stayed after a failure, the same step
    // could not be asked for again.
    const onEnd = () => isStep && (ins.askedStep = 0);
    const request = { ...lists, onFailed: onEnd };
    // If ask returns false, the mark is cleared right here. The cast serves the type check alone:
    // the command sent is still the one in type.
    if (!ask(ins, type as eCmdType.season_gift, request, onEnd)) onEnd();
  }

  /** One tap claims all that is ready, each row by its number. */
  static claimAll(
    type: eCmdType.season_fund | eCmdType.season_loginDay | eCmdType.season_gift,
    due: readonly number[],
  ): void {
    tellTogether(() => {
      // Each row is a request of its own: three due rows send three, an empty list sends none.
      for (const row of due) VQSeasonNet.sendMsg(type, [row]);
    });
  }

  constructor() {
    // The handlers exist once the instance does, so it must be constructed before the first reply
    // arrives.
    GSMIns.onGranted(eCmdType.season_vqj, this, this._onSeasonVqj)
      .onGranted(eCmdType.season_gift, this, this._onSeasonGift)
      .onGranted(eCmdType.season_fund, this, this._onSeasonFund)
      .onGranted(eCmdType.season_loginDay, this, this._onSeasonLoginDay)
      .onGranted(eCmdType.season_bpTask, this, this._onSeasonBpTask)
      .onGranted(eCmdType.season_bpExpUpdate, this, this._onSeasonBpExpUpdate)
      .onGranted(eCmdType.season_bpExpGet, this, this._onSeasonBpExpGet)
      .onGranted(eCmdType.season_trialTask, this, this._onSeasonTrialTask)
      .onGranted(eCmdType.season_medal, this, this._onSeasonMedal)
      .onGranted(eCmdType.season_score, this, this._onSeasonScore);
  }

  private get data() {
    return DC.selfVo.seasonData;
  }

  _onSeasonVqj(msg: Granted<eCmdType.season_vqj>): void {
    const [, level, exp] = msg.value2;
    const [, inv, power] = msg.value1;
    Object.assign(this.data, { vqjLv: level, vqjExp: exp });
    this._setInv(inv);
    this._setCombat(power);
    this.tell(msg);
  }

  _onSeasonGift(msg: Granted<eCmdType.season_gift>): void {
    const [, inv, text] = msg.value1;
    this._setInv(inv);
    const gift = fromJson(text);
    // A season's record is created with its first reply and then filled in place.
    (this.data.giftDic[gift.seasonId] ??= new UserSeasonGiftData()).copydata(gift);
    this.tell(msg);
  }

  _onSeasonFund(msg: Granted<eCmdType.season_fund>): void {
    const [, inv, fund] = msg.value1;
    this._setInv(inv);
    this.data.fund.copydata(fromJson(fund));
    this.tell(msg);
  }

  _onSeasonLoginDay(msg: Granted<eCmdType.season_loginDay>): void {
    const [, inv, days] = msg.value1;
    this._setInv(inv);
    this.data.logindayArr = fromJson(days);
    this.tell(msg);
  }

  _onSeasonBpTask(msg: Granted<eCmdType.season_bpTask>): void {
    const changes = fromJson(msg.value1[1]);
    // A reply without changes ends here, and no event is raised.
    if (!changes) return;
    // The reply carries the new value, not an increase, so it is set and not added.
    for (const { type, mission, exp } of changes) this.passTask(type, mission).exp = exp;
    this.tell(msg);
  }

  _onSeasonBpExpUpdate(msg: Granted<eCmdType.season_bpExpUpdate>): void {
    const [, action, taskId, lv, exp] = msg.value2;
    Object.assign(this.data.bp, { lv, exp });
    this._setInv(msg.value1[1]);
    const task = VQSeasonBattlepassMissionTbl.getCfg(taskId);
    // Progress marks the task as taken, Claim has no task to mark. Any other action, or Progress
    // with an unknown task, still updates level and inventory above but raises no event.
    if (action === SeasonAction.Progress && task) this.passTask(task.type, task.mission).s = 1;
    else if (action !== SeasonAction.Claim) return;
    this.tell(msg);
  }

  _onSeasonBpExpGet(msg: Granted<eCmdType.season_bpExpGet>): void {
    const [, rnLv, raLv] = msg.value2;
    Object.assign(this.data.bp, { rnLv, raLv });
    this._setInv(msg.value1[1]);
    this.tell(msg);
  }

  _onSeasonTrialTask(msg: Granted<eCmdType.season_trialTask>): void {
    const [, action, id, score] = msg.value2;
    const [, inv, text] = msg.value1;
    const { trial } = this.data;
    // One text field serves three actions: the progress of a mission, the value kept for a claimed
    // mission, or the last reward step taken.
    const value = Number(text);
    if (action === SeasonAction.Progress) trial.mDic[id] = value;
    if (action === SeasonAction.Claim) {
      trial.score = score;
      // In a Claim the id names a task row, while getDic is keyed by mission, hence the lookup. In
      // Progress the id is the key itself.
      const mission = VQSeasonTrialTaskTbl.getMission(id);
      if (mission !== undefined) trial.getDic[mission] = value;
    }
    if (action === SeasonAction.ClaimScore) trial.rewardId = value;
    this._setInv(inv, true, enumInvZ7Z8Str.floatingText);
    this.tell(msg);
  }

  _onSeasonMedal(msg: Granted<eCmdType.season_medal>): void {
    const [, action, , type] = msg.value2;
    const [, inv, value, text] = msg.value1;
    const { medal } = this.data;
    const record = fromJson(text);
    // The record names its own season, so it may belong to another than the current one.
    if (record) (medal.dataDic[record.seasonId] ??= new OneMedalData()).copydata(record);
    if (action === SeasonAction.Progress) medal.typeDic[type] = Number(value);
    // Of this command's replies, those to a Claim are the ones whose inventory is booked.
    if (action === SeasonAction.Claim) this._setInv(inv);
    this.tell(msg);
  }

  _onSeasonScore(msg: Granted<eCmdType.season_score>): void {
    const [, , season] = msg.value2;
    const [, inv, score] = msg.value1;
    // Whole, since a branch of the last season must not stay.
    this.data.scoreDic[season] = new SeasonScoreData().copydata(fromJson(score));
    this._setInv(inv);
    this.tell(msg);
  }

  /** Books a reward, and shows it unless told not to. */
  _setInv(str: InventoryText, pop = true, tag = ""): void {
    const delta = fromJson(str);
    // Replies without a reward come through here too and leave the inventory alone.
    if (!delta) return;
    const inv = new InventoryAddGS2C().copydata(delta);
    inv.z7z8Str = tag;
    if (pop) DC.onInventoryData(inv);
    else DC.addInventoryToC(inv);
  }

  /** The power that the skill book has brought. */
  _setCombat(power: string): void {
    // The old power is read before the new one is handed over, so that the receiver gets both.
    if (power) DC.onCombatChag({ oldPower: DC.selfVo.combatPower, newPower: Number(power) });
  }

  private passTask(type: number, mission: number): UserSeasonBPTask {
    // Creates the type's table and the task's record on first use, so callers can write to a task
    // that has not been seen before.
    return ((this.data.bp.tDic[type] ??= {})[mission] ??= new UserSeasonBPTask());
  }

  private tell(msg: Granted<SeasonCommand>): void {
    E.ins.event(EventName.VQ_SEASON_NET_DATA_CHANGED, msg);
  }
}

/**
 * Adds this event to the Payloads interface of the event manager, so that senders and listeners
 * are type-checked against the reply.
 */
declare module "../../manager/E" {
  interface Payloads {
    /** The reply that brought the change; none when the server has sent the whole record anew. */
    [EventName.VQ_SEASON_NET_DATA_CHANGED]: [msg?: Granted<SeasonCommand>];
  }
}
