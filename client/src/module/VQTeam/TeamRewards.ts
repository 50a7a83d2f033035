/*
 * Works out what team play is worth to the player and takes in what the server grants for it:
 * tickets, tokens, first-time rewards, ranks, and the cards and boxes of a run. The static methods
 * read the shared state in VQTeamData and send requests. The answers reach the handlers registered
 * in init, which update that state before they raise the event that tells of it, so listeners read
 * the new values. Goods go to the bag through DC, mostly by way of book. Daily values are judged
 * by isStale, so they lapse at the reset hour without word from the server.
 */
import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type InventoryText, type TurnedCard } from "../../../message/commands";
import { enumInvZ7Z8Str, eTeambattleType, PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { game } from "../../game";
import { ask, sendCommandOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import { VQTeamTreasureBoxTbl, VQTeamTreasureSetTbl, VQTeamTreasureTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { GetRewardMgr } from "../VQGetReward/GetRewardMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { bossOfDay } from "../VQTeamMapBoss/rules";
import { ticketsNow } from "./rules";
import { TeamInvitations } from "./TeamInvitations";
import { TeamRooms } from "./TeamRooms";
import {
  type TeamReward,
  VQTeamRewardFlag,
  type VQTeamInvitationLetter,
  VQTeamData,
} from "./VQTeamData";

/**
 * Counted from the request, not from its answer; see rTeamLingjingRankNum.
 */
const COUNTS_AGAIN_SECONDS = 10;
/**
 * Counted from the last answer, which stamps `updateTime`; see rTeamElementLordRank.
 */
const ELEMENT_LORD_RANK_AGAIN_SECONDS = 5;
const TEAM_CHANNEL = 15;
/** Boxes of this kind are drawn on the turntable. */
const TURNTABLE_BOX = 1;
/** The card is seen before the box that comes with it. */
const CARD_MS = 2000;

/**
 * Worked out by getDoubleTakeState from the count and the time of the last claim; it is not
 * stored.
 */
export enum DoubleTakeState {
  Full = 0,
  Claimable = 1,
  Claimed = 2,
}

/**
 * The state of one grade's reward, worked out from the best grade reached and the highest grade
 * claimed.
 */
export enum FirstRewardState {
  NotAttained = 0,
  Claimable = 1,
  Claimed = 2,
}

/**
 * Assist has no column in buffIsOpen, which answers false for it.
 */
export enum TeamBuff {
  Double = 0,
  LuckyStar = 1,
  Assist = 2,
  SameGuild = 3,
}

/** Tickets, tokens, grades and what they are worth. */
export abstract class TeamRewards extends TeamInvitations {
  /** A new day fills them up. */
  static getTicketsRealNum(): number {
    const { tickets, ticketsTime } = VQTeamData.ins;
    return ticketsNow(tickets, TeamRooms.isStale(ticketsTime));
  }

  /** The purchases of today. */
  static getTicketRealBuyNum(): number {
    // Reading also resets: a stale count is written back as 0. The time moves to the start of the
    // game day, which isStale no longer counts as stale, so purchases made afterwards are kept.
    const data = VQTeamData.ins;
    if (data.ticketsBuy > 0 && TeamRooms.isStale(data.ticketsBuyTime)) {
      data.ticketsBuy = 0;
      data.ticketsBuyTime = DateUtil.getZeroToday(ServerTime.serverTime, DateUtil.resetHour);
    }
    return data.ticketsBuy;
  }

  /**
   * False for a dungeon without a row, however many tickets there are.
   */
  static checkTicketsNum(land: number, difficulty: number): boolean {
    const row = VQTeamTreasureTbl.getCfg(land, difficulty);
    // A side line's run costs nothing.
    return row !== undefined && TeamRewards.getTicketsRealNum() >= (row.cost[0]?.[1] ?? 0);
  }

  /**
   * Runs `confirm` at once when the tickets suffice; otherwise onTicketEnough decides whether it
   * runs at all.
   */
  static checkTickets(
    land: number,
    difficulty: number,
    confirm: () => unknown,
    buy?: () => unknown,
  ): void {
    if (TeamRewards.checkTicketsNum(land, difficulty)) confirm();
    else TeamRewards.onTicketEnough(land, difficulty, confirm, buy);
  }

  /** There are too few tickets: a key from the bag will do, or one that is bought. */
  static onTicketEnough(
    land: number,
    difficulty: number,
    confirm: () => unknown,
    buy?: () => unknown,
  ): void {
    // The first cost entry is a pair of item and amount: the item is looked up in the bag here,
    // the amount is what checkTicketsNum compares.
    const [item] = VQTeamTreasureTbl.getCfg(land, difficulty)?.cost[0] ?? [];
    const held = DC.getBagData().getItemCount(Number(item));
    // Keys in the bag go before buying: `buy` is called only when none is held. `confirm` is not
    // run here but handed to the panel as its last argument, so the order of `args` matters.
    if (held > 0)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamConfirmView, {
        args: [
          "是否使用背包中的灵境秘钥?",
          "背包中存在可使用的灵境秘钥：",
          Number(item),
          held,
          confirm,
        ],
      });
    else if (buy) buy();
    else FloatEffect.upItems("灵境秘钥不足");
  }

  static rTeamTicketBuy(): void {
    ask(VQTeamData.ins, eCmdType.teamTicketBuy, { value: [1], rests: true });
  }

  /**
   * Full is tested first, so a player at the maximum sees Full whether or not he has claimed
   * today. With a maximum of 3, a count of 3 is Full; a count of 2 is Claimable if the last claim
   * was before today's reset, else Claimed. A table without a maximum counts as 0, which is Full
   * for everybody.
   */
  static getDoubleTakeState(): DoubleTakeState {
    const { doubleNum, getDoubleTime } = VQTeamData.ins;
    if (doubleNum >= (VQTeamTreasureSetTbl.double_max ?? 0)) return DoubleTakeState.Full;
    return TeamRooms.isStale(getDoubleTime) ? DoubleTakeState.Claimable : DoubleTakeState.Claimed;
  }

  /** Claims the day's token, which is the gift of that dungeon. */
  static rTeamDoubleGet(land: number, difficulty: number): void {
    // The answer brings only the new count and the time, so the dungeon is remembered here for
    // onTeamDoubleUpdate to find the gift to show.
    Object.assign(VQTeamData.ins, { lastMainLand: land, lastFightType: difficulty });
    sendCommandOnce(eCmdType.teamDoubleGet, {});
  }

  /** Uses a token in the player's room, for all of its members. */
  static rTeamDouble(GUID: string): void {
    ask(VQTeamData.ins, eCmdType.teamDouble, { strvalue: [GUID] });
  }

  /**
   * 0 where nothing is recorded. Grades count from 1 here: the best one equals the length of the
   * row's `reward_rate`.
   */
  static getMyMaxScore(kind: eTeambattleType, land: number, difficulty: number): number {
    return VQTeamData.ins.history[kind]?.[land]?.[difficulty] ?? 0;
  }

  /** The highest depth of a land whose best grade he has; 0 for none. */
  static getLandPassLv(kind: eTeambattleType, land: number): number {
    // The keys of the record are strings, hence the conversions to numbers. The depths need not
    // follow one another: with five grades each and a record of 5 at depth 1, 3 at depth 2 and 5
    // at depth 3, the result is 3.
    const best = Object.entries(VQTeamData.ins.history[kind]?.[land] ?? {});
    const passed = best.filter(([difficulty, grade]) => {
      const row = VQTeamTreasureTbl.getCfg(land, Number(difficulty));
      return row !== undefined && grade >= row.reward_rate.length;
    });
    // The leading 0 matters: without it, Math.max of an empty list would be -Infinity.
    return Math.max(0, ...passed.map(([difficulty]) => Number(difficulty)));
  }

  /** The depth before one wants its best grade first. */
  static whyNoDepth(land: number, difficulty: number): string | undefined {
    // A depth with no row before it is open, as there is nothing to pass first. With five grades
    // in the easier row, a best grade of 4 gives the reason and 5 gives undefined.
    const easier = VQTeamTreasureTbl.getCfg(land, difficulty - 1);
    const best = TeamRewards.getMyMaxScore(eTeambattleType.lingjing, land, difficulty - 1);
    return easier && best < easier.reward_rate.length
      ? `${easier.name}达到${easier.reward_rate.at(-1)}后解锁`
      : undefined;
  }

  /** Whether that depth may be played. Says so if not. */
  static playLingJingCondition(land: number, difficulty: number): boolean {
    const reason = TeamRewards.whyNoDepth(land, difficulty);
    if (reason) FloatEffect.upItems(reason);
    return !reason;
  }

  /**
   * The highest grade whose first-time reward has been claimed; 0 for none. It is a single mark,
   * not a list of grades.
   */
  static getMyGetRewardMaxScore(kind: eTeambattleType, land: number, difficulty: number): number {
    return VQTeamData.ins.maxHistory[kind]?.[land]?.[difficulty] ?? 0;
  }

  /**
   * Claimed is tested first, since a claimed grade has been reached as well. With a best grade of
   * 4 and a claimed mark of 2, grades 1 and 2 are Claimed, 3 and 4 Claimable, and 5 NotAttained.
   */
  static getFirstRewardState(
    kind: eTeambattleType,
    land: number,
    difficulty: number,
    grade: number,
  ): FirstRewardState {
    if (TeamRewards.getMyGetRewardMaxScore(kind, land, difficulty) >= grade)
      return FirstRewardState.Claimed;
    return TeamRewards.getMyMaxScore(kind, land, difficulty) >= grade
      ? FirstRewardState.Claimable
      : FirstRewardState.NotAttained;
  }

  /** Claims the first-time rewards of all grades that he has reached. */
  static rTeamFirstReward(kind: eTeambattleType, land: number, difficulty: number): void {
    ask(VQTeamData.ins, eCmdType.teamFirstReward, {
      value: [kind, land, difficulty],
    });
  }

  static eleLordHistoryIsExpired(): boolean {
    return TeamRooms.isStale(VQTeamData.ins.historyUpdateTime);
  }

  /**
   * This time is also moved by onTeamFirstUpdate, so it can be of today while that of the history
   * is not.
   */
  static eleLordMaxHistoryIsExpired(): boolean {
    return TeamRooms.isStale(VQTeamData.ins.maxHistoryUpdateTime);
  }

  /**
   * The answer replaces tickets, records, unlocks and claims together; see onTeamHistory.
   */
  static rTeamHistory(): void {
    ask(VQTeamData.ins, eCmdType.teamHistory, { quiet: true });
  }

  static rTeamLuckyStar(): void {
    ask(VQTeamData.ins, eCmdType.teamLuckyStar, { quiet: true });
  }

  static rTeamUnlockLingjing(rowId: number): void {
    ask(VQTeamData.ins, eCmdType.teamUnlockLingjing, { value: [rowId] });
  }

  /**
   * The server is asked by row id, so a land and difficulty without a row send nothing.
   */
  static rTeamLingjingRank(land: number, difficulty: number): void {
    const row = VQTeamTreasureTbl.getCfg(land, difficulty);
    if (row) ask(VQTeamData.ins, eCmdType.teamlinjingRank, { value: [row.id] });
  }

  static rTeamLingjingRankNum(): void {
    const data = VQTeamData.ins;
    const now = ServerTime.serverTime;
    // After a request at second 1000, a call at 1009 is dropped and one at 1010 goes out.
    if (now - data.lingjingRankNumRequestTime < COUNTS_AGAIN_SECONDS) return;
    // Stamped before the answer, so that several screens opening together ask once. A failure sets
    // it back to 0, else the next try would have to wait.
    data.lingjingRankNumRequestTime = now;
    ask(data, eCmdType.teamlinjingRankNum, {
      quiet: true,
      onFailed: () => (data.lingjingRankNumRequestTime = 0),
    });
  }

  static rTeamLingjingRankGet(rowId: number, tier: number): void {
    ask(VQTeamData.ins, eCmdType.teamlinjingRankGet, { value: [rowId, tier] });
  }

  /** Turns one of the three cards; -1 leaves them, so that the server can end the run. */
  static rTeamFanpa(pos: number, GUID: string): void {
    // The second number tells the server that he gives up; the position is then a mere filler.
    // onTeamFanpai checks that flag before it looks at the position, so card 0 is not taken for
    // turned.
    const isGivenUp = pos === -1;
    ask(VQTeamData.ins, eCmdType.teamFanpai, {
      value: isGivenUp ? [0, 1] : [pos, 0],
      strvalue: [GUID],
      alone: true,
    });
  }

  /**
   * The player's own card, as onTeamFanpai has stored it; the cards of others are found in
   * `openedCard`.
   */
  static getFanpaiRewards(): TeamReward[] {
    return rewardsOf(VQTeamData.ins.fightReward.fanpaiInv);
  }

  /**
   * Whether the dungeon's row provides for that bonus, not whether the team has it at the moment.
   * A missing row means no.
   */
  static buffIsOpen(land: number, difficulty: number, buffType: TeamBuff): boolean {
    const row = VQTeamTreasureTbl.getCfg(land, difficulty);
    if (!row) return false;
    if (buffType === TeamBuff.Double) return hasEntries(row.show_double);
    if (buffType === TeamBuff.LuckyStar) return row.lucy_rate > 0;
    return buffType === TeamBuff.SameGuild && hasEntries(row.show_group_member);
  }

  /** Whether the lucky star in a team does anything where it goes. */
  static hasLuck({
    type,
    mainland,
    fightType,
    luckyStar,
  }: Pick<VQTeamInvitationLetter, "type" | "mainland" | "fightType" | "luckyStar">): boolean {
    // `mainland` points into a different table for each kind, as getTeamCfg shows, so the kind is
    // checked before the row is looked up.
    const isRealm = type === eTeambattleType.lingjing;
    return luckyStar && isRealm && TeamRewards.buffIsOpen(mainland, fightType, TeamBuff.LuckyStar);
  }

  /** Whether a guild mate in a team brings anything where it goes. */
  static hasMateShare({
    type,
    mainland,
    fightType,
  }: Pick<VQTeamInvitationLetter, "type" | "mainland" | "fightType">): boolean {
    // The lord has no row in the dungeon table, so this kind is answered before buffIsOpen is
    // asked.
    if (type === eTeambattleType.elementLord) return true;
    const isRealm = type === eTeambattleType.lingjing;
    return isRealm && TeamRewards.buffIsOpen(mainland, fightType, TeamBuff.SameGuild);
  }

  /** Whether somebody else of the player's guild is in that room. */
  static hasBuffSameFamily(GUID: string): boolean {
    const guild = VQGuildMgr.ins.selfUserData?.fId;
    const members = VQTeamData.ins.teamRooms.get(GUID)?.teamMembers ?? [];
    const self = DC.selfVo.username;
    // The guild is tested first because seats may be empty: without a guild, an empty seat's
    // missing FID would equal the missing guild and count as a mate.
    return Boolean(guild) && members.some((user) => user?.username !== self && user?.FID === guild);
  }

  static rTeamElementLordInfo(): void {
    ask(VQTeamData.ins, eCmdType.teamElementLordInfo, { quiet: true });
  }

  static rTeamElementLordRank(): void {
    const { updateTime } = VQTeamData.ins.eleLord;
    // A ranking from before the reset counts as never fetched. Otherwise one taken two seconds
    // before the reset would hold back a request made a second after it.
    const last = TeamRooms.isStale(updateTime) ? 0 : updateTime;
    if (ServerTime.serverTime - last < ELEMENT_LORD_RANK_AGAIN_SECONDS) return;
    ask(VQTeamData.ins, eCmdType.teamElementLordRank, { quiet: true });
  }

  override init(): void {
    // TeamRooms registers its own answers in its init, so leaving this call out would cut those
    // off.
    super.init();
    GSMIns.onGranted(eCmdType.teamTicketBuy, this, this.onTeamTicketBuy)
      .onGranted(eCmdType.teamDouble, this, this.onTeamDouble)
      .onGranted(eCmdType.teamDoubleUpdate, this, this.onTeamDoubleUpdate)
      .onGranted(eCmdType.teamFirstReward, this, this.onTeamFirstUpdate)
      .onGranted(eCmdType.teamHistory, this, this.onTeamHistory)
      .onGranted(eCmdType.teamLuckyStar, this, this.onTeamLuckyStar)
      .onGranted(eCmdType.teamUnlockLingjing, this, this.onTeamUnLockLingjing)
      .onGranted(eCmdType.teamlinjingRankNum, this, this.onTeamLingjingRankNum)
      .onGranted(eCmdType.teamlinjingRankGet, this, this.onTeamLingjingRankGet)
      .onGranted(eCmdType.teamFanpai, this, this.onTeamFanpai)
      .onGranted(eCmdType.teamTurnplate, this, this.onTeamTurnplate)
      .onGranted(eCmdType.teamElementLordInfo, this, this.onTeamElementLordInfo)
      .onGranted(eCmdType.teamElementLordRank, this, this.onTeamElementLordRank);
  }

  onTeamTicketBuy({ value1, value2 }: Granted<eCmdType.teamTicketBuy>): void {
    // The purchases come before the tickets here; in onTeamHistory it is the other way round.
    const [, ticketsBuy, ticketsBuyTime, tickets, ticketsTime] = value2;
    Object.assign(VQTeamData.ins, { ticketsBuy, ticketsBuyTime, tickets, ticketsTime });
    // The notice appears only if goods came along, while the event below is raised in either case.
    if (book(value1[1])) FloatEffect.upItems("奖励领取次数购买成功");
    E.ins.event(EventName.VQ_TEAM_TICKETS_NUM_CHANGED);
  }

  onTeamDouble({ value1 }: Granted<eCmdType.teamDouble>): void {
    const [, GUID, username] = value1;
    const room = VQTeamData.ins.teamRooms.get(GUID);
    if (!room) return;
    room.doubleUser = username;
    E.ins.event(EventName.VQ_TEAM_HALL_DOUBLE_USED);
    // Only the one who used the token writes to the chat, or each member's client would send the
    // same line.
    if (username === DC.selfVo.username)
      game.ChatManager?.ins.sendChat(
        TEAM_CHANNEL,
        "我使用了罗盘，领取奖励时，全员均可额外获得一份奖励。",
      );
  }

  onTeamDoubleUpdate({ value2 }: Granted<eCmdType.teamDoubleUpdate>): void {
    const data = VQTeamData.ins;
    const [, doubleNum, getDoubleTime] = value2;
    // Compared before the new count is stored, as afterwards the two would be equal. A change from
    // 1 to 2 shows the gift; from 2 to 1 only the event is raised.
    const hasRisen = doubleNum > data.doubleNum;
    Object.assign(data, { doubleNum, getDoubleTime });
    E.ins.event(EventName.VQ_TEAM_DOUBLE_NUM_CHANGED);
    const [gift] = VQTeamTreasureTbl.getCfg(data.lastMainLand, data.lastFightType)?.gift ?? [];
    if (!hasRisen || !gift) return;
    // Built for display only: nothing is added to the bag here.
    const shown = new InventoryAddGS2C();
    shown.addItem(Number(gift[0]), gift[1]);
    VQFlyMgr.inst.letItemFly(shown);
    // Below the lamps' own screen there is nothing to fly to.
    FloatEffect.addInventoryToCFloats(shown);
  }

  onTeamFirstUpdate({ value1, value2 }: Granted<eCmdType.teamFirstReward>): void {
    const data = VQTeamData.ins;
    const [, kind, land, difficulty, grade] = value2;
    // Creates the levels that are still missing. The grade replaces the old mark, so
    // getFirstRewardState at once reports all grades up to it as Claimed.
    ((data.maxHistory[kind] ??= {})[land] ??= {})[difficulty] = grade;
    data.maxHistoryUpdateTime = ServerTime.serverTime;
    book(value1[1]);
    E.ins.event(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED);
  }

  onTeamHistory({ value1, value2 }: Granted<eCmdType.teamHistory>): void {
    const [, history, maxHistory, unlocked, passed, claimed, paid, gates] = value1;
    const [, tickets, ticketsTime, ticketsBuy, ticketsBuyTime, limitMatchTime] = value2;
    const now = ServerTime.serverTime;
    Object.assign(VQTeamData.ins, { tickets, ticketsTime, ticketsBuy, ticketsBuyTime });
    VQTeamData.ins.limitMatchTime = limitMatchTime;
    // Raised before the records below are replaced: whoever listens to it may rely on the tickets,
    // not yet on the new history.
    E.ins.event(EventName.VQ_TEAM_TICKETS_NUM_CHANGED);
    // Whole objects are exchanged, so a reference kept from before goes on showing the old
    // records.
    Object.assign(VQTeamData.ins, {
      history: fromJson(history),
      historyUpdateTime: now,
      maxHistory: fromJson(maxHistory),
      maxHistoryUpdateTime: now,
      unlockLingjingCfgId: fromJson(unlocked),
      mainLevelPassIds: fromJson(passed),
      lingjingRankRewardStats: fromJson(claimed),
      paidToday: fromJson(paid),
      passedGates: fromJson(gates),
    });
    E.ins.event(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED);
  }

  onTeamLuckyStar({ value2 }: Granted<eCmdType.teamLuckyStar>): void {
    VQTeamData.ins.isLuckyToday = value2[1] === 1;
  }

  onTeamUnLockLingjing({ value2 }: Granted<eCmdType.teamUnlockLingjing>): void {
    const row = VQTeamTreasureTbl.getCfgById(value2[1]);
    if (!row) return;
    // One row is kept for each land, so a later unlock in the same land replaces the earlier.
    VQTeamData.ins.unlockLingjingCfgId[row.mainland] = row.id;
    E.ins.event(EventName.VQ_TEAM_LINGJING_UNLOCK, row.id);
  }

  onTeamLingjingRankNum({ value1 }: Granted<eCmdType.teamlinjingRankNum>): void {
    VQTeamData.ins.lingjingRankPresonNum = fromJson(value1[1]);
    // Shares the event of the first-time rewards, so its listeners are told of new counts too.
    E.ins.event(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED);
  }

  onTeamLingjingRankGet({ value1, value2 }: Granted<eCmdType.teamlinjingRankGet>): void {
    const [, rowId, tier] = value2;
    const { lingjingRankRewardStats: claimed } = VQTeamData.ins;
    // The first claim in a row creates all three tiers as unclaimed: claiming tier 1 leaves
    // [false, true, false].
    (claimed[rowId] ??= [false, false, false])[tier] = true;
    book(value1[1]);
    E.ins.event(EventName.VQ_TEAM_LINGJING_RANK_REWARD_GET, rowId);
  }

  /** A member has turned a card, or left them. */
  onTeamFanpai({ value1, value2 }: Granted<eCmdType.teamFanpai>): void {
    const [, pos, isGivenUp] = value2;
    if (isGivenUp) return;
    const [, username, nickname, inv] = value1;
    // Goods are booked only for the player's own card, and only here. Cards that TeamRooms shows
    // again after a reconnection go straight to showCard and leave the bag alone.
    if (username === DC.selfVo.username) {
      const delta = fromJson(inv);
      VQTeamData.ins.fightReward.fanpaiInv = delta;
      // The card itself shows what it holds; whoever has left the table hears of it in passing.
      DC.onInventoryData(delta && { ...delta, z7z8Str: enumInvZ7Z8Str.noPopSettlement });
      const { VQTeamSettlementCardView, VQTeamSettlementNPCCardView } = UINameConst;
      const isSeen = [VQTeamSettlementCardView, VQTeamSettlementNPCCardView].some(({ uiName }) =>
        FGUIManager.ins.getActivePanel<FUIBase>(uiName),
      );
      // With neither card screen open nothing would show him what he got, so it floats by instead.
      if (!isSeen) DC.floatInv2(delta);
    }
    this.showCard([pos, username, nickname, inv]);
  }

  /**
   * The common way for cards turned just now and those told again after a reconnection. The first
   * report of a position holds, so a repeated one raises no second event.
   */
  protected override showCard([pos, username, nickname, inv]: TurnedCard): void {
    if (VQTeamData.ins.openedCard.has(pos)) return;
    this.udpateFanpaiData(username, nickname, pos, inv);
    E.ins.event(EventName.VQ_TEAM_CARD_OPENED, pos);
  }

  /**
   * Has no check of its own: a second call for the same position overwrites the first. showCard
   * does the checking.
   */
  udpateFanpaiData(username: string, nickname: string, pos: number, inv: InventoryText): void {
    const rewards = rewardsOf(fromJson(inv));
    VQTeamData.ins.openedCard.set(pos, { pos, username, nickname, rewards });
  }

  onTeamTurnplate({ value1, value2 }: Granted<eCmdType.teamTurnplate>): void {
    const delta = fromJson(value1[1]);
    if (!delta) return;
    // Booked at once, while only the display waits for the card, so the bag does not depend on the
    // timer.
    DC.onInventoryData({ ...delta, z7z8Str: enumInvZ7Z8Str.noPopSettlement });
    // A separate copy with its own `z7z8Str`, so the mark that was set for booking does not reach
    // the display.
    const args: [box: number, delta: object] = [value2[1], { ...delta, z7z8Str: "" }];
    const turns = VQTeamTreasureBoxTbl.getCfg(value2[1])?.box_type === TURNTABLE_BOX;
    timer.once(CARD_MS, this, () => {
      if (turns) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamTurntableView, { args });
      else E.ins.event(EventName.START_POPUP, [PopupType.Settlement, rewardIn(args[1])]);
    });
  }

  /** The lord that came last is there until the next comes. */
  onTeamElementLordInfo({ value2 }: Granted<eCmdType.teamElementLordInfo>): void {
    const { eleLord } = VQTeamData.ins;
    // Stored even if the lord stays the same; the event is raised only when another has taken its
    // place.
    eleLord.svrOpenTime = value2[2];
    const lord = bossOfDay(DateUtil.getKFDay(eleLord.svrOpenTime));
    if (!lord || lord.id === eleLord.currCfgId) return;
    eleLord.currCfgId = lord.id;
    E.ins.event(EventName.VQ_TEAM_ELEMENT_LORD_BOSSID_UPDATED);
  }

  onTeamElementLordRank({ value1, value2 }: Granted<eCmdType.teamElementLordRank>): void {
    const ranking = { ownPlace: value2[1], ranks: fromJson(value1[1]) };
    // This time is what rTeamElementLordRank measures its pause from.
    Object.assign(VQTeamData.ins.eleLord, ranking, { updateTime: ServerTime.serverTime });
    E.ins.event(EventName.VQ_TEAM_ELEMENT_LORD_RANK_UPDATED);
  }
}

/**
 * The order of the entries carries meaning: of three, the first is flagged Fight and the other two
 * Extra.
 */
function rewardsOf(delta: object | undefined): TeamReward[] {
  return GetRewardMgr.parseVQData(delta).map((data, at) => ({
    data,
    flag: at === 0 ? VQTeamRewardFlag.Fight : VQTeamRewardFlag.Extra,
  }));
}

/** Whether there was anything to book. */
function book(text: InventoryText): boolean {
  // Neither a missing delta nor an empty object reaches DC, and both give false.
  const delta = fromJson(text);
  if (!delta || Object.keys(delta).length === 0) return false;
  DC.onInventoryData(delta);
  return true;
}

const rewardIn = (delta: object) => new InventoryAddGS2C().copydata(delta);

/**
 * A column that is null counts as empty.
 */
const hasEntries = (list: readonly unknown[] | null): boolean => (list?.length ?? 0) > 0;

/**
 * Merges with the payloads declared in other modules and exists for type checking only. An event
 * raised here with arguments needs its entry.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TEAM_CARD_OPENED]: [pos: number];
    [EventName.VQ_TEAM_LINGJING_UNLOCK]: [rowId: number];
    [EventName.VQ_TEAM_LINGJING_RANK_REWARD_GET]: [rowId: number];
  }
}
