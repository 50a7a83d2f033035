/*
 * Holds what the client knows of the guild's mirage: the sign-ups, cars and boxes, the rewards,
 * and the counts of element power and blessings. Handlers registered in init fill the fields from
 * server replies, turning missing lists and maps into empty ones so that readers need no null
 * checks. Counts that belong to a day or a week are stored with their time, and the getters drop
 * them once that time is past. So read through the getters, not through the underscored fields.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { unionMirageData } from "../../../message/vq/unionPlaces";
import { game } from "../../game";
import { FloatEffect } from "../../module/floatText/FloatEffect";
import { floatLuckImage } from "../../module/VQGuildWorld/floatLuckImage";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { E } from "../E";
import { EventName } from "../EventName";
import { renewFace } from "../faces";
import { FGUIManager, UINameConst } from "../FGUI";
import { DC, GSMIns } from "./DC";
import { GuildMine } from "./GuildMine";

const NOT_SIGNED_UP = -1;

/** The guild's mirage. Its counts of the day and the week lapse when they are read. */
export abstract class GuildMirage extends GuildMine {
  /** The kind of car that the user has signed up for, or -1. */
  static getMirageSignType(username: string): number {
    const queues = Object.entries(DC.mirageData.signUser);
    // The sign-ups are keyed by the kind of car, then by username: with { "2": { ann: … } } the
    // result for ann is 2. Object.hasOwn keeps inherited names such as "constructor" from counting
    // as users.
    const kind = queues.find(([, users]) => Object.hasOwn(users, username))?.[0];
    // Object keys are strings, so the kind is turned back into a number.
    return kind === undefined ? NOT_SIGNED_UP : Number(kind);
  }

  static floatGodLucky(): void {
    if (FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)) floatLuckImage();
  }

  readonly mirageData = new unionMirageData();
  mirageRewardList: number[] = [];
  mirageRewardListExtra: number[] = [];
  _mirageElementPowerTime = 0;
  _mirageElementValArr: number[] = [];
  _mirageElementRewardArr: number[] = [];
  _mirageBlessingGiftTime = 0;
  _mirageBlessingGiftCount = 0;

  /** The blessings sent today. */
  get mirageBlessingGiftCount(): number {
    // A truthy result is itself the new time. Storing it with the count of 0 makes the next read
    // measure from there, so this getter changes state.
    const dayBegun = DateUtil.isAcrossTimePoint(this._mirageBlessingGiftTime);
    if (dayBegun) {
      this._mirageBlessingGiftTime = dayBegun;
      this._mirageBlessingGiftCount = 0;
    }
    return this._mirageBlessingGiftCount;
  }

  get mirageElementValArr(): number[] {
    // The list is written back, so a stale one is dropped for good at the first read.
    return (this._mirageElementValArr = this.ofThisWeek(this._mirageElementValArr));
  }

  get mirageElementRewardArr(): number[] {
    return (this._mirageElementRewardArr = this.ofThisWeek(this._mirageElementRewardArr));
  }

  override init(): void {
    super.init();
    GSMIns.onGranted(eCmdType.unionMirageApplyInfo, this, this.onUnionMirageApplyInfo)
      .onGranted(eCmdType.unionGetElementGift, this, this.onUnionGetElementGift)
      .onGranted(eCmdType.unionGetBlessingGift, this, this.onUnionGetBlessingGift)
      .onGranted(eCmdType.unionBlessingInfo, this, this.onUnionBlessingInfo)
      .onGranted(eCmdType.unionMirageRewardInfo, this, this.onUnionMirageRewardInfo)
      .onGranted(eCmdType.unionMirageReward, this, this.onUnionMirageReward)
      .onGranted(eCmdType.unionMirageBoxInfo, this, this.onUnionMirageBoxInfo)
      .onGranted(eCmdType.unionMirageTeam, this, this.onUnionMirageTeam);
    E.ins.on(EventName.VQ_FACE_RENEWED, this, (face) => {
      // A queue is a map of users, and a user may stand in more than one, so the new face is
      // offered to every queue.
      for (const queue of Object.values(this.mirageData.signUser))
        renewFace(Object.values(queue), face);
    });
  }

  onUnionMirageApplyInfo({ value1: [, users] }: Granted<eCmdType.unionMirageApplyInfo>): void {
    if (isInGuild()) this.mirageData.signUser = fromJson(users) ?? {};
  }

  onUnionGetElementGift({
    value2: [, , time],
    value1,
  }: Granted<eCmdType.unionGetElementGift>): void {
    const [, values, rewards, inv] = value1;
    if (!isInGuild()) return;
    // One time serves both lists: ofThisWeek judges the values and the rewards by it, so it has to
    // be stored along with them.
    this._mirageElementPowerTime = time;
    this._mirageElementValArr = fromJson(values) ?? [];
    this._mirageElementRewardArr = fromJson(rewards) ?? [];
    this.onInventoryData(fromJson(inv));
  }

  onUnionGetBlessingGift({
    value2,
    value1: [, inv],
  }: Granted<eCmdType.unionGetBlessingGift>): void {
    if (!isInGuild()) return;
    this.onInventoryData(fromJson(inv));
    // The numbers of this reply have the same layout as those of the info reply, so its handler
    // stores them.
    this.onUnionBlessingInfo({ value2 });
    FGUIManager.ins.closePanel(UINameConst.VQGuildMirageMsgView.uiName);
    FloatEffect.upItems("祝福成功");
  }

  onUnionBlessingInfo({
    value2: [, count, time],
  }: Pick<Granted<eCmdType.unionBlessingInfo>, "value2">): void {
    // The time and the count belong together: the getter decides by the time whether the count
    // still holds.
    this._mirageBlessingGiftTime = time;
    this._mirageBlessingGiftCount = count;
  }

  onUnionMirageRewardInfo({
    value1: [, rewards, extra],
  }: Granted<eCmdType.unionMirageRewardInfo>): void {
    this.mirageRewardList = fromJson(rewards) ?? [];
    this.mirageRewardListExtra = fromJson(extra) ?? [];
  }

  onUnionMirageReward({ value1: [, inv, extra] }: Granted<eCmdType.unionMirageReward>): void {
    this.addInventoryToC(fromJson(inv));
    this.addInventoryToC(fromJson(extra));
    // Once the rewards are in the inventory, nothing is left to show as pending.
    this.mirageRewardList = [];
    this.mirageRewardListExtra = [];
  }

  onUnionMirageBoxInfo({ value1: [, boxs] }: Granted<eCmdType.unionMirageBoxInfo>): void {
    this.mirageData.boxs = fromJson(boxs) ?? {};
  }

  onUnionMirageTeam({ value1: [, cars] }: Granted<eCmdType.unionMirageTeam>): void {
    this.mirageData.carData = fromJson(cars) ?? {};
    // Raised after the cars are stored, so that listeners read the new ones.
    E.ins.event(EventName.VQ_SLG_CAR_CHANGE);
  }

  /**
   * A time of 0 means that none is known, and the list is then kept. An empty list is handed back
   * as it is, so repeated reads in a later week return the same array instead of a new one each
   * time.
   */
  private ofThisWeek(list: number[]): number[] {
    const time = this._mirageElementPowerTime;
    const isStale = time > 0 && !DateUtil.isSameWeek(time, ServerTime.serverTime);
    return isStale && list.length > 0 ? [] : list;
  }
}

/**
 * While there is no guild manager, the player counts as being in no guild.
 */
function isInGuild(): boolean {
  return game.VQGuildMgr?.ins.inGuild ?? false;
}
