import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type LearningScience } from "../../../message/commands";
import type { GuildDonateType } from "../../../message/enums";
import type { unionScienceItem } from "../../../message/vq/unionWorks";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGuildScienceTbl, VQGuildSettingTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import {
  donatedTo,
  goalsOf,
  idleRaises,
  isOpen,
  lockedIdOf,
  realIdOf,
  type ScienceEffect,
  scienceEffect,
} from "./rules";

/** What the guild has unlocked, and what the player has learned of it. Ids stand in these lists as texts. */
export class VQGuildScienceMgr {
  static get ins(): VQGuildScienceMgr {
    return single(VQGuildScienceMgr);
  }

  activeScienceIds: string[] = [];
  selfScienceIds: string[] = [];
  /** Those that have been given something, and the recommended one. */
  donatingScience: unionScienceItem[] = [];
  /** `time` is the end of the learning. */
  selfLearningScience: LearningScience[] = [];
  /** Donations of today. */
  normalDonateCount = 0;
  diamondDonateCount = 0;
  /** Of today too; beyond the number of its level the guild gains nothing. */
  guildDonateCount = 0;

  constructor() {
    GSMIns.onGranted(eCmdType.unionScienceData, this, this.onGuildScienceData)
      .onGranted(eCmdType.unionScienceActive, this, this.onGuildScienceActive)
      .onGranted(eCmdType.unionScienceRecommend, this, this.onGuildScienceRecommend)
      .onGranted(eCmdType.unionScienceStudy, this, this.onGuildScienceStudy)
      .onGranted(eCmdType.unionScienceByHelp, this, this.onGuildScienceByHelp)
      .onGranted(eCmdType.unionScienceOver, this, this.onGuildScienceOver)
      .onGranted(eCmdType.unionScienceDonate, this, this.onGuildScienceDonate);
    E.ins.on(EventName.VQ_QUIT_GUILD, this, this.onQuitGuild);
  }

  /** One of the day's donations is left, and he has the coins for it. */
  get canDonate(): boolean {
    const settings = VQGuildMgr.ins.inGuild ? VQGuildSettingTbl.getCfg() : undefined;
    return (
      settings !== undefined &&
      this.normalDonateCount < settings.normalDonateCount &&
      DC.chkItemCostEnough(settings.normalDonateCost, false)
    );
  }

  /** What still needs donations; the next one goes to the first. */
  get goals(): VQGuildScienceTbl[] {
    const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0;
    return goalsOf(level, this.activeScienceIds, this.donatingScience);
  }

  /** What his sciences improve of that kind. */
  getEffect(kind: ScienceEffect): number {
    return scienceEffect(this.selfScienceIds, kind);
  }

  /** What idling brings more, by item. */
  get idleRaises(): Record<string, number> {
    return idleRaises(this.selfScienceIds);
  }

  /** He learns nothing yet, and the line's next level is there and can be paid. */
  mayStudy(id: number): boolean {
    const next = this.getRealId(id);
    return (
      this.selfLearningScience.length === 0 &&
      this.activeScienceIds.includes(`${next}`) &&
      DC.chkItemCostEnough(VQGuildScienceTbl.getCfg(next)?.learn_cost, false)
    );
  }

  /** He leads, and the guild has all that the line's next level asks for: it waits for his word. */
  mayUnlock(id: number): boolean {
    const next = lockedIdOf(id, this.activeScienceIds);
    const row = VQGuildScienceTbl.getCfg(next);
    const guild = VQGuildMgr.ins.selfGuildInfo;
    if (!row || !guild || !VQGuildMgr.isPresident()) return false;
    return (
      isOpen(next, guild.fLv, this.activeScienceIds) &&
      donatedTo(next, this.donatingScience) >= row.unlock_exp &&
      guild.GDFUND >= row.unlock_cost[0][1]
    );
  }

  /** The line has something for him to do. */
  calls(id: number): boolean {
    return this.mayStudy(id) || this.mayUnlock(id);
  }

  // Requests. A refusal is shown.

  getGuildScienceData(): void {
    ask(this, eCmdType.unionScienceData, { quiet: true });
  }

