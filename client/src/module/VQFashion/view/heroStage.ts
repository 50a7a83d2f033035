import type { DisplayNode, Skeleton } from "../../../../../engine";
import { UIAniEm } from "../../../Enum";
import { DC } from "../../../manager/DataCenter";
import { type PlayerLook, showPlayer } from "../../../utils/VQViewUtils";

export const HERO_SCALE = 2;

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
