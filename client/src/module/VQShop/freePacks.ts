import { eShopType } from "../../../message/enums";
import { type AdvData, AdvManager, AdvStatus } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { AdTbl } from "../../tbl";
import { ownBuyer } from "./ownBuyer";
import { leftOf, lockOf, offerOf } from "./rules";

/** The advert that a free pack of the cycle shop asks for; none while adverts are off. */
export function advertOf(pack: number): AdvData | undefined {
  const row = AdTbl.getAllCfg().find(({ cycleshop_id }) => cycleshop_id === pack);
  return row && AdvManager.ins.getAdvData(row.id);
}

/** A pack of the cycle shop can be had for nothing, and without an advert that is yet to be watched. */
export function isFreePackDue(pack: number): boolean {
  const offer = offerOf(eShopType.cycle, pack);
  if (!offer || leftOf(eShopType.cycle, offer, DC.selfVo) === 0) return false;
  const isOpen = !lockOf(eShopType.cycle, pack, ownBuyer());
  return isOpen && advertOf(pack)?.getStatus() !== AdvStatus.ToWatch;
}
