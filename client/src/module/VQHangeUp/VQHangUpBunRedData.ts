import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { MealState } from "./VQHangUpBunFixedTimeData";
import { VQHangUpCtr } from "./VQHangUpCtr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { WORTH_A_VISIT } from "./rules";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQHangUpBunRedData extends VQReddotData {
  protected override readonly triggers = [EventName.VQ_HANGUP_TIME_CHANGED];

  override realRefresh(): void {
    const { bunData, secretPlaceData: secrets } = VQHangUpCtr.ins;
    const hasMeal =
      VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FreePower) &&
      bunData.timeDataArr.some((meal) => meal.getState() === MealState.Ready);
    this.setCount(VQReddotConst.hangUpBun, hasMeal || bunData.getCurTime() >= WORTH_A_VISIT);
    // At the camp, and on the button beside the wanted bosses.
    const hasShare = secrets.places.some(({ type }) => secrets.isReward(type));
    this.setCount(VQReddotConst.hangUpSecret, hasShare);
    this.setCount(VQReddotConst.hangUpSjBoss, hasShare);
  }
}
