/*
 * Shows the skills of the wall as nine lamps and details the chosen one. A redraw computes the
 * info of each lamp and keeps it in the button's data; choose then fills the detail panel, and
 * hindrance reads that data to decide whether the raise button is live. So lamps must be refreshed
 * before choose runs. A raise goes out through the manager, and its event comes back to play the
 * effect and refresh the one lamp.
 */
import { type SkillButton, UI_VQArtifactSkillView } from "../../../res/ui/VQAntique";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQArtifactSkillTbl, VQArtifactSuitTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { onLinkSkill } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { showWay } from "../kit/showWay";
import { suitsOfSkill } from "../VQAntique/rules";
import { VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { PetMgr } from "../VQPet/PetMgr";
import {
  type ArtifactSkillInfo,
  ArtifactSkillState,
  levelRowOf,
  VQArtifactSkillMgr,
} from "./VQArtifactSkillMgr";

/**
 * How many suits the hint names at most; further ones are left out of the text.
 */
const MOST_SUITS = 4;

/** The wall whose lamps are lit by suits, and burn the brighter the more the collection is worth. */
export class VQArtifactSkillView extends FUIBase<UI_VQArtifactSkillView> {
  static override ui = UI_VQArtifactSkillView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_ANTIQUE_UPDATE,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  skillBtns: SkillButton[] = [];
  /**
   * Slot of the lamp in the detail panel, counted from 0 like skillBtns.
   */
  private chosen = 0;

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_up.onClick(this, this.onUp);
    ui.m_lab_desc.onLink(this, onLinkSkill);
    this.skillBtns = [
      ui.m_skill0,
      ui.m_skill1,
      ui.m_skill2,
      ui.m_skill3,
      ui.m_skill4,
      ui.m_skill5,
      ui.m_skill6,
      ui.m_skill7,
      ui.m_skill8,
    ];
    // Name, icon and click belong to the slot and are set once; level, state and red dot change
    // and are set on refresh.
    this.skillBtns.forEach((button, slot) => {
      const skill = VQArtifactSkillTbl.findCfgByBlockID(slot + 1);
      // A slot without a skill in the table hides its lamp.
      button.visible = skill !== undefined;
      button.m_icon.url = PetMgr.parseSkillIcon(skill?.skillID ?? 0);
      button.m_title.text = skill?.desc ?? "";
      button.onClick(this, () => this.choose(slot));
    });
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_ARTIFACT_SKILL_UP, this, this.onArtifactSkillUpgrade);
    // Must come before the search below, which relies on the red dots that it sets.
    this.redraw();
    const due = this.skillBtns.findIndex(({ m_red }) => m_red.visible);
    // Opens on the first lamp that can be raised; findIndex gives -1 if there is none, which
    // becomes slot 0.
    this.choose(Math.max(0, due));
  }

  /**
   * Reads the new level from the record, which the manager has updated before it raises the event.
   */
  onArtifactSkillUpgrade(skillID: number): void {
    const worth = VQAntiqueMgr.getTotalPrice();
    const slot = (VQArtifactSkillTbl.getCfg(skillID)?.blockID ?? 0) - 1;
    const button = this.skillBtns.at(slot);
    // An unknown skill gives slot -1, and at(-1) would return the last lamp, so the sign has to be
    // checked as well.
    if (slot < 0 || !button) return;
    const info = VQArtifactSkillMgr.instance.getArtifactSkillInfo(slot, worth);
    // Level 1 means that the skill has just been lit; higher levels play the other effect.
    const effect = info.level === 1 ? button.m_effect : button.m_effectUp;
    effect.visible = true;
    ResManager.getResAndPlayGloader(effect, "VQEffectCultivationPropUp", "Effect", () => {
      effect.visible = false;
    });
    this.refreshSkillButtonDynamicStates(button, info);
    // The panel is redrawn even if another lamp was raised, and the choice stays where it was.
    this.choose(this.chosen);
  }

  refreshSkillButtonDynamicStates(button: SkillButton, info: ArtifactSkillInfo): void {
    // The lamp knows no state above Activated: CanUpgrade (3) and Full (4) both show as 2, and the
    // red dot tells a possible rise.
    button.m_state.selectedIndex = Math.min(info.state, ArtifactSkillState.Activated);
    button.m_lab_level.setVars({ value: info.level });
    button.m_red.visible = mayRise(info.state);
    // Kept for hindrance, which judges by this object and does not compute the state again.
    button.data = info;
  }

  protected override redraw(): void {
    const worth = VQAntiqueMgr.getTotalPrice();
    this.ui.m_lab_price.text = `满架估价 ${StringUtils.convertNum(worth)}`;
    this.skillBtns.forEach((button, slot) => {
      const info = VQArtifactSkillMgr.instance.getArtifactSkillInfo(slot, worth);
      this.refreshSkillButtonDynamicStates(button, info);
    });
    this.choose(this.chosen);
  }

  private choose(slot: number): void {
    const { ui } = this;
    const skill = VQArtifactSkillTbl.findCfgByBlockID(slot + 1);
    const row = skill && levelRowOf(skill.skillID);
    // A slot without a skill or level row leaves the former choice and its panel untouched.
    if (!skill || !row) return;
    // Set before hindrance is called below, since that looks up the lamp by this.chosen.
    this.chosen = slot;
    this.skillBtns.forEach((button, at) => (button.m_chosen.selectedIndex = Number(at === slot)));
    const worth = VQAntiqueMgr.getTotalPrice();
    const info = VQArtifactSkillMgr.instance.getArtifactSkillInfo(slot, worth);
    ui.m_lab_name.text = skill.desc;
    ui.m_lab_lv.text = info.level > 0 ? `${info.level}级` : "未点亮";
    // An unlit skill is described as it would be at level 1.
    ui.m_lab_desc.text = PetMgr.parseSkillDesc(skill.skillID, Math.max(1, info.level));
    const isFull = info.state === ArtifactSkillState.Full;
    ui.m_lab_next.text = isFull
      ? "已经亮到最亮"
      : `估价到${StringUtils.convertNum(info.nextWorth)}、角色${row.unlockLv}级，可到${info.level + 1}级`;
    showWay(ui.m_bar, worth, isFull ? undefined : info.nextWorth, "");
    // Any one of these suits is enough to light the skill, so they are listed as alternatives.
    const suits = VQArtifactSuitTbl.getAllCfg().filter(
      ({ suitEffect0 }) => suitEffect0 === skill.skillID,
    );
    const names = suits.slice(0, MOST_SUITS).map(({ id, name }) => {
      const [held, total] = VQAntiqueMgr.inst.getAntiqueCollectPec(id);
      return `${name} ${held}/${total}`;
    });
    ui.m_lab_suits.text = `凑齐其中一套就能点亮：${names.join("、")}`;
    ui.m_btn_up.title = isFull ? "已满级" : info.level > 0 ? "提升" : "点亮";
    // Needs m_lab_next to be written already: for a full skill hindrance returns that text.
    const isDue = this.hindrance(skill.skillID) === "";
    ui.m_btn_up.grayed = !isDue;
    ui.m_btn_up.m_red.visible = isDue;
  }

  private onUp(): void {
    const skill = VQArtifactSkillTbl.findCfgByBlockID(this.chosen + 1);
    if (!skill) return;
    // Checked again at the click: a grayed button still answers, with the reason as floating text.
    const reason = this.hindrance(skill.skillID);
    if (reason) return FloatEffect.upItems(reason);
    VQArtifactSkillMgr.instance.raise(skill.skillID);
  }

  /**
   * Empty when the chosen skill can be raised, otherwise the first reason that applies: full, role
   * level, suit, and last the worth. The id must be that of the chosen lamp, because the state
   * comes from there.
   */
  private hindrance(skillId: number): string {
    const { state } = this.skillBtns[this.chosen].data as ArtifactSkillInfo;
    if (mayRise(state)) return "";
    if (state === ArtifactSkillState.Full) return this.ui.m_lab_next.text;
    const { unlockLv = 0 } = levelRowOf(skillId) ?? {};
    if (DC.selfVo.shipGrade < unlockLv) return `角色${unlockLv}级才能点亮`;
    const hasSuit = suitsOfSkill(skillId, DC.selfVo.vq_artifact).length > 0;
    return hasSuit ? "估价还不够" : "还差一整套古董";
  }
}

/**
 * The two states in which a request makes sense; red dot and button both go by this.
 */
const mayRise = (state: ArtifactSkillState): boolean =>
  state === ArtifactSkillState.CanActivate || state === ArtifactSkillState.CanUpgrade;
