/*
 * Announces that a suit has lit its skill, with the icon, name and description of that skill and
 * the name of the suit; it draws once, from the suit id it is opened with.
 */
import { SoundEnum } from "../../../message/enums";
import { UI_VQZhenBaoSkillUpSuccessView } from "../../../res/ui/VQAntique";
import { FUIBase } from "../../manager/FGUI";
import { VQArtifactSkillTbl, VQArtifactSuitTbl } from "../../tbl";
import { onLinkSkill } from "../../utils/VQViewUtils";
import { PetMgr } from "../VQPet/PetMgr";

/** A suit has lit its skill on the wall. */
export class VQZhenBaoSkillUpSuccessView extends FUIBase<UI_VQZhenBaoSkillUpSuccessView> {
  static override ui = UI_VQZhenBaoSkillUpSuccessView;
  override closesOnMask = true;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onEnable(suitId: number): void {
    const { ui } = this;
    const suit = VQArtifactSuitTbl.getCfg(suitId);
    // An unknown suit closes the panel before any of its texts are filled.
    if (!suit) return this.close();
    ui.m_icon.url = PetMgr.parseSkillIcon(suit.suitEffect0);
    ui.m_lab_name.text = VQArtifactSkillTbl.getCfg(suit.suitEffect0)?.desc ?? "";
    ui.m_lab_suit.text = `“${suit.name}”凑齐了，墙上的灯认得它们`;
    ui.m_lab_desc.text = PetMgr.parseSkillDesc(suit.suitEffect0, 1);
    // Links inside the description go to the shared skill handler.
    ui.m_lab_desc.onLink(this, onLinkSkill);
  }
}
