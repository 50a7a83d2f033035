/** A figure on the board: its spine, its facing, and what it plays. */
import { MetaManager, type Skeleton, SkeletonEvent, templets } from "../../../../../engine";
import { SpineSlotChangeMgr } from "../../../manager/SpineSlotChangeMgr";
import { VQResUrlEm } from "../../../VQDefines";
import { Dir, getAnimExtByDir, isDirNeedFlipX, makeAnimName, makeAnimNameByDir } from "../core/Dir";
import type { Vec2 } from "../core/rect";
import { calcViewPos, calcZOrder } from "./board";
import { type Actor, type CombatPlayer, DirNum, type SpineView, SpineViewState } from "./records";

export const WING_SLOT = "chibang";
/** A taller boss would hide whoever stands in the lane behind him. */
const MOST_HEIGHT = 440;
/** Of the trunk. With a wider one his horns would reach over the other side. */
const MOST_WIDTH = 350;
const FALLEN_START_SHARE = 0.1;

export enum Animations {
  idle = "idle",
  run = "run",
  die = "die",
  behit = "behit",
}

export function createSpineView(
  _world: CombatPlayer,
  url: string,
  pos: Vec2,
  dir: Dir,
  scale: number,
  idleAnim: string,
  zOffset = 0,
): SpineView {
  return {
    url,
    templet: templets.getOrCreateTemplet(url),
    tilePos: { x: pos.x, y: pos.y },
    defaultDir: dir,
    dir,
    dirNum: DirNum.None,
    scale,
    height: 0,
    idleAnim,
    lockAnim: false,
    state: SpineViewState.Normal,
    zOffset,
    lastAnim: idleAnim,
    lastLoop: false,
    frozenCount: 0,
    dieAnimEndTime: 0,
    links: [],
  };
}

/** A figure without a back shows its front instead. */
export function setViewDir(view: SpineView, dir: Dir): void {
  const hasBack = view.dirNum & DirNum.Dir_B;
  if (hasBack || getAnimExtByDir(dir) === "a") view.dir = dir;
  else view.dir = dir === Dir.North ? Dir.South : Dir.East;
  view.sk?.setScale(isDirNeedFlipX(view.dir) ? -view.scale : view.scale, view.scale);
}

/** The name for the facing, else that of the front, else the first that the spine has. */
export function getAnim(sk: Skeleton, dir: Dir, action: string): string {
  const names = sk.templet?.animationNames ?? [];
  const wanted = [makeAnimNameByDir(action, dir), makeAnimName(action, "a")];
  return wanted.find((name) => names.includes(name)) ?? names[0] ?? wanted[1];
}

export function hasAnimNameWithPostfix(sk: Skeleton, postfix: string): boolean {
  return sk.templet?.animationNames.some((name) => name.endsWith(postfix)) ?? false;
}

/** In seconds. */
export function getAnimDuration({ templet }: Skeleton, anim: string): number {
  return templet?.animationNames.includes(anim) ? templet.durationOf(anim) : 0;
}

/** During a cast it is only noted. A frozen figure takes the first pose, and stays in it. */
export function playAnim(view: SpineView, action: string, loop: boolean, startShare = 0): void {
  view.lastAnim = action;
  view.lastLoop = loop;
  const { sk } = view;
  if (!sk || view.lockAnim) return;
  const anim = getAnim(sk, view.dir, action);
  sk.play(anim, loop, false, startShare * getAnimDuration(sk, anim));
  if (view.frozenCount > 0) sk.pause();
}

export function playInitAnimation(actor: Actor, view: SpineView): void {
  if (actor.hp > 0) playAnim(view, view.idleAnim, true);
  else playAnim(view, Animations.die, false, FALLEN_START_SHARE);
}

