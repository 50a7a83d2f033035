/*
 * Extends the shared popup of a new artifact with an animated figure, the skill text, and lists of
 * attributes and star effects. The base's onEnable runs first, since it sets the id that
 * everything here is looked up by.
 */
import { UI_VQGetNewArtifact3View } from "../../../res/ui/VQAntique";
import { VQArtifactTbl } from "../../tbl";
import { onLinkSkill, showSK } from "../../utils/VQViewUtils";
import type { VQGetNewArtifactData } from "../Tips/records/gains";
import { VQAntiqueMgr } from "../VQAntique/VQAntiqueMgr";
import { showZhiBaoProps, showZhiBaoStarEffectItems } from "../VQAntique/zhiBao";
import { PetMgr } from "../VQPet/PetMgr";
import { NewArtifactView } from "./NewArtifactView";

const SPINE_SCALE = 2.3;

/** A top treasure, with all that it will do. */
export class VQGetNewArtifact3View extends NewArtifactView<UI_VQGetNewArtifact3View> {
  static override ui = UI_VQGetNewArtifact3View;

  override onAwake(): void {
    this.ui.m_btn_confirm.onClick(this, this.onClosePanel);
    this.ui.m_lab_skill.onLink(this, onLinkSkill);
  }

  override onEnable(record: VQGetNewArtifactData): void {
    super.onEnable(record);
    const { ui, id } = this;
    const row = VQArtifactTbl.getCfg(id);
    // An id without a row keeps just what the base has filled in.
    if (!row) return;
    const spine = VQAntiqueMgr.inst.getSpine(id);
    // The still icon gives way to the spine and remains for pieces that have none.
    ui.m_icon.visible = !spine;
    if (spine) void showSK(spine, ui.m_spine, { scale: SPINE_SCALE, ay: 0.9 });
    ui.m_bg.url = "dynamic/ui/uibg/zhibaobg2.png";
    ui.m_lab_skill.text = PetMgr.parseSkillDesc(row.skill?.[0] ?? 0, 0, false);
    // Star 0 is passed here and below, as the piece is new.
    showZhiBaoProps(ui.m_list_prop, id, 0);
    showZhiBaoStarEffectItems(ui.m_list_star, row, 0);
  }

  override onClosePanel(): void {
    this.collect();
  }
}
