/*
 * Decides when gathered rewards, meals, caves and the fast spend call the player. The classes ask
 * the controllers for the current state at each refresh and store nothing themselves. One
 * threshold of an hour is shared by the bun's time and both cave rewards, so changing it moves
 * three dots. Time, bag and currency events are among the triggers because the answers depend on
 * them.
 */
import { FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { HOUR } from "../../VQHangeUp/rules";
import { MealState } from "../../VQHangeUp/VQHangUpBunFixedTimeData";
import { VQHangUpCtr } from "../../VQHangeUp/VQHangUpCtr";
import { ALL_CAVES } from "../../VQHangUpCave/rules";
import { CAMP, VQHangUpCaveCtr } from "../../VQHangUpCave/VQHangUpCaveCtr";
import { CaveLineState } from "../../VQHangUpCave/VQHangUpCaveItemData";
import { isOverLimit } from "../../VQMain/boom/rules";
import { VQFastBommCtr } from "../../VQMain/boom/VQFastBommCtr";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

/** What has gathered calls only after this time, or its dot would never go out. */
const WORTH_A_VISIT = HOUR;

/**
 * There is no gate on the class. The function check applies to the meals alone, so gathered time
 * and secret shares are counted even while FreePower is closed.
 */
export class VQHangUpBunRedData extends VQReddotData {
  protected override readonly triggers = [EventName.VQ_HANGUP_TIME_CHANGED];

  override realRefresh(): void {
    const { bunData, secretPlaceData: secrets } = VQHangUpCtr.ins;
    const hasMeal =
      VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FreePower) &&
      bunData.timeDataArr.some((meal) => meal.getState() === MealState.Ready);
    // Either cause is enough, and exactly one hour already counts.
    this.setCount(VQReddotConst.hangUpBun, hasMeal || bunData.getCurTime() >= WORTH_A_VISIT);
    // At the camp, and on the button beside the wanted bosses.
    const hasShare = secrets.places.some(({ type }) => secrets.isReward(type));
    this.setCount(VQReddotConst.hangUpSecret, hasShare);
    this.setCount(VQReddotConst.hangUpSjBoss, hasShare);
  }
}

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
    // The comparison relies on the order of CaveLineState: a state placed after CanLevelUp would
    // call as well. One such line is enough.
    const calls = ctr.data.getArrCave().some((line) => line.getState() >= CaveLineState.CanLevelUp);
    this.setCount(VQReddotConst.campsiteCaveUp, calls);
    this.setCount(
      VQReddotConst.campsiteCaveAward,
      ctr.canIdleRewardTaken(ALL_CAVES, WORTH_A_VISIT),
    );
    this.setCount(VQReddotConst.campsiteExpAward, ctr.canIdleRewardTaken(CAMP, WORTH_A_VISIT));
  }
}

export class VQFastCostRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.FastCost;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW,
    EventName.CURRENCY_NUM_CHANGED,
  ];

  /** Another spend can be made today. */
  override realRefresh(): void {
    const { spend } = VQFastBommCtr.ins;
    // The 1 stands for the spend about to be made, so the test is whether one more still fits the
    // day's limit. The cost is looked at only if it does, and both must hold.
    const canSpend =
      !isOverLimit(spend.setting, spend.dayCount, 1) &&
      DC.chkItemCostEnough([spend.getCost()], false);
    this.setCount(VQReddotConst.mainFastCost, canSpend);
  }
}
