/** One class for each `VQBeStrong.sub_type`, whose number it bears. */
import { VQBeStrongSubType } from "../../../message/enums";
import type { ItemPair } from "../../tbl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { AdviceState, VQBeStrongItemBaseData } from "./VQBeStrongItemBaseData";

/** It spends what the next step does. */
abstract class ExploringAdvice extends VQBeStrongItemBaseData {
  /**
   * Replaces the table's costs, so both `checkCostEnough` and the cells go by the current step: a
   * cost of 5 gives one pair of "POWER" and 5, a cost of 0 an empty list.
   */
  override get costs(): ItemPair[] {
    const cost = LevelMgr.getStepCost();
    return cost > 0 ? [["POWER", cost]] : [];
  }
}

export class VQBeStrongType8 extends ExploringAdvice {
  readonly subType = VQBeStrongSubType.AutoTreasure;

  /**
   * Ignores the table's flag and the dots: it is recommended when the step can be paid and
   * `VQAutoExploreMgr` is not open.
   */
  override getState(): AdviceState {
    if (!this.isOpen) return AdviceState.Closed;
    const canBegin = this.checkCostEnough() && !VQAutoExploreMgr.ins.isOpen;
    return canBegin ? AdviceState.Recommended : AdviceState.Listed;
  }
}

export class VQBeStrongType10 extends VQBeStrongItemBaseData {
  readonly subType = VQBeStrongSubType.TreasureRoom;

  /**
   * Closed whatever the table or the jump says, and every call logs an error.
   */
  override getState(): AdviceState {
    console.error("功能永无开启之日");
    return AdviceState.Closed;
  }

  override getDesc(hasName = false): string {
    // The bracket stays open here too, for the inherited `getDescEnd` to close.
    return hasName ? `${this.tbl.note}(未开启` : "未开启";
  }
}

export class VQBeStrongType22 extends VQBeStrongItemBaseData {
  readonly subType = VQBeStrongSubType.Bag;
}

export class VQBeStrongType29 extends VQBeStrongItemBaseData {
  readonly subType = VQBeStrongSubType.TreasureEventShop;
}

export class VQBeStrongType32 extends ExploringAdvice {
  readonly subType = VQBeStrongSubType.MainTreasure;

  /**
   * Never Closed, since it does not ask `isOpen`.
   */
  override getState(): AdviceState {
    return this.checkCostEnough() ? AdviceState.Recommended : AdviceState.Listed;
  }
}

export class VQBeStrongType37 extends VQBeStrongItemBaseData {
  readonly subType = VQBeStrongSubType.CrackEvent;

  /**
   * Opens no bracket, so `getDescEnd` must return nothing as well. Without a name the text is
   * empty, and `showAdvice` hides the description.
   */
  override getDesc(hasName = false): string {
    return hasName ? this.tbl.note : "";
  }

  override getDescEnd(): string {
    return "";
  }
}
