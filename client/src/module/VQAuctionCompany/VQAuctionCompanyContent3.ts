/*
 * Lists the lots in acMyFollowACArr and draws them again when a followed event comes. A tap hands
 * the lot's type, config id and guid to openBid; the config id is the first part of the goods
 * pair, turned into a number.
 */
import { UI_VQAuctionCompanyContent3 } from "../../../res/ui/VQAuctionCompany";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { pairOf } from "./rules";
import { showLot } from "./lotRow";
import { openBid } from "./openLot";

/** The lots on which the player has bid or set a price of his own. */
export class VQAuctionCompanyContent3 extends FUIBase<UI_VQAuctionCompanyContent3> {
  static override ui = UI_VQAuctionCompanyContent3;

  protected override readonly follows = [EventName.VQ_AC_UPDATE, EventName.UI_DESTROYED];

  override onEnable(): void {
    this.redraw();
  }

  protected override redraw(): void {
    const lots = DataCenter.acMyFollowACArr;
    this.ui.m_empty.visible = lots.length === 0;
    this.ui.m_list.setData(lots, (lot, cell) =>
      showLot(cell, lot, "竞价", () => openBid(lot.ac_type, Number(pairOf(lot.ag)[0]), lot.guid)),
    );
  }
}
