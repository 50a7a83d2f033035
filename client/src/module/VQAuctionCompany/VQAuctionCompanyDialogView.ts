import { UI_VQAuctionCompanyDialogView } from "../../../res/ui/VQAuctionCompany";
import { FUIBase } from "../../manager/FGUI";
import { VQAuctionCompanySettingTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";

type Args = [mode: number, guid: string, price: number, act: (price: number) => unknown];

/** The last question before goods go up or come down. */
export class VQAuctionCompanyDialogView extends FUIBase<UI_VQAuctionCompanyDialogView> {
  static override ui = UI_VQAuctionCompanyDialogView;

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
  }

  override onEnable([mode, , price, act]: Args): void {
    const { ui } = this;
    ui.m_mode.selectedIndex = mode;
    ui.m_question.text = mode === 0 ? "就按这个价起拍？" : "真要把它拿下来？";
    ui.m_icon.url = ItemMgr.getItemIcon(VQAuctionCompanySettingTbl.auction_currency ?? "");
    ui.m_value.text = String(price);
    ui.m_btn_ok.setClick(() => {
      act(price);
      this.close();
    });
  }
}
