/*
 * Shows the titles by tab on the shared HeadTitleScreen: the controller m_c1 holds the chosen tab,
 * and a change of it runs the inherited onStageChange.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQHeadTitleView } from "../../../res/ui/VQHeadTitle";
import { HeadTitleScreen } from "./HeadTitleScreen";

/** The titles by group, and by whether they are obtained. */
export class VQHeadTitleView extends HeadTitleScreen<UI_VQHeadTitleView> {
  static override ui = UI_VQHeadTitleView;

  protected get tabType(): number {
    // Read at each call, so no second copy of the tab can fall behind.
    return this.ui.m_c1.selectedIndex;
  }

  protected get heroContainer(): UIComponent {
    return this.ui.m_container;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_c1.onChanged(this, this.onStageChange);
  }
}
