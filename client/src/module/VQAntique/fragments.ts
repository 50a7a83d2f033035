import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQMagicWeaponMgr } from "../VQMagicWeapon/VQMagicWeaponMgr";
import { fragmentsOf } from "./rules";
import { VQAntiqueMgr } from "./VQAntiqueMgr";

/** How many of its own fragments the next step of an artifact or a magic weapon takes. */
export function fragmentsNeeded(id: number): number {
  const cost = VQMagicWeaponMgr.getCfg(id)
    ? VQMagicWeaponMgr.ins.getUpCost(id)
    : VQAntiqueMgr.getAntiqueUpCost(id);
  return cost?.find(([key]) => String(key) === String(fragmentsOf(id)?.own))?.[1] ?? 0;
}

/** Opens the exchange with as many general fragments as the next step still lacks. */
export function openFragmentExchange(id: number): void {
  const fragments = fragmentsOf(id);
  if (!fragments?.general) return;
  const lacking = fragmentsNeeded(id) - DC.getItemCostNum(fragments.own);
  const record = FGUITipsManager.ins.getData(EventName.VQ_ANTIQUE_SHARD_CHANGE);
  record.id = id;
  record.defaultNum = lacking > 0 ? Math.min(lacking, DC.getItemCostNum(fragments.general)) : 0;
  record.show();
}
