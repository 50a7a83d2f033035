import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { ActiveClaimKind } from "../../../message/enums";
import { ActiveMsg } from "../../../message/game/DailyTaskMsg";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQGuildActiveRewardTbl, VQGuildWeekTaskTbl } from "../../tbl";
import { SLGEventMgr } from "../VQGuildWorld/mgr/SLGEventMgr";
import { GoalState, goalState } from "../VQTask/rules";
import { ActivenessKind, guildGoal, rewardProgress, taskProgress } from "./rules";

/** The player's activeness in his guild, and what he has claimed for it. */
export class VQGuildActiveMgr {
  static get ins(): VQGuildActiveMgr {
    return single(VQGuildActiveMgr);
  }

  dailyActive = 0;
  dailyActiveTime = 0;
  weekActive = 0;
  weekActiveTime = 0;
  /** The ids of rewards and tasks. */
  receivedRewardIds: number[] = [];

  constructor() {
    GSMIns.onGranted(eCmdType.unionActive, this, this.onGuildActive).onGranted(
      eCmdType.unionActiveReward,
      this,
      this.onGuildActiveReward,
    );
  }

  taskState(row: VQGuildWeekTaskTbl): GoalState {
    return goalState(taskProgress(DC.selfVo, row), this.receivedRewardIds.includes(row.id));
  }

  /** Those for exploration are claimed in their order: the last one tells of all before it. */
  rewardState(row: VQGuildActiveRewardTbl): GoalState {
    const { explored, _expedScoreRewardId: claimed } = SLGEventMgr.ins;
    if (row.type === ActivenessKind.Exploration)
      return goalState([explored, row.acitvescore], row.id <= claimed);
    const points = { day: this.dailyActive, week: this.weekActive };
    return goalState(rewardProgress(points, row), this.receivedRewardIds.includes(row.id));
  }

  /** What waits to be claimed for tasks and activeness. */
  get claimable(): number {
    const tasks = VQGuildWeekTaskTbl.getAllCfg().map((row) => this.taskState(row));
    return (
      this.dueOf(ActivenessKind.Day) +
      this.dueOf(ActivenessKind.Week) +
      tasks.filter((state) => state === GoalState.CanReceive).length
    );
  }

  /** How many rewards of the kind wait to be claimed. */
  dueOf(kind: ActivenessKind): number {
    const rows = VQGuildActiveRewardTbl.getCfgByType(kind);
    return rows.filter((row) => this.rewardState(row) === GoalState.CanReceive).length;
  }

  /** A task's reward, or that of a step of activeness, with all of its kind that are due. */
  claim(cfgId: number): void {
    const request = ActiveMsg.with({ type: ActiveClaimKind.Daily, cfgId });
    const about = String(guildGoal(cfgId)?.step?.type ?? "task");
    askRecord(this, request, { answer: ActiveMsg, about });
  }

  private onGuildActive({ value2, value1 }: Granted<eCmdType.unionActive>): void {
    [, this.dailyActive, this.dailyActiveTime, this.weekActive, this.weekActiveTime] = value2;
    this.receivedRewardIds = fromJson(value1[1]);
    E.ins.event(EventName.VQ_GUILD_ACTIVE_REFRESH);
  }

  private onGuildActiveReward({ value1 }: Granted<eCmdType.unionActiveReward>): void {
    this.receivedRewardIds = fromJson(value1[1]);
    E.ins.event(EventName.VQ_GUILD_ACTIVE_REFRESH);
  }
}
