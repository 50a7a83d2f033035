/*
 * The shared base for the tips of a ruin on the guild's map. It narrows the cell's row to a ruin,
 * shows the rewards on each redraw, and lets subclasses listen for granted commands that concern
 * this ruin; they may override `rewards` to show others.
 */
import { eCmdType } from "../../../message/commands";
import type { UI_VQGuildRuinHuntTip2 } from "../../../res/ui/VQGuildRuinHunt";
import { GSMIns } from "../../manager/DataCenter";
import type { FUIBase } from "../../manager/FGUI";
import type { ItemPair, VQGuildRuinHuntEventTbl } from "../../tbl";
import { CellTip, type TipUI } from "../VQGuildWorld/tips/CellTip";

export type RuinTipUI = FUIBase["ui"] & TipUI & Pick<UI_VQGuildRuinHuntTip2, "m_list_reward">;

/** What the map tells of a ruin. */
export abstract class RuinTip<View extends RuinTipUI> extends CellTip<View> {
  protected override readonly explanation =
    "队伍从你的帐篷出发，搬完自己回来。搬到一半也能叫回，只是白搬。队伍没回来，帐篷也搬不了。";

  protected get ruin(): VQGuildRuinHuntEventTbl | undefined {
    const { row } = this;
    return row && "star_level" in row ? row : undefined;
  }

  protected get rewards(): readonly ItemPair[] {
    return this.ruin?.reward ?? [];
  }

  /** What concerns this ruin. */
  protected hear(run: (guid: string) => void, ...commands: Heard[]): void {
    for (const command of commands)
      GSMIns.onGranted(command, this, ({ value1 }) => {
        // The ruin's guid is second in a reward command but third in the two steal commands. A
        // command added to `Heard` needs its place checked here, or its events are compared with
        // the wrong value.
        const guid = command === eCmdType.unionRuinReward ? value1[1] : value1[2];
        if (guid === this.evtData?.guid) run(guid);
      });
  }

  protected override redraw(): void {
    super.redraw();
    if (this.ruin) this.ui.m_list_reward.show(this.rewards);
  }
}

type Heard = eCmdType.unionRuinReward | eCmdType.unionRuinSteal | eCmdType.unionRuinStealShare;
