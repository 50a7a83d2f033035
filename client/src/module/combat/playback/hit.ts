/** A cast meets its targets. */
import { lerp } from "../../../../../engine";
import { DamageEffectFlags, TurnEffectType } from "../../../../message/enums";
import type { CastAction, TurnEffect } from "../../../../message/fight/turnRecords";
import { VQCameraShakeTbl, type VQSkillClientTbl } from "../../../tbl";
import { shakeCamera } from "../core/camera";
import { findActor } from "./actors";
import type { Actor, CombatPlayer } from "./records";
import { amountOf, ANY_TIMING, defaultHandleTurnEffect, hasNumber, showAmount } from "./showEffect";
import { getLeftValue, SliceParam } from "./slices";
import { scaleTime } from "./time";

const HIT_STOP_SCALE = 0.1;
const HIT_STOP_SECONDS = 0.04;
/** For a critical hit or a kill. */
const HEAVY_STOP_SECONDS = 0.1;
const HEAVY_SHAKE = 0.55;

/** One actor whom a cast touches, with what it does to him. */
export interface TargetWithEffects {
  caster: Actor;
  actor: Actor;
  isHitTarget: boolean;
  act: CastAction;
  sliceParam: SliceParam;
  effects: TurnEffect[];
}

/** The hit targets first, in the record's order. */
export function collectTargets(
  player: CombatPlayer,
  caster: Actor,
  act: CastAction,
  effects: readonly TurnEffect[],
  multiHit: readonly number[],
): TargetWithEffects[] {
  const uids = new Set([...act.hitTargets, ...effects.map(({ targetUID }) => targetUID)]);
  return [...uids].flatMap((uid) => {
    const actor = findActor(player, uid);
    if (!actor) return [];
    return {
      caster,
      actor,
      isHitTarget: act.hitTargets.includes(uid),
      act,
      sliceParam: new SliceParam().init(multiHit),
      effects: effects.filter(({ targetUID }) => targetUID === uid),
    };
  });
}

/** One hit of the cast, on all its hit targets. */
export function onCastHit(
  player: CombatPlayer,
  cfg: VQSkillClientTbl,
  targets: readonly TargetWithEffects[],
): void {
  const shake = VQCameraShakeTbl.getCfg(cfg.cameraShake);
  if (shake) shakeCamera(player.camera, shake.shakePower, shake);
  const struck = targets.filter((target) => onCastHitTarget(player, target));
  if (struck.length === 0) return;
  const isHeavy = struck.some(
    ({ sliceParam, effects }) => sliceParam.casted && effects.some(isHeavyBlow),
  );
  if (isHeavy) shakeCamera(player.camera, HEAVY_SHAKE);
  void scaleTime(player, HIT_STOP_SCALE, isHeavy ? HEAVY_STOP_SECONDS : HIT_STOP_SECONDS);
}

/**
 * The first number of the target comes in slices; what precedes it comes with the first hit, what
 * follows with the last. True when the target has flinched.
 */
export function onCastHitTarget(player: CombatPlayer, target: TargetWithEffects): boolean {
  const { actor, effects, sliceParam } = target;
  const sliced = effects.filter(hasNumber).find((effect) => !player.shownEffects.has(effect));
  const left = sliced ? getLeftValue(amountOf(sliced), sliceParam) : 0;
  sliceParam.counter++;
  sliceParam.casted = ++sliceParam.usedNum >= sliceParam.num;

  let hasFlinched = false;
  for (const effect of effects) {
    if (effect !== sliced || sliceParam.casted) {
      const shown = effect === sliced ? left : undefined;
      hasFlinched = defaultHandleTurnEffect(player, effect, ANY_TIMING, shown) || hasFlinched;
      continue;
    }
    const value = left - getLeftValue(amountOf(sliced), sliceParam);
    if (value === 0) break;
    // Who lives now falls with the last hit only.
    const lastHP = Math.max(1, Math.min(sliced.unclampedHP, sliced.hpMax));
    if (actor.hp > 0) actor.hp = Math.round(lerp(actor.hp, lastHP, value / left));
    return showAmount(player, actor, sliced, value);
  }
  return hasFlinched;
}

/** What the cast does to those whom it is not aimed at: splashes, stolen life, rage. */
export function simPostswing(player: CombatPlayer, others: readonly TargetWithEffects[]): void {
  for (const { effects } of others)
    for (const effect of effects) defaultHandleTurnEffect(player, effect, ANY_TIMING);
}

function isHeavyBlow(effect: TurnEffect): boolean {
  const heavy = DamageEffectFlags.Critical | DamageEffectFlags.Kill;
  return effect.type === TurnEffectType.Damage && (effect.flags & heavy) !== 0;
}
