/*
 * Holds the player's trial record and answers questions about it: when trial and vault are open,
 * which view the vault shows, what may still be claimed or fought. Requests go out through the req
 * methods and their neighbours; the answers come back through the handlers registered in the
 * constructor, which write into info and logs first and then raise events, so that listeners read
 * the new state. Until the first resInfo there is no record, and the getters fall back to defaults
 * while most partial updates leave it absent. One-time happenings are kept as bits in events until
 * somebody pulls them.
 */
import { clock } from "../../../../engine/core";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  fromJson,
  type InventoryText,
  type Plain,
  type QinlingTrialInfo,
  toJson,
} from "../../../message/commands";
import { CustomIndexEm, CustomKey, eRankType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { RankDataC2GS, RankDataGS2C } from "../../../message/game/RankMsg";
import type { cQinlingTrialHelpLog } from "../../../message/vq/teamData";
import type { cUnionRankData } from "../../../message/vq/unionData";
import { ask, sendCommandOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQQinLingFightTbl, VQQinLingSettingTbl as Settings, VQQinLingTbl } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR, SECONDS_PER_WEEK } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { getRankInfo, type RankInfo } from "../../utils/VQViewUtils/replies";
import {
  type Charge,
  dateOffset,
  dueStages,
  isTrialWeek,
  levelCount,
  roomTypeOf,
  secondsUntilVault,
  trialWeek,
  weeksUntilTrial,
  whyNoExam,
  whyNoTrial,
  whyNoVault,
} from "./rules";
import { BaoKuViewState, QinLingEvents, QinLingItemCode, QinLingRoomType } from "./VQQinLingTypes";

const MOST_RANKS = 100;
/** The fight comes as a command of its own, so a second tap has to wait for so long. */
const FIGHT_COMES_WITHIN_MS = 2000;
/**
 * Hour 24 of day 7 is the end of the week, and so the start of the next one.
 */
const [SUNDAY, MIDNIGHT] = [7, 24];
const ENTERED = [CustomIndexEm.Tessel, CustomKey.qinLingVaultEntry] as const;

export interface GuildRanks {
  /** From 0; -1 for a guild that is not ranked. */
  selfRank: number;
  selfScore: number;
  ranks: Plain<cUnionRankData>[];
}

/** The trial's weeks, and the player's own way through it: damage, vault, charges, help. */
export abstract class TrialRecord {
  /** Nothing until the server has sent it. */
  info: QinlingTrialInfo | undefined = undefined;
  /**
   * Replaced as a whole by resInfo and resPullLogs, and added to by resPushLog.
   */
  logs: Plain<cQinlingTrialHelpLog>[] = [];
  /** A set of `QinLingEvents`. */
  events = 0;
  /**
   * Minus infinity lets the first tap through, whatever the clock reads.
   */
  private fightAskedAt = -Infinity;

  constructor() {
    GSMIns.onGranted(eCmdType.qinlingTrialInfo, this, this.resInfo)
      .onGranted(eCmdType.qinlingTrialOpenBaoku, this, this.resOpenBaoKu)
      .onGranted(eCmdType.qinlingTrialGetBaokuReward, this, this.resGetBaoKuRewards)
      .onGranted(eCmdType.qinlingTrialPreReward, this, this.resGetPreRewards)
      .onGranted(eCmdType.qinlingTrialLogs, this, this.resPullLogs)
      .onGranted(eCmdType.qinlingTrialPushLog, this, this.resPushLog)
      .onGranted(eCmdType.qinlingTrialItems, this, this.resItems)
      .onGranted(eCmdType.guildRank, this, this.resGuildRank)
      .onRecord(RankDataGS2C, this, this.resRankData);
  }

  // When it runs.

  /** All towns have their rounds together, however old the player's own is. */
  private get openTime(): number {
    // Before the record is there, the opening time of the player's own server has to do.
    return this.info?.openTime ?? DC.selfVo.svrOpenTime;
  }

