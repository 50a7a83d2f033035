/*
 * Adds buying the whole shelf to the page of the day. What can still be bought is worked out by
 * `left` each time, for the greyed button as well as for the purchase, so the two follow one rule.
 */
import { eShopType } from "../../../message/enums";
import { UI_VQDailyShopView } from "../../../res/ui/VQShop";
import { isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { FloatEffect } from "../floatText/FloatEffect";
import { mergePairs } from "../item/rules";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { DailyShopPage } from "./DailyShopPage";
import { buyShelf } from "./purchase";
import { offerOf } from "./rules";

/** The shelf with a button that clears it. */
export class VQDailyShopView extends DailyShopPage<UI_VQDailyShopView> {
  static override ui = UI_VQDailyShopView;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_all.onClick(this, this.clickBuyAll);
  }

  override refreshDailyItemArr(): void {
    super.refreshDailyItemArr();
    // Only after the base has replaced `goods`, which `left` reads.
    this.ui.m_btn_all.grayed = this.left().length === 0;
  }

  clickBuyAll(): void {
    if (this.isGoing) return;
    // The answer to the question comes later, so copies are handed on instead of the shelf's own
    // entries.
    const goods = this.left().map(({ info }) => info.copyOne());
    const offers = goods.flatMap(({ cfgId }) => offerOf(eShopType.daily, cfgId) ?? []);
    if (offers.length === 0) return FloatEffect.upItems("架子已经空了");
    // All costs go into one bill before the check: he may afford each piece alone and still not
    // the lot.
    const cost = mergePairs(offers.flatMap((offer) => offer.cost));
    if (!DC.chkItemCostEnough(cost)) return;
    askToConfirm(`是否花费${ItemMgr.getDesc(cost)}买下架上的${offers.length}件？`, () =>
      buyShelf(this, goods),
    );
  }

  /** Without what he has just taken. */
  private left() {
    return this.goods.filter(({ info }) => info.count === 0 && !isAsking(info));
  }
}
