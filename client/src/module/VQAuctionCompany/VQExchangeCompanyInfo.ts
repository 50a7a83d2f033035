/*
 * Shows the market of one item in three modes: buying from the offers, selling from the bag, or
 * looking after an order of the player's own. onEnable stores the arguments and asks for the
 * market through onRefresh; the answer reaches onMarket, which stores it sorted and brings fields
 * and lists up to date. Until then exOneData is undefined, and buying, selling, withdrawing and
 * asking do nothing. The steppers call back into showTotal and showSale, so totals follow both the
 * player's input and new market data.
 */
import { clock, timer } from "../../../../engine";
import { ExchangeSide } from "../../../message/enums";
import {
  ExchangeOneData,
  type ExchangeOneSellBuyData,
  type ExchangePriceSummary,
  planPurchase,
} from "../../../message/vq/exchangeData";
import { UI_VQExchangeCompanyInfo } from "../../../res/ui/VQAuctionCompany";
import { DataCenter, DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQExchangeCompanySettingTbl as Settings, type VQExchangeCompanyTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { LOOK_MS, MarketMode } from "./openMarket";
import { whyNoSlot } from "./rules";
import { GroupField, PriceField } from "./steppers";
import { StringUtils } from "../../utils/StringUtils";

const THROTTLE_MS = 1000;

type Args = [mode: MarketMode, row: VQExchangeCompanyTbl, own?: ExchangeOneSellBuyData];

/** The market of one item. */
export class VQExchangeCompanyInfo extends FUIBase<UI_VQExchangeCompanyInfo> {
  static override ui = UI_VQExchangeCompanyInfo;

  private mode = MarketMode.Buy;
  private cfg: VQExchangeCompanyTbl | undefined;
  /**
   * The order as it was when the window opened. It serves for its guid; showOwn reads the current
   * numbers from DataCenter.
   */
  private exSellBuyData: ExchangeOneSellBuyData | undefined;
  private exOneData: ExchangeOneData | undefined;
  private exOnePriceHistory: ExchangePriceSummary | undefined;
  /**
   * When the last request for the market went out; onRefresh keeps requests a second apart.
   */
  private lastTime = -Infinity;
  /** A second tap before the answer would buy twice. */
  private readonly lock = Object.assign(new MsgLock(), { delay: THROTTLE_MS });
  private buyCount!: GroupField;
  private sellCount!: GroupField;
  private sellPrice!: PriceField;

  override onAwake(): void {
    const { ui } = this;
    // The fields count in groups; this turns groups into pieces, and gives 0 while no item is set.
    const pieces = (groups: number) => this.cfg?.getNum(groups) ?? 0;
    this.buyCount = new GroupField(ui.m_buyCount, this, {
      most: () => DataCenter.getExOneSellCountByData(this.exOneData),
      pieces,
      onChanged: () => this.showTotal(),
    });
    this.sellCount = new GroupField(ui.m_sellCount, this, {
      // Whole groups only: 25 pieces at 10 a group allow 2.
      most: () => Math.floor(this.owned / (this.cfg?.first_number ?? 1)),
      pieces,
      onChanged: () => this.showSale(),
    });
    this.sellPrice = new PriceField(ui.m_sellPrice, this, {
      step: (price, steps) => Settings.getPrice(price, steps),
      // The bounds are functions because the reference price changes when the market's answer
      // brings a new summary.
      least: () => this.cfg?.getLimit(this.reference) ?? 1,
      most: () => this.cfg?.getMax(this.reference) ?? 1,
      onChanged: () => this.showSale(),
    });
    this.sellPrice.showCurrency(Settings.auction_currency);
    ui.m_sub.onChanged(this, this.showPrices);
    ui.m_btn_ask.onClick(this, this.openPurchase);
    offer(this, ui.m_btn_sell, this.whyNoSale, this.sell);
    ui.m_btn_withdraw.onClick(this, this.withdraw);
  }

  override onEnable([mode, row, own]: Args): void {
    // This has to come before anything is drawn or requested, since the methods below read these
    // fields.
    Object.assign(this, { mode, cfg: row, exSellBuyData: own });
    // Forgets the market of the item shown before, so that onMarket treats the next answer as the
    // first.
    this.exOneData = this.exOnePriceHistory = undefined;
    const { ui } = this;
    ui.m_mode.selectedIndex = mode;
    ui.m_item.setData(row.id, row.first_number);
    ui.m_name.text = ItemMgr.getItemName(row.id);
    E.ins.on(EventName.VQ_EX_ONEDATA_UPDATE, this, this.onMarket);
    E.ins.on(EventName.VQ_EX_ONE_HANDLER_UPDATE, this, this.onRefresh);
    E.ins.on(EventName.CHANGEITEM_COUNT, this, ({ id }) => {
      if (id === this.cfg?.id) this.onRefresh();
    });
    // A function of its own: `onRefresh` arms itself, which would end the loop.
    timer.loop(LOOK_MS, this, () => this.onRefresh());
    this.onRefresh();
    this.showMarket();
    if (mode === MarketMode.Own) {
      timer.loop(1000, this, this.showOwn);
      this.showOwn(); // closes if it has been sold meanwhile
    } else if (mode === MarketMode.Buy) this.buyCount.set(1);
    else {
      // The history is not there yet, so this is first_price; onMarket sets the price again with
      // the first answer.
      this.sellPrice.set(this.reference);
      this.sellCount.set(1);
    }
  }

  protected override redraw(): void {
    this.showMarket();
    this.onRefresh();
  }

  /**
   * Asks for the market at most once a second. A call that comes too early is put off, not
   * dropped: if the last request went out at 5000, a call at 5400 waits 600 more. The last change
   * is thus always followed by a look at the market.
   */
  onRefresh(): void {
    if (!this.cfg) return;
    const wait = this.lastTime + THROTTLE_MS - clock.now;
    if (wait > 0) return void timer.once(wait, this, this.onRefresh);
    this.lastTime = clock.now;
    DataCenter.reqEXOneData(2, this.cfg.id);
  }

  private get owned(): number {
    return this.cfg ? DC.getItemCostNum(this.cfg.id) : 0;
  }

  /** What the bounds of a price are taken from. */
  private get reference(): number {
    // The price summary comes first, then the configured first price, and 1 if there is no item.
    return this.exOnePriceHistory?.acerage ?? this.cfg?.first_price ?? 1;
  }

  private onMarket(item: number, market?: ExchangeOneData, prices?: ExchangePriceSummary): void {
    // Other windows may have asked about other goods, and their answers raise the same event.
    if (item !== this.cfg?.id || !market) return;
    // Has to be read before exOneData is set below.
    const isFirst = !this.exOneData;
    // The cheapest offer is bought first, the best asker served first.
    this.exOneData = Object.assign(new ExchangeOneData(), market, {
      sellPriceList: market.sellPriceList.toSorted((a, b) => a.price - b.price),
      askPriceList: market.askPriceList.toSorted((a, b) => b.price - a.price),
    });
    this.exOnePriceHistory = prices;
    // Later answers put the current count back in, because the number on sale, which bounds it,
    // may have changed.
    if (this.mode === MarketMode.Buy) this.buyCount.set(isFirst ? 1 : this.buyCount.value);
    if (this.mode === MarketMode.Sell) {
      // Later answers leave the price alone, as the player may have changed it by then.
      if (isFirst) this.sellPrice.set(this.reference);
      this.sellCount.set(this.sellCount.value); // he may have more by now, or less
    }
    this.showMarket();
  }

  private showMarket(): void {
    const onSale = DataCenter.getExOneSellCountByData(this.exOneData);
    this.ui.m_onSale.setVars({ count: this.exOneData ? (this.cfg?.getNum(onSale) ?? 0) : "…" });
    this.ui.m_owned.setVars({ count: StringUtils.convertNum(this.owned) });
    this.showPrices();
  }

  /** Offers, askers, or what has been paid of late. */
  private showPrices(): void {
    const { ui, exOneData: market } = this;
    const offers = (list: ExchangeOneSellBuyData[] = []) =>
      list.map(({ num, price }): [string, number] => [`${num}组`, price]);
    // The order matches the sub-tabs: index 0 offers, 1 askers, 2 past prices with the newest
    // first. The times are multiplied by 1000 for the formatter.
    const lines = [
      offers(market?.sellPriceList),
      offers(market?.askPriceList),
      (market?.priceHistoryList ?? [])
        .toSorted((a, b) => b.t - a.t)
        .map(({ t, price }): [string, number] => [DateUtil.getYTD_hms(t * 1000), price]),
    ][ui.m_sub.selectedIndex];
    const icon = ItemMgr.getItemIcon(Settings.auction_currency ?? "");
    // The empty notice waits for an answer, because before it the list is empty for want of data.
    ui.m_empty.visible = market !== undefined && lines.length === 0;
    ui.m_list.setData(lines, ([words, price], cell) => {
      cell.m_left.text = words;
      cell.m_icon.url = icon;
      cell.m_right.text = String(price);
    });
  }

  /**
   * Worked out anew at each reading, so that showTotal and buy both go by the current count and
   * offers. onMarket has put the cheapest offers first. A reference of 12.4 is passed on as 13.
   */
  private get plan() {
    return planPurchase(
      this.exOneData?.sellPriceList ?? [],
      this.buyCount.value,
      Math.ceil(this.reference),
    );
  }

  private showTotal(): void {
    const { ui } = this;
    const { total, average } = this.plan;
    ui.m_average.m_value.text = `${average}玉币`;
    ui.m_total.m_value.text = `${total}玉币`;
    offer(this, ui.m_btn_buy, this.whyNoBuying, this.buy);
  }

  /**
   * An unknown market gives no reason against buying, as it would be wrong to say that nobody
   * sells; buy itself then returns without a word.
   */
  private whyNoBuying(): string | undefined {
    const { exOneData: market } = this;
    const isSold = !market || DataCenter.getExOneSellCountByData(market) > 0;
    return isSold ? undefined : "现在没人卖，可以贴张求购";
  }

  private buy(): void {
    const { cfg, exOneData } = this;
    const { countsByPrice, total } = this.plan;
    if (!cfg || !exOneData) return;
    // The lock is tested first, so a second tap does not reach the check of the money.
    if (this.lock.isLock || !DC.chkItemCostEnough([[Settings.auction_currency ?? "", total]]))
      return;
    this.lock.addLock();
    DataCenter.reqEXBuyOne(cfg.id, countsByPrice);
    // Looks again after a second, as the purchase has changed the offers.
    timer.once(THROTTLE_MS, this, this.onRefresh);
  }

  private showSale(): void {
    const total = this.sellCount.value * this.sellPrice.value;
    this.ui.m_sellHint.text = `卖光得${total}玉币`;
  }

  private whyNoSale(): string | undefined {
    return whyNoSlot(DataCenter.exMyShowACArr.length, DataCenter.exLaunchCount);
  }

  private sell(): void {
    const { cfg, exOneData } = this;
    // Both values are taken before the window closes.
    const [groups, price] = [this.sellCount.value, this.sellPrice.value];
    if (!cfg || !exOneData || groups <= 0 || price <= 0) return;
    // The stock may have shrunk since the count was set. At 10 a group, 3 groups need 30 pieces.
    if (this.owned < cfg.getNum(groups)) return FloatEffect.upItems("上架失败,物品数量不足");
    this.close();
    // The answer tells whether it stands: `VQAuctionCompanyCtrl` says so.
    DataCenter.reqEXSellaskone(ExchangeSide.Sell, cfg.id, price, groups);
  }

  /**
   * Runs once a second to count down. It closes the window when the order is no longer among the
   * player's own or its time is up. The total is for what is left: 3 groups of 5 unsold at a price
   * of 12 show 36.
   */
  private showOwn(): void {
    const { ui, cfg } = this;
    const order = DataCenter.getEx(DataCenter.exMyShowACArr, this.exSellBuyData?.guid ?? "");
    if (!order || order.eT <= ServerTime.serverTime) return this.close();
    ui.m_time.stop(`还有${DateUtil.timeCountDown1(order.eT - ServerTime.serverTime)}`);
    ui.m_ownPrice.m_value.text = String(order.price);
    ui.m_ownTotal.m_value.text = String(order.price * order.num);
    ui.m_ownNum.setVars({ value: order.num });
    ui.m_ownAll.setVars({ value: order.allNum });
    ui.m_ownEach.setVars({ value: cfg?.first_number ?? 1 });
  }

  private withdraw(): void {
    const { cfg, exOneData, exSellBuyData: order } = this;
    if (!cfg || !exOneData || !order) return;
    this.close();
    DataCenter.reqEXSellaskend(ExchangeSide.Sell, order.guid);
  }

  /**
   * Hands over the market already loaded, so the new window has its numbers at once. This window
   * stays open beneath it, and its regular requests keep both up to date.
   */
  private openPurchase(): void {
    const { cfg, exOneData, exOnePriceHistory } = this;
    if (!cfg || !exOneData) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExchangeCompanyPurchase, {
      args: [cfg, exOneData, exOnePriceHistory],
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }
}
