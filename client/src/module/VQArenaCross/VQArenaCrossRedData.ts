import { CrossArenaRewardKind, FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { AchievementStatus, VQAchievementTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { crossAchievements, logReadTime, newestLog, termOf } from "./claims";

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
    const terms = [CrossArenaRewardKind.Daily, CrossArenaRewardKind.Weekly].map(termOf);
    const due = terms.filter(({ reward, isTaken }) => reward && !isTaken).length;
    const reached = crossAchievements().filter(
      (row) => VQAchievementTbl.checkAchiStatu(row) === AchievementStatus.Claimable,
    ).length;
    this.setCount(VQReddotConst.playArenaCrossReward, due + reached);
  }
}
