/*
 * Shows one talent at a chosen level, with its gains, its cost and its neighbours in the tree.
 * Opening or clicking a neighbour sets the talent, and refreshUpgradePage then picks the level
 * after the reached one. The level page control drives the drawing: a change in it runs through
 * onStateChange to redraw. A stock change redraws in place, while the talent-up event rebuilds the
 * page and may play the animation.
 */
import { type TalentNode, UI_VQCollectionTalentUpView } from "../../../res/ui/VQCollection/growth";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQCollectibleTalentTbl, VQCollectibleTalentTreeTbl, VQPropTbl } from "../../tbl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { showTalentNode } from "./talentLook";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

/** One node of the talents, level by level; beside it the nodes before and after it. */
export class VQCollectionTalentUpView extends FUIBase<UI_VQCollectionTalentUpView> {
  static override ui = UI_VQCollectionTalentUpView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  _selectTalent = 0;
  /** The level that is shown, from 1. */
  _selectTalentLv = 1;
  /**
   * The talent's level when the details were last drawn; redraw compares it with the present level
   * to notice a rise.
   */
  private levelBefore = 0;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    offer(
      this,
      ui.m_btn_up,
      () => this.whyNotNext() ?? VQCollectionMgr.ins.whyNoTalent(this._selectTalent),
      this.onClickUpGrade,
    );
    ui.m_cost.onChanged(this, this.refreshDot);
    ui.m_levelPage.onChanged(this, this.onStateChange);
    ui.m_levels.onClickItem(this, (_, index) => (ui.m_levelPage.selectedIndex = index));
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(talentId: number): void {
    E.ins.on(EventName.VQ_COLLECTION_TALENT_UP, this, this.onTalentUp);
    this._selectTalent = talentId;
    this.refreshUpgradePage(false);
  }

  private get level(): number {
    return VQCollectionDataMgr.ins.getTalentData(this._selectTalent)?.level ?? 0;
  }

  /** A level that has been reached meanwhile makes way for the next one. */
  protected override redraw(): void {
    const { _selectTalentLv: shown, level } = this;
    // With level 2 drawn and 3 shown, a rise to 3 moves the view on to 4. Someone looking back at
    // level 1 stays there, because 1 was already reached at the last drawing.
    if (shown > this.levelBefore && shown <= level) this.refreshUpgradePage(false);
    else {
      this.refreshSelcetLvShow();
      this.refreshUpGradeMap(false);
    }
  }

  refreshUpgradePage(isUp: boolean): void {
    const node = VQCollectibleTalentTreeTbl.getCfg(this._selectTalent);
    if (!node) return this.close();
    const { ui } = this;
    const levels = Array.from({ length: node.maxLv }, (_, at) => at + 1);
    ui.m_levels.setData(levels, (lv, cell) => {
      cell.m_title.text = String(lv);
      // At level 2 the cells 1 to 3 are solid and those from 4 on are faded.
      cell.alpha = lv <= this.level + 1 ? 1 : 0.7;
    });
    // Level 2 of 5 opens on 3; level 5 of 5 stays on 5, as there is no next one.
    this.selectTalentLv(Math.min(node.maxLv, this.level + 1));
    this.refreshUpGradeMap(isUp);
  }

  selectTalentLv(lv: number): void {
    this._selectTalentLv = lv;
    const { m_levelPage } = this.ui;
    // Moving the control draws through its change handler. If it already stands on this level no
    // change follows, so the details are drawn directly; without that, another talent at the same
    // level would keep the old texts.
    if (m_levelPage.selectedIndex !== lv - 1) m_levelPage.selectedIndex = lv - 1;
    else this.refreshSelcetLvShow();
  }

  onClickUpGrade(): void {
    const { _selectTalent: id } = this;
    // The request carries the talent but no level, which is why whyNotNext holds the button back
    // while another level is shown.
    if (VQCollectionMgr.ins.isTalentUpgradable(id, true))
      VQCollectionDataMgr.sendUpTalent(id, false);
  }

  /** He may look at another level than the one that he would pay for. */
  private whyNotNext(): string | undefined {
    const { _selectTalentLv: shown, level } = this;
    if (shown === level + 1) return undefined;
    return shown <= level ? "这一级已经点亮" : "先点亮前面的等级";
  }

  private onStateChange(): void {
    // The control counts from 0, levels from 1. The field must be set before redraw, which reads
    // it.
    this._selectTalentLv = this.ui.m_levelPage.selectedIndex + 1;
    this.redraw();
  }

  private refreshSelcetLvShow(): void {
    const { ui, _selectTalent: id, _selectTalentLv: lv } = this;
    const row = VQCollectibleTalentTbl.getLevelCfg(id, lv);
    // Maps each property to its value one level lower. Where that level has no row the map is
    // empty, and the gains start from +0%.
    const before = new Map(VQCollectibleTalentTbl.getLevelCfg(id, lv - 1)?.propRatio);
    // Stored after redraw has made its comparison; set any earlier, it would hide the rise.
    this.levelBefore = this.level;
    ui.m_levels.selectedIndex = lv - 1;
    ui.m_name.text = (row?.propRatio ?? []).map(([key]) => VQPropTbl.getName(key)).join("、");
    ui.m_props.setData(row?.propRatio ?? [], ([key, value], cell) => {
      cell.m_line.title = `藏品${VQPropTbl.getName(key)}`;
      cell.m_line.m_value.text = `+${(before.get(key) ?? 0) / 100}%`;
      // Values are hundredths of a percent: 250 is shown as +2.5%.
      cell.m_line.m_next.text = `+${value / 100}%`;
    });
    ui.m_note.text = this.whyNotNext() ?? "只算展架上摆着的";
    ui.m_cost.show(row?.cost);
    ui.m_lit.visible = lv <= this.level;
    // The cost gives way to the lit mark once the shown level is reached.
    ui.m_cost.visible = !ui.m_lit.visible;
    this.refreshDot();
  }

  private refreshDot(): void {
    const { ui, _selectTalent: id } = this;
    ui.m_btn_up.m_red.improves = VQCollectionMgr.ins.isTalentUpgradable(id, false);
  }

  private refreshUpGradeMap(isUp: boolean): void {
    const { m_before, m_node, m_next } = this.ui;
    const node = VQCollectibleTalentTreeTbl.getCfg(this._selectTalent);
    showTalentNode(m_node, this._selectTalent);
    this.showNeighbour(m_before, node?.former.at(0));
    this.showNeighbour(m_next, node?.unlockNext?.at(0));
    if (isUp) m_node.m_up.play();
  }

  private showNeighbour(cell: TalentNode, id = -1): void {
    // A missing neighbour comes in as -1; an id without a row in the tree table hides the cell.
    cell.visible = VQCollectibleTalentTreeTbl.getCfg(id) !== undefined;
    if (!cell.visible) return;
    showTalentNode(cell, id);
    cell.setClick(() => this.onClickTalentPoint(id));
  }

  private onClickTalentPoint(id: number): void {
    this._selectTalent = id;
    this.refreshUpgradePage(false);
  }

  private onTalentUp(id: number): void {
    // Another talent's rise still renews the page, since the neighbours may show it, but plays no
    // animation here.
    this.refreshUpgradePage(id === this._selectTalent);
  }
}
