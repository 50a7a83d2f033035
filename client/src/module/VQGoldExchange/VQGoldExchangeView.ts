/*
 * Drives a dialog in which the player chooses how many units of one item to turn into another.
 * onEnable takes the caller's offer or builds the coin sale, and offer() spreads it over the
 * private fields that the other methods read. Changes of the amount field lead to _refresh, which
 * redraws cost, yield and remaining allowance. confirm passes the chosen count to the offer's
 * callback and closes the panel.
 */
import { onDark } from "../../../res/ui/VQCommon";
import { UI_VQGoldExchangeView } from "../../../res/ui/VQRedeemShop";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { ItemKey, ItemPair } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { coinsFor, COINS } from "./rules";

type Args = [
  convert: [from: ItemPair, to: ItemPair, limit: number],
  kind: number,
  onConfirm: (good: ItemKey, count: number) => unknown,
  unit: [price: number, count: number],
];

/** Turns one thing into another before it is spent. Opened without arguments it sells coins for jade. */
export class VQGoldExchangeView extends FUIBase<UI_VQGoldExchangeView> {
  static override ui = UI_VQGoldExchangeView;
  protected override readonly follows = [EventName.VQ_ROLE_GRADE_CHANGED, EventName.STOCK_CHANGED];

  private convertArr: [from: ItemPair, to: ItemPair] = [
    ["", 0],
    ["", 0],
  ];
  /**
   * The price is paid per unit. The count is preselected on opening and is also the number of
   * units that the target total covers, so a total of 50 with a count of 5 yields 10 per unit.
   */
  private numArr: [price: number, count: number] = [0, 1];
  private limit = 0;
  /** The limit is what is left of the day's, not that of a single purchase. */
  private isByDay = false;
  private onConfirm: Args[2] = () => {};

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_ok.onClick(this, this.confirm);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    ui.m_amount.onChanged(this, this._refresh);
  }

  override onEnable(args?: Args): void {
    this.offer(args ?? coinSale());
    const [, wanted] = this.numArr;
    // `most` is never below the wanted count, so the preselected amount fits under this maximum.
    this.ui.m_amount.max = this.most;
    this.ui.m_amount.value = wanted;
    this._refresh();
  }

  protected override redraw(): void {
    // The coin sale depends on the role's grade and today's purchases, so it is built anew; an
    // offer passed in by a caller stays as it was.
    if (this.data === undefined) this.offer(coinSale());
    this.ui.m_amount.max = this.most;
    this._refresh();
  }

  private offer([[from, to, limit], kind, onConfirm, unit]: Args): void {
    this.convertArr = [from, to];
    this.numArr = unit;
    this.limit = limit;
    this.isByDay = kind === COINS.kind;
    this.onConfirm = onConfirm;
  }

  private get _cur(): number {
    return this.ui.m_amount.value;
  }

  /** Who cannot pay for what he has come for sees what it costs. */
  private get most(): number {
    const [[key]] = this.convertArr;
    const [price, wanted] = this.numArr;
    // With a price of 20, 130 in hand and a limit of 10, this gives 6. Math.max keeps a price of 0
    // from dividing by zero.
    const payable = Math.floor(DC.getItemCostNum(key) / Math.max(1, price));
    return Math.max(1, wanted, Math.min(this.limit, payable));
  }

  private _refresh(): void {
    const { ui, _cur: count } = this;
    const [[from], [to, total]] = this.convertArr;
    const [price, counted] = this.numArr;
    ui.m_count.setVars({ num: count });
    ui.m_from.setData(from, count * price);
    const cost = ui.m_from.m_count;
    if (!DC.chkItemCostEnough([[from, count * price]], false))
      cost.text = `[color=${onDark.lacking}]${cost.text}[/color]`;
    ui.m_to.setData(to, (count * total) / Math.max(1, counted));
    const left = this.limit > 0 ? `还能换${this.limit}次` : "今天换完了";
    ui.m_left.text = this.isByDay ? left : `一次最多换${this.limit}份`;
    ui.m_btn_ok.grayed = this.limit <= 0;
  }

  private confirm(): void {
    const [[key], [good]] = this.convertArr;
    if (this.limit <= 0) return FloatEffect.upItems("今日购买次数已用完");
    // A failed check returns with the panel still open, so the amount can be lowered.
    if (!DC.chkItemCostEnough([[key, this.numArr[0] * this._cur]])) return;
    this.onConfirm(good, this._cur);
    this.onClosePanel();
  }
}

function coinSale(): Args {
  const { shipGrade, shopData } = DC.selfVo;
  return [
    [["GOLD", COINS.jade], ["MONEY", coinsFor(shipGrade)], COINS.aDay - shopData.mpCount],
    COINS.kind,
    (_, count) => DC.shopBuyItem(count),
    [COINS.jade, 1],
  ];
}
