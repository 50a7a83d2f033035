import { FunctionOpenType } from "../../../message/enums";
import { VQGuildWorldCaveSettingTbl } from "../../tbl";
import type { Reason } from "../../../message/reason";
import { game } from "../../game";
import { tellReason } from "../../manager/FGUI";
import { whyNotOpen } from "../VQFunctionOpen/whyNotOpen";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";

/** What a member may do only later than enter the guild's world, by its view's name. */
const gates: Partial<Record<string, FunctionOpenType>> = {
  VQGuildForbiddenLandView: FunctionOpenType.GuildJindi,
  VQGuildEscortView: FunctionOpenType.GuildEscort,
  VQGuildWonderView: FunctionOpenType.GuildWonder,
};

const CAVE = "VQGuildWorldCaveView";
/** It has a calendar, too. */
const COMPETITION = "VQGuildGVGView";

export function whyNotEnter(uiName: string): Reason {
  if (uiName === COMPETITION) return game.VQGuildGVGMgr?.ins.whyNotEnter();
  const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0;
  const { level_limit: needed = 0 } = VQGuildWorldCaveSettingTbl;
  if (uiName !== CAVE || level >= needed) return whyNotOpen(gates[uiName]);
  return { closed: `探宝团${needed}级开启` };
}

/** For each way of a member there: until then it only tells why not. */
export function mayEnter(uiName: string, showsHint = true): boolean {
  const reason = whyNotEnter(uiName);
  if (showsHint) tellReason(reason);
  return !reason;
}
