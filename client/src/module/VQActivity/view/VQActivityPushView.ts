/*
 * Fills a popup with one cell for each announced row, whose button jumps to the row's target and
 * closes the popup. The second view changes only the layout.
 */
import { UI_VQActivityPushView, UI_VQActivityXinChunPushView } from "../../../../res/ui/VQActivity";
import { FUIBase } from "../../../manager/FGUI";
import { VQActivityPushTbl } from "../../../tbl";
import { JumpView } from "../../jump/JumpView";

/** What has begun in town. */
export class VQActivityPushView extends FUIBase<UI_VQActivityPushView> {
  static override ui: typeof UI_VQActivityPushView = UI_VQActivityPushView;

  override onEnable(ids: readonly number[] = []): void {
    // An id without a row becomes an empty array and drops out.
    const rows = ids.flatMap((id) => VQActivityPushTbl.getCfg(id) ?? []);
    const { m_list } = this.ui;
    m_list.setData(rows, (row, cell) => {
      cell.m_icon.url = `dynamic/activity/${row.bg}/bg.png`;
      cell.m_title.text = row.title;
      cell.m_btn.setClick(() => {
        // The next popup comes as this one closes, and must lie over the page.
        JumpView.jump(row.jump);
        this.close();
      });
    });
    // Five rows still get the room of three.
    m_list.resizeToFit(Math.min(rows.length, 3));
  }
}

export class VQActivityXinChunPushView extends VQActivityPushView {
  /**
   * The inherited `onEnable` fills this layout too, so it needs the same `m_list` and cell parts.
   */
  static override ui = UI_VQActivityXinChunPushView as typeof UI_VQActivityPushView;
}
