import { clamp, holdToRepeat } from "../../../../engine";
import { UI_VQRedeemShopBuyView } from "../../../res/ui/VQRedeemShop";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { payableTimes } from "../VQShop/payableTimes";
import { stockText } from "../VQTips/thingTexts";

/** What is done with the goods, and the button that does it. */
const BUTTONS = { 买: "购买", 换: "兑换", 添: "添柴" };

export interface BuyDialogData {
  /** The most that may be bought now. It may grow while the dialog is open: a new day counts anew. */
  readonly max: number;
  price: ItemPair;
  /** What one costs besides. */
  others?: readonly ItemPair[];
  reward: ItemPair;
  /** 买, unless told. */
  verb?: keyof typeof BUTTONS;
  onBuy(count: number): unknown;
}

/** Asks how many of one good to buy. */
export class VQRedeemShopBuyView extends FUIBase<UI_VQRedeemShopBuyView> {
  static override ui = UI_VQRedeemShopBuyView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  selectNum = 1;
  private good!: BuyDialogData;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_ok.onClick(this, this.onOkClick);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    holdToRepeat(ui.m_btn_sub, this, () => this.onAddOrSubClick(-1));
    holdToRepeat(ui.m_btn_add, this, () => this.onAddOrSubClick(1));
    ui.m_btn_min.onClick(this, () => this.onMaxMinClick(0));
    ui.m_btn_max.onClick(this, () => this.onMaxMinClick(1));
  }

  override onEnable(data: BuyDialogData): void {
    this.good = data;
    this.selectNum = 1;
    const { ui } = this;
    const { reward, verb = "买" } = data;
    ui.m_ribbon.title = `${verb}几份`;
    ui.m_btn_ok.title = BUTTONS[verb];
    ui.m_name.text = ItemMgr.getItemName(reward[0]);
    this.refreshEdit();
  }

  protected override redraw(): void {
    this.onAddOrSubClick(0);
  }

  private get cost(): ItemPair[] {
    const { price, others = [] } = this.good;
    return [price, ...others];
  }

  private get canBuyTimes(): number {
    return payableTimes(this.cost, this.good.max);
  }

  private onAddOrSubClick(step: number): void {
    this.selectNum = clamp(this.selectNum + step, 1, Math.max(1, this.canBuyTimes));
    this.refreshEdit();
  }

  private onMaxMinClick(end: 0 | 1): void {
    this.selectNum = end === 0 ? 1 : Math.max(1, this.canBuyTimes);
    this.refreshEdit();
  }

  private refreshEdit(): void {
    const { ui, selectNum } = this;
    const { max, price, others = [], reward, verb = "买" } = this.good;
    const need = price[1] * selectNum;
    const have = DC.getItemCostNum(price[0]);
    ui.m_limit.text = `还能${verb}${max}份`;
    const stock = stockText(reward[0]);
    ui.m_stock.set({ text: stock, visible: stock !== "" });
    ui.m_num.text = `${selectNum}`;
    ui.m_cost.m_icon.url = ItemMgr.getItemIcon(price[0]);
    ui.m_cost.m_have.text = StringUtils.convertNum(have);
    ui.m_cost.m_need.text = `/${need}`;
    ui.m_cost.m_state.selectedIndex = have >= need ? 0 : 1;
    ui.m_cost.visible = others.length === 0;
    ui.m_costs.visible = others.length > 0;
    ui.m_costs.show(this.cost, selectNum);
    ui.m_item.setData(reward[0], reward[1] * selectNum);
  }

  private onOkClick(): void {
    const { selectNum } = this;
    const cost = this.cost.map(([key, price]): ItemPair => [key, price * selectNum]);
    if (selectNum < 1 || !DC.chkItemCostEnough(cost)) return;
    this.good.onBuy(selectNum);
    this.onClosePanel();
  }
}
