/** A player's figure on a screen. */
import { type DisplayNode, type Skeleton, SkeletonEvent } from "../../../../engine";
import { game } from "../../game";
import { UIAniEm } from "../../Enum";
import { SpineSlotChangeMgr } from "../../manager/SpineSlotChangeMgr";
import { VQResUrlEm } from "../../VQDefines";
import { noteStanding, showSK, standingIn } from "./skeletons";
import { type PlayerLook, heroSkinOf } from "./players";

/** Whoever turns his back shows his wings whole. */
const FROM_BEHIND = "_b";

/** The hero first and then his wings, if he has any; empty when the parent has moved on meanwhile. */
export async function showPlayer(
  parent: DisplayNode,
  player: PlayerLook,
  scale = 1,
  noDestroy = false,
): Promise<Skeleton[]> {
  const [url, { slotsName, slotRes }, ownScale, wingUrl] = heroSkinOf(player);
  const options = { scale: scale * ownScale, aniName: UIAniEm.Idle, aniMode: 1 };
  const look = [url, slotRes, options.scale, wingUrl].join();
  // Covers the winged pair; a hero without wings is reused inside showSK, which knows single
  // figures only.
  const held = wingUrl !== "" && !noDestroy && standingIn(parent, look);
  if (held) {
    for (const figure of held) figure.setScale(options.scale);
    if (!held[0].isPlaying) held[0].play(UIAniEm.Idle, true);
    return held;
  }
  // The order counts: showSK clears the parent and adds its skeleton before it first waits. The
  // wings go first and do the clearing, and the hero then joins with noDestroy set, or he would
  // remove them.
  const [wings, hero] = await Promise.all([
    wingUrl ? showSK(wingUrl, parent, { ...options, noDestroy }) : undefined,
    showSK(url, parent, { ...options, noDestroy: noDestroy || wingUrl !== "" }),
  ]);
  if (!hero || hero.destroyed) return [];
  SpineSlotChangeMgr.changeSpineSlot(hero, VQResUrlEm.weaponSlotResUrl, slotsName, slotRes);
  if (!wings) return [hero];
  // The wings follow whatever the hero plays. The listener must be on before the play below, so
  // that both begin the idle together.
  hero.on(SkeletonEvent.PLAYED, wings, (animation: string | number, loop: boolean) => {
    wings.play(animation, loop, true);
    wings.zOrder = String(animation).endsWith(FROM_BEHIND) ? 1 : 0;
  });
  hero.play(UIAniEm.Idle, true, true);
  // Replaces the entry that showSK made for the wings alone, which would not match a parent with
  // two children.
  if (!noDestroy) noteStanding(parent, look, [hero, wings]);
  return [hero, wings];
}

/**
 * Gives an empty list while the data centre is not loaded.
 */
export async function showLocalPlayer(
  parent: DisplayNode,
  scale = 1,
  noDestroy = false,
): Promise<Skeleton[]> {
  const self = game.DataCenter?.ins.selfVo;
  return self ? showPlayer(parent, self, scale, noDestroy) : [];
}
