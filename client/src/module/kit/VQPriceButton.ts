import { UI_PriceButton } from "../../../res/ui/VQCommon";
import type { ItemPair } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { Bill } from "./Bill";

/** Every `priceButton()` of a package is one. A price that it is shown follows the stock. */
export class VQPriceButton extends UI_PriceButton.Base {
  private readonly bill = new Bill(this, () => this.draw());

  get isEnough(): boolean {
    return this.bill.isCovered(false);
  }

  /** No price, or one of 0, reads "免费". */
  show(price: Readonly<ItemPair> | null | undefined, times = 1): void {
    this.bill.set(price && [price], times);
  }

  /** As `isEnough`, and the player is told what he lacks. */
  check(): boolean {
    return this.bill.isCovered(true);
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.bill.stageChanged();
  }

  private draw(): void {
    const price = this.bill.pairs.at(0);
    const amount = price ? StringUtils.convertNum(price[1]) : "免费";
    this.m_icon.set({ icon: price ? ItemMgr.getItemIcon(price[0]) : "", visible: Boolean(price) });
    this.m_price.text = amount;
    this.m_stock.selectedPage = this.isEnough ? "enough" : "lacking";
  }
}

UI_PriceButton.bind(VQPriceButton);
