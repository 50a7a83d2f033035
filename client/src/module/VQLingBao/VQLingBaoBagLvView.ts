/*
 * Shows the level of the atlas as a row of points, with the properties and the cost of the next
 * level, and asks the server for that level. The view keeps its own copy of the level, taken in
 * refresh; onLvUp compares the new record with that copy to learn whether the level has risen. The
 * button is shut while a request is under way and opens again with the answer or the failure.
 */
import { ListEvent } from "../../../../engine";
import type { AtlasProp, LevelPoint } from "../../../res/ui/VQLingBao/growth";
import { UI_VQLingBaoBagLvView } from "../../../res/ui/VQLingBao/growth";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQLingBaoLibraryTbl, VQLingBaoTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { showEnds } from "../kit/showEnds";
import { type PropText, propTexts, showProp } from "./lingbaoLook";
import { atlasProps } from "./rules";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

/** Where lingbao come from. */
const SACRIFICE_PANEL = 1320;

/** The atlas, a road of levels. */
export class VQLingBaoBagLvView extends FUIBase<UI_VQLingBaoBagLvView> {
  static override ui = UI_VQLingBaoBagLvView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  private level = 0;
  private readonly maxLevel = VQLingBaoLibraryTbl.getMaxLv();
  /** Of one point, taken from the first that is drawn. */
  private pointWidth = 0;

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui, maxLevel } = this;
    this.level = DC.selfVo.lingbaobattleData.tujianLv;
    // Undefined at the top level; the missing row is what empties the cost, grays the button and
    // marks the properties as full.
    const next = VQLingBaoLibraryTbl.getCfg(this.level + 1);
    ui.m_lv.setVars({ lv: this.level });
    ui.m_count.setVars({
      have: DC.selfVo.bagData.lingbaoArr.length,
      all: VQLingBaoTbl.getAllCfg().length,
    });
    ui.m_list_point.itemRenderer = (at, cell) => this.showPoint(at, cell);
    ui.m_list_point.numItems = maxLevel;
    const now = atlasProps({ tujianLv: this.level }).map(([key, value]) => [key, value] as const);
    const lines = propTexts(
      now.map(([key, value]) => [key, value]),
      next?.libraryProp,
    );
    ui.m_list_attr.setData(lines, (line, cell) => showAtlasProp(line, cell, !next));
    // Just the first entry of the cost is shown, the same one that onClickLvUp checks before it
    // asks.
    ui.m_cost.show(next?.cost.slice(0, 1) ?? []);
    ui.m_btn_lvUp.m_red.improves = VQLingBaoMgr.ins.checkTujianCanLvUp();
    ui.m_btn_lvUp.set({ title: next ? "提升图鉴" : "已经升满", grayed: !next });
  }

  /** By -1 or 1; 0 leads to the current level. */
  scroll(offset: number): void {
    const list = this.ui.m_list_point;
    const { posX } = list.scrollPane; // draws the points, if they have not been
    // One step of the road is a point together with the gap after it.
    const width = this.pointWidth + list.columnGap;
    const first = Math.floor(posX / width);
    const inView = Math.floor(list.width / width);
    // The furthest first point that still fills the view: with 30 points and 5 in view, 25.
    const last = Math.max(0, this.maxLevel - inView);
    // A step left stops at 0 and a step right at the last full view. With first at 25 and last at
    // 25, going right gives min(26, 25) = 25.
    const target =
      offset === 0
        ? this.level
        : offset < 0
          ? Math.max(0, first + offset)
          : Math.min(first + 1, last);
    list.scrollPane.setPosX(target * width, offset !== 0);
    this.showArrows();
  }

  private showArrows(): void {
    const { m_list_point, m_btn_left, m_btn_right } = this.ui;
    showEnds(m_list_point, m_btn_left, m_btn_right);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_jump.onClick(this, this.onClickJump);
    ui.m_btn_lvUp.set({ silent: true }).onClick(this, this.onClickLvUp);
    ui.m_btn_left.onClick(this, () => this.scroll(-1));
    ui.m_btn_right.onClick(this, () => this.scroll(1));
    ui.m_list_point.on(ListEvent.SCROLL, this, this.showArrows);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_LING_BAO_BATTLE_UPDATE, this, this.onLvUp);
    // The view may have been left while an answer was outstanding, which would leave the button
    // shut.
    this.ui.m_btn_lvUp.enabled = true;
    this.refresh();
    this.scroll(0);
  }

  private showPoint(index: number, cell: LevelPoint): void {
    const level = index + 1;
    this.pointWidth ||= cell.width;
    cell.m_title.text = `${level}级`;
    cell.m_special.selectedIndex = Number(Boolean(VQLingBaoLibraryTbl.getCfg(level)?.if_special));
    // With the atlas at level 5, point 4 gets 2 for passed, point 5 gets 1 for current and point 6
    // gets 0 for still to come.
    cell.m_state.selectedIndex = level < this.level ? 2 : level === this.level ? 1 : 0;
    cell.m_tail.visible = level <= this.maxLevel;
  }

  private onClickLvUp(): void {
    const { m_btn_lvUp } = this.ui;
    const cost = VQLingBaoLibraryTbl.getCfg(this.level + 1)?.cost.slice(0, 1);
    // No row above the present level means that there is nothing left to buy.
    if (!cost) return FloatEffect.upItems("图鉴已经升满");
    if (!DC.chkItemCostEnough(cost)) return;
    // Shut before the request goes out, so that a second tap cannot ask for the same level again.
    // A success opens it through onLvUp, a failure through the callback.
    m_btn_lvUp.enabled = false;
    VQLingBaoMgr.ins.sendTujianLvUp(() => {
      // The failure can arrive after the view has been destroyed, when its button must be left
      // alone.
      if (!this.destroyed) m_btn_lvUp.enabled = true;
    });
  }

  private onLvUp(): void {
    const { ui } = this;
    // Must come before refresh, which copies the new level into this.level and would make the two
    // equal. The same event also reports other battle changes, so a rise cannot be taken for
    // granted.
    const hasRisen = DC.selfVo.lingbaobattleData.tujianLv > this.level;
    ui.m_btn_lvUp.enabled = true;
    this.refresh();
    if (!hasRisen) return;
    this.scroll(0);
    ResManager.getResAndPlayGloader(ui.m_effect, "VQEffectMagicWeaponLvUp", "Effect");
    for (const cell of ui.m_list_attr.cells)
      ResManager.getResAndPlayGloader(cell.m_effect, "VQEffectCultivationPropUp", "Effect");
  }

  private onClickJump(): void {
    // Asked before closing, so that a refused jump leaves the atlas open.
    if (!JumpView.mayJump(SACRIFICE_PANEL)) return;
    this.close();
    JumpView.jump(SACRIFICE_PANEL);
  }
}

function showAtlasProp(line: PropText, cell: AtlasProp, isMax: boolean): void {
  cell.m_line.setData([line], (text, row) => showProp(text, row, isMax));
}
