import { itemURL } from "../../../../engine/ui/packages";
import { enumItemType, ItemKindEm } from "../../../message/enums";
import {
  dropIconUrl,
  type ItemKey,
  VQCollectibleInfoTbl,
  VQCurrencyTbl,
  VQEquipmentTbl,
  VQFairyBadgeTbl,
  VQItemTbl,
  VQPetEquipmentTbl,
  VQPetTbl,
  VQQualityTbl,
  VQSkinTbl,
} from "../../tbl";
import { EnumResUrl } from "../../VQDefines";

/** The highest grade that has a frame and a colour of its own. */
export const TOP_GRADE = 7;

/** What the tables tell of a reward key, whichever of them holds it. */
export interface RewardLook {
  kind: ItemKindEm;
  name: string;
  icon: string;
  /** A bare grade, or grade × 100 + plus level. */
  quality: number;
}

/** An id may come as a text of digits. */
export const isCurrencyKey = (key: ItemKey): boolean => Number.isNaN(Number(key));

export const iconUrl = (name: string | null | undefined): string => (name ? dropIconUrl(name) : "");

export const currencyIconUrl = (name: string | null | undefined): string =>
  name ? itemURL("VQCommon", name) : "";

export const frameUrl = (grade: number): string =>
  `${EnumResUrl.VQ_EQUIP_ITEM_BG_URL}item_quality_bg_${grade}.png`;

/** The grade that a quality is drawn in. */
export function shownGrade(quality: number): number {
  const grade = VQQualityTbl.getCfg(quality)?.ID ?? VQQualityTbl.getRealQuality(quality);
  return Math.min(grade, TOP_GRADE);
}

/** The frame of any reward key. */
export const frameOf = (key: ItemKey): string => frameUrl(shownGrade(lookOf(key)?.quality ?? 1));

/** Nothing for a key that no table has. The ids of the tables do not overlap. */
export function lookOf(key: ItemKey): RewardLook | undefined {
  if (isCurrencyKey(key)) {
    const row = VQCurrencyTbl.getCfgByKey(key);
    return row && { ...plain(ItemKindEm.Currency, row), icon: currencyIconUrl(row.icon) };
  }
  const id = Number(key);
  const item = VQItemTbl.getCfg(id);
  // Of all that has an item row, only artifacts are a kind of their own.
  if (item)
    return plain(item.type === enumItemType.tp_16 ? ItemKindEm.Artifact : ItemKindEm.Item, item);
  const equip = VQEquipmentTbl.getCfg(id);
  if (equip) return plain(ItemKindEm.Equip, equip);
  const petEquip = VQPetEquipmentTbl.getCfg(id);
  if (petEquip) return plain(ItemKindEm.PetEquip, petEquip);
  return petLook(id) ?? collectibleLook(id) ?? badgeLook(id);
}

function petLook(id: number): RewardLook | undefined {
  const pet = VQPetTbl.getCfg(id);
  if (!pet) return undefined;
  const skin = VQSkinTbl.getCfg(pet.skinID);
  // A reborn pet without a name of its own keeps that of its last form.
  const name = pet.name ?? skin?.name ?? "";
  return plain(ItemKindEm.Pet, { name, icon: skin?.icon, quality: pet.quality });
}

function collectibleLook(id: number): RewardLook | undefined {
  const variant = VQCollectibleInfoTbl.getCfg(id);
  const row = VQCollectibleInfoTbl.getCollectibleCfg(id);
  if (!variant || !row) return undefined;
  return plain(ItemKindEm.Collection, { name: row.name, icon: row.icon, quality: variant.quality });
}

function badgeLook(id: number): RewardLook | undefined {
  const row = VQFairyBadgeTbl.getCfg(id);
  return (
    row && plain(ItemKindEm.Badge, { name: row.name, icon: row.badgeIcon, quality: row.qality })
  );
}

function plain(
  kind: ItemKindEm,
  { name, icon, quality }: { name: string; icon?: string | null; quality: number },
): RewardLook {
  return { kind, name, icon: iconUrl(icon), quality };
}
