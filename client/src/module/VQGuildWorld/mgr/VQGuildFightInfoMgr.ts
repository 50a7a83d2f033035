import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain, type TimedCount } from "../../../../message/commands";
import {
  GuildFightInfoActionCode,
  type slgMonsterType,
  unionSLGType,
} from "../../../../message/enums";
import type { slgFightReport } from "../../../../message/vq/unionWorld";
import { ask } from "../../../manager/ask";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { single } from "../../../single";
import { VQGuildWorldMonsterTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { targetRow, type TargetRow } from "../rules/targets";
import type { GuildWorldPart } from "./GuildWorldPart";
import { VQGuildSLGDataMgr } from "./VQGuildSLGDataMgr";

export type FightReport = Plain<slgFightReport>;

/** The clerks leave a report only where they have left something. */
const SILENT_MONSTER = 4;
const { ReadAndGetReward, Delete } = GuildFightInfoActionCode;
const { ewaijiangli, monster, jijie } = unionSLGType;

/** What has come of the player's marches, and what he can still fetch of it. */
export class VQGuildFightInfoMgr implements GuildWorldPart {
  static get ins(): VQGuildFightInfoMgr {
    return single(VQGuildFightInfoMgr);
  }

  /** Those of the map and those of the list, in the order in which they have come. */
  fightInfos: FightReport[] = [];
  readonly statistic = { unreadCount: 0, rewardCount: 0 };
  /** Rewards fetched today, by the kind of monster. */
  readonly countObj: Partial<Record<slgMonsterType, TimedCount>> = {};
  /** After a cut line all of them come anew: some may have been read or fetched meanwhile. */
  private isOutdated = false;

  constructor() {
    VQGuildSLGDataMgr.ins.join(this);
    // What the line still owed comes ahead of them, as single reports.
    GSMIns.on("caughtUp", this, () => (this.isOutdated = true));
    GSMIns.onGranted(eCmdType.slgFightInfo, this, this.onFightInfos).onGranted(
      eCmdType.slgFightInfoReward,
      this,
      this.onInfoAction,
    );
  }

  /** The private ones stand on the map, the others in the list. */
  getInfos(isPrivate: boolean): FightReport[] {
    return this.fightInfos.filter(
      (info) => Boolean(info.isPrivate) === isPrivate && (isPrivate || isListed(info)),
    );
  }

  getCountByType(type: slgMonsterType): number {
    const held = this.countObj[type];
    if (!held) return 0;
    const dayBegun = DateUtil.isAcrossTimePoint(held[0]);
    if (dayBegun) this.countObj[type] = [dayBegun, 0];
    return dayBegun ? 0 : held[1];
  }

  /** Without a guid it holds for all reports that it applies to. False while another such request is under way. */
  requestInfoAction(actionCode: GuildFightInfoActionCode, guid = ""): boolean {
    return ask(this, eCmdType.slgFightInfoReward, {
      value: [actionCode],
      strvalue: [guid],
      isLast: guid === "",
    });
  }

  /** The row by which the target of a report has its name. */
  getGuildMonsterInfo(info: FightReport): TargetRow | undefined {
    if (info.type === jijie) return VQGuildWorldMonsterTbl.getCfg(info.mowuId);
    return targetRow({ type: info.type, cfgid: info.cfgID });
  }

  updateStatistic(): void {
    const unread = this.getInfos(false).filter(({ isGet }) => !isGet);
    const rewards = unread.filter(({ invStr }) => invStr);
    Object.assign(this.statistic, { unreadCount: unread.length, rewardCount: rewards.length });
    const count = unread.length + rewards.length;
    VQReddotManager.ins.setReddotCount(VQReddotConst.guildFightInfoGetReward, count);
    VQReddotManager.ins.setReddotCount(VQReddotConst.guildMapReward, this.getInfos(true).length);
    E.ins.event(EventName.VQ_GUILD_FIGHT_INFO_STATISTIC_CHANGE);
  }

  clear(): void {
    this.fightInfos = [];
    this.updateStatistic();
  }

  private onFightInfos({ value1 }: Granted<eCmdType.slgFightInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const told = fromJson(value1[1]);
    if (this.isOutdated) this.forgetAllBut(told);
    const known = new Set(this.fightInfos.map(({ guid }) => guid));
    const news = told.filter(({ guid }) => !known.has(guid));
    this.fightInfos.push(...news);
    this.updateStatistic();
    E.ins.event(EventName.VQ_GUILD_FIGHT_INFOS_ADD, [news]);
  }

  private forgetAllBut(told: readonly FightReport[]): void {
    this.isOutdated = false;
    const left = new Set(told.map(({ guid }) => guid));
    const gone = this.fightInfos.flatMap(({ guid }) => (left.has(guid) ? [] : guid));
    if (gone.length > 0) E.ins.event(EventName.VQ_GUILD_FIGHT_INFO_CHANGE, [gone, Delete]);
    this.fightInfos = [];
  }

  private onInfoAction({ value2, value1 }: Granted<eCmdType.slgFightInfoReward>): void {
    const [, actionCode] = value2;
    const guids = fromJson(value1[1]);
    DC.onInventoryData(fromJson(value1[2]));
    const concerned = this.fightInfos.filter(({ guid }) => guids.includes(guid));
    if (actionCode === ReadAndGetReward)
      for (const info of concerned) {
        info.isGet = 1;
        this.noteClaim(info);
      }
    // Whoever draws the map looks the reports up by their guids: they go after the event.
    E.ins.event(EventName.VQ_GUILD_FIGHT_INFO_CHANGE, [guids, actionCode]);
    const isDone = ({ isPrivate }: FightReport) => actionCode === Delete || isPrivate;
    this.fightInfos = this.fightInfos.filter((info) => !concerned.includes(info) || !isDone(info));
    this.updateStatistic();
  }

  private noteClaim(info: FightReport): void {
    const row = info.invStr ? this.getGuildMonsterInfo(info) : undefined;
    if (!row || !("monstergroup" in row)) return;
    const kind = row.type as slgMonsterType;
    this.countObj[kind] = [ServerTime.serverTime, this.getCountByType(kind) + 1];
  }
}

function isListed({ type, cfgID, invStr, invStr1 }: FightReport): boolean {
  if (type === ewaijiangli) return false;
  const isSilent =
    type === monster && VQGuildWorldMonsterTbl.getCfg(cfgID)?.type === SILENT_MONSTER;
  return !isSilent || Boolean(invStr || invStr1);
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_FIGHT_INFOS_ADD]: [reports: FightReport[]];
    [EventName.VQ_GUILD_FIGHT_INFO_CHANGE]: [guids: string[], action: GuildFightInfoActionCode];
  }
}
