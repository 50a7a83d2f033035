import { DC } from "../../manager/DataCenter";
import {
  VQFriendshipItemTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipStarTbl,
  VQTimeBoxTbl,
} from "../../tbl";
import { canRise, checkCanUpStar } from "../VQFriendship/calls";
import { PartnerMgr } from "./PartnerMgr";

/** Which things of the bag a partner waits for. */
export class VQPartnerRedData {
  static bagItemNeedRed(id: number): boolean {
    const partners = Object.values(DC.selfVo.flData.dic);
    if (VQTimeBoxTbl.getCfg(id)) return partners.length > 0 && PartnerMgr.checkHaveBoxPos();
    const present = VQFriendshipItemTbl.getCfg(id);
    if (present)
      return partners.some(
        (partner) =>
          present.isLove(VQFriendshipLedgerTbl.getCfg(partner.cfgId)?.gift_type ?? 0) &&
          canRise(partner),
      );
    return partners.some(
      ({ cfgId, star }) =>
        VQFriendshipStarTbl.getCfgByIdAndStartLevel(cfgId, star + 1)?.up_item?.some(
          ([item]) => item === id,
        ) && checkCanUpStar(cfgId, star),
    );
  }
}
