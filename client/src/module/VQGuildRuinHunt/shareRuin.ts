import type { MapEvent } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { FloatEffect } from "../floatText/FloatEffect";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/** Why there is nothing to tell the guild of the player's own ruin; empty where somebody could mind it. */
export function whyUnshared(event: MapEvent): string {
  if (event.byHelpName) return "有人替你看着，放心";
  // Nobody else sees it before.
  const isThere = event.isOver || VQGuildRuinHuntMgr.ins.isGathering(event);
  return isThere ? "" : "等队伍搬起来再喊人";
}

/** Tells the guild of it, unless he has just told of one. */
export function shareRuin(event: MapEvent | undefined): void {
  const { ins } = VQGuildRuinHuntMgr;
  if (!event) return;
  const reason = whyUnshared(event);
  if (reason) return FloatEffect.upItems(reason);
  if (ins.shareWait > 0) return FloatEffect.upItems(`${Math.ceil(ins.shareWait)}秒后再分享`);
  ins.share(event.guid);
}
