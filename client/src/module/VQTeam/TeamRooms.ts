import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  fromJson,
  type TeamRunInfo,
  toJson,
  type TurnedCard,
} from "../../../message/commands";
import { eTeambattleType, eTeamLeaveReason } from "../../../message/enums";
import type { cTeamInfo } from "../../../message/vq/teamData";
import { game } from "../../game";
import { ask, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { ServerTime } from "../../utils/ServerTime";
import { isEngaged, onceFree } from "../combat/engaged";
import { FloatEffect } from "../floatText/FloatEffect";
import { PopupCtrl } from "../popup/PopupCtrl";
import { TeamQueries } from "./TeamQueries";
import { type TeamRoom, TeamRun, VQTeamData } from "./VQTeamData";

const LEAVE_NOTICES: Partial<Record<eTeamLeaveReason, string>> = {
  [eTeamLeaveReason.leaderDisband]: "队长解散了队伍",
  [eTeamLeaveReason.ticketNotEnough]: "门票不足，已自动退出队伍",
  [eTeamLeaveReason.kickOut]: "您已被您的队长移出队伍",
  [eTeamLeaveReason.fightFail]: "战斗失败离开队伍",
};
/** The room ends with its run: he keeps it until he has seen the settlement. */
const RUN_IS_OVER = [
  eTeamLeaveReason.autoMatchFightEnd,
  eTeamLeaveReason.forbiddenLandBossFightEnd,
];
/** The server calls a match off in the second after the answer's time. */
const LATE_NEWS_SECONDS = 3;
/** By then the screen that covers a login is open; it is looked so often whether that has gone. */
const COVERED_MS = 1000;
/** One button begins the matching and ends it: two quick taps are one. */
const SWITCHING = { about: "matching", rests: true };
const ROOM_SCREENS = [
  UINameConst.VQTeamCreateView,
  UINameConst.VQTeamHallView,
  UINameConst.VQTeamMapBossHallView,
  UINameConst.VQTeamFindTeammateView,
  UINameConst.VQTeamConfirmView,
];

/** Rooms, matching, seats, readiness and routes. */
export abstract class TeamRooms extends TeamQueries {
  /** Asked for last: hall or room. */
  private roomScreen: UIInfo | undefined = undefined;

  /** Not while a room of his own is on its way. */
  static rTeamAutoMatch(kind: eTeambattleType, land: number, difficulty = 1): void {
    if (isAsking(VQTeamData.ins, eCmdType.teamCreate)) return;
    ask(VQTeamData.ins, eCmdType.teamAutoMatch, { value: [kind, land, difficulty], ...SWITCHING });
  }

  /** By the button that has begun it. */
  static stopMatching(): void {
    ask(VQTeamData.ins, eCmdType.teamLeaveAutoMatch, SWITCHING);
  }

  static rTeamLeaveAutoMatch(): void {
    ask(VQTeamData.ins, eCmdType.teamLeaveAutoMatch, {});
  }

  /** Answers a match that has been found. Of two answers the first holds. */
  static rTeamMatchAnswer(isAgreed: boolean): void {
    ask(VQTeamData.ins, eCmdType.teamMatchAnswer, { value: [Number(isAgreed)], alone: true });
  }

  static rTeamCreate(kind: eTeambattleType, land: number, difficulty = 1): void {
    ask(VQTeamData.ins, eCmdType.teamCreate, { value: [kind, land, difficulty] });
  }

  static rTeamLeave(GUID: string | undefined): void {
    if (GUID) ask(VQTeamData.ins, eCmdType.teamLeave, { strvalue: [GUID], isLast: true });
  }

  /** The leader puts somebody out. */
  static rTeamKick(GUID: string, userName: string): void {
    ask(VQTeamData.ins, eCmdType.teamKick, { strvalue: [GUID, userName] });
  }

  /** The leader looks for players for the free seats, or stops. */
  static rTeamMatchState(GUID: string, open: boolean, chatId: number): void {
    ask(VQTeamData.ins, eCmdType.teamMatchState, {
      value: [Number(open), 0, chatId],
      strvalue: [GUID, ""],
      rests: true,
    });
  }

  /** Two places of his own column, from the far one, 0. Until the answer he sees the old ones. */
  static rTeamPos(GUID: string, fromPos: number, toPos: number): void {
    const request = { value: [fromPos, toPos] as [number, number], strvalue: [GUID] as [string] };
    ask(VQTeamData.ins, eCmdType.teamPos, { ...request, alone: true });
  }

  /** `petPos` is what stands in the row now; a pet of "0" leaves it empty. */
  static rTeamPet(GUID: string, petPos: number, petGuid: string): void {
    ask(VQTeamData.ins, eCmdType.teamPet, { value: [petPos], strvalue: [GUID, petGuid] });
  }

  /** The leader's new order of seats, by account. One made of the order before it would undo this. */
  static rTeamFightPos(pos: readonly string[]): void {
    ask(VQTeamData.ins, eCmdType.teamFightPos, { strvalue: [toJson([...pos])], alone: true });
  }

  static rTeamReady(GUID: string | undefined, ready: boolean): void {
    if (GUID) ask(VQTeamData.ins, eCmdType.teamReady, { value: [Number(ready)], strvalue: [GUID] });
  }

  /** `side` is 0 left, 1 right. Whoever comes too late sees the road that was taken. */
  static rTeamRecommendSelectRoute(wave: number, side: number): void {
    ask(VQTeamData.ins, eCmdType.teamRecommendSelectRoute, { value: [wave, side], quiet: true });
  }

  static rTeamSelectRoute(wave: number, side: number): void {
    ask(VQTeamData.ins, eCmdType.teamSelectRoute, { value: [wave, side], quiet: true });
  }

  /** The player's screen has shown that wave: the run goes on once all have. */
  static rTeamWaveSeen(wave: number): void {
    VQTeamData.ins.run.seenWave = wave;
    GSMIns.send(eCmdType.teamWaveSeen, [wave]);
  }

  /** Asks for the room and the run that the player is still in. */
  static rTeamOnlineInfo(): void {
    ask(VQTeamData.ins, eCmdType.teamOnlineInfo, { quiet: true, parallel: true });
  }

  static rTeamTrackingPoint(
    kind: eTeambattleType,
    land: number,
    difficulty: number,
    label: string,
  ): void {
    GSMIns.send(eCmdType.teamTrackingPoint, [kind, land, difficulty], [label]);
  }

  /** Tells why the player is in a room no longer. */
  static leaveReaseonHandler(reason: eTeamLeaveReason): void {
    FloatEffect.upItems(LEAVE_NOTICES[reason]);
  }

  /**
   * The settlement of a team fight has closed: true when the room goes on. With the fight's object
   * gone, the next room is free to end.
   */
  static onFightEnd(): boolean {
    const data = VQTeamData.ins;
    data.fightComp = undefined;
    if (data.run.isLast) endTeam();
    const room = data.getRoom();
    // Their hall has served, also while the others still look at the end.
    if (room && room.createTime <= (data.fightLine.at(0)?.[1] ?? 0)) room.isOfficial = false;
    return room !== undefined;
  }

  init(): void {
    GSMIns.onGranted(eCmdType.teamAutoMatch, this, this.onTeamAutoMatch)
      .onGranted(eCmdType.teamLeaveAutoMatch, this, this.onTeamLeaveAutoMatch)
      .onGranted(eCmdType.teamMatchInfo, this, this.onTeamMatchInfo)
      .onGranted(eCmdType.teamMatchAnswer, this, this.onTeamMatchAnswer)
      .onGranted(eCmdType.teamMatchSuccess, this, this.onTeamMatchSuccess)
      .onGranted(eCmdType.teamMatchState, this, this.onTeamMatchState)
      .onGranted(eCmdType.teamCreate, this, this.onTeamCreate)
      .onGranted(eCmdType.teamOnlineInfo, this, this.onTeamOnlineInfo)
      .onGranted(eCmdType.teamLeave, this, this.onTeamLeave)
      .onGranted(eCmdType.teamKick, this, this.onTeamKick)
      .onGranted(eCmdType.teamRoomInfo, this, this.onTeamRoomInfo)
      .onGranted(eCmdType.teamPos, this, this.onTeamPos)
      .onGranted(eCmdType.teamPet, this, this.onTeamPet)
      .onGranted(eCmdType.teamFightPos, this, this.onTeamFightPos)
      .onGranted(eCmdType.teamReady, this, this.onTeamReady)
      .onGranted(eCmdType.teamSelectTime, this, this.onTeamSelectTime)
      .onGranted(eCmdType.teamRecommendSelectRoute, this, this.onTeamRecommendSelectRoute)
      .onGranted(eCmdType.teamSelectRoute, this, this.onTeamSelectRoute)
      .onGranted(eCmdType.teamFightStart, this, this.onTeamFightStart)
      .onGranted(eCmdType.teamFightWave, this, this.onTeamFightWave);
  }

  onTeamAutoMatch({ value2 }: Granted<eCmdType.teamAutoMatch>): void {
    const data = VQTeamData.ins;
    const [, kind, land, difficulty, tickets, ticketsTime] = value2;
    // He is being asked about a match already.
    if (data.matchInfo) return;
    Object.assign(data, { tickets, ticketsTime });
    data.matchGoal = [kind, land, difficulty];
    data.matchAfterFight = false;
    this.setMatching(true);
    TeamRooms.rTeamTrackingPoint(kind, land, difficulty, "点击匹配");
  }

  onTeamLeaveAutoMatch({ value2 }: Granted<eCmdType.teamLeaveAutoMatch>): void {
    const [, tickets, ticketsTime] = value2;
    Object.assign(VQTeamData.ins, { tickets, ticketsTime });
    E.ins.event(EventName.VQ_TEAM_TICKETS_NUM_CHANGED);
    this.setMatching(false);
    FloatEffect.upItems(VQTeamData.ins.matchAfterFight ? "忙完这边，接着匹配" : "您取消了匹配");
  }

  /** Looks for others again, who were found while he fought. A fight may also have come over the question. */
  checkMatchAfterFight(): void {
    const data = VQTeamData.ins;
    const own = data.matchInfo?.users.find(({ username }) => username === DC.selfVo.username);
    if (own && !own.isAgree && isEngaged()) {
      data.matchInfo = undefined;
      E.ins.event(EventName.VQ_TEAM_MATCH_INFO_CHANGED);
      return this.matchLater();
    }
    if (!data.matchAfterFight || data.matching || isEngaged()) return;
    data.matchAfterFight = false;
    if (data.matchGoal && !data.getRoom()) TeamRooms.rTeamAutoMatch(...data.matchGoal);
  }

  /** Found, somebody has agreed, or called off: then those who had agreed are matched again. */
  onTeamMatchInfo({ value1 }: Granted<eCmdType.teamMatchInfo>): void {
    const data = VQTeamData.ins;
    const wasAsked = data.matchInfo !== undefined;
    const match = fromJson(value1[1]);
    if (match && !wasAsked && isEngaged()) return this.matchLater();
    if (match && !data.matching) {
      // He has loaded the page anew. Where somebody refuses, the search goes on.
      data.matchGoal = [match.type, match.mainland, match.fightType];
      this.setMatching(true);
    }
    data.matchInfo = match;
    E.ins.event(EventName.VQ_TEAM_MATCH_INFO_CHANGED);
    if (data.matchInfo && !wasAsked)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamMatchView);
  }

  onTeamMatchAnswer({ value2 }: Granted<eCmdType.teamMatchAnswer>): void {
    const [, isAgreed, barredUntil] = value2;
    const data = VQTeamData.ins;
    data.limitMatchTime = barredUntil;
    if (isAgreed) return;
    // It comes unasked to whoever has let the question pass.
    if (isAsking(data, eCmdType.teamMatchAnswer)) this.endMatch();
    else this.missMatch();
  }

  /** While the line is cut, nobody tells that the question is over. */
  checkMatchExpired(): void {
    const end = VQTeamData.ins.matchInfo?.endTime ?? Infinity;
    if (ServerTime.serverTime > end + LATE_NEWS_SECONDS && !GSMIns.isCatchingUp) this.missMatch();
  }

  onTeamMatchSuccess({ value1 }: Granted<eCmdType.teamMatchSuccess>): void {
    this.enterRoom(fromJson(value1[1]));
  }

  onTeamCreate({ value1, value2 }: Granted<eCmdType.teamCreate>): void {
    const [, tickets, ticketsTime] = value2;
    Object.assign(VQTeamData.ins, { tickets, ticketsTime });
    this.enterRoom(fromJson(value1[1]));
  }

  onTeamMatchState({ value1, value2 }: Granted<eCmdType.teamMatchState>): void {
    const data = VQTeamData.ins;
    const room = data.teamRooms.get(value1[1]);
    if (!room) return;
    room.isMatching = value2[1] === 1;
    if (room.GUID === data.myRoomId) this.setMatching(room.isMatching);
  }

  /** After a login, and after each reconnection. */
  onTeamOnlineInfo({ value1, value2 }: Granted<eCmdType.teamOnlineInfo>): void {
    const data = VQTeamData.ins;
    const room = fromJson(value1[1]);
    const cards = fromJson(value1[3]);
    if (!room) return this.missRoom(cards, value2[2]);
    const run = fromJson(value1[2]);
    const isLate = run !== undefined && this.takeRun(run);
    if (run) data.run.selectStartTime = value2[1];
    if (run || data.fightComp) for (const card of cards) this.showCard(card);
    const known = data.getRoom();
    // The hall may have opened, or closed, while the line was cut.
    const isSame = room.isOfficial === known?.isOfficial && !data.isAwaited;
    const isShown = data.fightComp !== undefined || isSame;
    if (!run && (room.GUID !== known?.GUID || !isShown)) return this.enterRoom(room);
    data.updateRoom(room);
    joinTeam(room.GUID);
    E.ins.event(EventName.VQ_TEAM_ROOM_INFO_UPDATE, room.GUID);
    if (data.matching !== room.isMatching) this.setMatching(room.isMatching);
    // A run that is still shown goes on where it stands.
    if (run && !isLate && !data.fightComp)
      E.ins.event(EventName.VQ_TEAM_FIGHT_START, TeamRooms.getNextWave());
  }

  onTeamLeave({ value1, value2 }: Granted<eCmdType.teamLeave>): void {
    const data = VQTeamData.ins;
    const reason = value2[1];
    if (value1[1] !== data.myRoomId) return;
    if (data.fightComp && RUN_IS_OVER.includes(reason)) return void (data.run.isLast = true);
    this.loseRoom();
    TeamRooms.leaveReaseonHandler(reason);
  }

  /** Somebody has gone, put out or not. */
  onTeamKick({ value1 }: Granted<eCmdType.teamKick>): void {
    this.takeRoom(fromJson(value1[2]));
  }

  onTeamRoomInfo({ value1 }: Granted<eCmdType.teamRoomInfo>): void {
    this.takeRoom(fromJson(value1[1]));
  }

  private takeRoom(info: cTeamInfo): void {
    const data = VQTeamData.ins;
    const wasOfficial = data.teamRooms.get(info.GUID)?.isOfficial;
    const room = data.updateRoom(info);
    E.ins.event(EventName.VQ_TEAM_ROOM_INFO_UPDATE, room.GUID);
    if (room.GUID !== data.myRoomId) return;
    if (data.matching !== room.isMatching) this.setMatching(room.isMatching);
    if (room.isOfficial !== wasOfficial && !data.fightComp) this.callIn(room);
  }

  onTeamPos({ value1 }: Granted<eCmdType.teamPos>): void {
    this.onFormation(fromJson(value1[1]));
  }

  onTeamPet({ value1 }: Granted<eCmdType.teamPet>): void {
    this.onFormation(fromJson(value1[1]));
  }

  onTeamFightPos({ value1 }: Granted<eCmdType.teamFightPos>): void {
    const data = VQTeamData.ins;
    data.updateRoomPos(data.myRoomId, fromJson(value1[1]));
    E.ins.event(EventName.VQ_TEAM_FIGHT_POS_CHANGED);
  }

  onTeamReady({ value1, value2 }: Granted<eCmdType.teamReady>): void {
    const data = VQTeamData.ins;
    const [, GUID, username] = value1;
    const isReady = value2[1] === 1;
    for (const room of [data.teamRooms.get(GUID), data.tempRoom]) {
      const member = room?.teamMembers.find((user) => user?.username === username);
      if (member) member.isReady = isReady;
    }
    if (GUID === data.myRoomId)
      E.ins.event(EventName.VQ_TEAM_HALL_READY_STATE_CHANGED, [username, isReady]);
  }

  onTeamSelectTime({ value2 }: Granted<eCmdType.teamSelectTime>): void {
    VQTeamData.ins.run.selectStartTime = value2[1];
    E.ins.event(EventName.VQ_TEAM_SELECT_START_TIME_UPDATE);
  }

  onTeamRecommendSelectRoute({ value1, value2 }: Granted<eCmdType.teamRecommendSelectRoute>): void {
    const { recommendInfo } = VQTeamData.ins;
    const [, wave, side] = value2;
    const sides = recommendInfo.get(wave) ?? [[], []];
    recommendInfo.set(wave, sides);
    if (!sides[side].includes(value1[1])) sides[side].push(value1[1]);
    E.ins.event(EventName.VQ_TEAM_RECOMMEND_INFO_UPDATE);
  }

  onTeamSelectRoute({ value1, value2 }: Granted<eCmdType.teamSelectRoute>): void {
    VQTeamData.ins.run.fightLine = fromJson(value1[1]);
    E.ins.event(EventName.VQ_TEAM_FIGHT_ROUTE_UPDATE, value2[2]);
  }

  /** The run begins, or is taken up again where it stands. */
  onTeamFightStart({ value1, value2 }: Granted<eCmdType.teamFightStart>): void {
    const data = VQTeamData.ins;
    if (value1[1] !== data.myRoomId) return;
    const isLate = this.takeRun(fromJson(value1[2]), true);
    if (!isLate) E.ins.event(EventName.VQ_TEAM_FIGHT_START, value2[1]);
  }

  onTeamFightWave({ value1, value2 }: Granted<eCmdType.teamFightWave>): void {
    const [, wave] = value2;
    const fight = fromJson(value1[2]);
    this.takeRun(fromJson(value1[1]));
    if (fight) VQTeamData.ins.waveFights.set(wave, fight);
    E.ins.event(EventName.VQ_TEAM_FIGHT_WAVE, wave);
  }

  /** Somebody has turned it. */
  protected abstract showCard(card: TurnedCard): void;

  /** The player is in this room now, whichever way he came. */
  protected enterRoom(info: cTeamInfo): void {
    const data = VQTeamData.ins;
    // Whoever showed the matching must have put it away when the room's screen opens.
    data.matchInfo = undefined;
    E.ins.event(EventName.VQ_TEAM_MATCH_INFO_CHANGED);
    if (data.matching) this.setMatching(false);
    this.endApplying();
    const room = data.updateRoom(info);
    joinTeam(room.GUID);
    data.run.isLast = false;
    if (room.isMatching) this.setMatching(true);
    this.callIn(room);
  }

  private callIn(room: TeamRoom): void {
    const told = room.isOfficial ? "队伍齐了，忙完这边就过去" : "进队了，忙完这边就过去";
    if (!this.mustWait(told)) this.enterHall(room);
  }

  /** He is called out of no fight: free again, he finds the room, its run or his card as they are by then. */
  mustWait(told: string): boolean {
    VQTeamData.ins.isAwaited = true;
    if (isEngaged()) onceFree(TeamRooms.rTeamOnlineInfo, { told });
    else VQTeamData.ins.isAwaited = false;
    return VQTeamData.ins.isAwaited;
  }

  /** Opens the room's screen: the hall once its seats are taken. */
  enterHall({ type, isOfficial }: TeamRoom): void {
    VQTeamData.ins.isAwaited = false;
    const hall =
      type === eTeambattleType.elementLord
        ? UINameConst.VQTeamMapBossHallView
        : UINameConst.VQTeamHallView;
    const screen: UIInfo = isOfficial ? hall : UINameConst.VQTeamCreateView;
    this.roomScreen = screen;
    const closeOthers = () => {
      if (this.roomScreen !== screen) return; // another has been asked for meanwhile
      for (const { uiName } of ROOM_SCREENS)
        if (uiName !== screen.uiName) FGUIManager.ins.closePanel(uiName);
      PopupCtrl.ins.bringForward();
    };
    // Once it stands: else the main screen would flash between the two.
    FGUIManager.ins.createOrOpenPanel2(screen, {
      completeCallback: closeOthers,
      openErrorBack: closeOthers,
    });
    E.ins.event(EventName.VQ_TEAM_ENTER_HALL);
  }

  /** Nobody is called out of a fight, and none who fights has refused. */
  private matchLater(): void {
    VQTeamData.ins.matchAfterFight = true;
    TeamRooms.rTeamLeaveAutoMatch();
  }

  /** The search has ended without his word. */
  protected missMatch(): void {
    FloatEffect.upItems("没等到你，匹配停了");
    this.endMatch();
  }

  private endMatch(): void {
    VQTeamData.ins.matchInfo = undefined;
    E.ins.event(EventName.VQ_TEAM_MATCH_INFO_CHANGED);
    this.setMatching(false);
  }

  /** Ends the player's application, on whatever way. */
  protected endApplying(): void {
    if (VQTeamData.ins.applyGuid === undefined) return;
    FGUIManager.ins.closePanel(UINameConst.VQTeamApplyingView.uiName);
    VQTeamData.ins.applyGuid = undefined;
  }

  protected setMatching(isMatching: boolean): void {
    const data = VQTeamData.ins;
    data.matching = isMatching;
    data.matchTime = isMatching ? ServerTime.serverTime : 0;
    E.ins.event(EventName.VQ_TEAM_MATCH_STATE_CHANGED);
  }

  /** It may have ended while he was away. Whoever sits at the cards sees what he has turned. */
  private missRoom(cards: readonly TurnedCard[], reason: eTeamLeaveReason | 0): void {
    const data = VQTeamData.ins;
    if (data.fightComp && cards.length > 0) {
      for (const card of cards) this.showCard(card);
      data.run.isLast = true;
      return;
    }
    const words = (reason && LEAVE_NOTICES[reason]) || "你不在的这会儿，队伍没等到你";
    if (data.getRoom()) FloatEffect.upItems(words);
    // A new page knows of no room.
    else if (reason && !RUN_IS_OVER.includes(reason))
      timer.once(COVERED_MS, this, this.tellUncovered, [words]);
    this.loseRoom();
  }

  /** Nobody reads what floats under the screen that covers a login. */
  private tellUncovered(words: string): void {
    if (FGUIManager.ins.getActivePanel(UINameConst.VQExploreLoadingView.uiName))
      timer.once(COVERED_MS, this, this.tellUncovered, [words]);
    else FloatEffect.upItems(words);
  }

  private loseRoom(): void {
    const data = VQTeamData.ins;
    if (data.myRoomId === undefined) return;
    const wasMatching = data.matching;
    endTeam();
    if (wasMatching) E.ins.event(EventName.VQ_TEAM_MATCH_STATE_CHANGED);
    for (const { uiName } of ROOM_SCREENS) FGUIManager.ins.closePanel(uiName);
    if (data.fightComp) E.ins.event(EventName.VQ_TEAM_ROOM_INVALID);
  }

  private onFormation(room: cTeamInfo): void {
    const data = VQTeamData.ins;
    if (room.GUID !== data.myRoomId) return;
    data.updateRoom(room);
    E.ins.event(EventName.VQ_TEAM_HALL_ACTOR_TABLE_CHANGED);
  }

  /** Whoever still watches another run leaves that one, and then asks for this: true. */
  private takeRun(info: TeamRunInfo, isNew = !VQTeamData.ins.run.isSame(info)): boolean {
    const data = VQTeamData.ins;
    const isLate = isNew && data.fightComp !== undefined;
    if (isLate) E.ins.event(EventName.VQ_TEAM_ROOM_INVALID);
    if (isNew) data.run = new TeamRun();
    const { run } = data;
    run.fightLine = info.fightLine;
    run.fightLineHps = info.fightLineHps;
    run.isLastFightWon = info.isWon;
    for (const event of info.fightSpecialEvts) run.fightSpecialEvts.add(event);
    return isLate;
  }
}

/** What was said in a team goes with it, also where another took its place while the line was cut. */
function joinTeam(GUID: string): void {
  const data = VQTeamData.ins;
  if (data.myRoomId !== GUID) game.ChatManager?.ins.forgetTeam();
  data.myRoomId = GUID;
}

function endTeam(): void {
  VQTeamData.ins.clearMyTeam();
  game.ChatManager?.ins.forgetTeam();
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TEAM_ROOM_INFO_UPDATE]: [GUID: string];
    [EventName.VQ_TEAM_HALL_READY_STATE_CHANGED]: [username: string, isReady: boolean];
    [EventName.VQ_TEAM_FIGHT_ROUTE_UPDATE]: [side: number];
    /** The wave with which it goes on. */
    [EventName.VQ_TEAM_FIGHT_START]: [wave: number];
    /** Its fight is in `waveFights`. */
    [EventName.VQ_TEAM_FIGHT_WAVE]: [wave: number];
  }
}
