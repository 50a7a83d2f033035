/** What both sides judge by: which slots are open, and what raising a slot or a weapon takes. */
import { AntiqueType } from "../../../../message/enums";
import type { AntiqueUserData, VQ_EquipPos } from "../../../../message/vq/VQAntiqueMsg";
import {
  type ItemKey,
  type ItemPair,
  VQAntiqueLvTbl,
  VQAntiqueStarLvTbl,
  VQAntiqueSysSettingTbl,
  VQAntiqueTbl,
  VQQualityTbl,
} from "../../../tbl";
import { raiseLowest } from "../../VQEquip/rules/raiseLowest";

export const SLOT_KINDS = [AntiqueType.Main, AntiqueType.Deputy] as const;
/** In a star row's `sp_cost`, the weapon's own fragment. */
const OWN_FRAGMENT = "0";
const INSIGHT = 2540;

export type WeaponSlots = Record<string, VQ_EquipPos>;

export interface WornWeapon {
  id: number;
  level: number;
  type: AntiqueType;
  index: number;
}

export interface SlotLevel {
  type: AntiqueType;
  pos: number;
  /** The level that is asked for. */
  level: number;
}

export function slotsOf(weapons: AntiqueUserData, type: number): WeaponSlots {
  return type === AntiqueType.Main ? weapons.equipPos1 : weapons.equipPos2;
}

/** By their places. A map may lack a place, or hold nothing there. */
export function entriesOf(slots: WeaponSlots): [index: number, slot: VQ_EquipPos][] {
  return Object.entries(slots ?? {}).flatMap(([index, slot]) =>
    slot ? [[Number(index), slot]] : [],
  );
}

/** Main slots first. */
export function wornWeapons(weapons: AntiqueUserData): WornWeapon[] {
  return SLOT_KINDS.flatMap((type) =>
    entriesOf(slotsOf(weapons, type)).flatMap(([index, { antiqueId: id, level }]) =>
      id ? { id, level, type, index } : [],
    ),
  );
}

export function gradeOf(weapon: number): number {
  return VQQualityTbl.getRealQuality(VQAntiqueTbl.getCfg(weapon)?.quality ?? 0);
}

/** The player's grade that opens each slot of the kind. */
export function slotGrades(type: number): readonly number[] {
  const settings = VQAntiqueSysSettingTbl.getCfg();
  return (type === AntiqueType.Main ? settings?.box1Lv : settings?.box2Lv) ?? [];
}

export function isSlotOpen(type: number, index: number, shipGrade: number): boolean {
  return shipGrade >= (slotGrades(type)[index] || 0);
}

/** What leaving this level costs. None at the top, or while the player's grade is too low. */
export function slotStep(level: number, shipGrade: number): readonly ItemPair[] | undefined {
  const row = VQAntiqueLvTbl.getCfg(level);
  const isDue = row && VQAntiqueLvTbl.getCfg(level + 1) && row.grade_limit <= shipGrade;
  return isDue ? (row.cost ?? []) : undefined;
}

/** Every step that the stock pays for, the lowest slot first, as one target for each slot. */
export function planLevels(
  weapons: AntiqueUserData,
  shipGrade: number,
  stockOf: (key: ItemKey) => number,
): { levels: SlotLevel[]; steps: number } {
  const levels = wornWeapons(weapons).map(({ type, index: pos, level }) => ({ type, pos, level }));
  const before = levels.map(({ level }) => level);
  const costOf = ({ level }: SlotLevel) => slotStep(level, shipGrade);
  const { steps } = raiseLowest(levels, "level", costOf, stockOf);
  return { levels: levels.filter(({ level }, at) => level > before[at]), steps };
}

/** What a weapon's next star costs; none at its last. */
export function starCost(weapon: number, star: number): ItemPair[] | undefined {
  const weaponRow = VQAntiqueTbl.getCfg(weapon);
  const row = VQAntiqueStarLvTbl.getCfgById(weapon, star + 1);
  if (!weaponRow || !row || star >= weaponRow.max_star) return undefined;
  const special = row.sp_cost ?? [];
  const isOwn = String(special.at(0)?.[0]) === OWN_FRAGMENT;
  const fragments: readonly ItemPair[] = isOwn
    ? [[String(weaponRow.fragId), special[0][1]]]
    : special;
  return [...(row.cost ?? []), ...fragments];
}

/** What the atlas is paid with: a weapon brings some with itself, as star 0, and with each star. */
export const insightOf = (weapon: number, star: number): ItemPair => [
  INSIGHT,
  VQAntiqueStarLvTbl.getCfgById(weapon, star)?.libraryExp ?? 0,
];

/** The weapon whose fragments these are. */
export function composeCost(weapon: number): ItemPair[] {
  const row = VQAntiqueTbl.getCfg(weapon);
  return row ? [[row.fragId, row.synthesizeNum]] : [];
}
