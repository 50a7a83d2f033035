/*
 * Lists the tiers of the joint site with the members each needs and what it pays, and marks the
 * one reached.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildMineTips2 } from "../../../res/ui/VQGuildMine";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildMineTbl } from "../../tbl";
import { jointReward } from "./rules";

/** What the joint site pays each member, by how many come. */
export class VQGuildMineTips2 extends FUIBase<UI_VQGuildMineTips2> {
  static override ui = UI_VQGuildMineTips2;

  /** Mates come to the site and leave it meanwhile. */
  override onEnable(): void {
    GSMIns.onGranted(eCmdType.unionMineInform, this, this.redraw);
    this.redraw();
  }

  protected override redraw(): void {
    // Without a joint site the id is 0, and a missing row in the table leaves the list empty
    // rather than failing.
    const { id = 0 } = DC.jointSite() ?? {};
    const thresholds = VQGuildMineTbl.getCfg(id)?.help ?? [];
    const reached = DataCenter.getMineTeamLv();
    this.ui.m_list.setData(thresholds, (members, cell, at) => {
      // Tiers count from 1 and rows from 0: thresholds of 3 and 10 members become tiers 1 and 2.
      const tier = at + 1;
      cell.m_rowBg.state = tier === reached ? "selected" : "normal";
      cell.m_title.text = `第${tier}档`;
      cell.m_note.text = `${members}人起`;
      cell.m_rewards.show(jointReward(id, tier));
    });
  }
}
