/*
 * Sells levels of a pass through the activity at the same position whose first entry has a cost.
 * countLevels finds that activity and stores the rows, the level reached, the levels left and the
 * price. canBuy, rewardsOf and send work from what it stored, so it has to run before them and
 * again after the data has changed.
 */
import { ActivityAction } from "../../../message/enums";
import { UI_VQExplorationBattlePassLevelPurchaseView } from "../../../res/ui/VQActivityPass";
import type { ItemPair } from "../../tbl";
import { entriesOfNode, type PageEntry } from "../VQActivity/entries";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { LevelPurchaseView } from "../VQBattlePass/track/LevelPurchaseView";
import { type PassRow, passRowsOf } from "./passRows";

/** Levels of the exploration's pass, which the first entry of its tasks sells. */
export class VQExplorationBattlePassLevelPurchaseView extends LevelPurchaseView {
  static override ui = UI_VQExplorationBattlePassLevelPurchaseView;

  private _node!: VQActivityNode;
  private _taskNode: VQActivityNode | undefined;
  private _cfgArr: PassRow[] = [];

  override onEnable(node?: VQActivityNode): void {
    // Kept before the base class runs, since countLevels reads the id from it. Without an argument
    // the earlier node stays in use.
    if (node) this._node = node;
    super.onEnable();
  }

  protected override get canBuy(): boolean {
    return this._taskNode !== undefined;
  }

  protected countLevels(): void {
    // Takes the node as the manager has it now, and keeps the held one if the manager no longer
    // knows the id.
    const node = (this._node = VQActivityManager.ins.getNodeById(this._node.id) ?? this._node);
    const { allCount } = node.activityData;
    const sells = (one: VQActivityNode) => this.firstOf(one)?.row.cost;
    this._taskNode = VQActivityManager.ins.getNodeArrByPos(node.pos).find(sells);
    const price = this._taskNode && this.firstOf(this._taskNode)?.row.cost?.[0];
    this._cfgArr = passRowsOf(entriesOfNode(node));
    // With thresholds of 10, 20 and 30 and 20 points, two rows are reached: the level is 2 and one
    // level is left to buy.
    this._curLevel = this._cfgArr.filter(({ value }) => value <= allCount).length;
    this._max = this._cfgArr.length - this._curLevel;
    if (price) this._cost = price as ItemPair;
  }

  protected rewardsOf(from: number, to: number): ItemPair[] {
    const isPaid = this._node.activityData.numArr.length > 0;
    // `from` is included and `to` is not: from 2 to 4 gives the rewards of the third and fourth
    // rows. Those of the paid track count only once the pass is bought.
    return this._cfgArr
      .slice(from, to)
      .flatMap(({ free, paid }) => [
        ...(free?.row.bonus ?? []),
        ...(isPaid ? (paid?.row.bonus ?? []) : []),
      ]);
  }

  protected send(levels: number): void {
    const first = this._taskNode && this.firstOf(this._taskNode);
    if (first)
      VQActivityNet.ins.ActivityMSG(
        first.aId,
        first.data.cfgId,
        ActivityAction.Take,
        String(levels),
      );
  }

  private firstOf(node: VQActivityNode): PageEntry | undefined {
    return entriesOfNode(node).at(0);
  }
}
