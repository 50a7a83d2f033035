import type { DisplayNode, Skeleton } from "../../../../../engine";
import { UIAniEm } from "../../../Enum";
import { DC } from "../../../manager/DataCenter";
import { ResManager } from "../../../manager/ResManager";
import { type PlayerLook, showPlayer, showSK } from "../../../utils/VQViewUtils";

export const HERO_SCALE = 2;
const BACKDROP_SCALE = 2;

/** From the front and from behind: an animation, and the sideways scale. */
export const ANGLES: readonly [animation: string, scaleX: number][] = [
  [UIAniEm.Idle, 1],
  ["idle_b", 1],
];

/** Shows the player in this look, turned to an angle. */
export async function showLook(
  holder: DisplayNode,
  look: Partial<PlayerLook>,
  angle: number,
): Promise<Skeleton | undefined> {
  const { username, sex, skinCloth, skinWeapon, skin2Weapon, skinWing, job, jobW } = DC.selfVo;
  const own = { sex, skinCloth, skinWeapon, skin2Weapon, skinWing, job, jobW };
  const [hero] = await showPlayer(holder, { ...own, ...look, username }, HERO_SCALE);
  if (hero) turnTo(hero, angle);
  return hero;
}

/** The wings follow by themselves. */
export function turnTo(hero: Skeleton | undefined, angle: number): void {
  const [animation, scaleX] = ANGLES[angle] ?? ANGLES[0];
  if (!hero || hero.destroyed) return;
  hero.play(animation, true);
  hero.scaleX = Math.abs(hero.scaleX) * scaleX;
}

/** What each holder shall show: the effect of a look that he has left may still be on its way. */
const wanted = new WeakMap<DisplayNode, string>();

/** Falling petals behind a look, none for "". Those that cannot be loaded leave the holder as it was. */
export async function loadBgEffect(path: string, holder: DisplayNode): Promise<void> {
  wanted.set(holder, path);
  if (!path) return holder.removeChildren(true);
  const templet = await ResManager.loadSpine(path);
  if (!templet || holder.destroyed || wanted.get(holder) !== path) return;
  await showSK(path, holder, { templet, scale: BACKDROP_SCALE, aniName: "shuye" });
}
