import { UI_VQGuildWorldTip4 } from "../../../../res/ui/VQGuildWorld";
import { StringUtils } from "../../../utils/StringUtils";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { CellTip } from "./CellTip";

/** What the player's radar has found. */
export class VQGuildWorldTip4 extends CellTip<UI_VQGuildWorldTip4> {
  static override ui = UI_VQGuildWorldTip4;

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
    const { ui, row } = this;
    if (!row) return;
    const power = "power" in row ? row.power : 0;
    ui.m_c1.selectedIndex = Number(power === 0);
    ui.m_lab_power.setVars({ power: StringUtils.convertNum(power) });
    this.showRewards(ui.m_list_reward);
  }
}
