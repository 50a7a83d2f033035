/*
 * Presents one newly lit lamp, with its name, description, spine and sound looked up in the tables
 * from the id in the arguments.
 */
import { UI_VQHQHLGetView } from "../../../res/ui/VQHQ/lamp";
import { FUIBase } from "../../manager/FGUI";
import { VQHQ2LevelTbl, VQHQ2Tbl, VQItemTbl, VQSkinTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { playGainSound } from "../VQPet/gainSound";

/** A soul lamp burns for the first time. */
export class VQHQHLGetView extends FUIBase<UI_VQHQHLGetView> {
  static override ui = UI_VQHQHLGetView;

  override onEnable([id]: [lamp: number, _isRaised: boolean]): void {
    const { ui } = this;
    const row = VQHQ2Tbl.getCfg(id);
    // The look comes from the lamp's row for level 1; if no skin is found, the spine is left as it
    // was.
    const skin = VQSkinTbl.getCfg(VQHQ2LevelTbl.getCfg(id, 1)?.square ?? 0);
    ui.m_name.text = row?.name ?? "";
    ui.m_desc.text = VQItemTbl.getCfg(id)?.desc ?? "";
    if (skin) void showSK(VQResUrlEm.skillBaseUrl + skin.res, ui.m_spine);
    playGainSound(row?.quality ?? 1);
  }
}