  /** Seconds until an hour of a weekday (1 Monday to 7 Sunday) of this week, never below 0. */
  static calcTimeLeft(endDay: number, endHour: number, offset: number): number {
    // The offset shifts the time before its week is looked up, so it can also decide which week
    // counts. For day 7 and hour 24 the target is 6 days plus 24 hours after the week's start,
    // thus a full week after it.
    const now = ServerTime.serverTime + offset;
    const target =
      DateUtil.getWeekStartTime(now) + endHour * SECONDS_PER_HOUR + (endDay - 1) * SECONDS_PER_DAY;
    return Math.max(0, target - now);
  }

  get activityWeek(): number {
    return trialWeek(this.openTime, ServerTime.serverTime);
  }

  /** There is a trial this week. */
  get isActivityStart(): boolean {
    return isTrialWeek(this.activityWeek);
  }

  /** In seconds; 0 while it runs. */
  get activityStartTime(): number {
    const weeks = weeksUntilTrial(this.activityWeek);
    if (weeks === 0) return 0;
    // The rest of this week counts as the first week of waiting. With 2 weeks to go and 3 days
    // left in this one, the result is 3 + 7 = 10 days; with 1 week to go it is just the 3 days.
    const restOfWeek = TrialRecord.calcTimeLeft(SUNDAY, MIDNIGHT, -dateOffset());
    return restOfWeek + (weeks - 1) * SECONDS_PER_WEEK;
  }

  get activityStartTimeString(): string {
    const left = this.activityStartTime;
    return left ? `${DateUtil.getDHorMS_countdown(left)}后开启` : "正在进行...";
  }

  get baoKuOpenTimeLeft(): number {
    return secondsUntilVault(this.openTime, ServerTime.serverTime);
  }

  get isBaoKuOpen(): boolean {
    // whyNoVault gives a reason or nothing, and nothing means open.
    return !this.whyNoVault();
  }

  formatString1(leftTime: number): string {
    // Exactly 3600 seconds still take the form with days and hours; 3599 are shown in minutes and
    // seconds.
    return leftTime >= SECONDS_PER_HOUR
      ? DateUtil.getDH_countdown(leftTime, "d天h小时")
      : DateUtil.getMS_countdown(leftTime, "m分s秒");
  }

  // Where he stands.

  /** The row of the round's examiner. */
  get qinLingID(): number {
    return this.info?.serverPhase ?? 0;
  }

  get hasRewards(): boolean {
    return (this.info?.rewards.length ?? 0) > 0;
  }

  get viewState(): BaoKuViewState {
    // Unclaimed rewards go before the room of the current level, because the level may already
    // have moved on when a door breaks.
    return this.hasRewards
      ? BaoKuViewState.GetRewards
      : this.getViewStateForLevel(this.info?.level ?? 0);
  }

  /**
   * Looks one level ahead: if level 4 is a fight and level 5 a vault, 4 gives Boss2 and 5 gives
   * Door. A fight followed by another fight gives Boss1, and so does a level without a room.
   */
  getViewStateForLevel(level: number): BaoKuViewState {
    const room = this.getLevelRoomType(level);
    if (room === QinLingRoomType.BaoKu) return BaoKuViewState.Door;
    const isBeforeDoor =
      room === QinLingRoomType.Fight && this.getLevelRoomType(level + 1) === QinLingRoomType.BaoKu;
    return isBeforeDoor ? BaoKuViewState.Boss2 : BaoKuViewState.Boss1;
  }

  getLevelRoomType(level: number): QinLingRoomType {
    return roomTypeOf(level);
  }

  get isFinished(): boolean {
    // Without a record the phase is 0 and the level is levelCount(). Either a phase without a row
    // in the fight table or a level without a room type is enough to be finished.
    const { serverPhase = 0, level = levelCount() } = this.info ?? {};
    return !VQQinLingFightTbl.getCfg(serverPhase) || !this.getLevelRoomType(level);
  }

