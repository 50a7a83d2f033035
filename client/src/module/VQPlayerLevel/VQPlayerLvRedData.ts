/*
 * Sets the red dots of the title pages from the player's data, the tables and the server time. The
 * triggers bring it to realRefresh, which first gathers the states of tasks, arrival rewards and
 * free packs and then writes a count for each leaf. A title that still waits for its day has no
 * event of its own at that moment, so the refresh also sets a timer for it.
 */
import { timer } from "../../../../engine/core";
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQPlayerLevelTbl, VQPlayerlevelGiftTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { isDone, mayRise, pendingUnlockTime } from "./levelUpTasks";
import {
  GiftBuyState,
  arrivalState,
  giftState,
  isFree,
  levelTaskState,
  runningLevelTasks,
} from "./rules";
import { GoalState } from "../VQTask/rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** The next title or one of its tasks can be taken, or a title has something to give. */
export class VQPlayerLvRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PlayerLv;
  protected override readonly triggers = [
    EventName.PLAYER_DATA_TASK_CHANGE,
    EventName.VQ_REFRESH_PLAYER_DATA,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
    EventName.VQ_AREA_DATA_CHANGE,
    EventName.SERVER_TIME_UPDATE,
    EventName.VQ_COMBAT_POWER_CHANGED,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    const { selfVo } = DC;
    const red = VQReddotConst;
    const tasks = runningLevelTasks(selfVo).map((row) => levelTaskState(selfVo, row));
    const arrivals = VQPlayerLevelTbl.getAllCfg().map((row) => arrivalState(selfVo, row));
    const opensAt = pendingUnlockTime();
    // Server times are in seconds and the timer takes milliseconds: a title that opens in 90
    // seconds gives a delay of 90000.
    if (opensAt) timer.once((opensAt - ServerTime.serverTime) * 1000, this, this.refreshReddot);
    const gifts = VQPlayerlevelGiftTbl.getAllCfg()
      .filter(isFree)
      .map((row) => giftState(selfVo, row));
    this.setCount(red.playerLvRise, mayRise());
    // The two dots exclude each other: a finished task shows here only while something still keeps
    // him from rising, such as another open task.
    this.setCount(red.playerLvDone, !mayRise() && selfVo.playerData.taskArr.some(isDone));
    this.setCount(red.playerLvTask, tasks.includes(GoalState.CanReceive));
    this.setCount(red.playerLvArrival, arrivals.includes(GoalState.CanReceive));
    this.setCount(red.playerLvGift, gifts.includes(GiftBuyState.CanBuy));
  }
}
