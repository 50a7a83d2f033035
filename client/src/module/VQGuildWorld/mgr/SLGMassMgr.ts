import { marked } from "../../../../../engine";
import type { Granted, Reply } from "../../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, toJson } from "../../../../message/commands";
import { FakeSLGMsgHandleTypeEm, type UnitType } from "../../../../message/enums";
import type { Reason } from "../../../../message/reason";
import { ask, isAsking } from "../../../manager/ask";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { single } from "../../../single";
import { ServerTime } from "../../../utils/ServerTime";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { whyNoRecall } from "../rules/armies";
import {
  FINAL_RALLY_REWARD,
  whyNoRally,
  whyNoRoom,
  whyNoSecond,
  whyNotAdmit,
  whyNotInvite,
  whyTooLate,
} from "../rules/rallies";
import { canRally } from "../rules/targets";
import type { GuildWorldPart, MapInfo } from "./GuildWorldPart";
import { type Rally, VQGuildSLGDataMgr } from "./VQGuildSLGDataMgr";

/** The lists of rallies that the screens show. */
export enum RallyList {
  All = 1,
  /** Those that have invited the player. */
  Invitations = 2,
  /** Those against what takes several to beat. */
  Hall = 3,
}

const { Change, Remove } = FakeSLGMsgHandleTypeEm;
/** So far the clocks of both sides may differ. */
const CLOCK_SECONDS = 2;

/** The rallies of the guild. They are kept in `slgMassInfoMap` of the map's data. */
export class SLGMassMgr implements GuildWorldPart {
  static get ins(): SLGMassMgr {
    return single(SLGMassMgr);
  }

  /** When the guild's automatic rallies begin. */
  _unionMassSets: number[] = [];

  private readonly map = VQGuildSLGDataMgr.ins;

  constructor() {
    this.map.join(this);
    GSMIns.onGranted(eCmdType.unionSLGMass, this, this.onUnionSLGMassCBHandler)
      .onGranted(eCmdType.unionMassBroadcast, this, this.onUnionMassBroadcastCBHandler)
      .onGranted(eCmdType.unionSLGDisMass, this, this.onUnionSLGMassDisCBHandler)
      .onGranted(eCmdType.unionMassInvite, this, this.onMassInvite)
      .onReply(eCmdType.unionRemoveSelfFromMassInvite, this, this.onSlgRemoveSelfFromMassInvite)
      .onGranted(eCmdType.unionSetNoApplyJoin, this, this.onSetNoApplayJoin)
      .onGranted(eCmdType.unionMassSet, this, this.onUnionMassSetCBHandler)
      .onReply(eCmdType.unionMassTaskReward, this, this.onUnionMassTaskReward);
  }

  // Requests.

  /** Against that target, or any. */
  whyNoRally(guid = ""): string | undefined {
    const isInAny = this.map.getSelfUnionSLGUserData(guid) ?? this.getSelfMassInfo(true);
    return whyNoRally(Boolean(isInAny));
  }

  /** `timeIndex` is a place in `VQGuildAssemble.assembletime`. An open rally asks for no applications. */
  sendUnionSLGMassRequire(
    guid: string,
    timeIndex: number,
    proType = 0,
    isMass = 0,
    isOpen = false,
  ): void {
    const reason = this.whyNoRally(guid);
    if (reason) return FloatEffect.upItems(reason);
    const value: [number, UnitType, number] = [timeIndex, proType || 0, isMass || 0];
    const request = { value, strvalue: [guid] as [string], alone: true };
    ask(this, eCmdType.unionSLGMass, request, ({ value1 }) => {
      const rally = fromJson(value1[1]);
      if (isOpen && rally?.guid) this.sendUnionSetNoApplyJoin(1, rally.guid);
    });
  }

  /** The captain's name ends the rally, another's takes him out of it. `guid` is the target's. */
  sendUnionSLGDisMass(guid: string, username: string): void {
    const army = this.map.armyOfMember(username, guid);
    const reason = whyNoRecall(army);
    if (!army || reason) return FloatEffect.upItems(reason);
    // Of those whom a captain sends home, the next one moves up into the slot.
    ask(this, eCmdType.unionSLGDisMass, { strvalue: [army.massGuid, username], rests: true });
  }

