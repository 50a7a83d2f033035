/*
 * Keeps the client's copy of the team challenge in step with the server. Static methods send
 * requests and answer the screens' questions; the instance's handlers take in answers and pushes,
 * write them into the one shared `VQCSTeamCData` and then send an event. Loading goes in steps:
 * the list names the player's town, its record brings season and team GUID, and a further request
 * brings the team. `myTeamGUID` may therefore be set while `myTeam` is still undefined. While
 * letters wait, a timer looks every second for those that have run out.
 */
import { marked, timer } from "../../../../../engine";
import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  type FightResult,
  fromJson,
  type Json,
  type Plain,
  toJson,
} from "../../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  eChatType,
  enumInvZ7Z8Str,
  eTeamChallengeStatus,
  FightRecordType,
  FunctionOpenType,
  LetterAnswer,
  type RecruitChannel,
} from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import type { ChatCards } from "../../../../message/vq/chatCards";
import { type cTeamUserBase2, membersByUsername } from "../../../../message/vq/teamData";
import { ask, isAsking } from "../../../manager/ask";
import { ChatManager } from "../../../manager/ChatManager";
import { DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { renewFace } from "../../../manager/faces";
import { enumWindowAniType, FGUIManager, UINameConst, standingHere } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQTeamChallengeSettingTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { beginReplay, endReplay } from "../../combat/combat-replay";
import { WorldFightSign } from "../../combat/WorldFightSign";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { LetterChoice } from "../../VQTeamBtn/LetterChoice";
import { GONE, whyNoSeat } from "../../VQTeamBtn/rules";
import { getFinalStage, getFinalStageNodeName, transMatchData } from "../rules/bracket";
import { APPLICATION_SECONDS, INVITATION_SECONDS } from "../rules/letters";
import {
  fightEndTime,
  seasonBegin,
  stagesFrom,
  TeamChallengeStatus,
  whyTeamsStand,
} from "../rules/season";
import { whyNoTeam } from "../rules/teams";
import { type ChallengeTeam, VQCSTeamCData, VQCSTeamCSvrData } from "./VQCSTeamCData";

/**
 * Counts those besides the leader, who is not in `teamMembers`: a team is full at 2 there, three
 * people in all.
 */
const MATES = 2;
const QUERY_SECONDS = 3;
const REPLAY_GROUND = "fightSite2.jpg";
const ON_STATUS = 1;
const ON_LOAD = 0;

/** The client's side of the challenge between the teams of all towns. */
export class VQCSTeamCCtrl {
  /**
   * Requests are made in the name of this instance, and `onQuit` looks for its own request under
   * `this`, so both have to be the same object.
   */
  static get ins(): VQCSTeamCCtrl {
    return single(VQCSTeamCCtrl);
  }

  static get data(): VQCSTeamCData {
    return single(VQCSTeamCData);
  }

  /** The team of a line in the chat, while its record is on its way. */
  applyTeamGUID: string | undefined = undefined;
  readonly choice = new LetterChoice();
  /**
   * Refuses every result until `rPlayback` puts a real check here; a record that comes before that
   * is kept but not played.
   */
  private isAtReplay = (_: string) => false;

  /**
   * Registers the handlers for the answers and pushes of the challenge. Moving a pet and replacing
   * one share a handler, because either answer brings the whole team.
   */
  constructor() {
    GSMIns.onGranted(eCmdType.teamChallengeSvrList, this, this.onTeamCSvrList)
      .onGranted(eCmdType.teamChallengeSvrInfo, this, this.onTeamCSvrInfo)
      .onGranted(eCmdType.teamChallengeInfo, this, this.onUpdateTeamInfo)
      .onGranted(eCmdType.teamChallengeCreate, this, this.onCreateTeam)
      .onGranted(eCmdType.teamChallengeInviteList, this, this.onTeamInviteList)
      .onGranted(eCmdType.teamChallengeInvite, this, this.onInvite)
      .onGranted(eCmdType.teamChallengeRecInvite, this, this.onRecInvite)
      .onGranted(eCmdType.teamChallengeJoin, this, this.onJoinBack)
      .onGranted(eCmdType.teamChallengeApply, this, this.onApplyJoin)
      .onGranted(eCmdType.teamChallengeAgreeRefuseApplyJoin, this, this.onAgreeApplyBack)
      .onGranted(eCmdType.teamChallengeQuit, this, this.onQuit)
      .onGranted(eCmdType.teamChallengeRecruit, this, this.onRecruitBack)
      .onGranted(eCmdType.teamChallengeAdjustPosition, this, this.onAdjustPosition)
      .onGranted(eCmdType.teamChallengeAdjustSelfPosition, this, this.onOwnTeamBack)
      .onGranted(eCmdType.teamChallengeReplacePet, this, this.onOwnTeamBack)
      .onGranted(eCmdType.teamChallengeResult, this, this.onUpdateBattleResult)
      .onGranted(eCmdType.teamChallengeStatus, this, this.onUpdateStatus)
      .onGranted(eCmdType.teamChallengeBet, this, this.onBetBack)
      .onGranted(eCmdType.teamChallengeBetInfo, this, this.onUpdateBetInfo)
      .onGranted(eCmdType.teamChallengeJoinNum, this, this.onUpdateActiveJoinNum)
      .onGranted(eCmdType.teamChallengeFreeCoin, this, this.onFreeCoin)
      .onGranted(eCmdType.teamChallengeReward, this, this.onUpdateRewardIsGet)
      .onGranted(eCmdType.fightRecord, this, this.onPlayBack);
    E.ins
      .on(EventName.FUNCTION_OPEN, this, this.onFunctionOpen)
      .on(EventName.CHANGEITEM_COUNT, this, this.onStockChanged)
      .on(EventName.UPDATE_BAG, this, this.onStockChanged)
      .on(EventName.VQ_FACE_RENEWED, this, (face) => {
        // The leader stands outside `teamMembers` and has to be added, or his old face would stay.
        for (const { teamLeader, teamMembers } of VQCSTeamCCtrl.data.teamMap.values())
          renewFace([teamLeader, ...teamMembers], face);
      });
    ChatManager.ins.cardKinds.set(eChatType.TeamChallengeRecruit, ({ card }) =>
      VQCSTeamCCtrl.applyJoinTeamForChat((card as ChatCards[eChatType.TeamChallengeRecruit]).guid),
    );
  }

  // Requests.

  static rTeamCSvrList(): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeSvrList, { quiet: true });
  }

  static rTeamCSvrInfo(svrId: string): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeSvrInfo, { strvalue: [svrId], quiet: true });
  }

  static rTeamInfo(teamIdArr: readonly string[]): void {
    const { ins } = VQCSTeamCCtrl;
    const strvalue: [Json<string[]>] = [toJson([...new Set(teamIdArr)])];
    /** Whether one of them was to be joined: without its record it is not. */
    const endWish = (): boolean => {
      // Compares with the wish of this moment, not of the time of asking: if another team has been
      // chosen in the chat since, that wish is left alone.
      const isMeant = teamIdArr.includes(ins.applyTeamGUID ?? "");
      if (isMeant) ins.applyTeamGUID = undefined;
      return isMeant;
    };
    const request = { strvalue, parallel: true, quiet: true, onFailed: endWish };
    // This relies on `onUpdateTeamInfo` having run first. If the answer held the team,
    // `doApplyJoin` has already cleared the wish and nothing is said; a wish still standing here
    // means that the team was not in the answer.
    ask(ins, eCmdType.teamChallengeInfo, request, () => {
      // The chat still tells of teams that have broken up.
      if (endWish()) FloatEffect.upItems(GONE);
    });
  }

  /** Teams that are not known, and in `Adjust` also the others, each at most every three seconds. */
  static rQueryTeam(teamIdArr: readonly string[]): void {
    const { teamMap, teamQueryTimeMap } = VQCSTeamCCtrl.data;
    const isAdjusting = VQCSTeamCCtrl.getMySvrData()?.status === eTeamChallengeStatus.Adjust;
    const now = ServerTime.serverTime;
    // Unknown teams pass without a look at the clock. A known one asked for at second 100 in
    // `Adjust` is held back up to and including 103 and may go again at 104; in other stages it is
    // not asked for at all.
    const asked = teamIdArr.filter((GUID) => {
      if (!teamMap.has(GUID)) return true;
      if (!isAdjusting || now - (teamQueryTimeMap.get(GUID) ?? 0) <= QUERY_SECONDS) return false;
      teamQueryTimeMap.set(GUID, now);
      return true;
    });
    if (asked.length > 0) VQCSTeamCCtrl.rTeamInfo(asked);
  }

  static rActiveJoinNum(): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeJoinNum, { quiet: true });
  }

  static rCreateTeam(): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeCreate, {});
  }

  /**
   * Changes nothing locally. The team stays until the server's answer reaches `onQuit`, which also
   * serves when the leader disbands it.
   */
  static rQuitTeam(): void {
    const { myTeamGUID } = VQCSTeamCCtrl.data;
    if (!myTeamGUID) return;
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeQuit, { strvalue: [myTeamGUID], isLast: true });
  }

  static rInviteList(): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeInviteList, {});
  }

  static rInvite(username: string): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeInvite, {
      strvalue: [username],
      // A refusal with a reason suggests that the candidates shown are out of date, so the list is
      // fetched again. A failure without one leaves it alone.
      onFailed: (error) => error && VQCSTeamCCtrl.rInviteList(),
    });
  }

  /** An invitation is gone once it has been answered, also when the team has no seat left. */
  static rIsAgreeInvite(teamGUID: string, agree: boolean): void {
    const { ins } = VQCSTeamCCtrl;
    // `choice` may hold an acceptance back; then nothing is sent now, and this is what starts the
    // same acceptance over. Refusals never pass through `choice`.
    const follow = () => VQCSTeamCCtrl.rIsAgreeInvite(teamGUID, true);
    if (agree && !ins.choice.take(teamGUID, follow)) return;
    // Three outcomes meet here. Granted, (true, false): the letter goes. Refused with a reason,
    // (true, true): the letter goes too, and `choice` hears that it led nowhere. Failed without a
    // reason or not sent, (false, false): the letter stays and can be answered again.
    const end = (isAnswered: boolean, leadsNowhere: boolean) => {
      if (isAnswered) ins.dropInvitation(teamGUID);
      if (agree) ins.choice.end(leadsNowhere);
    };
    const value: [LetterAnswer] = [agree ? LetterAnswer.Agree : LetterAnswer.Refuse];
    const onFailed = (error?: string) => end(Boolean(error), Boolean(error));
    const request = { value, strvalue: [teamGUID] as [string], about: teamGUID, onFailed };
    const isSent = ask(ins, eCmdType.teamChallengeJoin, request, () => end(true, false));
    // Nothing went out, so the choice taken above has to be released here, or it would stay taken.
    if (!isSent) end(false, false);
  }

  static rApplyJoin(teamGUID: string): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeApply, { strvalue: [teamGUID] });
  }

  static rIsAgreeApply(username: string, agree: boolean): void {
    const value: [LetterAnswer] = [agree ? LetterAnswer.Agree : LetterAnswer.Refuse];
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeAgreeRefuseApplyJoin, {
      value,
      strvalue: [username],
      about: username,
      // When the server refuses with a reason the application is dropped here; when it grants,
      // `onAgreeApplyBack` drops it.
      onFailed: (error) => error && VQCSTeamCCtrl.ins.dropApplication(username),
    });
  }

  /** An empty text stands for the table's line. */
  static rPublishRecruit(channel: RecruitChannel, chatId: number, chatStr: string): void {
    const value: [RecruitChannel, number] = [channel, chatId];
    const request = { value, strvalue: [chatStr] as [string], alone: true };
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeRecruit, request);
  }

  /** The next order follows from the answer: made of the last one it would undo this. */
  static rAdjustTeamPosition(usernameArr: readonly string[]): void {
    const strvalue: [Json<string[]>] = [toJson([...usernameArr])];
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeAdjustPosition, { strvalue, alone: true });
  }

  /** Rows of the player's own group, from 0 at the front. Until the answer he sees the old ones. */
  static rAdjustSelfPosition(from: number, to: number): void {
    const value: [number, number] = [from, to];
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeAdjustSelfPosition, { value, alone: true });
  }

  /** `petPos` is the row of the player's own group, from 0 at the front. */
  static rReplacePet(petPos: number, petUid: number | string): void {
    const strvalue: [string, string] = [VQCSTeamCCtrl.data.myTeamGUID ?? "", String(petUid)];
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeReplacePet, { value: [petPos], strvalue });
  }

  /**
   * Takes no coins off in advance: the new balance, the stake and the sums of both sides come with
   * the answer in `onBetBack`.
   */
  static rBet(svrId: string, teamGUID: string, betAmount: number): void {
    const strvalue: [string, string] = [svrId, teamGUID];
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeBet, {
      value: [betAmount],
      strvalue,
      alone: true,
      rests: true,
    });
  }

  static rGetReward(): void {
    ask(VQCSTeamCCtrl.ins, eCmdType.teamChallengeReward, { value: [1] });
  }

  /** The page of the finals is open; the first time in a season it brings coins. */
  static enterFinalView(): void {
    // Sent without `ask`, so no answer is tied to it. Free coins are taken in by `onFreeCoin`
    // whenever they come.
    GSMIns.send(eCmdType.teamChallengeEnterFinal, [1]);
  }

  static rPlayback(resultGUID: string): void {
    // Notes where the player stands before anything is asked. When the record arrives,
    // `onPlayBack` plays it only if this check still holds for the same GUID. A result already
    // known skips the request.
    VQCSTeamCCtrl.ins.isAtReplay = standingHere(resultGUID);
    const known = VQCSTeamCCtrl.data.battleResultMap.get(resultGUID);
    if (known) return VQCSTeamCCtrl.doPlayBack(known);
    const value: [FightRecordType] = [FightRecordType.TeamChallenge];
    ask(VQCSTeamCCtrl.ins, eCmdType.fightRecord, { value, strvalue: [resultGUID] });
  }

  static doPlayBack(fightResult: FightResult): void {
    E.ins.event(EventName.VQ_CSTEAMC_MAIN_OPEN_CLOSE, false);
    // The callback uses `handle`, so it must not run before `beginReplay` has returned. It ends
    // the replay first and then lets the main view open again, which the event above had closed.
    const handle = beginReplay(fightResult, WorldFightSign.SanShan, REPLAY_GROUND, () => {
      endReplay(handle);
      E.ins.event(EventName.VQ_CSTEAMC_MAIN_OPEN_CLOSE, true);
    });
  }

  /** The join button of a recruiting line in the chat. */
  static applyJoinTeamForChat(teamGUID: string): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.TeamChallenge, true)) return;
    const { myTeamGUID, teamMap } = VQCSTeamCCtrl.data;
    const reason = whyNoTeam(DC.selfVo.cLv, Boolean(myTeamGUID));
    if (reason) return FloatEffect.upItems(reason);
    const known = teamMap.get(teamGUID);
    // One that was full may have lost somebody since: that is asked for anew.
    if (known && known.teamMembers.length < MATES) return VQCSTeamCCtrl.doApplyJoin(teamGUID);
    // The wish has to stand before the request goes out, for `onUpdateTeamInfo` compares each team
    // that arrives with it. There is room for one wish: a second click on another team replaces
    // the first.
    VQCSTeamCCtrl.ins.applyTeamGUID = teamGUID;
    VQCSTeamCCtrl.rTeamInfo([teamGUID]);
  }

  static doApplyJoin(teamGUID: string): void {
    // Cleared before the checks below. Otherwise a full team would leave the wish standing, and
    // the callback in `rTeamInfo` would also announce that the team is gone.
    VQCSTeamCCtrl.ins.applyTeamGUID = undefined;
    const team = VQCSTeamCCtrl.data.teamMap.get(teamGUID);
    if (!team) return;
    const reason = whyNoSeat(team.teamMembers.length >= MATES);
    if (reason) return FloatEffect.upItems(reason);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCIntoTeamConfirmView, {
      args: [3, team],
      showAni: enumWindowAniType.Scale,
    });
  }

  /** Why he can neither sign up a team nor come into one. */
  static whyNoTeam(): string | undefined {
    // The season is asked first, then level and membership. The `whyNoTeam` called below is the
    // imported rule, not this method, so nothing recurses.
    const isInTeam = Boolean(VQCSTeamCCtrl.data.myTeamGUID);
    return whyTeamsStand(ServerTime.serverTime) ?? whyNoTeam(DC.selfVo.cLv, isInTeam);
  }

  static enterFromEditView(): void {
    const { data } = VQCSTeamCCtrl;
    // Runs through once: the mark goes into the player's custom data, from which `restoreOwn`
    // reads it back at the next login, and later calls end here.
    if (data.enteredFromEditView) return;
    DC.setCustomData(CustomIndexEm.VQTeamChallenge, CustomKey.VQTeamChallengeFirstFormEdit, 1);
    data.enteredFromEditView = true;
    E.ins.event(EventName.VQ_CSTEAMC_FIRST_FORM_EDIT_ENTER);
  }

  /**
   * Undefined until both the list and the record of the player's town have arrived, so callers
   * have to allow for that.
   */
  static getMySvrData(): VQCSTeamCSvrData | undefined {
    const { mySvr, svrMap } = VQCSTeamCCtrl.data;
    return svrMap.get(mySvr);
  }

  static get myTeam(): ChallengeTeam | undefined {
    const { myTeamGUID, teamMap } = VQCSTeamCCtrl.data;
    return myTeamGUID ? teamMap.get(myTeamGUID) : undefined;
  }

  /**
   * False while the team's record is not there yet, even for its leader.
   */
  static get isLeader(): boolean {
    return VQCSTeamCCtrl.myTeam?.teamLeader.username === DC.selfVo.username;
  }

  /** What the season's end exchanges: the coins of a player who has not guessed here stay his. */
  static get leftCoins(): number {
    return VQCSTeamCCtrl.getMySvrData()?.hasGuessed ? VQCSTeamCCtrl.data.coin : 0;
  }

  // Replies and pushes.

  updateTeamInfo(newTeam: ChallengeTeam): void {
    const { data } = VQCSTeamCCtrl;
    // The old record has to be fetched before the new one takes its place, since `tellMates`
    // compares the two. On the first load there is none, so nobody is announced as having just
    // come.
    const before = data.teamMap.get(newTeam.GUID);
    data.teamMap.set(newTeam.GUID, newTeam);
    // Teams of others are only stored; what follows concerns the player's own.
    if (newTeam.GUID !== data.myTeamGUID) return;
    if (before) tellMates(before, newTeam);
    // Whoever has come by an invitation may have applied too.
    for (const { username } of newTeam.teamMembers)
      if (data.applyMeUserTime.has(username)) this.dropApplication(username);
    E.ins.event(EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED);
  }

  /** Applications live half a minute; invitations go when the server has forgotten them. */
  readonly checkApplyExpired = (): void => {
    const { applyMeUserTime, inviteMeTeamTime } = VQCSTeamCCtrl.data;
    const now = ServerTime.serverTime;
    // The sizes from before the sweep show afterwards which list has shrunk, so a tick that
    // removes nothing sends no event.
    const [applications, invitations] = [applyMeUserTime.size, inviteMeTeamTime.size];
    for (const [name, { time }] of applyMeUserTime)
      if (now - time >= APPLICATION_SECONDS) applyMeUserTime.delete(name);
    for (const [GUID, time] of inviteMeTeamTime)
      if (now - time >= INVITATION_SECONDS) inviteMeTeamTime.delete(GUID);
    // With both lists empty the timer stops itself, also on the tick after `clearLetters`;
    // `watchLetters` starts it again with the next letter.
    if (applyMeUserTime.size + inviteMeTeamTime.size === 0)
      timer.clear(this, this.checkApplyExpired);
    if (applyMeUserTime.size < applications)
      E.ins.event(EventName.VQ_CSTEAMC_APPLY_ME_LIST_CHANGED);
    if (inviteMeTeamTime.size < invitations)
      E.ins.event(EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED);
  };

  /** `from` tells who calls; 1 is a push of the status. */
  onSvrStatusChanged(from: number): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    if (!entry) return;
    // Taken out beforehand, because `refreshClientTimeInfo` replaces the whole `timeInfo`. The
    // event goes out only if the stage has really changed, not with each push or reload.
    const { clientStatus } = entry.timeInfo;
    this.refreshClientTimeInfo(from);
    if (entry.timeInfo.clientStatus !== clientStatus)
      E.ins.event(EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED);
  }

  /** The stages of the client are those of the server, by their numbers. */
  refreshClientTimeInfo(_from: number): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    if (!entry) return;
    // The list of stages begins with status 1: status 1 reads index 0, status 6 index 5. Status 0
    // reads index -1, finds nothing and gets the end time 0.
    const stage = stagesFrom(seasonBegin(entry.stateStartTime))[entry.status - 1];
    const clientStatus: TeamChallengeStatus = entry.status as number;
    entry.timeInfo = { clientStatus, endTime: stage?.end ?? 0 };
  }

  updateRankFightEndTime(): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    if (!entry) return;
    const begun = seasonBegin(entry.stateStartTime);
    // Goes through the four matches of the finals. The third name of a match is split into level
    // and index, so "4_1" would give 4 and 1, and the end time is stored under the full name.
    // `ranks[0]` has to be known, so callers see to it that there is a bracket.
    for (let match = 0; match < 4; match++) {
      const node = getFinalStageNodeName(match)?.[2] ?? "";
      const [level, index] = node.split("_").map(Number);
      const first = entry.matchTree.ranks[0];
      entry.fightEndTimes.set(node, fightEndTime(begun, first, level, index));
    }
  }

  private onFunctionOpen(): void {
    // The list is asked for here only while the player's town is unknown; once it is set, further
    // openings of functions cause no request.
    const { mySvr } = VQCSTeamCCtrl.data;
    if (!mySvr && VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.TeamChallenge))
      VQCSTeamCCtrl.rTeamCSvrList();
  }

  /** The server's list comes with every login, after the player's own data. */
  private restoreOwn(): void {
    const { VQTeamChallenge } = CustomIndexEm;
    VQCSTeamCCtrl.data.enteredFromEditView = Boolean(
      DC.getCustomData(VQTeamChallenge, CustomKey.VQTeamChallengeFirstFormEdit),
    );
    this.onStockChanged();
  }

  /** The coins lie in the bag, where other features may give some too. */
  private onStockChanged(): void {
    const { data } = VQCSTeamCCtrl;
    const coin = DC.getItemCostNum(VQTeamChallengeSettingTbl.getCfg()?.guess_currency ?? 0);
    // Two bag events lead here, and `onBetBack` may have set the same balance already. Comparing
    // first keeps an unchanged amount from sending another event.
    if (coin === data.coin) return;
    data.coin = coin;
    E.ins.event(EventName.VQ_CSTEAMC_DEPOSIT_UPDATE);
  }

  private onTeamCSvrList({ value1 }: Granted<eCmdType.teamChallengeSvrList>): void {
    const { data } = VQCSTeamCCtrl;
    data.svrIdArr = fromJson(value1[2]) ?? [];
    // The town must be set before its record is asked for, because `onTeamCSvrInfo` compares the
    // two to tell the player's own town from the others.
    data.mySvr = value1[1];
    this.restoreOwn();
    if (data.mySvr) VQCSTeamCCtrl.rTeamCSvrInfo(data.mySvr);
  }

  private onTeamCSvrInfo({ value1 }: Granted<eCmdType.teamChallengeSvrInfo>): void {
    const { svr, myTeamGUID, ...state } = fromJson(value1[1]);
    const { data } = VQCSTeamCCtrl;
    const before = data.svrMap.get(svr);
    // Within a season the old entry is kept, and with it what `state` does not bring, such as
    // fight end times worked out here. Another season, or a first load, starts with an empty
    // entry.
    const entry = before?.season === state.season ? before : new VQCSTeamCSvrData();
    Object.assign(entry, state);
    entry.matchTree = transMatchData(entry.matchData);
    data.svrMap.set(svr, entry);
    // The records of other towns end here: they must touch neither the player's team nor his
    // stage.
    if (svr !== data.mySvr) return;
    // The server's word on the team counts. If it names none, a local one is given up, with a
    // message only when the entry is the old one: with a new season teams go as a matter of
    // course.
    if (myTeamGUID) {
      data.myTeamGUID = myTeamGUID;
      VQCSTeamCCtrl.rTeamInfo([myTeamGUID]);
    } else {
      // It went while his line was cut.
      if (data.myTeamGUID && entry === before) FloatEffect.upItems("你已经不在队伍里了");
      this.loseTeam();
    }
    if (entry.matchTree.ranks[0] > 0) this.updateRankFightEndTime();
    this.onSvrStatusChanged(ON_LOAD);
    E.ins.event(EventName.VQ_CSTEAMC_MATCH_DATA_UPDATE);
  }

  private onUpdateTeamInfo({ value1 }: Granted<eCmdType.teamChallengeInfo>): void {
    for (const team of fromJson(value1[1]) ?? []) {
      // Storing comes first, since `doApplyJoin` looks the team up in the map and gives up
      // silently if it is not there.
      this.updateTeamInfo(team);
      if (team.GUID === this.applyTeamGUID) VQCSTeamCCtrl.doApplyJoin(team.GUID);
    }
    E.ins.event(EventName.VQ_CSTEAMC_TEAM_INFO_CHANGED);
  }

  private onCreateTeam({ value1 }: Granted<eCmdType.teamChallengeCreate>): void {
    const team = fromJson(value1[1]);
    // Record and GUID are both in place before the first event, so listeners already find
    // `myTeam`. `enterTeam` is called rather than `joinTeam`, which would tell the founder that he
    // has joined his own team.
    VQCSTeamCCtrl.data.teamMap.set(team.GUID, team);
    VQCSTeamCCtrl.data.myTeamGUID = team.GUID;
    E.ins.event(EventName.VQ_CSTEAMC_CREATE_TEAM);
    this.enterTeam(team.GUID);
  }

  private onTeamInviteList({ value1 }: Granted<eCmdType.teamChallengeInviteList>): void {
    const candidates = fromJson(value1[1]);
    const { myTeam } = VQCSTeamCCtrl;
    // Without a team the loop runs over nothing, yet the candidates are still passed on below. A
    // time of 0 is skipped, so it cannot wipe out an invitation noted earlier.
    for (const { username, lastInviteTime } of myTeam ? candidates : [])
      if (lastInviteTime > 0 && myTeam) myTeam.inviteList[username] = lastInviteTime;
    E.ins.event(EventName.VQ_CSTEAMC_INVITE_LIST_RECEIVE, [candidates]);
  }

  private onInvite({ value1 }: Granted<eCmdType.teamChallengeInvite>): void {
    const [, GUID, invitee, text] = value1;
    const team = VQCSTeamCCtrl.data.teamMap.get(GUID);
    if (!team) return;
    // The text is a JSON array whose third element is the time: ["a","b","120"] gives 120.
    team.inviteList[invitee] = Number(fromJson(text)[2]);
    E.ins.event(EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED);
  }

  /** The line may have held a letter back until nobody waits for him any more. */
  private onRecInvite({ value1, value2 }: Granted<eCmdType.teamChallengeRecInvite>): void {
    const team = fromJson(value1[1]);
    // A time of 0 or none counts as now. A letter that is already too old is turned away before it
    // is stored, so it never flashes up in the list.
    const time = value2[1] || ServerTime.serverTime;
    if (ServerTime.serverTime - time >= INVITATION_SECONDS) return;
    const { teamMap, inviteMeTeamTime } = VQCSTeamCCtrl.data;
    teamMap.set(team.GUID, team);
    // Keyed by team: a second invitation from the same one renews the time and adds no row.
    inviteMeTeamTime.set(team.GUID, time);
    this.watchLetters();
    E.ins.event(EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED);
  }

  /** Whoever has a team needs no other invitation. */
  private onJoinBack({ value1, value2 }: Granted<eCmdType.teamChallengeJoin>): void {
    const team = fromJson(value1[1]);
    // The command serves two ends. With a guest's name it tells the inviter of a refusal; with
    // `Agree` and a team it brings the player himself in.
    const guest = value1[2];
    if (guest) FloatEffect.upItems(marked`玩家${guest}回复[不好意思，不方便下次约。]`);
    if (value2[1] !== LetterAnswer.Agree || !team) return;
    // Stored before `joinTeam`, which takes the leader's name for its message from the map.
    VQCSTeamCCtrl.data.teamMap.set(team.GUID, team);
    // The leader may have let him in at the same moment.
    if (team.GUID !== VQCSTeamCCtrl.data.myTeamGUID) this.joinTeam(team.GUID);
  }

  private onApplyJoin({ value1, value2 }: Granted<eCmdType.teamChallengeApply>): void {
    const user = fromJson(value1[1]);
    const { data } = VQCSTeamCCtrl;
    const time = value2[1] || ServerTime.serverTime;
    // His own application comes back as a confirmation: it sets the time of the last one and never
    // enters the list of applicants.
    if (user.username === DC.selfVo.username) {
      data.lastApplyTime = time;
      return FloatEffect.upItems("已发出申请");
    }
    // Somebody else's application means something only while the player has a team, and only until
    // it runs out.
    if (!VQCSTeamCCtrl.myTeam || ServerTime.serverTime - time >= APPLICATION_SECONDS) return;
    data.applyMeUserTime.set(user.username, { user, time });
    this.watchLetters();
    E.ins.event(EventName.VQ_CSTEAMC_APPLY_ME_LIST_CHANGED);
  }

  private onAgreeApplyBack({
    value1,
    value2,
  }: Granted<eCmdType.teamChallengeAgreeRefuseApplyJoin>): void {
    const [, GUID, leader, applicant] = value1;
    const { username } = DC.selfVo;
    // Leader and applicant are served by the same handler. The leader strikes the letter off; the
    // applicant goes on, unless he has found a team meanwhile.
    if (username === leader) this.dropApplication(applicant);
    if (username !== applicant || VQCSTeamCCtrl.data.myTeamGUID) return;
    // Judged by the record at hand. If the team is unknown this is false, and a refusal then gets
    // the general wording.
    const isFull = VQCSTeamCCtrl.data.teamMap.get(GUID)?.teamMembers.length === MATES;
    if (value2[1] !== LetterAnswer.Agree)
      return FloatEffect.upItems(whyNoSeat(isFull) ?? "队长回复[不好意思，不方便下次约。]");
    // The GUID is set before the record is asked for, so that `updateTeamInfo` takes the answer
    // for the player's own team and sends its event. If the record is not known yet, the message
    // leaves out the leader's name.
    this.joinTeam(GUID);
    VQCSTeamCCtrl.rTeamInfo([GUID]);
  }

  private onQuit({ value1 }: Granted<eCmdType.teamChallengeQuit>): void {
    const { data } = VQCSTeamCCtrl;
    // Another team has broken up: all that can be left of it here is its invitation.
    if (value1[1] !== data.myTeamGUID) return this.dropInvitation(value1[1]);
    // Whoever has not asked to leave hears why he has no team any more.
    if (!isAsking(this, eCmdType.teamChallengeQuit)) FloatEffect.upItems("队长解散了队伍");
    this.loseTeam();
  }

  /** Left, disbanded, or gone with its season: its windows close. */
  private loseTeam(): void {
    const { data } = VQCSTeamCCtrl;
    // Nothing to lose means no events, so this may be called without asking first, as at every
    // load that names no team.
    if (!data.myTeamGUID) return;
    // The record goes while the GUID is still known, and the events follow once everything is
    // cleared: listeners then find no team and no applicants.
    data.teamMap.delete(data.myTeamGUID);
    data.myTeamGUID = undefined;
    data.applyMeUserTime.clear();
    E.ins.event(EventName.VQ_CSTEAMC_APPLY_ME_LIST_CHANGED);
    E.ins.event(EventName.VQ_CSTEAMC_MY_TEAM_INFO_CHANGED);
  }

  private onRecruitBack(): void {
    // The cooldown between two cries counts from the server's time when the answer arrives, not
    // from the click.
    VQCSTeamCCtrl.data.lastRecruitTime = ServerTime.serverTime;
    FloatEffect.upItems("发布招募成功");
  }

  private onAdjustPosition({ value1 }: Granted<eCmdType.teamChallengeAdjustPosition>): void {
    const { myTeam } = VQCSTeamCCtrl;
    const pos = fromJson(value1[1]);
    if (!myTeam) return;
    myTeam.pos = pos;
    E.ins.event(EventName.VQ_CSTEAMC_FIGHT_POS_CHANGED);
  }

  private onOwnTeamBack({
    value1,
  }: Granted<eCmdType.teamChallengeAdjustSelfPosition | eCmdType.teamChallengeReplacePet>): void {
    // The members are the same as before, so `tellMates` finds no difference and stays silent.
    this.updateTeamInfo(fromJson(value1[1]));
  }

  private onUpdateBattleResult({ value1, value2 }: Granted<eCmdType.teamChallengeResult>): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    if (!entry) return;
    // Read before the tree is replaced. Later results rebuild the tree too, but the end times are
    // worked out here only when the bracket was not there before.
    const hadBracket = entry.matchTree.ranks[0] > 0;
    entry.matchData[value2[1]] = fromJson(value1[1]) ?? [];
    entry.matchTree = transMatchData(entry.matchData);
    if (!hadBracket) this.updateRankFightEndTime();
    E.ins.event(EventName.VQ_CSTEAMC_MATCH_DATA_UPDATE);
  }

  private onUpdateStatus({ value2 }: Granted<eCmdType.teamChallengeStatus>): void {
    const [, status, stateStartTime, season] = value2;
    const entry = VQCSTeamCCtrl.getMySvrData();
    // Has to be compared before the next line writes the new season into the entry; afterwards the
    // two would always be equal.
    const isNewSeason = entry !== undefined && entry.season !== season;
    if (entry) Object.assign(entry, { status, stateStartTime, season });
    // Letters can be answered only during sign-up, so any other stage empties both lists.
    if (status !== eTeamChallengeStatus.SignUp) this.clearLetters();
    // A new season has neither teams nor a bracket.
    if (isNewSeason && entry) this.beginSeason(entry);
    if (status === eTeamChallengeStatus.GroupComplete || isNewSeason) VQCSTeamCCtrl.rTeamCSvrList();
    E.ins.event(EventName.VQ_CSTEAMC_STATUS_CHANGED);
    // Comes last because it looks the entry up anew: in a new season `beginSeason` has put another
    // one in its place.
    this.onSvrStatusChanged(ON_STATUS);
  }

  private beginSeason(entry: VQCSTeamCSvrData): void {
    // `timeInfo` goes over into the fresh entry on purpose: `onSvrStatusChanged` compares the old
    // stage with the new one, and without it a change could be missed or invented.
    const { status, stateStartTime, season, timeInfo } = entry;
    const { data } = VQCSTeamCCtrl;
    const fresh = Object.assign(new VQCSTeamCSvrData(), {
      status,
      stateStartTime,
      season,
      timeInfo,
    });
    data.svrMap.set(data.mySvr, fresh);
    // Before the map is emptied and after the fresh entry is in place, so listeners of the lost
    // team already see the new season.
    this.loseTeam();
    data.teamMap.clear();
  }

  private onBetBack({ value1, value2 }: Granted<eCmdType.teamChallengeBet>): void {
    const [, coin, numLeft, left, numRight, right, own, status, state] = value2;
    // The balance is the player's, not the town's, so it is taken over even when the town or the
    // match is unknown and the rest is dropped.
    VQCSTeamCCtrl.data.coin = coin;
    const entry = VQCSTeamCCtrl.data.svrMap.get(value1[1]);
    const match = getFinalStage(status);
    if (!entry || match < 0) return;
    this.takeBets(entry, match, [numLeft, left, numRight, right]);
    // Once true it stays true: a later answer with a stake of 0 does not take it back.
    entry.hasGuessed ||= own > 0;
    entry.myBetAmountArr[match] = own;
    entry.myBetStateArr[match] = state;
    E.ins.event(EventName.VQ_CSTEAMC_BET_INFO_UPDATE);
  }

  private onUpdateBetInfo({ value1, value2 }: Granted<eCmdType.teamChallengeBetInfo>): void {
    const [, status, ...figures] = value2;
    const entry = VQCSTeamCCtrl.data.svrMap.get(value1[1]);
    if (!entry) return;
    entry.status = status;
    const match = getFinalStage(status);
    if (match < 0) return;
    // This push carries the sums of both sides but nothing of the player's own stake, which
    // therefore stays as `onBetBack` left it.
    this.takeBets(entry, match, figures);
    E.ins.event(EventName.VQ_CSTEAMC_BET_INFO_UPDATE);
  }

  private takeBets(
    entry: VQCSTeamCSvrData,
    match: number,
    [numLeft, left, numRight, right]: readonly [number, number, number, number],
  ): void {
    // All four arrays share the match as their index, and the figures come as number and amount of
    // the left side, then of the right. Swapping two would go unnoticed by the types.
    entry.betNumLeftArr[match] = numLeft;
    entry.betAmountLeftArr[match] = left;
    entry.betNumRightArr[match] = numRight;
    entry.betAmountRightArr[match] = right;
  }

  private onUpdateActiveJoinNum({ value2 }: Granted<eCmdType.teamChallengeJoinNum>): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    if (entry) entry.activeJoinNum = value2[1];
    // The count goes along with the event, so a listener gets it even when there is no entry to
    // keep it.
    E.ins.event(EventName.VQ_CSTEAMC_SIGN_NUM_UPDATED, value2[1]);
  }

  private onFreeCoin({ value1, value2 }: Granted<eCmdType.teamChallengeFreeCoin>): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    // Free coins count as having guessed: `leftCoins` then reports the balance instead of 0, and
    // the gift no longer raises the red dot.
    if (entry) entry.hasGuessed = true;
    takeIn(value1[1], enumInvZ7Z8Str.noPopSettlement);
    const args: [number, number] = [value2[1], value2[2]];
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCSTeamCFreeCoinGetView, { args });
  }

  private onUpdateRewardIsGet({ value1 }: Granted<eCmdType.teamChallengeReward>): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    // Set before the event, since the red dot is worked out again after it and reads this mark.
    if (entry) entry.rewardIsGet = true;
    takeIn(value1[1]);
    E.ins.event(EventName.VQ_CSTEAMC_REWARD_GET_UPDATE);
  }

  /** Other features have their replays by the same command. */
  private onPlayBack({ value1, value2 }: Granted<eCmdType.fightRecord>): void {
    if (value2[1] !== FightRecordType.TeamChallenge) return;
    const result: FightResult = JSON.parse(value1[2]);
    // Kept even if the player has gone elsewhere and nothing is played now: the next `rPlayback`
    // of the same fight needs no request.
    VQCSTeamCCtrl.data.battleResultMap.set(value1[1], result);
    if (this.isAtReplay(value1[1])) VQCSTeamCCtrl.doPlayBack(result);
  }

  /** Another's team. He may have answered its letter on any screen, where nothing else tells it. */
  private joinTeam(GUID: string): void {
    this.enterTeam(GUID);
    const leader = VQCSTeamCCtrl.data.teamMap.get(GUID)?.teamLeader.nickname;
    FloatEffect.upItems(leader ? marked`已加入${leader}的队伍` : "已加入队伍");
  }

  private enterTeam(GUID: string): void {
    // The GUID comes before the letters are cleared, so whoever hears of the empty lists already
    // finds the player in a team.
    VQCSTeamCCtrl.data.myTeamGUID = GUID;
    this.clearLetters();
    E.ins.event(EventName.VQ_CSTEAMC_INTO_TEAM);
  }

  dropInvitation(GUID: string): void {
    if (VQCSTeamCCtrl.data.inviteMeTeamTime.delete(GUID))
      E.ins.event(EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED);
  }

  dropApplication(username: string): void {
    // Unlike `dropInvitation` this sends its event even when there was no such application, so
    // listeners must bear a list that has not changed.
    VQCSTeamCCtrl.data.applyMeUserTime.delete(username);
    E.ins.event(EventName.VQ_CSTEAMC_APPLY_ME_LIST_CHANGED);
  }

  /** He has a team, or the lists are closed: there is nothing left to answer. */
  private clearLetters(): void {
    const { inviteMeTeamTime, applyMeUserTime } = VQCSTeamCCtrl.data;
    // With both lists empty there is nothing to announce, and an open list window is not told to
    // close.
    if (inviteMeTeamTime.size + applyMeUserTime.size === 0) return;
    inviteMeTeamTime.clear();
    applyMeUserTime.clear();
    E.ins.event(EventName.VQ_CSTEAMC_INVITE_ME_LIST_CHANGED);
    E.ins.event(EventName.VQ_CSTEAMC_APPLY_ME_LIST_CHANGED);
    E.ins.event(EventName.VQ_CSTEAMC_INVITE_LIST_VIEW_FORCE_CLOSE);
  }

  private watchLetters(): void {
    // A second letter must not start the timer again: one loop serves both lists.
    if (!timer.has(this, this.checkApplyExpired)) timer.loop(1000, this, this.checkApplyExpired);
  }
}

