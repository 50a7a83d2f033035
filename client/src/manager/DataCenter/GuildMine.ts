import type { Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { type OtherUnionMine, type unionMine, unionMineData } from "../../../message/vq/unionWorks";
import { ServerTime } from "../../utils/ServerTime";
import { DC, GSMIns } from "./DC";
import { PetTower } from "./PetTower";
import { DONE } from "./replies";
import { mineSearches } from "./rules/charges";
import { JOINT_SITE, jointTier } from "./rules/guildMine";

/** The guild mine. No event is raised: its views hear the replies themselves, after this. */
export abstract class GuildMine extends PetTower {
  /** Milliseconds of the player's last call to the joint site in the guild's chat. */
  static get unionMineTeamChatLastTime(): number {
    return DC.lastMineCallMs;
  }
  static set unionMineTeamChatLastTime(ms: number) {
    DC.lastMineCallMs = ms;
  }

  /** The searches at hand. */
  static get mineNum(): number {
    return mineSearches(DC.unionMineDataIns, DC.unionMineSelfLv, ServerTime.serverTime)[0];
  }

  static getMineTeamLv(): number {
    const site = DC.jointSite();
    return site ? jointTier(site.id, DC.unionMineTeamNum) : 1;
  }

  static getMineDataByGUID(guid: string): unionMine | null {
    return (
      Object.values(DC.unionMineDataIns.unionMineList).find((one) => one.guid === guid) ?? null
    );
  }

  static getOtherMineDataByGUID(guid: string): OtherUnionMine | null {
    return guid ? (DC.otherUnionMineList.find((one) => one.guid === guid) ?? null) : null;
  }

  unionMineDataIns = new unionMineData();
  otherUnionMineList: OtherUnionMine[] = [];
  unionMineTeamLv = 1;
  unionMineTeamExp = 0;
  unionMineSelfLv = 1;
  unionMineSelfExp = 0;
  /** The members at the joint site. */
  unionMineTeamNum = 0;
  unionMineTeamUserList: OtherUnionMine[] = [];
  lastMineCallMs = 0;

  override init(): void {
    super.init();
    GSMIns.onReply(eCmdType.unionMineInfo, this, this.onUnionMineInfo)
      .onReply(eCmdType.unionMineSet, this, this.onUnionMineSet)
      .onReply(eCmdType.unionMineReward, this, this.onUnionMineReward)
      .onReply(eCmdType.unionMineHelp, this, this.onUnionMineHelp)
      .onReply(eCmdType.unionMineInform, this, this.onUnionMineInform)
      .onReply(eCmdType.unionMineUserList, this, this.onUnionMineUserList);
  }

  onUnionMineInfo({ value2, value1: [, others, own] }: Reply<eCmdType.unionMineInfo>): void {
    const [result, teamLv, selfLv, teamExp, selfExp] = value2;
    if (result !== DONE) return;
    // 0 stands for "unchanged".
    if (teamLv) this.unionMineTeamLv = teamLv;
    if (selfLv) this.unionMineSelfLv = selfLv;
    if (teamExp) this.unionMineTeamExp = teamExp;
    if (selfExp) this.unionMineSelfExp = selfExp;
    this.otherUnionMineList = fromJson(others);
    this.unionMineDataIns = fromJson(own);
  }

  onUnionMineSet({ value2: [result], value1: [, text] }: Reply<eCmdType.unionMineSet>): void {
    if (result === 0) return;
    const site = fromJson(text);
    this.unionMineDataIns.unionMineList[site.guid] = site;
  }

  onUnionMineReward({
    value2: [result, exp, level],
    value1: [, , own],
  }: Reply<eCmdType.unionMineReward>): void {
    if (result === 0) return;
    this.unionMineSelfExp = exp;
    this.unionMineSelfLv = level;
    this.unionMineDataIns = fromJson(own);
  }

  onUnionMineHelp({
    value2: [result, time],
    value1: [, guid],
  }: Reply<eCmdType.unionMineHelp>): void {
    const site = result !== 0 && GuildMine.getMineDataByGUID(guid);
    if (site) Object.assign(site, { isHelp: true, time });
  }

  onUnionMineInform({ value2 }: Reply<eCmdType.unionMineInform>): void {
    const [result, members, time, level, exp, ctime] = value2;
    if (result === 0) return;
    this.unionMineTeamNum = members ?? 0;
    this.unionMineTeamLv = level;
    this.unionMineTeamExp = exp;
    const site = this.jointSite();
    if (site) Object.assign(site, { time, ctime });
  }

  onUnionMineUserList({
    value2: [result],
    value1: [, members],
  }: Reply<eCmdType.unionMineUserList>): void {
    if (result === 0) return;
    this.unionMineTeamUserList = fromJson(members) ?? [];
    this.unionMineTeamNum = this.unionMineTeamUserList.length;
  }

  private jointSite(): unionMine | undefined {
    return Object.values(this.unionMineDataIns.unionMineList).find(
      ({ type }) => type === JOINT_SITE,
    );
  }
}
