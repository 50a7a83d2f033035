/*
 * Fills the role page from the player's own data and lets him swap the skill of a slot. Enabling
 * the page subscribes to the change events and draws everything once; after that each event
 * redraws its part: general changes through `refreshView`, a new costume through `refreshRole`, a
 * skill record through `refreshSkill`. One slot index runs through all the skill code: it picks
 * the entry of `SLOTS`, the position in `skilltypes` and the shape of the candidates' panel.
 * Choosing a candidate sends a request, and the panel shuts when that has been answered.
 */
import { NodeEvent, type Pointer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { SkillPos } from "../../../message/enums";
import { SkillMSG } from "../../../message/game/SkillMSG";
import { signURL } from "../../../res/ui/VQCommon";
import {
  type RoleProp,
  type SkillChoice,
  type SkillSlot,
  UI_VQRoleTabView,
} from "../../../res/ui/VQRoleTabView";
import { ask, isAsking } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { type ShowProp, VQHeroTbl, VQPlayerLevelTbl, VQPropTbl, VQSkillClientTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showLocalPlayer } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { offerJump } from "../jump/offerJump";
import { titleLevelPicture } from "../VQBeStrong/VQBeStrongConfig";
import { loadBgEffect } from "../VQFashion/view/loadBgEffect";
import { PetCatalogue } from "../VQPet/PetCatalogue";
import { openHeroSkillTip } from "../VQPet/petLists";
import { VQPropMgr } from "../VQProp/VQPropMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQRoleFateCtr } from "../VQRoleFate/VQRoleFateCtr";
import type { VQRoleSkill } from "../VQRoleFate/VQRoleSkill";

const HERO_SCALE = 2;
/**
 * Each pair holds the key by which an attribute is found among the shown properties, and the name
 * of its icon. The cells follow this order, not the `sort` of the table.
 */
const PROPS = [
  ["HP", "life"],
  ["ATK", "attack"],
  ["DEF", "defence"],
  ["SPEED", "boots"],
] as const;
/** Each with what teaches its first skill. */
const SLOTS = [
  ["枪技", "点醒天赋"],
  ["爪技", "点醒天赋"],
  ["符技", "点醒天赋"],
  ["绝技", "选定天赋元素"],
  ["被动", "在命格里激活信物"],
] as const;
/** Rows of `VQGamePanel`. */
const Jump = {
  equipment: 1214,
  fashion: 1223,
  fate: 1271,
  cultivation: 1272,
  headTitle: 1323,
  looks: 1324,
};

/**
 * The numbers are the pages of `m_c1` in a candidate's cell.
 */
enum ChoiceState {
  InUse = 0,
  Spare = 1,
}

/**
 * All of these lead to `refreshView`, which redraws the slots but leaves an open skill panel open,
 * so a change of power does not interrupt a choice.
 */
const CHANGES = [
  EventName.VQ_COMBAT_POWER_CHANGED,
  EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
  EventName.VQ_ROLE_GRADE_CHANGED,
  EventName.VQ_ROLE_SKILLS_CHANGED,
] as const;

/** The role page: the hero, his power, attributes and skills, and the doors to his looks and settings. */
export class VQRoleTabView extends FUIBase<UI_VQRoleTabView> {
  static override ui = UI_VQRoleTabView;

  /**
   * Runs parallel to `SLOTS`: one index gives the position here and the name there. Skill13 stands
   * before Skill12, so index 3 is position 13 and index 4 is position 12; never work out a
   * position from the index.
   */
  readonly skilltypes = [
    SkillPos.Skill2,
    SkillPos.Skill3,
    SkillPos.Skill4,
    SkillPos.Skill13,
    SkillPos.Skill12,
  ];
  allPropDatas: ShowProp[] = [];

  private readonly titleDot = VQReddotManager.ins.findNode(VQReddotConst.headTitle);
  /**
   * An arrow function kept in a field, so that `onDestroy` can hand back the very function that
   * `onAwake` registered.
   */
  private readonly watchTitleDot = (): void => {
    this.ui.m_redNew.visible = VQReddotManager.ins.getReddotCount(VQReddotConst.headTitle) > 0;
  };

  refreshView(): void {
    const { ui } = this;
    const { cLv, shipGrade } = DC.selfVo;
    this.refreshPropList();
    this.showSkills();
    ui.m_fight.text = `战力   ${StringUtils.convertNum(DC.getHeroPower())}`;
    ui.m_lvIcon.icon = titleLevelPicture(cLv);
    ui.m_lvName.text = `${VQPlayerLevelTbl.getCfg(cLv)?.lv_name ?? ""} · ${shipGrade}级`;
    ui.m_name.text = DC.getNickname();
  }

  /** A skill has changed: the choice is made. */
  refreshSkill(): void {
    this.ui.m_skillPanel.visible = false;
    this.showSkills();
  }

  private showSkills(): void {
    // A position without a skill gets id 0, which the cell then shows as locked.
    const skills = this.skilltypes.map((skillType) => ({
      skillId: VQRoleFateCtr.ins.getSkillByType(skillType)?.id ?? 0,
      skillType,
    }));
    this.ui.m_list_skill.setData(skills, (skill, cell, at) =>
      this.skillItemRender(at, cell, skill),
    );
  }

  skillItemRender(index: number, cell: SkillSlot, { skillId }: VQRoleSkill): void {
    cell.data = [index, skillId];
    const [name, teacher] = SLOTS[index];
    cell.title = name;
    cell.m_skill.icon = skillId ? PetCatalogue.parseSkillIcon(skillId) : signURL("lock");
    // Page 1 is the empty slot, page 0 the filled one. The button for changing is hidden on an
    // empty slot, so the panel is never opened for a position without a skill.
    cell.m_empty.selectedIndex = Number(skillId === 0);
    cell.m_btn_change.visible = skillId !== 0;
    cell.m_btn_change.setClick(() => this.onSkillClick(index, cell));
    // The icon of a filled slot opens the skill's details; that of an empty one tells how to learn
    // it. Index 3 without a skill floats "选定天赋元素后学会".
    cell.m_skill.setClick(() =>
      skillId ? this.onSkillDetailClick(skillId) : FloatEffect.upItems(`${teacher}后学会`),
    );
  }

  /** Opens the panel of a slot's candidates with its arrow on the slot, or shuts it again. */
  onSkillClick(index: number, cell: SkillSlot): void {
    const { m_skillPanel: panel, m_list_skill } = this.ui;
    // Shuts only when it is open on this very slot. Open on slot 1, a tap on slot 3 keeps it
    // visible and moves it there; a second tap on slot 3 hides it.
    panel.visible = !(panel.visible && panel.data === index);
    if (!panel.visible) return;
    panel.data = index;
    // First slot, last slot and those between have a page each: of five cells, index 0 gives 0,
    // index 4 gives 2, and 1 to 3 give 1.
    panel.m_c1.selectedIndex = index === 0 ? 0 : index === m_list_skill.numItems - 1 ? 2 : 1;
    // The cell's position is relative to its list, while the panel is placed in the view's space,
    // so the corner goes through global coordinates.
    const corner = cell.localToGlobal(0, 0);
    const { x } = this.ui.globalToLocal(corner.x, corner.y);
    // Brings the middle of the arrow to the middle of the cell. A cell at 200 with a width of 100
    // has its middle at 250; an arrow at 40 with a width of 20 puts the panel at 250 - 40 - 10 =
    // 200.
    panel.x = x + cell.width / 2 - panel.m_arrow.x - panel.m_arrow.width / 2;
    panel.m_t0.play();
    this.refreshSkillList(index);
  }

  refreshSkillList(index: number): void {
    const skillType = this.skilltypes[index];
    // The candidates are the player's own skills of this position, the one in use among them.
    const candidates = DC.selfVo.skillArr
      .filter(({ pos }) => pos === skillType)
      .map(({ id }): VQRoleSkill => ({ skillId: id, skillType }));
    this.ui.m_skillPanel.m_list.setData(candidates, (skill, cell, at) =>
      this.skillItemRender2(at, cell, skill),
    );
  }

  skillItemRender2(index: number, cell: SkillChoice, skill: VQRoleSkill): void {
    const isUsed = VQRoleFateCtr.ins.getSkillByType(skill.skillType)?.id === skill.skillId;
    const state = isUsed ? ChoiceState.InUse : ChoiceState.Spare;
    cell.data = [index, skill.skillId];
    cell.title = VQSkillClientTbl.getCfg(skill.skillId)?.name ?? "";
    cell.m_c1.selectedIndex = state;
    cell.m_skill.icon = PetCatalogue.parseSkillIcon(skill.skillId);
    cell.m_skill.setClick(() => this.onSkillDetailClick(skill.skillId));
    // The state is the one found when the cell was drawn, so a tap is judged by what the list
    // showed.
    cell.m_btn_change.setClick(() => this.onSkillClickUse(skill, state));
  }

  onSkillDetailClick(skillId: number): void {
    openHeroSkillTip(skillId);
  }

  /**
   * Sends the position first and the skill second. The panel stays open until the answer arrives,
   * as only then `refreshSkill` runs.
   */
  onSkillClickUse({ skillId, skillType }: VQRoleSkill, state: ChoiceState): void {
    // Until another choice is answered, he can come back to the one in use.
    if (state === ChoiceState.InUse && !isAsking(this, eCmdType.useRoleSkill))
      return FloatEffect.upItems("正在使用中");
    const value: [number, number] = [skillType, skillId];
    ask(this, eCmdType.useRoleSkill, { value, parallel: true }, this.refreshSkill);
  }

  refreshRole(): void {
    const { m_container, m_roleBg } = this.ui;
    const hero = VQHeroTbl.getCfg(DC.selfVo.job);
    void showLocalPlayer(m_container, HERO_SCALE);
    // Both paths hang on `show_bj`: a hero without it gets neither a background picture nor an
    // effect.
    m_roleBg.icon = hero?.show_bj ? `dynamic/fashion/${hero.show_bj}.png` : "";
    void this.loadRoleSkin(hero?.show_bj ? `dynamic/uieffect/fashion/${hero.show_effect}` : "");
  }

  loadRoleSkin(path: string): Promise<void> {
    return loadBgEffect(path, this.ui.m_effect);
  }

  refreshPropList(): void {
    this.allPropDatas = VQPropTbl.getShowProps(VQPropMgr.getLocalHeroFinalProp()).sort(
      (a, b) => a.sort - b.sort,
    );
    this.ui.m_list_prop.setData(PROPS, (_, cell, index) => this.onRenderPList(index, cell));
  }

  onRenderPList(index: number, cell: RoleProp): void {
    const [key, sign] = PROPS[index];
    // An attribute that is missing from the shown properties reads as 0 instead of leaving the
    // cell without a number.
    const value = this.allPropDatas.find(({ uid }) => uid === key)?.value ?? 0;
    cell.set({ title: VQPropTbl.getName(key), icon: signURL(sign) });
    cell.m_value.text = StringUtils.convertNum(value);
  }

  override onAwake(): void {
    const { ui } = this;
    const dots = VQReddotManager.ins;
    // What a skill's own window hears leaves the choice open.
    ui.on(NodeEvent.CLICK, this, ({ target }: Pointer) => {
      // Taps on the slots are left to their own handlers. Without the exception for the list, the
      // tap that opens the panel could shut it again right here.
      const { m_skillPanel: panel, m_list_skill } = ui;
      if (!panel.contains(target) && !m_list_skill.contains(target)) panel.visible = false;
    });
    offerJump(this, ui.m_btn_headTitle, Jump.headTitle);
    offerJump(this, ui.m_btn_looks, Jump.looks);
    offerJump(this, ui.m_btn_fashion, Jump.fashion);
    offerJump(this, ui.m_btn_equip, Jump.equipment);
    offerJump(this, ui.m_btn_cultivation, Jump.cultivation);
    offerJump(this, ui.m_btn_fate, Jump.fate);
    ui.m_btn_setting.onClick(this, () => JumpView.openNamed(UINameConst.VQSettingMainView.uiName));
    dots.bindReddot(ui.m_btn_headTitle.m_red, VQReddotConst.headTitle);
    dots.bindReddot(ui.m_btn_looks.m_red, VQReddotConst.setting);
    dots.bindReddot(ui.m_btn_fashion.m_red, VQReddotConst.fashion);
    dots.bindReddot(ui.m_btn_cultivation.m_red, VQReddotConst.cultivation);
    dots.bindReddot(ui.m_btn_fate.m_red, VQReddotConst.roleFate);
    this.titleDot?.registerCountChangedCallback(this.watchTitleDot);
    // Sets the mark by the count as it stands now, without waiting for the next change.
    this.watchTitleDot();
  }

  override onEnable(): void {
    for (const event of CHANGES) E.ins.on(event, this, this.refreshView);
    E.ins.on(EventName.VQ_FASHION_NEW_WEAR_CHANGE, this, this.refreshRole);
    GSMIns.onRecord(SkillMSG, this, this.refreshSkill);
    // Each time the page comes up, no choice is open, whatever slot the panel served last.
    this.ui.m_skillPanel.visible = false;
    this.refreshView();
    this.refreshRole();
  }

  override onDestroy(): void {
    // The node belongs to the shared red dot manager and outlives this view; left registered, the
    // callback would go on touching a destroyed page.
    this.titleDot?.unRegisterCountChangedCallback(this.watchTitleDot);
  }
}