  /** Unlocks it for the guild. */
  guildScienceActive(id: number): void {
    ask(this, eCmdType.unionScienceActive, { value: [id] });
  }

  guildScienceRecommend(id: number): void {
    ask(this, eCmdType.unionScienceRecommend, { value: [id] });
  }

  guildScienceStudy(id: number): void {
    ask(this, eCmdType.unionScienceStudy, { value: [id] });
  }

  /** Asks the members to speed up what he learns. */
  guildScienceHelp(id: number): void {
    ask(this, eCmdType.unionScienceHelp, { value: [id] }, () =>
      FloatEffect.upItems("已发送到互助列表"),
    );
  }

  guildScienceDonate(type: GuildDonateType): void {
    ask(this, eCmdType.unionScienceDonate, { value: [type] });
  }

  // What is held.

  /** The level of the line that the screens act on; 0 when all are learned. */
  getRealId(id: number): number {
    return realIdOf(id, this.activeScienceIds, this.selfScienceIds);
  }

  getLearning(id: number): LearningScience | undefined {
    return this.selfLearningScience.find((one) => one.id === id);
  }

  // Answers and news.

  private onGuildScienceData({ value2, value1 }: Granted<eCmdType.unionScienceData>): void {
    [, this.normalDonateCount, this.diamondDonateCount, this.guildDonateCount] = value2;
    const [, unlocked, donating, learned, learning] = value1;
    this.activeScienceIds = fromJson(unlocked);
    this.donatingScience = fromJson(donating);
    this.selfScienceIds = fromJson(learned);
    this.selfLearningScience = fromJson(learning);
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ALL_DATA_REFRESH);
  }

  private onGuildScienceActive({ value2 }: Granted<eCmdType.unionScienceActive>): void {
    const [, id, fund] = value2;
    this.activeScienceIds.push(`${id}`);
    const guild = VQGuildMgr.ins.selfGuildInfo;
    if (guild) guild.GDFUND = fund;
    this.donatingScience = this.donatingScience.filter((one) => one.id !== id);
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH, id);
  }

  private onGuildScienceRecommend({ value2 }: Granted<eCmdType.unionScienceRecommend>): void {
    const id = value2[1];
    if (!this.donatingScience.some((one) => one.id === id))
      this.donatingScience.push({ id, value: 0, recommend: true });
    for (const one of this.donatingScience) one.recommend = one.id === id;
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH, id);
  }

  private onGuildScienceStudy({ value1 }: Granted<eCmdType.unionScienceStudy>): void {
    const learning = fromJson(value1[1]);
    this.selfLearningScience.push(learning);
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH, learning.id);
  }

  private onGuildScienceByHelp({ value1 }: Granted<eCmdType.unionScienceByHelp>): void {
    const learning = fromJson(value1[1]);
    const at = this.selfLearningScience.findIndex((one) => one.id === learning.id);
    if (at >= 0) this.selfLearningScience[at] = learning;
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH, learning.id);
  }

  private onGuildScienceOver({ value2 }: Granted<eCmdType.unionScienceOver>): void {
    const id = value2[1];
    const at = this.selfLearningScience.findIndex((one) => one.id === id);
    if (at >= 0) this.selfLearningScience.splice(at, 1);
    this.selfScienceIds.push(`${id}`);
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ALL_DATA_REFRESH);
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH, id);
  }

  private onGuildScienceDonate({ value2, value1 }: Granted<eCmdType.unionScienceDonate>): void {
    [, this.normalDonateCount, this.diamondDonateCount] = value2;
    DC.onInventoryData(fromJson(value1[1]));
    if (value2[3]) FloatEffect.upItems("火苗一下蹿高了，这一份顶两份");
    E.ins.event(EventName.VQ_GUILD_SCIENCE_DONATE_DATA_REFRESH);
  }

  /** The own sciences rest until he has a guild again, whose data then comes. */
  private onQuitGuild(username: string): void {
    if (username !== DC.selfVo.username) return;
    this.activeScienceIds = [];
    this.selfScienceIds = [];
    this.donatingScience = [];
    this.selfLearningScience = [];
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH]: [id: number];
  }
}
