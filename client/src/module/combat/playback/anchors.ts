/** The places at which the effects of a cast play. Without an effect they only tell the place. */
import { type Camps, Positions } from "../../../../message/enums";
import type { Dir } from "../core/Dir";
import type { Vec2 } from "../core/rect";
import { calcViewPos, getBoardPosition } from "./board";
import type { Actor, CombatPlayer, VFXFlags } from "./records";
import { isVFXGrounded, type LabelCallback, playVFXOnce } from "./vfx";
import { getHitPoint, getViewPos } from "./views";

const NO_OFFSET: Vec2 = { x: 0, y: 0 };

export interface Anchor extends Vec2 {
  dir: Dir;
  /** Completes when the effect has ended. */
  promise?: Promise<void>;
}

/** What an anchor plays. */
export interface AnchoredVFX {
  relativeURL?: string | null;
  scale?: number;
  vfxFlags?: VFXFlags;
  labelCallback?: LabelCallback;
  animName?: string;
  offset?: Vec2;
}

export function createVFXAtBoardPos(
  player: CombatPlayer,
  pos: Positions,
  camp: Camps,
  dir: Dir,
  vfx: AnchoredVFX,
): Anchor {
  return playAt(player, { ...calcViewPos(getBoardPosition(player, camp, pos)), dir }, vfx);
}

export function createVFXAtCasterPos(
  player: CombatPlayer,
  caster: Actor,
  vfx: AnchoredVFX,
): Anchor {
  return playAt(player, { ...getViewPos(caster.view), dir: caster.view.dir }, vfx);
}

/** Only the first tells its labels, so that they come once; the place is the last one's. */
export function createVFXAtEachTargetPos(
  player: CombatPlayer,
  caster: Actor,
  [first, ...others]: readonly Actor[],
  vfx: AnchoredVFX,
): Anchor {
  const placeOn = (target: Actor) => getVFXDirXY(caster, target, vfx.relativeURL);
  const { promise, ...place } = playAt(player, placeOn(first), vfx);
  if (!vfx.relativeURL) return place;
  const silent = { ...vfx, labelCallback: undefined };
  const last = others.map((target) => playAt(player, placeOn(target), silent)).at(-1);
  return { ...(last ?? place), promise };
}

export function createVFXAtTargetCampMainPos(
  player: CombatPlayer,
  [first]: readonly Actor[],
  dir: Dir,
  vfx: AnchoredVFX,
): Anchor {
  return createVFXAtBoardPos(player, Positions.PosMain, first.camp, dir, vfx);
}

/** A blow points the way that its caster looks. */
export function getVFXDirXY(caster: Actor, target: Actor, relativeURL?: string | null): Anchor {
  const isGrounded = !!relativeURL && isVFXGrounded(relativeURL);
  const place = isGrounded ? getViewPos(target.view) : getHitPoint(target.view);
  return { ...place, dir: caster.view.defaultDir };
}

function playAt(player: CombatPlayer, place: Anchor, vfx: AnchoredVFX): Anchor {
  const { relativeURL, scale = 1, vfxFlags, labelCallback, animName, offset = NO_OFFSET } = vfx;
  const [x, y, { dir }] = [place.x + offset.x, place.y + offset.y, place];
  if (!relativeURL) return { x, y, dir };
  const promise = playVFXOnce(
    player,
    relativeURL,
    x,
    y,
    scale,
    dir,
    vfxFlags,
    labelCallback,
    animName,
  );
  return { x, y, dir, promise };
}