  /** Whatever lies behind a broken door comes before the next one. */
  canKnock(power: boolean): boolean {
    if (!this.info || this.hasRewards) return false;
    return (power ? this.info.powerChargeCount : this.info.normalChargeCount) > 0;
  }

  canSoloFight(): boolean {
    // No record means no fight, even though a count of 0 would look like a fresh start.
    return this.info !== undefined && !whyNoExam(this.info.fightCount);
  }

  whyNoTrial(): string | undefined {
    return whyNoTrial(this.openTime, ServerTime.serverTime);
  }

  whyNoVault(): string | undefined {
    return whyNoVault(this.openTime, ServerTime.serverTime);
  }

  get soloFightsLeft(): number {
    // With a maximum of 5 and 3 fights done, 2 are left; a count above the maximum gives 0 and not
    // a negative number.
    return this.info ? Math.max(0, (Settings.fight_max ?? 0) - this.info.fightCount) : 0;
  }

  findFirstUnGetRewardIndex(): number {
    const { info, qinLingID } = this;
    if (!info || !VQQinLingTbl.getCfg(qinLingID)) return -1;
    // The result is -1 in three cases: no record, no row for the examiner, or no stage due.
    return dueStages(qinLingID, info)[0] ?? -1;
  }

  /** The vault is open, and he has not been there this week. */
  shouldShowBaoKuRedDot(): boolean {
    return (
      this.isBaoKuOpen && !DateUtil.isSameWeek(this.getBaoKuLastEntryTime(), ServerTime.serverTime)
    );
  }

  getBaoKuLastEntryTime(): number {
    // A player with no entry noted gets 0, a time in a week long past, so the red dot shows as
    // soon as the vault opens.
    return DC.getCustomData<number>(...ENTERED) ?? 0;
  }

  noteBaoKuEntry(): void {
    // The time has to be stored before the event, since shouldShowBaoKuRedDot reads it back.
    DC.setCustomData(...ENTERED, ServerTime.serverTime);
    E.ins.event(EventName.VQ_QIN_LING_REFRESH_REDDOT);
  }

  /** Takes the bit away. */
  pullEvent(flag: QinLingEvents): boolean {
    const wasSet = (this.events & flag) !== 0;
    // Just this flag is cleared, so a second pull of it gives false. With events at 3, pulling
    // flag 1 returns true and leaves 2 for its own reader.
    this.events &= ~flag;
    return wasSet;
  }

  // What he asks for.

  reqInfo(): void {
    ask(this, eCmdType.qinlingTrialInfo, { quiet: true });
  }

  soloFight(): void {
    // A tap 1999 ms after the last request is dropped, one after 2000 ms goes out. Dropped taps
    // don't move fightAskedAt, so tapping on doesn't prolong the wait.
    if (clock.now - this.fightAskedAt < FIGHT_COMES_WITHIN_MS) return;
    this.fightAskedAt = clock.now;
    // The 0 stands for the fight alone; the manager's reqTeamFight sends the same command with 1
    // and the room's guid.
    sendCommandOnce(eCmdType.qinlingTrialFight, { value: [0], strvalue: [""] });
  }

  reqGetPreRewards(): void {
    ask(this, eCmdType.qinlingTrialPreReward, {});
  }

  /** False for a second tap ahead of the answer. */
  knock(charge: Charge): boolean {
    // The knock before it may have broken the door.
    const onFailed = (error?: string) => error && !this.hasRewards && DC.showErr(error);
    const options = { quiet: true, onFailed, rests: true };
    return ask(this, eCmdType.qinlingTrialOpenBaoku, { value: [charge], ...options });
  }

  buyCharge(charge: Charge): void {
    // Only the inventory is updated here. The charge counters in info are left to resItems and to
    // the next full record.
    ask(this, eCmdType.qinlingTrialBuyCharge, { value: [charge] }, ({ value1 }) =>
      DC.onInventoryData(deltaIn(value1[1])),
    );
  }

