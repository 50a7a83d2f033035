/*
 * Keeps the state of the team chapters for the views and speaks with the server about it. Requests
 * go out through the send methods, fight and dismiss; granted replies come back to the handlers
 * bound in the constructor, which update the fields or the player's record first and then raise an
 * event. A fight arrives in two parts: an unasked message leaves its result in `opened`, and the
 * reply to the request then joins the fight and opens its screen. Rewards follow as an event and
 * go to that screen, or float up without it.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  type FightResult,
  fromJson,
  type Json,
  type TeamHelpLog,
  type TeamMate,
  toJson,
} from "../../../message/commands";
import { eTeamtype, TeamChapterRewardType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { renewFace } from "../../manager/faces";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQTeamChapterParaTbl, VQTeamChapterTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";
import * as flow from "../combat/fightFlow";
import { FightLine, type FightMessage } from "../combat/manager/FightLine";
import { FightType, VQServerCombatMgr } from "../combat/server-combat";
import { FloatEffect } from "../floatText/FloatEffect";
import { BattleTeamViewType } from "../VQBattle/teamFight";
import { antiquesOf, currentChapter, dueTask, mateRecord, winsADay } from "./rules";

const { teamInstance } = eTeamtype;
const STORAGE_KEY = "teamChapterOpenTimes";
const { FirstTime } = TeamChapterRewardType;

/** The team chapters: whom the player takes along, what he has won, and where his shadow has helped. */
export class VQTeamChapterMgr {
  static get ins(): VQTeamChapterMgr {
    return single(VQTeamChapterMgr);
  }

  static makeAntiqueIdsAndLvs = antiquesOf;

  static makeTeamUserInfoForLocalPlayer(): TeamMate {
    return mateRecord(DC.selfVo);
  }

  /** Without the player. */
  teamates: TeamMate[] = [];
  helpLogs: TeamHelpLog[] = [];
  /** By user name: what each has done in the last fight. */
  lastHarm: Record<string, number> = {};

  /**
   * The count holds for the day of `time` alone; winsLeft takes it as 0 on any other day.
   */
  private wins = { count: 0, time: 0 };
  /** The fight that the server has just opened; what goes with it follows. */
  private opened: FightResult | undefined;

  constructor() {
    GSMIns.onGranted(eCmdType.teamList, this, this.onRecommended)
      .onGranted(eCmdType.teamSelect, this, this.onTeamSelect)
      .onGranted(eCmdType.teamBossInvite, this, this.onInvited)
      .onGranted(eCmdType.teamChapterReward, this, this.onReward)
      .onGranted(eCmdType.teamLog, this, this.onTeamLog)
      .onGranted(eCmdType.teamChapterInfo, this, this.onInfo)
      .on("close", this, this.onClose);
    FightLine.ins.on(FightLine.UNASKED, this, ({ value1, value2 }: FightMessage) => {
      // Messages with another team type or with value2[3] set are passed over; the result of the
      // rest waits here for showFight.
      if (value2[1] === teamInstance && !value2[3]) this.opened = JSON.parse(value1[1] ?? "");
    });
    E.ins
      .on(EventName.VQ_TEAM_CHAPTER_FIGHT_REWARD, this, this.onFightReward)
      .on(EventName.VQ_FACE_RENEWED, this, (face) => renewFace(this.helpLogs, face));
  }

  /** When each chapter's boss has called for the player, on this device. */
  get chapterOpenTimes(): Partial<Record<number, number>> {
    // Kept per user name, so accounts on one device do not share their waits.
    return LocalUtil.getAnyLocal(STORAGE_KEY, DC.selfVo.username) ?? {};
  }

  /** How often the player's shadow has helped today. */
  get helpNum(): number {
    const { count, time } = DC.selfVo.vq_teamChapterData;
    return DateUtil.isToday(time) ? count : 0;
  }

  /** The chapter to play; none before the main line has opened the first. */
  get lastCFG(): VQTeamChapterTbl | undefined {
    return currentChapter(DC.selfVo);
  }

  get winsLeft(): number {
    // With 5 wins a day, 2 won today leave 3, and 2 won yesterday leave 5; a count above the limit
    // gives 0.
    return Math.max(0, winsADay() - (DateUtil.isToday(this.wins.time) ? this.wins.count : 0));
  }

