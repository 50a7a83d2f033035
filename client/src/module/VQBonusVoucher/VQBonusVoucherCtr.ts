/*
 * Ties the two wheels to one tabbed window and opens or closes it when the event asks. The enum's
 * numbers are both the keys of the pages and the page numbers that the event carries.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { PageCtrlBase, PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQTurntable3Ctr } from "../VQTurntable/VQTurntable3Ctr";

export enum VoucherPage {
  Lucky = 0,
  Voucher = 1,
}

export class VQBonusVoucherCtr extends PageCtrlBase {
  override uiInfo = UINameConst.VQBonusVoucherTurntableView;
}

/** The evening fair with its two wheels. */
export class VQBonusVoucherMainCtrl extends PageMainCtrl {
  static get ins(): VQBonusVoucherMainCtrl {
    return single(VQBonusVoucherMainCtrl);
  }

  override uiInfo = UINameConst.VQBonusVoucherMainView;

  /**
   * The event is heard only once this has run. A requested page 2 is lowered to 1, Voucher, and a
   * missing page means Lucky.
   */
  constructor() {
    super();
    this.registerCtrl(VoucherPage.Lucky, VQTurntable3Ctr);
    this.registerCtrl(VoucherPage.Voucher, VQBonusVoucherCtr);
    // The main screen's icon asks for page 2, which is the last.
    E.ins.on(
      EventName.VQ_OPEN_OR_CLOSE_BONUSVOUCHER_MAIN_VIEW,
      this,
      (opens: boolean, page: number = VoucherPage.Lucky) =>
        this.openOrCloseMainView(opens, Math.min(page, VoucherPage.Voucher)),
    );
  }
}
