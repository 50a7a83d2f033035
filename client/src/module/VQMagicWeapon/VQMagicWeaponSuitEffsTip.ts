/*
 * Builds a tip that lists the active suits of a set of magic weapons, with the effects that are
 * awake. All of it is read once in the constructor, so a later change of the weapons needs a new
 * tip. The owner asks `dontCloseMe` about a tapped node and calls `dispose` when the tip is done
 * with.
 */
import type { DisplayNode, UIComponent } from "../../../../engine";
import type { AntiqueUserData } from "../../../message/vq/VQAntiqueMsg";
import { SuitEffectsTip } from "../../../res/ui/VQBattle";
import { enter, motions } from "../../../res/ui/VQCommon";
import { VQAntiqueSuitTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";

/** In a fight: the suits that the hero's magic weapons make, and what each does for him. */
export class VQMagicWeaponSuitEffsTip {
  private readonly ui = SuitEffectsTip.create();

  constructor(parent: UIComponent, antiques: AntiqueUserData) {
    const suits = VQMagicWeaponMgr.getActiveSuitDatas(antiques);
    parent.addChild(this.ui);
    this.ui.m_suits.setData(suits, ({ suitId, wearCount, minQuality, effects }, cell) => {
      cell.m_icon.icon = VQMagicWeaponMgr.getSuitIcon(suitId, minQuality);
      cell.m_title.text = VQAntiqueSuitTbl.getCfg(suitId)?.name ?? "";
      cell.m_title.color = ItemMgr.getQualityColor(minQuality - 1, true);
      cell.m_count.text = `${wearCount}件`;
      // Sleeping effects are left out, and each of the others gets a line of its own at its
      // present level.
      cell.m_desc.text = effects
        .filter(({ state }) => state)
        .map(({ skillId, skillLv }) => PetMgr.parseSkillDesc(skillId, skillLv))
        .join("\n");
    });
    enter([this.ui], motions.tip);
  }

  /** A tap on the tip itself does not close it. */
  dontCloseMe(target: DisplayNode): boolean {
    // A tap mostly lands on a child, so the nodes inside the tip count as well.
    return target === this.ui || this.ui.contains(target);
  }

  dispose(): void {
    this.ui.dispose();
  }
}
