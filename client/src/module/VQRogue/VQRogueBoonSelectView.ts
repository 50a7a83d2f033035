/*
 * Shows the offered boons and hands the place of the tapped one to the callback that came with
 * them.
 */
import { UI_VQRogueBoonSelectView } from "../../../res/ui/VQRogue";
import { FUIBase } from "../../manager/FGUI";
import { VQRogueBoonTbl } from "../../tbl";
import { boonSign, boonText } from "./boons";

/** A lamp lets the hero choose one of three. Who closes it may come again. */
export class VQRogueBoonSelectView extends FUIBase<UI_VQRogueBoonSelectView> {
  static override ui = UI_VQRogueBoonSelectView;

  override onEnable([ids, pick]: [ids: readonly number[], pick: (at: number) => void]): void {
    const rows = ids.flatMap((id) => VQRogueBoonTbl.getCfg(id) ?? []);
    this.ui.m_list.setData(rows, (boon, cell, at) => {
      cell.m_sign.icon = boonSign(boon);
      cell.m_title.text = boon.name;
      cell.m_text.text = boonText(boon);
      // The view closes before pick runs. Closing it in another way calls no pick, so nothing is
      // chosen.
      cell.m_btn.setClick(() => {
        this.close();
        pick(at);
      });
    });
  }
}
