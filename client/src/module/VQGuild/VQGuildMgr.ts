/*
 * Keeps the client's copy of the player's guild and of the guilds he browses. Requests leave
 * through `ask`, and the answers and unasked news reach the handlers that the constructor
 * registers, which write the fields first and then raise an event for whoever shows them.
 * `onMembership` is the hinge: it replaces the player's place and the guild's record together and
 * decides whether he has changed guilds. The player's own record and his row in the member list
 * are separate objects, so a change of office has to be written to both. The map manager is
 * reached through `game` and may be absent.
 */
import {
  GameSocketManager,
  type Granted,
  type Reply,
} from "../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  fromJson,
  type GuildFieldTexts,
  type MemberRankRow,
  type Plain,
  toJson,
} from "../../../message/commands";
import {
  eRankType,
  eUnionJob,
  type eUnionWonderType,
  GuildMemberChange,
  GuildMemberRank,
} from "../../../message/enums";
import type {
  cUnionData,
  cUnionDataList,
  cUnionMember,
  cUnionRankData,
  unionLog,
  unionUserDataBase,
} from "../../../message/vq/unionData";
import { game } from "../../game";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGuildWonderSkillTbl, VQGuildWonderTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import {
  APPLICATION_SECONDS,
  bearsName,
  FLAG_STEP,
  nextSameNameReward,
  whyNoSameNameReward,
} from "./rules";

const PICTURES = "dynamic/VQGuild/";
const WONDER_SKILLS = "dynamic/icon/VQskill/wonder/";
/**
 * Typed over the whole enum, so an office added there without a name here fails to compile.
 */
const POSITION_NAMES: Record<eUnionJob, string> = {
  [eUnionJob.president]: "团长",
  [eUnionJob.VPresident]: "副团长",
  [eUnionJob.elder]: "精英成员",
  [eUnionJob.member]: "成员",
};

/** The members by one of their ranks. */
export interface MemberRanking {
  /**
   * Rows and own figures come out of one answer and are replaced together, so they always belong
   * to the same ranking.
   */
  rows: Plain<MemberRankRow>[];
  ownPlace: number;
  ownValue: number;
}

/** The player's guild, its members, and the guilds that he looks at. The guild's features have managers of their own. */
export class VQGuildMgr {
  static get ins(): VQGuildMgr {
    return single(VQGuildMgr);
  }

  /** Whether the player leads his guild, or is a deputy. */
  static isPresident(): boolean {
    // Offices change while the game runs, so ask again each time instead of keeping the result.
    // The null test also lets the compiler read `position`.
    const { inGuild, selfUserData } = VQGuildMgr.ins;
    const { president, VPresident } = eUnionJob;
    return (
      inGuild && selfUserData !== null && [president, VPresident].includes(selfUserData.position)
    );
  }

  /** Whether the guild's wonder of that kind has reached the level. */
  static checkWonderSkillUnlock(kind: eUnionWonderType, level: number): boolean {
    // False as well while the map manager or that wonder is missing. A wonder at level 3 passes
    // for 1, 2 and 3, but not for 4.
    const wonder = game.VQGuildSLGDataMgr?.ins.wonderData[kind];
    return wonder !== undefined && wonder.level >= level;
  }

  static getWonderSkillIcon(kind: eUnionWonderType, level: number, isShown: boolean): string {
    // A missing row and a row without the wanted icon both end in an empty text, so the caller
    // never gets a path that stops at the folder.
    const row = VQGuildWonderTbl.getCfgByTypeAndLv(kind, level);
    const icon = isShown ? row?.effect_icon2 : row?.effect_icon;
    return icon ? `${WONDER_SKILLS}${icon}` : "";
  }

  /**
   * Follows `selfUserData`, not `selfGuildInfo`: the guild's record can be there while this is
   * still false.
   */
  inGuild = false;
  /** None outside a guild, like the next three. */
  selfGuildInfo: cUnionData | null = null;
  /**
   * `onMemberChange` and `onGuildImpeach` keep the office in here in step with the member list.
   */
  selfUserData: unionUserDataBase | null = null;
  /**
   * Null until `onMembers` has brought the list. Until then news of single members is dropped and
   * `getGuildMemberData` finds nobody.
   */
  guildAllMemberInfo: cUnionMember[] | null = null;
  /** The oldest first. */
  guildLogList: unionLog[] = [];
  /** The last other guild whose information was asked for. */
  otherGuildInfo: cUnionData | null = null;