  /** Joins or applies; 0 refuses an invitation. */
  sendUnionSLGMassJoin(guid: string, isEnter: number): void {
    const reason = whyNoSecond(Boolean(isEnter && this.getSelfMassInfo(true)));
    if (reason) return FloatEffect.upItems(reason);
    ask(this, eCmdType.unionSLGMassJoin, { value: [isEnter], strvalue: [guid] }, ({ value2 }) => {
      if (!isEnter) return;
      FloatEffect.upItems(value2[1] ? "入队了，到点就出发" : "申请已送出");
      // Who has joined needs no other invitation.
      if (value2[1]) E.ins.event(EventName.VQ_TEAM_INVITE_LIST_VIEW_FORCE_CLOSE);
    });
  }

  sendUnionSLGMassApplyAgree(guid: string, username: string, isEnter: number): void {
    const rally = this.rallyOf(guid);
    if (!rally) return;
    const reason = whyNoSecond(rally.joinUsernames.includes(username));
    if (reason) return FloatEffect.upItems(reason);
    ask(this, eCmdType.unionSLGMassApplyAgree, {
      value: [isEnter],
      strvalue: [guid, username],
      about: username,
    });
  }

  whyNotInvite(rally: Rally, username: string): Reason {
    const isInAny = this.rallies.some((one) => isIn(one, username));
    return whyNotInvite(rally, isIn(rally, username), isInAny);
  }

  whyNotAdmit(guid: string, username: string): string | undefined {
    const rally = this.rallyOf(guid);
    const isInAny = this.rallies.some((one) => isIn(one, username));
    const isOnHisWay = this.map.armyOfMember(username, rally?.tagGuid ?? "") !== undefined;
    return rally && whyNotAdmit(rally, isOnHisWay, isInAny);
  }

  sendMassInvite(guid: string, username: string, onInvited?: () => void): void {
    ask(this, eCmdType.unionMassInvite, { strvalue: [guid, username] }, onInvited);
  }

  sendRemoveSelfMassInvite(guid: string): void {
    const { inviteList = [], applyList = [] } = this.rallyOf(guid) ?? {};
    if (![...inviteList, ...applyList].includes(DC.selfVo.username)) return;
    ask(this, eCmdType.unionRemoveSelfFromMassInvite, { strvalue: [guid] });
  }

  /** 1 lets members in who have not applied. */
  sendUnionSetNoApplyJoin(isNoApplyJoin: number, guid: string): void {
    // The tick has moved with the tap.
    const settle = () => E.ins.event(EventName.VQ_SLG_MASS_CHANGE, [Change, this.rallyOf(guid)]);
    const value: [number] = [isNoApplyJoin];
    const request = { value, strvalue: [guid] as [string], parallel: true, onFailed: settle };
    ask(this, eCmdType.unionSetNoApplyJoin, request, settle);
  }

  /** The times of day at which rallies gather by themselves, in seconds. */
  sendUnionMassSet(times: number[]): void {
    const settle = () => E.ins.event(EventName.VQ_SLG_AUTO_MASS_SET_CHANGE);
    ask(
      this,
      eCmdType.unionMassSet,
      { strvalue: [toJson(times)], parallel: true, onFailed: settle },
      settle,
    );
  }

  unionMassTaskReward(id: number): void {
    ask(this, eCmdType.unionMassTaskReward, { value: [Number(id === FINAL_RALLY_REWARD)] });
  }

  // What is held.

  /** Seconds until the next automatic rally; 0 if there is none. */
  get autoMassTime(): number {
    const now = ServerTime.serverTime;
    const next = this._unionMassSets.find((time) => time > now);
    return next === undefined ? 0 : next - now;
  }

  /** The rally that the player leads; with `hasJoined` also one that he is in. */
  getSelfMassInfo(hasJoined = false, kind?: RallyList): Rally | null {
    const { username } = DC.selfVo;
    const among = kind === undefined ? this.rallies : this.getMassInfoList(kind);
    const own = among.find(({ massUsername }) => massUsername === username);
    return own ?? (hasJoined ? among.find((rally) => isIn(rally, username)) : undefined) ?? null;
  }

  /** Appends them to `out`, if given. */
  getMassInfoList(kind: RallyList, out: Rally[] = []): Rally[] {
    const { username } = DC.selfVo;
    const belongs = ({ inviteList, type }: Rally) =>
      kind === RallyList.Invitations
        ? inviteList.includes(username)
        : kind !== RallyList.Hall || canRally({ type });
    out.push(...this.rallies.filter(belongs));
    return out;
  }

