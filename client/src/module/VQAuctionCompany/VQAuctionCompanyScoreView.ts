/*
 * Shows the fee table with the player's own bracket marked. The bracket follows from the month's
 * income, which comes with the trade records, so opening asks for them and their arrival draws the
 * list again.
 */
import { TradeRecordAction } from "../../../message/enums";
import { UI_VQAuctionCompanyScoreView } from "../../../res/ui/VQAuctionCompany";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAuctionCompanyHandFeeTbl } from "../../tbl";
import { feeRow } from "./rules";

/**
 * Fees in the table are hundredths of a percent: 250 reads as 2.5%.
 */
const PERCENT = 100;

/** What the house keeps of a sale, by the month's income. */
export class VQAuctionCompanyScoreView extends FUIBase<UI_VQAuctionCompanyScoreView> {
  static override ui = UI_VQAuctionCompanyScoreView;

  protected override readonly follows = [EventName.VQ_AC_UPDATE_HISTORY_ALL];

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
    const { gNum } = DataCenter.acData;
    const rows = VQAuctionCompanyHandFeeTbl.getAllCfg();
    const own = feeRow(gNum);
    ui.m_income.text = `这个月卖得${gNum}玉币`;
    ui.m_list.setData(rows, (row, cell, index) => {
      const [from, to] = row.interval;
      // The last row has no upper end on show: [0, 100] reads "0-100", but a last row from 100
      // reads "100以上".
      cell.m_range.text = index === rows.length - 1 ? `${from}以上` : `${from}-${to}`;
      cell.m_fee.text = `抽${row.fee_price / PERCENT}%`;
      cell.m_card.text = `月卡${row.discount_price / PERCENT}%`;
      // Rows are compared by identity, so feeRow has to return the table's own object and not a
      // copy.
      cell.m_state.selectedIndex = row === own ? 1 : 0;
    });
  }
}
