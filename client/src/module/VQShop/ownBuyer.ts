/** The player as a shop sees him. */
import { DC } from "../../manager/DataCenter";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import type { Buyer } from "./rules";

/**
 * Made anew at each call, since the clock moves on. Without a guild the level is 0, which `lockOf`
 * answers with 先加入探宝团.
 */
export function ownBuyer(): Buyer {
  return {
    record: DC.selfVo,
    now: ServerTime.serverTime,
    dayBegin: DateUtil.resetHour * 3600,
    guildLevel: VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0,
  };
}
