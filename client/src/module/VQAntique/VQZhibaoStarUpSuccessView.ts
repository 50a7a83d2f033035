/*
 * Fills a celebration window for one artifact from its config row and the player's own record,
 * with the drawing helpers that other artifact code exports.
 */
import { SoundEnum } from "../../../message/enums";
import { UI_VQZhibaoStarUpSuccessView } from "../../../res/ui/VQAntique";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQArtifactTbl } from "../../tbl";
import { showArtifactStar, VQAntiqueMgr } from "./VQAntiqueMgr";
import { bigStarsAt, showZhiBaoProps, showZhiBaoStarEffectItems } from "./zhiBao";

const EFFECT_DELAY_MS = 400;

/** A top treasure has a new big star, and with it a new privilege. */
export class VQZhibaoStarUpSuccessView extends FUIBase<UI_VQZhibaoStarUpSuccessView> {
  static override ui = UI_VQZhibaoStarUpSuccessView;
  override closesOnMask = true;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  /**
   * The second argument is not read here: the stars, properties and privileges follow the record
   * as it stands when the window opens.
   */
  override onEnable([id]: [id: number, starBefore: number]): void {
    const { ui } = this;
    const row = VQArtifactTbl.getCfg(id);
    const piece = DC.selfVo.vq_artifact.artifactArr[id];
    // Without a row or a record there is nothing to draw, so the window closes before a widget is
    // touched.
    if (!row || !piece) return this.close();
    ui.m_icon.url = VQAntiqueMgr.inst.getIcon(id);
    showArtifactStar(ui.m_stars, piece, true);
    showZhiBaoProps(ui.m_list_prop, id, piece.star, true);
    const lit = bigStarsAt(id, piece.star);
    showZhiBaoStarEffectItems(ui.m_list_star, row, lit, true, EFFECT_DELAY_MS);
  }
}
