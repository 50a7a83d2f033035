import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { unionMirageData } from "../../../message/vq/unionPlaces";
import { game } from "../../game";
import { floatLuckImage } from "../../module/VQGuildWorld/floatLuckImage";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager, UINameConst } from "../FGUI";
import { DC, GSMIns } from "./DC";
import { GuildMine } from "./GuildMine";
import { neighbours } from "./neighbours";

const NOT_SIGNED_UP = -1;

/** The guild's mirage. Its counts of the day and the week lapse when they are read. */
export abstract class GuildMirage extends GuildMine {
  /** The kind of car that the user has signed up for, or -1. */
  static getMirageSignType(username: string): number {
    const queues = Object.entries(DC.mirageData.signUser);
    const kind = queues.find(([, users]) => Object.hasOwn(users, username))?.[0];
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
    const dayBegun = DateUtil.isAcrossTimePoint(this._mirageBlessingGiftTime);
    if (dayBegun) {
      this._mirageBlessingGiftTime = dayBegun;
      this._mirageBlessingGiftCount = 0;
    }
    return this._mirageBlessingGiftCount;
  }

  get mirageElementValArr(): number[] {
    return (this._mirageElementValArr = this.ofThisWeek(this._mirageElementValArr));
  }

  get mirageElementRewardArr(): number[] {
    return (this._mirageElementRewardArr = this.ofThisWeek(this._mirageElementRewardArr));
  }

  override init(): void {
    super.init();
    GSMIns.onReply(eCmdType.unionMirageApplyInfo, this, this.onUnionMirageApplyInfo)
      .onReply(eCmdType.unionGetElementGift, this, this.onUnionGetElementGift)
      .onReply(eCmdType.unionGetBlessingGift, this, this.onUnionGetBlessingGift)
      .onReply(eCmdType.unionBlessingInfo, this, this.onUnionBlessingInfo)
      .onReply(eCmdType.unionMirageRewardInfo, this, this.onUnionMirageRewardInfo)
      .onReply(eCmdType.unionMirageReward, this, this.onUnionMirageReward)
      .onReply(eCmdType.unionMirageBoxInfo, this, this.onUnionMirageBoxInfo)
      .onReply(eCmdType.unionMirageTeam, this, this.onUnionMirageTeam);
  }

  onUnionMirageApplyInfo({
    value2: [result],
    value1: [, users],
  }: Reply<eCmdType.unionMirageApplyInfo>): void {
    if (result !== 0 && isInGuild()) this.mirageData.signUser = fromJson(users) ?? {};
  }

  onUnionGetElementGift({
    value2: [result, , time],
    value1,
  }: Reply<eCmdType.unionGetElementGift>): void {
    const [, values, rewards, inv] = value1;
    if (result === 0 || !isInGuild()) return;
    this._mirageElementPowerTime = time;
    this._mirageElementValArr = fromJson(values) ?? [];
    this._mirageElementRewardArr = fromJson(rewards) ?? [];
    this.onInventoryData(fromJson(inv));
  }

  onUnionGetBlessingGift({ value2, value1: [, inv] }: Reply<eCmdType.unionGetBlessingGift>): void {
    if (value2[0] === 0 || !isInGuild()) return;
    this.onInventoryData(fromJson(inv));
    this.onUnionBlessingInfo({ value2 });
    FGUIManager.ins.closePanel(UINameConst.VQGuildMirageMsgView.uiName);
    neighbours.FloatEffect?.upItems("祝福成功");
  }

  onUnionBlessingInfo({
    value2: [, count, time],
  }: Pick<Reply<eCmdType.unionBlessingInfo>, "value2">): void {
    this._mirageBlessingGiftTime = time;
    this._mirageBlessingGiftCount = count;
  }

  onUnionMirageRewardInfo({
    value2: [result],
    value1: [, rewards, extra],
  }: Reply<eCmdType.unionMirageRewardInfo>): void {
    if (result === 0) return;
    this.mirageRewardList = fromJson(rewards) ?? [];
    this.mirageRewardListExtra = fromJson(extra) ?? [];
  }

  onUnionMirageReward({
    value2: [result],
    value1: [, inv, extra],
  }: Reply<eCmdType.unionMirageReward>): void {
    if (result === 0) return;
    this.addInventoryToC(fromJson(inv));
    this.addInventoryToC(fromJson(extra));
    this.mirageRewardList = [];
    this.mirageRewardListExtra = [];
  }

  onUnionMirageBoxInfo({
    value2: [result],
    value1: [, boxs],
  }: Reply<eCmdType.unionMirageBoxInfo>): void {
    if (result !== 0) this.mirageData.boxs = fromJson(boxs) ?? {};
  }

  onUnionMirageTeam({ value2: [result], value1: [, cars] }: Reply<eCmdType.unionMirageTeam>): void {
    if (result === 0) return;
    this.mirageData.carData = fromJson(cars) ?? {};
    E.ins.event(EventName.VQ_SLG_CAR_CHANGE);
  }

  private ofThisWeek(list: number[]): number[] {
    const time = this._mirageElementPowerTime;
    const isStale = time > 0 && !DateUtil.isSameWeek(time, ServerTime.serverTime);
    return isStale && list.length > 0 ? [] : list;
  }
}

function isInGuild(): boolean {
  return game.VQGuildMgr?.ins.inGuild ?? false;
}
