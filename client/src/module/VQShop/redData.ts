import { eShopType, FunctionOpenType } from "../../../message/enums";
import { AdvManager } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQShopCycleTbl } from "../../tbl";
import { ReddotType } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { ownBuyer } from "./ownBuyer";
import { leftOf, lockOf, offerOf } from "./rules";
import { isTeaLeft } from "./tea";

/** The tea, and free packs of the cycle shop. One that asks for an advert calls nobody. */
export class VQCycleShopRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Shop;
  protected override readonly triggers = [
    EventName.VQ_PERIODIC_GIFT_PACK_SHOP_REFRESH,
    EventName.REFRESH_GIFT_DATA,
    EventName.ON_EVERY_DAY,
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.shopTea, isTeaLeft());
    const due = VQShopCycleTbl.getAllCfg().filter(({ id }) => {
      const offer = offerOf(eShopType.cycle, id);
      return (
        offer &&
        leftOf(eShopType.cycle, offer, DC.selfVo) > 0 &&
        !lockOf(eShopType.cycle, id, ownBuyer())
      );
    });
    this.setCount(VQReddotConst.cycleShop, due.length > 0 && !AdvManager.ins.isOpen());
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
