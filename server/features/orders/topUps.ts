/*
 * Sells jade for money with a bonus on the first purchase of each product, and takes the seal that
 * brings the bonus back. Both sides meet in `firstIdArr`: a delivery adds the product's id, and a
 * seal removes the ids of this type.
 */
import type { ItemGS2C } from "../../../client/message/game/ItemGS2C";
import { whyNoSeal } from "../../../client/src/module/VQRecharge/rules";
import { givesGoods, VQItemTbl, VQRechargeTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { pay } from "../../players";
import { refuseIf } from "../../refuse";

const { TOP_UP } = VQRechargeTbl;

/** Jade for money, and as much again the first time. */
export function topUps(server: GameServer): void {
  sell(server, (player, { id, type, doublegold }) => {
    // Other products are left to other sellers, including rows of this type without a `doublegold`
    // pair.
    if (type !== TOP_UP || !doublegold) return undefined;
    return {
      deliver() {
        const { firstIdArr } = player.data.vipData;
        const isFirst = !firstIdArr.includes(id);
        // Noted on delivery, not when the order is described. With a pair of [60, 60] the first
        // delivery gives 120 and later ones 60.
        if (isFirst) firstIdArr.push(id);
        const [jade, more] = doublegold;
        return [["GOLD", jade + (isFirst ? more : 0)]];
      },
    };
  });
}

/** Uses a seal, by which the top-ups pay double once more. False for any other item. */
export function useSeal(player: Player, { id, num }: ItemGS2C): boolean {
  const row = VQItemTbl.getCfg(id);
  // Only the first effect is read, as a kind and the number of items it takes. An unknown item, or
  // one that gives goods, leaves both undefined and ends in false.
  const [kind, needed] = (row && !givesGoods(row) && row.effect?.[0]) || [];
  if (kind !== TOP_UP || num !== needed) return false;
  const { vipData } = player.data;
  const isUsed = (cfgId: number) => VQRechargeTbl.getCfg(cfgId)?.type === TOP_UP;
  // Refusing comes before paying, so a seal that would do nothing is not used up.
  refuseIf(whyNoSeal(kind, vipData));
  player.send(pay(player, [[id, num]]));
  // Only ids of top-ups leave the list; first purchases of other types stay noted.
  vipData.firstIdArr = vipData.firstIdArr.filter((cfgId) => !isUsed(cfgId));
  player.send(vipData);
  return true;
}