  applyList: cUnionMember[] = [];
  /**
   * The player's own applications, while `applyList` holds those made to his guild. Times are on
   * the scale of `ServerTime.serverTime`, as `isFresh` subtracts them from it.
   */
  myApplyGuildInfo: { id: string; time: number }[] = [];
  readonly oneDayTime = APPLICATION_SECONDS;

  guildList: Plain<cUnionDataList>[] = [];
  /**
   * Grows page by page: page 1 starts it anew, and higher pages are appended.
   */
  allGuildList: Plain<cUnionDataList>[] | null = null;
  /** Those whose ruins may be looted. */
  allGuildRuinList: Plain<cUnionDataList>[] | null = null;
  allGuildPageTotal = 0;
  /** The last guild that a search has found. */
  findOneGuild: Plain<cUnionDataList> | null = null;

  /** 1 while his gift bags do not tell who gave them. */
  giftAnonymous = 0;
  signInCount = 0;
  signInTime = 0;
  /** The server has told of his membership, if any; what comes afterwards is news. */
  private isSettled = false;
  /**
   * A kind without an entry has not been fetched since the last change of guild or daily reset;
   * `getMemberRank` brings it.
   */
  readonly memberRankings = new Map<GuildMemberRank, MemberRanking>();

  /**
   * `unionSLGRank` alone is taken through `onReply`, and its handler accordingly copes with a
   * missing text and a missing place.
   */
  constructor() {
    GameSocketManager.ins
      .onGranted(eCmdType.unionUserData, this, this.onMembership)
      .onGranted(eCmdType.unionMembers, this, this.onMembers)
      .onGranted(eCmdType.unionMemberChg, this, this.onMemberChange)
      .onGranted(eCmdType.unionPosition, this, this.onPosition)
      .onGranted(eCmdType.unionApplyList, this, this.onApplyList)
      .onGranted(eCmdType.unionMyApplyList, this, this.onGuildMyApplyList)
      .onGranted(eCmdType.unionJoin, this, this.onGuildJoin)
      .onGranted(eCmdType.unionCreate, this, () => E.ins.event(EventName.VQ_GUILD_CREATE_SUCCESS))
      .onGranted(eCmdType.unionList, this, this.onGuildList)
      .onGranted(eCmdType.unionInfo, this, this.onGuildInfo)
      .onGranted(eCmdType.unionSet, this, this.onGuildSet)
      .onGranted(eCmdType.unionAllList, this, this.onGuildAllList)
      .onGranted(eCmdType.unionFind, this, this.onGuildFind)
      .onGranted(eCmdType.unionImpeach, this, this.onGuildImpeach)
      .onGranted(eCmdType.unionLog, this, this.onGuildLog)
      .onGranted(eCmdType.unionLvUp, this, this.onGuildLvUp)
      .onGranted(eCmdType.unionShutUp, this, this.onGuildShutUp)
      .onGranted(eCmdType.unionSameNameReward, this, this.onGuildSameNameReward)
      .onGranted(eCmdType.unionNickNameChange, this, this.onGuildNickNameChange)
      .onGranted(eCmdType.unionAnonymous, this, this.onGuildAnonymous)
      .onGranted(eCmdType.unionSign, this, this.onUnionSign)
      .onGranted(eCmdType.unionDonateRank, this, this.onMemberRank)
      .onGranted(eCmdType.unionResetData, this, this.onResetData)
      .onReply(eCmdType.unionSLGRank, this, this.onUnionSLGRank);
    // This one comes from the client's own events and not from the socket.
    E.ins.on(EventName.VQ_DOG_LIKENUM, this, this.onDogPraised);
  }

  // Requests. Their answers come as events; a refusal is shown.

  createGuild(
    name: string,
    logo: string,
    declaration: string,
    namePrefix: string,
    combatLimit = 0,
    needReview = 0,
  ): void {
    // The mark is set before the request leaves, so it already stands when news of the new guild
    // arrives. A failure takes it down again.
    this.awaitNewGuild();
    // Position gives each value its meaning, since the message has no field names. The tuple types
    // keep the counts checked, which plain array literals would lose.
    const value: [number, number] = [combatLimit, needReview];
    const strvalue: [string, string, string, string] = [name, logo, declaration, namePrefix];
    ask(this, eCmdType.unionCreate, {
      value,
      strvalue,
      onFailed: () => this.endWait(),
      alone: true,
    });
  }

