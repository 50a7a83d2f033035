/*
 * Lists the tasks of the activity, sorted by `inOrder`; the base class supplies the entries and
 * draws them.
 */
import { UI_VQCompeteTaskView } from "../../../../../res/ui/VQActivityRank";
import { ActivityPage } from "../../page/ActivityPage";

/** The small tasks beside a competition. */
export class VQCompeteTaskView extends ActivityPage<UI_VQCompeteTaskView> {
  static override ui = UI_VQCompeteTaskView;

  protected show(): void {
    this.showEntries(this.ui.m_list, this.inOrder(this.entriesOf()));
  }
}
