import type { DisplayNode, UIComponent } from "../../../../engine";
import type { AntiqueUserData } from "../../../message/vq/VQAntiqueMsg";
import { SuitEffectsTip } from "../../../res/ui/VQBattle";
import { VQAntiqueSuitTbl } from "../../tbl";
import { getHeroAntiqueSuitInfos } from "../../utils/VQViewUtils";

/** The suits that the hero's magic weapons make, by name only. @standIn */
export class VQMagicWeaponSuitEffsTip {
  private readonly ui = SuitEffectsTip.create();

  constructor(parent: UIComponent, antiques: AntiqueUserData) {
    this.ui.m_suits.text = getHeroAntiqueSuitInfos(antiques)
      .map(({ suitID, wearCount }) => `${VQAntiqueSuitTbl.getCfg(suitID)?.name} ${wearCount}件`)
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
