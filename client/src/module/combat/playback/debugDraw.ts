/*
 * Redraws the whole debug layer on each call, so the marks stay where they were until it is called
 * again. Actors are only read here, and one without a skeleton or with a hide flag gets neither
 * label nor box.
 */
import { MetaManager, Rectangle } from "../../../../../engine";
import { getActorDebugName } from "./actors";
import type { CombatPlayer } from "./records";

const FONT = "28px Arial";
const LABEL_RISE = 80;
const SHADOW_OFFSET = 4;

/** For the editors: the name and life of each actor, and where it can be tapped. */
export function debugDraw(world: CombatPlayer): void {
  const graphics = world.debugLayer.graphics.clear();
  for (const actor of world.actors) {
    const { sk, url } = actor.view;
    if (!sk || actor.hideFlags !== 0) continue;
    const label = `${getActorDebugName(actor)}  [${actor.hp}/${actor.hpMax}]`;
    const top = sk.y - MetaManager.getSpineMeta(url).height - LABEL_RISE;
    // The dark copy goes first, four units down and right, so that the white one lies over it.
    graphics.fillText(label, sk.x + SHADOW_OFFSET, top + SHADOW_OFFSET, FONT, "#1c1c1c", "center");
    graphics.fillText(label, sk.x, top, FONT, "#FFFFFF", "center");
    const { x, y, width, height } = MetaManager.getSpineBoundsOnSameLayer(new Rectangle(), url, sk);
    graphics.drawRect(x, y, width, height, null, "#fff200", 2);
  }
}
