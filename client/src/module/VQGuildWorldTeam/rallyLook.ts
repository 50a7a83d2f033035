import { unionSLGState } from "../../../message/enums";
import { VQGuildWorldMonsterTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { type Rally, VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { targetRow } from "../VQGuildWorld/rules/targets";

/** What a rally is against. */
export function targetOf({ type, cfgID, mowuId }: Rally): { name: string; power: number } {
  const row = targetRow({ type, cfgid: cfgID });
  const power = VQGuildWorldMonsterTbl.getCfg(mowuId)?.power ?? 0;
  return { name: row?.name ?? "", power };
}

/** When it sets off; once it has, when it arrives, fights or is back. */
export function endOf({ endtime, massUsername, tagGuid }: Rally): number {
  const leader = VQGuildSLGDataMgr.ins.getUnionSLGUserData(massUsername, tagGuid);
  return leader && leader.state !== unionSLGState.goMass ? leader.endTime : endtime;
}

/** Nobody joins or leaves any more. Tells the player. */
export function isUnderWay({ massUsername, tagGuid }: Rally): boolean {
  const leader = VQGuildSLGDataMgr.ins.getUnionSLGUserData(massUsername, tagGuid);
  const isGone = leader !== undefined && leader.state !== unionSLGState.goMass;
  if (isGone) FloatEffect.upItems("队伍正在行动中.");
  return isGone;
}