  /** `onRefused` asks anew for what else shows them. Where he is let in at once, he asks `alone`. */
  joinGuild(ids: string[], onRefused?: () => void, alone = ids.length > 1): void {
    // By default several ids are sent `alone` and a single one is not; the caller has to say so
    // where one id lets him in at once.
    this.awaitNewGuild();
    const onFailed = (error?: string) => {
      this.endWait();
      // Without an error text there is no refusal to react to: the wait ends, but the lists are
      // not fetched again.
      if (!error) return;
      // It is full by now, or gone.
      this.getGuildList();
      onRefused?.();
    };
    // All ids travel as one JSON text in one request, so they are granted or refused by one
    // answer.
    ask(this, eCmdType.unionJoin, { strvalue: [toJson(ids)], onFailed, alone });
  }

  /** Without an id the player's own guild. `VQ_GET_OWNER_GUILD_INFO` follows; outside a guild nothing. */
  getGuildInfo(guildId = this.selfGuildInfo?.fId, onGone?: () => void): void {
    // The default gives undefined only outside a guild, and then no event is raised either.
    if (guildId === undefined) return;
    // The own record is kept current by news, so no request is needed and the event goes out at
    // once. Listeners read `selfGuildInfo`.
    if (guildId === this.selfGuildInfo?.fId) E.ins.event(EventName.VQ_GET_OWNER_GUILD_INFO);
    else {
      const onFailed = (error?: string) => {
        if (!error) return;
        this.getGuildList();
        onGone?.();
      };
      ask(this, eCmdType.unionInfo, { strvalue: [guildId], parallel: true, onFailed });
    }
  }

  /** For who shows them: their power and times go on, while only comings and offices are told. */
  getMembers(): void {
    // The answer replaces the whole list, so a member object taken from it earlier no longer
    // follows later changes.
    if (this.inGuild) ask(this, eCmdType.unionMembers, { quiet: true });
  }

  /** An empty text leaves its field as it is, "$" clears it. */
  changeGuildInfo(texts: GuildFieldTexts, onChanged?: () => void): void {
    ask(this, eCmdType.unionSet, { strvalue: texts }, onChanged);
  }

  /** 1 lets them in, 0 refuses them. */
  dealApply(isAgreed: number, usernames: string[]): void {
    const names = toJson(usernames);
    // The assertion keeps the one-element tuple; inside an object literal the type would widen to
    // an array of any length.
    const request = { strvalue: [names] as [typeof names], about: names };
    ask(this, eCmdType.unionAgree, { ...request, value: [isAgreed] }, () => {
      // As many come in as there are places.
      const left = this.applyList.filter(({ username }) => usernames.includes(username)).length;
      // Counts the named applicants still in `applyList`, so it depends on that list being renewed
      // before this callback runs. With three agreed to and two let in, one name is left and the
      // text says 1. A refusal shows nothing.
      if (isAgreed && left > 0) FloatEffect.upItems(`探宝团满员了，还有${left}人等在门外`);
    });
  }

  getGuildList(): void {
    ask(this, eCmdType.unionList, {});
  }

  /** Page 0 is the list for the ruins. */
  getAllGuild(page: number): void {
    // Ask for pages in ascending order and each one once: the handler appends whatever page above
    // 1 arrives, without looking for rows it already has.
    ask(this, eCmdType.unionAllList, { value: [page], parallel: true });
  }

  /** `VQ_GUILD_FIND_RESULT` follows, found or not. */
  findGuild(name: string): void {
    ask(this, eCmdType.unionFind, { strvalue: [name], parallel: true });
  }

  getApplyList(): void {
    ask(this, eCmdType.unionApplyList, { quiet: true });
  }

  /** News of the wonders ask for it: whoever has just lost his guild is told so already. */
  getGuildLog(): void {
    ask(this, eCmdType.unionLog, { quiet: true });
  }

  guildImpeach(): void {
    ask(this, eCmdType.unionImpeach, {});
  }

