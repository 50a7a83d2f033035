/*
 * Keeps what the client knows of the guild boss and carries each request to the server. Answers
 * are written into the fields first and announced by an event afterwards, so views read the fields
 * when the event reaches them. Rules about time, tickets and rewards are worked out in the rules
 * module from these fields and the server's clock. A fight needs two messages: its course arrives
 * unasked and is put by in opened, and the reply to the request then joins it with players, health
 * and loot for the show.
 */
import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  type FightResult,
  fromJson,
  type MemberRankRow,
  type TeamMate,
  toJson,
} from "../../../message/commands";
import { eTeamtype, GuildBossReward } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import type { cUnionRankData } from "../../../message/vq/unionData";
import { unionBossData, unionBossPlayerData } from "../../../message/vq/unionPlaces";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildBossSettingTbl, VQGuildBossTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import * as flow from "../combat/fightFlow";
import { FightLine, type FightMessage } from "../combat/manager/FightLine";
import { FightType, VQServerCombatMgr } from "../combat/server-combat";
import { FloatEffect } from "../floatText/FloatEffect";
import { BattleTeamViewType } from "../VQBattle/teamFight";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import {
  type BossStage,
  dueStages,
  hitPhase,
  isWeak,
  killBonus,
  ticketsAt,
  whyNotHome,
} from "./rules";

/** The fight's pictures have come by then, and it covers the page on which the team stands. */
const FIGHT_SEEN_MS = 400;

/**
 * The values go to the server as the kind of ranking and come back in its answer; the ranking view
 * also uses them as page index.
 */
export enum GuildBossRankType {
  Guild = 0,
  Personal = 1,
}

export interface LeftTimes {
  times: number;
  /** Seconds until the next ticket. */
  resetTimeLeft: number;
}

interface BossRanks<Row> {
  datas: Row[];
  selfRank: number;
}

/** The guild's boss: his state, the player's tickets, the team that he forms, and the rankings. */
export class VQGuildBossMgr {
  static get ins(): VQGuildBossMgr {
    return single(VQGuildBossMgr);
  }

  /** Without the player. */
  teamates: TeamMate[] = [];
  bossData = new unionBossData();
  own = new unionBossPlayerData();
  hitNum = 0;
  guildRanks: BossRanks<cUnionRankData> | undefined = undefined;
  personalRanks: BossRanks<MemberRankRow> | undefined = undefined;

  /** The fight that the server has just opened; what goes with it follows. */
  private opened: FightResult | undefined;

  constructor() {
    GSMIns.onGranted(eCmdType.unionBossInfo, this, this.onInfo)
      .onGranted(eCmdType.unionBossRank, this, this.onRank)
      .onGranted(eCmdType.teamList, this, this.onGetRecommendTeamates)
      .onGranted(eCmdType.teamSelect, this, this.onChangeTeamate);
    // Keeps the course of a boss fight until the reply to the request comes. Other team types, and
    // messages with the fourth value set, are passed over.
    FightLine.ins.on(FightLine.UNASKED, this, ({ value1, value2 }: FightMessage) => {
      if (value2[1] === eTeamtype.unionBoss && !value2[3])
        this.opened = JSON.parse(value1[1] ?? "");
    });
    // The event names whoever left. Only the player's own leaving empties the state.
    E.ins.on(EventName.VQ_QUIT_GUILD, this, (username: string) => {
      if (username === DC.selfVo.username) this.clear();
    });
  }

  get bossLeftTimes(): number {
    return this.own.unionBoss[0] ?? 0;
  }

  get lastBossRecoverTime(): number {
    return this.own.unionBoss[1] ?? 0;
  }

  /** The row of the boss who is there, else of the one who would come. */
  get row(): VQGuildBossTbl | undefined {
    const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1;
    // An id of 0 means no boss is known, so the guild's level picks the row, or level 1 without a
    // guild. A level beyond the table gets the last row.
    return VQGuildBossTbl.getCfg(this.bossData.id || level) ?? VQGuildBossTbl.getAllCfg().at(-1);
  }

  get isAwake(): boolean {
    return !this.whyAway();
  }

  whyAway(): string | undefined {
    return whyNotHome(ServerTime.serverTime, VQGuildBossSettingTbl.getCfg(1)!);
  }

