import { VQFashionGiftpackTbl } from "../../../client/src/tbl";
import { isPackOwned, itemsOfPack } from "../../../client/src/module/VQFashion/rules/packs";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import { Refused } from "../../refuse";

/** The packs of looks, each sold until all of it is owned. */
export function packs(server: GameServer): void {
  sell(server, ({ data }, { id }) => {
    const pack = VQFashionGiftpackTbl.getAllCfg().find(({ gift }) => gift === id);
    if (!pack) return undefined;
    return {
      refusal: isPackOwned(pack, data) ? Refused.SoldOut : undefined,
      deliver: () => itemsOfPack(pack, data.sex),
    };
  });
}
