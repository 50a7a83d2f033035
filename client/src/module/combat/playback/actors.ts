/** The actors of a player: their coming and going, their powers, and how they look in each frame. */
import { clamp, destroyCoroutines, tweenMs } from "../../../../../engine";
import { ActorType, Camps, Positions } from "../../../../message/enums";
import type { ActorInitParams } from "../../../../message/fight/actorParams";
import type { UnitInitInfo } from "../../../../message/fight/turnRecords";
import { initRoundBattleShadows, roundBattleShadows } from "../../../utils/VQViewUtils/battleView";
import { getUnitInitInfos } from "../logic";
import { createCombatOf } from "../world/units";
import { AURA_VFX_ID, createActorsOf } from "./actorMakers";
import { calcZOrder, getHome } from "./board";
import { updateFlash } from "./flash";
import { removeLinks, updateLinks } from "./links";
import {
  type Actor,
  ActorFlags,
  ActorHideFlags,
  type CombatPlayer,
  SpineViewState,
} from "./records";
import { getShadeTint, resetPlayerZoom } from "./scenery";
import { createAllGhostShields, destroyShields } from "./shields";
import { endLoopVFX, updateLoopVFXs } from "./vfx";
import { updateFollowSkBySlotPos, viewsOf, WING_SLOT } from "./views";

/**
 * In milliseconds, for `tweenMs`; `FALLEN_FADE_SECONDS` is in seconds, for the clock of the
 * player.
 */
const FADE_OUT_MS = 500;
const PHASED_ALPHA = 0.22;
const FALLEN_FADE_SECONDS = 0.4;
const BRUISED_TINT = 0xff8f80;
const FROZEN_TINT = 0x9fd4ff;

/** They stay unseen until the update lets them run in. */
export function createActors(
  player: CombatPlayer,
  camp: Camps,
  records: readonly ActorInitParams[],
): void {
  // Dog and ghost of one team trade places: with the dog recorded at 6 and the ghost at 7, the dog
  // is made at 7 and the ghost at 6. A missing team counts as 0. If either is absent, the other
  // keeps its own place.
  const dog = records.find(({ type }) => type === ActorType.Partner);
  const ghost = records.find(
    ({ type, team = 0 }) => type === ActorType.Ghost && team === (dog?.team ?? 0),
  );
  for (const record of records) {
    // On copies: the same records may be watched again.
    const other = record === dog ? ghost : record === ghost ? dog : undefined;
    for (const actor of createActorsOf(player, camp, { ...record, pos: (other ?? record).pos })) {
      actor.hideFlags |= ActorHideFlags.Entering;
      player.actors.push(actor);
    }
  }
  // Homes are asked for only when all newcomers are on `player.actors`. Actors of the camp that
  // are no longer entering keep the tile they have.
  for (const actor of actorsOf(player, camp))
    if (actor.hideFlags & ActorHideFlags.Entering) actor.view.tilePos = getHome(player, actor);
  player.isReady = false;
  createAllGhostShields(player);
  resetPlayerZoom(player);
}

/**
 * Finds only who is on the board: actors that are fading out have already left `player.actors`. A
 * hero's soul answers to the negative uid.
 */
export function findActor(player: CombatPlayer, uid: number): Actor | undefined {
  return player.actors.find(({ initParams }) => initParams.uid === uid);
}

export function getHeroActor(player: CombatPlayer, camp: Camps): Actor | undefined {
  // The soul shares its hero's type, so the type alone would not tell them apart.
  return actorsOf(player, camp).find(
    ({ initParams, flags }) => initParams.type === ActorType.Hero && !(flags & ActorFlags.Soul),
  );
}

export function getHeroSoulActor(player: CombatPlayer, camp: Camps): Actor | undefined {
  return player.actors.find((actor) => actor.camp === camp && actor.flags & ActorFlags.Soul);
}

export function isActorAlive(actor: Actor): boolean {
  return actor.hp > 0;
}

