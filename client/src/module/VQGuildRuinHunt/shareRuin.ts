import type { MapEvent } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/** Tells the guild of it, unless he has just told of one. */
export function shareRuin(event: MapEvent | undefined): void {
  const { ins } = VQGuildRuinHuntMgr;
  if (ins.shareWait > 0) return FloatEffect.upItems(`${Math.ceil(ins.shareWait)}秒后再分享`);
  if (!event) return;
  // Nobody else sees it before.
  if (!event.isOver && !ins.isGathering(event)) return FloatEffect.upItems("等队伍搬起来再喊人");
  ins.share(event.guid);
}
