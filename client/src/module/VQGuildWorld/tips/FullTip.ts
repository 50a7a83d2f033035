import { type DisplayNode, NodeEvent, stage, timer, type UIObject } from "../../../../../engine";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import type { FUIBase } from "../../../manager/FGUI";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { CellTip, type TipUI } from "./CellTip";
import type { TipArgs } from "./openCellTip";
import { VQGuildMapObjInfo } from "../mgr/VQGuildMapObjInfo";
import { FakePlaySLGMgr } from "../../fakeWorld/mgr/tricks/FakePlaySLGMgr";

/** The modes of what lies over the map. */
const [NORMAL, COVERED] = [0, 3];
const RETRY_MS = 1000;
const MARKER_BELOW = 150;
/** Below the notice that runs along the top. */
const HEAD = 84;

interface FullTipUI extends TipUI {
  m_box: UIObject;
  m_pos: UIObject;
  m_btn_back: UIObject;
}

/** Covers the whole map, with its parts at the cell that it tells of. Its way out is the button. */
export abstract class FullTip<UI extends FullTipUI & FUIBase["ui"]> extends CellTip<UI> {
  override closesOnMask = false;
  protected abstract readonly boxAbove: number;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  override onEnable(args: TipArgs): void {
    super.onEnable(args);
    E.ins.event(EventName.VQ_SLG_MODE_CHANGE, COVERED);
    // In the middle of the screen there is room for all of it.
    void FakePlaySLGMgr.ins.changeMapPosByPoint(args[0].point);
    this.refreshPos();
    // The map moves with the middle of the screen.
    stage.on(NodeEvent.RESIZE, this, () => timer.callLater(this, this.refreshPos));
  }

  override onDisable(): void {
    super.onDisable();
    E.ins.event(EventName.VQ_SLG_MODE_CHANGE, NORMAL);
  }

  refreshPos(): void {
    const cell = FakePlaySLGMgr.ins.mapGridDatas[this.evtData?.point ?? 0];
    if (!cell) return;
    const container: DisplayNode | undefined = VQGuildMapObjInfo.ins.container;
    if (!container) return timer.once(RETRY_MS, this, this.refreshPos);
    const at = container.localToGlobal(cell.x, cell.y + VQGuildSLGDataMgr.ins.halfH);
    const { x, y } = this.ui.globalToLocal(at.x, at.y);
    this.place(x, y);
  }

  protected place(x: number, y: number): void {
    const { m_box: box, m_pos: marker } = this.ui;
    marker.setXY(x - marker.width / 2, y + MARKER_BELOW);
    box.setXY(x - box.width / 2, Math.max(HEAD, y - this.boxAbove - box.height));
  }
}
