import { UI_VQYMLBadgeBagView } from "../../../../res/ui/VQYaoMingLu";
import { DC } from "../../../manager/DataCenter";
import { FUIBase } from "../../../manager/FGUI";
import { badgesOf } from "./books";

/** Every badge of a book, the missing ones pale. */
export class VQYMLBadgeBagView extends FUIBase<UI_VQYMLBadgeBagView> {
  static override ui = UI_VQYMLBadgeBagView;

  override onEnable(): void {
    this.ui.m_tab.onChanged(this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    this.ui.m_list.setData(badgesOf(this.ui.m_tab.selectedIndex + 1), ({ id, name }, cell) => {
      const held = DC.getBagData().getBadge(id)?.num ?? 0;
      cell.m_item.setData(id, held);
      cell.m_title.text = name;
      cell.alpha = held > 0 ? 1 : 0.45;
    });
  }
}
