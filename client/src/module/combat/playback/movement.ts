/** Actors run: onto the board, up to a foe, and back. */
import { beginCoroutine, type Coroutine, Ease, endCoroutine } from "../../../../../engine";
import { zvCfg } from "../../../../cfg/zvCfg";
import { Camps } from "../../../../message/enums";
import { calcDir, Dir } from "../core/Dir";
import { MoveTo } from "../core/time_scaled_async_tasks";
import { actorsOf, unhideActor } from "./actors";
import { calcViewPos, cViewAxisY, getHome } from "./board";
import { type Actor, ActorHideFlags, type CombatPlayer } from "./records";
import { Animations, playAnim, playInitAnimation, setViewDir } from "./views";

const RUN_SECONDS = 0.4;
export const ENTRANCE_SECONDS = 1;
/** In cells. */
const NEAR_ENOUGH = 0.01;
/**
 * In cells, along y only: a move from y 2 to 2.1 keeps the facing, one from 2 to 3 may change it.
 */
const STEP = 0.2;

/**
 * Completes when the skeleton has arrived, or at once when there is none. The run animation loops
 * on after that, so the caller has to start another.
 */
export async function moveTo(
  player: CombatPlayer,
  op: Coroutine,
  actor: Actor,
  tx: number,
  ty: number,
  duration = RUN_SECONDS,
): Promise<Actor> {
  const { view } = actor;
  // Seen from the side, a figure looks along the board and keeps its face to the eye.
  const dir = calcDir(view.dir, 0, view.tilePos.y, 0, ty);
  // For a step it does not turn round.
  if (Math.abs(ty - view.tilePos.y) > STEP) setViewDir(view, dir === Dir.North ? Dir.East : dir);
  playAnim(view, Animations.run, true);
  // Set before the wait: from here on isAt answers for the goal, although the figure is still on
  // its way.
  view.tilePos = { x: tx, y: ty };
  const { x, y } = calcViewPos(view.tilePos);
  if (view.sk) await op.task(new MoveTo(player.clock, view.sk, x, y, duration, Ease.linear));
  return actor;
}

/**
 * Both axes must be near: 0.005 of a cell off still counts as there, 0.02 does not.
 */
export function isAt({ view: { tilePos } }: Actor, x: number, y: number): boolean {
  return Math.abs(tilePos.x - x) < NEAR_ENOUGH && Math.abs(tilePos.y - y) < NEAR_ENOUGH;
}

/** The fallen stay where they fell. */
export function isAway(player: CombatPlayer, actor: Actor): boolean {
  const { x, y } = getHome(player, actor);
  return actor.hp > 0 && !isAt(actor, x, y);
}

export async function actorReturn(
  player: CombatPlayer,
  co: Coroutine,
  actor: Actor,
): Promise<void> {
  // For the fallen and those already home nothing changes, not even the animation.
  if (!isAway(player, actor)) return;
  const { x, y } = getHome(player, actor);
  standAtEase(await moveTo(player, co, actor, x, y));
}

/** It looks at the other camp again. */
export function standAtEase(actor: Actor): void {
  setViewDir(actor.view, actor.view.defaultDir);
  playInitAnimation(actor, actor.view);
}

/** Without the way there. */
export function putActorHome(player: CombatPlayer, actor: Actor): void {
  const { view } = actor;
  view.tilePos = getHome(player, actor);
  const { x, y } = calcViewPos(view.tilePos);
  view.sk?.setXY(x, y);
  standAtEase(actor);
}

/**
 * Moves the skeletons only; tilePos keeps the place where the run will end. The shift is relative
 * to where each one stands, so a second call would push them out further. It finds its actors by
 * the Entering flag and so has to come before startEnterTheStageAnimation, which clears it.
 */
export function putActorsAtEnterStageAnimationStartPos(player: CombatPlayer, camp: Camps): void {
  for (const actor of enteringActors(player, camp)) {
    const { sk } = actor.view;
    const way =
      actor.camp === Camps.Blue ? zvCfg.combatEnterStageDist : -zvCfg.combatEnterStageDist;
    sk?.setXY(sk.x + cViewAxisY.x * way, sk.y + cViewAxisY.y * way);
  }
}

export async function startEnterTheStageAnimation(
  player: CombatPlayer,
  camp: Camps,
): Promise<void> {
  const co = beginCoroutine(player.coroutines);
  await Promise.all(
    enteringActors(player, camp).map(async (actor) => {
      // The goal is the actor's own cell, so moveTo sees no change in y and does not turn the
      // figure; just the skeleton travels.
      const { x, y } = actor.view.tilePos;
      unhideActor(actor, ActorHideFlags.Entering);
      await moveTo(player, co, actor, x, y, ENTRANCE_SECONDS);
      playInitAnimation(actor, actor.view);
    }),
  );
  // Reached when the last of them has arrived, as all run under the one coroutine.
  endCoroutine(player.coroutines, co);
}

export function enteringActors(player: CombatPlayer, camp: Camps): Actor[] {
  return actorsOf(player, camp).filter(({ hideFlags }) => hideFlags & ActorHideFlags.Entering);
}
