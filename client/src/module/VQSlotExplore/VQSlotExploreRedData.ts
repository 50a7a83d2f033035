import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQQualityTbl, VQTreasurepotTbl, z7z8Tbl } from "../../tbl";
import { QualityKind, rewardedQualities } from "./rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** The treasure pot: the reward of a level, each fine quality that it has begun to yield, and the next level while nothing is under way. */
export class VQSlotExploreRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.euqipRate;
  protected override readonly triggers = [
    EventName.INVENTORY_ADD_GS2C,
    EventName.VQ_TREASUREPOT_CHANGED,
    EventName.PLAY_MSG_DATA,
    EventName.STOCK_CHANGED, // refining takes the same steel
  ];
  private qualities: readonly number[] = [];

  override init(): void {
    super.init();
    this.qualities = z7z8Tbl.getValueToArrNumber("equipment_quality") ?? [];
  }

  override realRefresh(): void {
    const { curId, bigId, eT, qurArr, pqurArr } = DC.selfVo.vq_treasurepot;
    const row = VQTreasurepotTbl.getCfg(curId);
    const rates = row?.quality_rate ?? [];
    const fresh = this.qualities.filter(
      (quality) => rates[VQQualityTbl.getRealQuality(quality) - 1] > 0 && !qurArr.includes(quality),
    );
    const ofPets = row ? rewardedQualities(row, QualityKind.Pet) : [];
    const freshPets = ofPets.filter((quality) => !pqurArr.includes(quality));
    this.setCount(VQReddotConst.slotExploreAward, bigId < curId);
    // The top level asks for nothing.
    const need = row?.need ?? [];
    const canRise =
      need.length > 0 && need.every(([key, count]) => DC.getItemCostNum(key) >= count);
    this.setCount(VQReddotConst.slotExploreUp, eT === 0 && canRise);
    this.setCount(VQReddotConst.slotExploreQuality, fresh.length + freshPets.length);
  }
}