  /** The tier after the last one claimed. */
  getGuildSameNameReward(): void {
    // 0 stands for no further tier. The answer stores the claimed tier in `nicknameReward`, so the
    // next call moves on by itself.
    const tier = nextSameNameReward(DC.selfVo.nicknameReward)?.id ?? 0;
    ask(this, eCmdType.unionSameNameReward, { value: [tier] });
  }

  signIn(isPaid: boolean): void {
    ask(this, eCmdType.unionSign, { value: [Number(isPaid)], alone: true });
  }

  setAnonymous(isAnonymous: boolean): void {
    // Serves success and failure alike. `giftAnonymous` changes only through `onGuildAnonymous`,
    // so after a refusal a switch redrawn from it goes back to its old state.
    const settle = () => E.ins.event(EventName.VQ_GUILD_GIFT_ANONYMOUS_REFRESH);
    const request = { value: [Number(isAnonymous)] as [number], parallel: true, onFailed: settle };
    ask(this, eCmdType.unionAnonymous, request, settle);
  }

  /**
   * The answer repeats the kind, and `onMemberRank` files it under that, so answers may arrive in
   * any order.
   */
  getMemberRank(kind: GuildMemberRank): void {
    ask(this, eCmdType.unionDonateRank, { value: [kind], quiet: true });
  }

  /** The guilds by their power on the map. The first one goes into `VQRankCtrl.userArr`. */
  getUnionSLGRank(onlyTop = false): void {
    ask(this, eCmdType.unionSLGRank, { value: [Number(onlyTop)], quiet: true });
  }

  quitGuild(isDissolving = false): void {
    // Nothing is cleared here. The fields change when `onMembership` tells that he is out, so a
    // refused request leaves the guild intact.
    ask(this, eCmdType.unionQuit, { value: [Number(isDissolving)], isLast: true });
  }

  removeMember(username: string): void {
    // The member's row goes when `onMemberChange` reports him as gone, not on this call.
    ask(this, eCmdType.unionKick, { strvalue: [username] });
  }

  changePosition(username: string, position: eUnionJob): void {
    ask(this, eCmdType.unionPosition, { value: [position], strvalue: [username] });
  }

  shutUp(username: string): void {
    ask(this, eCmdType.unionShutUp, { value: [0], strvalue: [username] });
  }

  // What is held.

  getUnionData(guildId: string): cUnionData | Plain<cUnionDataList> | null {
    // The own guild comes first because its record is the one that news keeps current. After it
    // the general list wins over the ruins' list where both hold the id; `guildList` and
    // `otherGuildInfo` are not searched.
    if (this.selfGuildInfo?.fId === guildId) return this.selfGuildInfo;
    const held = [...(this.allGuildList ?? []), ...(this.allGuildRuinList ?? [])];
    return held.find(({ fId }) => fId === guildId) ?? null;
  }

  addOneGuildData(row: Plain<cUnionDataList>): void {
    // The assignment creates the array in the field itself, so the push below is kept even when no
    // page has been fetched yet.
    const list = (this.allGuildList ??= []);
    // A known guild is replaced where it stands, which keeps the order; an unknown one goes to the
    // end.
    const at = list.findIndex(({ fId }) => fId === row.fId);
    if (at < 0) list.push(row);
    else list[at] = row;
  }

  /** A member of the player's own guild; himself unless told. */
  getGuildMemberData(username = DC.selfVo.username): cUnionMember | null {
    return this.guildAllMemberInfo?.find((member) => member.username === username) ?? null;
  }

  whyNoSameNameReward(): string | undefined {
    const { nickname, nicknameReward } = DC.selfVo;
    // Outside a guild the count falls back to 0, and with no tier left `need` becomes Infinity,
    // which no count can reach. The function called at the end is the imported rule, not this
    // method; undefined from it means that the reward can be claimed.
    const { fNickname = "", nicknameCount = 0 } = this.selfGuildInfo ?? {};
    const { need = Infinity } = nextSameNameReward(nicknameReward) ?? {};
    return whyNoSameNameReward(bearsName(nickname, fNickname), nicknameCount, need);
  }

  /** The pictures of a flag and its sign, out of one number. */
  getLogo(logo: number): [flag: string, sign: string] {
    // The quotient picks the flag and the remainder the sign. Were the step 100, 203 would give
    // flag 2 and logo 3, so there can be no more signs than the step.
    const flag = Math.floor(logo / FLAG_STEP);
    return [`${PICTURES}flag${flag}.png`, `${PICTURES}logo${logo % FLAG_STEP}.png`];
  }

