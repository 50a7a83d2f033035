import { FakeSLGGridTypeEm, unionSLGType } from "../../../../message/enums";
import { UI_VQGuildWorldTip2 } from "../../../../res/ui/VQGuildWorld";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { canRally, monsterOf } from "../rules/targets";
import { CellTip } from "./CellTip";

const { Radar } = FakeSLGGridTypeEm;
const ALONE = 0;
const EITHER = 2;

/** A target that the player takes alone or with a rally. */
export class VQGuildWorldTip2 extends CellTip<UI_VQGuildWorldTip2> {
  static override ui = UI_VQGuildWorldTip2;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    for (const button of [ui.m_btn_attck, ui.m_btn_attck2]) button.onClick(this, this.onAttck);
    for (const button of [ui.m_btn_mass, ui.m_btn_mass2]) button.onClick(this, this.onMass);
  }

  onAttck(): void {
    const { slgGridData: cell, evtData } = this;
    if (!cell || !this.mayAct()) return;
    if (cell.type !== Radar) return SLGArmyMgr.ins.sendUnionSLGDispatchRequire(cell.key);
    const row = VQGuildSLGDataMgr.ins.getGuildWorldExploreCFG(evtData?.cfgid ?? 0);
    if (row && row.type !== unionSLGType.heishi) FloatEffect.upItems("前往目的地");
    SLGArmyMgr.ins.sendUnionSLGRadarDispatchRequire(cell.key);
  }

  onMass(): void {
    if (!this.mayAct()) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamCreate, {
      args: [this.mapGridData, this.slgGridData, this.evtData],
      isCloseOther: false,
    });
  }

  protected override refresh(): void {
    super.refresh();
    const { ui, evtData, row } = this;
    if (!evtData || !row) return;
    const monster = monsterOf(evtData, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    const isBuilt = UINameConst.VQGuildWorldTeamCreate.view !== undefined;
    ui.m_c1.selectedIndex = isBuilt && canRally(evtData) ? EITHER : ALONE;
    ui.m_hp.visible = monster !== undefined;
    ui.m_hp.max = 100;
    ui.m_hp.value = monster ? SLGEventMgr.ins.getMonsterGroupHpByCFGId(evtData, monster.id) : 0;
    ui.m_lab_power.visible = monster !== undefined;
    ui.m_lab_power.setVars({ power: StringUtils.convertNum(monster?.power ?? 0) });
    this.showRewards(ui.m_list_reward);
  }
}