/** Those of one camp; of both for none, or for `Camps.Num`. */
export function actorsOf(player: CombatPlayer, camp: Camps = Camps.Num): Actor[] {
  // The answer is a new array, so a caller may add or take out actors while walking through it.
  return player.actors.filter((actor) => camp === Camps.Num || actor.camp === camp);
}

export function getActorDebugName({ initParams: { type, uid }, camp }: Actor): string {
  return `${Camps[camp]} ${ActorType[type]} ${uid}`;
}

/** A soul without an entry of its own takes its hero's. */
export function setActorsPowers(
  player: CombatPlayer,
  uidToPower: ReadonlyMap<number, UnitInitInfo>,
  camp?: Camps,
): void {
  for (const actor of actorsOf(player, camp)) {
    const { uid } = actor.initParams;
    // A soul of uid -7 looks for -7 first and then for 7. An actor with no entry under either
    // keeps the values it has.
    const info = uidToPower.get(uid) ?? uidToPower.get(Math.abs(uid));
    if (info) setActorByUnitInitInfo(actor, info);
  }
}

/** For a fight that came without its powers: they are those with which its units are built. */
export function setActorsPowersFromParams(
  player: CombatPlayer,
  red: readonly ActorInitParams[],
  blue: readonly ActorInitParams[],
  camp?: Camps,
): void {
  setActorsPowers(player, getUnitInitInfos(createCombatOf(red, blue, 0)), camp);
}

export function setActorByUnitInitInfo(actor: Actor, info: UnitInitInfo): void {
  const { hp, hpMax, shield, rage, rageMax, energy, energyMax } = info;
  // The info brings no maximum for the shield, so the starting shield serves as one: 300 is shown
  // as 300 of 300. A later shield effect sets both values.
  Object.assign(actor, { hp, hpMax, shield, shieldMax: shield, rage, rageMax, energy, energyMax });
}

export function destroyActors(player: CombatPlayer, camp?: Camps): void {
  takeOut(player, camp).forEach(destroyActor);
  destroyShields(player, camp);
}

export function fadeOutAndDestroyActors(player: CombatPlayer, camp?: Camps): void {
  // The actors leave `player.actors` at once, so new ones can be made while the old fade. Until
  // the fade ends they are held in `leavingActors`.
  for (const actor of takeOut(player, camp)) {
    const { sk } = actor.view;
    for (const beside of [actor.wingView, ...actor.loopVFXs.values()])
      if (beside?.sk) tweenMs.to(beside.sk, { alpha: 0 }, FADE_OUT_MS);
    const end = () => {
      player.leavingActors.delete(actor);
      destroyActor(actor);
    };
    player.leavingActors.add(actor);
    // The end hangs on the tween of the body; wings and loops fade beside it and are destroyed
    // with it. A figure without `sk` has no tween to wait for and ends at once, after it was
    // added, so that `end` finds it to delete.
    if (sk) tweenMs.to(sk, { alpha: 0 }, FADE_OUT_MS, { onComplete: end });
    else end();
  }
}

export function destroyActor(actor: Actor): void {
  actor.destroyed = true;
  removeLinks(actor);
  for (const vfx of actor.loopVFXs.values()) endLoopVFX(actor, vfx);
  destroyCoroutines(actor.coroutines);
  for (const view of viewsOf(actor)) {
    // A cast that waits for this figure goes on.
    view.lastAnim = view.idleAnim;
    view.sk?.stop();
    view.sk?.destroy();
    // The checks for `sk` elsewhere, as in `updateActor` and `setActorAndVFXVisible`, rely on
    // this: a destroyed figure is passed over and not touched again.
    view.sk = undefined;
  }
}

export function setActorAndVFXVisible(actor: Actor, visible: boolean): void {
  // `view2` stays hidden even when the rest of the actor is shown.
  for (const view of viewsOf(actor)) if (view.sk) view.sk.visible = visible && view !== actor.view2;
  for (const { sk } of actor.loopVFXs.values()) if (sk) sk.visible = visible;
}

