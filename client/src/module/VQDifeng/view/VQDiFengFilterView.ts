/*
 * Lists the titles of filter 0 or 1 and hands the tapped key to onChoice before it closes; without
 * arguments it lists filter 0, and a tap merely closes it.
 */
import { filterIcon, FILTER_TITLES, UI_VQDiFengFilterView } from "../../../../res/ui/VQDifeng";
import { FUIBase } from "../../../manager/FGUI";

export class VQDiFengFilterView extends FUIBase<UI_VQDiFengFilterView> {
  static override ui = UI_VQDiFengFilterView;

  override onEnable([type, onChoice]: [type?: 0 | 1, onChoice?: (key: number) => void] = []): void {
    this.ui.m_list.setData(FILTER_TITLES[type ?? 0], (title, { m_btn }, key) => {
      m_btn.set({ title, icon: filterIcon(type ?? 0, key) });
      m_btn.setClick(() => {
        onChoice?.(key);
        this.close();
      });
    });
  }
}
