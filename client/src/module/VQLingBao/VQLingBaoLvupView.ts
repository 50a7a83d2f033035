/*
 * Shows the level of the selected slot, what the next level would add and what it costs, and sends
 * the request to raise it. A tap remembers the level and sets the flag for the flash; the redraw
 * that finds a higher level plays it and clears the flag. The list and the selection come from the
 * base class, which this page feeds with placed lingbao.
 */
import { UI_VQLingBaoLvupView } from "../../../res/ui/VQLingBao/growth";
import type { ChoiceCell } from "../../../res/ui/VQLingBao/parts";
import { DC } from "../../manager/DataCenter";
import { VQLingBaoLvTbl, VQLingBaoPosTbl, VQPropTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { GrowthPage } from "./GrowthPage";
import { propTexts, showBig, showCost, showProp, skillText } from "./lingbaoLook";
import { levelCap, levelCost } from "./rules";
import type { LingBaoPageArgs } from "./VQLingBaoDevelopMainCtrl";

/** The level of a slot. It strengthens whatever lies there. */
export class VQLingBaoLvupView extends GrowthPage<UI_VQLingBaoLvupView> {
  static override ui = UI_VQLingBaoLvupView;

  protected readonly starDot = VQReddotConst.lingbaoBattleStar1;
  /** The slot's level when the next one was asked for. */
  private askedAt = 0;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_lvUp.onClick(this, this.onClickLvUp);
    VQReddotManager.ins.bindReddot(ui.m_btn_active.m_red, VQReddotConst.lingbaoLevel1);
    VQReddotManager.ins.bindReddot(ui.m_btn_passive.m_red, VQReddotConst.lingbaoLevel2);
  }

  /**
   * Every entry comes from a slot of the current preset, so a lingbao that still waits in the bag
   * does not appear here.
   */
  protected entriesOf(type: number): LingBaoPageArgs[] {
    const placed = this.mgr.getLingBaoSlotByType(type);
    return placed.map(({ pos, lingbaoId }) => ({ slot: pos, cfgId: lingbaoId }));
  }

  protected decorate({ slot }: LingBaoPageArgs, cell: ChoiceCell): void {
    cell.m_title.text = `${this.mgr.getSlotLv(slot)}级`;
    cell.m_red.improves = this.mgr.canLevel(slot);
  }

  protected refreshView(): void {
    const { ui, mgr, starLvId } = this;
    const { slot, cfgId } = this.selected;
    const level = mgr.getSlotLv(slot);
    const cost = levelCost(level);
    // levelCost gives undefined when there is no further level, so the missing cost doubles as the
    // sign of the maximum.
    const isMax = cost === undefined;
    // Both parts are needed. A change of stock may redraw the page before the level does: asked at
    // 7 and still 7, nothing flashes; at 8 it does.
    const hasRisen = this._isShowEff && level > this.askedAt;
    showBig(this.big, cfgId, starLvId, `位置 ${level}级`);
    ui.m_level.text = isMax ? `${level}级` : `${level}级 > ${level + 1}级`;
    ui.m_cap.text = `头衔上限 ${levelCap(DC.selfVo.cLv)}级`;
    ui.m_isMax.selectedIndex = Number(isMax);
    const now = mgr.getProps(starLvId, level, cfgId);
    // An empty list at the maximum, as there is no next level to compare with.
    const next = isMax ? [] : mgr.getProps(starLvId, level + 1, cfgId);
    ui.m_list_prop.setData(propTexts(now, next), (line, cell) => {
      showProp(line, cell, isMax);
      if (hasRisen) cell.m_t0.play();
    });
    // Cleared after a flash and not at every redraw, so that an early redraw does not use up the
    // effect.
    if (hasRisen) this._isShowEff = false;
    const own = VQLingBaoPosTbl.getCfg(slot)?.prop ?? [];
    ui.m_slotProp.text = own.length > 0 ? `位置自带  ${VQPropTbl.getDesc(own)}` : "";
    ui.m_skill.text = skillText(cfgId, starLvId);
    ui.m_list_cost.setData(cost ?? [], showCost);
    // Gray marks the cap set by the character's own level. The button still takes taps, and
    // onClickLvUp then explains why.
    ui.m_btn_lvUp.grayed = level >= levelCap(DC.selfVo.cLv);
    ui.m_btn_lvUp.m_red.improves = mgr.canLevel(slot);
  }

  private onClickLvUp(): void {
    const { slot } = this.selected;
    const level = this.mgr.getSlotLv(slot);
    const row = VQLingBaoLvTbl.getCfgByLv(level);
    const cost = levelCost(level);
    if (!row || !cost) return;
    // Tested before the cost, so that a player at the cap hears about the cap and not about
    // missing items.
    if (row.level >= levelCap(DC.selfVo.cLv))
      return FloatEffect.upItems("提升角色头衔后可继续升级");
    if (!DC.chkItemCostEnough(cost, true, false)) return;
    this.mgr.sendSlotLvupMsg(slot, 0, () => (this._isShowEff = false));
    this._isShowEff = true;
    // The level before the rise, against which refreshView measures the answer.
    this.askedAt = level;
  }
}
