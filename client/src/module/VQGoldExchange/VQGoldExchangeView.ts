import { clamp, holdToRepeat } from "../../../../engine";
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
  protected override readonly follows = [EventName.VQ_ROLE_GRADE_CHANGED];

  private convertArr: [from: ItemPair, to: ItemPair] = [
    ["", 0],
    ["", 0],
  ];
  private numArr: [price: number, count: number] = [0, 1];
  private limit = 0;
  private _cur = 1;
  private onConfirm: Args[2] = () => {};

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_ok.onClick(this, this.confirm);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    holdToRepeat(ui.m_btn_sub, this, () => this.choose(this._cur - 1));
    holdToRepeat(ui.m_btn_add, this, () => this.choose(this._cur + 1));
    ui.m_btn_min.onClick(this, () => this.choose(1));
    ui.m_btn_max.onClick(this, () => this.choose(this.most));
  }

  override onEnable(args?: Args): void {
    this.offer(args ?? coinSale());
    this._cur = Math.max(1, this.numArr[1]);
    this._refresh();
  }

  protected override redraw(): void {
    if (this.data === undefined) this.offer(coinSale());
    this.choose(this._cur);
  }

  private offer([[from, to, limit], , onConfirm, unit]: Args): void {
    this.convertArr = [from, to];
    this.numArr = unit;
    this.limit = limit;
    this.onConfirm = onConfirm;
  }

  private get most(): number {
    const [[key]] = this.convertArr;
    const payable = Math.floor(DC.getItemCostNum(key) / Math.max(1, this.numArr[0]));
    return Math.max(1, Math.min(this.limit, payable));
  }

  private choose(count: number): void {
    this._cur = clamp(count, 1, this.most);
    this._refresh();
  }

  private _refresh(): void {
    const { ui, _cur: count } = this;
    const [[from], [to, total]] = this.convertArr;
    const [price, counted] = this.numArr;
    ui.m_count.setVars({ num: count });
    ui.m_num.text = String(count);
    ui.m_from.setData(from, count * price);
    ui.m_to.setData(to, (count * total) / Math.max(1, counted));
    ui.m_left.text = this.limit > 0 ? `还能换${this.limit}次` : "今天换完了";
  }

  private confirm(): void {
    const [[key], [good]] = this.convertArr;
    if (this.limit <= 0) return FloatEffect.upItems("今日购买次数已用完");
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
