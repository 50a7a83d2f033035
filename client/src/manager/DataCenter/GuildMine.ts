/*
 * Keeps the player's copy of the guild mine in step with the server's replies. The handlers
 * registered in init write the instance fields, and the static members read them back through DC.
 * The info and reward replies replace the own sites whole, while the set, help and inform replies
 * change one site inside the list at hand. The joint site is found by its type, and its tier
 * follows from its id and the member count, which two different replies can set.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { type OtherUnionMine, type unionMine, unionMineData } from "../../../message/vq/unionWorks";
import { ServerTime } from "../../utils/ServerTime";
import { DC, GSMIns } from "./DC";
import { PetTower } from "./PetTower";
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
    // Computed anew at each read from the mine data, the player's own level and the server time;
    // the first number of the result is the one wanted here.
    return mineSearches(DC.unionMineDataIns, DC.unionMineSelfLv, ServerTime.serverTime)[0];
  }

  static getMineTeamLv(): number {
    const site = DC.jointSite();
    return site ? jointTier(site.id, DC.unionMineTeamNum) : 1;
  }

  /**
   * Goes by the guid field of the sites. The site returned is the stored object itself, so
   * onUnionMineHelp changes the store through it.
   */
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
    GSMIns.onGranted(eCmdType.unionMineInfo, this, this.onUnionMineInfo)
      .onGranted(eCmdType.unionMineSet, this, this.onUnionMineSet)
      .onGranted(eCmdType.unionMineReward, this, this.onUnionMineReward)
      .onGranted(eCmdType.unionMineHelp, this, this.onUnionMineHelp)
      .onGranted(eCmdType.unionMineInform, this, this.onUnionMineInform)
      .onGranted(eCmdType.unionMineUserList, this, this.onUnionMineUserList);
  }

  onUnionMineInfo({ value2, value1: [, others, own] }: Granted<eCmdType.unionMineInfo>): void {
    const [, teamLv, selfLv, teamExp, selfExp] = value2;
    // 0 stands for "unchanged"; but a new level may begin with an experience of 0.
    if (teamExp || (teamLv && teamLv !== this.unionMineTeamLv)) this.unionMineTeamExp = teamExp;
    // With level 3 and 80 experience at hand, a reply of level 4 and 0 sets the experience to 0,
    // while a reply of 0 and 0 keeps the 80.
    if (selfExp || (selfLv && selfLv !== this.unionMineSelfLv)) this.unionMineSelfExp = selfExp;
    // The levels are written after the experience, because the tests above compare the new level
    // with the old one.
    if (teamLv) this.unionMineTeamLv = teamLv;
    if (selfLv) this.unionMineSelfLv = selfLv;
    this.otherUnionMineList = others ? fromJson(others) : [];
    this.unionMineDataIns = fromJson(own);
  }

  onUnionMineSet({ value1: [, text] }: Granted<eCmdType.unionMineSet>): void {
    const site = fromJson(text);
    this.unionMineDataIns.unionMineList[site.guid] = site;
  }

  onUnionMineReward({
    value2: [, exp, level],
    value1: [, , own],
  }: Granted<eCmdType.unionMineReward>): void {
    // Taken as sent: unlike in onUnionMineInfo, a 0 is written here too.
    this.unionMineSelfExp = exp;
    this.unionMineSelfLv = level;
    this.unionMineDataIns = fromJson(own);
  }

  onUnionMineHelp({ value2: [, time], value1: [, guid] }: Granted<eCmdType.unionMineHelp>): void {
    const site = GuildMine.getMineDataByGUID(guid);
    // A guid that is not among the own sites is passed over. Assigning into the site keeps its
    // other fields.
    if (site) Object.assign(site, { isHelp: true, time });
  }

  onUnionMineInform({ value2 }: Granted<eCmdType.unionMineInform>): void {
    const [, members, time, level, exp, ctime] = value2;
    // A reply without a member count sets 0.
    this.unionMineTeamNum = members ?? 0;
    this.unionMineTeamLv = level;
    this.unionMineTeamExp = exp;
    const site = this.jointSite();
    if (site) Object.assign(site, { time, ctime });
  }

  onUnionMineUserList({ value1: [, members] }: Granted<eCmdType.unionMineUserList>): void {
    this.unionMineTeamUserList = fromJson(members) ?? [];
    // The count follows the list, so a missing list gives 0 members.
    this.unionMineTeamNum = this.unionMineTeamUserList.length;
  }

  /**
   * Gives undefined while the player has no joint site; getMineTeamLv then falls back to tier 1
   * and onUnionMineInform updates the team numbers alone.
   */
  jointSite(): unionMine | undefined {
    return Object.values(this.unionMineDataIns.unionMineList).find(
      ({ type }) => type === JOINT_SITE,
    );
  }
}
