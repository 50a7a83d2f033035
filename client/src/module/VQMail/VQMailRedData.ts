import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQMailMgr } from "./VQMailMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** A mail calls until it is read, one with an attachment until that is claimed. */
export class VQMailRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Mail;
  protected override readonly triggers = [EventName.REFRESH_MAIL_RED];

  override realRefresh(): void {
    this.setCount(VQReddotConst.mail, VQMailMgr.ins.mailRedCount);
  }
}
