/*
 * Shows one slot's kept mark beside its rolled one and drives the cycle of rolling and deciding.
 * Whether a rolled mark waits in the record decides the mode: without one the two buttons roll,
 * with one they keep or replace. The view holds only the slot number; `redraw` reads marks, level
 * and costs afresh, and requests go out through `VQEquipMarkCtr`. Its answers come back as
 * `VQ_EQUIP_MARK_UPDATE`, which `onUpdate` takes.
 */
import { KeYinKind } from "../../../message/enums";
import type { KeYinAffix, KeYinPos } from "../../../message/game/KeYinMsg";
import { enter, motions } from "../../../res/ui/VQCommon";
import {
  type MarkAffixCell,
  type MarkCostCell,
  type MarkPanel,
  UI_VQEquipMarkView,
} from "../../../res/ui/VQEquipMark";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import {
  type ItemPair,
  VQEquipmentMarkGachaTbl,
  VQEquipmentMarkGeneralTbl,
  VQEquitmentMarkAffixTbl,
  VQPropTbl,
} from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { showWay } from "../kit/showWay";
import { showSlot } from "../VQEquip/equipCells";
import { ownSlots } from "../VQEquip/slots";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { gainText } from "../VQProp/propText";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { markPower, resonanceChange } from "./markChange";
import { markSign } from "./markLooks";
import { affixLines, rollCost, whyNoRoll } from "./rules";
import { VQEquipMarkCtr } from "./VQEquipMarkCtr";
import { MarkKind, VQEquipMarkMgr } from "./VQEquipMarkMgr";

/** Rolls a new mark for a slot, and shows it beside the kept one until the player decides. */
export class VQEquipMarkView extends FUIBase<UI_VQEquipMarkView> {
  static override ui = UI_VQEquipMarkView;

  protected override readonly follows = [EventName.EQUIP_CHANGE, EventName.VQ_ROLE_GRADE_CHANGED];

  private idx = 1;
  /**
   * Asked by affix slot before a lock request goes out; if `take` refuses, nothing is sent.
   */
  private readonly lock = new MsgLock();

  private get kept(): KeYinPos | null {
    return VQEquipMarkMgr.ins.getEquipMarkData(this.idx, MarkKind.Kept);
  }

  private get rolled(): KeYinPos | null {
    return VQEquipMarkMgr.ins.getEquipMarkData(this.idx, MarkKind.New);
  }

  getIdx(): number {
    return this.idx;
  }

  /**
   * Drops the waiting mark if there is one, and otherwise makes an ordinary roll. A waiting mark
   * comes first, so a roll can't start over an undecided one.
   */
  onOpera1(): void {
    if (this.rolled) VQEquipMarkCtr.ConfirmKeYinC2GS(this.idx, false);
    else this.roll(VQEquipmentMarkGachaTbl.getCfg(KeYinKind.Ordinary));
  }

  /**
   * Takes the waiting mark, or rolls the chosen element; while none is chosen it opens the choice
   * instead.
   */
  onOpera2(): void {
    const chosen = VQEquipMarkMgr.ins.curMarkGachaTbl;
    if (this.rolled) VQEquipMarkCtr.ConfirmKeYinC2GS(this.idx, true);
    else if (chosen) this.roll(chosen);
    else this.chooseElement();
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    // `at` is the position in the list, which need not be the slot's number, so the number is
    // looked up.
    ui.m_list_equip.onClickItem(this, (_, at) => this.showSlotAt(ownSlots()[at].idx));
    ui.m_btn_opera1.onClick(this, this.onOpera1);
    ui.m_btn_opera2.onClick(this, this.onOpera2);
    ui.m_btn_select.onClick(this, this.chooseElement);
    ui.m_btn_level.onClick(this, () => E.ins.event(EventName.VQ_EQUIP_MARK_LEVEL_VIEW));
    ui.m_btn_resonance.onClick(this, () => E.ins.event(EventName.VQ_EQUIP_MARK_RESONANCE_VIEW));
    VQReddotManager.ins.bindReddot(ui.m_btn_resonance.m_red, VQReddotConst.equipMark);
  }

  /**
   * Without a slot asked for, it opens at the first one with an undecided mark, and at slot 1 when
   * none waits. The update event is handled here rather than in `follows`, because `onUpdate` does
   * more than redraw.
   */
  override onEnable(idx?: number): void {
    E.ins
      .on(EventName.VQ_EQUIP_MARK_UPDATE, this, this.onUpdate)
      .on(EventName.STOCK_CHANGED, this, this.refreshCosts);
    this.showSlotAt(idx ?? DC.selfVo.keYinData.keYinBackup.at(0)?.idx ?? 1);
  }

  private showSlotAt(idx: number): void {
    this.idx = idx;
    this.redraw();
  }

  private onUpdate(): void {
    const { m_c1, m_comp_power_new } = this.ui;
    // Has to be read before `redraw`, which turns the page to "deciding". Only a mark that has
    // just arrived plays the motion; later updates to a waiting one don't.
    const isFresh = this.rolled && m_c1.selectedPage === "choosing";
    this.redraw();
    if (isFresh) enter(m_comp_power_new.m_list.cells, motions.reward);
  }

