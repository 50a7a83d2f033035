import { Handler } from "../../../../engine/core";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import {
  type CompetitionGroup,
  eCmdType,
  type FightResult,
  fromJson,
  type Plain,
} from "../../../message/commands";
import {
  eUnionRankingCompetitionStatus as Stage,
  FightRecordType,
  FunctionOpenType,
  PopupType,
} from "../../../message/enums";
import type {
  cUnionRankingCompetitionFightInfo,
  cUnionRankingCompetitionUserInfo,
} from "../../../message/vq/unionCompetition";
import type { Reason } from "../../../message/reason";
import type { cUnionRankData } from "../../../message/vq/unionData";
import { game } from "../../game";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst, standingHere, tellReason } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildGVGTbl } from "../../tbl";
import { SECONDS_PER_DAY, weekStart } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { beginReplay, endReplay, type ReplayHandle } from "../combat/combat-replay";
import { endingFight, makeWay } from "../combat/fightFlow";
import { WorldFightSign } from "../combat/WorldFightSign";
import { FloatEffect } from "../floatText/FloatEffect";
import { crossOut, toldKeys } from "../popup/ledger";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { GuildWorldPart } from "../VQGuildWorld/mgr/GuildWorldPart";
import { VqGuildActivityData } from "../VQGuildWorld/mgr/VqGuildActivityData";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { groupEnd, isHeld, isLocked, restBegin, stageAt, whyClosed } from "./rules";

export type GVGMember = Plain<cUnionRankingCompetitionUserInfo>;
export type GVGBout = Plain<cUnionRankingCompetitionFightInfo>;
export type GVGGuild = Plain<cUnionRankData>;

/** From which list a pairing was opened. */
export enum BoutSource {
  Main = 0,
  Records = 1,
}
export type BoutArgs = [bout: GVGBout, first: GVGGuild, second: GVGGuild, source: BoutSource];

const GROUND = "fightSite2.jpg";
const RECORD_TAB = 2;

export const currentWeek = (): number => weekStart(ServerTime.serverTime);

/** Its weeks begin on a Monday, whatever the weekday on which the server has opened. */
class Competition extends VqGuildActivityData {
  override isOpen(offset = 0): boolean {
    return isHeld(DC.selfVo.svrOpenTime, ServerTime.serverTime - (offset || 0) * SECONDS_PER_DAY);
  }
}

/** The guilds' weekly competition: its state, the player's requests, and the replays of its fights. */
export class VQGuildGVGMgr implements GuildWorldPart {
  static get ins(): VQGuildGVGMgr {
    return single(VQGuildGVGMgr);
  }

  /** 1 once the own guild has signed up this week. */
  gvgSignUp = 0;
  gvgStatus = Stage.SignUp;
  gvgIsGroup = false;
  gvgCurrData: GVGGuild | undefined = undefined;
  gvgOtherData: GVGGuild | undefined = undefined;
  /** The own guild's place in its group, from 0; -1 while it has none. */
  gvgRank = -1;
  gvgCurrScore = 0;
  gvgRankDataArr: GVGGuild[] = [];
  /** Both line-ups, in their order. */
  gvgCurrSignUpArr: GVGMember[] = [];
  gvgOtherSignUpArr: GVGMember[] = [];
  gvgAdjustTime = 0;

  /** The replays that have come, by the ids of their records. */
  readonly battleResultMap: Record<string, FightResult | undefined> = {};
  lastFightResult: FightResult | undefined = undefined;
  /** The pairing from which the player has gone to a replay. */
  lastOpenDataArr: BoutArgs | undefined = undefined;
  /** Of the fight that he watches: whether his own guild has won it; between others, who has. */
  isWin = false;
  winner: string | undefined = undefined;
  private isAtReplay = (_: string) => false;

  /** To which all this belongs. */
  private week = 0;
  private _gvgCurrTili = 0;
  private _gvgCurrTiliTime = 0;

