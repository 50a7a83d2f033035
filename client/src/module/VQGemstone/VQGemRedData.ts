/*
 * Counts two red dots anew whenever the bag, the lineup or the smelting counters change: one for a
 * pet that can take a gem, one for a synthesis or a smelting reward that waits.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { callsForSynthesis, canInlay, collectGems, fullestSmelt } from "./VQGem";
import { lineupPets } from "../VQProp/power";
import { redIf } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

export class VQGemRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Gem;
  protected override readonly triggers = [
    EventName.UPDATE_BAG,
    EventName.DEPUTY_POS_DATA_CHANGED,
    EventName.VQ_GEMSTONE_RETURN_VALUE_CHANGE,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    this.setCount(VQReddotConst.gemInlay, lineupPets(DC.selfVo).some(canInlay));
    // A full smelt lights the dot by itself, so the gems are collected and checked only when no
    // kind is full.
    const { isFull } = fullestSmelt();
    this.setCount(
      VQReddotConst.gemSynt,
      isFull || collectGems(0, true, true).some(callsForSynthesis),
      redIf(isFull),
    );
  }
}
