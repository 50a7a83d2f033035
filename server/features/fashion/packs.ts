import { VQFashionGiftpackTbl } from "../../../client/src/tbl";
import { isPieceOwned, itemsOfPack } from "../../../client/src/module/VQFashion/rules/packs";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import { Refused } from "../../refuse";
import { waitsInMail } from "../mails";

/** The packs of looks, each sold until all of it is owned, or lies in a letter. */
export function packs(server: GameServer): void {
  sell(server, (player, { id }) => {
    const { data } = player;
    const pack = VQFashionGiftpackTbl.getAllCfg().find(({ gift }) => gift === id);
    if (!pack) return undefined;
    const isThere = itemsOfPack(pack, data.sex).every(
      ([item]) => isPieceOwned(item, data) || waitsInMail(player, item),
    );
    return {
      refusal: isThere ? Refused.SoldOut : undefined,
      deliver: () => itemsOfPack(pack, data.sex),
    };
  });
}
