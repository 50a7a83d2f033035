import type { UIObject } from "../../../../../engine";
import type { FUIBase } from "../../../manager/FGUI";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { CellTip, type TipUI } from "./CellTip";

interface RadarUI extends TipUI {
  m_btn_search1: UIObject;
  m_btn_search2: UIObject;
}

/** What the player's radar has found: a team is sent there. */
export abstract class RadarTip<UI extends RadarUI & FUIBase["ui"]> extends CellTip<UI> {
  override onAwake(): void {
    super.onAwake();
    for (const button of [this.ui.m_btn_search1, this.ui.m_btn_search2])
      button.onClick(this, this.onSearch);
  }

  onSearch(): void {
    if (this.slgGridData && this.mayAct())
      SLGArmyMgr.ins.sendUnionSLGRadarDispatchRequire(this.slgGridData.key);
  }
}
