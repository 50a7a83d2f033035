import { FunctionOpenType } from "../../../message/enums";
import { VQGuildWorldCaveSettingTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";

/** What a member may do only later than enter the guild's world, by its view's name. */
const gates: Partial<Record<string, FunctionOpenType>> = {
  VQGuildForbiddenLandView: FunctionOpenType.GuildJindi,
  VQGuildEscortView: FunctionOpenType.GuildEscort,
  VQGuildGVGView: FunctionOpenType.guildGVG,
  VQGuildWonderView: FunctionOpenType.GuildWonder,
};

const CAVE = "VQGuildWorldCaveView";

/** For each way of a member there: until then it only tells why not. */
export function mayEnter(uiName: string, showsHint = true): boolean {
  const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0;
  if (uiName !== CAVE || level >= (VQGuildWorldCaveSettingTbl.level_limit ?? 0))
    return VQFunctionOpenMgr.ins.isOpen(gates[uiName], showsHint);
  if (showsHint) FloatEffect.upItems("探宝团等级不足");
  return false;
}
