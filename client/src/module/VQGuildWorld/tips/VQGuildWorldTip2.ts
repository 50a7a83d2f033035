/*
 * Offers two ways to take a target: sending the player's own team, or opening the panel that
 * gathers a rally. Each way has two buttons with the same check and handler, and redraw picks the
 * page by whether the target allows a rally.
 */
import { UI_VQGuildWorldTip2 } from "../../../../res/ui/VQGuildWorld";
import { FGUIManager, offer, UINameConst } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { canRally, monsterOf } from "../rules/targets";
import { CellTip } from "./CellTip";

/**
 * Pages of m_c1, chosen in redraw.
 */
const ALONE = 0;
const EITHER = 2;

/** A target that the player takes alone or with a rally. */
export class VQGuildWorldTip2 extends CellTip<UI_VQGuildWorldTip2> {
  static override ui = UI_VQGuildWorldTip2;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    for (const button of [ui.m_btn_attck, ui.m_btn_attck2])
      offer(this, button, this.whyNoAction, this.onAttck);
    // A rally has the stricter check: whatever forbids acting alone forbids it too.
    for (const button of [ui.m_btn_mass, ui.m_btn_mass2])
      offer(this, button, this.whyNoRally, this.onMass);
  }

  onAttck(): void {
    // The tip stays open here until the base hears that the player's army line has changed.
    if (this.slgGridData) SLGArmyMgr.ins.sendUnionSLGDispatchRequire(this.slgGridData.key);
  }

  onMass(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamCreate, {
      args: [this.mapGridData, this.slgGridData, this.evtData],
      isCloseOther: false,
    });
  }

  protected override redraw(): void {
    super.redraw();
    const { ui, evtData, row } = this;
    // The base may just have closed the tip for want of an event or a row.
    if (!evtData || !row) return;
    const monster = monsterOf(evtData, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    ui.m_c1.selectedIndex = canRally(evtData) ? EITHER : ALONE;
    // Some targets have no guard: then health and power are hidden, and the zeros below are not
    // seen.
    ui.m_hp.visible = monster !== undefined;
    ui.m_hp.max = 100;
    ui.m_hp.value = monster ? SLGEventMgr.ins.getMonsterGroupHpByCFGId(evtData, monster.id) : 0;
    ui.m_lab_power.visible = monster !== undefined;
    ui.m_lab_power.setVars({ power: StringUtils.convertNum(monster?.power ?? 0) });
    this.showRewards(ui.m_list_reward);
  }
}
