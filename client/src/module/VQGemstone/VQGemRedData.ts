import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { callsForSynthesis, collectGems, fullestSmelt } from "./VQGem";
import { VQGemstoneCtrl } from "./VQGemstoneCtrl";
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
    const hasHole = lineupPets(DC.selfVo).some(
      (pet) => VQGemstoneCtrl.getPetEmptyHoleIdx(pet) >= 0,
    );
    this.setCount(VQReddotConst.gemInlay, hasHole && collectGems(0, true, false).length > 0);
    const { isFull } = fullestSmelt();
    this.setCount(
      VQReddotConst.gemSynt,
      isFull || collectGems(0, true, true).some(callsForSynthesis),
      redIf(isFull),
    );
  }
}
