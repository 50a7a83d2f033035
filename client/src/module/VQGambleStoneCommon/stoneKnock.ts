import { type Owner, type Skeleton, SkeletonEvent, timer } from "../../../../engine";

/** The stone on its bench, with the slots "01" for the stone and "yinyangjing" for its jade. */
export const STONE_SKELETON = "dynamic/ui/gambleStone/stone";
export const SHOW_ANIMATION = "show";
const SHOW_AFTER_MS = 300;
/** From this one on, the jade is out. */
const JADE_PICTURE = 5;

/** For so many signs: the animation and the pictures that go with it. */
const STEPS = [
  { signs: 0, animation: 0, picture: 1 },
  { signs: 2, animation: 1, picture: 1 },
  { signs: 5, animation: 2, picture: 2 },
  { signs: 7, animation: 3, picture: 3 },
  { signs: 9, animation: 4, picture: 4 },
  { signs: 10, animation: 5, picture: JADE_PICTURE },
];

/** Where a stone has its pictures: each sale has tables of its own. */
export interface StonePictures {
  stone(step: number): string;
  jade(): string;
}

export function knockStep(signs: number): { animation: number; picture: number } | undefined {
  return STEPS.find((step) => signs <= step.signs);
}

/** Nothing while the skeleton is not loaded. The last knock leads over to the show. */
export function playKnock(
  sk: Skeleton | undefined,
  owner: Owner,
  signs: number,
  pictures: StonePictures,
): void {
  const step = knockStep(signs);
  if (!sk || !step) return;
  sk.play(step.animation, false);
  swapSlots(sk, step.picture, pictures);
  if (step.picture === JADE_PICTURE) timer.once(SHOW_AFTER_MS, owner, () => showJade(sk, owner));
}

export function swapSlots(sk: Skeleton, picture: number, pictures: StonePictures): void {
  if (picture >= JADE_PICTURE) sk.setSlot("yinyangjing", pictures.jade().split(".png")[0]);
  else sk.setSlot("01", pictures.stone(picture));
}

/** The jade comes out, and then shines. */
export function showJade(sk: Skeleton, owner: Owner): void {
  sk.play(SHOW_ANIMATION, false);
  sk.once(SkeletonEvent.STOPPED, owner, () => {
    if (sk.currentAnimation === SHOW_ANIMATION) sk.play("shine", true);
  });
}
