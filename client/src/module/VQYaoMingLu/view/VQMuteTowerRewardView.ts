/*
 * Draws one row per node of the tower whose number is in `data`, and sends the claim when a row's
 * button is used. Each redraw reads the tower's record from the manager again and keeps no copy.
 * How a row looks follows from two facts: whether its node is due, and whether `rewardId` has
 * passed it.
 */
import { FairyTower, TakeFairyTowerRewardC2GS } from "../../../../message/game/FairyMsg";
import { UI_VQMuteTowerRewardView } from "../../../../res/ui/VQMuteTower";
import { askRecord } from "../../../manager/ask";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { claimableNodes, nodesOf } from "../rules/tower";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";

/** The node rewards of a tower. One claim takes all that are due. */
export class VQMuteTowerRewardView extends FUIBase<UI_VQMuteTowerRewardView> {
  static override ui = UI_VQMuteTowerRewardView;
  protected override readonly follows = [EventName.VQ_MUTE_TOWER_INFO_REFRESH];
  declare data: number;

  override onEnable(_bookType: number): void {
    this.redraw();
  }

  protected override redraw(): void {
    const tower = VQYaoMingLuMgr.ins.getTower(this.data);
    const due = claimableNodes(tower);
    // `rewardId` is a high-water mark: at 10, nodes 5 and 10 count as claimed and 15 does not.
    const isClaimed = ({ id }: { id: number }) => id <= tower.rewardId;
    const claim = () =>
      askRecord(this, TakeFairyTowerRewardC2GS.with({ fairyBookType: this.data }), {
        answer: FairyTower,
      });
    // False sorts before true, so unclaimed nodes come first; the sort is stable and keeps the
    // order within both groups.
    const nodes = nodesOf(this.data).sort((a, b) => Number(isClaimed(a)) - Number(isClaimed(b)));
    this.ui.m_list.setData(nodes, (node, cell) => {
      // `includes` compares by identity, so `claimableNodes` must give the same row objects as
      // `nodesOf`.
      const [reached, claimed] = [due.includes(node), isClaimed(node)];
      cell.m_rowBg.state = claimed ? "done" : reached ? "new" : "normal";
      cell.m_title.text = VQYaoMingLuMgr.ins.getLevelName(node.id);
      cell.m_rewards.show(node.fitstReward, { claimed });
      cell.m_claim.show({ reached, claimed }, claim, { why: "还没爬到这一层" });
    });
  }
}