  getPosStr(position: eUnionJob): string {
    // The type promises a name for each office, but the number comes from the server at run time,
    // so an unknown one yields an empty text.
    return POSITION_NAMES[position] ?? "";
  }

  /** Applications last a day. */
  checkApplyListTime(): void {
    // Nothing here runs on a timer: entries that age after arrival stay until this is called, so
    // call it before showing the list.
    this.applyList = this.applyList.filter(isFresh);
  }

  checkMyApplyTime(): void {
    this.myApplyGuildInfo = this.myApplyGuildInfo.filter(isFresh);
  }

  /** The first effect of that level of a wonder. */
  getWonderSkillCfg(kind: eUnionWonderType, level: number): VQGuildWonderSkillTbl | null {
    // A missing row, an empty effect list and an effect without a configuration all come out as
    // null.
    const [id] = VQGuildWonderTbl.getCfgByTypeAndLv(kind, level)?.effect_id ?? [];
    return (id && VQGuildWonderSkillTbl.getCfg(id)) || null;
  }

  // Answers and news.

  private onMembership({ value1: [, member, guild] }: Granted<eCmdType.unionUserData>): void {
    // The record of a new guild comes ahead of his place in it.
    const before = this.inGuild ? this.selfGuildInfo : null;
    // Read `before` ahead of these assignments; afterwards the former guild's name and id are
    // gone.
    this.selfUserData = member ? fromJson(member) : null;
    this.selfGuildInfo = guild ? fromJson(guild) : null;
    this.inGuild = this.selfUserData !== null;
    // Emptied even when the guild is the same. `onGuildMyApplyList` appends, so without this a
    // repeated login message would double the applications.
    this.applyList = [];
    this.myApplyGuildInfo = [];
    this.guildLogList = [];
    if (!this.inGuild) this.guildAllMemberInfo = null;
    // The guild's fund is mirrored among the player's currencies. `onGuildSet` writes both too;
    // keep them equal.
    DC.selfVo.currency.GDFUND = this.selfGuildInfo?.GDFUND ?? 0;
    // Suppose `onGuildSet` has stored guild 7 while he was still outside. `before` is then null,
    // undefined differs from 7, and the arrival is noticed; comparing with the stored record would
    // find 7 twice and miss it. Outside both before and after, undefined equals undefined and
    // nothing happens.
    if (before?.fId !== this.selfGuildInfo?.fId) this.onOtherGuild(before);
    // Set last, so that the first message, which only reports the standing membership, passes
    // through `onOtherGuild` without a notice.
    this.isSettled = true;
  }

  /** He has come into a guild, or left one. */
  private onOtherGuild(before: cUnionData | null): void {
    const own = this.selfGuildInfo;
    this.memberRankings.clear();
    // `bName` is the leader's username. Whoever arrives as leader must have founded the guild.
    const isFounder = own?.bName === DC.selfVo.username;
    const joined = isFounder ? `${own?.fName}成立了` : `你加入了${own?.fName}`;
    // Without `own` there is a `before`, since the two ids differ; the farewell therefore has a
    // name to show.
    if (this.isSettled) FloatEffect.upItems(own ? joined : `你离开了${before?.fName}`);
    const map = game.VQGuildSLGDataMgr?.ins;
    // Clear first and ask second, so the former guild's map is gone before the new one is
    // requested.
    map?.clear();
    if (own) map?.sendSlgInfo(true);
    if (before) E.ins.event(EventName.VQ_QUIT_GUILD, DC.selfVo.username);
    if (this.isSettled) E.ins.event(EventName.OTHER_GUILD);
  }

  private onMembers({ value1: [, members] }: Granted<eCmdType.unionMembers>): void {
    this.guildAllMemberInfo = fromJson(members);
    E.ins.event(EventName.VQ_GUILD_MEMBER_REFRESH);
  }

