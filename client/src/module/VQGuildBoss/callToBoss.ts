import { clock } from "../../../../engine/core";
import { enumChatType } from "../../../message/enums";
import { ChatManager } from "../../manager/ChatManager";
import { VQGuildBossSettingTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

/** Calls the members to the boss, by a line in the guild's chat. */
export function callToBoss(): void {
  const boss = VQGuildBossMgr.ins;
  const left =
    boss.calledAt + (VQGuildBossSettingTbl.getCfg(1)?.invitesend ?? 0) * 1000 - clock.now;
  if (left > 0) return FloatEffect.upItems(`嗓子还哑着，${Math.ceil(left / 1000)}秒后再喊`);
  boss.calledAt = clock.now;
  ChatManager.ins.sendChat(
    enumChatType.family,
    `${boss.row?.name ?? "团首领"}等着呢，谁和我一起去会会他？`,
  );
  FloatEffect.upItems("喊出去了，整个团都听见了");
}
