/*
 * Lets the player post a buy order: he sets a price and a number of groups, sees the total, and
 * confirms if he can pay it. The market comes with the arguments and is replaced whenever
 * VQ_EX_ONEDATA_UPDATE brings news of the same item. New data moves the numbers on display and the
 * bounds of the price, but not what the player has entered.
 */
import { ExchangeSide } from "../../../message/enums";
import type { ExchangeOneData, ExchangePriceSummary } from "../../../message/vq/exchangeData";
import { UI_VQExchangeCompanyPurchase } from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQExchangeCompanySettingTbl as Settings, type VQExchangeCompanyTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { whyNoPurchase } from "./rules";
import { GroupField, PriceField } from "./steppers";
import { StringUtils } from "../../utils/StringUtils";

type Args = [row: VQExchangeCompanyTbl, market: ExchangeOneData, prices?: ExchangePriceSummary];

/** Asks for groups of an item at a price. The money is held until somebody sells. */
export class VQExchangeCompanyPurchase extends FUIBase<UI_VQExchangeCompanyPurchase> {
  static override ui = UI_VQExchangeCompanyPurchase;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  private cfg!: VQExchangeCompanyTbl;
  private market!: ExchangeOneData;
  /** What the bounds of the price are taken from. */
  private reference = 1;
  private price!: PriceField;
  private count!: GroupField;

  /**
   * The callbacks read cfg and reference when they are called, so the fields can be built here
   * although both are set in onEnable.
   */
  override onAwake(): void {
    const { ui } = this;
    this.price = new PriceField(ui.m_price, this, {
      step: (price, steps) => Settings.getPrice(price, steps),
      least: () => this.cfg.getLimit(this.reference),
      most: () => this.cfg.getMax(this.reference),
      onChanged: () => this.showTotal(),
    });
    this.count = new GroupField(ui.m_count, this, {
      // The limit comes from the settings, not from what is on sale: an order may ask for more
      // than is offered.
      most: () => Settings.purchase_number ?? 1,
      pieces: (groups) => this.cfg.getNum(groups),
      onChanged: () => this.showTotal(),
    });
    this.price.showCurrency(Settings.auction_currency);
    offer(
      this,
      ui.m_btn_ok,
      () => whyNoPurchase(this.cfg.id, DataCenter.exMyPurchaseACArr),
      this.confirm,
    );
  }

  override onEnable([row, market, prices]: Args): void {
    const { ui } = this;
    // The order matters: setMarket reads cfg for the fallback price and redraws, and the price
    // field then starts from the reference that setMarket has found.
    this.cfg = row;
    this.setMarket(market, prices);
    ui.m_item.setData(row.id, row.first_number);
    ui.m_name.text = ItemMgr.getItemName(row.id);
    this.price.set(this.reference);
    this.count.set(1);
    // The item's window, from which this one is opened, asks again and again.
    E.ins.on(EventName.VQ_EX_ONEDATA_UPDATE, this, (item, news, summary) => {
      if (item === this.cfg.id && news) this.setMarket(news, summary);
    });
  }

  /** Price and count are the player's. */
  protected override redraw(): void {
    const { ui, cfg, market } = this;
    ui.m_onSale.setVars({ count: cfg.getNum(DataCenter.getExOneSellCountByData(market)) });
    ui.m_owned.setVars({ count: StringUtils.convertNum(DC.getItemCostNum(cfg.id)) });
  }

  /**
   * Does not touch the price field, so a price being typed outlives new data.
   */
  private setMarket(market: ExchangeOneData, prices?: ExchangePriceSummary): void {
    this.market = market;
    this.reference = prices?.acerage ?? this.cfg.first_price;
    this.redraw();
  }

  private get total(): number {
    return this.price.value * this.count.value;
  }

  private showTotal(): void {
    this.ui.m_total.m_value.text = `${this.total}玉币`;
  }

  private confirm(): void {
    const { cfg, price, count } = this;
    // The whole sum has to be there at once: 3 groups at 12 need 36.
    if (!DC.chkItemCostEnough([[Settings.auction_currency ?? "", this.total]])) return;
    DataCenter.reqEXSellaskone(ExchangeSide.Ask, cfg.id, price.value, count.value);
    this.close();
  }
}
