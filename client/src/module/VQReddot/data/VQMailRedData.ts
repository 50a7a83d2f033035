import { enumStatus, FunctionOpenType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { VQReddotConst } from "../VQReddotConst";
import { VQReddotData } from "../VQReddotData";

/** A mail calls until it is read, one with an attachment until that is claimed. */
export class VQMailRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Mail;
  protected override readonly triggers = [EventName.REFRESH_MAIL_RED];

  override realRefresh(): void {
    const calling = DC.selfVo.mailData.mailArr.filter(({ isRead, isGetBonus }) =>
      isGetBonus === enumStatus.def0 ? !isRead : isGetBonus === enumStatus.kelingqu,
    );
    this.setCount(VQReddotConst.mail, calling.length);
  }
}
