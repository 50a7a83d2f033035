/*
 * Applies short server notices about the arenas, the activities, the rogue mode and the family
 * boss to the player's data, then tells the views where an event exists for it. Two kinds of
 * subscription meet in init: onRecord goes by a message class, onGranted by a command whose texts
 * are still to be parsed. Handlers that raise an event change the data first, since listeners read
 * it from selfVo or the activity manager.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { ArenaRewardKind, CrossArenaRewardKind, enumArenaType } from "../../../message/enums";
import { UserActivityData } from "../../../message/game/ActivityMsg";
import {
  ArenaLogMarkReadGS2C,
  ArenaProtectedTimeGS2C,
  ArenaRewardTakenGS2C,
} from "../../../message/game/ArenaMsg";
import { FamilyBossTakeRankRewardGS2C } from "../../../message/game/FamilyBossMsg";
import { JJCDataUpdateGS2C, JJCRewardTakenGS2C } from "../../../message/game/JJCMsg";
import { game } from "../../game";
import { E } from "../E";
import { EventName } from "../EventName";
import { GSMIns } from "./DC";
import { RoleNotices } from "./RoleNotices";

/**
 * Sent as the change argument of ACTIVITY_DATA_CHANGE when the whole activity record has been
 * replaced.
 */
const INITIAL_ACTIVITY_DATA = 0;

/** The small notices of the arenas, the activities and other modes. */
export abstract class ModeNotices extends RoleNotices {
  override init(): void {
    super.init();
    GSMIns.onRecord(JJCRewardTakenGS2C, this, this.onJJCRewardTaken)
      .onRecord(JJCDataUpdateGS2C, this, this.onJJCDataUpdate)
      .onRecord(ArenaRewardTakenGS2C, this, this.onGetArenaReward)
      .onRecord(ArenaLogMarkReadGS2C, this, this.onArenaLogDataUpdate)
      .onRecord(ArenaProtectedTimeGS2C, this, this.onArenaProtectedTimeUpdate)
      .onRecord(UserActivityData, this, this.onUserActivityData)
      .onRecord(FamilyBossTakeRankRewardGS2C, this, this.onTakeDomainRankRewardBack)
      .onGranted(eCmdType.userDataRefresh, this, this.onUserDataRefresh)
      .onGranted(eCmdType.rogueScoreReward, this, this.onRogueScoreReward);
  }

  onJJCRewardTaken({ reward_type, invArr }: JJCRewardTakenGS2C): void {
    const { jjcData } = this.selfVo;
    // A reward of another kind sets neither flag, but its items are still added and the event is
    // still raised.
    if (reward_type === CrossArenaRewardKind.Daily) jjcData.day_reward_taken = true;
    if (reward_type === CrossArenaRewardKind.Weekly) jjcData.week_reward_taken = true;
    for (const inv of invArr) this.onInventoryData(inv);
    E.ins.event(EventName.VQ_ARENA_CROSS_RANK_REWARD_TAKEN);
  }

  onJJCDataUpdate(msg: JJCDataUpdateGS2C): void {
    this.selfVo.jjcData.copydata(msg);
    E.ins.event(EventName.VQ_ARENA_CROSS_DATA_CHANGED);
  }

  onGetArenaReward({ arenaType, rewardType, invArr }: ArenaRewardTakenGS2C): void {
    // A reply for another type of arena ends here, before any item or event.
    if (arenaType !== enumArenaType.common) return;
    const { arenaData } = this.selfVo;
    let desc: string | undefined;
    if (rewardType === ArenaRewardKind.DailyRank || rewardType === ArenaRewardKind.WeeklyRank) {
      const rank = rewardType === ArenaRewardKind.DailyRank ? "dayReward" : "weekReward";
      // The text has to be built before the rank is cleared: a dayReward of 12 is shown as 12 and
      // then becomes 0. Built afterwards, it would show 0.
      desc = `本期排名：${arenaData[rank]}`;
      arenaData[rank] = 0;
    }
    // For rewards that are not tied to a rank, desc is still undefined here.
    for (const inv of invArr) this.onInventoryData(inv, desc);
    E.ins.event(EventName.ARENA_REWARD_STATE_CHANGED);
  }

  onArenaLogDataUpdate({ arenaType, logUserList, attacklogUserList }: ArenaLogMarkReadGS2C): void {
    const { arenaData } = this.selfVo;
    if (arenaType === enumArenaType.common) arenaData.hasNewLog = false;
    arenaData.copydata({ logUserList, attacklogUserList });
    E.ins.event(EventName.ARENA_DATA_CHANGED);
  }

  onArenaProtectedTimeUpdate({ arenaType, username, protectTime }: ArenaProtectedTimeGS2C): void {
    if (arenaType !== enumArenaType.common) return;
    const { fightUserList, logUserList } = this.selfVo.arenaData;
    // The same user can stand among the opponents and in several log entries, so the loop goes on
    // after a match.
    for (const rival of [...fightUserList, ...logUserList]) {
      if (rival.username === username) rival.protectTime = protectTime;
    }
  }

  onUserActivityData(msg: UserActivityData): void {
    const manager = game.VQActivityManager?.ins;
    if (!manager) return;
    // The old list has to be taken before the next line replaces the record that holds it.
    const before = manager.userActivityData.listArr;
    // listArr belongs to the record just stored, so the rankings written below land in it. An
    // activity 7 known before keeps its rankings; an activity 9 that is new starts with an empty
    // list.
    const { listArr } = (manager.userActivityData = msg.copyOne());
    // The record has no rankings: those of before stand until they come anew.
    for (const one of listArr) one.rankArr = before.find(({ id }) => id === one.id)?.rankArr ?? [];
    E.ins.event(EventName.ACTIVITY_DATA_CHANGE, [INITIAL_ACTIVITY_DATA]);
  }

  onRogueScoreReward({ value1: [, claimed, inv] }: Granted<eCmdType.rogueScoreReward>): void {
    this.selfVo.vq_rogueData.scoreRewards = fromJson(claimed);
    this.onInventoryData(fromJson(inv));
  }

  /**
   * Nothing is read from the reply; the event alone makes the listeners look again.
   */
  onTakeDomainRankRewardBack(): void {
    E.ins.event(EventName.FAMILY_BOSS_USER_DATA_CHANGED);
  }

  onUserDataRefresh({ value1: [name, text] }: Granted<eCmdType.userDataRefresh>): void {
    // The first text names the part of the user's data that the second one holds. Other names are
    // ignored here.
    if (name === "VQ_SkillTree") this.selfVo.vq_rogueData.skillTree = fromJson(text);
  }
}

/**
 * Merges into the Payloads interface of E and so types the arguments of this event. Both are
 * optional, so a listener must cope with their absence.
 */
declare module "../E" {
  interface Payloads {
    [EventName.ACTIVITY_DATA_CHANGE]: [change?: number, ids?: number | number[]];
  }
}