  constructor() {
    VqGuildActivityManager.ins.setSpecial(GuildActivity.Competition, Competition);
    VQGuildSLGDataMgr.ins.join(this);
    // At a login the guild is known before what the player has opened.
    E.ins
      .on(EventName.FUNCTION_OPEN_INITED, this, this.sendGVGInfo)
      .on(EventName.FUNCTION_OPEN, this, (id) => {
        if (id === FunctionOpenType.guildGVG) this.sendGVGInfo();
      })
      .on(EventName.VQ_HANGUP_TIME_CHANGED, this, this.onTime);
    GSMIns.onGranted(eCmdType.unionRankingCompetitionInfo, this, this.onGVGInfo)
      .onGranted(eCmdType.unionRankingCompetitionSignUp, this, this.onGVGSignUp)
      .onGranted(eCmdType.unionRankingCompetitionFightRank, this, this.onGVGRank)
      .onGranted(eCmdType.unionRankingCompetitionUserSignUp, this, this.onGVGUserSignUp)
      .onGranted(eCmdType.unionRankingCompetitionOtherSignUp, this, this.onGVGUserSignUpOther)
      .onGranted(eCmdType.unionRankingCompetitionAdjustPosition, this, this.onGVGAdjustPosition)
      .onGranted(eCmdType.unionRankingCompetitionGroupInfo, this, this.onGVGGroupInfo)
      .onGranted(eCmdType.unionRankingCompetitionFightRecordGet, this, this.onGVGFightRecords)
      .onGranted(eCmdType.fightRecord, this, this.onFightRecord);
  }

