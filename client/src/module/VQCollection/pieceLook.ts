/*
 * Fills the cells of a list that holds both collectibles and fragments, writing a picture, a small
 * text and a coloured name into the same three parts. Both ways subtract 1 from the quality before
 * asking for its colour.
 */
import type { CollectionItem } from "../../../message/game/CollectionMsg";
import type { BagEntry } from "../../../res/ui/VQCollection/parts";
import { DC } from "../../manager/DataCenter";
import { VQCollectibleInfoTbl, VQQualityTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import "./CollectionPiece";
import { StringUtils } from "../../utils/StringUtils";

/** By `elementalType`, from 1. */
export const KINDS = ["百兽", "神机", "古灵"];

const PLACE = 198;
const LARGEST_CELL = 150;
const CLIP_SIDE = 158;

/** A piece in a list, with its name and level. */
export function showBagEntry(cell: BagEntry, item: CollectionItem): void {
  const variant = VQCollectibleInfoTbl.getCfg(item.cfgId);
  const name = VQCollectibleInfoTbl.getCollectibleCfg(item.cfgId)?.name ?? "";
  cell.m_piece.showWithin(item, PLACE, LARGEST_CELL);
  cell.m_lv.text = `${variant?.lv ?? 1}级`;
  // A piece under its dust hides its name, but the colour already gives away its grade.
  cell.m_name.set({
    text: item.isIdentify ? name : "待鉴定",
    color: ItemMgr.getQualityColor(gradeOf(item.cfgId) - 1),
  });
}

/**
 * An id without a table row goes into the conversion as quality 0 instead of failing.
 */
export const gradeOf = (infoId: number): number =>
  VQQualityTbl.getRealQuality(VQCollectibleInfoTbl.getCfg(infoId)?.quality ?? 0);

/** A kind of fragment in the same list, with how many the player holds. */
export function showClip(cell: BagEntry, itemId: number): void {
  cell.m_piece.showThing(ItemMgr.getItemIcon(itemId), ItemMgr.getQuality(itemId), CLIP_SIDE);
  cell.m_lv.text = `x${StringUtils.convertNum(DC.getItemCostNum(itemId))}`;
  cell.m_name.set({
    text: ItemMgr.getItemName(itemId),
    color: ItemMgr.getQualityColor(ItemMgr.getQuality(itemId) - 1),
  });
}
