/*
 * Shows a monster's remaining health and power over the covered map, and lets the player send a
 * team or share the event. The base finds the cell on the screen and calls place, where the health
 * bar is set besides the box and the marker; redraw fills in the values.
 */
import { UI_VQGuildWorldTip10 } from "../../../../res/ui/VQGuildWorld";
import { offer } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { monsterOf } from "../rules/targets";
import { FullTip } from "./FullTip";
import { shareEvent, whyUnshared } from "./shareEvent";

const BAR_ABOVE = 180;

/** A monster that the members wear down one after another. */
export class VQGuildWorldTip10 extends FullTip<UI_VQGuildWorldTip10> {
  static override ui = UI_VQGuildWorldTip10;
  protected readonly boxAbove = 400;

  override onAwake(): void {
    super.onAwake();
    for (const button of [this.ui.m_btn_goto, this.ui.m_btn_goto2])
      offer(this, button, this.whyNoAction, this.onGoto);
    // A dead monster is reported before the general reasons against sharing.
    const whyNoShare = () => (this.evtData?.isDie ? "怪物已死亡" : whyUnshared(this.evtData));
    offer(this, this.ui.m_btn_share, whyNoShare, this.onShare);
  }

  onShare(): void {
    shareEvent(this.evtData, this.slgGridData);
  }

  onGoto(): void {
    if (!this.slgGridData) return;
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(this.slgGridData.key);
    // Closes at once, without waiting for the army line to change.
    this.close();
  }

  protected override place(x: number, y: number): void {
    super.place(x, y);
    const { m_hp: bar } = this.ui;
    // Unlike the box, the bar is not held below the head. At y 500 with a box 300 high, the box
    // would be at -200 and is put at 84, while the bar is at 320.
    bar.setXY(x - bar.width / 2, y - BAR_ABOVE);
  }

  protected override redraw(): void {
    super.redraw();
    const { ui, evtData } = this;
    if (!evtData) return;
    const monster = monsterOf(evtData, VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1);
    const left = monster ? SLGEventMgr.ins.getMonsterGroupHpByCFGId(evtData, monster.id) : 0;
    ui.m_hp.max = 100;
    ui.m_hp.value = left;
    // Full health gives page 0 and 99 gives page 1. Without a monster the health counts as 0, so
    // page 1 as well.
    ui.m_c1.selectedIndex = Number(left < 100);
    ui.m_lab_power.setVars({ power: StringUtils.convertNum(monster?.power ?? 0) });
    this.showRewards(ui.m_list_reward);
  }
}
