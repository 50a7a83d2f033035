/*
 * Shows the rivals of the battle that is due, with their power and rewards, and starts a fight
 * with one or asks for others. What is drawn comes from the shared expedition data, on opening and
 * again after each change of it. The taps change nothing in that data here: they go to the server
 * or to the combat manager.
 */
import { eCmdType } from "../../../message/commands";
import { UI_ExpeditionFightView } from "../../../res/ui/Expedition";
import { ask, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ExpdFightTbl, ExpdSettingTbl as Settings } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { showPlayer } from "../../utils/VQViewUtils";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { FGFightExpedition } from "./FGFightExpedition";
import { freeExchangeAt, rivalPower, withHeld } from "./rules";

const FIGURE_SCALE = 0.8;

/** Three who bar the way: one of them is fought, or nobody. */
export class ExpeditionFightView extends FUIBase<UI_ExpeditionFightView> {
  static override ui = UI_ExpeditionFightView;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_leave.onClick(this, this.onClosePanel);
    ui.m_btn_change.onClick(this, this.change);
    // Places count from 1 for the fight while cells count from 0, so the first cell fights place 1
    // and the third place 3.
    for (const [at, cell] of this.cells.entries())
      cell.m_btn_fight.onClick(this, () => this.fight(at + 1));
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_EXPEDITION_DATA_CHANGED, this, this.refresh);
    this.refresh();
  }

  private get cells() {
    const { m_rival0, m_rival1, m_rival2 } = this.ui;
    return [m_rival0, m_rival1, m_rival2] as const;
  }

  private refresh(): void {
    const { ui } = this;
    const { battle, rivals } = DC.expeditionData;
    const fight = ExpdFightTbl.getCfg(battle);
    // A battle without a row, as when none is due any more, leaves nothing to draw, so the window
    // goes.
    if (!fight) return this.close();
    ui.m_ribbon.text = fight.title;
    const rewards = [fight.rewardshow1, fight.rewardshow2, fight.rewardshow3];
    // The index ties cell, rival, kind and reward together: cell 2 shows the third rival with
    // `rewardshow3`. With fewer than three rivals the cells left over are hidden.
    for (const [at, cell] of this.cells.entries()) {
      const rival = rivals.at(at);
      cell.visible = rival !== undefined;
      if (!rival) continue;
      cell.m_kind.text = Settings.tyoename?.[at] ?? "";
      cell.m_name.text = rival.nickname;
      cell.m_power.setVars({ power: StringUtils.convertNum(rivalPower(DC.expeditionData, at)) });
      cell.m_rewards.show(withHeld(DC.expeditionData, rewards[at], true));
      // Not waited for, so the other cells are filled while a figure is still on its way.
      void showPlayer(cell.m_pos, rival, FIGURE_SCALE);
    }
    // From the free moment on no price is handed to the button; before it, the first entry of the
    // price setting is.
    const isFree = ServerTime.serverTime >= freeExchangeAt(DC.expeditionData);
    ui.m_btn_change.show(isFree ? undefined : Settings.battlefresh1?.[0]);
  }

  private change(): void {
    if (this.ui.m_btn_change.check()) ask(this, eCmdType.expeditionRivals, { rests: true });
  }

  private fight(place: number): void {
    // While other rivals are being asked for, the same place may soon belong to somebody else.
    if (isAsking(this, eCmdType.expeditionRivals)) return;
    // The window stays when the fight does not begin, so that another try is possible.
    if (VQServerCombatMgr2.ins.begin(new FGFightExpedition(place))) this.close();
  }
}
