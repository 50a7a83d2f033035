/*
 * Draws a shelf of treasures split into levels, where the chosen tab decides which cards are
 * listed. Showing the page derives the tiers, the level and the steps from the activity, and the
 * rest is drawn from those fields. `VQRareTreasureMgr` remembers which levels have newly opened;
 * the page shows that as dots and clears it for the level in view. Changes of that memory redraw
 * the page, while new items redraw just the tabs and cards, since they can alter what is
 * affordable but not what is open.
 */
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type TreasureCard, UI_VQRareTreasureLevelView } from "../../../res/ui/VQOffers";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { showWay } from "../kit/showWay";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { VQRareTreasureNewReddotData } from "./reminders";
import { levelOf, type Tier, tiersOf, VQRareTreasureMgr } from "./VQRareTreasureMgr";

type LevelTab = UI_VQRareTreasureLevelView["m_tabList"]["cells"][number];

/** All levels are in view. */
const TABS_WIDTH = 884;

/** The treasure shelf: the further one explores, the more of its boards open. */
export class VQRareTreasureLevelView extends ActivityPage<UI_VQRareTreasureLevelView> {
  static override ui = UI_VQRareTreasureLevelView;

  private _dataArr: Tier[] = [];
  private _level = 0;
  private _totalCount = 0;
  private selected = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_tabList.onClickItem(this, (_, index) => this._onTabChanged(index));
  }

  override onEnable(): void {
    super.onEnable();
    E.ins
      .on(EventName.INVENTORY_ADD_GS2C, this, this._onInv)
      .on(EventName.VQ_RARE_TREASURE_LEVEL_CHANGED, this, () => this._node && this.redraw());
  }

  protected show(): void {
    this._dataArr = tiersOf(this._node);
    this._level = levelOf(this._dataArr);
    this._totalCount = this._activityData.allCount;
    this._refreshProgress();
    this._refreshContent();
    // It may have opened before his eyes.
    if (this.isOpen) this._clearNew(this.selected);
  }

  private _refreshContent(): void {
    const { m_tabList, m_list } = this.ui;
    m_tabList.setData(this._dataArr, (tier, tab, index) => this._renderTabItem(tier, tab, index));
    // Set after the data, so that the choice applies to the tabs just filled in.
    m_tabList.selectedIndex = this.selected;
    const offers = this._dataArr.at(this.selected)?.arr ?? [];
    m_list.setData(offers, (offer, cell) => this._renderItem(offer, cell));
  }

  private _refreshProgress(): void {
    const { m_level, m_progress } = this.ui;
    const levels = this._dataArr.length;
    m_level.text = `宝藏等级  ${this._level}/${levels}`;
    // The level is a count and the index starts at 0, so `at` gives the next tier: at level 2 it
    // reads the third. With all levels open there is none, and `need` is undefined.
    const need = this._dataArr.at(this._level)?.need;
    showWay(m_progress, Math.min(this._totalCount, need ?? 0), need);
  }

  private _renderTabItem({ unlock }: Tier, tab: LevelTab, index: number): void {
    // Four levels get 221 each, so the tabs fill the width whatever their number.
    tab.width = TABS_WIDTH / this._dataArr.length;
    tab.title = `${index + 1}级`;
    tab.m_c1.selectedPage = unlock ? "open" : "locked";
    // The first treasure has its own mark on its card. The tab needs to point to it just while
    // another tab hides that card.
    const callsBehind = index === 0 && this.selected !== 0 && this.isFirstDue;
    tab.m_red.visible = VQRareTreasureMgr.ins.isNew(this._node.id, index + 1) || callsBehind;
  }

  private _renderItem(offer: PageEntry, cell: TreasureCard): void {
    const { row, data } = offer;
    const [key, count] = row.bonus?.[0] ?? [0, 0];
    const isSold = data.count > 0;
    const isOpen = this.isOpen;
    cell.m_title.text = ItemMgr.getItemName(key);
    cell.m_item.setData(key, count);
    cell.m_c1.selectedIndex = Number(isSold);
    cell.m_c2.selectedIndex = Number(DC.chkItemCostEnough(row.cost, false));
    cell.m_c3.selectedIndex = Number(!isOpen);
    cell.m_btn.setType(PurchaseForm.Cost, row.cost?.[0]);
    // Reads the affordable state set above, so it has to follow it. Sold, locked and too dear all
    // gray the button, and `_onClickItem` still answers a tap.
    cell.m_btn.grayed = isSold || !isOpen || cell.m_c2.selectedIndex === 0;
    cell.m_btn.m_red.improves = offer === this.first && this.isFirstDue;
    cell.m_btn.setClick(() => this._onClickItem(offer));
  }

  private _onClickItem({ row, data }: PageEntry): void {
    if (!this.isOpen) return FloatEffect.upItems("未解锁");
    // A sold treasure is turned away before `take`, so it does not use up the lock. The lock goes
    // by `cfgId`, the same id that the request names.
    if (data.count > 0 || !this._msgLock.take(data.cfgId)) return;
    if (DC.chkItemCostEnough(row.cost)) VQActivityNet.ins.ActivityMSG(this._node.id, data.cfgId);
  }

  private _onTabChanged(index: number): void {
    this.selected = index;
    this._refreshContent();
    this._clearNew(index);
  }

  /**
   * Tabs count from 0, levels from 1.
   */
  private _clearNew(index: number): void {
    VQRareTreasureMgr.ins.clearNew(this._node.id, index + 1);
  }

  /** More of what the treasures cost may have made one affordable. */
  private _onInv({ itemArr }: InventoryAddGS2C): void {
    const prices = this._dataArr.flatMap(({ arr }) =>
      arr.map(({ row }) => Number(row.cost?.[0]?.[0])),
    );
    if (itemArr.some(({ id, num }) => num > 0 && prices.includes(id))) this._refreshContent();
  }

  private get first(): PageEntry | undefined {
    return this._dataArr.at(0)?.arr.at(0);
  }

  /** It lights the ways to this page, so it is marked here, too. */
  private get isFirstDue(): boolean {
    return VQRareTreasureNewReddotData.isFirstDue(this._node);
  }

  /**
   * Speaks of the selected tier, not the shelf as a whole; a tier that does not exist counts as
   * locked.
   */
  private get isOpen(): boolean {
    return this._dataArr.at(this.selected)?.unlock ?? false;
  }
}
