import type { BigIcon } from "../../../res/ui/VQMagicWeapon/parts";
import { showStarList } from "../VQAntique/VQAntiqueMgr";
import { VQMagicWeaponMgr } from "./VQMagicWeaponMgr";

const STARS_A_TIER = 6;

/** The stars of the tier in which the weapon stands, in the colour of that tier. */
export function showWeaponStars(
  list: BigIcon["m_star"],
  id: number,
  star: number,
  animated = false,
): void {
  const [lit, tier] = VQMagicWeaponMgr.ins.getListStarNumFromStar(id, star);
  const grade = Math.max(1, tier);
  showStarList(list, lit + STARS_A_TIER * (grade - 1), STARS_A_TIER, grade, animated);
}

/** The place of the stars of a weapon that has just come. */
export const showNoStars = (list: BigIcon["m_star"]): void => showStarList(list, 0);
