import { enumItemType } from "../../../message/enums";
import { UI_VQMainCampsiteBagView } from "../../../res/ui/VQMainCampsiteBag";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { recipeOf, VQItemTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import type { VQItem } from "../item/VQItem";
import { askToConfirm } from "../Tips/askToConfirm";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { bagItems, type ItemEntry } from "../VQBag/bagItems";
import { isLit } from "../VQHQ/rules/lamps";
import { VQPartnerRedData } from "../VQPartner/VQPartnerRedData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ItemUseMgr } from "../VQTips/ItemUseMgr";
import { isNearItsEnd } from "./timedBoxes";

const { tp_4, tp_11, tp_12, tp_17 } = enumItemType;
const TIMED_TAB = 1;

/** The camp's chests: all items, and on the second tab the timed boxes. */
export class VQMainCampsiteBagView extends FUIBase<UI_VQMainCampsiteBagView> {
  static override ui = UI_VQMainCampsiteBagView;

  protected override readonly follows = [EventName.STOCK_CHANGED];

  readonly _specialTypeArr: readonly number[] = [tp_11, tp_4, tp_17];
  private entries: ItemEntry[] = [];

  _sort(a: ItemEntry, b: ItemEntry): number {
    const areTimed = a.cfg.type === tp_12 && b.cfg.type === tp_12;
    return b.cfg.sort - a.cfg.sort || (areTimed ? a.et - b.et : a.cfg.id - b.cfg.id);
  }

  refreshBag(): void {
    const { m_c1, m_list, m_empty } = this.ui;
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
    cell.setClick(() => this._onClickItem(cfg, cell, cfg.id));
    const isOnTimedTab = this.ui.m_c1.selectedIndex === TIMED_TAB;
    cell.setRed(
      cfg.type === tp_12
        ? isOnTimedTab && isNearItsEnd(et)
        : VQPartnerRedData.bagItemNeedRed(cfg.id),
    );
  }

  _onClickItem({ type }: VQItemTbl, _cell: VQItem, id: number): void {
    if (type === tp_11) this.openSelect(id);
    else if (type === tp_4) this.openSelectHorcrux(id);
    else if (type === tp_17) this.openComposeItem(id);
  }

  /** The tips of an owned box hold its choice. */
  openSelect(id: number): void {
    FGUITipsManager.ins.showVQTips(id, { isSelf: true });
  }

  openSelectHorcrux(id: number): void {
    this.openSelect(id);
  }

  /** What cannot be composed yet tells of itself. */
  openComposeItem(id: number): void {
    const recipe = recipeOf(VQItemTbl.getCfg(id));
    const result = recipe?.results[0];
    if (!result || recipe.isChoice || result[0] === id || DC.getItemCostNum(id) < recipe.needNum)
      return this.openSelect(id);
    if (isLit(DC.selfVo.vq_horcruxData, result[0])) return this.openSelect(id);
    const [pieces, whole] = [ItemMgr.getDesc([[id, recipe.needNum]]), ItemMgr.getDesc([result])];
    askToConfirm(`是否用${pieces}合成${whole}？`, () => ItemUseMgr.ins.compose(id, recipe.needNum));
  }

  protected override redraw(): void {
    this.refreshBag();
  }

  override onAwake(): void {
    const { m_list, m_c1, m_tab1 } = this.ui;
    m_list.itemRenderer = (index, cell) => this.onItemRender(index, cell);
    m_c1.onChanged(this, this.refreshBag);
    VQReddotManager.ins.bindReddot(m_tab1.m_red, VQReddotConst.campsiteBagDiscount);
  }

  /** It opens on the first tab, whichever is asked for. */
  override onEnable(_tab?: number | readonly number[]): void {
    this.ui.m_c1.selectedIndex = 0;
    this.refreshBag();
  }
}
