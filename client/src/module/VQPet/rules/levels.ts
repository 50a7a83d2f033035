/** How far a pet may rise. */
import type { DeputyGS2C } from "../../../../message/game/DeputyGS2C";
import { VQPetTbl } from "../../../tbl";

export type Levelled = Pick<DeputyGS2C, "cfgId" | "lv">;

export const maxLevelOf = ({ cfgId }: Pick<DeputyGS2C, "cfgId">): number =>
  VQPetTbl.getCfg(cfgId)?.max_level ?? 0;

/** Why it cannot reach that level, whatever the stock; empty when it can. */
export function levelRefusal(pet: Levelled, targetLv: number, roleLv: number): string {
  if (targetLv > maxLevelOf(pet))
    return VQPetTbl.getDeputyCfg(pet.cfgId) ? "提升品质后可继续升级" : "当前已满级";
  return targetLv > roleLv ? "灵兽等级不能超过角色等级" : "";
}

/** The level of a pet that takes another's slot: the higher of the two, as far as it can go. */
export function inheritedLevel(heir: Levelled, leaver: Levelled): number {
  return Math.max(heir.lv, Math.min(leaver.lv, maxLevelOf(heir)));
}