  private onMemberChange({ value2, value1 }: Granted<eCmdType.unionMemberChg>): void {
    const members = this.guildAllMemberInfo;
    // There is no list to patch yet; a later `onMembers` brings the whole of it.
    if (!members) return;
    const member = fromJson(value1[1]);
    const { username } = member;
    const at = members.findIndex((one) => one.username === username);
    const hasLeft = value2[1] === GuildMemberChange.Left;
    // Someone unknown has index -1 and is spliced in at the end: with 30 members, at 30, where
    // nothing is there to remove. A known one at 4 is replaced at 4. A leaver who is not in the
    // list changes nothing.
    if (hasLeft && at >= 0) members.splice(at, 1);
    else if (!hasLeft) members.splice(at < 0 ? members.length : at, 1, member);
    // The player's own record is a separate object, and `isPresident` reads the office from there.
    if (username === DC.selfVo.username && this.selfUserData)
      this.selfUserData.position = member.position;
    if (hasLeft) E.ins.event(EventName.VQ_QUIT_GUILD, username);
    // Coming online has an event of its own in place of the full refresh.
    if (value2[1] === GuildMemberChange.Online)
      E.ins.event(EventName.VQ_GUILD_MEMBER_ONLINE, [username, member.online]);
    else E.ins.event(EventName.VQ_GUILD_MEMBER_REFRESH);
    E.ins.event(EventName.VQ_FACE_RENEWED, [member]);
  }

  private onDogPraised(username: string, total: number): void {
    const member = this.getGuildMemberData(username);
    if (member) member.dogLikes = total;
  }

  /** The members hear of it by `unionMemberChg`; here the one who decided is told. */
  private onPosition({ value2, value1 }: Granted<eCmdType.unionPosition>): void {
    const isOwn = value1[1] === DC.selfVo.username;
    // If the member is not found, no notice is shown, rather than one with "undefined" for a name.
    const nickname = isOwn ? "你" : this.getGuildMemberData(value1[1])?.nickname;
    if (nickname) FloatEffect.upItems(`${nickname}成为${this.getPosStr(value2[1])}`);
  }

  private onApplyList({ value1: [, applicants] }: Granted<eCmdType.unionApplyList>): void {
    this.applyList = fromJson(applicants);
    // Expired entries go before the event, so listeners count only those that can still be
    // answered.
    this.checkApplyListTime();
    E.ins.event(EventName.VQ_GUILD_APPLY_LIST_REFRESH);
  }

  private onGuildMyApplyList({ value1: [, ids, times] }: Granted<eCmdType.unionMyApplyList>): void {
    const since = fromJson(times);
    // The two lists run in parallel: the time at place 2 belongs to the id at place 2.
    fromJson(ids).forEach((id, at) => this.myApplyGuildInfo.push({ id, time: Number(since[at]) }));
    this.checkMyApplyTime();
    E.ins.event(EventName.VQ_GUILD_LIST_REFRESH); // one of them may have been refused
  }

  private onGuildJoin({ value1: [, appliedTo] }: Granted<eCmdType.unionJoin>): void {
    const ids = fromJson(appliedTo);
    // With no id nothing is left waiting for approval, so the mark from `awaitNewGuild` stays up
    // for the membership to come.
    if (ids.length === 0) return;
    // The application has yet to be decided, so no new guild is imminent.
    this.endWait();
    const time = ServerTime.serverTime;
    this.myApplyGuildInfo.push(...ids.map((id) => ({ id, time })));
    FloatEffect.upItems("申请已送出");
    E.ins.event(EventName.VQ_GUILD_LIST_REFRESH);
  }

  private onGuildList({ value1: [, guilds] }: Granted<eCmdType.unionList>): void {
    this.guildList = guilds ? fromJson(guilds) : [];
    E.ins.event(EventName.VQ_GUILD_LIST_REFRESH);
  }

  private onGuildInfo({ value1: [, text] }: Granted<eCmdType.unionInfo>): void {
    if (!text) return;
    const guild = fromJson(text);
    // Sorted by the id in the answer and not by who asked, so an answer about the own guild cannot
    // land in `otherGuildInfo`.
    const isOwn = guild.fId === this.selfGuildInfo?.fId;
    if (isOwn) this.selfGuildInfo = guild;
    else this.otherGuildInfo = guild;
    E.ins.event(isOwn ? EventName.VQ_GET_OWNER_GUILD_INFO : EventName.VQ_GET_OTHER_GUILD_INFO);
  }

