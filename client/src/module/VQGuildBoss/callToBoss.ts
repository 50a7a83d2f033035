import { eCmdType } from "../../../message/commands";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { whyNoCall } from "./rules";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

export function whyQuiet(): string | undefined {
  const own = VQGuildMgr.ins.selfGuildInfo?.event.find(
    ({ ownerUsername }) => ownerUsername === DC.selfVo.username,
  );
  return VQGuildBossMgr.ins.whyAway() ?? whyNoCall(own?.createTime ?? 0, ServerTime.serverTime);
}

/** Calls the members to the boss: an event of the guild, which its chat shows as a card. */
export function callToBoss(): void {
  ask(VQGuildBossMgr.ins, eCmdType.unionBossCall, {}, () =>
    FloatEffect.upItems("喊出去了，整个团都听见了"),
  );
}
