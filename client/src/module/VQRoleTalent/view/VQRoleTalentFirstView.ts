/*
 * Walks the player through the awakenings: pick a point, pay, watch it flash, read its skill, go
 * on to the next. The selected index ties a point to its row in tbls, and onSelecelChange draws
 * everything from it. clickActive sends one request at a time and keeps its row in awaited;
 * onTalents recognises the answer and moves the row to the queue learnt. The skill panel then
 * shows the queue one by one, and when the last is closed onPanel sets isf again, which lets the
 * page for choosing an element appear.
 */
import { timer } from "../../../../../engine";
import {
  ActivateRoleTalentSkillC2GS,
  UserRoleTalentData,
} from "../../../../message/game/RoleTalentMsg";
import { UI_VQRoleTalentFirstView } from "../../../../res/ui/VQRoleTalent";
import { askRecord } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQRoleTalentActivationTbl, VQSkillClientTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { PetCatalogue } from "../../VQPet/PetCatalogue";
import { pointOf, showAwakePoints } from "../awakePoints";
import { canChooseElement } from "../rules";
import { VQSkillTipsCtr } from "../VQSkillTipsCtr";
import { openElements } from "./openElements";

/** The point flashes before its skill is shown. */
const FLASH_MS = 700;

/** The three awakenings, and after them the way to an element. */
export class VQRoleTalentFirstView extends FUIBase<UI_VQRoleTalentFirstView> {
  static override ui = UI_VQRoleTalentFirstView;
  override blockOther = true;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  /**
   * Position matters: the same index picks the row here, the page of m_ctr_select and the point
   * drawn by pointOf.
   */
  readonly tbls = VQRoleTalentActivationTbl.getCfgAll();
  curTbl: VQRoleTalentActivationTbl | undefined = undefined;
  /** Unset from an activation until its skill has been shown. */
  isf = true;
  private awaited: VQRoleTalentActivationTbl | undefined = undefined;
  /** Whose skills are still to be shown, one after another: a quick thumb is at the next point already. */
  private readonly learnt: VQRoleTalentActivationTbl[] = [];

  protected override redraw(): void {
    this.onSelecelChange();
  }

  refreshShow(isAni: boolean): void {
    const { ui } = this;
    const isWhole = showAwakePoints(ui, ui, isAni);
    // After the last awakening all points are lit, but isf is still unset, so the page does not
    // switch until its skill has been read and closed.
    ui.m_ctr_transfer.selectedIndex = Number(this.isf && isWhole);
    const hasElement = DC.selfVo.userRoleTalentData.roleType !== 0;
    ui.m_hint.title = hasElement ? "三盏都亮了" : "三盏都亮了，就能选一种元素";
  }

  onSelecelChange(isAni = false): void {
    const { ui } = this;
    const row = (this.curTbl = this.tbls[ui.m_ctr_select.selectedIndex]);
    this.refreshShow(isAni);
    this.tbls.forEach((one, at) => {
      const point = pointOf(ui, at);
      if (point) point.m_chosen.visible = one === row;
    });
    const [skill] = row.skill;
    const isActive = row.getState() === 1;
    ui.m_icon.url = PetCatalogue.parseSkillIcon(skill);
    ui.m_name.text = VQSkillClientTbl.getCfg(skill)?.name ?? "";
    ui.m_des.text = PetCatalogue.parseSkillDesc(skill, 1);
    ui.m_note.text = isActive ? row.beizhu : `${row.beizhu}。${row.access}`;
    ui.m_cost.visible = !isActive;
    ui.m_cost.show(row.item);
    ui.m_btn_active.set({ title: isActive ? "已点醒" : "点醒", grayed: isActive });
  }

  clickActive(): void {
    const { curTbl: row } = this;
    // While a request is under way further clicks are dropped, so awaited is not overwritten
    // before its answer has come.
    if (!row || row.getState() === 1 || this.awaited) return;
    if (!DC.chkItemCostEnough(row.item)) return;
    // Both are set before the request goes out; giveUp puts them back if it fails.
    this.isf = false;
    this.awaited = row;
    askRecord(this, ActivateRoleTalentSkillC2GS.with({ talentSkillId: row.id }), {
      answer: UserRoleTalentData,
      onFailed: () => this.giveUp(),
    });
  }

  clickTalent(): void {
    const { roleType } = DC.selfVo.userRoleTalentData;
    if (roleType !== 0) FloatEffect.upItems("已经开启了");
    else if (canChooseElement(DC.selfVo.userRoleTalentData, DC.selfVo.userFateData.fateIdArr))
      openElements(true);
    else FloatEffect.upItems("先点醒三盏，或者凑齐五件信物");
  }

  clickReview(): void {
    openElements(false);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_active.onClick(this, this.clickActive);
    ui.m_btn_talent.onClick(this, this.clickTalent);
    ui.m_btn_review.onClick(this, this.clickReview);
    ui.m_ctr_select.onChanged(this, () => this.onSelecelChange());
    // A point merely moves the selection; the redraw follows from the controller's change.
    this.tbls.forEach((_, at) =>
      pointOf(ui, at)?.onClick(this, () => (ui.m_ctr_select.selectedIndex = at)),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_ROLE_TALENT_DATA_UPDATE, this, this.onTalents);
    this.selectNext();
    // Needed even after selectNext, which leaves the index alone when every point is lit or the
    // next one is selected already.
    this.onSelecelChange();
  }

  /** The first point that still sleeps, with its price. */
  private selectNext(): void {
    const next = this.tbls.findIndex((row) => row.getState() !== 1);
    if (next >= 0) this.ui.m_ctr_select.selectedIndex = next;
  }

  private onTalents(): void {
    const row = this.awaited;
    this.onSelecelChange(true);
    // The record can change for other reasons. Without an awaited row, or while it still sleeps,
    // the points are redrawn and the waiting goes on.
    if (row?.getState() !== 1) return;
    // Freed at once, not after the flash, so the next point can be asked for while this skill is
    // still to come.
    this.awaited = undefined;
    this.learnt.push(row);
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    timer.once(FLASH_MS, this, () => {
      // With two quick awakenings A and B, A's timer opens the panel for A; B's timer finds it
      // open and does nothing. Closing A brings onPanel, which shows B from the queue.
      if (!FGUIManager.ins.getActivePanel(UINameConst.VQSkillTips2View.uiName)) this.showLearnt();
    });
  }

  private showLearnt(): void {
    const row = this.learnt.shift();
    if (row) VQSkillTipsCtr.ins.openView2(row.reSkill[0] ?? 0, row.skill[0], row.skillPos);
  }

  private giveUp(): void {
    this.awaited = undefined;
    this.isf = true;
    this.refreshShow(false);
  }

  private onPanel(isOpen: boolean, uiName: string): void {
    // Reports of other panels, and of this one opening, are passed over.
    if (isOpen || uiName !== UINameConst.VQSkillTips2View.uiName) return;
    // The next skill waits for a later call instead of reopening the panel from within its own
    // closing event.
    if (this.learnt.length > 0) return timer.callLater(this, this.showLearnt);
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    this.isf = true;
    this.selectNext();
    this.refreshShow(false);
  }
}
