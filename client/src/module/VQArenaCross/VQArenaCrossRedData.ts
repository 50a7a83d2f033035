/*
 * Recounts the red dots for free challenges, the fight log and the rewards. The listed events set
 * off the recount, which reads the player's record, the server time and the read mark afresh and
 * keeps no result of its own.
 */
import { CrossArenaRewardKind, FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQArenaCrossTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isTermDue, logReadTime, newestLog, reachedAchievements } from "./claims";
import { ticketsAt } from "./rules";
import { VQArenaCrossMgr } from "./VQArenaCrossMgr";

/** All free challenges are there, so that the next one would be lost; somebody has been after the player's seat, or something can be claimed for it. */
export class VQArenaCrossRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EliteArena;
  protected override readonly triggers = [
    EventName.VQ_ARENA_CROSS_DATA_CHANGED,
    EventName.VQ_ARENA_CROSS_RANK_CHANGED,
    EventName.VQ_ARENA_CROSS_RANK_REWARD_TAKEN,
    EventName.VQ_ARENA_CROSS_LOG_LIST_CHANGED,
    EventName.JJC_FIGHT_LOG_READ,
    EventName.FINISH_ACHIEVE_TASK,
    EventName.VQ_HANGUP_TIME_CHANGED, // they grow by the clock alone
  ];

  override realRefresh(): void {
    const { left_count } = ticketsAt(DC.selfVo.jjcData, ServerTime.serverTime);
    // Without a config the limit is Infinity, so the dot stays off instead of lighting at 0 free
    // challenges.
    const isFull = left_count >= (VQArenaCrossTbl.getCfg()?.ticket_max ?? Infinity);
    this.setCount(VQReddotConst.playArenaCrossFree, isFull && VQArenaCrossMgr.ins.isOpenNow);
    // His own challenges do not count, and an attack in the very second of the read mark counts as
    // read.
    const isAttacked = DC.selfVo.jjcData.logUserList.some(
      ({ attack, createTime }) => !attack && createTime > logReadTime(),
    );
    this.setCount(VQReddotConst.playArenaCrossLog, isAttacked && newestLog() > logReadTime());
    const due = [CrossArenaRewardKind.Daily, CrossArenaRewardKind.Weekly].filter(isTermDue);
    // With the daily reward due and two achievements reached, the count is 1 + 2 = 3.
    this.setCount(VQReddotConst.playArenaCrossReward, due.length + reachedAchievements().length);
  }
}
