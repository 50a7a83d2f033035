/*
 * Sets the tower's red dot by comparing the highest storey reached with the last one rewarded.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

/** First-time rewards wait. */
export class VQPetTowerRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.PetTower;
  protected override readonly triggers = [
    EventName.VQ_PET_TOWER_UPDATE,
    EventName.VQ_PET_TOWER_REWARD,
  ];

  override realRefresh(): void {
    const { layerMax, rewardLayer } = VQPetTowerUtils.tower;
    // With layerMax 7 and rewardLayer 5, storeys 6 and 7 wait and the dot shows; at 7 and 7 it
    // goes out.
    this.setCount(VQReddotConst.playPetTowerReceive, layerMax > rewardLayer);
  }
}
