/*
 * Presents a pet after a talent gain, with its grade, figure, latest awakening talent and the
 * props that came with it. Opening it stores the pet, starts the entrance animation and refreshes
 * the view, which draws the pet first and the talent after it. The talent found there is kept in a
 * field, so that a tap on the icon can open its skill. A further button opens the effect panel for
 * the same pet.
 */
import type { UI } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { valueLine } from "../../../res/ui/VQCommon";
import { UI_VQPetTalentActiveView } from "../../../res/ui/VQPetTalentActive";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { SpineSlotChangeMgr } from "../../manager/SpineSlotChangeMgr";
import { type AttrPair, type VQPetTalentTbl, VQPetTbl, VQQualityTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { getReachedTalents } from "../combat/world/petTalents";
import { frolic, showLargePet } from "../VQPet/petFigure";
import { openSkillTip } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { aroundNode, freshTalent } from "./rules";
import { gainsBetween, showGain } from "./talentGains";
import { TALENT_ICONS, UI_EFFECTS } from "./ways";

const ENTRANCE_SOUND = 10149;
const REBIRTH_GRADES = 10;

/** Presents a pet with the last great talent that it has gained. */
export class VQPetTalentActiveView extends FUIBase<UI_VQPetTalentActiveView> {
  static override ui = UI_VQPetTalentActiveView;
  override blockOther = true;
  override closesOnMask = true;

  _pet: DeputyGS2C | undefined;
  _cfg: VQPetTalentTbl | undefined;

  private gains: AttrPair[] = [];

  refreshView(): void {
    const { ui, _pet: pet } = this;
    const row = pet && VQPetTbl.getCfg(pet.cfgId);
    if (!row) return;
    const talents = DC.selfVo.userPetTaletData;
    const [isStarred, fullGrade] = PetMgr.getPetQuality(row.id);
    // Grades above ten are brought back into the base range by their remainder, so 13 is shown as
    // 3, while 10 itself stays 10.
    const grade = fullGrade > REBIRTH_GRADES ? fullGrade % REBIRTH_GRADES : fullGrade;
    ui.m_qualityLight.quality = grade;
    ui.m_name.set({
      text: PetMgr.getPetName(row.id, talents),
      color: VQQualityTbl.getColor(grade),
    });
    ui.m_qSign.icon = PetMgr.getPetQualitySign(grade, isStarred);
    void showLargePet(ui.m_spine, row, talents).then(frolic);
    this.refreshTalentInfo(pet, row);
  }

  onRenderPropItem(index: number, item: UI<ReturnType<typeof valueLine>>): void {
    showGain(this.gains[index], item);
  }

  async showEffSpine(cfg: VQPetTalentTbl): Promise<void> {
    const { m_eff_a } = this.ui.m_skillComp;
    const effect = await showSK(`${UI_EFFECTS}petTalent/tx_ChuXianXiaLuo_a`, m_eff_a, {
      ay: 0.5,
      scale: m_eff_a.scaleX,
      loop: false,
    });
    // Puts the talent's own icon into the effect's slot, which can happen only once the effect has
    // loaded. The icon is named without its extension, so "a.png" is passed as "a".
    SpineSlotChangeMgr.changeSpineSlot(
      effect,
      TALENT_ICONS,
      ["JIneng"],
      [cfg.talentIcon.replace(".png", "")],
    );
  }

  onClickIcon(): void {
    // A talent without a passive skill has nothing to open, and the tap does nothing.
    const skillId = this._cfg?.skill_passive_id?.at(0);
    if (skillId) openSkillTip(skillId, 1);
  }

  override onAwake(): void {
    this.ui.m_list_prop.itemRenderer = (index, item) => this.onRenderPropItem(index, item);
    this.ui.m_skillComp.onClick(this, this.onClickIcon);
    this.ui.m_btn_show.onClick(this, this.onClickShow);
  }

  override onEnable(pet: DeputyGS2C): void {
    const { m_img_stone, m_t0 } = this.ui;
    this._pet = pet;
    m_img_stone.url = VQResUrlEm.BgHardStone;
    // The hook is in place before the animation starts, so the sound is ready when playback
    // reaches "go".
    m_t0.setHook("go", () => SoundUtils.ins.playSoundById(ENTRANCE_SOUND));
    m_t0.play();
    this.refreshView();
  }

  private onClickShow(): void {
    const { _pet: args } = this;
    if (args) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTalentActiveEffectView, { args });
  }

  private refreshTalentInfo(pet: DeputyGS2C, row: VQPetTbl): void {
    const { ui } = this;
    const talent = PetMgr.getPetTalentData(row.id);
    // Takes the last awakening entry among the reached talents and keeps it for the icon's tap.
    const cfg = (this._cfg = getReachedTalents(talent ?? null).findLast(
      ({ Awakening }) => Awakening,
    ));
    // Without a talent record or an awakening talent, the props, title and hint stay as they were
    // and no effect is played.
    if (!talent || !cfg) return;
    const skillId = cfg.skill_passive_id?.at(0);
    // A talent with a skill shows only what its own node changed; one without shows everything
    // gained since a fresh record. The hint below follows the same split, so the two must change
    // together.
    this.gains = skillId
      ? gainsBetween(pet, ...aroundNode(talent, cfg))
      : gainsBetween(pet, freshTalent(row), talent);
    ui.m_list_prop.numItems = this.gains.length;
    ui.m_skillComp.title = cfg.talentName;
    ui.m_desc.set({
      text: PetMgr.parseSkillDesc(skillId ?? 0, 1, true),
      visible: skillId !== undefined,
    });
    ui.m_hint.text = skillId ? "点击图标查看技能" : "天赋至今带来的全部提升";
    void this.showEffSpine(cfg);
  }
}
