/*
 * Keeps the client's state of the guild boss and turns the server's replies into events for the
 * screens. A request goes out through ask(); the fields change when the granted reply reaches its
 * handler, which then raises an event, and the screens redraw from the getters. Replies that come
 * while the player is in no guild are dropped. The hour is read through WormActivity, which the
 * constructor registers with the activity manager and which takes the chosen start from the
 * manager's own field. Two getters tell of its presence by different sources: isAwake goes by the
 * clock, event by the objects on the map.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain } from "../../../message/commands";
import { unionSLGType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { cUnionShachongLog, frBossData } from "../../../message/vq/unionPlaces";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildWorldBossDrumTbl, type VQGuildWorldMonsterTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { GuildWorldPart, MapTarget } from "../VQGuildWorld/mgr/GuildWorldPart";
import { type MapEvent, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VqGuildActivityData } from "../VQGuildWorld/mgr/VqGuildActivityData";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { GuildActivity, Period } from "../VQGuildWorld/rules/activities";
import {
  type DrumEffect,
  drumText,
  dueTiers,
  isSettingAt,
  TierKind,
  usualStart,
  visitOn,
  wormOfLevel,
  worms,
  whyNoMood,
  whyNoSoothing,
} from "./rules";

/**
 * Both tests must hold: a worm's id on a target of another type does not count.
 */
const isWorm = ({ type, cfgid }: Pick<MapTarget, "type" | "cfgid">): boolean =>
  type === unionSLGType.monster && worms().some(({ id }) => id === cfgid);

/** The hour that the guild has chosen for today. */
class WormHour extends Period {
  isTodayStart(): boolean {
    return DateUtil.isSameDay(this.startTime, ServerTime.serverTime);
  }

  /**
   * The end itself is already outside: at exactly endTime this is true.
   */
  isOutTime(time: number): boolean {
    return time >= this.endTime;
  }
}

class WormActivity extends VqGuildActivityData {
  /**
   * Built anew on each call, so an hour changed by onSetSandwormTime counts from the next call on.
   * While no start is known, as after clear(), the usual one stands in.
   */
  override getTime(): WormHour {
    const start = VQGuildWorldBossMgr.ins.guildWorldBossStartTime || usualStart();
    // After midnight the game's day still runs: the next evening may have another hour.
    const today = DateUtil.getZeroToday(ServerTime.serverTime, DateUtil.resetHour);
    const { startTime, endTime } = visitOn(today, start);
    return new WormHour(startTime, endTime);
  }
}

/** The sandworm: its hour and mood, what the guild and the player have done, and the drums. */
export class VQGuildWorldBossMgr implements GuildWorldPart {
  static get ins(): VQGuildWorldBossMgr {
    return single(VQGuildWorldBossMgr);
  }

  /**
   * Null until a reply brings it; the getters then read damage and hits as 0.
   */
  _bossInfo: Plain<frBossData> | null = null;
  _bossGuildDamage = 0;
  /** "19:00" */
  guildWorldBossStartTime = "";
  /** Of tomorrow; empty while nobody has chosen it. */
  guildWorldBossPreStartTime = "";
  /**
   * Belongs together with the time below: the count holds only for the day of that time. Read it
   * through drumCount, which drops a count of an earlier day.
   */
  _drumCount = 0;
  _drumCountLastTime = 0;
  drumPropArr: DrumEffect[] = [];
  drumLogArr: Plain<cUnionShachongLog>[] = [];

  private level = 1;
  /**
   * Server time of the last change made by a named member, 0 if none was heard of. whyNoMood()
   * weighs it against the present time.
   */
  private moodChosenAt = 0;
  /**
   * Asked when the reply to a drum arrives, not when the drum is sent.
   */
  private isAtDrums = () => true;

  constructor() {
    VQGuildSLGDataMgr.ins.join(this);
    // From here on the activity manager makes a WormActivity for this id, which the cast in
    // activityData relies on.
    VqGuildActivityManager.ins.setSpecial(GuildActivity.Sandworm, WormActivity);
    // Nothing in this class takes these listeners off again, so a reply can still come after the
    // player has left his guild. That is why the handlers ask inGuild first.
    GSMIns.onGranted(eCmdType.unionSandwormUserInfo, this, this.onUnionBossUserInfoHandler)
      .onGranted(eCmdType.unionSandwormInfo, this, this.onUnionBossInfoHandler)
      .onGranted(eCmdType.unionSandwormReward, this, this.onUnionBossRewardHandler)
      .onGranted(eCmdType.unionSandwormSetTime, this, this.onSetSandwormTime)
      .onGranted(eCmdType.unionSandwormLevel, this, this.onLevel)
      .onGranted(eCmdType.unionSandwormDrumInfo, this, this.onDrumInfoCB)
      .onGranted(eCmdType.unionSandwormDrum, this, this.onDrumCB)
      .onGranted(eCmdType.unionSandwormDrumLog, this, this.onDrumLogCB);
  }

