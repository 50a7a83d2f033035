import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { PartnerPage } from "./PartnerMainCtrl";

/** Where something waits on the road, else where the button says. */
export function callingPage(named = PartnerPage.Road): PartnerPage {
  const dots = VQReddotManager.ins;
  if (dots.getReddotCount(VQReddotConst.partnerChests) > 0) return PartnerPage.OpenBox;
  return dots.getReddotCount(VQReddotConst.partnerBoxes) > 0 ? PartnerPage.Bag : named;
}
