/*
 * Keeps the ids of the gifts that were claimed and works out the state of each gift from them and
 * from the progress of its goal. The server's full list replaces what is held, and a granted claim
 * adds one id; both ways end in setClaimed, whose event lets the pages and red dots follow.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { fromJson } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { goalProgress, VQPresentGroupTbl, VQPresentTbl } from "../../tbl";
import { isFunctionOpen } from "../../tbl/neighbours";
import { GoalState, goalState } from "../VQTask/rules";

/** The gifts that the goals of a feature unlock. */
export class VQPresentMgr {
  static get ins(): VQPresentMgr {
    return single(VQPresentMgr);
  }

  private claimed: readonly number[] = [];

  constructor() {
    GSMIns.onGranted(eCmdType.presentGiftData, this, ({ value1: [, ids] }) =>
      this.setClaimed(fromJson(ids) ?? []),
    ).onGranted(eCmdType.presentGift, this, this.onClaimed);
  }

  giftsOf(group: number): VQPresentTbl[] {
    return VQPresentTbl.getAllCfg().filter((row) => row.group === group);
  }

  stateOf(row: VQPresentTbl): GoalState {
    return goalState(goalProgress(row), this.claimed.includes(row.id));
  }

  /** How many gifts of a feature, a `PresentEm`, can be claimed. */
  countDue(system: number): number {
    // Groups whose function is still closed are left out, so their finished goals raise no dot.
    return VQPresentGroupTbl.getCfgBySys(system)
      .filter(({ openID }) => isFunctionOpen(openID))
      .flatMap(({ group }) => this.giftsOf(group))
      .filter((row) => this.stateOf(row) === GoalState.CanReceive).length;
  }

  claim(id: number): void {
    ask(this, eCmdType.presentGift, { value: [id] });
  }

  private onClaimed({ value2: [, id], value1: [, inv] }: Granted<eCmdType.presentGift>): void {
    // The stock comes first, because setClaimed sends its event at once and whoever listens should
    // find the reward there.
    DC.onInventoryData(fromJson(inv));
    this.setClaimed([...this.claimed, id]);
  }

  private setClaimed(ids: readonly number[]): void {
    this.claimed = ids;
    E.ins.event(EventName.VQ_PRESENT_DATA_CHANGE);
  }
}