/** Takes away one reason for which it is hidden. */
export function unhideActor(actor: Actor, flag: ActorHideFlags): void {
  // Each flag is one reason to hide. A monster that is both Entering and a Summon stays hidden
  // when Summon is cleared, and appears when Entering goes too.
  actor.hideFlags &= ~flag;
  setActorAndVFXVisible(actor, actor.hideFlags === 0);
}

/** He has been on the board all the while, and does not run in. */
export function skipEntrance(actor: Actor): void {
  unhideActor(actor, ActorHideFlags.Entering);
}

/** What goes with a figure follows it. */
export function updateActor(player: CombatPlayer, actor: Actor): void {
  const { view, wingView, flash } = actor;
  const { sk } = view;
  // While hidden, nothing below runs: flash, loops, links and shadow stay as they were.
  if (!sk || actor.hideFlags !== 0) return;
  sk.zOrder = calcZOrder(sk.x, sk.y) + view.zOffset;
  sk.alpha = getAlpha(player, actor);
  sk.container.tint = getTint(player, actor);
  if (wingView?.sk) {
    updateFollowSkBySlotPos(view, wingView, WING_SLOT);
    // Wings vanish as soon as the actor has fallen, while the body still fades by `getAlpha`.
    wingView.sk.alpha = actor.hp > 0 ? sk.alpha : 0;
    wingView.sk.container.tint = sk.container.tint;
  }
  if (flash && !updateFlash(flash)) actor.flash = undefined;
  updateLoopVFXs(actor.loopVFXs, sk.x, sk.y);
  const isLit = actor.hp > 0 && !(actor.flags & ActorFlags.Dimmed);
  for (const vfx of actor.loopVFXs.values())
    if (vfx.sk) vfx.sk.container.tint = isLit ? 0xffffff : getShadeTint(player);
  // Comes after the alpha of the body is set, so the aura thins out with a phased or fallen
  // monster. The other loops keep their alpha.
  const aura = actor.loopVFXs.get(AURA_VFX_ID)?.sk;
  if (aura) aura.alpha = sk.alpha;
  updateLinks(actor);

  // Shadows are a shared pool. The first without a parent is free; if none is, the one at camp *
  // `Positions.Num` + pos is taken, even from where it lies. The actor keeps its shadow until that
  // is destroyed.
  if (!actor.shadow || actor.shadow.destroyed) {
    initRoundBattleShadows();
    const shadow =
      roundBattleShadows.find(({ parent }) => !parent) ??
      roundBattleShadows[actor.camp * Positions.Num + actor.pos];
    actor.shadow = player.groundLayer.addChild(shadow).setScale(view.scale);
  }
  actor.shadow.setXY(sk.x, sk.y).alpha = sk.alpha;
}

function takeOut(player: CombatPlayer, camp: Camps | undefined): Actor[] {
  const leaving = actorsOf(player, camp);
  player.actors = player.actors.filter((actor) => !leaving.includes(actor));
  // Without a parent the shadow counts as free, and `updateActor` can give it to another actor.
  for (const { shadow } of leaving) shadow?.removeFromParent();
  return leaving;
}

function getAlpha({ clock }: CombatPlayer, { hp, view }: Actor): number {
  if (hp > 0) return view.state === SpineViewState.Phased ? PHASED_ALPHA : 1;
  // The fade ends together with the death animation. With an end at 10 s, `faded` is 0 at 9.6, 0.5
  // at 9.8 and 1 at 10, so the alpha goes from 1 through 0.5 to 0. The clamp holds it at those
  // ends before and after.
  const faded = (clock.time - view.dieAnimEndTime) / FALLEN_FADE_SECONDS + 1;
  return 1 - clamp(faded, 0, 1);
}

function getTint(player: CombatPlayer, { flags, bruisedUntil }: Actor): number {
  // The order is the precedence: a fresh bruise covers the shade, and the shade covers the frozen
  // tint. A dimmed actor shows its frozen tint again once `shade` is back at 0.
  if (player.clock.time < bruisedUntil) return BRUISED_TINT;
  if (flags & ActorFlags.Dimmed && player.shade > 0) return getShadeTint(player);
  return flags & ActorFlags.Frozen ? FROZEN_TINT : 0xffffff;
}