/** Who has come to the player's team, and who has left it: its page need not be open. */
function tellMates(before: ChallengeTeam, now: ChallengeTeam): void {
  const [old, present] = [before, now].map(membersByUsername);
  // If he was not in the old record he has only just come himself, and those he finds there are no
  // newcomers. Otherwise old {A, B} and new {A, C} give one message that C has come and one that B
  // has left.
  if (!old.has(DC.selfVo.username)) return;
  for (const [username, { nickname }] of present)
    if (!old.has(username)) FloatEffect.upItems(marked`${nickname}加入队伍`);
  for (const [username, { nickname }] of old)
    if (!present.has(username)) FloatEffect.upItems(marked`${nickname}退出了队伍`);
}

/** An empty delta is none. */
function takeIn(text: string, tag = ""): void {
  // Some answers bring no goods, and parsing an empty text would throw.
  if (!text) return;
  const inv = new InventoryAddGS2C().copydata(JSON.parse(text));
  if (tag) inv.z7z8Str = tag;
  DC.onInventoryData(inv);
}

declare module "../../../manager/E" {
  // Gives the listeners and senders of these events checked types for what is handed over; it adds
  // nothing at run time.
  interface Payloads {
    [EventName.VQ_CSTEAMC_INVITE_LIST_RECEIVE]: [candidates: Plain<cTeamUserBase2>[]];
    [EventName.VQ_CSTEAMC_SIGN_NUM_UPDATED]: [count: number];
    [EventName.VQ_CSTEAMC_MAIN_OPEN_CLOSE]: [opens: boolean];
  }
}
