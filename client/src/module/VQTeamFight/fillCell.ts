import { ItemKindEm } from "../../../message/enums";
import type { CollectionItem } from "../../../message/game/CollectionMsg";
import { signURL } from "../../../res/ui/VQCommon";
import { VQCollectibleInfoTbl, VQQualityTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { pairOf, type RewardEntry } from "../item/RewardEntry";
import { VQCommonIcon } from "../item/VQCommonIcon";
import type { VQItem } from "../item/VQItem";
import { VQCollectionMgr } from "../VQCollection/VQCollectionMgr";

/** Draws a reward; a collectible also tells its level, and whether it is a good one. */
export function fillCell(cell: VQItem, entry: RewardEntry): void {
  new VQCommonIcon(cell).setData(entry, true);
  cell.showTips = true;
  cell.levelText = "";
  if (entry.type === ItemKindEm.Collection) fillCollection(cell, entry.data as CollectionItem);
}

function fillCollection(cell: VQItem, piece: CollectionItem): void {
  const level = VQCollectibleInfoTbl.getCfg(piece.cfgId)?.lv;
  cell.levelText = level === undefined ? "" : `${level}级`;
  cell.m_extra.icon = VQCollectionMgr.getCollectionScore(piece) ? signURL("star") : "";
}

/** The grade in which a reward's sound is chosen. */
export const realQualityOf = (entry: RewardEntry): number =>
  VQQualityTbl.getRealQuality(ItemMgr.getQuality(pairOf(entry)[0]));