  // What the screens ask.

  /** None before the tables are there. */
  static get activityData(): WormActivity | undefined {
    return VqGuildActivityManager.ins.getById(GuildActivity.Sandworm) as WormActivity | undefined;
  }

  /**
   * Hour and minute as text: "19:00" gives ["19", "00"]. Callers join them with ":" again.
   */
  static get openTime(): string[] {
    return (VQGuildWorldBossMgr.ins.guildWorldBossStartTime || usualStart()).split(":");
  }

  /** Tomorrow it comes as today, unless somebody has chosen another hour. */
  static get preOpenTime(): string[] {
    const { guildWorldBossPreStartTime: next } = VQGuildWorldBossMgr.ins;
    return next ? next.split(":") : VQGuildWorldBossMgr.openTime;
  }

  static get isSetting(): boolean {
    return isSettingAt(ServerTime.serverTime);
  }

  get guildDamage(): number {
    return this._bossGuildDamage;
  }

  /**
   * Falls back to the first row if no row has this level, so the table needs at least one worm.
   * VQGuildWorldBossSelectView finds this row in worms() by identity; a copied row would not be
   * found there.
   */
  getBossConfig(): VQGuildWorldMonsterTbl {
    return wormOfLevel(this.level) ?? worms()[0];
  }

  /** The player's damage of today. */
  get personDamage(): number {
    return this._bossInfo?.harm ?? 0;
  }

  /**
   * Also 0 while no info has come, which reads the same as having used up the day's hits.
   */
  get hitsLeft(): number {
    return this._bossInfo?.hitNum ?? 0;
  }

  /**
   * For other targets than the worm it gives undefined, so this part has no objection to them.
   */
  whyNoArmy(target: MapTarget): string | undefined {
    return isWorm(target) ? whyNoSoothing(this.event !== undefined, this.hitsLeft) : undefined;
  }

  /**
   * Reading may write: if a daily reset lies after the last drum, the count becomes 0 and the time
   * moves to that reset, so later reads do not reset again. After 3 drums yesterday the first read
   * today gives 0. No event is raised for it.
   */
  get drumCount(): number {
    const reset = DateUtil.isAcrossTimePoint(this._drumCountLastTime);
    if (reset) [this._drumCount, this._drumCountLastTime] = [0, reset];
    return this._drumCount;
  }

  /** It is awake and can be marched to. */
  get event(): MapEvent | undefined {
    // Only the events of the player's own guild are searched, even while he looks at another
    // guild's map. A guild without an entry gives an empty object and so no event.
    const { ins } = VQGuildSLGDataMgr;
    const own = ins._unionSLGEventMap[ins.getSelfGuildId()] ?? {};
    return Object.values(own).find(isWorm);
  }

  /**
   * False also while the activity is missing or not open, whatever hour has been chosen.
   */
  get isAwake(): boolean {
    const activity = VQGuildWorldBossMgr.activityData;
    return Boolean(activity?.isOpen() && activity.getTime().isInTime(ServerTime.serverTime));
  }

  /** The last stage of his own that he can claim. */
  get dueStage(): number {
    const { _bossInfo: own } = this;
    const tiers = dueTiers(
      this.getBossConfig().id,
      TierKind.Personal,
      this.personDamage,
      own?.reward,
    );
    // Takes the last row that dueTiers() gives: with stages 2 and 3 due, this is 3. 0 means that
    // nothing is due, and claim() and the red dot rely on that.
    return tiers.at(-1)?.rewardStage ?? 0;
  }

  whyNoMood(): string | undefined {
    const { isAwake, guildDamage, moodChosenAt } = this;
    return whyNoMood(isAwake, guildDamage, moodChosenAt, ServerTime.serverTime);
  }

  // Requests.

  /** `isAtDrums` tells whether he still stands where he has beaten it. */
  sendDrum(isAtDrums = () => true): void {
    // The new test is kept only if ask() gives a truthy answer; otherwise the one of the drum
    // before stays in place for its reply.
    if (ask(this, eCmdType.unionSandwormDrum, {})) this.isAtDrums = isAtDrums;
  }

  sendDrumLog(): void {
    ask(this, eCmdType.unionSandwormDrumLog, { quiet: true });
  }

  claim(): void {
    // Stage 0 would be no claim, so nothing is sent then.
    if (this.dueStage) ask(this, eCmdType.unionSandwormReward, { value: [this.dueStage] });
  }

  setStartTime(time: string): void {
    // The fields stay as they are until onSetSandwormTime brings the hours that the server holds.
    ask(this, eCmdType.unionSandwormSetTime, { strvalue: [time] });
  }

