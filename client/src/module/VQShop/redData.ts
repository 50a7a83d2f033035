import { FunctionOpenType } from "../../../message/enums";
import { AdvManager } from "../../manager/AdvManager";
import { EventName } from "../../manager/EventName";
import { VQShopCycleTbl } from "../../tbl";
import { ReddotType } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isFreePackDue } from "./freePacks";
import { isTeaLeft } from "./tea";

/** The tea, and free packs of the cycle shop. Where adverts are on, each asks for one, and calls nobody. */
export class VQCycleShopRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Shop;
  protected override readonly triggers = [
    EventName.VQ_PERIODIC_GIFT_PACK_SHOP_REFRESH,
    EventName.REFRESH_GIFT_DATA,
    EventName.ON_EVERY_DAY,
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.shopTea, isTeaLeft());
    const isDue = () => VQShopCycleTbl.getAllCfg().some(({ id }) => isFreePackDue(id));
    this.setCount(VQReddotConst.cycleShop, !AdvManager.ins.isOpen() && isDue());
  }
}

/** The black market has new goods every day, and calls until somebody has been there. */
export class VQBlackMarketRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.heiShiShop;
  protected override readonly triggers = [EventName.ON_EVERY_DAY];

  override realRefresh(): void {
    this.setCount(VQReddotConst.campsiteShopTip, true, ReddotType.Quiet);
  }
}
