/*
 * Lets the player look through the elements, see each one's skills and figure, and take one after
 * a confirmation. The selected tab is the state that everything hangs on: a change of tab, of the
 * figure toggle or of the talent record leads to refresh, which draws the panel anew from the tab
 * and the record. Figures load asynchronously, so createSpine notes the latest path and drops
 * results that come too late. A click on the main button passes the checks in clickOpera, then the
 * dialog, and then reaches the manager.
 */
import type { UIComponent } from "../../../../../engine";
import { type SkillCell, UI_VQRoleTalentChangeNewView } from "../../../../res/ui/VQRoleTalent";
import { UIAniEm } from "../../../Enum";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { SpineSlotChangeMgr } from "../../../manager/SpineSlotChangeMgr";
import { VQPlayerLevelTbl, VQRoleTransferTbl } from "../../../tbl";
import { showSK, type WeaponSlots } from "../../../utils/VQViewUtils";
import { VQResUrlEm } from "../../../VQDefines";
import { FloatEffect } from "../../floatText/FloatEffect";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { openSkillTip } from "../../VQPet/petLists";
import { showAwakePoints } from "../awakePoints";
import { askFor, offerReset, RETURNS } from "../confirm";
import { canChooseElement, SWITCH_COST } from "../rules";
import { VQRoleTalentMgr } from "../VQRoleTalentMgr";
import { showSkill } from "./showSkill";

/** The second pose is the one for screens. */
const UI_ARMATURE = 1;

/** The elements: the free first choice, a later change, and the reset of the branches. */
export class VQRoleTalentChangeNewView extends FUIBase<UI_VQRoleTalentChangeNewView> {
  static override ui = UI_VQRoleTalentChangeNewView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_ROLE_TALENT_DATA_UPDATE];

  /** What has been asked for last. */
  private figure = "";

  /** The element of the chosen tab. */
  private get element(): number {
    // The tab's index is itself the element's number, so the tabs must keep the order of the
    // elements; 0 is the tab where none is picked.
    return this.ui.m_panel.m_ctr_state.selectedIndex;
  }

  private get chosen(): number {
    return DC.selfVo.userRoleTalentData.roleType;
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { m_panel: panel, m_bg } = this.ui;
    const row = VQRoleTransferTbl.getCfg(this.element);
    // Also true when nothing is chosen and tab 0 is shown (0 === 0). That is why the title, the
    // price and the reset button test chosen as well.
    const isOwn = this.element === this.chosen;
    m_bg.url = `dynamic/ui/uibg/roleTalentBg${this.element}.jpg`;
    panel.m_des.text = row?.des ?? "选一种元素，灵兽会跟着你学";
    panel.m_list_skill.setData(row ? [row.skillId, row.skillId2] : [], (skill, cell) => {
      showSkill(cell, skill);
      // onSkillClick reads the skill from the second place of this pair.
      cell.data = [row, skill];
      cell.setClick(() => this.onSkillClick(cell));
    });
    // The price belongs to a change: with element 2 chosen it shows on tab 3, but not on tab 2,
    // and with none chosen it shows nowhere.
    panel.m_cost.visible = this.chosen !== 0 && !isOwn;
    panel.m_cost.show(SWITCH_COST);
    panel.m_btn_opera.set({
      title: isOwn && this.chosen ? "正在修习" : this.chosen ? "切换" : "选这个",
      grayed: isOwn || !this.mayChoose,
    });
    panel.m_btn_reset.visible = isOwn && this.chosen !== 0;
    this.showSpine(row);
  }

  showSpine(row: VQRoleTransferTbl | undefined): void {
    const { roleType, sex, cLv } = DC.selfVo;
    // With the toggle on, the figure wears the job of the element in view; otherwise, or without a
    // row, it is the player's own. A job of 0 has no skin of its own and falls back to the one for
    // level and sex.
    const job = this.ui.m_panel.m_btn_change.selected && row ? row.job : roleType;
    const { player_lv } = VQPlayerLevelTbl.getCfg(cLv) ?? { player_lv: 1 };
    const [path, weapon] =
      job !== 0
        ? LevelMgr.inst.getHeroSkinPathByTransferSex(job, sex)
        : LevelMgr.inst.getHeroSkinPathByLvSex(player_lv, sex);
    void this.createSpine(path, weapon, this.ui.m_panel.m_comp_role, 2);
  }

  async createSpine(
    path: string,
    { slotsName, slotRes }: WeaponSlots,
    holder: UIComponent,
    scale: number,
  ): Promise<void> {
    // Set before the load, so that a later call overwrites it and the earlier one finds a
    // different path when its load ends.
    this.figure = path;
    const templet = await ResManager.loadSpine(path);
    // Another element may have been looked at meanwhile.
    if (!templet || holder.isDisposed || path !== this.figure) return;
    const options = { templet, aniMode: UI_ARMATURE, scale, aniName: UIAniEm.Idle2 };
    const hero = await showSK(path, holder, options);
    SpineSlotChangeMgr.changeSpineSlot(hero, VQResUrlEm.weaponSlotResUrl, slotsName, slotRes);
    holder.data = hero;
  }

  clickOpera(): void {
    const { element } = this;
    if (element === 0) return FloatEffect.upItems("先挑一种元素");
    if (element === this.chosen) return FloatEffect.upItems("正在修习这一种");
    if (!this.mayChoose) return FloatEffect.upItems("点醒三盏，或集齐五件信物后开启");
    const isFirst = DC.selfVo.roleType === 0;
    const name = this.ui.m_panel.m_ctr_state.selectedPage;
    if (!isFirst && !DC.chkItemCostEnough(SWITCH_COST)) return;
    // The element is fixed at the click, so the dialog's answer applies to the tab that was open
    // then.
    askFor(
      isFirst ? "天赋选择确认" : "天赋切换确认",
      isFirst
        ? "本次选择免费，后续可消耗天赋切换石随时切换，是否继续？"
        : `是否切换至${name}元素，${RETURNS}`,
      isFirst ? "确认" : "切换",
      () => this._opera(element),
    );
  }

  _opera(element: number): void {
    VQRoleTalentMgr.ins.takeElement(element);
  }

  override onAwake(): void {
    const { m_panel: panel, m_top, m_btn_back } = this.ui;
    m_btn_back.onClick(this, this.onClosePanel);
    panel.m_btn_change.mode = "check";
    panel.m_btn_change.onClick(this, this.refresh);
    panel.m_ctr_state.onChanged(this, this.refresh);
    panel.m_btn_opera.onClick(this, this.clickOpera);
    offerReset(this, panel.m_btn_reset);
    VQCurrencyBar.fill(m_top, this.module);
  }

  override onEnable(isAni = false): void {
    const { m_panel: panel } = this.ui;
    panel.m_points.visible = isAni;
    if (isAni) {
      showAwakePoints(panel, panel, false);
      panel.m_t0.play();
    }
    // Without a row this asks for the player's own figure, whatever the toggle says.
    this.showSpine(undefined);
    panel.m_ctr_state.selectedIndex = this.chosen;
    // Called outright, because the chosen tab may be the selected one already, and then the index
    // does not change.
    this.refresh();
  }

  private get mayChoose(): boolean {
    const { userRoleTalentData, userFateData } = DC.selfVo;
    return canChooseElement(userRoleTalentData, userFateData.fateIdArr);
  }

  private onSkillClick({ data }: SkillCell): void {
    const skill = (data as [unknown, number] | undefined)?.[1];
    if (skill) openSkillTip(skill, 1);
  }
}
