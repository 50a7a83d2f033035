/** Effects that play once at a place, follow an actor once, or loop on him until they are ended. */
import {
  beginCoroutine,
  chance,
  clock,
  type Coroutine,
  endCoroutine,
  faults,
  MetaManager,
  Skeleton,
  SkeletonEvent,
  templets,
} from "../../../../../engine";
import { VQResUrlEm } from "../../../VQDefines";
import { SpineAnimStoped, SpineLoadComplete } from "../core/async_tasks";
import { type Dir, getAnimExtByDir, isDirNeedFlipX } from "../core/Dir";
import { calcZOrder, Depth } from "./board";
import { type Actor, type CombatPlayer, type LoopVFX, VFXFlags } from "./records";
import { getAnim, getViewPos } from "./views";

export type LabelCallback = (label: string) => void;

/** An effect's name lies in the folder of effects; a whole address stands as it is. */
export function getVFXURL(relativeURL: string): string {
  return relativeURL.startsWith("dynamic/") ? relativeURL : VQResUrlEm.combatVFX + relativeURL;
}

/** Whether it is drawn standing on the floor, and not around the point of a blow. */
export function isVFXGrounded(relativeURL: string): boolean {
  return "feet" in MetaManager.getSpineMeta(getVFXURL(relativeURL)).points;
}

/** An effect is over in half a second: its pixels must be there before it is needed. */
export function prepareVFX(world: CombatPlayer, relativeURL: string): void {
  const url = getVFXURL(relativeURL);
  if (!world.preparedVFXs.has(url)) world.preparedVFXs.set(url, new Skeleton(url));
}

export function isVFXHasAB(spine: Skeleton): boolean {
  const names = spine.templet?.animationNames ?? [];
  return names.filter((name) => name === "a" || name === "b").length >= 2;
}

export function getVFXAnimName(sk: Skeleton, dir: Dir): string {
  return isVFXHasAB(sk) ? getAnimExtByDir(dir) : (sk.templet?.animationNames[0] ?? "a");
}

/** One that cannot be loaded shows nothing, and still takes its time. */
export async function createVFX(
  world: CombatPlayer,
  co: Coroutine,
  relativeURL: string,
  x: number,
  y: number,
  scale: number,
  dir: Dir,
  labelCallback?: LabelCallback,
): Promise<Skeleton> {
  const templet = templets.getOrCreateTemplet(getVFXURL(relativeURL));
  if (templet.isLoading) await co.task(new SpineLoadComplete(templet));
  const sk = templet.buildArmature();
  sk.setXY(x, y).setScale(isDirNeedFlipX(dir) ? -scale : scale, scale);
  sk.zOrder = Depth.Effects + calcZOrder(x, y);
  sk.playbackRate = world.timeScale;
  if (labelCallback) sk.on(SkeletonEvent.LABEL, sk, labelCallback);
  return world.root.addChild(sk);
}

export async function playVFXOnce(
  world: CombatPlayer,
  relativeURL: string,
  x: number,
  y: number,
  scale: number,
  dir: Dir,
  flags = VFXFlags.None,
  labelCallback?: LabelCallback,
  animName?: string,
): Promise<void> {
  const list = flags & VFXFlags.SimWait ? world.coroutines : world.tempCoroutines;
  const co = beginCoroutine(list);
  const sk = await createVFX(world, co, relativeURL, x, y, scale, dir, labelCallback);
  // The fight may have been skipped or left in this very frame.
  if (!list.includes(co)) return sk.destroy();
  world.onceVFXs.push(sk);
  const anim = animName === undefined ? getVFXAnimName(sk, dir) : getAnim(sk, dir, animName);
  await co.task(new SpineAnimStoped(sk, anim));
  world.onceVFXs.splice(world.onceVFXs.indexOf(sk), 1);
  sk.destroy();
  endCoroutine(list, co);
}

export async function playFollowVFXOnce(
  actor: Actor,
  world: CombatPlayer,
  relativeURL: string,
  x: number,
  y: number,
  scale: number,
  dir: Dir,
  flags = VFXFlags.None,
): Promise<void> {
  const vfx = addLoopVFX(actor, clock.now + chance.int(0, 1e9 - 1), x, y, flags);
  const sk = await attach(actor, world, vfx, relativeURL, scale, dir);
  if (!sk) return;
  await vfx.co.task(new SpineAnimStoped(sk, getVFXAnimName(sk, dir)));
  endLoopVFX(actor, vfx);
}

export function beginLoopVFX(
  holder: Actor,
  world: CombatPlayer,
  id: number,
  relativeURL: string,
  x: number,
  y: number,
  scale: number,
  dir: Dir,
  flags = VFXFlags.None,
  labelCallback?: LabelCallback,
): LoopVFX {
  const vfx = addLoopVFX(holder, id, x, y, flags);
  attach(holder, world, vfx, relativeURL, scale, dir, labelCallback).then(
    (sk) => sk?.play(getVFXAnimName(sk, dir), true),
    (error: unknown) => faults.report(error, `the effect ${relativeURL}`),
  );
  return vfx;
}

export function endLoopVFX(holder: Actor, loopVFX: LoopVFX | undefined): void {
  if (!loopVFX) return;
  loopVFX.destroyed = true;
  loopVFX.co.abort();
  loopVFX.sk?.destroy();
  loopVFX.sk = undefined;
  endCoroutine(holder.coroutines, loopVFX.co);
  if (holder.loopVFXs.get(loopVFX.id) === loopVFX) holder.loopVFXs.delete(loopVFX.id);
}

export function updateLoopVFXs(vfxs: Map<number, LoopVFX>, ox: number, oy: number): void {
  for (const { sk, x, y, flags } of vfxs.values()) {
    if (!sk) continue;
    sk.setXY(ox + x, oy + y);
    sk.zOrder = flags & VFXFlags.ActorTop ? calcZOrder(ox, oy) + 1 : calcZOrder(ox + x, oy + y);
  }
}

/** It takes the place of one with the same id. */
function addLoopVFX(holder: Actor, id: number, x: number, y: number, flags: VFXFlags): LoopVFX {
  endLoopVFX(holder, holder.loopVFXs.get(id));
  const co = beginCoroutine(holder.coroutines);
  const vfx = { id, co, flags, destroyed: false, x, y, angle: 0 };
  holder.loopVFXs.set(id, vfx);
  return vfx;
}

/** Nothing when the effect has been ended meanwhile. */
async function attach(
  holder: Actor,
  world: CombatPlayer,
  vfx: LoopVFX,
  relativeURL: string,
  scale: number,
  dir: Dir,
  labelCallback?: LabelCallback,
): Promise<Skeleton | undefined> {
  const { x, y } = getViewPos(holder.view);
  const sk = await createVFX(world, vfx.co, relativeURL, x, y, scale, dir, labelCallback);
  if (vfx.destroyed) return void sk.destroy();
  vfx.sk = sk;
  sk.visible = holder.hideFlags === 0;
  updateLoopVFXs(holder.loopVFXs, x, y);
  return sk;
}
