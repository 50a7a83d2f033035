/*
 * Asks for a last yes before a launch or a withdrawal and leaves the deed to whoever opened it:
 * the arguments bring a callback, which gets the price back on a yes. For a withdrawal it also
 * remembers the lot, and closes by itself once that lot is gone from the player's own.
 */
import { UI_VQAuctionCompanyDialogView } from "../../../res/ui/VQAuctionCompany";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQAuctionCompanySettingTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { OwnLotMode } from "./openLot";

type Args = [mode: OwnLotMode, guid: string, price: number, act: (price: number) => unknown];

/** The last question before goods go up or come down. */
export class VQAuctionCompanyDialogView extends FUIBase<UI_VQAuctionCompanyDialogView> {
  static override ui = UI_VQAuctionCompanyDialogView;

  protected override readonly follows = [EventName.VQ_AC_UPDATE];

  /** The lot that is to come down. */
  private guid = "";

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
  }

  override onEnable([mode, guid, price, act]: Args): void {
    const { ui } = this;
    // A launch keeps no guid here: its goods are not a lot yet, so redraw would not find them and
    // would close the window.
    this.guid = mode === OwnLotMode.Launch ? "" : guid;
    ui.m_mode.selectedIndex = mode;
    ui.m_question.text = mode === OwnLotMode.Launch ? "就按这个价起拍？" : "真要把它拿下来？";
    ui.m_icon.url = ItemMgr.getItemIcon(VQAuctionCompanySettingTbl.auction_currency ?? "");
    ui.m_value.text = String(price);
    ui.m_btn_ok.setClick(() => {
      act(price);
      this.close();
    });
  }

  /** What has ended comes down by itself. */
  protected override redraw(): void {
    if (this.guid && !DataCenter.getAC(DataCenter.acMyShowACArr, this.guid)) this.close();
  }
}
