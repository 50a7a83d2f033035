/*
 * Draws a list of looks with the details and buttons of the chosen one, and turns taps into
 * requests to VQFashionCtr. Nearly everything hangs on selectId: refresh makes sure that it names
 * a row of the list on show, then draws the list, the text and the buttons from it, while
 * refreshSp brings the stage up to date separately. Requests change nothing on the page
 * themselves; redraw does that when the data or the stock changes. A subclass supplies the kind,
 * the rows and the stage.
 */
import { FashionPropType } from "../../../../message/enums";
import type { LookItem, UI_LookPage } from "../../../../res/ui/VQFashion";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { RechargeMgr } from "../../../manager/RechargeMgr";
import type { ItemPair } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { PurchaseForm } from "../../kit/VQPurchaseButton";
import { showProps } from "../../VQProp/propText";
import { isFirstLook, KEEPS_ONE, lookStates, skillOf, wornLook } from "../lookStates";
import {
  callsForHand,
  canActive,
  canExchange,
  canStarUp,
  looksForHand,
  starOf,
} from "../lookCalls";
import { isTopStar, type LookRow, lookProps, lookRow, PAID, pieceOfLook } from "../rules/looks";
import { isPieceOwned, itemsOfPack, packWithItem } from "../rules/packs";
import { VQFashionCtr } from "../VQFashionCtr";
import { type FashionPage, VQFashionMainCtrl } from "../VQFashionMainCtrl";
import { VQFashionMgr } from "../VQFashionMgr";

export type LookArgs = [isPaid: number, id: number];

/**
 * With more property lines than this, the line about the origin is hidden.
 */
const LINES_ABOVE_FROM = 2;
/**
 * The first word is for a look that is not in use, the second for one that is; refreshButtons
 * picks by Number(isUsed).
 */
const VERBS = {
  [FashionPropType.Hero]: ["穿上", "脱下"],
  [FashionPropType.Weapon]: ["拿上", "放下"],
  [FashionPropType.Tent]: ["搭起", "收起"],
};

/** A page of looks: those that everybody can earn, those that are collected, and the chosen one. */
export abstract class LookPage extends FUIBase<UI_LookPage> {
  protected override readonly follows = [
    EventName.VQ_FASHION_DATA_CHANGED,
    EventName.STOCK_CHANGED,
  ];

  /**
   * 0 means that nothing is chosen yet, and refresh then picks a row.
   */
  selectId = 0;
  /** Until he has tapped, the page shows what he wears. */
  private hasTapped = false;

  protected abstract readonly kind: FashionPropType;
  protected abstract readonly page: FashionPage;

  /** The rows of the list on show. */
  protected abstract get looks(): readonly LookRow[];

  /** Shows the chosen look on the stage. */
  protected abstract refreshSp(): void;

  /**
   * Undefined when the chosen id is not in the list on show, as after a change of tab. That is how
   * refresh knows that it must choose anew.
   */
  protected get selected(): LookRow | undefined {
    return this.looks.find(({ id }) => id === this.selectId);
  }

  protected get states() {
    return lookStates[this.kind];
  }

  /**
   * Clearing the id makes refresh choose again. If 5 was chosen and 8 is now worn, an untouched
   * page moves to 8 and the stage follows. When the id comes out the same, the stage is left
   * alone, so the figure is not loaded again at every change of stock.
   */
  protected override redraw(): void {
    const before = this.selectId;
    if (!this.hasTapped && !this.states.isUsed(before)) this.selectId = 0;
    this.refresh();
    if (this.selectId !== before) this.refreshSp();
  }

  refresh(): void {
    const { ui, looks, states } = this;
    // The worn look of this list comes first, then the first row, and 0 if the list is empty. A
    // choice that is still in the list is kept.
    if (!this.selected)
      this.selectId = (looks.find(({ id }) => states.isUsed(id)) ?? looks.at(0))?.id ?? 0;
    ui.m_list_item.setData(looks, (look, cell) => this.renderLook(look, cell));
    // Only what is collected can be activated or raised.
    ui.m_tab_paid.m_red.improves = callsForHand(this.kind);
    const row = this.selected;
    ui.m_name.title = row?.name ?? "";
    const star = row ? starOf(this.kind, row.id) : 0;
    // Whoever has it before him has looked at it, and need not find it in the wardrobe, too.
    if (row && states.state(row.id) > 0)
      VQFashionMgr.ins.setNewFashion(pieceOfLook(this.kind, row.id, DC.selfVo.sex));
    // A look without stars shows what it would give at one star, so a player sees the gain before
    // he has it.
    const props = row ? lookProps(this.kind, row.id, Math.max(star, 1)) : [];
    showProps(ui.m_list_prop, props);
    ui.m_plain.visible = props.length === 0;
    ui.m_from.text = row?.get_des ? `来历：${row.get_des}` : "";
    // The third line of a look with stars needs its place, and whoever has those knows the way.
    ui.m_from.visible = props.length <= LINES_ABOVE_FROM;
    ui.m_des.set({ title: textOf(row), visible: textOf(row) !== "" });
    ui.m_skillBg.visible = row !== undefined && skillOf(this.kind, row.id, star || 1) > 0;
    this.refreshButtons();
  }

