/*
 * Lights the red dot of the trials while anything can be claimed, as a yes or no and not as a sum.
 * It asks the same rules and helper as the windows, so that dot and buttons agree.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { ReceiveStatus, tasksOf, taskStatus } from "./rules";
import { TrialState, VQLevelTrialHelper } from "./VQLevelTrialHelper";

/** A task, a level, the gift or the end of a trial has something to claim. */
export class VQLevelTrialRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PlayerLv;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_LEVEL_TRIAL_NET_DATA_CHANGED,
    EventName.REFRESH_ACHIEVE_TASK,
    EventName.REFRESH_GIFT_DATA,
    EventName.ON_ORDER_END,
  ];

  override realRefresh(): void {
    const { trialId, state } = VQLevelTrialHelper.trialStatus;
    const { trialData, achieveData } = DC.selfVo;
    const record = trialData.etd[trialId];
    const isTaskDue =
      state === TrialState.InProgress &&
      tasksOf(trialId).some(
        (row) => taskStatus(row, record, achieveData) === ReceiveStatus.CanReceive,
      );
    // The trial before is asked as well: a final reward comes due only after the end, when the
    // next trial may already be the current one. Tasks count only while their trial runs.
    this.setCount(
      VQReddotConst.playLevelTrial,
      isTaskDue ||
        VQLevelTrialHelper.isGiftDue ||
        VQLevelTrialHelper.isDue(trialId) ||
        VQLevelTrialHelper.isDue(trialId - 1),
    );
  }
}
