/*
 * Lights the check-in dot while today is unclaimed or a free make-up is waiting. Both answers come
 * from VQCheckinMgr, whose change event is the one trigger listed here.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQCheckinMgr } from "./VQCheckinMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQCheckinRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.DailyCheckIn;
  protected override readonly triggers = [EventName.VQ_CHECKIN_DATA_CHANGED];

  override realRefresh(): void {
    const { isDue, isMakeUpFree } = VQCheckinMgr.ins;
    this.setCount(VQReddotConst.checkIn, isDue || isMakeUpFree);
  }
}
