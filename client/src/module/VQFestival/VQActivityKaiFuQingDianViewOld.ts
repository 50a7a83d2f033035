/*
 * Gathers up to three activities of one hall on a single page with tabs: day tasks, an exchange
 * and gifts. show() first sorts the hall's nodes into `slots` by their trigger, and the tabs, the
 * lists and the score icon all read from that map afterwards. The tasks are drawn by the base
 * page, the other two lists here. The order of the exchange is fixed at the first drawing after
 * the page opens and kept until it opens again.
 */
import { UI_VQActivityKaiFuQingDianViewOld } from "../../../res/ui/VQFestival";
import { ItemMgr } from "../item/ItemMgr";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { entriesOfNode, type PageEntry } from "../VQActivity/entries";
import { isSoldOut, productOf } from "../VQActivity/rules";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { limitWords, showDiscount, showGoods, showPrice } from "../VQOffers/OfferPage";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { DayTaskPage } from "./DayTaskPage";
import { inRole, Role } from "./dayTasks";

/** Its tabs in their order, by the `trigger` of their activities. */
const SLOTS = ["SevenDay_Party", "Shop_SubLimit", "Recharge_Money2"] as const;
/**
 * Taken apart by position, and `tabs` in show() follows the same order. Whoever reorders SLOTS has
 * to change both.
 */
const [TASKS, EXCHANGE, GIFTS] = SLOTS;
const GIFT_TAB = SLOTS.indexOf(GIFTS);

/** What is left of the celebration: tasks for sparks, and what is given for them. */
export class VQActivityKaiFuQingDianViewOld extends DayTaskPage<UI_VQActivityKaiFuQingDianViewOld> {
  static override ui = UI_VQActivityKaiFuQingDianViewOld;
  /**
   * Indexed by the number of the day: entry 1 reads 一, entry 7 reads 七.
   */
  protected readonly _dayMap = ["", "一", "二", "三", "四", "五", "六", "七"];
  private readonly slots = new Map<string, VQActivityNode>();
  /** The rows of the exchange as they stood when the page opened. */
  private order: readonly number[] = [];

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    const { kaiFuTask, kaiFuGift, kaiFuGiftDaily } = VQReddotConst;
    VQReddotManager.ins.bindReddot(ui.m_tab_task.m_red, kaiFuTask);
    VQReddotManager.ins.bindReddot(ui.m_tab_gift.m_red, kaiFuGift);
    // Turning to the gifts counts as having seen them: the daily dot is set to zero there, whether
    // or not the free pack has been taken.
    ui.m_c1.onChanged(this, () => {
      const isCalling = VQReddotManager.ins.getReddotCount(kaiFuGiftDaily) > 0;
      if (ui.m_c1.selectedIndex === GIFT_TAB && isCalling)
        VQReddotManager.ins.setReddotCount(kaiFuGiftDaily, 0, true);
    });
  }

  override onEnable(): void {
    // Comes before super.onEnable(), since a show() called from there would still sort by the
    // order of the last opening.
    this.order = [];
    super.onEnable();
  }

  protected override show(): void {
    const { ui, slots } = this;
    slots.clear();
    for (const node of this._node.hall?.nodeArr ?? [])
      if (SLOTS.some((trigger) => trigger === node.config.trigger))
        slots.set(node.config.trigger, node);
    const tabs = [ui.m_tab_task, ui.m_tab_exchange, ui.m_tab_gift];
    for (const [index, trigger] of SLOTS.entries()) tabs[index].visible = slots.has(trigger);
    // If the chosen tab has gone, the first visible one takes its place. With none visible
    // findIndex() gives -1, which Math.max() lifts to 0.
    if (!tabs[ui.m_c1.selectedIndex]?.visible)
      ui.m_c1.selectedIndex = Math.max(
        0,
        tabs.findIndex(({ visible }) => visible),
      );
    this.showExchange();
    ui.m_scoreGroup.visible = slots.has(TASKS);
    // The base page draws the tasks, so it is passed over when their activity is not in the hall.
    if (slots.has(TASKS)) super.show();
    this.showGifts();
  }

  /** Sparks are items, and the points of the track. */
  protected override get scoreIcon(): string {
    // The `value` of the task activity is the id of the item whose icon is shown.
    return ItemMgr.getItemIcon(Number(this.slots.get(TASKS)?.config.value));
  }

  protected override get taskNodes(): VQActivityNode[] {
    // A list of one node or of none: `undefined` becomes an empty array, which flat() dissolves.
    return [inRole(this.nodes, Role.Tasks) ?? []].flat();
  }

  /** What is sold out comes last, but for what has been bought since: it keeps its place under the thumb. */
  private showExchange(): void {
    const isOver = ({ row, data }: PageEntry) => Number(isSoldOut(row, data));
    const entries = this.inSlot(EXCHANGE);
    // Goods still to be had come first, then by childId: with 1 sold out, and 2 and 3 not, the
    // order is 2, 3, 1. Later drawings keep it even if 2 sells out meanwhile.
    if (this.order.length === 0)
      this.order = entries
        .toSorted((a, b) => isOver(a) - isOver(b) || a.row.childId - b.row.childId)
        .map(({ row }) => row.id);
    // A row that was not there when the order was fixed gets -1 and so stands in front.
    const placeOf = ({ row }: PageEntry) => this.order.indexOf(row.id);
    this.showEntries(
      this.ui.m_exchangeList,
      entries.toSorted((a, b) => placeOf(a) - placeOf(b)),
    );
  }

  private showGifts(): void {
    this.ui.m_giftList.setData(this.inSlot(GIFTS), (entry, cell) => {
      const isOver = isSoldOut(entry.row, entry.data);
      cell.m_c1.selectedIndex = Number(isOver);
      cell.m_title.text = entry.row.title;
      showGoods(cell, entry.row, isOver);
      cell.m_limit.text = limitWords(entry);
      cell.m_new.visible = false;
      showDiscount(cell, entry.row);
      const { cost } = entry.row;
      // Free is what is not sold out, has no product to pay for and names no cost, or a cost of 0.
      // Such a pack gets the button for receiving and a red dot; the others show their price.
      const isFree = !isOver && !productOf(entry.row) && !Number(cost?.[0]?.[1]);
      if (isFree) cell.m_btn.setType(PurchaseForm.Receive);
      else showPrice(cell.m_btn, entry);
      cell.m_btn.setRedVisible(isFree);
      cell.m_btn.setClick(() => this.buy(entry));
    });
  }

  private inSlot(trigger: string): PageEntry[] {
    const node = this.slots.get(trigger);
    // An activity that is not in the hall gives an empty list, which clears its rows.
    return node ? entriesOfNode(node) : [];
  }
}
