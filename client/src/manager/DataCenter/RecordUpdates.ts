import { GameSocketManager, type Granted } from "../../../loginmodule/manager/GameSocketManager";
import { currenciesOf } from "../../../message/applyInventory";
import { eCmdType } from "../../../message/commands";
import { BaseUserData1 } from "../../../message/game/BaseUserData";
import { GetSvrTimeGS2C } from "../../../message/game/GCommonMsg";
import { EveryDayChgGS2C, InitEndGS2C } from "../../../message/game/GLoginMsg";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { UserMailList } from "../../../message/game/MailMsg";
import { LotteryData } from "../../../message/game/TreasureHuntMsg";
import { changeData, UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { daysBetween, timeOfDay } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { TopView } from "./TopView";

/** What is raised, with its arguments, when the server has replaced a field of the record. */
const FIELD_EVENTS: Partial<Record<keyof UserDataGS2C, [EventName, ...unknown[]]>> = {
  arenaData: [EventName.VQ_ARENA_UPDATE],
  vipData: [EventName.VQ_REFRESH_RECHARGE_INFO],
  bagData: [EventName.UPDATE_BAG],
  equipData: [EventName.EQUIP_CHANGE],
  deputyData: [EventName.DEPUTY_POS_DATA_CHANGED],
  formationData: [EventName.DEPUTY_POS_DATA_CHANGED],
  taskData: [EventName.TASK_DATA_CHANGE],
  newTask: [EventName.NEW_TASK_CHANGE, false],
  activeData: [EventName.ACTIVE_TASK_DATA_CHANGE],
  dailyData: [EventName.VQ_CHECKIN_DATA_CHANGED],
  flData: [EventName.VQ_FRIENDSHIP_DATA],
  vq_ETData: [EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH],
  playerData: [EventName.VQ_REFRESH_PLAYER_DATA],
  skillArr: [EventName.VQ_ROLE_SKILLS_CHANGED],
  bpData: [EventName.VQ_BATTLE_PASS_DATA_CHANGED],
  seasonData: [EventName.VQ_SEASON_NET_DATA_CHANGED],
  tiantiData: [EventName.TIAN_TI_DATA_UPDATE],
  userWorldBossData: [EventName.VQ_WORLD_BOSS_UPDATE],
  vq_exploreChapterData: [EventName.VQ_EXPLORE_DATA_RECEIVED],
};

/** The record as the server sends it whole: at the login, after a reconnection, field by field. */
export abstract class RecordUpdates extends TopView {
  /** The role grade at the end of start-up, less one. */
  firstshipGrade = 0;
  /** A time in the day of which the record tells. */
  dayOfRecord = 0;
  private hasStarted = false;
  /** The record has come whole, and the time that tells its day has not. */
  private isOfUnknownDay = false;

  override init(): void {
    super.init();
    const { selfVo } = this;
    GSMIns.onRecord(UserDataGS2C, this, this.onUserData)
      .onRecord(BaseUserData1, this, (msg: BaseUserData1) => selfVo.copydata(msg))
      .onRecord(LotteryData, this, (msg: LotteryData) => selfVo.lotteryData.copydata(msg))
      .onRecord(UserMailList, this, (msg: UserMailList) => selfVo.mailData.copydata(msg))
      .onRecord(InitEndGS2C, this, this.onInitEndGS2C)
      .onRecord(GetSvrTimeGS2C, this, this.onTime)
      .onRecord(EveryDayChgGS2C, this, ({ svrTime }) => this.beginDay(svrTime))
      .onGranted(eCmdType.userDataChg, this, this.onExporeChapterDataMsg);
  }

  /** Ends the records of a login, also of the one that follows a lost connection. */
  onInitEndGS2C(): void {
    this.initDeputyDic();
    this.releaseCustomData();
    this.firstshipGrade = this.selfVo.shipGrade - 1;
    this.hasStarted = true;
    GameSocketManager.firstConnect = false;
    this.isOfUnknownDay = true;
    E.ins.event(EventName.INIT_SELFSETOVER);
  }

  /** The server tells a new day to who is there. Who was away finds it by the time at his return. */
  private onTime({ time }: GetSvrTimeGS2C): void {
    if (!this.isOfUnknownDay) return;
    this.isOfUnknownDay = false;
    const before = this.dayOfRecord || time;
    this.dayOfRecord = time;
    if (daysBetween(before, time, timeOfDay(DateUtil.resetHour)) > 0) this.beginDay(time);
  }

  private beginDay(time: number): void {
    this.dayOfRecord = time;
    E.ins.event(EventName.ON_EVERY_DAY);
  }

  onExporeChapterDataMsg({ value1: [name, ...texts] }: Granted<eCmdType.userDataChg>): void {
    if (name !== "UserDataGS2C") return;
    const fields = texts.filter((_, at) => at % 2 === 0);
    this.rewrite(fields, () => changeData(this.selfVo, texts));
    E.ins.event(EventName.ExporeChapterDataMsg);
  }

  private onUserData(msg: UserDataGS2C): void {
    // Of the dog it has only what others see: he stays as he was until his own answer comes.
    const told = this.hasStarted ? { ...msg, vq_partner: undefined } : msg;
    this.rewrite(Object.keys(FIELD_EVENTS), () => this.selfVo.copydata(told));
  }

  /** Lets `write` replace fields of the record, and tells the running game what has changed. */
  private rewrite(fields: readonly string[], write: () => void): void {
    const { selfVo } = this;
    const { combatPower, shipGrade, cLv } = selfVo;
    const looks = looksOf(selfVo);
    const amounts = { ...currenciesOf(selfVo) };
    const counts = new Map(selfVo.bagData.itemArr.map(({ id, num }) => [id, num]));
    const { GDFUND } = selfVo.currency;
    write();
    // The guild's fund: the guild tells it, and the player's record knows nothing of it.
    selfVo.currency.GDFUND = GDFUND;
    this.initDeputyDic();
    if (fields.includes("equipData")) this.updateEquip();
    if (!this.hasStarted) return;

    for (const [key, amount] of Object.entries(currenciesOf(selfVo))) {
      if (amount !== undefined && amount !== amounts[key])
        E.ins.event(EventName.CURRENCY_NUM_CHANGED, [key, amounts[key], amount, ""]);
    }
    for (const id of new Set([
      ...counts.keys(),
      ...selfVo.bagData.itemArr.map((item) => item.id),
    ])) {
      const change = this.getItemCostNum(id) - (counts.get(id) ?? 0);
      if (change !== 0) E.ins.event(EventName.CHANGEITEM_COUNT, ItemGS2C.of(id, change));
    }
    for (const [field, [event, ...args]] of Object.entries(FIELD_EVENTS)) {
      if (fields.includes(field)) E.untyped.event(event, args);
    }
    // The passes and the funds are one field.
    if (fields.includes("bpData")) E.ins.event(EventName.VQ_GROWTH_FUND_REFRESH);
    if (looksOf(selfVo) !== looks) E.ins.event(EventName.VQ_NICKNAME_OR_HEADICON_CHANGED);
    if (selfVo.shipGrade !== shipGrade)
      E.ins.event(EventName.VQ_ROLE_GRADE_CHANGED, [shipGrade, selfVo.shipGrade]);
    if (selfVo.cLv !== cLv) E.ins.event(EventName.VQ_PLAYER_LV_DATA_CHANGE);
    if (selfVo.cLv > cLv) E.ins.event(EventName.ON_PLAYER_LV_UP);
    this.onCombatChag({ oldPower: combatPower, newPower: selfVo.combatPower });
  }
}

function looksOf({ nickname, headIcon, headUrl, sex }: UserDataGS2C): string {
  return [nickname, headIcon, headUrl, sex].join();
}

declare module "../E" {
  interface Payloads {
    [EventName.VQ_ROLE_GRADE_CHANGED]: [oldGrade: number, newGrade: number];
  }
}
