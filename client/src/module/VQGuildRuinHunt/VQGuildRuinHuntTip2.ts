/*
 * Shows the owner what a finished ruin yields after its guests have had their share, and asks for
 * it by guid through the manager. The press leaves the tip open; it closes on the message
 * unionRuinReward.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildRuinHuntTip2 } from "../../../res/ui/VQGuildRuinHunt";
import type { ItemPair } from "../../tbl";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { RuinTip } from "./RuinTip";
import { ownerReward } from "./rules";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/** The player's own ruin, ready to be fetched. */
export class VQGuildRuinHuntTip2 extends RuinTip<UI_VQGuildRuinHuntTip2> {
  static override ui = UI_VQGuildRuinHuntTip2;

  /**
   * The number of looters goes into ownerReward, so the list follows the guests; it is empty while
   * the table row or the event is missing.
   */
  protected override get rewards(): readonly ItemPair[] {
    const { ruin, evtData } = this;
    return ruin && evtData ? ownerReward(ruin, evtData.yijilueduo.length) : [];
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_get.onClick(this, this.onGet);
  }

  override onEnable(args: TipArgs): void {
    super.onEnable(args);
    this.hear(() => this.close(), eCmdType.unionRuinReward);
  }

  onGet(): void {
    if (this.evtData) VQGuildRuinHuntMgr.ins.claim(this.evtData.guid);
  }

  protected override redraw(): void {
    super.redraw();
    // The defaults let this run without an event, which then reads as no guests. Two guests and a
    // helper give 来过 2 位客人，各拿了一点，后来有人看着.
    const { byHelpName = "", yijilueduo = [] } = this.evtData ?? {};
    const { length: guests } = yijilueduo;
    const since = byHelpName ? "，后来有人看着" : "";
    const taken = `来过 ${guests} 位客人，各拿了一点${since}`;
    const untouched = byHelpName ? "有人替你看着，放心" : "墙还立着，一样没少";
    this.ui.m_lab_looters.text = guests > 0 ? taken : untouched;
  }
}