  /**
   * The id is set after the tab, since a refresh set off by the tab change could replace an id
   * that is not in the old choice's list. The caller has to refresh afterwards.
   */
  setTab([isPaid, id]: LookArgs): void {
    this.ui.m_c1.selectedIndex = isPaid;
    this.selectId = id;
    // Being led to a look counts as a tap; otherwise redraw would swap it for the worn one.
    this.hasTapped = true;
  }

  /** The page begins at what he wears, in whichever list it is. */
  private showWorn(): void {
    // A worn look of the other list needs no step here, because refresh finds it by itself.
    const worn = wornLook(this.kind);
    if (lookRow(this.kind, worn)?.fashion_type === PAID) this.setTab([1, worn]);
  }

  onStateChange(): void {
    this.refresh();
    this.refreshSp();
  }

  /** Spare copies of the look go first; the common thread serves every look. */
  private starPrice(row: LookRow): ItemPair {
    // The pair is the item and its count. With three spare copies it is three of them when the
    // look can be exchanged and one when a star is to be raised; with none it is one thread.
    const own = row.activate_cost ?? 0;
    const spare = DC.getItemCostNum(own);
    if (spare === 0) return [row.start_cost ?? 0, 1];
    return [own, canExchange(this.kind, row.id) ? spare : 1];
  }

  onUpClick(): void {
    const { kind, selected: row } = this;
    // While the controller's lock holds, a tap sends nothing, so quick taps do not send the same
    // request twice.
    if (!row || VQFashionCtr.ins.time.isLock) return;
    // An exchange is tried before a star, in the same order in which refreshButtons chooses the
    // title.
    if (canExchange(kind, row.id)) return VQFashionCtr.ins.fashionStarChange(row.id, kind);
    if (!canStarUp(kind, row.id)) return FloatEffect.upItems("还差一件同款，或一束云锦线");
    const [item] = this.starPrice(row);
    // The star sent is the one the look has now, not the one it will reach. The item tells whether
    // a copy or the thread is spent.
    VQFashionCtr.ins.fashionStar(row.id, starOf(kind, row.id), Number(item), kind);
  }

  onPutOnClick(): void {
    const { kind, selected: row } = this;
    if (!row || VQFashionCtr.ins.time.isLock) return;
    // Set before the request, so that the redraw after the answer keeps this look chosen.
    this.hasTapped = true;
    // Activation comes first, then the two cases that only get a message: a look he lacks, and a
    // first look that he has on. What remains goes out as one request, which serves both for
    // putting on and for taking off.
    if (canActive(kind, row.id)) VQFashionCtr.ins.fashionActive(row.id, kind);
    else if (this.states.state(row.id) === 0)
      FloatEffect.upItems(row.get_des ? `还没有这一件：${row.get_des}` : "还没有这一件");
    else if (isFirstLook(kind, row.id) && this.states.isUsed(row.id))
      FloatEffect.upItems(KEEPS_ONE);
    else VQFashionCtr.ins.fashionWear(row.id, kind);
  }

