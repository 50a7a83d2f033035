import { UI_VQGuildWorldTip6 } from "../../../../res/ui/VQGuildWorld";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { monsterOf } from "../rules/targets";
import { RadarTip } from "./RadarTip";

/** Somebody in the mist around the camp. It stays until the army sets out. */
export class VQGuildWorldTip6 extends RadarTip<UI_VQGuildWorldTip6> {
  static override ui = UI_VQGuildWorldTip6;

  protected override redraw(): void {
    super.redraw();
    const { ui, evtData } = this;
    if (!evtData) return;
    const guard = monsterOf(evtData, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    ui.m_c1.selectedIndex = Number(guard === undefined);
    this.showRewards(ui.m_list_reward);
  }
}
