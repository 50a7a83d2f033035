/** When a pet at the top of its chain may begin its second life. */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { VQPetRebirthTbl, VQPlayerLevelTbl } from "../../tbl";
import { REBIRTH_TITLE } from "../VQPet/rules/compose";

export function titleRefusal(): string {
  if (DC.selfVo.cLv >= REBIRTH_TITLE) return "";
  return `头衔达到${VQPlayerLevelTbl.getCfg(REBIRTH_TITLE)?.lv_name ?? ""}后可以重生`;
}

export function canBeReborn({ cfgId }: DeputyGS2C): boolean {
  const rebirth = VQPetRebirthTbl.getCfgPetId(cfgId);
  return rebirth !== undefined && !titleRefusal() && DC.chkItemCostEnough(rebirth.cost, false);
}
