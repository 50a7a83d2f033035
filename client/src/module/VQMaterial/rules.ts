import type { OneMaterialData } from "../../../message/vq/VQExploreProgressMsg";
import { VQMaterialTbl } from "../../tbl";

/** The piles of a kind, in the order in which they are dug. */
export function pilesOf(type: number): VQMaterialTbl[] {
  return VQMaterialTbl.getAllCfg()
    .filter((row) => row.type === type)
    .sort((a, b) => a.order_id - b.order_id);
}

/** After the last pile the first comes again. */
export function currentPile({ type, allCount }: OneMaterialData): VQMaterialTbl {
  const piles = pilesOf(type);
  return piles[allCount % piles.length];
}

/** One request does not reach into the next pile. */
export function digsLeft(info: OneMaterialData): number {
  return currentPile(info).fight_num - info.count;
}
