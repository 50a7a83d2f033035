import type { DisplayNode, UIComponent } from "../../../../engine";
import type { AntiqueUserData } from "../../../message/vq/VQAntiqueMsg";
import { SuitEffectsTip } from "../../../res/ui/VQBattle";
import { onDark } from "../../../res/ui/VQCommon";
import { VQAntiqueSuitTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";

/** In a fight: the suits that the hero's magic weapons make, and what each does for him. */
export class VQMagicWeaponSuitEffsTip {
  private readonly ui = SuitEffectsTip.create();

  constructor(parent: UIComponent, antiques: AntiqueUserData) {
    this.ui.m_suits.text = VQMagicWeaponMgr.getActiveSuitDatas(antiques)
      .map(({ suitId, wearCount, effects }) =>
        [
          `[color=${onDark.value}]${VQAntiqueSuitTbl.getCfg(suitId)?.name} ${wearCount}件[/color]`,
          ...effects
            .filter(({ state }) => state)
            .map(({ skillId, skillLv }) => PetMgr.parseSkillDesc(skillId, skillLv)),
        ].join("\n"),
      )
      .join("\n");
    parent.addChild(this.ui.set({ right: 30, bottom: 560, opaque: true }));
  }

  /** A tap on the tip itself does not close it. */
  dontCloseMe(target: DisplayNode): boolean {
    return target === this.ui || this.ui.contains(target);
  }

  dispose(): void {
    this.ui.dispose();
  }
}
