import { UI_VQGuildWorldTip6 } from "../../../../res/ui/VQGuildWorld";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { monsterOf } from "../rules/targets";
import { CellTip } from "./CellTip";

/** Somebody in the mist around the camp. It stays until the army sets out. */
export class VQGuildWorldTip6 extends CellTip<UI_VQGuildWorldTip6> {
  static override ui = UI_VQGuildWorldTip6;

  override onAwake(): void {
    super.onAwake();
    for (const button of [this.ui.m_btn_search1, this.ui.m_btn_search2])
      button.onClick(this, this.onSearch);
  }

  onSearch(): void {
    if (this.slgGridData && this.mayAct())
      SLGArmyMgr.ins.sendUnionSLGRadarDispatchRequire(this.slgGridData.key);
  }

  protected override refresh(): void {
    super.refresh();
    const { ui, evtData } = this;
    if (!evtData) return;
    const guard = monsterOf(evtData, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    ui.m_c1.selectedIndex = Number(guard === undefined);
    this.showRewards(ui.m_list_reward);
  }
}
