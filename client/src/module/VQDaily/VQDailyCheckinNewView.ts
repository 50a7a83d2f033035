import { VQDailyCheckinSetTbl } from "../../tbl";
import { VQDailyCheckinView } from "./VQDailyCheckinView";

/** The check-in as a window of its own. It does not ask about a make-up that has no price any more. */
export class VQDailyCheckinNewView extends VQDailyCheckinView {
  override onAwake(): void {
    super.onAwake();
    this.ui.m_ctr_hasback.selectedIndex = 1;
  }

  override showSupplementTip(id: number, repairNum: number): void {
    if (VQDailyCheckinSetTbl.getCfg(repairNum)) super.showSupplementTip(id, repairNum);
  }
}
