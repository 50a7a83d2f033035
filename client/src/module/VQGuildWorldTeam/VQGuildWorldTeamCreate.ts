/*
 * Lets the player call a rally against one target of the map, choosing how long it waits and
 * whether it is open. `onEnable` stores the target and the element, and the button sends them with
 * the choices made on the controls. The view does not close on sending: it waits for the change
 * that announces the player's own new rally, and then gives way to it. Until then `redraw` closes
 * it if the target is gone.
 */
import { FakeSLGMsgHandleTypeEm } from "../../../message/enums";
import { UI_VQGuildWorldTeamCreate } from "../../../res/ui/VQGuildWorldTeam";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQGuildAssembleTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import {
  type MapEvent,
  type Rally,
  type SLGGridData,
  VQGuildSLGDataMgr,
} from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import type { MapGridData } from "../VQGuildWorld/rules/grid";
import { monsterOf, targetRow } from "../VQGuildWorld/rules/targets";
import { showSpoils } from "../VQGuildWorld/tips/showSpoils";
import { openRally } from "./rallyLook";

const IS_RALLY = 1;

/** Calls the others to a target of the map. */
export class VQGuildWorldTeamCreate extends FUIBase<UI_VQGuildWorldTeamCreate> {
  static override ui = UI_VQGuildWorldTeamCreate;
  protected override readonly follows = [
    EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE,
    EventName.VQ_SLG_EVT_STATE_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
  ];

  private target: MapEvent | undefined;
  /** The element that the rally is blessed with, against the sandworm. */
  private element = 0;

  override onAwake(): void {
    // Asks for the guid at the time of the check, because the target changes with each opening.
    const whyNot = () => SLGMassMgr.ins.whyNoRally(this.target?.guid);
    offer(this, this.ui.m_btn_mass, whyNot, this.onMass);
    this.ui.m_free.selected = true;
  }

  /**
   * The cell and the grid come first in the arguments but are skipped, as nothing here needs them.
   */
  override onEnable([, , target, element = 0]: [
    cell: MapGridData | undefined,
    grid: SLGGridData | undefined,
    target: MapEvent | undefined,
    element?: number,
  ]): void {
    // Stored before the check for a target, so that nothing of an earlier opening stays behind.
    Object.assign(this, { target, element });
    E.ins.on(EventName.VQ_SLG_MASS_CHANGE, this, this.onMassChange);
    if (!target) return this.close();
    const { ui } = this;
    // Without guild data the monster is looked up for level 1.
    const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1;
    const monster = monsterOf(target, level);
    ui.m_name.text = targetRow(target)?.name ?? "";
    ui.m_power.setVars({ power: StringUtils.convertNum(monster?.power ?? 0) });
    showSpoils(ui.m_list_reward, target, monster?.lead_reward ?? []);
    const { assembletime = [] } = VQGuildAssembleTbl.getCfg(1) ?? {};
    // The table holds seconds: 300 / 60 gives "5分钟". The tabs keep the order of the table, because
    // `onMass` sends the chosen index and not the length.
    for (const [at, tab] of [ui.m_tab0, ui.m_tab1, ui.m_tab2].entries())
      tab.title = `${assembletime[at] / 60}分钟`;
  }

  /** While he chooses, others may have beaten it, or a team that he has sent before sets out. */
  protected override redraw(): void {
    const { target } = this;
    const { ins: map } = VQGuildSLGDataMgr;
    const army = map.getSelfUnionSLGUserData(target?.guid ?? "");
    // An army without `massGuid` went out on its own, not with a rally, so the view closes without
    // a word.
    if (army && !army.massGuid) return this.close();
    if (!target || map.isThere(target.guid)) return;
    FloatEffect.upItems("来晚一步，那儿已经空了");
    this.close();
  }

  private onMass(): void {
    const { target, element, ui } = this;
    if (!target) return;
    // Read at the tap, so the request carries what the controls show at that moment.
    const [time, isOpen] = [ui.m_c1.selectedIndex, ui.m_free.selected];
    SLGMassMgr.ins.sendUnionSLGMassRequire(target.guid, time, element, IS_RALLY, isOpen);
  }

  private onMassChange(
    change: FakeSLGMsgHandleTypeEm,
    rally: Rally | undefined,
    isNew = false,
  ): void {
    const isOwn = rally?.massUsername === DC.selfVo.username;
    // Only a rally that is new and led by the player ends the view; changes to other rallies, or
    // later ones to his own, pass by.
    if (change !== FakeSLGMsgHandleTypeEm.Change || !rally || !isNew || !isOwn) return;
    this.close();
    openRally(rally);
  }
}
