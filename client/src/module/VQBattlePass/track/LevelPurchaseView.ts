import { clamp, holdToRepeat } from "../../../../../engine";
import type { levelPurchase } from "../../../../res/ui/VQPassTrack";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import type { ItemPair } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { mergePairs } from "../../item/rules";
import { PurchaseForm } from "../../kit/VQPurchaseButton";

type PurchaseUI = ReturnType<ReturnType<typeof levelPurchase>["create"]>;

/** With all that it can list the window stands in the middle. */
const TOP = 580;

/** Levels of a pass for their price each. */
export abstract class LevelPurchaseView extends FUIBase<PurchaseUI> {
  /** What he has claimed just before may be answered only now. */
  protected override readonly follows = [
    EventName.ON_ORDER_END,
    EventName.VQ_SEASON_NET_DATA_CHANGED,
    EventName.ACTIVITY_DATA_CHANGE,
  ];

  /** The level that the points have reached, and how many are left to buy. */
  protected _curLevel = 0;
  protected _max = 0;
  /** The price of one level. */
  protected _cost: Readonly<ItemPair> = ["GOLD", 0];
  protected _cur = 1;
  protected _buyCount = 0;

  /** Sets the four figures above. */
  protected abstract countLevels(): void;
  /** What the next levels give, on the tracks that the player has. */
  protected abstract rewardsOf(from: number, to: number): readonly ItemPair[];
  protected abstract send(levels: number): void;

  override onAwake(): void {
    const { ui } = this;
    // It grows with the list: the buttons that choose stay under the finger.
    ui.m_window.set({ centerY: undefined, top: TOP });
    ui.m_btn_buy.onClick(this, this._onClickPurchase);
    ui.m_slider.onChanged(this, () => this.choose(ui.m_slider.value));
    holdToRepeat(ui.m_btn_less, this, () => this.choose(this._cur - 1));
    holdToRepeat(ui.m_btn_more, this, () => this.choose(this._cur + 1));
  }

  override onEnable(): void {
    this._cur = 1;
    this.redraw();
  }

  protected override redraw(): void {
    this.countLevels();
    this._setSlider();
    this.choose(this._cur);
  }

  _setSlider(): void {
    const { m_slider } = this.ui;
    m_slider.wholeNumbers = true;
    m_slider.set({ min: Math.min(1, this._max), max: Math.max(1, this._max) });
  }

  _onClickPurchase(): void {
    if (!this.canBuy) return;
    if (this._cur === 0) return FloatEffect.upItems("已经满级，不用再买");
    const [key, price] = this._cost;
    if (!DC.chkItemCostEnough([[key, this._buyCount * price]], true, false)) return;
    this.send(this._buyCount);
    this.close();
  }

  protected get canBuy(): boolean {
    return true;
  }

  private choose(count: number): void {
    const { ui, _curLevel: now } = this;
    this._cur = this._buyCount = clamp(Math.round(count), Math.min(1, this._max), this._max);
    const [key, price] = this._cost;
    ui.m_slider.value = this._cur;
    ui.m_btn_less.grayed = this._cur <= 1;
    ui.m_btn_more.grayed = this._cur === this._max;
    ui.m_level.setVars({ now, next: now + this._cur });
    ui.m_count.setVars({ count: this._cur });
    ui.m_list.show(mergePairs(this.rewardsOf(now, now + this._cur)));
    ui.m_btn_buy.setType(PurchaseForm.Cost, [key, this._buyCount * price]);
    ui.m_btn_buy.grayed = this._cur === 0;
  }
}
