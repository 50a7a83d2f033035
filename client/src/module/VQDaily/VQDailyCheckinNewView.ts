import { VQDailyCheckinSetTbl } from "../../tbl";
import { VQDailyCheckinView } from "./VQDailyCheckinView";

/** The check-in as a window of its own. It does not ask before a make-up that is free. */
export class VQDailyCheckinNewView extends VQDailyCheckinView {
  override onAwake(): void {
    super.onAwake();
    this.ui.m_ctr_hasback.selectedIndex = 1;
  }

  override showSupplementTip(id: number, repairNum: number): void {
    const setting = VQDailyCheckinSetTbl.getCfg(repairNum);
    if (!setting) return;
    if (setting.cost.at(0)?.[1] === 0) this.onSupplementSure(id, repairNum);
    else super.showSupplementTip(id, repairNum);
  }
}
