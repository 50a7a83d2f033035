/*
 * Shows the goods of the day and sells them piece by piece or lays the shelf out anew.
 * `refreshDailyItemArr` joins the player's entries with their table rows into `goods`, and the
 * list then draws from that array through `renderItem`. It runs when the page opens and whenever
 * the followed event comes, so `goods` is replaced as a whole and never patched. Subclasses build
 * on the same array and on `isGoing`, which bars buying while a new shelf is being asked for.
 */
import { eCmdType } from "../../../message/commands";
import { eShopType } from "../../../message/enums";
import type { ShopOneInfo } from "../../../message/game/ShopMsg";
import type { GoodsCard, UI_VQDailyShopNewView } from "../../../res/ui/VQShop";
import { ask, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQShopDailyRefreshTbl, VQShopDailyTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { buyPiece, spend } from "./purchase";
import { nextDay } from "./resets";
import { offerOf } from "./rules";
import { VQShopItem } from "./VQShopItem";

export interface DailyGoods {
  info: ShopOneInfo;
  config: VQShopDailyTbl;
}

/** The day's shelf, which can be laid out anew for a price that rises. */
export abstract class DailyShopPage<UI extends UI_VQDailyShopNewView> extends FUIBase<UI> {
  protected override readonly follows = [EventName.VQ_DAILY_SHOP_REFRESH];
  protected goods: DailyGoods[] = [];
  /** One for each card, which outlives what the card shows. */
  private readonly items = new Map<GoodsCard, VQShopItem>();

  override onAwake(): void {
    this.ui.m_btn_refresh.onClick(this, this.clickRefresh);
    this.ui.m_list.itemRenderer = (index, cell) => this.renderItem(index, cell);
  }

  override onEnable(): void {
    this.refreshDailyItemArr();
  }

  protected override redraw(): void {
    this.refreshDailyItemArr();
  }

  refreshDailyItemArr(): void {
    const { dailyArr, drc } = DC.selfVo.shopData;
    const rows = VQShopDailyRefreshTbl.getCfgs();
    // An entry whose row is not in the table is dropped, so the list has no cell for it.
    this.goods = dailyArr.flatMap((info) => {
      const config = VQShopDailyTbl.getCfg(info.cfgId);
      return config ? { info, config } : [];
    });
    const { ui } = this;
    ui.m_list.setData(this.goods);
    ui.m_times.setVars({ count: Math.max(0, rows.length - drc) });
    // `drc` is the index of the next price. With three rows, 1 shows the second row's price; at 3
    // there is no such row, and the last price stays on the greyed button.
    ui.m_btn_refresh.show((rows.at(drc) ?? rows.at(-1))?.cost[0]);
    ui.m_btn_refresh.grayed = drc >= rows.length;
    ui.m_time.until(nextDay());
  }

  clickRefresh(): void {
    const { drc } = DC.selfVo.shopData;
    const rows = VQShopDailyRefreshTbl.getCfgs();
    // The greyed button still takes clicks, so the end is checked here too. It must come before
    // `rows[drc]`, which would be undefined by then.
    if (drc >= rows.length) return FloatEffect.upItems("今日刷新次数已用完");
    if (DC.chkItemCostEnough(rows[drc].cost))
      ask(this, eCmdType.dailyShopRefresh, { value: [drc], rests: true });
  }

  renderItem(index: number, cell: GoodsCard): void {
    const entry = this.goods[index];
    if (!entry) return;
    // Cells are used again for other goods, so the item is looked up by cell and made only the
    // first time; its data is set on every drawing.
    let item = this.items.get(cell);
    if (!item) this.items.set(cell, (item = new VQShopItem(cell)));
    cell.m_btn_buy.silent = true;
    item.setData(entry.info, entry.config);
    // Each piece is sold once: a count of 0 leaves 1, a count of 1 leaves none.
    item.onBuy({ left: 1 - entry.info.count }, () => this._onClickPurchase(entry));
  }

  /** All that is on the shelf has gone once it is laid out anew, or bought as a whole. */
  protected get isGoing(): boolean {
    return isAsking(this);
  }

  _onClickPurchase({ config, info }: DailyGoods): void {
    if (this.isGoing) return;
    const offer = offerOf(eShopType.daily, config.id);
    if (offer) spend(offer.cost, offer.goods, () => buyPiece(info));
  }
}