  protected override redraw(): void {
    const { ui, kept, rolled } = this;
    const marks = VQEquipMarkMgr.ins;
    const { row, next, exp } = marks.level;
    ui.m_c1.selectedPage = rolled ? "deciding" : "choosing";
    ui.m_level.text = `刻印 ${row.mark_level} 级`;
    // What he gains beyond it is kept for him until his own level lets it rise.
    const need = next && exp < row.level_up ? row.level_up : undefined;
    // At the top level, or once the experience fills a level that the role's grade holds back, no
    // need is passed. The text names the grade that the next level asks for.
    showWay(ui.m_exp, exp, need, next && `角色${next.role_level}级再升`);
    ui.m_list_equip.setData(ownSlots(), (slot, cell) => {
      showSlot(cell, slot);
      cell.m_equip.m_select.visible = slot.idx === this.idx;
      cell.m_equip.setRed(marks.getEquipMarkData(slot.idx, MarkKind.New) !== null);
    });
    // Locks can be changed on the kept mark only, and only while no rolled one waits.
    this.showMark(ui.m_comp_power_cur, kept, !rolled);
    this.showMark(ui.m_comp_power_new, rolled, false);
    // Compares power with resonance included, so a mark with better lines can still show "down"
    // when taking it ends a stage. An empty slot counts as 0.
    const gain = rolled ? markPower(rolled) - markPower(kept) : 0;
    ui.m_comp_power_new.m_trend.selectedPage = gain === 0 ? "same" : gain > 0 ? "up" : "down";
    // An empty text, when no stage comes or goes, falls through to the hint about locks.
    const resonance = rolled && resonanceChange(rolled);
    ui.m_hint.text = resonance
      ? `共鸣变化：${resonance}`
      : "锁住的刻印不会变，每锁一条多花一张定印符";
    ui.m_btn_opera1.title = rolled ? "保留原刻印" : "普通刻印";
    ui.m_btn_opera2.title = rolled ? "使用新刻印" : (marks.curMarkGachaTbl?.name ?? "元素刻印");
    this.refreshCosts();
  }

  /**
   * Apart from `redraw` so that a change of stock renews the costs alone. The second list is empty
   * until an element is chosen.
   */
  private refreshCosts(): void {
    this.ui.m_list_cost_1.setData(
      this.costOf(VQEquipmentMarkGachaTbl.getCfg(KeYinKind.Ordinary)),
      onCostRender,
    );
    this.ui.m_list_cost_2.setData(this.costOf(VQEquipMarkMgr.ins.curMarkGachaTbl), onCostRender);
  }

  private showMark(panel: MarkPanel, mark: KeYinPos | null, mayLock: boolean): void {
    // One place for each possible affix, also for a slot without a mark. Affix slots count from 1
    // and places from 0: the affix of slot 3 lands at index 2.
    const affixes = Array.from({ length: VQEquipmentMarkGeneralTbl.equipMarkCount }, (_, at) =>
      mark?.affixArr.find(({ slot }) => slot === at + 1),
    );
    panel.m_power.setVars({ power: StringUtils.convertNum(markPower(mark)) });
    panel.m_list.setData(affixes, (affix, cell) => this.renderAffix(affix, cell, mayLock));
  }

  private renderAffix(affix: KeYinAffix | undefined, cell: MarkAffixCell, mayLock: boolean): void {
    // No affix, or one whose id has no row in the table, leaves a blank cell.
    const row = affix && VQEquitmentMarkAffixTbl.getCfg(affix.cfgId);
    cell.m_state.selectedPage = !row ? "blank" : affix.locked ? "locked" : "open";
    // Where locks can't be changed, the sign shows only on affixes that are locked.
    cell.m_lock.visible = Boolean(row && (mayLock || affix.locked));
    if (!row) return;
    // Shows the first attribute line of the affix, with its value already scaled by `rate`.
    const [[key, value]] = affixLines(affix);
    cell.m_medal.icon = markSign(row.affix_type);
    // Qualities count from 1, colours from 0.
    cell.m_title.set({
      text: VQPropTbl.getName(key),
      color: ItemMgr.getQualityColor(row.affix_quality - 1),
    });
    cell.m_value.text = gainText(key, value);
    cell.m_lock.setClick(() => {
      if (!mayLock) FloatEffect.upItems("请先选择保留哪个刻印");
      else if (this.lock.take(affix.slot))
        VQEquipMarkCtr.LockKeYinC2GS(affix.idx, affix.slot, !affix.locked);
    });
  }

  private costOf(row: VQEquipmentMarkGachaTbl | undefined): ItemPair[] {
    return row ? rollCost(row, this.kept) : [];
  }

  /**
   * A cost that is empty means all affixes are locked, which is told to the player; too little
   * stock ends the roll too. Only then is the request sent, with the row's id.
   */
  private roll(row: VQEquipmentMarkGachaTbl | undefined): void {
    const cost = this.costOf(row);
    const reason = whyNoRoll(cost);
    if (reason) FloatEffect.upItems(reason);
    else if (row && DC.chkItemCostEnough(cost)) VQEquipMarkCtr.CreateKeYinC2GS(this.idx, row.id);
  }

  private chooseElement(): void {
    E.ins.event(EventName.VQ_EQUIP_MARK_SELECT_VIEW, [this.idx]);
  }
}

function onCostRender([key, amount]: ItemPair, cell: MarkCostCell): void {
  cell.m_img.icon = ItemMgr.getItemIcon(key);
  cell.m_have.text = StringUtils.convertNum(DC.getItemCostNum(key));
  cell.m_cost.text = `/${amount}`;
  // Checks this one item by itself, so each cell shows its own shortage: page 0 when there is
  // enough, 1 when not.
  cell.m_c1.selectedIndex = DC.chkItemCostEnough([[key, amount]], false, false) ? 0 : 1;
}
