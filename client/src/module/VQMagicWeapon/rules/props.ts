/** What magic weapons give their owner. */
import type { AntiqueUserData } from "../../../../message/vq/VQAntiqueMsg";
import {
  type AttrPair,
  VQAntiqueLibraryTbl,
  VQAntiqueLvTbl,
  VQAntiqueStarLvTbl,
  VQAntiqueTbl,
} from "../../../tbl";
import { type AttrList, sumProps } from "../../VQProp/attributes";
import { gradeOf, wornWeapons } from "./slots";

export interface WeaponProps {
  base: AttrPair[];
  special: AttrPair[];
}

/** A weapon takes its own attributes out of the rows of its star and, while it is worn, its slot's level. */
export function propsOfWeapon(weapon: number, star: number, slotLevel = 0): WeaponProps {
  const row = VQAntiqueTbl.getCfg(weapon);
  if (!row) return { base: [], special: [] };
  const stars = VQAntiqueStarLvTbl.getCfgById(weapon, star);
  const level = VQAntiqueLvTbl.getCfg(slotLevel);
  const ofLevel = (column: string): AttrList =>
    level ? (Reflect.get(level, `${column}${gradeOf(weapon)}`) ?? []) : [];
  const own = (keys: readonly string[], ...lists: (AttrList | null | undefined)[]) =>
    sumProps(lists).filter(([key]) => keys.includes(key));
  return {
    base: own(row.prop, stars?.starProp, ofLevel("levelProp")),
    special: own(row.specialProp, stars?.starSpecialProp, ofLevel("levelSpecialProp")),
  };
}

/** Every weapon that is owned counts, worn or not. */
export function weaponsProps(weapons: AntiqueUserData): AttrPair[] {
  const levels = new Map(wornWeapons(weapons).map(({ id, level }) => [id, level]));
  const owned = Object.keys(weapons.antiques).filter((id) => weapons.antiques[id]);
  return sumProps(
    owned.flatMap((id) => {
      const star = weapons.antiquesStar[id] ?? 0;
      const { base, special } = propsOfWeapon(Number(id), star, levels.get(Number(id)));
      return [base, special];
    }),
  );
}

/** The atlas' rows are sums already. */
export function atlasProps({ tujianLv }: AntiqueUserData): AttrList {
  return VQAntiqueLibraryTbl.getCfg(tujianLv)?.libraryProp ?? [];
}