  /** Seconds until that boss is ready, after he has called; not above 0 once he is. */
  getChapterOpenDeltaTime(id: number): number {
    const ready = VQTeamChapterParaTbl.getCfg(1)?.functionontime ?? 0;
    // If the boss called at 1000 and needs 60 seconds, 15 remain at 1045 and 0 at 1060. With no
    // call noted the opening time is 0, so a server time beyond the wait makes the chapter count
    // as ready.
    return this.getChapterOpenTime(id) + ready - ServerTime.serverTime;
  }

  getChapterOpenTime(id: number): number {
    return this.chapterOpenTimes[id] ?? 0;
  }

  /** He calls for the player for the first time. */
  noteChapterOpen(id: number): void {
    // Stored times are spread last and win over the new one, so a second call for chapter 3 keeps
    // its first time and does not restart the wait.
    const times = { [id]: ServerTime.serverTime, ...this.chapterOpenTimes };
    LocalUtil.setAnyLocal(STORAGE_KEY, times, DC.selfVo.username);
  }

  hasAccumRewards(): boolean {
    return dueTask(DC.selfVo.vq_teamChapterData) !== undefined;
  }

  hasFirstReward(): boolean {
    const { first, firstReward } = DC.selfVo.vq_teamChapterData;
    // True while a chapter that was won is missing from the list of fetched first rewards.
    return first.some((id) => !firstReward.includes(id));
  }

  sendGetRecommendTeamates(): void {
    // The answer reaches the views through onRecommended, not through a callback.
    GSMIns.send(eCmdType.teamList, [teamInstance]);
  }

  /** Chapters take shadows only. */
  sendChangeTeamate(
    username: string,
    add: boolean,
    userdata?: Json<TeamMate>,
    onFailed?: () => void,
  ): void {
    // In `value` 0 adds and 1 removes. The team is left alone here: onTeamSelect takes over the
    // new one, and `onFailed` lets the caller undo its mark.
    ask(this, eCmdType.teamSelect, {
      value: [teamInstance, add ? 0 : 1, 0],
      strvalue: userdata ? [username, userdata] : [username],
      onFailed,
    });
  }

  /** Fills the free places with whoever is at hand. */
  sendAutoInvite(): void {
    ask(this, eCmdType.teamBossInvite, { value: [teamInstance] });
  }

  sendGetTaskReward(type: TeamChapterRewardType, id: number): void {
    ask(this, eCmdType.teamChapterReward, { value: [type, id] });
  }

  dismiss(): void {
    // Whoever was asked along just before is told of ahead of the answer.
    const forget = () => {
      this.teamates = [];
      E.ins.event(EventName.VQ_TEAM_CHAPTER_TEAMATES_CHANGED);
    };
    // Once now, so that the page empties without waiting, and once more with the answer.
    forget();
    ask(this, eCmdType.teamDismiss, { value: [teamInstance], parallel: true }, forget);
  }

  /** `usernames` is the whole team in fighting order. */
  fight(chapter: VQTeamChapterTbl, usernames: readonly string[]): void {
    if (!flow.makeWay()) return;
    // An earlier fight's result must not pass for the one asked for now; showFight stops when this
    // is still empty.
    this.opened = undefined;
    const team = toJson([...usernames]);
    ask(this, eCmdType.teamChapterFight, { value: [chapter.id], strvalue: [team] }, (reply) =>
      this.showFight(chapter, reply),
    );
  }

