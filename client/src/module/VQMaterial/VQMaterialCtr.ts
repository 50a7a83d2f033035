/*
 * Keeps the chosen kind of material, and turns dig requests and their answers into one event for
 * the views. `MaterialGet` sends; a granted answer updates the record and the stock in `DC` and
 * then raises `VQ_MATERIAL_GET_END`, while a failed one raises it with no gains.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { fromJson } from "../../../message/json";
import { OneMaterialData } from "../../../message/vq/VQExploreProgressMsg";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { type ItemPair, VQMaterialSetTbl, type VQMaterialTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { currentPile } from "./rules";

export type PileRow = Pick<VQMaterialTbl, "id" | "type" | "order_id" | "total_vol"> & {
  setting: VQMaterialSetTbl;
};

/** The material collection: which kind is on screen, and the player's piles. */
export class VQMaterialCtr {
  static get ins(): VQMaterialCtr {
    return single(VQMaterialCtr);
  }

  setting = VQMaterialSetTbl.getCfgAll()[0];

  constructor() {
    GSMIns.onGranted(eCmdType.materialGet, this, this.onMaterialGet);
  }

  /**
   * Built anew at each read from the record's `allCount`: with three piles and 4 dug out, 4 % 3 =
   * 1 picks the second.
   */
  get curTbl(): PileRow {
    return { ...currentPile(this.getInfoByTp(this.setting.type)), setting: this.setting };
  }

  /**
   * A kind without a record gets a fresh one, which is not stored.
   */
  getInfoByTp(type: number): OneMaterialData {
    return DC.selfVo.materialData.dic[type] ?? OneMaterialData.with({ type });
  }

  MaterialGet(type: number, count: number): void {
    const onFailed = () => E.ins.event(EventName.VQ_MATERIAL_GET_END, [[], false]);
    ask(this, eCmdType.materialGet, { value: [type, count], parallel: true, onFailed });
  }

  private onMaterialGet(reply: Granted<eCmdType.materialGet>): void {
    const [, type, , isCritical] = reply.value2;
    const [, pile, inv] = reply.value1;
    // Record and stock are written before the event, because its listeners read both to tell
    // whether the pile is finished and what the next tap costs.
    DC.selfVo.materialData.dic[type] = new OneMaterialData().copydata(fromJson(pile));
    DC.addInventoryToC(fromJson(inv));
    if (!E.ins.hasListener(EventName.VQ_MATERIAL_GET_END)) DC.floatInv2(fromJson(inv)); // he has left
    const gains = ItemMgr.getItemArr(fromJson(inv), true).filter(([, count]) => count > 0);
    E.ins.event(EventName.VQ_MATERIAL_GET_END, [gains, isCritical === 1]);
  }
}

declare module "../../manager/E" {
  interface Payloads {
    /** Once for each request; one that has failed brings nothing. */
    [EventName.VQ_MATERIAL_GET_END]: [gains: ItemPair[], isCrit: boolean];
  }
}
