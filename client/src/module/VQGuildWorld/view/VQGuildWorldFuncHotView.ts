/*
 * Fills a window with the picture, name and description of one activity. Its id comes as the first
 * element of the opening arguments, and an id without a row in the table closes the window at
 * once.
 */
import { SoundEnum } from "../../../../message/enums";
import { UI_VQGuildWorldFuncHotView } from "../../../../res/ui/VQGuildWorld";
import { FUIBase } from "../../../manager/FGUI";
import { VQGuildWorldActivityDescTbl, VQGuildWorldActivityTbl } from "../../../tbl";
import { activityURL } from "../activityURL";

/** An activity of the map that has just been opened. */
export class VQGuildWorldFuncHotView extends FUIBase<UI_VQGuildWorldFuncHotView> {
  static override ui = UI_VQGuildWorldFuncHotView;
  override openSoundId = SoundEnum.VQ_SPECIAL_GET_REWARD_SOUND;

  override onEnable([id]: [activity: number]): void {
    const row = VQGuildWorldActivityTbl.getCfg(id);
    if (!row) return this.close();
    this.ui.m_icon.url = activityURL(row);
    this.ui.m_lab_name.text = row.name;
    this.ui.m_lab_desc.text = VQGuildWorldActivityDescTbl.getDesc(id);
  }
}
