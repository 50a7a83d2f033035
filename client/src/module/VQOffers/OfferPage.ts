import type { UIComponent } from "../../../../engine";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import type { OfferCard } from "../../../res/ui/VQOffers";
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import type { VQActivity2Tbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { cutWords } from "../kit/cutWords";
import { PurchaseForm, type VQPurchaseButton } from "../kit/VQPurchaseButton";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { remainTime } from "../VQActivity/page/remainTime";
import { firstDayOf, isFree, isSoldOut, productOf } from "../VQActivity/rules";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { daysToWait, offerKey, VQXinFuTeHuiNewProxy } from "../VQActivity/VQXinFuTeHuiNewProxy";

export interface Offer extends PageEntry {
  /** A pack for money that has been bought as often as it may be. */
  soldOut: boolean;
  /** The player has not seen it before this visit. */
  isNew: boolean;
}

/** Of an offer's cell. */
export enum Sale {
  Open,
  Over,
  Locked,
}

const { VQXinFuTeHui } = CustomIndexEm;
const { VQXinFuTeHuiNewUnlock2 } = CustomKey;

/** What the stalls of a new server share: offers for money and for goods, and the mark of the new ones. */
export abstract class OfferPage<UI extends UIComponent> extends ActivityPage<UI> {
  protected override remainText = remainTime.gift;
  /** The rows that are marked as new for as long as the page lives. */
  protected readonly _unlockArr: number[] = [];
  /** The rows of the activity in `orderOf`, as they stood when it opened. */
  private order: readonly number[] = [];
  private orderOf: VQActivityNode | undefined;

  override onEnable(): void {
    this.orderOf = undefined;
    super.onEnable();
  }

  /**
   * What was sold out as the page opened comes last. What has been bought since keeps its place: the
   * next goods would move up under the thumb.
   */
  protected offers(): Offer[] {
    const offers = this.entriesOf().map((entry) => ({
      ...entry,
      soldOut: productOf(entry.row) > 0 && isSoldOut(entry.row, entry.data),
      isNew: false,
    }));
    this._showNewUnlock(offers);
    for (const offer of offers) offer.isNew = this._unlockArr.includes(offer.row.id);
    if (this.orderOf !== this._node) {
      const isOver = ({ row, data }: Offer) => Number(isSoldOut(row, data));
      this.order = offers.toSorted((a, b) => isOver(a) - isOver(b)).map(({ row }) => row.id);
      this.orderOf = this._node;
    }
    return offers.sort((a, b) => this.order.indexOf(a.row.id) - this.order.indexOf(b.row.id));
  }

  /** Marks what the player has not seen yet, and notes that he has seen it now. */
  protected _showNewUnlock(offers: Offer[]): void {
    const seen = DC.getCustomData<string[]>(VQXinFuTeHui, VQXinFuTeHuiNewUnlock2) ?? [];
    const fresh = offers.filter(
      ({ row }) => this.counts(row) && !seen.includes(offerKey(row.cost)),
    );
    if (fresh.length === 0) return;
    this._unlockArr.push(...fresh.map(({ row }) => row.id));
    const keys = new Set([...seen, ...fresh.map(({ row }) => offerKey(row.cost))]);
    DC.setCustomData(VQXinFuTeHui, VQXinFuTeHuiNewUnlock2, [...keys]);
    VQXinFuTeHuiNewProxy.checkNew();
  }

  /** Whether a row can be new: not while it is locked. */
  protected counts(row: VQActivity2Tbl): boolean {
    return daysToWait(row, this._node) <= 0;
  }

  protected _onClickPurchase({ row, data, aId, soldOut }: Offer): void {
    if (soldOut) return;
    if (daysToWait(row, this._node) > 0) return FloatEffect.upItems(`第${firstDayOf(row)}天开卖`);
    const product = productOf(row);
    if (!this._msgLock.take(row.id)) return;
    if (!product && isSoldOut(row, data)) return FloatEffect.upItems("购买次数已达上限");
    if (!product && !DC.chkItemCostEnough(row.cost)) return;
    if (product) RechargeMgr.ApplyGameOrderIdMSG(product);
    else if (row.cost?.length) VQActivityNet.ins.ActivityMSG(aId, data.cfgId);
  }

  protected _renderItem(offer: Offer, cell: OfferCard): void {
    const { row, data, isNew } = offer;
    const isOver = isSoldOut(row, data);
    const isEarly = daysToWait(row, this._node) > 0;
    cell.m_c1.selectedIndex = isOver ? Sale.Over : isEarly ? Sale.Locked : Sale.Open;
    cell.m_title.text = row.title;
    showGoods(cell, row, isOver);
    cell.m_limit.text = isEarly ? `第${firstDayOf(row)}天开卖` : limitWords(offer);
    cell.m_new.visible = isNew && !isOver;
    showDiscount(cell, row);
    showPrice(cell.m_btn, offer);
    cell.m_btn.grayed = isEarly && !isOver;
    cell.m_btn.setClick(() => this._onClickPurchase(offer));
  }
}

export const limitWords = ({ row, data }: PageEntry): string =>
  row.value2 ? `限购 ${Math.min(data.count, row.value2)}/${row.value2}` : "";

/** What a card sells. Three stand side by side where they are smaller. */
export function showGoods(
  { m_rewards }: Pick<OfferCard, "m_rewards">,
  { bonus }: VQActivity2Tbl,
  claimed: boolean,
): void {
  const side = (bonus?.length ?? 0) > 2 ? 80 : 116;
  m_rewards.show(bonus, { claimed, each: (cell) => (cell.side = side) });
}

/** Nothing for a price that was never higher. */
export function showDiscount({ m_discount }: Pick<OfferCard, "m_discount">, row: VQActivity2Tbl) {
  const [price, full] = [row.discost ?? 0, row.originalcost ?? 0];
  m_discount.visible = price > 0 && price < full;
  if (m_discount.visible) m_discount.title = cutWords(price, full);
}

export function showPrice(button: VQPurchaseButton, { row, data }: PageEntry): void {
  if (isSoldOut(row, data))
    button.setType(isFree(row) ? PurchaseForm.Received : PurchaseForm.Purchased);
  else if (productOf(row)) button.setType(PurchaseForm.Price, productOf(row));
  else if (row.cost?.length) button.setType(PurchaseForm.Cost, row.cost[0]);
  else button.setType(PurchaseForm.Receive);
}
