import { UI_PurchaseButton } from "../../../res/ui/VQCommon";
import { type ItemPair, VQRechargeTbl } from "../../tbl";
import { PriceUtils } from "../../utils/PriceUtils";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { Bill } from "./Bill";

/** What the button offers. The numbers are those that the selling screens speak of. */
export enum PurchaseForm {
  Receive = 0,
  Goto = 1,
  /** With the id of a product: its price in money. */
  Price = 2,
  /** With a pair: its price in goods. */
  Cost = 3,
  Purchased = 5,
  Received = 6,
  /** As `Price`. */
  Price2 = 7,
}

const { Receive, Goto, Price, Cost, Purchased, Received, Price2 } = PurchaseForm;
const PAGES = new Map([
  [Goto, "go"],
  [Purchased, "done"],
  [Received, "done"],
] as const);

/** Every `purchaseButton()` of a package is one. A price in goods follows the stock. */
export class VQPurchaseButton extends UI_PurchaseButton.Base {
  form = Receive;
  private readonly bill = new Bill(this, () => this.showStock());

  get title2(): string {
    return this.m_title2.text;
  }
  set title2(text: string) {
    this.m_title2.set({ text, visible: text !== "" });
  }

  setType(form: typeof Cost, cost: Readonly<ItemPair> | undefined): void;
  setType(form: PurchaseForm, rechargeId?: number | null): void;
  setType(form: PurchaseForm, value?: Readonly<ItemPair> | number | null): void {
    this.form = form;
    this.m_form.selectedPage = PAGES.get(form as never) ?? "open";
    this.m_stamp.title = form === Received ? "已领取" : "已购买";
    this.bill.set(form === Cost && Array.isArray(value) ? [value as ItemPair] : null);
    const cost = this.bill.pairs.at(0);
    this.m_icon.set({ visible: Boolean(cost), icon: cost ? ItemMgr.getItemIcon(cost[0]) : "" });
    this.m_title.text = cost ? StringUtils.convertNum(cost[1]) : wordsOf(form, Number(value ?? 0));
  }

  setRedVisible(visible: boolean): void {
    this.m_red.visible = visible;
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.bill.stageChanged();
  }

  private showStock(): void {
    this.m_stock.selectedPage = this.bill.isCovered(false) ? "enough" : "lacking";
  }
}

function wordsOf(form: PurchaseForm, rechargeId: number): string {
  if (form === Goto) return "前往";
  if (form !== Price && form !== Price2) return form === Cost ? "免费" : "领取";
  const product = VQRechargeTbl.getCfg(rechargeId);
  return product ? PriceUtils.getPrice(product.price) : "";
}

UI_PurchaseButton.bind(VQPurchaseButton);
