/** What client and server both judge of looks. */
import { enumItemType, FashionPartType, FashionPropType } from "../../../../message/enums";
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import type { DressFashionData, OneDressFashion } from "../../../../message/vq/VQLooksMsg";
import {
  type AttrPair,
  VQDressFashionSuitTbl,
  VQFashionClothesTbl,
  VQFashionLevelTbl,
  VQFashionPropTbl,
  VQFashionQualityTbl,
  VQHeroTbl,
  VQItemTbl,
  VQTentTbl,
  VQWeaponAppearanceTbl,
} from "../../../tbl";
import { sumProps } from "../../VQProp/attributes";

/** `fashion_type` of looks that are bought or won as an item, and have stars. */
export const PAID = 2;
export const MEDAL_SLOTS = 3;
const MAX_STAR = VQWeaponAppearanceTbl.maxStar;

export type LookRow = VQHeroTbl | VQWeaponAppearanceTbl | VQTentTbl;
const FASHION_ITEMS = [enumItemType.tp_14, enumItemType.tp_15];

type Wardrobe = Pick<UserDataGS2C, "sex" | "fashionData" | "vq_dfData">;

const tables = {
  [FashionPropType.Hero]: VQHeroTbl,
  [FashionPropType.Weapon]: VQWeaponAppearanceTbl,
  [FashionPropType.Tent]: VQTentTbl,
};

export const partOfKind = {
  [FashionPropType.Hero]: FashionPartType.CLOTHES,
  [FashionPropType.Weapon]: FashionPartType.WEAPON,
  [FashionPropType.Tent]: FashionPartType.TENT,
};

const isKind = (kind: number): kind is FashionPropType => kind in tables;

export const lookRow = (kind: number, id: number): LookRow | undefined =>
  isKind(kind) ? tables[kind].getCfg(id) : undefined;

export const rowsOfKind = (kind: FashionPropType): readonly LookRow[] => tables[kind].getAllCfg();

/** Clothes and tents stand together, weapons apart. */
export const looksOfKind = (
  { dic, dicW }: DressFashionData,
  kind: FashionPropType,
): Record<string, OneDressFashion | undefined> => (kind === FashionPropType.Weapon ? dicW : dic);

/** The piece of the wardrobe that shows a look on this player; 0 for a look that is not there. */
export function pieceOfLook(kind: FashionPropType, id: number, sex: number): number {
  if (kind !== FashionPropType.Hero) return VQFashionClothesTbl.getCfg(id)?.id ?? 0;
  const skins = VQHeroTbl.getCfg(id)?.skin ?? [];
  const skin = skins[sex - 1] ?? skins[0];
  return (
    VQFashionClothesTbl.getAllCfg().find(
      (row) => row.part_type === FashionPartType.CLOTHES && row.skin === skin,
    )?.id ?? 0
  );
}

/** The look that a piece belongs to, if its part has looks. The first outfit has a row for each sex. */
export function lookOfPiece(
  piece: VQFashionClothesTbl,
): { kind: FashionPropType; id: number } | undefined {
  if (piece.part_type === FashionPartType.CLOTHES) {
    const row = VQHeroTbl.getAllCfg().findLast(({ skin }) => skin.includes(Number(piece.skin)));
    return row && { kind: FashionPropType.Hero, id: row.id };
  }
  const kind = [FashionPropType.Weapon, FashionPropType.Tent].find(
    (one) => partOfKind[one] === piece.part_type,
  );
  return kind && lookRow(kind, piece.id) && { kind, id: piece.id };
}

/** Clothes are cut for one sex: the same ones for the other. */
export function cutFor(sex: number, piece: VQFashionClothesTbl): number {
  if (piece.gender === 0 || piece.gender === sex) return piece.id;
  const look = lookOfPiece(piece);
  const other = look ? pieceOfLook(look.kind, look.id, sex) : 0;
  return VQFashionClothesTbl.getCfg(other)?.gender === sex
    ? other
    : VQFashionClothesTbl.getInitClothesId(piece.part_type, sex);
}

