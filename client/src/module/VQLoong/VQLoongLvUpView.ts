/*
 * Fills the panel that follows the opening of a point. It reads the point from the player's
 * current vein number, not from the record it is handed, so that number must already be raised
 * when the panel opens.
 */
import { UI_VQLoongLvUpView } from "../../../res/ui/VQLoong";
import { DC } from "../../manager/DataCenter";
import { VQLoongTbl } from "../../tbl";
import type { VQLoongLvUpData } from "../Tips/records/treasures";
import { TipsBase } from "../Tips/TipsBase";
import { gainsOf, showGain, veinURL } from "./veinLook";

const RISE_SOUND = 10149;

/** Presents the point of the dragon vein that has just been opened. */
export class VQLoongLvUpView extends TipsBase<UI_VQLoongLvUpView, VQLoongLvUpData> {
  static override ui = UI_VQLoongLvUpView;
  override openSoundId = RISE_SOUND;

  override onEnable(record: VQLoongLvUpData): void {
    super.onEnable(record);
    const { m_desc, m_list, m_vein } = this.ui;
    const point = VQLoongTbl.getCfg(DC.selfVo.vq_antiqueData.loong);
    m_desc.text = point?.desc ?? "";
    m_vein.url = point ? veinURL(point.order) : "";
    // Only attributes that differ from the point before on the same page get a line; a page's
    // first point is measured from 0.
    m_list.setData(point ? gainsOf(point) : [], showGain);
  }
}