  /** `indices` count from 0, the wire from 1. */
  reqGetBaoKuRewards(indices: readonly number[], onFailed?: () => void): void {
    // Indices 0 and 2 go out as 1 and 3.
    const strvalue: [ReturnType<typeof toJson<number[]>>] = [toJson(indices.map((at) => at + 1))];
    // Of two choices the first holds.
    ask(this, eCmdType.qinlingTrialGetBaokuReward, { strvalue, onFailed, alone: true });
  }

  reqLogs(): void {
    ask(this, eCmdType.qinlingTrialLogs, { quiet: true });
  }

  reqRank(type: eRankType): void {
    // The guild ranking is answered in resGuildRank, the others in resRankData; a new type must be
    // let through by the handler that it ends up in.
    if (type === eRankType.qinlingTrialUnionRank) ask(this, eCmdType.guildRank, { value: [type] });
    else GSMIns.sendServer(RankDataC2GS.with({ rankIdArr: [type, 1, MOST_RANKS] }));
  }

  // What the server says.

  protected resInfo({ value1 }: Granted<eCmdType.qinlingTrialInfo>): void {
    // Has to be read before info is replaced, or a change from rewards to none could not be seen.
    const hadRewards = this.hasRewards;
    // The whole object is exchanged, so a reference to the old info goes stale here, whereas the
    // smaller updates below change it in place.
    this.info = fromJson(value1[1]);
    this.logs = fromJson(value1[2]);
    E.ins.event(EventName.VQ_QIN_LING_INFO_UPDATE);
    // The answer to his choice was lost with the line.
    if (hadRewards && !this.hasRewards) this.onRewardsTaken();
    E.ins.event(EventName.VQ_QIN_LING_REFRESH_REDDOT);
  }

  resOpenBaoKu({ value1, value2 }: Granted<eCmdType.qinlingTrialOpenBaoku>): void {
    // The first two numbers are skipped. The other five replace their counterparts in info, being
    // new totals and not differences.
    const [, , serverPhase, level, baokuHP, normalChargeCount, powerChargeCount] = value2;
    const rewards = fromJson(value1[1]);
    if (!this.info) return;
    Object.assign(this.info, { serverPhase, level, baokuHP, normalChargeCount, powerChargeCount });
    // Set before the event, so that viewState already gives GetRewards to a listener if this knock
    // broke the door.
    this.info.rewards = rewards;
    E.ins.event(EventName.VQ_QIN_LING_BAO_KU_DOOR_REFRESH);
  }

  resGetBaoKuRewards({ value1 }: Granted<eCmdType.qinlingTrialGetBaokuReward>): void {
    // Emptied before onRewardsTaken raises its event, so that viewState follows the level again by
    // then.
    if (this.info) this.info.rewards = [];
    DC.addInventoryToC(deltaIn(value1[2]));
    this.onRewardsTaken();
  }

  resGetPreRewards({ value1 }: Granted<eCmdType.qinlingTrialPreReward>): void {
    const [, reached, paid, inv] = value1;
    // Both damages come as text, hence the conversion. The inventory change below is applied even
    // when there is no record to update.
    if (this.info) {
      this.info.accumDamage = Number(reached);
      this.info.rewardDamage = Number(paid);
    }
    DC.onInventoryData(deltaIn(inv));
    E.ins.event(EventName.VQ_QIN_LING_PRE_GET_REWARDS);
    E.ins.event(EventName.VQ_QIN_LING_REFRESH_REDDOT);
  }

  /** Other features of the guild ask for rankings of their own by the same command. */
  resGuildRank({ value1, value2 }: Granted<eCmdType.guildRank>): void {
    const [, type, place] = value2;
    const [, rows, score] = value1;
    if (type !== eRankType.qinlingTrialUnionRank) return;
    const ranks = rows ? fromJson(rows) : [];
    // The server counts places from 1: place 1 becomes 0, and 0 becomes the -1 of an unranked
    // guild. Missing rows make an empty list.
    E.ins.event(EventName.VQ_QIN_LING_GUILD_RANK_UPDATE, [
      { selfRank: place - 1, selfScore: Number(score), ranks },
    ]);
  }

