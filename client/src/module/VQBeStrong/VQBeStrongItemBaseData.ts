import type { VQBeStrongSubType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import type { ItemPair, VQBeStrongTbl, VQGamePanelTbl } from "../../tbl";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

export enum AdviceState {
  Closed = 0,
  Recommended = 1,
  Listed = 2,
}

/** By where the advice leads: the dot that calls while there is something to gain. */
const DOTS: Partial<Record<number, string>> = {
  1214: VQReddotConst.equipBetter,
  1215: VQReddotConst.petLvUp,
  1219: VQReddotConst.magicWeapon,
  1272: VQReddotConst.cultivation,
  1314: VQReddotConst.equipRefine,
  1315: VQReddotConst.gemInlay,
  1329: VQReddotConst.antiqueUp,
  1343: VQReddotConst.petFormation,
  1344: VQReddotConst.petCompose,
};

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
    return this.tbl.is_remonmen && this.isOfUse() ? AdviceState.Recommended : AdviceState.Listed;
  }

  checkCostEnough(): boolean {
    return DC.chkItemCostEnough(this.costs, false);
  }

  private isOfUse(): boolean {
    const dot = DOTS[this.jump.id];
    return dot ? VQReddotManager.ins.getReddotCount(dot) > 0 : this.checkCostEnough();
  }
}
