import { CrossArenaRewardKind, FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isTermDue, logReadTime, newestLog, reachedAchievements } from "./claims";

/** Somebody has been after the player's seat, or something can be claimed for it. */
export class VQArenaCrossRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.EliteArena;
  protected override readonly triggers = [
    EventName.VQ_ARENA_CROSS_DATA_CHANGED,
    EventName.VQ_ARENA_CROSS_RANK_CHANGED,
    EventName.VQ_ARENA_CROSS_RANK_REWARD_TAKEN,
    EventName.VQ_ARENA_CROSS_LOG_LIST_CHANGED,
    EventName.JJC_FIGHT_LOG_READ,
    EventName.FINISH_ACHIEVE_TASK,
  ];

  override realRefresh(): void {
    const isAttacked = DC.selfVo.jjcData.logUserList.some(
      ({ attack, createTime }) => !attack && createTime > logReadTime(),
    );
    this.setCount(VQReddotConst.playArenaCrossLog, isAttacked && newestLog() > logReadTime());
    const due = [CrossArenaRewardKind.Daily, CrossArenaRewardKind.Weekly].filter(isTermDue);
    this.setCount(VQReddotConst.playArenaCrossReward, due.length + reachedAchievements().length);
  }
}
