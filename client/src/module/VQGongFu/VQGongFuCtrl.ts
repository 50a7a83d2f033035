/*
 * Keeps the client's state of the weekly tournament and exchanges it with the server. begin()
 * starts the clock once the feature is open; refreshStage then works out the stage, starts a new
 * week when one has come, announces changes and sets a timer for its next run. A change of stage
 * sends requests, and the handlers registered in the constructor write the replies into data or
 * chatData and tell the screens by events. The entrant list has to arrive before fight details,
 * because the fight record is built from it and details without a record are dropped.
 */
import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { type Commands, eCmdType, type FightResult, fromJson } from "../../../message/commands";
import {
  type BetKind,
  enumInvZ7Z8Str,
  eTournamentChatType,
  FightRecordType,
  FunctionOpenType,
} from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { cTournamentUser } from "../../../message/vq/tournamentData";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { renewFace } from "../../manager/faces";
import { FGUIManager, UINameConst, standingHere } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGongFuTbl } from "../../tbl";
import { daysBetween, SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { beginReplay, endReplay } from "../combat/combat-replay";
import { makeWay } from "../combat/fightFlow";
import { WorldFightSign } from "../combat/WorldFightSign";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import {
  CrossSvrChatData,
  CrossSvrChatVo,
  GFFightRecord,
  GFSession,
  type UserListData,
  VQGongFuData,
} from "./GFData";
import { DIVISIONS, fightStart, stageAt, tournamentBegin, TournamentStage } from "./rules";

/** The screens go over to the fights so long before they begin. */
const EARLY_SECONDS = 600;
const REPLAY_GROUND = "fightSite2.jpg";
const WEEK_DAYS = 7;
const TOWNS_REWARD = 1;
/** The reward falls as loot. */
const LOOT_TAG = enumInvZ7Z8Str.drop;

type Reply<T extends keyof Commands> = Granted<T>;

/** The weekly tournament: its clock, its records and its requests. */
export class VQGongFuCtrl {
  static get inst(): VQGongFuCtrl {
    return single(VQGongFuCtrl);
  }

  /**
   * Replaced as a whole when a week begins, so read it through the controller each time; a kept
   * reference goes on holding the old week.
   */
  data = new VQGongFuData();
  readonly chatData = new CrossSvrChatData();
  /** The entrants have been asked for, which happens once a week. */
  isRequestInfo2 = false;
  /**
   * Set once this week's entrants have been stored. onStageChanged relies on it to tell whether it
   * must fetch pools and fights itself.
   */
  userListReady = false;

  /**
   * Keeps a repeated FUNCTION_OPEN from adding a second listener, and time updates from starting
   * the clock before the feature is open.
   */
  private hasBegun = false;
  /** The lists come again after a cut line: what they have fought stands until it comes anew. */
  private isAskedAnew = false;
  /**
   * Turns down every replay until requestPlayback puts a check for the requested fight in its
   * place.
   */
  private isAtReplay = (_: string) => false;
  /** When the week of `data` began. */
  private week = 0;

  constructor() {
    GSMIns.onGranted(eCmdType.tournamentInfo2, this, this.onUserList)
      .onGranted(eCmdType.tournamentTempGroup, this, this.onTempGroupUserList)
      .onGranted(eCmdType.tournamentFightDetail, this, this.onFightDetail)
      .onGranted(eCmdType.tournamentIsEnd, this, this.onFightIsEnd)
      .onGranted(eCmdType.tournamentChat, this, this.onChatInfo)
      .onGranted(eCmdType.tournamentChatHistory, this, this.onChatHistory)
      .onGranted(eCmdType.tournamentNuve, this, this.onNuve)
      .onGranted(eCmdType.tournamentBetData, this, this.onBetData)
      .onGranted(eCmdType.tournamentUpdateBet, this, this.onUpdateBet)
      .onGranted(eCmdType.tournamentBet, this, this.onBetBack)
      .onGranted(eCmdType.tournamentBetCoin, this, this.onBetCoin)
      .onGranted(eCmdType.tournamentBetSettle, this, this.onGetBetSettle)
      .onGranted(eCmdType.tournamentBetReward, this, this.onGetBetReward)
      .onGranted(eCmdType.tournamentRewardState, this, this.onRewardState)
      .onGranted(eCmdType.tournamentReward, this, this.onRewardClaim)
      .onGranted(eCmdType.fightRecord, this, this.onPlayBack);
    E.ins
      .on(EventName.FUNCTION_OPEN, this, this.begin)
      .on(EventName.VQ_FACE_RENEWED, this, (face) => {
        // Chat lines and entrants carry face data of their own, so both are brought up to date
        // here.
        const lines = [...this.chatData.all.values()];
        renewFace(
          lines.map(({ content }) => content),
          face,
        );
        const user = this.data.userListData?.userInfo[face.username];
        if (user) renewFace([user], { ...face, cLv: user.cLv }); // the level stays that of the draw
      })
      // The server's clock may have jumped.
      .on(EventName.SERVER_TIME_UPDATE, this, () => this.hasBegun && this.refreshStage());
  }

  /** The clock runs from the moment at which the player may take part. */
  begin(): void {
    if (this.hasBegun || !VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.GongFu)) return;
    this.hasBegun = true;
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.askAnew);
    this.refreshStage();
  }

  refreshStage(): void {
    // This method is also called from outside its timer, on time updates and at the end of the
    // fights. Dropping the pending run keeps a single chain of timers.
    timer.clear(this, this.refreshStage);
    const now = ServerTime.serverTime;
    // Must come before `data` is read below, since beginWeek replaces that object.
    if (this.week !== tournamentBegin(now)) this.beginWeek(tournamentBegin(now));
    const { data } = this;
    const [stage, end] = this.getStageId();
    Object.assign(data, { realStageId: stage, endTime: end });
    let shown = stage;
    let next = end;
    if (stage === TournamentStage.Drawn) {
      // With an end of 10000, the stage still shows as drawn at 9000 and the next run is set for
      // 9401. The added second is needed because the comparison is strict: at 9400 it would still
      // fail.
      if (now > end - EARLY_SECONDS) shown = TournamentStage.Fighting;
      else next = end - EARLY_SECONDS + 1;
    }
    if (shown !== data.stageId) {
      const from = data.stageId;
      // Set before onStageChanged, which reads the new stage from data. The event comes last, so
      // listeners find that work already done.
      data.stageId = shown;
      this.onStageChanged(from);
      E.ins.event(EventName.VQ_GONGFU_STAGE_CHANGED, shown);
    }
    // The floor of one second keeps an end that has already passed from making the method run
    // again without pause.
    timer.once(Math.max(next - now, 1) * 1000, this, this.refreshStage);
  }

  getStageId(): [stage: TournamentStage, end: number] {
    // The end of all fights goes in beside the time, which is why onFightIsEnd refreshes the
    // stage.
    return stageAt(ServerTime.serverTime, this.data.isEnd);
  }

  requestInfo2(): void {
    if (this.isRequestInfo2) return;
    // If ask returns false or the request fails later, the flag is down again and the next call
    // may ask anew.
    this.isRequestInfo2 = ask(this, eCmdType.tournamentInfo2, {
      quiet: true,
      onFailed: () => (this.isRequestInfo2 = this.isAskedAnew = false),
    });
  }

  /** What was fought while the line was cut has not been told, and the lists may have been lost with it. */
  private askAnew(): void {
    // Before the draw there is no list to renew. Past that, isRequestInfo2 has to be lowered
    // first, or requestInfo2 would return without asking.
    if (this.data.stageId <= TournamentStage.Gathering) return;
    this.isRequestInfo2 = false;
    this.isAskedAnew = true;
    this.requestInfo2();
  }

  requestTempGroup(qu: number): void {
    ask(this, eCmdType.tournamentTempGroup, { value: [qu], parallel: true, quiet: true });
  }

  requestFightRecord(qu: number, bout: number): void {
    // requestFought sends several of these in a row, one for each division.
    ask(this, eCmdType.tournamentFightDetail, { value: [qu, bout], parallel: true, quiet: true });
  }

  requestPlayback(guid: string): void {
    const value: [FightRecordType] = [FightRecordType.GongFu];
    // Set before asking, so that the reply is tested against the fight chosen last; an earlier
    // choice loses its check.
    this.isAtReplay = standingHere(guid);
    ask(this, eCmdType.fightRecord, { value, strvalue: [guid] });
  }

  requestBetData(): void {
    ask(this, eCmdType.tournamentBetData, { quiet: true });
  }

  requestChatHistory(channel: eTournamentChatType): void {
    ask(this, eCmdType.tournamentChatHistory, { value: [channel], quiet: true });
  }

  requestRewardState(): void {
    ask(this, eCmdType.tournamentRewardState, { quiet: true });
  }

  requestIsEnd(): void {
    ask(this, eCmdType.tournamentIsEnd, { quiet: true });
  }

  sendChat(text: string, done: () => void): void {
    const value: [eTournamentChatType] = [eTournamentChatType.arena];
    ask(this, eCmdType.tournamentChat, { value, strvalue: [text] }, done);
  }

  giveNuve(username: string): void {
    ask(this, eCmdType.tournamentNuve, { strvalue: [username] });
  }

  bet(kind: BetKind, qu: number, option: number, coins: number): void {
    const value: [BetKind, number, number, number] = [kind, qu, option, coins];
    ask(this, eCmdType.tournamentBet, { value, about: `${kind} ${qu}`, rests: true });
  }

  takeFreeCoin(row: number): void {
    ask(this, eCmdType.tournamentBetCoin, { value: [row] });
  }

  takeBetReward(guid: string): void {
    ask(this, eCmdType.tournamentBetReward, { strvalue: [guid] });
  }

  claimReward(isTowns: boolean): void {
    ask(this, eCmdType.tournamentReward, { value: [Number(isTowns)] });
  }

  /** 0 on a day without fights. */
  todayFightStartTime(): number {
    const [first, hour] = fightTime();
    // Counts from the first fight day; the modulo wraps the sum, so a first day of 5 and a
    // difference of 2 make 7 and thus day 0.
    const diff = DateUtil.getDay() - first;
    if (diff < 0 || diff >= DIVISIONS.length) return 0;
    return DateUtil.getWeekTimeOfThisWeek(
      ServerTime.serverTime,
      (first + diff) % WEEK_DAYS,
      true,
      hour,
    );
  }

  getFightStartTime(qu: number): number {
    const [first, hour] = fightTime();
    // Higher divisions fight earlier. With three divisions and a first day of 5, division 3 gets
    // day 5, division 2 day 6 and division 1 day 0.
    const day = (first + DIVISIONS.length - qu) % WEEK_DAYS;
    return DateUtil.getWeekTimeOfThisWeek(ServerTime.serverTime, day, true, hour);
  }

  getQuHasFight(qu: number): boolean {
    // Missing lists count as empty, and one empty side is enough for the division to have no
    // fights.
    const { blueList = [], redList = [] } = this.data.userListData?.users[qu] ?? {};
    return blueList.length > 0 && redList.length > 0;
  }

  nextWeek0(day: number): number {
    const today = DateUtil.getZeroToday();
    // Midnight of the given weekday in the following week: on weekday 3, asking for day 1 adds 7 +
    // 1 - 3 = 5 days.
    return today + (WEEK_DAYS + day - DateUtil.getDay(today)) * SECONDS_PER_DAY;
  }

  /** 0, 1 and 2 on the days of the fights. Sunday's night still belongs to their week. */
  today2FightDay(): number {
    const now = ServerTime.serverTime;
    // Counted from the start of the division that fights first. The result is negative before that
    // day and grows past 2 after the last one; whichQuToday relies on both.
    return daysBetween(fightStart(tournamentBegin(now), DIVISIONS.length), now);
  }

  private onStageChanged(from: TournamentStage | 0): void {
    const { data } = this;
    if (data.stageId === TournamentStage.Gathering) return;
    // Does nothing if the list has already been asked for this week.
    this.requestInfo2();
    if (data.stageId < TournamentStage.Fighting) return;
    // A list that came while the draw was shown could not yet ask for fights, so that is made up
    // here. If the list is still on its way, onUserListReady does it on arrival.
    if (from === TournamentStage.Drawn && this.userListReady) {
      this.requestBetData();
      this.requestFought();
    }
    this.makeFightRecord();
  }

  /** Nothing of the last week counts in the new one. */
  private beginWeek(week: number): void {
    this.week = week;
    // The fresh data has stage 0, so refreshStage sees a change afterwards and runs the requests
    // of the current stage again.
    this.data = new VQGongFuData();
    this.chatData.all.clear();
    this.isRequestInfo2 = this.userListReady = this.isAskedAnew = false;
  }

  private makeFightRecord(): void {
    const { data } = this;
    // Several paths call this, whichever comes first. An existing record is kept, and without the
    // entrants nothing is made.
    if (data.fightRecord || !data.userListData) return;
    const { blueSvrId, redSvrId, users } = data.userListData;
    data.fightRecord = new GFFightRecord(blueSvrId, redSvrId, users);
  }

  private onUserList({ value1, value2 }: Reply<eCmdType.tournamentInfo2>): void {
    // Entrants come by division and side; the loop below also indexes them by username, for
    // lookups that know only the name.
    const users: UserListData["users"] = fromJson(value1[1]);
    const userInfo: UserListData["userInfo"] = {};
    for (const side of Object.values(users))
      for (const user of [...(side?.blueList ?? []), ...(side?.redList ?? [])])
        userInfo[user.username] = user;
    this.data.userListData = { blueSvrId: value2[1], redSvrId: value2[2], userInfo, users };
    // Whatever was fought before the lists closed is of another week.
    if (!this.isAskedAnew) this.data.fightRecord = undefined;
    // The exemption holds for one reply; the next list clears the record unless askAnew has run
    // again.
    this.isAskedAnew = false;
    this.onUserListReady();
  }

  private onUserListReady(): void {
    this.makeFightRecord();
    // The first pools open hours before the fights.
    this.requestBetData();
    // During the draw there are no fights to fetch; onStageChanged asks for them when the stage
    // moves on.
    if (this.data.stageId >= TournamentStage.Fighting) this.requestFought();
    this.userListReady = true;
    E.ins.event(EventName.VQ_GONGFU_USER_LIST);
  }

  /** Whoever comes after the fights wants to see them too, also on a page that has slept through them. */
  private requestFought(): void {
    this.requestIsEnd();
    this.requestChatHistory(eTournamentChatType.arena);
    const fought = this.today2FightDay();
    // Only divisions whose day has come are asked for. With three of them, day 0 asks for 3, day 1
    // for 3 and 2, and a negative day for none.
    for (const qu of DIVISIONS.toReversed())
      if (fought >= DIVISIONS.length - qu) this.requestFightRecord(qu, 0);
  }

  private onTempGroupUserList({ value1, value2 }: Reply<eCmdType.tournamentTempGroup>): void {
    // The entrants are passed on in the event and not stored here.
    E.ins.event(EventName.VQ_GONGFU_TEMP_GROUP_DATA, [value2[1], fromJson(value1[1])]);
  }

  private onFightDetail({ value1 }: Reply<eCmdType.tournamentFightDetail>): void {
    // Details can be stored only in a record, so one is made if the entrants are there; otherwise
    // the reply is dropped.
    this.makeFightRecord();
    const { fightRecord, userListData } = this.data;
    if (!fightRecord) return;
    for (const detail of fromJson(value1[1])) {
      const session = GFSession.of(detail, userListData?.users[detail.qu]);
      // The key is division times 100 plus match number, 207 for match 7 of division 2. A match
      // told again replaces its earlier session with a new object.
      fightRecord.fightRecord.set(session.getMyId(), session);
    }
    E.ins.event(EventName.VQ_GONGFU_FIGHT_DETAIL);
  }

  private onChatInfo({ value1, value2 }: Reply<eCmdType.tournamentChat>): void {
    const vo = new CrossSvrChatVo(value2[1], fromJson(value1[1]));
    this.chatData.addChat(vo);
    E.ins.event(EventName.VQ_GONGFU_CHAT_ADD, [vo]);
  }

  private onChatHistory({ value1, value2 }: Reply<eCmdType.tournamentChatHistory>): void {
    // Lines are stored by id, so one that has already come live is not doubled by the history.
    for (const line of fromJson(value1[1]))
      this.chatData.addChat(new CrossSvrChatVo(value2[1], line));
    E.ins.event(EventName.VQ_GONGFU_CHAT_INIT);
  }

  private onNuve({ value1: [, username, praised, inv] }: Reply<eCmdType.tournamentNuve>): void {
    const { userListData, userNuveNum } = this.data;
    // The count is raised locally by one, and only for known entrants, while the list of those
    // praised is taken whole from the reply.
    if (userListData?.userInfo[username]) userNuveNum[username] = (userNuveNum[username] ?? 0) + 1;
    this.data.myNuveUsers = fromJson(praised);
    takeIn(inv, LOOT_TAG);
    E.ins.event(EventName.VQ_GONGFU_NUVE_REWARD);
  }

  private onBetData({ value1: [, pools, bets, coins] }: Reply<eCmdType.tournamentBetData>): void {
    // Replaces all three lists at once, whereas the later updates merge single pools or bets into
    // them.
    Object.assign(this.data.betData, {
      betData: fromJson(pools),
      betPlayers: fromJson(bets),
      betCoin: fromJson(coins),
    });
    E.ins.event(EventName.VQ_GONGFU_BET_CHANGED);
  }

  private onUpdateBet({ value1: [, text] }: Reply<eCmdType.tournamentUpdateBet>): void {
    const pool = fromJson(text);
    if (!pool) return;
    this.data.betData.putPool(pool);
    E.ins.event(EventName.VQ_GONGFU_BET_CHANGED);
  }

  private onBetBack({ value1: [, bets] }: Reply<eCmdType.tournamentBet>): void {
    // A bet with a known guid is replaced and any other is appended, so a repeated reply adds no
    // duplicates.
    for (const bet of fromJson(bets)) this.data.betData.putBet(bet);
    E.ins.event(EventName.VQ_GONGFU_BET_CHANGED);
  }

  private onBetCoin({ value1: [, inv] }: Reply<eCmdType.tournamentBetCoin>): void {
    takeIn(inv);
  }

  private onGetBetReward({ value1: [, inv, bet] }: Reply<eCmdType.tournamentBetReward>): void {
    takeIn(inv);
    this.data.betData.putBet(fromJson(bet));
    E.ins.event(EventName.VQ_GONGFU_BET_CHANGED);
  }

  private onGetBetSettle({ value1: [, bets] }: Reply<eCmdType.tournamentBetSettle>): void {
    for (const bet of fromJson(bets)) this.data.betData.putBet(bet);
    E.ins.event(EventName.VQ_GONGFU_BET_CHANGED);
  }

  private onRewardState({ value1, value2 }: Reply<eCmdType.tournamentRewardState>): void {
    // Replaces the praise counts as well, including those that onNuve has raised locally.
    Object.assign(this.data, {
      myJoinRewardState: value2[1],
      mySvrRewardState: value2[2],
      myNuveUsers: fromJson(value1[1]),
      userNuveNum: fromJson(value1[2]),
    });
    E.ins.event(EventName.VQ_GONGFU_REWARD_STATE_CHANGED);
  }

  private onRewardClaim({ value1, value2 }: Reply<eCmdType.tournamentReward>): void {
    takeIn(value1[1]);
    // The same 1 that claimReward sends for the towns' reward; any other value marks the reward
    // for joining.
    if (value2[1] === TOWNS_REWARD) this.data.mySvrRewardState = 1;
    else this.data.myJoinRewardState = 1;
    E.ins.event(EventName.VQ_GONGFU_REWARD_CLAIM);
  }

  private onFightIsEnd({ value1: [, isOver, bouts] }: Reply<eCmdType.tournamentIsEnd>): void {
    const dayGameEnd = fromJson(isOver);
    const now = ServerTime.serverTime;
    // The flags follow the order of DIVISIONS. If one says that a division is over whose start
    // still lies ahead, the whole reply is dropped.
    const isToCome = (qu: number) => now < fightStart(tournamentBegin(now), qu);
    // When the server's clock jumps, it tells of the week that it has jumped over.
    if (DIVISIONS.some((qu, at) => dayGameEnd[at] && isToCome(qu))) return;
    Object.assign(this.data, { dayGameEnd, maxSession: fromJson(bouts) });
    // Read after the assignment above, since isEnd is derived from dayGameEnd. Refreshing at once
    // spares the wait for the stage timer.
    if (this.data.isEnd) {
      this.requestRewardState();
      this.refreshStage();
    }
    E.ins.event(EventName.VQ_GONGFU_FIGHT_IS_END);
  }

  /** Other features have their replays by the same command. */
  private onPlayBack({ value1, value2 }: Reply<eCmdType.fightRecord>): void {
    // makeWay stands last, so it is called only for a reply of this feature that passes the check
    // of the chosen fight.
    if (value2[1] !== FightRecordType.GongFu || !this.isAtReplay(value1[1]) || !makeWay()) return;
    const result: FightResult = JSON.parse(value1[2]);
    E.ins.event(EventName.VQ_GONGFU_MAIN_OPEN_CLOSE, false);
    // The callback reads `handle`, so it may run only after beginReplay has returned. It ends the
    // replay before the main screen is told to open again.
    const handle = beginReplay(result, WorldFightSign.GongFu, REPLAY_GROUND, () => {
      endReplay(handle);
      E.ins.event(EventName.VQ_GONGFU_MAIN_OPEN_CLOSE, true);
      // The list from which he has chosen the duel still stands as he left it.
      FGUIManager.ins.bringForward(UINameConst.VQGongFuDetailView.uiName);
    });
  }
}

function fightTime(): readonly number[] {
  // Without a configuration the first day is 7 and the hour 0.
  return VQGongFuTbl.getCfg()?.fight_time ?? [WEEK_DAYS, 0];
}

/** An empty delta is none. */
function takeIn(text: string, tag = ""): void {
  if (!text) return;
  // JSON.parse throws on empty text, so the return above is needed for replies that grant nothing.
  const inv = new InventoryAddGS2C().copydata(JSON.parse(text));
  if (tag) inv.z7z8Str = tag;
  DC.onInventoryData(inv);
}

/**
 * Merges the payloads of these events into the shared interface, which lets the compiler check
 * what is sent and received; it adds nothing at run time.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GONGFU_STAGE_CHANGED]: [stage: TournamentStage];
    [EventName.VQ_GONGFU_TEMP_GROUP_DATA]: [division: number, entrants: cTournamentUser[]];
    [EventName.VQ_GONGFU_CHAT_ADD]: [line: CrossSvrChatVo];
    [EventName.VQ_GONGFU_MAIN_OPEN_CLOSE]: [opens: boolean];
  }
}
