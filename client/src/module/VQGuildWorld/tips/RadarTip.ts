/*
 * Adds sending a team to what a cell tip shows. Two buttons share one check and one handler, which
 * passes the grid record's key to the army manager. The handler leaves the tip open: the base
 * closes it once the player's army line for this cell changes.
 */
import type { UIObject } from "../../../../../engine";
import { unionSLGType } from "../../../../message/enums";
import { type FUIBase, offer } from "../../../manager/FGUI";
import { FloatEffect } from "../../floatText/FloatEffect";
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
      offer(this, button, this.whyNoAction, this.onSearch);
  }

  onSearch(): void {
    const { slgGridData, evtData } = this;
    if (!slgGridData) return;
    const setsOut = SLGArmyMgr.ins.sendUnionSLGRadarDispatchRequire(slgGridData.key);
    // The notice needs a request that reported success and an event of another type than heishi;
    // for that one the team is sent without a word.
    if (setsOut && evtData?.type !== unionSLGType.heishi) FloatEffect.upItems("前往目的地");
  }
}
