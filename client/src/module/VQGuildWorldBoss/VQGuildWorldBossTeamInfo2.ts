/*
 * Shows a monster of the guild map with its rewards for going alone or in a rally, and starts the
 * march, the rally or the sharing. It works on the cell, target and event handed over at opening,
 * which onEnable() stores and the buttons read when they are used. The followed events do not
 * refill it; they only check that the monster is still there and close the panel if not.
 */
import { UI_VQGuildWorldBossTeamInfo2 } from "../../../res/ui/VQGuildWorldBoss";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showMonster } from "../../utils/VQViewUtils";
import { SLGArmyMgr } from "../VQGuildWorld/mgr/SLGArmyMgr";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { monsterOf } from "../VQGuildWorld/rules/targets";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { shareEvent, whyUnshared } from "../VQGuildWorld/tips/shareEvent";

const FIGURE_SCALE = 0.33;
const WORDS = ["自己去，谢礼自己拿", "一起去，打得更响，带队的再多一份"];

/** A boss of the map: what it brings alone and in a rally, and the way there. */
export class VQGuildWorldBossTeamInfo2 extends FUIBase<UI_VQGuildWorldBossTeamInfo2> {
  static override ui = UI_VQGuildWorldBossTeamInfo2;
  override closesOnMask = true;
  protected override readonly follows = [
    EventName.VQ_SLG_EVT_STATE_CHANGE,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
  ];

  /**
   * Set in onEnable(). The functions made in onAwake() read it anew at each call, so a later
   * opening with another monster works with the same buttons.
   */
  private args!: TipArgs;
  private shown: readonly ItemPair[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_tab0.onClick(this, () => this.onTab(0));
    ui.m_tab1.onClick(this, () => this.onTab(1));
    // Needs both the target and the event; the buttons for marching and for the rally share it.
    const whyNot = () => VQGuildSLGDataMgr.ins.whyNoAction(this.args[1], this.args[2]);
    for (const button of [ui.m_btn_goto, ui.m_btn_goto2]) offer(this, button, whyNot, this.onGoto);
    // The general reason comes first; the rally's own rules are asked only if there is none.
    const whyNoRally = () => whyNot() || SLGMassMgr.ins.whyNoRally(this.args[2]?.guid);
    offer(this, ui.m_btn_mass, whyNoRally, this.onMass);
    const whyNoShare = () => (this.args[2]?.isDie ? "怪物已死亡" : whyUnshared(this.args[2]));
    offer(this, ui.m_btn_share, whyNoShare, this.onShare);
  }

  override onEnable(args: TipArgs): void {
    this.args = args;
    const row = this.monster;
    // Without an event, or without a table row for it, there is nothing to show, so it closes
    // before it draws.
    if (!row) return this.close();
    const { ui } = this;
    ui.m_name.text = row.name;
    ui.m_power.setVars({ power: StringUtils.convertNum(row.power) });
    void showMonster(row.showmonster, ui.m_spine, FIGURE_SCALE);
    // Opens on the rally page; this call also fills the rewards for the first time.
    this.onTab(1);
  }

  /** It may fall asleep while he reads. */
  protected override redraw(): void {
    if (!VQGuildSLGDataMgr.ins.isThere(this.args[2]?.guid ?? "")) this.close();
  }

  /**
   * Page 0 shows the rewards for going alone, page 1 those for joining a rally. A monster without
   * a row gives an empty list.
   */
  onTab(index: number): void {
    const row = this.monster;
    if (index === 0) this.shown = row?.showreward ?? [];
    if (index === 1) this.shown = row?.join_reward ?? [];
    this.ui.m_c1.selectedIndex = index;
    this.ui.m_which.text = WORDS[index] ?? "";
    this.ui.m_list_reward.show(this.shown);
  }

  onShare(): void {
    const [, cell, event] = this.args;
    shareEvent(event, cell);
  }

  onGoto(): void {
    const [, cell] = this.args;
    // The target's key tells the server where to march; when opened from VQGuildWorldBossTeamInfo
    // it is the event's guid.
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(cell.key);
    this.close();
  }

  /** The rally chooses its element first. */
  private onMass(): void {
    // Taken before the panel closes and handed on unchanged, so the next panel works on the same
    // monster.
    const { args } = this;
    this.close();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldTip7, { args, isCloseOther: false });
  }

  /**
   * Looked up at each use from the stored event, so it follows `args` without a field of its own.
   */
  private get monster() {
    const [, , event] = this.args;
    return event && monsterOf(event, 1);
  }
}
