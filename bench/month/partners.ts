/** Partners get what they like best. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import { VQFriendshipItemTbl } from "../../client/src/tbl";
import { presentExp } from "../../client/src/module/VQFriendship/rules";
import type { Phone } from "./Phone";

/**
 * The first number in a friendshipLedger request: what is to be done with the partner.
 */
const [GIVE, STAR] = [2, 4];
/** Side lines ask for presents, too. */
const KEPT = 5;

export function givePresents(phone: Phone): void {
  const partners = Object.keys(phone.data.flData.dic).map(Number);
  for (const { item_id: gift } of VQFriendshipItemTbl.getAllCfg()) {
    const spare = stockOf(phone.data, gift) - KEPT;
    // What a single piece is worth to a partner, so the comparison does not depend on the stock.
    const liking = (id: number) => presentExp(id, [[gift, 1]]);
    const [fondest] = partners.sort((a, b) => liking(b) - liking(a));
    // All above KEPT goes to one partner in a single request: of 8 pieces 3 are given, of 5 none.
    if (fondest && spare > 0)
      phone.ask(eCmdType.friendshipLedger, [GIVE, fondest], [toJson([[gift, spare]])]);
  }
  // Stars come after all presents, and each partner rises until refused.
  for (const id of partners) while (phone.ask(eCmdType.friendshipLedger, [STAR, id], [""]));
}