  private onGuildSet({ value1: [, text] }: Granted<eCmdType.unionSet>): void {
    if (!text) return;
    const guild = fromJson(text);
    const before = this.selfGuildInfo;
    // The ids must match as well: on founding a guild there is no earlier record, and that is no
    // renaming.
    if (before?.fId === guild.fId && before.fName !== guild.fName)
      FloatEffect.upItems("探宝团更名成功");
    this.selfGuildInfo = guild;
    DC.selfVo.currency.GDFUND = guild.GDFUND;
    E.ins.event(EventName.UNION_CURRENCY_CHANGED);
    E.ins.event(EventName.VQ_GUILD_INFO_CHANGE);
  }

  private onGuildAllList({ value2, value1 }: Granted<eCmdType.unionAllList>): void {
    if (!value1[1]) return;
    const [, page, pages] = value2;
    const rows = fromJson(value1[1]);
    // The ruins' list comes whole and leaves the page total and the general list alone.
    if (page === 0) this.allGuildRuinList = rows;
    else {
      this.allGuildPageTotal = pages;
      // If page 1 has 20 rows and page 2 has 5, the list ends with 25.
      this.allGuildList = page === 1 ? rows : [...(this.allGuildList ?? []), ...rows];
    }
    E.ins.event(EventName.VQ_GUILD_ALL_LIST);
  }

  private onGuildFind({ value1: [, guild] }: Granted<eCmdType.unionFind>): void {
    // After a fruitless search the guild found before stays in the field.
    if (guild) this.findOneGuild = fromJson(guild);
    E.ins.event(EventName.VQ_GUILD_FIND_RESULT);
  }

  private onGuildImpeach({ value2, value1 }: Granted<eCmdType.unionImpeach>): void {
    // Zero merely confirms the application; offices change with the later message that names both
    // people.
    if (!value2[1]) return FloatEffect.upItems("申请成为代理团长成功");
    const [, impeacher, leader] = value1;
    const { selfGuildInfo, selfUserData } = this;
    const positions = { [leader]: eUnionJob.member, [impeacher]: eUnionJob.president };
    // Others are not in `positions` and keep their office. `selfUserData` is added because it is
    // not one of the list's objects.
    for (const member of [...(this.guildAllMemberInfo ?? []), selfUserData])
      if (member) member.position = positions[member.username] ?? member.position;
    if (selfGuildInfo && this.getGuildMemberData(impeacher)) selfGuildInfo.bName = impeacher;
    E.ins.event(EventName.VQ_IMPEACH_SUCCESS);
  }

  /** The whole log comes with the membership, and single lines afterwards. */
  private onGuildLog({ value2: [, isWhole], value1: [, text] }: Granted<eCmdType.unionLog>): void {
    if (!this.inGuild || !text) return;
    const lines = fromJson(text);
    // The whole log replaces what is held and raises no event; news adds one line at the end,
    // which keeps the oldest first.
    if (isWhole) this.guildLogList = lines;
    else this.guildLogList.push(...lines.slice(0, 1));
    if (!isWhole) E.ins.event(EventName.VQ_GUILD_LOG_REFRESH);
  }

  private onGuildLvUp({ value2 }: Granted<eCmdType.unionLvUp>): void {
    const [, fLv, GDEXP, dayEXP, dayEXPTime, escortTime, escortExp] = value2;
    // Compared before the assignment below overwrites the old level; afterwards the two would
    // always be equal.
    const hasRisen = fLv !== this.selfGuildInfo?.fLv;
    if (this.selfGuildInfo) Object.assign(this.selfGuildInfo, { fLv, GDEXP, dayEXP, dayEXPTime });
    const map = game.VQGuildSLGDataMgr?.ins;
    if (map) Object.assign(map, { _carryLastTime: escortTime, _carryExp: escortExp });
    E.ins.event(EventName.VQ_GUILD_LVUP); // for mere experience too
    if (hasRisen) E.ins.event(EventName.VQ_GUILD_INFO_CHANGE);
  }

  private onGuildShutUp({ value2, value1 }: Granted<eCmdType.unionShutUp>): void {
    const [, username] = value1;
    // Another's name means that this player did the muting; his own means that he was muted, and
    // only then is there a time to store.
    if (username !== DC.selfVo.username) {
      const { nickname = "" } = this.getGuildMemberData(username) ?? {};
      return FloatEffect.upItems(`玩家${nickname}已被您禁言`);
    }
    FloatEffect.upItems("您已被禁言");
    if (this.selfUserData) this.selfUserData.shutUpTime = value2[1];
    E.ins.event(EventName.VQ_SHUTUP_INFO);
  }