  /**
   * The table counts the player among the places, and teamates does not: with guildbossteam at 3,
   * two teammates make it complete.
   */
  get isTeamComplete(): boolean {
    const places = VQGuildBossSettingTbl.getCfg(1)?.guildbossteam ?? 0;
    return this.teamates.length >= places - 1;
  }

  get isWeak(): boolean {
    return this.row !== undefined && isWeak(this.bossData, this.row, ServerTime.serverTime);
  }

  due(kind: GuildBossReward): BossStage[] {
    return this.row ? dueStages(kind, this.row, this.bossData, this.own) : [];
  }

  /** The first kind of which something waits to be fetched. */
  get dueKind(): GuildBossReward | undefined {
    // The order decides which kind is reported when several wait, and so which one the reward
    // window opens with.
    const kinds = [
      GuildBossReward.Hits,
      GuildBossReward.Kills,
      GuildBossReward.Harm,
      GuildBossReward.Help,
    ];
    // Drops not yet fetched count as a kill reward even when no stage is due.
    const hasDrops = (kind: GuildBossReward) =>
      kind === GuildBossReward.Kills && this.own.drops.length > 0;
    return kinds.find((kind) => hasDrops(kind) || this.due(kind).length > 0);
  }

  /**
   * Writes into the object the caller passes and returns that same one, so the page can use a
   * single object for its updates each second.
   */
  getBossLeftTimesInfo(result: LeftTimes, settings: VQGuildBossSettingTbl): LeftTimes {
    const held = [this.bossLeftTimes, this.lastBossRecoverTime];
    return Object.assign(result, ticketsAt(ServerTime.serverTime, held, settings));
  }

  getKillResult(row: VQGuildBossTbl, killCount: number): { killCount: number; bonus: number } {
    return { killCount, bonus: killBonus(row, killCount) };
  }

  /**
   * Adds to the phase its level for display, counted from 1 where the index starts at 0, and the
   * item and amount from that phase's reward entry.
   */
  getGuildHitPhase(row: VQGuildBossTbl, hitCount: number) {
    const phase = hitPhase(row, hitCount);
    const [itemID, itemNum] = row.reward[phase.index].map(Number);
    return { ...phase, level: phase.index + 1, itemID, itemNum };
  }

  formatGuildBossBeginEndTime([day, time]: [day: number, time: string]): string {
    const [hour, minute] = time.split(":").map(Number);
    const moment = DateUtil.getWeekTimeOfThisWeek(ServerTime.serverTime, day, true, hour, minute);
    return DateUtil.getYTD_hms(moment * 1000, "t月d日 h时m分");
  }

  sendGetRecommendTeamates(): void {
    GSMIns.send(eCmdType.teamList, [eTeamtype.unionBoss]);
  }

  /**
   * The flags go out inverted: 0 for adding and 1 for removing, 0 for a shadow and 1 for the
   * player himself. Kicking with (false, false) thus sends 1 and 1.
   */
  sendChangeTeamate(username: string, add: boolean, mirror: boolean): void {
    const value: [eTeamtype, number, number] = [eTeamtype.unionBoss, add ? 0 : 1, mirror ? 0 : 1];
    // Noted before the request, so that a refusal can be told apart: if the team became complete
    // in between, the error is kept silent.
    const wasComplete = this.isTeamComplete;
    const onFailed = (error?: string) => {
      if (!error) return;
      // Those before him have filled the team: its list closes, and that tells all.
      if (wasComplete || !this.isTeamComplete) DC.showErr(error);
      // Who is refused has left the list of those to choose from.
      this.sendGetRecommendTeamates();
    };
    ask(this, eCmdType.teamSelect, { value, strvalue: [username], quiet: true, onFailed });
  }

  /**
   * Clears the team at once and again when the answer comes. No event is raised, so the caller
   * brings its own page up to date.
   */
  dismiss(): void {
    // Whoever was asked along just before is told of ahead of the answer.
    const forget = () => (this.teamates = []);
    forget();
    // Whoever has just lost his guild has heard so.
    const options = { parallel: true, quiet: true };
    ask(this, eCmdType.teamDismiss, { value: [eTeamtype.unionBoss], ...options }, forget);
  }

  setGetRank(kind: GuildBossRankType): void {
    GSMIns.send(eCmdType.unionBossRank, [kind]);
  }

  claim(kind: GuildBossReward): void {
    ask(this, eCmdType.unionBossReward, { value: [kind] });
  }

