/*
 * Shows the chest's picture and the one item named by the row's `Param1`; the button sends
 * REQUEST_ADVENTURE, which VQAdventureMgr turns into answer 1 for the encounter being played.
 */
import { UI_VQAdventureChestView } from "../../../res/ui/VQAdventure";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { VQAdventureTbl } from "../../tbl";
import { getCommonBoxIcon } from "../../utils/VQViewUtils";
import { AdventureView } from "./AdventureView";
import { showWords } from "./showWords";

/** A chest by the wayside. */
export class VQAdventureChestView extends AdventureView<UI_VQAdventureChestView> {
  static override ui = UI_VQAdventureChestView;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_ok.onClick(this, this.onOpenChest);
  }

  override onEnable(row: VQAdventureTbl): void {
    this.ui.makeFullScreen();
    this.ui.m_chest.url = getCommonBoxIcon(row.icon, false);
    this.ui.m_item.setData(Number(row.Param1), 0);
    showWords(this.ui, row);
  }

  onOpenChest(): void {
    // The screen closes without waiting for the server: the manager itself shows the gain, or
    // reports the end on failure.
    E.ins.event(EventName.REQUEST_ADVENTURE);
    this.close();
  }
}
