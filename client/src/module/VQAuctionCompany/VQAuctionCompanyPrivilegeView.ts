/*
 * Sets out what the month card adds to the slots at both houses and takes off the fee, with either
 * the time left or a button to get the card. It draws at once from what is known and asks for the
 * records, whose arrival draws it again because the fee row depends on the month's income.
 */
import { TradeRecordAction } from "../../../message/enums";
import { UI_VQAuctionCompanyPrivilegeView } from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAuctionCompanySettingTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { feeRow } from "./rules";

/** What the month card adds at both houses. */
export class VQAuctionCompanyPrivilegeView extends FUIBase<UI_VQAuctionCompanyPrivilegeView> {
  static override ui = UI_VQAuctionCompanyPrivilegeView;

  protected override readonly follows = [
    EventName.ON_ORDER_END,
    EventName.VQ_AC_UPDATE_HISTORY_ALL,
  ];

  override onAwake(): void {
    this.ui.m_btn_activate.onClick(this, () => {
      this.close();
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_MONTH_CARD_MAIN_VIEW, [true]);
    });
  }

  override onEnable(): void {
    this.inquire();
    this.redraw();
  }

  /** The month's income comes with the records. */
  protected override inquire(): void {
    DataCenter.reqACHistory(TradeRecordAction.List);
  }

  protected override redraw(): void {
    const { ui } = this;
    const { mcET } = DC.selfVo.vipData;
    const isRunning = mcET > ServerTime.serverTime;
    const more = VQAuctionCompanySettingTbl.moon_launch ?? 0;
    const fee = feeRow(DataCenter.acData.gNum);
    // Without a card the extra is written beside the count, so 5 slots and 3 more read "5 +3";
    // with one, the count stands alone.
    const withCard = (count: number) => (isRunning ? `${count}` : `${count} +${more}`);
    ui.m_slots.m_value.text = withCard(DataCenter.acLaunchCount);
    ui.m_stalls.m_value.text = withCard(DataCenter.exLaunchCount);
    if (fee) ui.m_fee.m_value.text = `${fee.fee_price / 100}%，有月卡${fee.discount_price / 100}%`;
    ui.m_time.visible = isRunning;
    ui.m_btn_activate.visible = !isRunning;
    // When the countdown ends the view draws itself again. The card counts as over from mcET on,
    // so the button then takes the place of the time.
    if (isRunning) ui.m_time.until(mcET, { onEnd: () => this.redraw() });
  }
}
