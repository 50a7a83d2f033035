import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGachaGeneralTbl } from "../../tbl";
import { DrawPool } from "../VQGacha/rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** Lots for a great shot. Once the yard has been seen, it takes as many more to call again. */
export class VQFlipRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.FindPet;
  protected override readonly triggers = [EventName.UPDATE_BAG];

  override realRefresh(): void {
    const [lot, needed] = VQGachaGeneralTbl.getCfg(DrawPool.Treasure)?.cost1.at(-1) ?? [
      0,
      Infinity,
    ];
    this.setCount(VQReddotConst.playSlingshot, Math.floor(DC.getItemCostNum(lot) / needed));
  }
}
