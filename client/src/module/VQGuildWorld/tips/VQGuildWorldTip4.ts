/*
 * Fills in power and rewards for a radar find; sending the team is left to the base.
 */
import { UI_VQGuildWorldTip4 } from "../../../../res/ui/VQGuildWorld";
import { StringUtils } from "../../../utils/StringUtils";
import { RadarTip } from "./RadarTip";

/** What the player's radar has found. */
export class VQGuildWorldTip4 extends RadarTip<UI_VQGuildWorldTip4> {
  static override ui = UI_VQGuildWorldTip4;

  protected override redraw(): void {
    super.redraw();
    const { ui, row } = this;
    if (!row) return;
    // Not every row has a power. Without one it counts as 0, which selects page 1.
    const power = "power" in row ? row.power : 0;
    ui.m_c1.selectedIndex = Number(power === 0);
    ui.m_lab_power.setVars({ power: StringUtils.convertNum(power) });
    this.showRewards(ui.m_list_reward);
  }
}