  private showFight(
    { id, battlebg }: VQTeamChapterTbl,
    { value1, value2 }: Granted<eCmdType.teamChapterFight>,
  ): void {
    const { opened: fightResult } = this;
    if (!fightResult) return;
    const rewardEvent = EventName.VQ_TEAM_CHAPTER_FIGHT_REWARD;
    // Names the event by which the reward will come back to onFightReward; if the fight is not
    // joined, no screen is opened.
    if (!VQServerCombatMgr.ins.joinTeamFight(FightType.Team, id, rewardEvent)) return;
    // Broken off, it ends as it goes by itself.
    const giveUp = () => VQServerCombatMgr.ins.endFight(true);
    flow.reserveFight(() => {
      flow.abortOnCutLine();
      // Current and full health are both value2[1], as the boss starts the fight unhurt.
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattleTeamView, {
        args: {
          type: BattleTeamViewType.TeamChapter,
          bgURL: battlebg,
          fightResult,
          players: fromJson(value1[1]),
          bossCurHP: value2[1],
          bossMaxHP: value2[1],
        },
        openErrorBack: () => flow.abortFight(flow.LOAD_FAILED_NOTICE),
      });
    }, giveUp);
  }

  private onFightReward(
    inventory: InventoryAddGS2C,
    result: FightResult | undefined,
    isWin: boolean,
  ): void {
    const screen = FGUIManager.ins.getActivePanel(UINameConst.VQBattleTeamView.uiName);
    if (screen) screen.onInventoryResult(inventory, result, isWin);
    // The fight has gone on without its screen, which did not come.
    else DC.floatInv2(inventory);
  }

  private onRecommended({ value1, value2 }: Granted<eCmdType.teamList>): void {
    if (value2[1] === teamInstance)
      E.ins.event(EventName.VQ_TEAM_CHAPTER_RECOMMEND_TEAMATE_CHANGED, [fromJson(value1[1])]);
  }

  private onTeamSelect({ value1, value2 }: Granted<eCmdType.teamSelect>): void {
    const [, kind, isRemoved] = value2;
    if (kind !== teamInstance) return;
    // The reply carries the whole team, not a change; value1[1] names the mate concerned, who is
    // announced unless he was removed.
    this.teamates = fromJson(value1[2]);
    E.ins.event(EventName.VQ_TEAM_CHAPTER_TEAMATES_CHANGED);
    if (!isRemoved) announce(this.teamates.filter(({ username }) => username === value1[1]));
  }

  private onInvited({ value1 }: Granted<eCmdType.teamBossInvite>): void {
    // Noted before the list is replaced, for the comparison: with A before and A and B now, only B
    // is announced.
    const before = this.teamates.map(({ username }) => username);
    this.teamates = fromJson(value1[1]);
    E.ins.event(EventName.VQ_TEAM_CHAPTER_TEAMATES_CHANGED);
    announce(this.teamates.filter(({ username }) => !before.includes(username)));
  }

  private onReward({ value2 }: Granted<eCmdType.teamChapterReward>): void {
    const [, kind, id] = value2;
    const record = DC.selfVo.vq_teamChapterData;
    // Writes into the player's record, so the red dots and the reward list see the claim without a
    // further chapterInfo message.
    if (kind === FirstTime) record.firstReward.push(id);
    else record.timesReward.push(id);
    E.ins.event(EventName.VQ_TEAM_CHAPTER_TASK_REWARD_CHANGED);
  }

  private onTeamLog({ value1, value2 }: Granted<eCmdType.teamLog>): void {
    const [, isAdded, count, time] = value2;
    Object.assign(DC.selfVo.vq_teamChapterData, { count, time });
    // Holds whole entries when `isAdded` is set and bare guids otherwise, hence the two casts.
    const listed = fromJson(value1[1]);
    // Entries already listed are skipped below, so a log that is sent again is not doubled.
    const known = new Set(this.helpLogs.map(({ guid }) => guid));
    if (isAdded)
      this.helpLogs.push(...(listed as TeamHelpLog[]).filter(({ guid }) => !known.has(guid)));
    else
      for (const guid of listed as string[]) {
        const at = this.helpLogs.findIndex((entry) => entry.guid === guid);
        // An unknown guid gives -1, and splice(-1, 1) would take away the last entry.
        if (at >= 0) this.helpLogs.splice(at, 1);
      }
    E.ins.event(EventName.VQ_TEAM_CHAPTER_HELP_LOG_CHANGED);
  }

  private onInfo({ value1, value2 }: Granted<eCmdType.teamChapterInfo>): void {
    const [, count, time, times] = value2;
    this.wins = { count, time };
    // Object.assign replaces `times` and `first` and keeps the other fields, such as the fetched
    // rewards and the help count.
    Object.assign(DC.selfVo.vq_teamChapterData, { times, first: fromJson(value1[1]) });
    this.lastHarm = fromJson(value1[2]);
    E.ins.event(EventName.VQ_TEAM_CHAPTER_CHANGED);
  }

  /** The next login brings both anew. */
  private onClose(): void {
    this.helpLogs = [];
    this.teamates = [];
  }
}

function announce(mates: readonly TeamMate[]): void {
  for (const { nickname } of mates) FloatEffect.upItems(`${nickname}加入队伍`);
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_TEAM_CHAPTER_RECOMMEND_TEAMATE_CHANGED]: [mates: TeamMate[]];
    /** Of a fight that has ended; `result` is there if it was computed anew. */
    [EventName.VQ_TEAM_CHAPTER_FIGHT_REWARD]: [
      reward: InventoryAddGS2C,
      result: FightResult | undefined,
      isWin: boolean,
    ];
  }
}
