/*
 * Decides whether a thing in the bag should be marked because a partner can use it now. The id is
 * tried as a timed box, then as a present, and last as something needed for a star; the first kind
 * that fits decides.
 */
import { DC } from "../../manager/DataCenter";
import {
  VQFriendshipItemTbl,
  VQFriendshipLedgerTbl,
  VQFriendshipStarTbl,
  VQTimeBoxTbl,
} from "../../tbl";
import type { RewardCell } from "../item/RewardCell";
import { canRise, checkCanUpStar } from "../VQFriendship/calls";
import { PartnerMgr } from "./PartnerMgr";

/** Which things of the bag a partner waits for. */
export class VQPartnerRedData {
  /** A box costs nothing to put up; a present or a token is paid with. */
  static markItem(cell: RewardCell, id: number): void {
    const calls = VQPartnerRedData.bagItemNeedRed(id);
    cell.setRed(calls && VQTimeBoxTbl.getCfg(id) !== undefined, calls);
  }

  static bagItemNeedRed(id: number): boolean {
    const partners = Object.values(DC.selfVo.flData.dic);
    if (VQTimeBoxTbl.getCfg(id)) return partners.length > 0 && PartnerMgr.checkHaveBoxPos();
    const present = VQFriendshipItemTbl.getCfg(id);
    // One and the same partner must both love this sort of present and be able to rise.
    if (present)
      return partners.some(
        (partner) =>
          present.isLove(VQFriendshipLedgerTbl.getCfg(partner.cfgId)?.gift_type ?? 0) &&
          canRise(partner),
      );
    // Looks at the row of the next star: a partner at 2 is checked against 3. Where there is no
    // such row, that partner asks for nothing.
    return partners.some(
      ({ cfgId, star }) =>
        VQFriendshipStarTbl.getCfgByIdAndStartLevel(cfgId, star + 1)?.up_item?.some(
          ([item]) => item === id,
        ) && checkCanUpStar(cfgId, star),
    );
  }
}
