/*
 * Shows how one cut stone turned out. Opening it with a CutResult fills in the jade, its worth and
 * the gain or loss against the price. The OK button leaves through onClosePanel, which closes with
 * the scale animation.
 */
import { UI_VQGambleStoneJieGuoConfirmView } from "../../../res/ui/VQGambleStoneAuction";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";

export interface CutResult {
  /** Of the jade, as its picture and name. */
  icon: string;
  name: string;
  worth: number;
  price: number;
  words: string;
}

/** What has come out of a stone. */
export class VQGambleStoneJieGuoConfirmView extends FUIBase<UI_VQGambleStoneJieGuoConfirmView> {
  static override ui = UI_VQGambleStoneJieGuoConfirmView;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable({ icon, name, worth, price, words }: CutResult): void {
    const { ui } = this;
    ui.m_icon.url = icon;
    ui.m_name.text = name;
    ui.m_coin.url = ItemMgr.getItemIcon("GOLD");
    ui.m_worth.text = String(worth);
    // Breaking even counts as a gain, and the smaller number is always subtracted: worth 80 at
    // price 100 gives 亏了20, worth 100 gives 赚了0.
    ui.m_price.text = worth >= price ? `赚了${worth - price}` : `亏了${price - worth}`;
    ui.m_words.text = words;
  }

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}
