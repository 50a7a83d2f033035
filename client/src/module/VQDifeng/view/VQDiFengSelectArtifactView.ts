/*
 * Lays out the event's rewards as cells with a button each; a tap answers the event with that
 * cell's option and closes the view once the event is completed.
 */
import { UI_VQDiFengSelectArtifactView } from "../../../../res/ui/VQDifeng";
import { FUIBase } from "../../../manager/FGUI";
import type { VQDifengEventTbl } from "../../../tbl";
import { ItemMgr } from "../../item/ItemMgr";
import { answerAndClose, showScene } from "./eventLook";

/** Of buried antiques the player takes one. */
export class VQDiFengSelectArtifactView extends FUIBase<UI_VQDiFengSelectArtifactView> {
  static override ui = UI_VQDiFengSelectArtifactView;

  override onEnable(event: VQDifengEventTbl): void {
    showScene(this.ui, event);
    this.ui.m_list.setData(event.reward, ([key, count], cell, option) => {
      cell.m_item.setData(key, count);
      cell.m_title.text = ItemMgr.getItemName(key);
      // The option tells the server which reward was picked; left out, it would be sent as 0.
      cell.m_btn.setClick(() => answerAndClose(this, event, option));
    });
  }
}
