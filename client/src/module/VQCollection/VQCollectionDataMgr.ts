import type { CollectionItem } from "../../../message/game/CollectionMsg";
import { game } from "../../game";
import { single } from "../../single";

/** @standIn The player's collectibles. */
export class VQCollectionDataMgr {
  static get ins(): VQCollectionDataMgr {
    return single(VQCollectionDataMgr);
  }

  removeCollectionById(id: string): CollectionItem | null {
    const held = game.DataCenter?.bagData.collectionArr ?? [];
    const at = held.findLastIndex((one) => one.id === id);
    return at < 0 ? null : held.splice(at, 1)[0];
  }
}
