/** The skills that magic weapons bring into a fight. */
import { AntiqueUserData } from "../../../../message/vq/VQAntiqueMsg";
import { VQAntiqueLvTbl, VQAntiqueTbl } from "../../../tbl";
import { wornWeapons } from "./slots";
import { wornSuits } from "./suits";

/** A weapon's skill is as high as its slot's level or its stars have it, whichever is more. */
export function skillLevel(weapon: number, star: number, slotLevel = 0): number {
  const row = VQAntiqueTbl.getCfg(weapon);
  const steps = row?.skillValueStar.filter((step) => step <= star).length ?? 0;
  return Math.max(
    VQAntiqueLvTbl.getCfg(slotLevel)?.trueSkill_lv ?? 1,
    row?.skillValue[steps - 1] ?? 1,
  );
}

/** The skills of the worn weapons, then those of the suits that they complete. */
export function fightSkills(weapons: AntiqueUserData): { id: number; lv: number }[] {
  const ofWeapons = wornWeapons(weapons).flatMap(({ id: weapon, level }) => {
    const id = VQAntiqueTbl.getCfg(weapon)?.trueSkill;
    return id ? { id, lv: skillLevel(weapon, weapons.antiquesStar[weapon] ?? 0, level) } : [];
  });
  const ofSuits = wornSuits(weapons).flatMap(({ effects }) =>
    effects.filter(({ state }) => state).map(({ skillId: id, skillLv: lv }) => ({ id, lv })),
  );
  return [...ofWeapons, ...ofSuits];
}
