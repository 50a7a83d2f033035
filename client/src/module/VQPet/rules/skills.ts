import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import { VQFriendshipStarTbl, VQPetTbl, VQSuperWeaponTbl } from "../../../tbl";

/** What a pet brings into a fight beyond its row and its talents: its super weapon's skills, one a level, and its partners'. */
export function addedSkills(
  { cfgId, swLv, fIdArr }: DeputyGS2C,
  { flData }: Pick<SharedUserData, "flData">,
): { id: number; lv: number }[] {
  const weapon = VQSuperWeaponTbl.getCfg(VQPetTbl.getCfg(cfgId)?.superWeapon ?? 0);
  const ofWeapon = weapon ? [weapon.exSkill1, weapon.exSkill2].slice(0, swLv) : [];
  const ofPartners = fIdArr.flatMap((id) => {
    const star = VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, flData.dic[id]?.star ?? 0);
    return star?.skill ? { id: star.skill, lv: star.skill_lv ?? 1 } : [];
  });
  return [...ofWeapon.map((id) => ({ id, lv: 1 })), ...ofPartners];
}
