/*
 * Shows one outfit at a time on a full stage and lets the player leaf through those that fit his
 * sex. Every change of outfit goes through the curHeroTbl setter, which stores the row and then
 * draws the texts and the figure. When the data or the stock changes, only redraw runs, so
 * properties, suit and price are renewed while the figure and background stay. Nothing is bought
 * or activated here: the price is for information.
 */
import { ChatShareTypeEm, FashionPropType } from "../../../../message/enums";
import { type CostItem, type SuitLine, UI_VQFashionClosetView } from "../../../../res/ui/VQFashion";
import { ChatManager } from "../../../manager/ChatManager";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { type ItemPair, VQDressFashionSuitTbl, VQHeroTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { propText, showProps } from "../../VQProp/propText";
import { getFashionHeroSkill } from "../lookStates";
import { starOf } from "../lookCalls";
import { isTopStar, lookProps, PAID, pieceOfLook } from "../rules/looks";
import { showLook } from "./heroStage";
import { loadBgEffect } from "./loadBgEffect";

const HERO = FashionPropType.Hero;
const WALL = "ui://VQHeadTitleRes/head1";

/** One outfit with its own background, its suit and its price. Its argument is a row of the clothes. */
export class VQFashionClosetView extends FUIBase<UI_VQFashionClosetView> {
  static override ui = UI_VQFashionClosetView;
  protected override readonly follows = [
    EventName.VQ_FASHION_DATA_CHANGED,
    EventName.STOCK_CHANGED,
  ];
  override blockOther = true;

  /**
   * Undefined until an outfit is accepted; the drawing methods then return at once.
   */
  private row: VQHeroTbl | undefined = undefined;

  get curHeroTbl(): VQHeroTbl | undefined {
    return this.row;
  }

  /** One that is not out yet is not chosen. */
  set curHeroTbl(row: VQHeroTbl | undefined) {
    // A missing row is ignored, so the outfit on show stays. A row without skins gets a message
    // and is refused as well.
    if (!row) return;
    if (!row.skin?.length) {
      FloatEffect.upItems("敬请期待");
      return;
    }
    // The row has to be stored first, since both calls below read it.
    this.row = row;
    this.redraw();
    this.refreshFashion();
  }

  refreshFashion(): void {
    const { ui, row } = this;
    if (!row) return;
    ui.m_img_name.url = `dynamic/fashion/${row.id}_name.png`;
    void showLook(ui.m_container, { skinCloth: pieceOfLook(HERO, row.id, DC.selfVo.sex) }, 0);
    ui.m_bg.url = row.show_bj ? `dynamic/fashion/${row.show_bj}.png` : WALL;
    // An outfit without its own background gets an empty effect path along with the plain wall.
    void this.loadRoleSkin(row.show_bj ? `dynamic/uieffect/fashion/${row.show_effect}` : "");
  }

  loadRoleSkin(path: string): Promise<void> {
    return loadBgEffect(path, this.ui.m_effect_bg);
  }

  /**
   * Each line is one property of the suit. With 2 of 3 pieces owned it is gray and marked as not
   * active; all lines light up together once owned reaches needed.
   */
  listSuitItemRender(index: number, cell: SuitLine, suit: VQDressFashionSuitTbl): void {
    const [owned, needed] = suit.checkSuitIsProgress();
    const isWhole = owned >= needed;
    cell.title = propText([suit.suit_prop[index]]) + (isWhole ? "" : "(未激活)");
    cell.grayed = !isWhole;
  }

  listCostRender(cell: CostItem, [item, needed]: ItemPair): void {
    const held = DC.getItemCostNum(item);
    cell.title = `${held}/${needed}`;
    cell.icon = ItemMgr.getItemIcon(item);
    // 1 marks a shortage: holding 0 of 1 gives 1, holding 1 of 1 gives 0.
    cell.m_enough.selectedIndex = Number(held < needed);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_last.onClick(this, () => this.step(-1));
    ui.m_btn_next.onClick(this, () => this.step(1));
    ui.m_btn_share.onClick(this, () =>
      ChatManager.ins.onClickShare(ChatShareTypeEm.Item, String(this.row?.id)),
    );
    ui.m_skill.onClick(this, () => {
      if (this.row)
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFashionSkillDescView, {
          args: this.row,
          destroyOther: false,
        });
    });
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  /**
   * Opened without an argument, it starts at the worn outfit. An id with no row, such as a job of
   * 0, falls back to the first outfit that fits.
   */
  override onEnable(id = DC.selfVo.job): void {
    this.curHeroTbl = VQHeroTbl.getCfg(id) ?? this.outfits.at(0);
  }

  /** The figure goes on moving. */
  protected override redraw(): void {
    const { ui, row } = this;
    if (!row) return;
    this.refreshProps(row);
    ui.m_skill.visible = getFashionHeroSkill(row.id, starOf(HERO, row.id) || 1) > 0;
    // Sharing is offered only for an outfit that stands in the player's own data.
    ui.m_btn_share.visible = DC.selfVo.vq_dfData.dic[row.id] !== undefined;
  }

  private get outfits(): VQHeroTbl[] {
    // Ids 1 and 2 are the role itself, not clothes. A gender of 0 fits both sexes.
    return VQHeroTbl.getAllCfg().filter(
      ({ id, gender }) => id > 2 && (gender === 0 || gender === DC.selfVo.sex),
    );
  }

  private step(by: number): void {
    const { outfits } = this;
    const at = outfits.findIndex(({ id }) => id === this.row?.id);
    // Leafing goes round in a ring. Of five outfits, a step on from index 4 gives 5 % 5 = 0, the
    // first; a step back from 0 gives -1, which at() reads as the last.
    this.curHeroTbl = outfits.at((at + by) % outfits.length);
  }

  private refreshProps(row: VQHeroTbl): void {
    const { ui } = this;
    const star = starOf(HERO, row.id);
    ui.m_des.text = row.des ?? "";
    // At no stars the properties of one star are shown, as a preview.
    const props = lookProps(HERO, row.id, star || 1);
    showProps(ui.m_list_prop, props);
    ui.m_plain.visible = props.length === 0;
    const suit = VQDressFashionSuitTbl.getAllCfg().find(({ hero_id }) => hero_id === row.id);
    ui.m_suitTitle.visible = suit !== undefined;
    ui.m_suitTitle.text = suit ? `套装“${suit.name}”${suit.checkSuitIsProgress().join("/")}` : "";
    ui.m_list_suit.setData(suit?.suit_prop ?? [], (_, cell, index) => {
      if (suit) this.listSuitItemRender(index, cell, suit);
    });
    // Earned outfits and those at the top star have no price, and the whole cost block is then
    // hidden.
    const hasCost = row.fashion_type === PAID && !isTopStar(star);
    // A star takes a spare copy, or else the common thread.
    const isThread = star > 0 && DC.getItemCostNum(row.activate_cost ?? 0) === 0;
    const item = (isThread ? row.start_cost : row.activate_cost) ?? 0;
    const costs: ItemPair[] = hasCost ? [[item, 1]] : [];
    ui.m_costLabel.text = star > 0 ? "升星需要" : "激活需要";
    ui.m_list_cost.parent!.visible = costs.length > 0;
    ui.m_list_cost.setData(costs, (cost, cell) => this.listCostRender(cell, cost));
  }
}