  private onGuildSameNameReward({ value2 }: Granted<eCmdType.unionSameNameReward>): void {
    DC.selfVo.nicknameReward = value2[1];
    E.ins.event(EventName.VQ_GUILD_SAME_NAME_REWARD_REFRESH);
  }

  private onGuildNickNameChange({ value1 }: Granted<eCmdType.unionNickNameChange>): void {
    const [, username, nickname] = value1;
    const member = this.getGuildMemberData(username);
    if (member) member.nickname = nickname;
    E.ins.event(EventName.VQ_GUILD_MEMBER_NICKNAME_CHANGE, [username, nickname]);
    this.getGuildLog(); // its lines tell of him by name
  }

  private onGuildAnonymous({ value2 }: Granted<eCmdType.unionAnonymous>): void {
    this.giftAnonymous = value2[1];
  }

  private onUnionSign({ value2, value1 }: Granted<eCmdType.unionSign>): void {
    // The leading gap skips the first number; the next two go straight into the fields.
    [, this.signInCount, this.signInTime] = value2;
    // The inventory is updated before the event, so listeners already see what the signature
    // brought.
    DC.onInventoryData(fromJson(value1[1]));
    E.ins.event(EventName.VQ_GUILD_SIGN_IN_REFRESH);
  }

  private onMemberRank({ value2, value1 }: Granted<eCmdType.unionDonateRank>): void {
    const [, kind, ownPlace, ownValue] = value2;
    this.memberRankings.set(kind, { rows: fromJson(value1[1]), ownPlace, ownValue });
    E.ins.event(EventName.VQ_GUILD_RANK_REFRESH);
  }

  private onUnionSLGRank({ value2, value1: [, text] }: Reply<eCmdType.unionSLGRank>): void {
    if (!text) return void E.ins.event(EventName.VQ_RANK_DATA_CHANGE_GUILD, [[], -1]);
    const rows = fromJson(text);
    const rankings = game.VQRankCtrl;
    if (rankings && rows.length > 0) rankings.userArr[eRankType.SLGPowerRank] = rows[0];
    // The server counts places from 1 and the event from 0: 3 becomes 2, while 0 or a missing
    // place becomes -1, meaning none.
    E.ins.event(EventName.VQ_RANK_DATA_CHANGE_GUILD, [rows, (value2[1] ?? 0) - 1]);
  }

  /** The rankings that are kept are those of the day before. */
  private onResetData(): void {
    this.memberRankings.clear();
    E.ins.event(EventName.VQ_GUILD_RANK_REFRESH);
  }

  /** The map of a guild that he is about to join must not be asked for too soon. */
  private awaitNewGuild(): void {
    // Does nothing while the map manager is absent.
    const map = game.VQGuildSLGDataMgr?.ins;
    if (map) map.isNewJoin = true;
  }

  /**
   * Called when a request fails and when an application merely waits for approval.
   */
  private endWait(): void {
    const map = game.VQGuildSLGDataMgr?.ins;
    if (map) map.isNewJoin = false;
  }
}

/**
 * An application exactly `APPLICATION_SECONDS` old is already dropped.
 */
const isFresh = ({ time }: { time: number }): boolean =>
  ServerTime.serverTime - time < APPLICATION_SECONDS;

declare module "../../game" {
  interface Game {
    VQGuildMgr: typeof VQGuildMgr;
  }
}
// Runs when the module loads. Until then the entry is undefined, whatever the declared type says.
game.VQGuildMgr = VQGuildMgr;

declare module "../../manager/E" {
  interface Payloads {
    /**
     * Raised for the player himself and for other members who leave, so listeners must compare the
     * username.
     */
    [EventName.VQ_QUIT_GUILD]: [username: string];
    /** The player himself has come into a guild, or left one. */
    [EventName.OTHER_GUILD]: [];
    [EventName.VQ_GUILD_MEMBER_ONLINE]: [username: string, online: number];
    [EventName.VQ_GUILD_MEMBER_NICKNAME_CHANGE]: [username: string, nickname: string];
    /** The own place counts from 0; -1 is none. */
    [EventName.VQ_RANK_DATA_CHANGE_GUILD]: [rows: Plain<cUnionRankData>[], ownPlace: number];
  }
}
