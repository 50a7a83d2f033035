/** What a collectible is worth: attributes, price, score, rating. */
import type { CollectionItem } from "../../../../message/game/CollectionMsg";
import {
  type AttrPair,
  VQCollectibleAffixTbl,
  VQCollectibleInfoTbl,
  VQCollectiblePropTbl,
  VQCollectibleRarityTbl,
  VQCollectibleSettingTbl,
  VQQualityTbl,
} from "../../../tbl";
import { sumProps, WHOLE } from "../../VQProp/attributes";

/** Its rating among its level: nothing special, rare, excellent. */
export enum PieceRating {
  Plain = 0,
  Rare = 1,
  Excellent = 2,
}

export type Shape = readonly [width: number, height: number];

/** Width and height in cells. */
export function shapeOf(infoId: number): Shape {
  const [width = 1, height = 1] = VQCollectibleInfoTbl.getCollectibleCfg(infoId)?.shape ?? [];
  return [width, height];
}

export function isSameType(infoId1: number, infoId2: number): boolean {
  const [one, other] = [infoId1, infoId2].map((id) => VQCollectibleInfoTbl.getCfg(id));
  return one !== undefined && one.collectibleId === other?.collectibleId;
}

/** Under its dust it stays in the bag. */
export const whyNotLaid = ({ isIdentify }: CollectionItem): string | undefined =>
  isIdentify ? undefined : "先把它看清楚，再摆上去";

/** The cabinet holds one piece of a type. */
export function whyNotBeside(
  laid: readonly Pick<CollectionItem, "cfgId">[],
  { cfgId }: Pick<CollectionItem, "cfgId">,
): string | undefined {
  return laid.some((one) => isSameType(one.cfgId, cfgId)) ? "已经存在同类型藏品~" : undefined;
}

export function isSameShape(infoId1: number, infoId2: number): boolean {
  const [one, other] = [infoId1, infoId2].map(
    (id) => VQCollectibleInfoTbl.getCollectibleCfg(id)?.shape ?? [],
  );
  if (one.length < 2 || other.length < 2) return false;
  return one[0] === other[0] && one[1] === other[1];
}

/** A piece with a trait that only its kind can have is special, and stronger for it. */
export function isSpecial({ cfgId, affixArr }: CollectionItem): boolean {
  const own = VQCollectibleInfoTbl.getCfg(cfgId)?.specialAffix ?? [];
  return affixArr.some(({ affixId }) => own.includes(affixId));
}

/** The larger the piece, the more each of its cells gives. */
function sizeOf(infoId: number): number {
  const [width, height] = shapeOf(infoId);
  const cells = width * height;
  const steps = VQCollectibleSettingTbl.getCfg()?.shapeMulti ?? [];
  const [, factor] = steps.findLast(([from]) => from <= cells) ?? [1, WHOLE];
  return (cells * factor) / WHOLE;
}

/** What the piece itself gives, without its traits. A sheet's value is for one cell. */
export function baseProps(item: CollectionItem): AttrPair[] {
  const kind = VQCollectibleInfoTbl.getCollectibleCfg(item.cfgId);
  const row = VQCollectiblePropTbl.getCfgByInfoId(item.cfgId);
  if (!kind || !row) return [];
  const special = isSpecial(item);
  const props = (special && row.specialProps) || row.props;
  const elements = (special && row.specialelEmentaPropS) || row.elementaPropS;
  const factor = (sizeOf(item.cfgId) * item.rate) / WHOLE;
  return [
    ...props.filter(([key]) => kind.prop.includes(key)),
    ...elements.filter(([key]) => kind.elementaProp.includes(key)),
  ].map(([key, value]) => [key, Math.max(1, Math.floor(value * factor))]);
}

export function affixProps({
  affixId,
  affixVal,
}: CollectionItem["affixArr"][number]): readonly AttrPair[] {
  const row = VQCollectibleAffixTbl.getCfg(affixId);
  if (!row) return [];
  const { prop_1, prop_2, prop_3, prop_4, prop_5, prop_6, prop_7 } = row;
  return [prop_1, prop_2, prop_3, prop_4, prop_5, prop_6, prop_7][affixVal - 1] ?? [];
}

/** All that the piece gives from its place on the deck. */
export function pieceProps(item: CollectionItem): AttrPair[] {
  return sumProps([baseProps(item), ...item.affixArr.map(affixProps)]);
}

export function priceOf({ cfgId, rate }: CollectionItem): number {
  const row = VQCollectiblePropTbl.getCfgByInfoId(cfgId);
  const kind = VQCollectibleInfoTbl.getCollectibleCfg(cfgId);
  if (!row || !kind) return 0;
  return Math.floor((row.value * kind.value * rate) / (100 * WHOLE));
}

/** Points for the quality, and for each trait by its own. */
export function ratingOf({ cfgId, affixArr }: CollectionItem): PieceRating {
  const variant = VQCollectibleInfoTbl.getCfg(cfgId);
  const row = variant && VQCollectibleRarityTbl.getCfg(variant.lv);
  if (!row) return PieceRating.Plain;
  const byQuality = [row.point1, row.point2, row.point3, row.point4, row.point5, row.point6];
  const byTrait = [row.skillPoint1, row.skillPoint2, row.skillPoint3, row.skillPoint4];
  const points = [...byQuality, row.point7];
  const traits = [...byTrait, row.skillPoint5, row.skillPoint6, row.skillPoint7];
  const own = points[VQQualityTbl.getRealQuality(variant.quality) - 1] ?? 0;
  const total = affixArr.reduce(
    (sum, { affixId }) =>
      sum + (traits[(VQCollectibleAffixTbl.getCfg(affixId)?.quality ?? 0) - 1] ?? 0),
    own,
  );
  if (total >= row.excellentPoint) return PieceRating.Excellent;
  return total >= row.rarePoint ? PieceRating.Rare : PieceRating.Plain;
}

/** The better variant first: quality, then level, then the lower id. */
export function byWorth(infoId1: number, infoId2: number): number {
  const [one, other] = [infoId1, infoId2].map((id) => VQCollectibleInfoTbl.getCfg(id));
  return (
    (other?.quality ?? 0) - (one?.quality ?? 0) ||
    (other?.lv ?? 0) - (one?.lv ?? 0) ||
    infoId1 - infoId2
  );
}