/** The piece that an item brings to this player, unless it is kept to activate and raise a look. */
export function pieceToUnpack(
  { sex }: Pick<UserDataGS2C, "sex">,
  item: number,
): VQFashionClothesTbl | undefined {
  const row = VQItemTbl.getCfg(item);
  if (!row || !FASHION_ITEMS.includes(row.type)) return undefined;
  const piece = VQFashionClothesTbl.getCfg(Number(row.args?.[sex - 1] ?? 0));
  const look = piece && lookOfPiece(piece);
  return look && lookRow(look.kind, look.id)?.fashion_type === PAID ? undefined : piece;
}

/** Whether the piece that an item brings hangs in his wardrobe already. */
export function hangsThere(
  record: Pick<UserDataGS2C, "sex" | "fashionData">,
  item: number,
): boolean {
  const piece = pieceToUnpack(record, item);
  return piece !== undefined && record.fashionData.fashion_clothes.includes(piece.id);
}

/** Free looks are owned with their piece, paid ones by their entry. */
export function ownsLook(record: Wardrobe, kind: FashionPropType, id: number): boolean {
  const row = lookRow(kind, id);
  if (!row) return false;
  return row.fashion_type === PAID
    ? looksOfKind(record.vq_dfData, kind)[id] !== undefined
    : record.fashionData.fashion_clothes.includes(pieceOfLook(kind, id, record.sex));
}

/** A weapon's look is worth something by itself, besides its stars. */
export function lookProps(kind: FashionPropType, id: number, star: number): AttrPair[] {
  const own = kind === FashionPropType.Weapon ? VQWeaponAppearanceTbl.getCfg(id)?.attribute : null;
  return sumProps([own, VQFashionPropTbl.getProp(kind, id, star)]);
}

export const lookSkill = (row: LookRow, star: number): number => lookSkills(row)[star - 1] ?? 0;

/** By star. */
export function lookSkills(row: LookRow): number[] {
  if (!("skill1" in row)) return [];
  return [row.skill1, row.skill2, row.skill3, row.skill4, row.skill5].map((skill) => skill ?? 0);
}

export const isTopStar = (star: number): boolean => star >= MAX_STAR;

/** What the pieces of a wardrobe are worth in elegance. */
export function eleganceOf(pieces: readonly number[]): number {
  return pieces.reduce((sum, id) => {
    const row = VQFashionClothesTbl.getCfg(id);
    return sum + ((row && VQFashionQualityTbl.getCfg(row.quality)?.fashion) ?? 0);
  }, 0);
}

/** Elegance and the number of pieces both count. */
export function faceLevelOf(pieces: readonly number[]): number {
  const elegance = eleganceOf(pieces);
  return (
    VQFashionLevelTbl.getAllCfg().findLast(
      (row) => elegance >= row.need_together && pieces.length >= row.need_single_number,
    )?.id ?? 0
  );
}

export const isSuitWhole = (suit: VQDressFashionSuitTbl, { dic, dicW }: DressFashionData) =>
  dic[suit.hero_id] !== undefined && dicW[suit.weapon_id] !== undefined;

/** All that the wardrobe adds to the hero. */
export function fashionProps(record: Wardrobe): AttrPair[] {
  const { fashionData, vq_dfData } = record;
  const { Hero, Weapon, Tent } = FashionPropType;
  const kindOf = (id: number) => (VQHeroTbl.getCfg(id) ? Hero : Tent);
  return sumProps([
    ...Object.values(vq_dfData.dic).map(({ cfgId, star }) => lookProps(kindOf(cfgId), cfgId, star)),
    ...VQWeaponAppearanceTbl.getAllCfg()
      .filter(({ id }) => ownsLook(record, Weapon, id))
      .map(({ id }) => lookProps(Weapon, id, vq_dfData.dicW[id]?.star ?? 0)),
    ...VQDressFashionSuitTbl.getAllCfg()
      .filter((suit) => isSuitWhole(suit, vq_dfData))
      .map((suit) => suit.suit_prop),
    VQFashionLevelTbl.getCfg(fashionData.faceLv)?.prop,
  ]);
}