  setLevel(level: number, then: () => void): void {
    ask(this, eCmdType.unionSandwormLevel, { value: [level] }, then);
  }

  clear(): void {
    this._bossInfo = null;
    this._bossGuildDamage = 0;
    this.guildWorldBossStartTime = this.guildWorldBossPreStartTime = "";
    this.drumPropArr = [];
    this.drumLogArr = [];
    // Raised last, so that listeners redraw from the emptied fields.
    E.ins.event(EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH);
  }

  // Replies.

  private onUnionBossUserInfoHandler({ value1 }: Granted<eCmdType.unionSandwormUserInfo>): void {
    if (VQGuildMgr.ins.inGuild) this.store(value1[1]);
  }

  private onUnionBossInfoHandler({ value1 }: Granted<eCmdType.unionSandwormInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // The damage comes as text, and the tiers compare it as a number.
    this._bossGuildDamage = Number(value1[1]);
    E.ins.event(EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH);
  }

  private onUnionBossRewardHandler({ value1 }: Granted<eCmdType.unionSandwormReward>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, goods, own] = value1;
    // Goods may be missing from a granted reply; then nothing is added or shown, but the player's
    // own data below is still taken over.
    const inventory = goods ? new InventoryAddGS2C().copydata(fromJson(goods)) : undefined;
    if (inventory && !inventory.chkEmpty()) {
      DC.addInventoryToC(inventory);
      DC.floatInv2(inventory);
    }
    // Brings the list of claimed rewards up to date, from which dueStage is worked out. Without it
    // the claimed stage would still count as due.
    this.store(own);
  }

  private onSetSandwormTime({ value1 }: Granted<eCmdType.unionSandwormSetTime>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, inForce, username, nickname, next] = value1;
    this.guildWorldBossStartTime = inForce;
    this.guildWorldBossPreStartTime = next;
    // The event's order differs from the reply's: the next hour first, then username and nickname.
    // WormView.onSetSandwormTime takes its arguments in this order.
    E.ins.event(EventName.VQ_SLG_SetSandwormTime, [next, username, nickname]);
  }

  private onLevel({ value1, value2 }: Granted<eCmdType.unionSandwormLevel>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    this.level = value2[1];
    // Without a name it has changed by itself.
    if (value1[1]) this.moodChosenAt = ServerTime.serverTime;
    E.ins.event(EventName.VQ_SLG_SANDWORM_LEVEL_CHANGED, [this.level, value1[1], value1[2]]);
    // Raised besides the event above for those who follow just the general refresh, such as
    // WormView and the red dot.
    E.ins.event(EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH);
  }

  private onDrumInfoCB({ value1, value2 }: Granted<eCmdType.unionSandwormDrumInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    // Count and time are taken over as a pair; the first two numbers are skipped.
    [, , this._drumCount, this._drumCountLastTime] = value2;
    this.drumPropArr = value1[1] ? fromJson(value1[1]) : [];
    // New entries are appended here, while onDrumLogCB replaces the whole log.
    if (value1[2]) this.drumLogArr.push(...fromJson(value1[2]));
    E.ins.event(EventName.VQ_GUILD_BOSS_DRUM_DATA);
    E.ins.event(EventName.VQ_GUILD_BOSS_DRUM_LOG);
  }

  private onDrumCB({ value2: [, drum, count] }: Granted<eCmdType.unionSandwormDrum>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    this._drumCount = count;
    // Stamped with the present time, so that drumCount takes the new count as today's and does not
    // reset it.
    this._drumCountLastTime = ServerTime.serverTime;
    E.ins.event(EventName.VQ_GUILD_BOSS_DRUM_DATA);
    // If the player still stands where he beat the drum, the drum view opens with the result.
    // Otherwise a line of floating text tells him, and none if the table has no such row.
    if (this.isAtDrums()) return FGUIManager.ins.show(UINameConst.VQGuildWorldBossDrumView, [drum]);
    // No drum comes over what he looks at by then.
    const row = VQGuildWorldBossDrumTbl.getCfg(drum);
    if (row) FloatEffect.upItems(`${row.name}：${drumText(row)}`);
  }

  private onDrumLogCB({ value1 }: Granted<eCmdType.unionSandwormDrumLog>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    this.drumLogArr = value1[1] ? fromJson(value1[1]) : [];
    E.ins.event(EventName.VQ_GUILD_BOSS_DRUM_LOG);
  }

  /**
   * Shared by the user info and the reward reply. An empty text keeps the former data and raises
   * no event.
   */
  private store(own: Granted<eCmdType.unionSandwormUserInfo>["value1"][1]): void {
    if (!own) return;
    this._bossInfo = fromJson(own);
    E.ins.event(EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH);
  }
}