  /** `usernames` is the whole team in fighting order. */
  fight(usernames: readonly string[]): void {
    if (!flow.makeWay()) return;
    // A course left from an earlier fight must not be shown with this one's reply.
    this.opened = undefined;
    ask(this, eCmdType.unionBossFight, { strvalue: [toJson([...usernames])] }, (reply) =>
      this.showFight(reply),
    );
  }

  onGetRecommendTeamates({ value1, value2 }: Granted<eCmdType.teamList>): void {
    if (value2[1] === eTeamtype.unionBoss)
      E.ins.event(EventName.VQ_GUILD_BOSS_RECOMMEND_TEAMATE_CHANGED, [fromJson(value1[1])]);
  }

  onChangeTeamate({ value1, value2 }: Granted<eCmdType.teamSelect>): void {
    const [, kind, isRemoved] = value2;
    if (kind !== eTeamtype.unionBoss) return;
    // The message holds the whole team, so the list is replaced, and before the event, because
    // listeners read it from here.
    this.teamates = fromJson(value1[2]);
    E.ins.event(EventName.VQ_GUILD_BOSS_TEAMATES_CHANGED);
    const joined = this.teamates.find(({ username }) => username === value1[1]);
    if (!isRemoved && joined) FloatEffect.upItems(`${joined.nickname}加入队伍`);
  }

  private onInfo({ value1, value2 }: Granted<eCmdType.unionBossInfo>): void {
    this.hitNum = value2[1];
    // Copied into the existing objects, so a field that the message leaves out keeps its value.
    Object.assign(this.bossData, fromJson(value1[1]));
    Object.assign(this.own, fromJson(value1[2]));
    E.ins.event(EventName.VQ_GUILD_BOSS_CHANGED);
  }

  private onRank({ value1, value2 }: Granted<eCmdType.unionBossRank>): void {
    const ranks = fromJson(value1[1]);
    if (value2[1] === GuildBossRankType.Guild) this.guildRanks = ranks as BossRanks<cUnionRankData>;
    else this.personalRanks = ranks as BossRanks<MemberRankRow>;
    E.ins.event(EventName.VQ_GUILD_BOSS_RANK_CHANGED);
  }

  /**
   * Joins the reply with the stored course. Without a course or row, or if the fight cannot be
   * joined, the show is skipped and the loot floats up instead.
   */
  private showFight({ value1, value2 }: Granted<eCmdType.unionBossFight>): void {
    const { opened: fightResult, row } = this;
    const inventory = new InventoryAddGS2C().copydata(fromJson(value1[2]));
    // The loot is booked before anything can fail, so it does not depend on the show.
    DC.addInventoryToC(inventory);
    const disband = () => {
      this.teamates = [];
      E.ins.event(EventName.VQ_GUILD_BOSS_TEAMATES_CHANGED);
    };
    const goWithoutShow = () => {
      disband();
      // Nothing else tells of them.
      DC.floatInv2(inventory);
    };
    if (!fightResult || !row) return goWithoutShow();
    if (!VQServerCombatMgr.ins.joinTeamFight(FightType.GuildBoss, row.guildlevel))
      return goWithoutShow();
    // Whatever becomes of the show, the server counts the fight.
    const giveUp = () => {
      VQServerCombatMgr.ins.endFight(true);
      goWithoutShow();
    };
    flow.reserveFight(() => {
      const args = {
        type: BattleTeamViewType.GuildBoss,
        bgURL: row.bossbattleground,
        fightResult,
        players: fromJson(value1[1]),
        bossCurHP: value2[1],
        bossMaxHP: value2[2],
        inventory,
        best: this.own.best,
      };
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattleTeamView, {
        args,
        // The team is emptied only once the fight covers the page; earlier, the figures would be
        // seen to vanish.
        showCallback: () => timer.once(FIGHT_SEEN_MS, this, disband),
        openErrorBack: () => flow.abortFight(flow.LOAD_FAILED_NOTICE),
      });
    }, giveUp);
  }

  /**
   * New objects are made here, unlike in onInfo, so that nothing of the former guild's boss stays
   * behind. The event then lets open pages redraw.
   */
  private clear(): void {
    this.teamates = [];
    this.bossData = new unionBossData();
    this.own = new unionBossPlayerData();
    this.hitNum = 0;
    this.guildRanks = this.personalRanks = undefined;
    E.ins.event(EventName.VQ_GUILD_BOSS_CHANGED);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_BOSS_RECOMMEND_TEAMATE_CHANGED]: [mates: TeamMate[]];
  }
}
