/*
 * Keeps the client's state of the guild escort and speaks with the server about it. The static
 * methods send requests; the handlers registered in the constructor store the replies in the
 * fields and mostly raise an event, on which the windows read the fields again. The two requests
 * for the car lists pass through isReady, which puts them off until the server's time is known and
 * drops them outside the guild or the escort's time. The robbery counts come with several replies,
 * each with its own order of values.
 */
import type { DisplayNode } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, type FightResult, fromJson, type Plain } from "../../../message/commands";
import { eRankType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { RankDataC2GS, RankDataGS2C } from "../../../message/game/RankMsg";
import type { cUnionRankData } from "../../../message/vq/unionData";
import type {
  cCarryingCarHistoryInfo,
  cCarryingCarInfo,
  cCarryingFightInfo,
} from "../../../message/vq/unionPlaces";
import { game } from "../../game";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, openInTurn, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildEscortGoodsTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { getRankInfo } from "../../utils/VQViewUtils/replies";
import { showSK } from "../../utils/VQViewUtils/skeletons";
import { FightSettlementType, VQResUrlEm } from "../../VQDefines";
import { beginReplay, endReplay } from "../combat/combat-replay";
import { makeWay, showFightSettlement } from "../combat/fightFlow";
import { WorldFightSign } from "../combat/WorldFightSign";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { mayEnter } from "../VQGuildWorld/mayEnter";
import type { GuildWorldPart } from "../VQGuildWorld/mgr/GuildWorldPart";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import {
  activityWeek,
  CarState,
  isEscortWeek,
  isOnDuty,
  secondsUntilEscort,
  stateAt,
} from "./rules";

export type Car = Plain<cCarryingCarInfo>;
export type CarFight = Plain<cCarryingFightInfo>;
export type CarHistory = Plain<cCarryingCarHistoryInfo>;
type RankInfo = ReturnType<typeof getRankInfo>;

const GROUND = "fightSite2.jpg";
const MOST_RANKS = 100;
/** The page of the others' cars. */
const OTHERS = 1;
/** Asked for by itself, again and again. */
const QUIET = { quiet: true, parallel: true } as const;

/** The guild's escort: the player's cars, those that he can rob, and what has come of both. */
export class VQGuildEscortMgr implements GuildWorldPart {
  /**
   * Everybody has to come through here. The constructor joins the guild's world and registers the
   * reply handlers, so a second instance would register them all again.
   */
  static get ins(): VQGuildEscortMgr {
    return single(VQGuildEscortMgr);
  }

  selfCarArr: Car[] = [];
  /** Less those from which he has nothing more to get. */
  otherCarArr: Car[] = [];
  /**
   * The free and the paid tries that are left. buyRobNum counts the purchases instead, so it picks
   * the next price and does not fall when a try is used.
   */
  freeRobNum = 0;
  chargeRobNum = 0;
  buyRobNum = 0;
  fightLogs: CarFight[] = [];
  escortHistory: CarHistory[] = [];
  /** The car that a list is wanted with, while the server's time has not come. */
  guid = "";

  constructor() {
    VQGuildSLGDataMgr.ins.join(this);
    GSMIns.onGranted(eCmdType.CarryCarInfo, this, this.carryCarInfoMsg)
      .onGranted(eCmdType.CarryCarList, this, this.carryCarListMsg)
      .onGranted(eCmdType.CarryCarChange, this, this.carryCarChangeMsg)
      .onGranted(eCmdType.CarryCarStart, this, this.carryCarStartMsg)
      .onGranted(eCmdType.CarryCarBuyRob, this, this.carryCarBuyRobMsg)
      .onGranted(eCmdType.CarryCarRob, this, this.carryCarRobMsg)
      .onGranted(eCmdType.CarryCarGetLog, this, this.carryCarGetLogMsg)
      .onGranted(eCmdType.CarryCarGetHistory, this, this.carryCarGetHistoryMsg)
      .onGranted(eCmdType.CarryCarGetReward, this, this.carryCarGetRewardMsg)
      .onGranted(eCmdType.guildRank, this, this.resGuildRank)
      .onRecord(RankDataGS2C, this, this.resRankData);
  }

  // When it runs.

  /** 0 for the first week with an escort, -1 for the week before it. */
  get activityWeek(): number {
    return activityWeek(DC.selfVo.svrOpenTime, ServerTime.serverTime);
  }

  /** The server is old enough. */
  get isActivityFuncOpen(): boolean {
    return this.activityWeek >= 0;
  }

  get isActivityStart(): boolean {
    return isEscortWeek(DC.selfVo.svrOpenTime, ServerTime.serverTime);
  }

  /**
   * Both conditions are needed: the server must be old enough, and the present week must be one
   * with an escort.
   */
  get isOpen(): boolean {
    return this.isActivityFuncOpen && this.isActivityStart;
  }

  /** In seconds; 0 while it runs. */
  get activityStartTime(): number {
    return secondsUntilEscort(DC.selfVo.svrOpenTime, ServerTime.serverTime);
  }

  get activityStartTimeString(): string {
    return this.startText("后开启");
  }

  get activityStartTimeString2(): string {
    return this.startText("");
  }

  /** How many of today's cars have set out. */
  get escortNum(): number {
    // An endTime of 0 marks a car that still stands in the yard: of three cars with endTime 0, 500
    // and 0, one has set out.
    return this.selfCarArr.filter(({ endTime }) => endTime !== 0).length;
  }

  /** A car waits to be sent or fetched. At night none sets out. */
  get isCalled(): boolean {
    const now = ServerTime.serverTime;
    const waits = (car: Car) => {
      const state = stateAt(car, now);
      return state === CarState.Home || (state === CarState.Waits && isOnDuty(now));
    };
    // Outside the escort's time the answer is false, whatever cars are still in the list.
    return this.isOpen && this.selfCarArr.some(waits);
  }

  // A part of the guild's world.

  request(): void {
    VQGuildEscortMgr.getCarryCarInfo();
    VQGuildEscortMgr.getCarryCarList();
  }

  /** New cars stand in the yard, and the robberies are counted anew. After its week it is empty. */
  newDay(): void {
    // request asks for both lists anew, so the old ones stand until the replies replace them.
    if (this.isOpen) this.request();
    else this.clear();
  }

  clear(): void {
    // The lists give way to new arrays and are not emptied in place, so whoever still holds an old
    // array keeps its contents.
    Object.assign(this, { selfCarArr: [], otherCarArr: [], fightLogs: [], escortHistory: [] });
    this.freeRobNum = this.chargeRobNum = this.buyRobNum = 0;
    E.ins.event(EventName.VQ_GUILD_ESCORT_SELF_CARINFO);
  }

  // Looks.

  static getCarSpineName(car: Car | CarHistory | undefined): string {
    if (!car) return "idle_a";
    // Robbers are looked at before endTime, so a robbed car keeps "run2_a" whether or not it has
    // come home. Only an unrobbed car is told apart by endTime: "idle_a" at 0, otherwise "run_a".
    const robbers = "carryUserList" in car ? car.carryUserList : car.carryUser;
    if (robbers.length > 0) return "run2_a";
    return car.endTime === 0 ? "idle_a" : "run_a";
  }

  static createCar(cfgId: number, parent: DisplayNode, animation: string, scale: number): void {
    const row = VQGuildEscortGoodsTbl.getCfg(cfgId);
    if (!row) return;
    void showSK(VQResUrlEm.slgSpine + row.spine, parent, {
      ...{ scale, aniName: animation, aniMode: 0 },
    });
  }

  // Requests.

  static getCarryCarInfo(): void {
    if (VQGuildEscortMgr.ins.isReady()) ask(VQGuildEscortMgr.ins, eCmdType.CarryCarInfo, QUIET);
  }

  /** With a guid the server includes that car. */
  static getCarryCarList(guid = ""): void {
    const { ins } = VQGuildEscortMgr;
    // onServerTime asks again with this guid. Of several calls before the server's time is known,
    // the last one decides what is kept.
    if (!ServerTime.isInited) ins.guid = guid;
    if (!ins.isReady()) return;
    // The event is raised here and not in carryCarListMsg, because only this call knows which guid
    // the list was wanted with.
    ask(ins, eCmdType.CarryCarList, { ...QUIET, strvalue: guid ? [guid] : [] }, () =>
      E.ins.event(EventName.VQ_GUILD_ESCORT_OTHER_CARLIST, guid),
    );
    ins.guid = "";
  }

  static getCarryCarStart(guid: string): void {
    ask(VQGuildEscortMgr.ins, eCmdType.CarryCarStart, { strvalue: [guid] });
  }

  static getCarryCarChange(guid: string): void {
    ask(VQGuildEscortMgr.ins, eCmdType.CarryCarChange, { strvalue: [guid] });
  }

  static getCarryCarGetReward(guid: string): void {
    ask(VQGuildEscortMgr.ins, eCmdType.CarryCarGetReward, { strvalue: [guid] });
  }

  static getCarryCarShare(guid: string, onFailed?: () => void): void {
    ask(VQGuildEscortMgr.ins, eCmdType.CarryCarShare, { strvalue: [guid], onFailed }, () =>
      FloatEffect.upItems("喊过了，在团里的聊天"),
    );
  }

  static getCarryCarRob(guid: string): void {
    const { ins } = VQGuildEscortMgr;
    // Refused: it is home, or others have taken all that there was.
    const onFailed = (refusal?: string) => refusal && ins.letGo(guid);
    ask(ins, eCmdType.CarryCarRob, { strvalue: [guid], alone: true, onFailed });
  }

  static getCarryCarBuyRob(count: number): void {
    ask(VQGuildEscortMgr.ins, eCmdType.CarryCarBuyRob, { value: [count], alone: true });
  }

  static getCarryCarLog(): void {
    ask(VQGuildEscortMgr.ins, eCmdType.CarryCarGetLog, {});
  }

  static getCarryCarHistory(): void {
    ask(VQGuildEscortMgr.ins, eCmdType.CarryCarGetHistory, {});
  }

  static reqRank(type: eRankType): void {
    // The guilds' rank has a command of its own and comes back to resGuildRank. Other types go out
    // as a rank record that asks for places 1 to 100; resRankData takes up the reply for
    // carryCarRank.
    if (type === eRankType.carryCarUnionRank)
      ask(VQGuildEscortMgr.ins, eCmdType.guildRank, { value: [type] });
    else GSMIns.sendServer(RankDataC2GS.with({ rankIdArr: [type, 1, MOST_RANKS] }));
  }

  /** Leads to a car that somebody has shown in the chat. */
  openShared(guid: string): void {
    const { VQGuildEscortView } = UINameConst;
    if (!mayEnter(VQGuildEscortView.uiName)) return;
    FGUIManager.ins.show(VQGuildEscortView, guid, { showAni: enumWindowAniType.Scale });
  }

  /** Shows the robbery, and then what it has brought. */
  doPlayBack(result: FightResult, isWin: boolean, inv: InventoryAddGS2C | undefined): void {
    // If no way can be made, only the show is skipped: carryCarRobMsg has already added the loot
    // to the inventory.
    if (!makeWay()) return;
    // handle is set only once beginReplay has returned, so the settlement that ends the replay
    // with it must come to its end later than that.
    const handle = beginReplay(result, WorldFightSign.Arena, GROUND, () =>
      showFightSettlement({
        type: FightSettlementType.Other,
        isWin,
        reward: inv ? ItemMgr.getItemArr(inv, true) : [],
        endCallback: () => {
          endReplay(handle);
          // The player may no longer be in the guild when the settlement closes. If he is, he
          // returns to the page of the others' cars, from which he came to rob.
          if (VQGuildMgr.ins.inGuild)
            FGUIManager.ins.leadBack(UINameConst.VQGuildEscortView, { args: OTHERS });
        },
      }),
    );
  }

  private startText(ending: string): string {
    const left = this.activityStartTime;
    // The ending follows a countdown only. While the escort runs, both start texts read the same.
    return left === 0 ? "正在进行..." : DateUtil.getDHorMS_countdown(left) + ending;
  }

  /** Before the server's time is known it waits for it, once, and asks then. */
  isReady(): boolean {
    if (!ServerTime.isInited) {
      // Taking the listener off first keeps it single: request calls isReady twice in a row, and
      // each call would otherwise add one.
      E.ins.off(EventName.SERVER_TIME_UPDATE, this, this.onServerTime);
      E.ins.once(EventName.SERVER_TIME_UPDATE, this, this.onServerTime);
      return false;
    }
    // A false answer from here, unlike the one above, arranges no second attempt. The caller's
    // request is simply dropped.
    return VQGuildMgr.ins.inGuild && this.isOpen;
  }

  private onServerTime(): void {
    VQGuildEscortMgr.getCarryCarInfo();
    VQGuildEscortMgr.getCarryCarList(this.guid);
  }

  // Replies.

  private carryCarInfoMsg({ value1, value2 }: Granted<eCmdType.CarryCarInfo>): void {
    // The counts stand at positions 2 to 4, free, paid, bought: [0, 0, 1, 2, 3] means 1 free try,
    // 2 paid ones left and 3 purchases. All are set before the event, so its listeners see counts
    // and cars of the same reply.
    [, , this.freeRobNum, this.chargeRobNum, this.buyRobNum] = value2;
    this.selfCarArr = fromJson(value1[1]);
    E.ins.event(EventName.VQ_GUILD_ESCORT_SELF_CARINFO);
  }

  private carryCarListMsg({ value1: [, cars] }: Granted<eCmdType.CarryCarList>): void {
    // No event here: the callback in getCarryCarList raises it. A reply without a list leaves the
    // former cars standing.
    if (cars) this.otherCarArr = fromJson(cars);
  }

  private carryCarChangeMsg({ value1: [, text, inv] }: Granted<eCmdType.CarryCarChange>): void {
    // The inventory is booked before the car is looked up, so it counts even if the car is no
    // longer in the list.
    if (inv) DC.addInventoryToC(fromJson(inv));
    const car: Car = fromJson(text);
    if (this.replace(car)) E.ins.event(EventName.VQ_GUILD_ESCORT_CAR_REFRESH, [car]);
  }

  private carryCarStartMsg({ value1: [, text] }: Granted<eCmdType.CarryCarStart>): void {
    const car: Car = fromJson(text);
    if (this.replace(car)) E.ins.event(EventName.VQ_GUILD_ESCORT_START, [car]);
  }

  private carryCarBuyRobMsg({ value1, value2 }: Granted<eCmdType.CarryCarBuyRob>): void {
    // Here the order is bought, paid, free, from position 1: the reverse of the info reply. [0, 3,
    // 1, 0] means 3 purchases, 1 paid try left and no free one.
    [, this.buyRobNum, this.chargeRobNum, this.freeRobNum] = value2;
    if (value1[1]) DC.addInventoryToC(fromJson(value1[1]));
  }

  private carryCarRobMsg({ value1, value2 }: Granted<eCmdType.CarryCarRob>): void {
    const [, isWin, freeRobs, paidRobs] = value2;
    const [, text, fight, guid] = value1;
    this.freeRobNum = freeRobs;
    this.chargeRobNum = paidRobs;
    // The plain object becomes a real record, which serves both the inventory and the settlement.
    // Without a text there is no loot, and the settlement shows an empty reward.
    const inv = text ? new InventoryAddGS2C().copydata(fromJson(text)) : undefined;
    if (inv) DC.addInventoryToC(inv);
    if (fight) this.doPlayBack(fromJson(fight), isWin === 1, inv);
    // The car goes after a lost fight as well as after a won one, so an answered robbery cannot be
    // repeated from this list.
    this.letGo(guid);
  }

  /** There is nothing more to take from this one. */
  private letGo(guid: string): void {
    this.otherCarArr = this.otherCarArr.filter(({ GUID }) => GUID !== guid);
    // The event goes out even if the list held no such car, so a window opened on a car from
    // elsewhere still hears of it.
    E.ins.event(EventName.VQ_GUILD_ESCORT_ROB, [guid]);
  }

  private carryCarGetLogMsg({ value1: [, logs] }: Granted<eCmdType.CarryCarGetLog>): void {
    this.fightLogs = fromJson(logs);
    E.ins.event(EventName.VQ_GUILD_ESCORT_FIGHTLOG, [this.fightLogs]);
  }

  private carryCarGetHistoryMsg({
    value1: [, history],
  }: Granted<eCmdType.CarryCarGetHistory>): void {
    this.escortHistory = fromJson(history);
    E.ins.event(EventName.VQ_GUILD_ESCORT_HISTORY, [this.escortHistory]);
  }

  private carryCarGetRewardMsg({
    value1: [, text, guid],
    value2: [, , adventure],
  }: Granted<eCmdType.CarryCarGetReward>): void {
    // The car may be missing from the list. The reward is booked and shown all the same, and the
    // window and the event then get undefined.
    const car = this.selfCarArr.find(({ GUID }) => GUID === guid);
    if (text) {
      const inv = new InventoryAddGS2C().copydata(fromJson(text));
      DC.addInventoryToC(inv);
      const { VQGuildEscortNiceEvtTip: view } = UINameConst;
      openInTurn(view, () =>
        FGUIManager.ins.createOrOpenPanel2(view, {
          ...{ args: [car, inv, adventure], showAni: enumWindowAniType.Scale, isCloseOther: false },
        }),
      );
    }
    // The mark is set on the object within selfCarArr, so the car stays in the list as one that
    // has been fetched.
    if (car) car.isGetReward = true;
    E.ins.event(EventName.VQ_GUILD_ESCORT_GET_REWARD, [car]);
  }

  private resGuildRank({ value1, value2 }: Granted<eCmdType.guildRank>): void {
    const [, type, place] = value2;
    const [, rows, score] = value1;
    // Replies for any other rank type are ignored here.
    if (type !== eRankType.carryCarUnionRank) return;
    const guilds = rows ? fromJson(rows) : [];
    // The score arrives as text among the string values and is turned into a number for the
    // listeners.
    E.ins.event(EventName.VQ_GUILD_ESCORT_GRANK, [place, Number(score), guilds]);
  }

  private resRankData(reply: RankDataGS2C): void {
    if (reply.rankIdArr[0] !== eRankType.carryCarRank) return;
    // The record is cleared after its listeners.
    const info = getRankInfo(reply, eRankType.carryCarRank);
    const ranks = info.ranks.map((row) => row.copyOne());
    E.ins.event(EventName.VQ_GUILD_ESCORT_PRANK, [{ ...info, ranks }]);
  }

  private replace(car: Car): boolean {
    const at = this.selfCarArr.findIndex(({ GUID }) => GUID === car.GUID);
    // The new state takes the old one's place, so the order of the cars is kept. A car that is not
    // in the list is not added; the callers then raise no event.
    if (at >= 0) this.selfCarArr[at] = car;
    return at >= 0;
  }
}

declare module "../../game" {
  interface Game {
    VQGuildEscortMgr: typeof VQGuildEscortMgr;
  }
}
// The class itself is handed over, not an instance, so the static requests can be reached through
// game, and the instance through ins.
game.VQGuildEscortMgr = VQGuildEscortMgr;

/**
 * Ties each event to the tuple of arguments that its listeners get. A changed payload has to be
 * changed here and where it is raised.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_ESCORT_CAR_REFRESH]: [car: Car];
    [EventName.VQ_GUILD_ESCORT_START]: [car: Car];
    /** With the car that the list was wanted with, if any. */
    [EventName.VQ_GUILD_ESCORT_OTHER_CARLIST]: [guid: string];
    [EventName.VQ_GUILD_ESCORT_ROB]: [guid: string];
    [EventName.VQ_GUILD_ESCORT_FIGHTLOG]: [logs: CarFight[]];
    [EventName.VQ_GUILD_ESCORT_HISTORY]: [history: CarHistory[]];
    [EventName.VQ_GUILD_ESCORT_GET_REWARD]: [car: Car | undefined];
    [EventName.VQ_GUILD_ESCORT_GRANK]: [
      place: number,
      score: number,
      rows: Plain<cUnionRankData>[],
    ];
    [EventName.VQ_GUILD_ESCORT_PRANK]: [info: RankInfo];
  }
}