  /** Who wants to join the player's rally, without those who have left the guild. */
  getMassApplyList(): [guid: string, username: string][] {
    const own = VQGuildMgr.ins.inGuild ? this.getSelfMassInfo() : null;
    return (own?.applyList ?? [])
      .filter((username) => VQGuildMgr.ins.getGuildMemberData(username))
      .map((username) => [own!.guid, username]);
  }

  take({ rallyTimes }: MapInfo): void {
    this._unionMassSets = rallyTimes;
  }

  clear(): void {
    this._unionMassSets = [];
  }

  private get rallies(): Rally[] {
    return Object.values(this.map.slgMassInfoMap ?? {}).flatMap((rally) => rally ?? []);
  }

  private rallyOf(guid: string): Rally | undefined {
    return this.map.slgMassInfoMap?.[guid];
  }

  private store(rally: Rally): void {
    (this.map.slgMassInfoMap ??= {})[rally.guid] = rally;
  }

  private onUnionSLGMassCBHandler({ value1 }: Granted<eCmdType.unionSLGMass>): void {
    const rally = fromJson(value1[1]);
    if (!VQGuildMgr.ins.inGuild || !rally?.guid) return;
    this.store(rally);
    E.ins.event(EventName.VQ_SLG_MASS_CHANGE, [Change, rally, true]);
  }

  private onUnionMassBroadcastCBHandler({
    value2: [, isRemoved],
    value1,
  }: Granted<eCmdType.unionMassBroadcast>): void {
    const rally = fromJson(value1[1]);
    if (!VQGuildMgr.ins.inGuild || !rally.guid) return;
    const before = this.rallyOf(rally.guid);
    if (before) this.tellDecision(before, isRemoved ? undefined : rally);
    if (isRemoved) delete this.map.slgMassInfoMap?.[rally.guid];
    else this.store(rally);
    E.ins.event(EventName.VQ_SLG_MASS_CHANGE, [isRemoved ? Remove : Change, rally, !before]);
    const isOwn = rally.massUsername === DC.selfVo.username;
    if (isOwn && before && !isRemoved) this.tellRefusals(before, rally);
    if (isOwn && String(before?.applyList) !== String(rally.applyList))
      E.ins.event(EventName.VQ_SLG_MASS_APPLY_CHANGE);
    const isInvited = ({ inviteList = [] }: Partial<Rally> = {}) =>
      inviteList.includes(DC.selfVo.username);
    if (isInvited(before) !== isInvited(isRemoved ? {} : rally))
      E.ins.event(EventName.VQ_SLG_MASS_INVITE_CHANGE, true);
  }

  /** What has become of the player's place in the rally, or of his wish for one, while it gathered. */
  private tellDecision(before: Rally, now: Rally | undefined): void {
    const { username } = DC.selfVo;
    const { joinUsernames, applyList, endtime, tagGuid } = before;
    const hasSetOff = ServerTime.serverTime > endtime - CLOCK_SECONDS;
    if (now?.joinUsernames.includes(username)) return;
    if (joinUsernames.includes(username)) {
      // One that is through ends ahead of its armies' way home, one that is called off after them.
      const isThrough =
        hasSetOff && this.map.getSelfUnionSLGUserData(tagGuid)?.massGuid === before.guid;
      // Whoever asks to leave knows it, and of a target that has gone his army tells.
      if (isThrough || isAsking(this, eCmdType.unionSLGDisMass) || !this.map.isThere(tagGuid))
        return;
      FloatEffect.upItems(now ? "您已被您的队长移出队伍" : "队长解散了队伍");
    } else if (applyList.includes(username) && !now?.applyList.includes(username)) {
      // With a rally of his own, or a place in another, he waits no longer.
      const { unionSLGMass, unionSLGMassJoin, unionRemoveSelfFromMassInvite } = eCmdType;
      const withdrawals = [unionSLGMass, unionSLGMassJoin, unionRemoveSelfFromMassInvite] as const;
      if (this.getSelfMassInfo(true) || withdrawals.some((command) => isAsking(this, command)))
        return;
      if (hasSetOff) FloatEffect.upItems(whyTooLate(hasSetOff));
      else if (now) FloatEffect.upItems(whyNoRoom(now) ?? "队长回复[不好意思，不方便下次约。]");
      else
        FloatEffect.upItems(
          this.map.isThere(tagGuid) ? "队长解散了队伍" : "来晚一步，那儿已经空了",
        );
    }
  }

