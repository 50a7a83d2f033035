import type { CollectionItem, CollectionPresetGroup } from "../../../message/game/CollectionMsg";
import { game } from "../../game";
import { single } from "../../single";

/** @standIn The player's collectibles. */
export class VQCollectionDataMgr {
  static get ins(): VQCollectionDataMgr {
    return single(VQCollectionDataMgr);
  }

  getCollectionById(id: string): CollectionItem | undefined {
    return game.DataCenter?.bagData.getCollection(id) ?? undefined;
  }

  getMyPreset(): CollectionPresetGroup | undefined {
    const data = game.DataCenter?.ins.selfVo.collectionUserData;
    return data?.presetArr.find(({ presetId }) => presetId === data.curPresetId);
  }

  removeCollectionById(id: string): CollectionItem | null {
    const held = game.DataCenter?.bagData.collectionArr ?? [];
    const at = held.findLastIndex((one) => one.id === id);
    return at < 0 ? null : held.splice(at, 1)[0];
  }
}
