/*
 * Lets the player choose how many of a good to buy and hands that number to whoever opened the
 * dialog. onEnable keeps the opener's data and starts at one; each change of the amount rewrites
 * the texts and costs, and a change of stock also sets the upper end of the amount anew. The
 * dialog buys nothing itself: OK checks the whole cost, calls onBuy and closes.
 */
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

/**
 * The dialog keeps this object and reads max at every redraw instead of copying it, so an opener
 * whose limit can move may give a getter.
 */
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

  private good!: BuyDialogData;

  get selectNum(): number {
    return this.ui.m_amount.value;
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_ok.onClick(this, this.onOkClick);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    ui.m_amount.onChanged(this, this.refreshEdit);
    ui.m_btn_min.onClick(this, () => {
      ui.m_amount.value = ui.m_amount.min;
      this.refreshEdit();
    });
  }

  override onEnable(data: BuyDialogData): void {
    this.good = data;
    const { ui } = this;
    ui.m_amount.value = 1;
    const { reward, verb = "买" } = data;
    ui.m_ribbon.title = `${verb}几份`;
    ui.m_btn_ok.title = BUTTONS[verb];
    ui.m_name.text = ItemMgr.getItemName(reward[0]);
    this.redraw();
  }

  protected override redraw(): void {
    // The amount ends at what payableTimes allows for the full cost, while the text about the
    // limit shows max itself. It is set before the texts are written, because they are reckoned
    // from the amount.
    this.ui.m_amount.max = payableTimes(this.cost, this.good.max);
    this.refreshEdit();
  }

  private get cost(): ItemPair[] {
    const { price, others = [] } = this.good;
    return [price, ...others];
  }

  private refreshEdit(): void {
    const { ui, selectNum } = this;
    const { max, price, others = [], reward, verb = "买" } = this.good;
    // Four pieces at 30 need 120, so a purse of 100 shows "/120" and turns the state to 1. This
    // covers the main price alone; where there are other costs, the list in m_costs takes its
    // place.
    const need = price[1] * selectNum;
    const have = DC.getItemCostNum(price[0]);
    ui.m_limit.text = `还能${verb}${max}份`;
    const stock = stockText(reward[0]);
    ui.m_stock.set({ text: stock, visible: stock !== "" });
    ui.m_cost.m_icon.url = ItemMgr.getItemIcon(price[0]);
    ui.m_cost.m_have.text = StringUtils.convertNum(have);
    ui.m_cost.m_need.text = `/${StringUtils.convertNum(need)}`;
    ui.m_cost.m_state.selectedIndex = have >= need ? 0 : 1;
    ui.m_cost.visible = others.length === 0;
    ui.m_costs.visible = others.length > 0;
    ui.m_costs.show(this.cost, selectNum);
    ui.m_item.setData(reward[0], reward[1] * selectNum);
  }

  private onOkClick(): void {
    const { selectNum } = this;
    const cost = this.cost.map(([key, price]): ItemPair => [key, price * selectNum]);
    // Checked again at the click, over all costs times the amount. If it fails nothing is bought
    // and the dialog stays open.
    if (selectNum < 1 || !DC.chkItemCostEnough(cost)) return;
    this.good.onBuy(selectNum);
    this.onClosePanel();
  }
}