  resRankData(reply: RankDataGS2C): void {
    const [type] = reply.rankIdArr;
    // The comparison relies on the seven damage ranks having consecutive enum values; a foreign
    // value between them would be taken for one.
    const isDamage = type >= eRankType.qinlingDamageRank1 && type <= eRankType.qinlingDamageRank7;
    if (!isDamage && type !== eRankType.qinlingTrialRank) return;
    // The record is cleared after its listeners.
    const info = getRankInfo(reply.copyOne(), type);
    if (isDamage) E.ins.event(EventName.VQ_QIN_LING_PRE_RANK_UPDATE, [info]);
    else E.ins.event(EventName.VQ_QIN_LING_RANK_UPDATE, [info]);
  }

  resPullLogs({ value1 }: Granted<eCmdType.qinlingTrialLogs>): void {
    this.logs = fromJson(value1[1]);
    // The log must be replaced first, because the score is summed up from it.
    this.refreshAssistScore();
    E.ins.event(EventName.VQ_QIN_LING_BAO_KU_LOGS);
  }

  resPushLog({ value1 }: Granted<eCmdType.qinlingTrialPushLog>): void {
    const entry = fromJson(value1[1]);
    this.logs.push(entry);
    this.refreshAssistScore();
    E.ins.event(EventName.VQ_QIN_LING_BAO_KU_PUSH_LOG, [entry]);
  }

  /** A counter has changed by itself. */
  resItems({ value2 }: Granted<eCmdType.qinlingTrialItems>): void {
    // The value is the counter's new state and is assigned, not added. Codes other than these
    // three change nothing, and a new assist score raises no event.
    const [, code, value] = value2;
    if (!this.info) return;
    if (code === QinLingItemCode.AssistScore) this.info.assistCount = value;
    else if (code === QinLingItemCode.NormalCharge) this.info.normalChargeCount = value;
    else if (code === QinLingItemCode.PowerCharge) this.info.powerChargeCount = value;
    if (code === QinLingItemCode.NormalCharge || code === QinLingItemCode.PowerCharge)
      E.ins.event(EventName.VQ_QIN_LING_BAO_KU_REFRESH_CHARGE);
  }

  private onRewardsTaken(): void {
    // The bit is set ahead of the event, so a listener can pull it at once; if nobody listens, it
    // waits for the next screen that asks.
    this.events |= QinLingEvents.GetRewards;
    E.ins.event(EventName.VQ_QIN_LING_BAO_KU_GET_REWARDS);
  }

  /** The log holds every help of the round. */
  private refreshAssistScore(): void {
    // Summing anew replaces the old count, so nothing is counted twice: helps of 10 and 5 beside
    // another entry of 7 give 15.
    const helps = this.logs.filter(({ isHelp }) => isHelp);
    if (this.info) this.info.assistCount = helps.reduce((sum, { score }) => sum + score, 0);
  }
}

/**
 * Turns the inventory text of an answer into the message object that DC's inventory methods are
 * given.
 */
const deltaIn = (text: InventoryText) => new InventoryAddGS2C().copydata(fromJson(text));

/**
 * Merged into E's own interface; the tuples have to match the argument arrays of the events raised
 * above.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_QIN_LING_BAO_KU_PUSH_LOG]: [entry: Plain<cQinlingTrialHelpLog>];
    [EventName.VQ_QIN_LING_GUILD_RANK_UPDATE]: [ranks: GuildRanks];
    [EventName.VQ_QIN_LING_PRE_RANK_UPDATE]: [ranks: RankInfo];
    [EventName.VQ_QIN_LING_RANK_UPDATE]: [ranks: RankInfo];
  }
}