  /** Whom the captain has invited, and who will not come. When the rally sets off its list is empty. */
  private tellRefusals({ inviteList, endtime }: Rally, now: Rally): void {
    if (ServerTime.serverTime > endtime - CLOCK_SECONDS) return;
    for (const username of inviteList) {
      if ([...now.inviteList, ...now.joinUsernames].includes(username)) continue;
      const guest = VQGuildMgr.ins.getGuildMemberData(username)?.nickname;
      if (!guest) continue;
      // Whoever is in another rally cannot accept, and has refused nothing.
      const isElsewhere = this.rallies.some((rally) => isIn(rally, username));
      FloatEffect.upItems(
        isElsewhere
          ? marked`${guest}已经在别的队伍里了`
          : marked`玩家${guest}回复[不好意思，不方便下次约。]`,
      );
    }
  }

  /** A member who leaves comes as a removal too: the rally itself follows as it is then. */
  private onUnionSLGMassDisCBHandler({ value1 }: Granted<eCmdType.unionSLGDisMass>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, guid, username] = value1;
    const rally = this.rallyOf(guid);
    if (rally?.massUsername === username) delete this.map.slgMassInfoMap?.[guid];
    E.ins.event(EventName.VQ_SLG_MASS_CHANGE, [Remove, rally]);
  }

  private onMassInvite({ value1 }: Granted<eCmdType.unionMassInvite>): void {
    const [, username, , guid] = value1;
    const rally = this.rallyOf(guid);
    if (!VQGuildMgr.ins.inGuild || !rally) return;
    const invited = username === rally.massUsername ? DC.selfVo.username : username;
    if (!rally.inviteList.includes(invited)) rally.inviteList.push(invited);
    E.ins.event(EventName.VQ_SLG_MASS_INVITE_CHANGE, true);
    E.ins.event(EventName.VQ_SLG_MASS_CHANGE, [Change, rally]);
  }

  private onSlgRemoveSelfFromMassInvite({
    value1: [, guid = ""],
  }: Reply<eCmdType.unionRemoveSelfFromMassInvite>): void {
    const rally = this.rallyOf(guid);
    if (!VQGuildMgr.ins.inGuild || !rally) return;
    const { inviteList, applyList } = rally;
    const isOther = (username: string) => username !== DC.selfVo.username;
    if ([...inviteList, ...applyList].every(isOther)) return;
    rally.inviteList = inviteList.filter(isOther);
    rally.applyList = applyList.filter(isOther);
    E.ins.event(EventName.VQ_SLG_MASS_INVITE_CHANGE, true);
  }

  private onSetNoApplayJoin({ value2, value1 }: Granted<eCmdType.unionSetNoApplyJoin>): void {
    const rally = this.rallyOf(value1[1]);
    if (!VQGuildMgr.ins.inGuild || !rally) return;
    rally.noApplyJoin = value2[1] === 0;
  }

  private onUnionMassSetCBHandler({ value1 }: Granted<eCmdType.unionMassSet>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    this._unionMassSets = fromJson(value1[1]);
    E.ins.event(EventName.VQ_SLG_AUTO_MASS_SET_CHANGE);
  }

  private onUnionMassTaskReward({ value1 }: Reply<eCmdType.unionMassTaskReward>): void {
    const claimed = fromJson(value1[1]);
    const { selfCampData } = this.map;
    if (!VQGuildMgr.ins.inGuild) return;
    if (claimed && selfCampData) selfCampData.massRewards = claimed;
    E.ins.event(EventName.VQ_GUILD_MASS_TASK_REWARD_REFRESH);
  }
}

const isIn = ({ massUsername, joinUsernames }: Rally, username: string): boolean =>
  massUsername === username || joinUsernames.includes(username);

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_SLG_MASS_CHANGE]: [
      change: FakeSLGMsgHandleTypeEm,
      rally: Rally | undefined,
      isNew?: boolean,
    ];
    [EventName.VQ_SLG_MASS_INVITE_CHANGE]: [isChanged: boolean];
  }
}
