/*
 * Lists the artifact ids it is opened with, each with the level it had before the one-key raise
 * and the level it has now. The old levels come from the copy that VQAntiqueMgr keeps in preData,
 * the new ones from the live record.
 */
import { SoundEnum } from "../../../message/enums";
import { UI_VQAntiqueLvupSucessView } from "../../../res/ui/VQAntique";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { showNameOnPaper } from "./antiqueLook";
import { VQAntiqueMgr } from "./VQAntiqueMgr";

/** What the one-key raise has done, piece by piece. */
export class VQAntiqueLvupSucessView extends FUIBase<UI_VQAntiqueLvupSucessView> {
  static override ui = UI_VQAntiqueLvupSucessView;
  override closesOnMask = true;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onEnable(ids: number[]): void {
    const { m_count, m_list } = this.ui;
    // With no copy, or for an id the copy lacks, the old level reads 0.
    const before = VQAntiqueMgr.inst.preData?.artifactArr ?? {};
    m_count.setVars({ count: ids.length });
    m_list.setData(ids, (id, cell) => {
      cell.m_item.setData(id);
      showNameOnPaper(cell.m_title, id);
      cell.m_old.text = `${before[id]?.lv ?? 0}级`;
      cell.m_now.text = `${DC.selfVo.vq_artifact.artifactArr[id]?.lv ?? 0}级`;
    });
  }
}
