/*
 * Lists the cracks the player has opened, each with its layer and the number of its events that
 * are done. Entering one selects its land and turns the cave window to the digging tab. The list
 * is built again whenever the world map reports a change, and an empty one shows a notice instead.
 */
import { UI_VQBigWorldCaveListView } from "../../../../res/ui/VQDifeng";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { landName } from "../../VQBigWorld/sideLineLooks";
import { VQBigWorldMapMgr } from "../../VQBigWorld/VQBigWorldMapMgr";
import { CaveTab, VQBigWorldCaveMainCtrl } from "../VQBigWorldCaveMainCtrl";
import { VQDifengCtr } from "../VQDifengCtr";
import { openCracks } from "./eventLook";

export class VQBigWorldCaveListView extends FUIBase<UI_VQBigWorldCaveListView> {
  static override ui = UI_VQBigWorldCaveListView;

  protected override readonly follows = [EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE];

  override onEnable(): void {
    this.redraw();
  }

  /** The exploration may find the next crack below the window. */
  protected override redraw(): void {
    const cracks = openCracks();
    this.ui.m_empty.visible = cracks.length === 0;
    this.ui.m_list.setData(cracks, ({ mapId, title, desc, layers }, cell) => {
      // No progress for a land is drawn as 0 of 0.
      const [done, all] = VQDifengCtr.ins.getDifengEvtProgressByMapId(mapId) ?? [0, 0];
      cell.m_title.text = `${landName(mapId)} · ${title}`;
      cell.m_desc.text = desc;
      cell.m_progress.setVars({
        layer: VQDifengCtr.ins.waDatas?.[mapId]?.layer ?? 0,
        layers,
        done,
        all,
      });
      cell.m_btn_enter.setClick(() => {
        const ctrl = VQBigWorldCaveMainCtrl.ins;
        // The land must be selected before the tab changes, because setTab of the window copies
        // the selection as the land it shows.
        VQBigWorldMapMgr.ins.curSelectMapId = mapId;
        ctrl.refresh(CaveTab.Dig);
        ctrl.mainView?.setTab?.(CaveTab.Dig);
      });
    });
  }
}
