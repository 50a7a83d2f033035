/** The skills that a member uses himself, once a day each, and what else waits for him at a wonder. */
import type { eUnionWonderType } from "../../../message/enums";
import { VQGuildWonderSkillTbl, VQGuildWonderTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

/** How far the guild has built a wonder. */
export const levelOf = (kind: eUnionWonderType): number =>
  VQGuildSLGDataMgr.ins.wonderData[kind]?.level ?? 0;

export const skillOf = (row: VQGuildWonderTbl): VQGuildWonderSkillTbl | undefined =>
  VQGuildWonderSkillTbl.getCfg(row.effect_id[0] ?? 0);

/** When it can be used again; 0 for now. */
export const readyAt = (row: VQGuildWonderTbl): number => {
  const time = VQGuildWonderMgr.ins.wonderSkillCD[row.effect_id[0]] ?? 0;
  return time > ServerTime.serverTime ? time : 0;
};

export const canUse = (row: VQGuildWonderTbl): boolean =>
  row.skill_act === 1 && levelOf(row.type) >= row.wonder_level && readyAt(row) === 0;

/** A skill of that wonder can be used, or his cart stands at home and has a place there. */
export const calls = (kind: eUnionWonderType): boolean =>
  VQGuildWonderTbl.getCfgArr(kind).some(canUse) || VQGuildWonderMgr.ins.canPushCartTo(kind);
