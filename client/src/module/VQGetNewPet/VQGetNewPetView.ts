/*
 * Presents a newly gained pet with its figure, skills, passives and properties, then lets it fly
 * off when the view closes. Opening stores the pet from the record, draws it and, if auto
 * exploration is open, pauses that under this view's name. Closing goes through a flight before
 * the inherited close runs; destruction lifts the pause and tells the popup queue to go on.
 */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { UI_VQGetNewPetView } from "../../../res/ui/VQGetNewPet";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import { shownGrade } from "../item/rewardLook";
import type { VQGetNewPetData } from "../Tips/records/gains";
import { TipsBase } from "../Tips/TipsBase";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { closeAfterFlight } from "../VQFly/closeAfterFlight";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { playGainSound } from "../VQPet/gainSound";
import { frolic, showLargePet } from "../VQPet/petFigure";
import {
  openSkillTip,
  showPassives,
  showPlaque,
  showShortProps,
  showSkills,
  showTags,
} from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { VQPropMgr } from "../VQProp/VQPropMgr";

/** A new pet in turning rays, with all that it can do. */
export class VQGetNewPetView extends TipsBase<UI_VQGetNewPetView, VQGetNewPetData> {
  static override ui = UI_VQGetNewPetView;
  override closesOnMask = true;

  private pet: DeputyGS2C | null | undefined;

  refresh(): void {
    const { ui, pet } = this;
    const row = pet && VQPetTbl.getCfg(pet.cfgId);
    // Without a pet or its row nothing is filled in here, and no sound is played.
    if (!row) return;
    const talents = DC.selfVo.userPetTaletData;
    const onLink = this.onLink.bind(this);
    const grade = shownGrade(row.quality);
    // The rest is filled in without waiting for the figure, which starts to frolic once it is
    // there.
    void showLargePet(ui.m_spine, row, talents).then(frolic);
    ui.m_light.quality = grade;
    ui.m_story.text = row.desc;
    showPlaque(ui.m_name, row, PetMgr.getPetName(row.id, talents));
    showTags(ui.m_list_tag, row);
    showSkills(ui.m_skills, row, onLink);
    showShortProps(ui.m_list_propShort, VQPropMgr.getPetProp({ pet }));
    showPassives(ui, row, onLink);
    this.playSound(grade);
  }

  playSound(grade: number): void {
    playGainSound(grade);
  }

  onLink(skillId: number, lv: number, style = 0): void {
    openSkillTip(skillId, lv, style);
  }

  override closePanel(): void {
    const { pet, ui } = this;
    // At alpha 0 the view is no longer seen, and another call must not start a second flight.
    if (ui.alpha === 0) return;
    const middle = ui.m_spine.localToGlobal(ui.m_spine.width / 2, ui.m_spine.height / 2);
    // Yields false when there is no pet to send off.
    const fly = (land?: () => void) => !!pet && VQFlyMgr.inst.flyPet(pet, middle, land);
    closeAfterFlight(this, fly, () => super.closePanel());
  }

  override onEnable(record: VQGetNewPetData): void {
    super.onEnable(record);
    this.pet = record?.newPetInfo;
    this.refresh();
    this.ui.m_img_ray.url = VQResUrlEm.BgSunRay;
    if (VQAutoExploreMgr.ins.isOpen)
      VQAutoExploreMgr.ins.setPause(true, UINameConst.VQGetNewPetView.uiName);
    closeByItself(this, this.closePanel);
  }

  override onDestroy(): void {
    // The name has to match the one given to setPause in onEnable.
    VQAutoExploreMgr.ins.setPause(false, UINameConst.VQGetNewPetView.uiName);
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }
}