/** Freezes stack: only the last thaw lets it move. A cast that has begun is acted to its end. */
export function frozenActor(view: SpineView, isFrozen: boolean): void {
  view.frozenCount += isFrozen ? 1 : -1;
  if (view.lockAnim) return;
  if (isFrozen && view.frozenCount === 1) view.sk?.pause();
  else if (!isFrozen && view.frozenCount === 0) playAnim(view, view.lastAnim, view.lastLoop);
}

/** True when every view of every actor can be seen. */
export function updateActorViewResources(player: CombatPlayer): boolean {
  let isReady = true;
  for (const actor of player.actors) {
    for (const view of viewsOf(actor))
      isReady = updateViewResources(player, actor, view) && isReady;
  }
  return isReady;
}

export function viewsOf({ view, baseView, view2, wingView }: Actor): SpineView[] {
  return [view, baseView, view2, wingView].filter((one) => one !== undefined);
}

/** `bView` is drawn around the same slot of a body of its own, so the two slots are laid together. */
export function updateFollowSkBySlotPos(aView: SpineView, bView: SpineView, slotKey: string): void {
  const { sk: body } = aView;
  const { sk } = bView;
  const side = getAnimExtByDir(aView.dir);
  const slot = body?.slotMatrix(makeAnimName(slotKey, side));
  if (!body || !sk || !slot) return;
  sk.play(makeAnimName(Animations.idle, side), true);
  const own = sk.slotMatrix(makeAnimName(slotKey, side));
  sk.setPivot(own?.tx ?? 0, own?.ty ?? 0);
  sk.setXY(body.x + slot.tx * body.scaleX, body.y + slot.ty * body.scaleY);
  sk.setScale(body.scaleX, body.scaleY);
  sk.zOrder = body.zOrder + (side === "a" ? -0.1 : 0.1);
}

/** From the feet to where blows land. */
export function getHitPointOffset(view: SpineView): Vec2 {
  const point = MetaManager.getSpineMeta(view.url).points[`hit_${getAnimExtByDir(view.dir)}`];
  if (!point) return { x: 0, y: 0 };
  const x = point.x * view.scale;
  return { x: isDirNeedFlipX(view.dir) ? -x : x, y: point.y * view.scale };
}

/** Where its feet are at this moment, in the root's space. */
export function getViewPos({ sk, tilePos }: SpineView): Vec2 {
  return sk ? { x: sk.x, y: sk.y } : calcViewPos(tilePos);
}

export function getHitPoint(view: SpineView): Vec2 {
  const feet = getViewPos(view);
  const offset = getHitPointOffset(view);
  return { x: feet.x + offset.x, y: feet.y + offset.y };
}

function updateViewResources(player: CombatPlayer, actor: Actor, view: SpineView): boolean {
  if (view.sk) return view.sk.isDrawn;
  if (view.templet.isLoading) return false;
  if (view.templet.hasFailed) player.hasFailed = true;

  const sk = (view.sk = player.root.addChild(view.templet.buildArmature()));
  const { x, y } = calcViewPos(view.tilePos);
  sk.setXY(x, y).zOrder = calcZOrder(x, y) + view.zOffset;
  sk.visible = actor.hideFlags === 0 && view !== actor.view2;
  view.dirNum = hasAnimNameWithPostfix(sk, "_b") ? DirNum.Dir_B : DirNum.None;
  const { height } = view.templet.hasFailed ? sk : MetaManager.getSpineMeta(view.url);
  view.scale = Math.min(view.scale, MOST_HEIGHT / height, MOST_WIDTH / (sk.width || MOST_WIDTH));
  view.height = height * view.scale;
  setViewDir(view, view.dir);
  if (view === actor.view && actor.weaponSlots) {
    const { slotsName, slotRes } = actor.weaponSlots;
    SpineSlotChangeMgr.changeSpineSlot(sk, VQResUrlEm.weaponSlotResUrl, slotsName, slotRes);
  }
  sk.on(SkeletonEvent.STOPPED, sk, () => {
    if (view.lastAnim === Animations.behit) playAnim(view, view.idleAnim, true);
  });
  playInitAnimation(actor, view);
  return false;
}
