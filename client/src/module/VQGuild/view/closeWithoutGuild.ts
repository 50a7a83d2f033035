import { timer } from "../../../../../engine/core";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import type { FUIBase } from "../../../manager/FGUI";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQGuildMgr } from "../VQGuildMgr";

/** For `onEnable`: the window goes as soon as the player belongs to no guild, or at once. */
export function closeWithoutGuild(view: FUIBase): void {
  E.ins.on(EventName.VQ_QUIT_GUILD, view, (username: string) => {
    if (username === DC.selfVo.username) view.close();
  });
  if (VQGuildMgr.ins.inGuild) return;
  FloatEffect.upItems("请先加入探宝团");
  timer.callLater(view, () => view.close());
}
