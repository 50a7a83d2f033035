/** The lines between those who share their damage. */
import { type DisplayNode, Skeleton, stretchBetween } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { Depth } from "./board";
import type { Actor, CombatPlayer } from "./records";
import { beginLoopVFX, endLoopVFX } from "./vfx";

const LINE_URL = "dynamic/combatVFX/common/fentan/tx_m_Xian.sk";
const BASE_VFX = "plain_seal";

export const cLinkVFXID = 1_900_000_000;

export function createLink(parent: DisplayNode): Skeleton {
  const sp = new Skeleton(LINE_URL);
  sp.width = zvCfg.combatLinkWidth;
  sp.zOrder = Depth.Links;
  parent.addChild(sp).play(0, true);
  return sp;
}

export function addLink(player: CombatPlayer, actor: Actor, target: Actor): void {
  actor.view.links.push({ sp: createLink(player.root), target });
  beginLoopVFX(target, player, cLinkVFXID, BASE_VFX, 0, -1, 1, target.view.defaultDir);
}

/** The line is drawn around its own axis, so it needs no pivot. */
export function linkWithSprite(
  sp: Skeleton,
  sx: number,
  sy: number,
  ex: number,
  ey: number,
  scale: number,
): void {
  if (sp.templet?.isLoading) return;
  // Stretched far, it would be drawn anew at that size: the length goes into its width.
  sp.width = Math.max(zvCfg.combatLinkWidth, Math.hypot(ex - sx, ey - sy));
  stretchBetween(sp, sx, sy, ex, ey, scale);
}

export function updateLinks({ view: { sk, links } }: Actor): void {
  if (!sk) return;
  for (const { sp, target } of links) {
    const end = target.hp > 0 ? target.view.sk : undefined;
    sp.visible = end !== undefined;
    if (end) linkWithSprite(sp, sk.x, sk.y, end.x, end.y, 1);
  }
}

export function removeLinks({ view }: Actor): void {
  for (const { sp, target } of view.links.splice(0)) {
    sp.destroy();
    endLoopVFX(target, target.loopVFXs.get(cLinkVFXID));
  }
}
