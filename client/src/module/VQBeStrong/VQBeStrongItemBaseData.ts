import type { VQBeStrongSubType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import type { ItemPair, VQBeStrongTbl, VQGamePanelTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";

export enum AdviceState {
  Closed = 0,
  Recommended = 1,
  Listed = 2,
}

/** One piece of advice. It keeps no state: each answer is read from the player's data. */
export abstract class VQBeStrongItemBaseData {
  abstract readonly subType: VQBeStrongSubType;
  readonly nodeType = 2;

  constructor(
    readonly tbl: VQBeStrongTbl,
    readonly jump: VQGamePanelTbl,
  ) {}

  /** What following it spends. */
  get costs(): ItemPair[] {
    return [...(this.tbl.show_currency ?? []), ...(this.tbl.show_item ?? [])];
  }

  protected get isOpen(): boolean {
    return VQFunctionOpenMgr.ins.isOpen(this.jump.funid);
  }

  /** With the name it opens a bracket, which `getDescEnd` closes. */
  getDesc(hasName = false): string {
    return hasName ? `${this.tbl.note}(${this.jump.name}` : this.jump.name;
  }

  getDescEnd(): string {
    return ")";
  }

  getState(): AdviceState {
    if (!this.isOpen) return AdviceState.Closed;
    return this.tbl.is_remonmen && this.checkCostEnough()
      ? AdviceState.Recommended
      : AdviceState.Listed;
  }

  checkCostEnough(): boolean {
    return DC.chkItemCostEnough(this.costs, false);
  }
}
