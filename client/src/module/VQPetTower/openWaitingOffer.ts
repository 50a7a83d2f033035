import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { pendingStoreys } from "./rules";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

/** Opens the highest offer that waits at or below the current storey. */
export function openWaitingOffer(): void {
  const { tower } = VQPetTowerUtils;
  const layer = pendingStoreys(tower).findLast(
    (storey) => storey <= tower.layer && tower.selCards[storey].length > 0,
  );
  if (layer !== undefined)
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTowerTreasure, { args: { layer } });
}
