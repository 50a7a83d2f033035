/*
 * Lets a start time for the next day be picked from startTimes() and sends it through the manager.
 * The list's index is the link between both: the cells are filled from that array, and the button
 * reads the same array at the selected index.
 */
import { UI_VQGuildWorldBossSelectTimeView } from "../../../res/ui/VQGuildWorldBoss";
import { FUIBase } from "../../manager/FGUI";
import { startTimes } from "./rules";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";

/** The leaders choose tomorrow's hour. The page behind closes it once that is granted. */
export class VQGuildWorldBossSelectTimeView extends FUIBase<UI_VQGuildWorldBossSelectTimeView> {
  static override ui = UI_VQGuildWorldBossSelectTimeView;

  override onAwake(): void {
    this.ui.m_btn_sure.onClick(this, () => {
      // With nothing selected the index is -1, the time is undefined and nothing is sent.
      const time = startTimes()[this.ui.m_list.selectedIndex];
      if (time) VQGuildWorldBossMgr.ins.setStartTime(time);
    });
  }

  override onEnable(): void {
    this.redraw();
    // Set after redraw() has filled the list. An hour that is not among the choices gives -1, so
    // none is marked.
    this.ui.m_list.selectedIndex = startTimes().indexOf(VQGuildWorldBossMgr.preOpenTime.join(":"));
  }

  protected override redraw(): void {
    this.ui.m_list.setData(startTimes(), (time, cell) => (cell.m_title.text = time));
  }
}
