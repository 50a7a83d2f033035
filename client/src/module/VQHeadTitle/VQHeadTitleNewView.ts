/*
 * Gives the shared HeadTitleScreen a fixed tab type, hides the tab list for that type, and offers
 * a button that opens the panel with the titles by group.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQHeadTitleNewView } from "../../../res/ui/VQHeadTitle";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { TitleState } from "../../tbl";
import { ALL_TITLES, HeadTitleScreen } from "./HeadTitleScreen";

/** All titles in one list. */
export class VQHeadTitleNewView extends HeadTitleScreen<UI_VQHeadTitleNewView> {
  static override ui = UI_VQHeadTitleNewView;

  protected get tabType(): number {
    return ALL_TITLES;
  }

  protected get heroContainer(): UIComponent {
    return this.ui.m_comp_role;
  }

  override refreshListItem(type: number, state: TitleState): void {
    // Set on each refresh, so the tab list comes back should a type other than ALL_TITLES be
    // passed.
    this.ui.m_list_tab.visible = type !== ALL_TITLES;
    super.refreshListItem(type, state);
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_groups.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHeadTitleView),
    );
  }
}
