import { eCmdType } from "../../../message/commands";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { VQGuildBossSettingTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

/** Calls the members to the boss: an event of the guild, which its chat shows as a card. */
export function callToBoss(): void {
  if (!VQGuildBossMgr.ins.isAwake) return FloatEffect.upItems("它还没来，门口只有风");
  const own = VQGuildMgr.ins.selfGuildInfo?.event.find(
    ({ ownerUsername }) => ownerUsername === DC.selfVo.username,
  );
  const pause = VQGuildBossSettingTbl.getCfg(1)?.invitesend ?? 0;
  const left = (own?.createTime ?? 0) + pause - ServerTime.serverTime;
  if (left > 0) return FloatEffect.upItems(`嗓子还哑着，${Math.ceil(left)}秒后再喊`);
  ask(VQGuildBossMgr.ins, eCmdType.unionBossCall, {}, () =>
    FloatEffect.upItems("喊出去了，整个团都听见了"),
  );
}
