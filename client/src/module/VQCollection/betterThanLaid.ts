import type { CollectionItem } from "../../../message/game/CollectionMsg";
import { DC } from "../../manager/DataCenter";
import { leastInTheWay } from "./placing";
import { type BagItem, boardOf, shapeOf } from "./rules";
import { VQCollectionDataMgr } from "./VQCollectionDataMgr";
import { VQCollectionMgr } from "./VQCollectionMgr";

/**
 * Tells whether a piece would do better than what lies on the deck. Where there is no room for a new
 * type, it is measured by the weakest pieces that could make way for it.
 */
export function betterThanLaid(): (item: CollectionItem) => boolean {
  const { ins } = VQCollectionDataMgr;
  const mgr = VQCollectionMgr.ins;
  const find = (id: string) => ins.getCollectionById(id);
  const board = boardOf(DC.selfVo.collectionDeckData, ins.getMyPreset()?.presetArr ?? [], find);
  const worthOf = ({ instanceId }: BagItem) => {
    const piece = find(instanceId);
    return piece ? mgr.getPower(piece) : 0;
  };
  const inTheWay = new Map<string, number>();
  return (item) => {
    if (mgr.isBetterThanDeck(item)) return true;
    if (VQCollectionDataMgr.findDeckCollectionItem(item.cfgId)) return false;
    const shape = shapeOf(item.cfgId);
    const key = shape.join();
    const least = inTheWay.get(key) ?? leastInTheWay(board, shape, worthOf);
    inTheWay.set(key, least);
    return mgr.getPower(item) > least + 1;
  };
}
