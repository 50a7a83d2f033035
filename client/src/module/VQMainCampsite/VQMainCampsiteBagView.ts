/*
 * Lists the owned items and, on the second tab, only those of type tp_12. A tab switch, a new
 * count on that tab's red dot and redraw all lead to refreshBag, which rebuilds `entries` and
 * hands it to the list. The list then has onItemRender fill each cell by its index in that same
 * array, and a tap goes on to _onClickItem, which chooses by type what opens.
 */
import { enumItemType } from "../../../message/enums";
import { UI_VQMainCampsiteBagView } from "../../../res/ui/VQMainCampsiteBag";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQItemTbl } from "../../tbl";
import type { VQItem } from "../item/VQItem";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { bagItems, type ItemEntry } from "../VQBag/bagItems";
import { openOwned } from "../VQBag/openOwned";
import { VQPartnerRedData } from "../VQPartner/VQPartnerRedData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { isNearItsEnd } from "./timedBoxes";

const { tp_4, tp_9, tp_11, tp_12, tp_17, tp_28 } = enumItemType;
const TIMED_TAB = 1;

/** The camp's chests: all items, and on the second tab the timed boxes. */
export class VQMainCampsiteBagView extends FUIBase<UI_VQMainCampsiteBagView> {
  static override ui = UI_VQMainCampsiteBagView;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  readonly _specialTypeArr: readonly number[] = [tp_11, tp_4, tp_17, tp_9, tp_28];
  private entries: ItemEntry[] = [];

  /**
   * A higher `sort` comes first. On a tie two timed boxes go by their end, so 100 stands before
   * 200, and other pairs by the lower id. It is handed over unbound, so it must not use `this`.
   */
  _sort(a: ItemEntry, b: ItemEntry): number {
    const areTimed = a.cfg.type === tp_12 && b.cfg.type === tp_12;
    return b.cfg.sort - a.cfg.sort || (areTimed ? a.et - b.et : a.cfg.id - b.cfg.id);
  }

  refreshBag(): void {
    const { m_c1, m_list, m_empty } = this.ui;
    // `entries` must be replaced before setData, because the renderer reads it by index.
    this.entries = bagItems()
      .filter(({ cfg }) => m_c1.selectedIndex !== TIMED_TAB || cfg.type === tp_12)
      .sort(this._sort);
    m_list.setData(this.entries);
    m_empty.visible = this.entries.length === 0;
  }

  onItemRender(index: number, cell: VQItem): void {
    const { cfg, num, et } = this.entries[index];
    cell.showTips = !this._specialTypeArr.includes(cfg.type);
    cell.setData(cfg.id, num, { isSelf: true, et });
    // The handler keeps the row itself, not the index, which may mean another item after a
    // refresh.
    cell.setClick(() => this._onClickItem(cfg, cell, cfg.id));
    const isOnTimedTab = this.ui.m_c1.selectedIndex === TIMED_TAB;
    if (cfg.type === tp_12) cell.setRed(isOnTimedTab && isNearItsEnd(et));
    else VQPartnerRedData.markItem(cell, cfg.id);
  }

  _onClickItem({ type }: VQItemTbl, _cell: VQItem, id: number): void {
    // tp_11 and tp_4 are in _specialTypeArr too, so they must be tested before it; tp_17, tp_9 and
    // tp_28 are left for openComposeItem.
    if (type === tp_11) this.openSelect(id);
    else if (type === tp_4) this.openSelectHorcrux(id);
    else if (this._specialTypeArr.includes(type)) this.openComposeItem(id);
  }

  /** The tips of an owned box hold its choice. */
  openSelect(id: number): void {
    FGUITipsManager.ins.showVQTips(id, { isSelf: true });
  }

  openSelectHorcrux(id: number): void {
    this.openSelect(id);
  }

  openComposeItem(id: number): void {
    const row = VQItemTbl.getCfg(id);
    if (row) openOwned(row);
  }

  protected override redraw(): void {
    this.refreshBag();
  }

  override onAwake(): void {
    const { m_list, m_c1, m_tab1 } = this.ui;
    m_list.itemRenderer = (index, cell) => this.onItemRender(index, cell);
    m_c1.onChanged(this, this.refreshBag);
    VQReddotManager.ins.bindReddot(m_tab1.m_red, VQReddotConst.campsiteBagDiscount);
    // A box has come into its last hour, and nothing else has changed.
    m_tab1.m_red.numChangeCallback = () => this.refreshBag();
  }

  /** It opens on the first tab, whichever is asked for. */
  override onEnable(_tab?: number | readonly number[]): void {
    this.ui.m_c1.selectedIndex = 0;
    this.refreshBag();
  }
}
