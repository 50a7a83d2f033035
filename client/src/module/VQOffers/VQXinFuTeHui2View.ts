/*
 * Sells offers that each ask for a minimum `shipGrade`, read from the `value` of the row. `counts`
 * is the single test of that minimum: the cells take their locked look from it, and the purchase
 * asks it again at the tap, before the order goes out through `RechargeMgr`.
 */
import { type LevelOffer, UI_VQXinFuTeHui2View } from "../../../res/ui/VQOffers";
import { DC } from "../../manager/DataCenter";
import { RechargeMgr } from "../../manager/RechargeMgr";
import type { VQActivity2Tbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { productOf } from "../VQActivity/rules";
import { limitWords, type Offer, OfferPage, Sale, showDiscount, showPrice } from "./OfferPage";

/** Furniture for those who have the level to carry it. */
export class VQXinFuTeHui2View extends OfferPage<UI_VQXinFuTeHui2View> {
  static override ui = UI_VQXinFuTeHui2View;

  protected show(): void {
    this.ui.m_list.setData(this.offers(), (offer, cell) => this.renderLevelOffer(offer, cell));
  }

  /**
   * A row without `value` asks for 0 and equality passes, so a row of 30 counts from grade 30 on.
   */
  protected override counts({ value }: VQActivity2Tbl): boolean {
    return (value ?? 0) <= DC.selfVo.shipGrade;
  }

  protected override _onClickPurchase({ row, soldOut }: Offer): void {
    if (soldOut) return;
    if (!this.counts(row)) return FloatEffect.upItems(levelWords(row));
    // The lock comes after both refusals, so a tap on a sold out or locked offer never takes it.
    if (!this._msgLock.take(row.id)) return;
    RechargeMgr.ApplyGameOrderIdMSG(productOf(row));
  }

  private renderLevelOffer(offer: Offer, cell: LevelOffer): void {
    const { row, soldOut, isNew } = offer;
    const isLocked = !this.counts(row);
    // Sold out goes before locked, and the grey of the button below follows the same order.
    cell.m_c1.selectedIndex = soldOut ? Sale.Over : isLocked ? Sale.Locked : Sale.Open;
    cell.m_title.text = row.title;
    cell.m_level.text = levelWords(row);
    cell.m_limit.text = limitWords(offer);
    cell.m_rewards.show(row.bonus, { claimed: soldOut });
    cell.m_new.visible = isNew && !soldOut;
    showDiscount(cell, row);
    showPrice(cell.m_btn, offer);
    cell.m_btn.grayed = isLocked && !soldOut;
    cell.m_btn.setClick(() => this._onClickPurchase(offer));
  }
}

const levelWords = ({ value }: VQActivity2Tbl): string => `${value ?? 0}级可买`;
