import { VQGuildMineTbl } from "../../../tbl";

/** The type of the site that a guild's members dig together. */
export const JOINT_SITE = 4;

/** The tier, from 1, that so many members give the joint site of this row. */
export function jointTier(mineId: number, members: number): number {
  const thresholds = VQGuildMineTbl.getCfg(mineId)?.help ?? [];
  return Math.max(thresholds.findLastIndex((needed) => members >= needed) + 1, 1);
}