  onSkillClick(): void {
    const row = this.selected;
    if (!row || !skillOf(this.kind, row.id, starOf(this.kind, row.id) || 1)) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFashionSkillDescView, {
      args: row,
      destroyOther: false,
    });
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.onStateChange);
    ui.m_list_item.onClickItem(this, (cell: LookItem) => this.onLookClick(cell));
    ui.m_starUp.onClick(this, this.onUpClick);
    ui.m_putOn.onClick(this, this.onPutOnClick);
    ui.m_skillBg.onClick(this, this.onSkillClick);
  }

  override onEnable(): void {
    const { argsDic } = VQFashionMainCtrl.ins;
    // The arguments are used once and then cleared, so the next opening does not jump to the same
    // look. Without them a page that already has a choice keeps it.
    const args = argsDic[this.page] as LookArgs | undefined;
    if (args) this.setTab(args);
    else if (!this.selectId) this.showWorn();
    argsDic[this.page] = undefined;
    this.refresh();
    this.refreshSp();
  }

  protected onLookClick(cell: LookItem): void {
    const row = this.looks[this.ui.m_list_item.indexOfCell(cell)];
    if (!row) return;
    console.log(this.clickWords, row.id);
    this.selectId = row.id;
    this.hasTapped = true;
    // The page is brought up to date before the stage, and a subclass may put something else in
    // place of that refresh.
    this.afterClick(row);
    this.refreshSp();
  }

  protected abstract readonly clickWords: string;

  protected afterClick(_row: LookRow): void {
    this.refresh();
  }

  protected renderLook(row: LookRow, cell: LookItem): void {
    const { kind, states } = this;
    const isActivable = row.fashion_type === PAID && canActive(kind, row.id);
    cell.title = row.name;
    cell.m_img_pinzhi.url = `dynamic/fashion/pinzhi${row.quality}.png`;
    cell.m_img_fashion.url = this.pictureOf(row);
    cell.m_effect.visible = row.id === this.selectId;
    // 0 is a look he lacks, 1 one he has, 2 the one in use.
    cell.m_c1.selectedIndex = states.state(row.id) === 0 ? 0 : states.isUsed(row.id) ? 2 : 1;
    cell.m_canActive.selectedIndex = Number(isActivable);
    cell.m_list_star.set({ value: starOf(kind, row.id), visible: row.fashion_type === PAID });
    cell.m_red.improves = looksForHand(kind, row.id);
  }

  protected pictureOf({ id }: LookRow): string {
    return `dynamic/fashion/${id}.png`;
  }

  /**
   * Runs at the end of refresh, because the text about the gift box must replace the origin
   * written there.
   */
  private refreshButtons(): void {
    const { ui, kind, states, selected: row } = this;
    const isPaid = row?.fashion_type === PAID;
    const isOwned = row !== undefined && states.state(row.id) > 0;
    const isActivable = row !== undefined && isPaid && canActive(kind, row.id);
    const item = row?.activate_cost ?? row?.id ?? 0;
    // A pack is offered only for a look that he neither has nor can activate from the bag. Rows
    // without an activation item are sought by their own id.
    const pack = row && !isOwned && !isActivable ? packWithItem(item, DC.selfVo) : undefined;
    ui.m_btn_buy.visible = pack !== undefined;
    if (pack) {
      ui.m_btn_buy.setType(PurchaseForm.Price, pack.gift);
      ui.m_btn_buy.title2 = pack.name;
      ui.m_btn_buy.setClick(() => RechargeMgr.ApplyGameOrderIdMSG(pack.gift));
      const pieces = itemsOfPack(pack, DC.selfVo.sex).map(([item]) => nameInPack(item));
      // Some looks can also be had without money.
      const ways = row?.get_des ? `${row.get_des}。` : "";
      ui.m_from.text = `${ways}礼盒里有${pieces.join("、")}`;
    }
    const exchanges = row !== undefined && canExchange(kind, row.id);
    const isFull = row !== undefined && isTopStar(starOf(kind, row.id));
    // At the top star the button stays only if there are copies to exchange; below it, it stays
    // but is gray when nothing can pay for the star.
    ui.m_starUp.set({
      title: exchanges ? "换成线" : "升星",
      visible: isPaid && isOwned && (exchanges || !isFull),
      grayed: !exchanges && !(row && canStarUp(kind, row.id)),
    });
    if (row && isPaid) ui.m_starUp.show(this.starPrice(row));
    ui.m_starUp.m_red.improves = exchanges || (row !== undefined && canStarUp(kind, row.id));
    const isUsed = row !== undefined && states.isUsed(row.id);
    const staysOn = isUsed && isFirstLook(kind, row.id);
    // Buying takes the place of wearing, so the two buttons are not shown together. The gray cases
    // are the ones that onPutOnClick answers with a message.
    ui.m_putOn.set({
      title: isActivable ? "激活" : VERBS[kind][Number(isUsed)],
      grayed: !isActivable && (!isOwned || staysOn),
      visible: pack === undefined,
    });
  }
}

/** Who has a piece gets another copy of it: he is told before he pays. */
const nameInPack = (item: ItemPair[0]): string =>
  ItemMgr.getItemName(item) + (isPieceOwned(item, DC.selfVo) ? "（已有）" : "");

/**
 * Not every kind of row has a description; those without one give an empty text, which hides the
 * field.
 */
const textOf = (row: LookRow | undefined): string => (row && "des" in row && row.des) || "";
