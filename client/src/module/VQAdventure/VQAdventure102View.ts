/*
 * Shows the words and the gift of an encounter from its row. The take button raises the request
 * before it closes the view, so the request comes ahead of the closing event that the base class
 * sends on disable.
 */
import { UI_VQAdventure102View } from "../../../res/ui/VQAdventure";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { VQAdventureTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { AdventureView } from "./AdventureView";
import { showWords } from "./showWords";

/** Somebody has told something, and leaves a gift. */
export class VQAdventure102View extends AdventureView<UI_VQAdventure102View> {
  static override ui = UI_VQAdventure102View;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_take.onClick(this, () => {
      E.ins.event(EventName.REQUEST_ADVENTURE);
      this.close();
    });
  }

  override onEnable(row: VQAdventureTbl): void {
    // For this kind of encounter Param1 is read as the id of the item given.
    this.ui.m_item.url = ItemMgr.getItemIcon(Number(row.Param1));
    showWords(this.ui, row);
  }
}
