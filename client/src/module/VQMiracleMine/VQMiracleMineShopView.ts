import { ActivityMineCarUserData } from "../../../message/game/ActivityMineCarMsg";
import { UI_VQMiracleMineShopView } from "../../../res/ui/VQDigging";
import { DC, GSMIns } from "../../manager/DataCenter";
import { VQActivityminecarShopTbl, VQActivityMineCarTbl } from "../../tbl";
import type { LayerShopRow, LayerShopState } from "../digging/rules/layerShop";
import { LayerShopView } from "../digging/LayerShopView";
import { VQMiracleMineMgr } from "./VQMiracleMineMgr";

/** What the driver of the mine carts has in his basket. */
export class VQMiracleMineShopView extends LayerShopView {
  static override ui = UI_VQMiracleMineShopView;
  protected readonly currencies = 153;
  protected readonly rows = VQActivityminecarShopTbl.getAllCfg();

  /** As the mine names it: the last one comes again under its number. */
  protected get layer(): number {
    return VQActivityMineCarTbl.getCfg(DC.selfVo.activityMineCarUserData.carId)?.layer ?? 1;
  }

  override onEnable(): void {
    GSMIns.onRecord(ActivityMineCarUserData, this, this.refresh);
    this.refresh();
  }

  protected stateOf(row: LayerShopRow): LayerShopState {
    return VQMiracleMineMgr.ins.checkShopState(row);
  }

  protected buy(id: number): void {
    VQMiracleMineMgr.ins.buy(id);
  }
}
