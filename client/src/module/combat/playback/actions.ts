/** One action of a turn on the screen. */
import { beginCoroutine, type Coroutine, endCoroutine, faults } from "../../../../../engine";
import { TurnActionType, TurnEffectType } from "../../../../message/enums";
import type { TurnAction, TurnEffect } from "../../../../message/fight/turnRecords";
import { VQSkillClientTbl } from "../../../tbl";
import { Delay } from "../core/time_scaled_async_tasks";
import { findActor } from "./actors";
import { allEffectsOf, applyActionHead, applyEffect } from "./applyEffect";
import { playCast } from "./cast";
import { ClawState } from "./claw";
import type { CombatPlayer } from "./records";
import { ANY_TIMING, defaultHandleTurnEffect, hasNumber } from "./showEffect";

/** For reading numbers that come without a cast. */
const READING_SECONDS = 0.5;

/**
 * An action stays on `coroutines` from `beginCoroutine` to `endCoroutine`. Bullets and the claw
 * are asked after separately, as they are not on that list.
 */
export function isSimulating(player: CombatPlayer): boolean {
  return player.coroutines.length > 0 || isInFlight(player);
}

/** Asked from within an action, whose own coroutine is on the list. */
export function isSimulatingInAction(player: CombatPlayer): boolean {
  // The caller's own entry is expected on the list, so only a second entry counts as other work,
  // or tasks still pending on the first. On an empty list the comparison with `undefined` is
  // false.
  const { coroutines } = player;
  return coroutines.length > 1 || coroutines[0]?.taskNum > 0 || isInFlight(player);
}

/**
 * Like `isSimulatingInAction`, but pending tasks count only if the first entry is `co` itself.
 * `play` asks it before a nested cast, so that what the outer cast has set going ends first.
 */
export function checkIsSimulateInsideSimulate(player: CombatPlayer, co: Coroutine): boolean {
  const { coroutines } = player;
  return isInFlight(player) || coroutines.length > 1 || (coroutines[0] === co && co.taskNum > 0);
}

/** An action with nothing to watch is over when this returns. */
export function simulate(player: CombatPlayer, action: TurnAction): void {
  // `applyEffect` skips what is in this set, so it must be emptied before the first effect of the
  // new action. Emptied while an earlier action still runs, it would let that one's effects be
  // applied twice.
  player.shownEffects.clear();
  applyActionHead(player, action);
  if (!takesTime(player, action)) {
    for (const effect of allEffectsOf(action)) defaultHandleTurnEffect(player, effect, ANY_TIMING);
    return;
  }
  // Listed before `play` begins, so `isSimulating` is already true when this function returns.
  const co = beginCoroutine(player.coroutines);
  void play(player, co, action)
    .catch((error: unknown) => {
      // A fault in the show must not hold the fight up, or falsify it.
      faults.report(error, "an action of a fight");
      // Effects shown before the fault are in `shownEffects` and are passed over; the remaining
      // ones are applied in their order. Damage is thus not added twice to `totalBedamage`.
      for (const effect of allEffectsOf(action)) applyEffect(player, effect);
    })
    .then(() => endCoroutine(player.coroutines, co));
}

async function play(player: CombatPlayer, co: Coroutine, action: TurnAction): Promise<void> {
  const show = getShow(player, action);
  // The cast shows only the effects ahead of the first nested cast. Of [Damage, Cast, Heal]
  // `nested` is 1: Damage goes to `playCast`, Cast and Heal to the loop below. With no nested cast
  // the index is -1 and the whole list is the cast's own; with no show all of it is left to the
  // loop.
  const nested = action.effects.findIndex(({ type }) => type === TurnEffectType.Cast);
  const own = show ? action.effects.slice(0, nested < 0 ? undefined : nested) : [];
  if (show) await playCast(player, co, show.caster, show.cfg, show.act, own);

  const rest = action.effects.slice(own.length);
  for (const effect of rest) {
    if (effect.type !== TurnEffectType.Cast) defaultHandleTurnEffect(player, effect, ANY_TIMING);
    else {
      // The nested cast runs on the same `co` and adds no entry to the list. Its head is applied
      // only after this wait, since `simulate` applied the outer one alone.
      while (checkIsSimulateInsideSimulate(player, co)) await co.task(new Delay(player.clock, 0));
      applyActionHead(player, effect.cast);
      await play(player, co, effect.cast);
    }
  }
  if (rest.some(isWorthReading)) await co.task(new Delay(player.clock, READING_SECONDS));
  // Holds the action open until its bullets, its claw and its side tasks are done; only then does
  // `simulate` take it off the list.
  while (isSimulatingInAction(player)) await co.task(new Delay(player.clock, 0));
}

/** Nothing for what is not acted: triggers, rounds and passives. */
function getShow(player: CombatPlayer, act: TurnAction) {
  if (act.type !== TurnActionType.Cast) return undefined;
  const caster = findActor(player, act.uid);
  const cfg = VQSkillClientTbl.getCfg(act.skill);
  return caster && cfg?.action ? { act, caster, cfg } : undefined;
}

/**
 * Looks into nested casts too: a trigger without a show of its own takes time if a cast inside it
 * has one, or has a number to read.
 */
function takesTime(player: CombatPlayer, action: TurnAction): boolean {
  return (
    getShow(player, action) !== undefined ||
    action.effects.some((effect) =>
      effect.type === TurnEffectType.Cast ? takesTime(player, effect.cast) : isWorthReading(effect),
    )
  );
}

function isWorthReading(effect: TurnEffect): boolean {
  return effect.type === TurnEffectType.Summon || hasNumber(effect);
}

function isInFlight({ bullets, claw }: CombatPlayer): boolean {
  return bullets.length > 0 || claw.state !== ClawState.None;
}
