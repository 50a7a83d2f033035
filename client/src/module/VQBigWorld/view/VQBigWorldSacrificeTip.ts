import { UI_VQBigWorldSacrificeTip } from "../../../../res/ui/VQBigWorld";
import { type VQExploreSideEventTbl, VQIdleSideLvTbl } from "../../../tbl";
import { itemRowOf } from "../rules";
import { VQBigWorldNormalTip } from "./VQBigWorldNormalTip";

/** The tip of an offering: it also tells which idol it wakes, and to what end. */
export class VQBigWorldSacrificeTip extends VQBigWorldNormalTip {
  static override ui = UI_VQBigWorldSacrificeTip;

  protected override showSideLine(line: VQExploreSideEventTbl): void {
    super.showSideLine(line);
    const idol = VQIdleSideLvTbl.getCfg(itemRowOf(line)?.idleSideLv ?? 0);
    this.ui.m_title.title = idol ? `供奉${idol.godname}` : "供奉";
    this.ui.m_comp_btn.m_btn_gogogo.title = "供奉";
    this.showGains([...(idol?.rewardUp ?? []), ...(idol?.rewardUp2 ?? [])]);
  }
}
