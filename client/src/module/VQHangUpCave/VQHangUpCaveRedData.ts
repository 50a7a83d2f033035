/*
 * Turns the state of the cave and the camp into three red dots: a line that calls for action, cave
 * finds worth collecting, and camp experience worth collecting.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { ALL_CAVES, isGrown } from "./rules";
import { CAMP, VQHangUpCaveCtr } from "./VQHangUpCaveCtr";
import { CaveLineState } from "./VQHangUpCaveItemData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { WORTH_A_VISIT } from "../VQHangeUp/rules";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQHangUpCaveRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.HangUpExp;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED,
    EventName.VQ_HANGUP_CAVE_DATA_CHANGE,
    EventName.UPDATE_BAG,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.FUNCTION_OPEN,
  ];

  override realRefresh(): void {
    const ctr = VQHangUpCaveCtr.ins;
    // Inactive ranks above CanLevelUp, so a line waiting to be started counts too.
    const calls = ctr.data.getArrCave().some((line) => line.getState() >= CaveLineState.CanLevelUp);
    this.setCount(VQReddotConst.campsiteCaveUp, calls);
    // Asks with a threshold that the view's collect button leaves out, so dot and button can
    // differ.
    this.setCount(
      VQReddotConst.campsiteCaveAward,
      ctr.canIdleRewardTaken(ALL_CAVES, WORTH_A_VISIT),
    );
    // Experience is of no use to a player with no further grade.
    this.setCount(
      VQReddotConst.campsiteExpAward,
      !isGrown(DC.selfVo) && ctr.canIdleRewardTaken(CAMP, WORTH_A_VISIT),
    );
  }
}
