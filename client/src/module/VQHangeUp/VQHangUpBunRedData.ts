import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQHangUpCtr } from "./VQHangUpCtr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQHangUpBunRedData extends VQReddotData {
  protected override readonly triggers = [EventName.VQ_HANGUP_TIME_CHANGED];

  override realRefresh(): void {
    const { bunData, secretPlaceData: secrets } = VQHangUpCtr.ins;
    // Until its entrance stands there, the camp would call to nothing: the way leads through the purse.
    const hasEntrance = VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FreePower);
    this.setCount(VQReddotConst.hangUpBun, hasEntrance && bunData.calls);
    this.setCount(VQReddotConst.hangUpBunPurse, !hasEntrance && bunData.calls);
    // At the camp, and on the button beside the wanted bosses.
    const hasShare = secrets.places.some(({ type }) => secrets.isReward(type));
    this.setCount(VQReddotConst.hangUpSecret, hasShare);
    this.setCount(VQReddotConst.hangUpSjBoss, hasShare);
  }
}
