import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { type ItemKey, type ItemPair, VQAntiqueTbl, VQArtifactTbl, VQLingBaoTbl } from "../../tbl";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { composeCost, starCost } from "../VQLingBao/rules";
import { VQLingBaoMgr } from "../VQLingBao/VQLingBaoMgr";
import { VQMagicWeaponMgr } from "../VQMagicWeapon/VQMagicWeaponMgr";
import { awakeningCost, fragmentsOf } from "./rules";
import { VQAntiqueMgr } from "./VQAntiqueMgr";

/** How many of its own fragments the next step of a piece takes; the whole piece where it is not owned. */
export function fragmentsNeeded(id: number): number {
  return nextCost(id)?.find(([key]) => String(key) === String(fragmentsOf(id)?.own))?.[1] ?? 0;
}

/** As `fragmentsNeeded`, by the fragment. Nothing for an item that is no fragment of a single piece. */
export function mostOfUse(fragment: ItemKey): number | undefined {
  const tables = [VQAntiqueTbl.getAllCfg(), VQLingBaoTbl.getAllCfg(), VQArtifactTbl.getAllCfg()];
  const piece = tables.flat().find(({ fragId }) => String(fragId) === String(fragment));
  return piece && fragmentsNeeded(piece.id);
}

function nextCost(id: number): readonly ItemPair[] | undefined {
  if (VQMagicWeaponMgr.getCfg(id)) return VQMagicWeaponMgr.ins.getUpCost(id);
  if (VQLingBaoTbl.getCfg(id)) {
    const star = VQLingBaoMgr.ins.getLingBaoStarLv(id);
    return star > 0 ? starCost(id, star) : composeCost(id);
  }
  const piece = DC.selfVo.vq_artifact.artifactArr[id];
  if (piece) return [...VQAntiqueMgr.getAntiqueUpCost(id), ...awakeningCost(piece)];
  const row = VQArtifactTbl.getCfg(id);
  return row && [[row.fragId, row.synthesizeNum]];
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
