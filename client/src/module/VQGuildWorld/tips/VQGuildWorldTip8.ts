/*
 * Offers two actions on a guild event: sending a team to it and sharing it with the others.
 * Whoever is named in the event's xiezhuName can no longer send a team from here, but keeps the
 * share button.
 */
import { UI_VQGuildWorldTip8 } from "../../../../res/ui/VQGuildWorld";
import { DC } from "../../../manager/DataCenter";
import { offer } from "../../../manager/FGUI";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { CellTip } from "./CellTip";
import { shareEvent, whyUnshared } from "./shareEvent";

/** An event of the guild that one tells the others of. */
export class VQGuildWorldTip8 extends CellTip<UI_VQGuildWorldTip8> {
  static override ui = UI_VQGuildWorldTip8;

  /** He has done what he could: it is the others' turn. */
  private get isOwn(): boolean {
    return this.evtData?.xiezhuName === DC.selfVo.username;
  }

  /**
   * The base asks for this every second, so the words follow a change of the event.
   */
  protected override get journey(): string {
    return this.isOwn ? "你使过劲了，等团友来搭把手" : super.journey;
  }

  override onAwake(): void {
    super.onAwake();
    offer(this, this.ui.m_btn_search, this.whyNoAction, this.onSearch);
    // Reads the event at each call, because the base replaces it when an update comes.
    const whyNoShare = () => whyUnshared(this.evtData);
    offer(this, this.ui.m_btn_share, whyNoShare, () => shareEvent(this.evtData, this.slgGridData));
  }

  onSearch(): void {
    if (!this.slgGridData) return;
    SLGArmyMgr.ins.sendUnionSLGDispatchRequire(this.slgGridData.key);
    this.close();
  }

  protected override redraw(): void {
    super.redraw();
    const { ui } = this;
    this.showRewards(ui.m_list_reward);
    // Set in both directions, since a redraw may bring another state.
    ui.m_btn_search.visible = !this.isOwn;
  }
}