  /** Whether this server has the competition. */
  get isGVGOpen(): boolean {
    const { svrOpenTime } = DC.selfVo;
    return (
      isHeld(svrOpenTime, ServerTime.serverTime) &&
      VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.guildGVG, false)
    );
  }

  /** Not in the rest at the end of the week. */
  get isGVGOpen2(): boolean {
    return restBegin(ServerTime.serverTime) > ServerTime.serverTime;
  }

  /** For every way to the river. Says why he may not: he may be ready for it before his town or the week is. */
  whyNotEnter(): Reason {
    const { svrOpenTime } = DC.selfVo;
    return whyNotOpen(FunctionOpenType.guildGVG) ?? whyClosed(svrOpenTime, ServerTime.serverTime);
  }

  /** Tells him why not. */
  mayEnter(): boolean {
    const reason = this.whyNotEnter();
    tellReason(reason);
    return !reason;
  }

  get isGvgGroupOver(): boolean {
    return ServerTime.serverTime >= groupEnd(ServerTime.serverTime);
  }

  /** The player's stamina, which is full again every week. */
  get gvgCurrTili(): number {
    if (this._gvgCurrTiliTime <= 0) this._gvgCurrTiliTime = ServerTime.serverTime;
    const weekBegun = DateUtil.isAcrossWeekByHour(this._gvgCurrTiliTime);
    if (weekBegun) {
      this._gvgCurrTiliTime = weekBegun;
      this._gvgCurrTili = VQGuildGVGTbl.staminaMax ?? 0;
    }
    return this._gvgCurrTili;
  }

  get hasJoined(): boolean {
    return this.gvgCurrSignUpArr.some(({ username }) => username === DC.selfVo.username);
  }

  /** Nobody has signed the guild up, and this week nobody can any more. */
  get hasMissedWeek(): boolean {
    const isOver = stageAt(ServerTime.serverTime) !== Stage.SignUp;
    return this.isGVGOpen && isOver && this.gvgSignUp === 0;
  }

  /** Something waits for the player: his guild's name on the list, or his own. */
  get isCalled(): boolean {
    if (!VQGuildMgr.ins.inGuild || !this.isGVGOpen || !this.isGVGOpen2) return false;
    const stage = stageAt(ServerTime.serverTime);
    if (stage === Stage.SignUp) return this.gvgSignUp === 0;
    return this.gvgIsGroup && !isLocked(stage) && !this.hasJoined;
  }

  // A part of the guild's world.

  request(): void {
    this.sendGVGInfo();
  }

  newDay(): void {
    this.sendGVGInfo();
  }

  /** The sign-up begins with Monday, hours ahead of the game's day. */
  private onTime(): void {
    if (this.week === 0 || this.week === weekStart(ServerTime.serverTime)) return;
    this.week = 0;
    this.sendGVGInfo();
  }

  clear(): void {
    this.gvgSignUp = this.gvgCurrScore = 0;
    this.gvgIsGroup = false;
    this.gvgCurrData = this.gvgOtherData = undefined;
    this.gvgRank = -1;
    this.gvgRankDataArr = [];
    this.gvgCurrSignUpArr = [];
    this.gvgOtherSignUpArr = [];
    E.ins.event(EventName.VQ_GUILD_GVG_INFO);
  }

  get isSignUpOpen(): boolean {
    return this.isGVGOpen && stageAt(ServerTime.serverTime) === Stage.SignUp;
  }

  openPreview(): void {
    this.openGVGPreview();
  }

  /** Once a week, while the guild can still sign up. */
  openGVGPreview(): void {
    const isTold = toldKeys(PopupType.VQGuildGVGPreView).includes(currentWeek());
    if (this.isSignUpOpen && !isTold)
      E.ins.event(EventName.START_POPUP, [PopupType.VQGuildGVGPreView]);
  }

  hasSeenPreview(): void {
    crossOut(PopupType.VQGuildGVGPreView, currentWeek());
  }

  // Requests.

  sendGVGInfo(): void {
    const isOpen = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.guildGVG, false);
    if (!VQGuildMgr.ins.inGuild || !isOpen) return;
    ask(this, eCmdType.unionRankingCompetitionInfo, { quiet: true });
  }

  sendGVGSignUp(guid = VQGuildSLGDataMgr.ins.getSelfGuildId()): void {
    if (guid) ask(this, eCmdType.unionRankingCompetitionSignUp, { strvalue: [guid] });
  }

  sendGVGUserSignUp(): void {
    ask(this, eCmdType.unionRankingCompetitionUserSignUp, {});
  }

  sendGVGUserSignUpOther(guid = this.gvgOtherData?.fId): void {
    const request = { strvalue: [guid ?? ""] as [string], quiet: true };
    if (guid) ask(this, eCmdType.unionRankingCompetitionOtherSignUp, request);
  }

  /** False while he is being moved there. */
  sendGVGAdjustPos(username: string, pos: number): boolean {
    return ask(this, eCmdType.unionRankingCompetitionAdjustPosition, {
      ...{ value: [pos], strvalue: [username] },
    });
  }

  sendGVGGroupInfo(): void {
    ask(this, eCmdType.unionRankingCompetitionGroupInfo, {});
  }

  sendGVGFightRecordGet(day: number, fId: string): void {
    ask(this, eCmdType.unionRankingCompetitionFightRecordGet, {
      ...{ value: [day], strvalue: [fId], parallel: true, quiet: true },
    });
  }

  /** Plays a recorded fight, which is fetched only once. */
  sendFightRecord(uuid: string): void {
    this.isAtReplay = standingHere(uuid);
    const held = this.battleResultMap[uuid];
    if (held) return this.doPlayBack(held);
    ask(this, eCmdType.fightRecord, { value: [FightRecordType.GuildGVG], strvalue: [uuid] });
  }

  // Replays.

  doPlayBack(fightResult: FightResult): void {
    if (!makeWay()) return;
    this.lastFightResult = fightResult;
    const { isWin, winner } = this;
    const handle = beginReplay(fightResult, WorldFightSign.GVGView, GROUND, () => {
      if (!this.isGVGOpen2) return endReplay(handle);
      // While it was being loaded he may have tapped another.
      Object.assign(this, { isWin, winner });
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQArenaSettlementReplayView, {
        args: [Number(isWin), Handler.create(this, this.onSettlementClose, [handle]), winner],
        ...endingFight(() => this.onSettlementClose(handle, false)),
      });
    });
  }

  /** Once more, or back to the pairing and what lay under it. */
  onSettlementClose(replay: ReplayHandle, isAgain: boolean): void {
    endReplay(replay);
    if (isAgain) return void (this.lastFightResult && this.doPlayBack(this.lastFightResult));
    const { lastOpenDataArr } = this;
    // He may have lost his guild while he watched.
    if (!lastOpenDataArr || !VQGuildMgr.ins.inGuild) return;
    const source = lastOpenDataArr[3];
    const open = FGUIManager.ins;
    const beside = { isCloseOther: false, destroyOther: false };
    open.leadBack(UINameConst.VQGuildGVGView, {
      ...{ args: source === BoutSource.Main ? RECORD_TAB : 0, ...beside },
    });
    if (source === BoutSource.Records) open.leadBack(UINameConst.VQGuildGVGFightRecordView, beside);
    open.leadBack(UINameConst.VQGuildGVGFightRecordOneView, {
      ...{ args: [...lastOpenDataArr], ...beside },
    });
  }

  // Replies.

  private onGVGInfo({ value1, value2 }: Granted<eCmdType.unionRankingCompetitionInfo>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, status, isGrouped, isSignedUp, place, score, stamina, staminaTime] = value2;
    const [, own, other] = value1;
    const opponent = other ? fromJson(other) : undefined;
    // The last opponent's line-up tells nothing of the next one.
    if (opponent?.fId !== this.gvgOtherData?.fId) this.gvgOtherSignUpArr = [];
    this.gvgStatus = status;
    this.gvgIsGroup = isGrouped === 1;
    this.gvgSignUp = isSignedUp;
    this.gvgRank = place;
    this.gvgCurrScore = score;
    this._gvgCurrTili = stamina;
    this._gvgCurrTiliTime = staminaTime;
    this.gvgCurrData = own ? fromJson(own) : undefined;
    this.gvgOtherData = opponent;
    if (!this.gvgIsGroup) this.gvgCurrSignUpArr = this.gvgRankDataArr = [];
    this.week = weekStart(ServerTime.serverTime);
    E.ins.event(EventName.VQ_GUILD_GVG_INFO);
  }

  private onGVGSignUp({
    value1: [, guild, user],
  }: Granted<eCmdType.unionRankingCompetitionSignUp>): void {
    if (!VQGuildMgr.ins.inGuild || guild !== VQGuildSLGDataMgr.ins.getSelfGuildId()) return;
    if (user === DC.selfVo.username) FloatEffect.upItems("报名成功");
    this.gvgSignUp = 1;
    E.ins.event(EventName.VQ_GUILD_GVG_SIGN);
  }

  private onGVGRank({
    value1: [, rows],
  }: Granted<eCmdType.unionRankingCompetitionFightRank>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    if (rows) this.gvgRankDataArr = fromJson(rows);
    E.ins.event(EventName.VQ_GUILD_GVG_RANK_LIST, [this.gvgRankDataArr]);
  }

  private onGVGUserSignUp({
    value1: [, members],
  }: Granted<eCmdType.unionRankingCompetitionUserSignUp>): void {
    if (!VQGuildMgr.ins.inGuild || !members) return;
    this.gvgCurrSignUpArr = fromJson(members);
    E.ins.event(EventName.VQ_GUILD_GVG_SIGNLIST_CHANGE);
  }

  private onGVGUserSignUpOther({
    value1: [, , members],
  }: Granted<eCmdType.unionRankingCompetitionOtherSignUp>): void {
    if (!VQGuildMgr.ins.inGuild || !members) return;
    this.gvgOtherSignUpArr = fromJson(members);
    E.ins.event(EventName.VQ_GUILD_GVG_SIGNLIST_CHANGE);
  }

  private onGVGAdjustPosition({
    value1: [, , , members],
    value2: [, adjustTime],
  }: Granted<eCmdType.unionRankingCompetitionAdjustPosition>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    this.gvgAdjustTime = adjustTime;
    if (!members) return;
    this.gvgCurrSignUpArr = fromJson(members);
    E.ins.event(EventName.VQ_GUILD_GVG_SIGNLIST_CHANGE);
  }

  private onGVGGroupInfo({
    value1: [, group],
  }: Granted<eCmdType.unionRankingCompetitionGroupInfo>): void {
    if (!VQGuildMgr.ins.inGuild || !group) return;
    E.ins.event(EventName.VQ_GUILD_GVG_GROUP_INFO, fromJson(group));
  }

  private onGVGFightRecords({
    value1: [, bouts, first, second],
    value2: [, day],
  }: Granted<eCmdType.unionRankingCompetitionFightRecordGet>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const other = second ? fromJson(second) : undefined;
    E.ins.event(EventName.VQ_GUILD_GVG_FIGHT_RECORD, [
      ...([day, fromJson(bouts), fromJson(first), other] as const),
    ]);
  }

  /** Other kinds are for those who have asked for them. */
  private onFightRecord({
    value1: [, id, result],
    value2: [, kind],
  }: Granted<eCmdType.fightRecord>): void {
    if (!VQGuildMgr.ins.inGuild || kind !== FightRecordType.GuildGVG) return;
    const fight = fromJson(result);
    this.battleResultMap[id] = fight;
    if (this.isAtReplay(id)) this.doPlayBack(fight);
  }
}

declare module "../../game" {
  interface Game {
    VQGuildGVGMgr: typeof VQGuildGVGMgr;
  }
}
game.VQGuildGVGMgr = VQGuildGVGMgr;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_GVG_RANK_LIST]: [rows: GVGGuild[]];
    [EventName.VQ_GUILD_GVG_GROUP_INFO]: [group: Plain<CompetitionGroup>];
    [EventName.VQ_GUILD_GVG_FIGHT_RECORD]: [
      day: number,
      bouts: GVGBout[],
      first: GVGGuild,
      second: GVGGuild | undefined,
    ];
  }
}
