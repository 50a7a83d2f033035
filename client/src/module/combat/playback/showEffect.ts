/** How one turn effect is seen: its number, the flinch, the fall, the shimmer of a buff. */
import { beginCoroutine, Ease, endCoroutine } from "../../../../../engine";
import {
  DamageEffectFlags,
  DamageOrHealType,
  EffectTiming,
  PowerChangeFlags,
  PowerType,
  TurnEffectType,
} from "../../../../message/enums";
import type { TEDamage, TEHeal, TurnEffect } from "../../../../message/fight/turnRecords";
import { VQBuffTbl } from "../../../tbl";
import { TextDamageType, TextTypes } from "../combat-text";
import { Delay, Span } from "../core/time_scaled_async_tasks";
import { findActor } from "./actors";
import { applyEffect } from "./applyEffect";
import { getInbornVFX, refreshBuffLooks } from "./buffs";
import { beginFlash } from "./flash";
import { popUp } from "./popups";
import { type Actor, type CombatPlayer, VFXFlags } from "./records";
import { CombatSound, playCombatSound } from "./sounds";
import { isVFXGrounded, playFollowVFXOnce } from "./vfx";
import { Animations, getAnim, getAnimDuration, getHitPointOffset, playAnim } from "./views";

const MOST_FLASHES = 2; // each is a filter; the others who are hit only redden
const BRUISE_SECONDS = 0.16;
const SHIMMER_SECONDS = 0.5;
const MOST_SIGNS = 3;
const DODGE = { seconds: 0.36, way: 70 };

/** The effects that belong to no row of a table. */
export const CommonVFX = {
  heal: "wind_heal",
  revive: "plain_pillar",
  summon: "dust_poof",
  block: "ice_parry",
  good: "plain_up",
  bad: "violet_down",
  fall: "dust_quake",
} as const;

/** By `DamageOrHealType`. */
const ELEMENTS = ["plain", "fire", "ice", "wind"];

/**
 * Separate bits, so that one call can ask for both moments.
 */
export enum PowerChangeTimingFlags {
  Launch = 1,
  Hit = 2,
}

export const ANY_TIMING = PowerChangeTimingFlags.Launch | PowerChangeTimingFlags.Hit;

export type Amount = Omit<TEDamage, "init"> | Omit<TEHeal, "init">;

const isAmount = (effect: TurnEffect): effect is Amount =>
  effect.type === TurnEffectType.Damage || effect.type === TurnEffectType.Heal;

/** A damage or heal whose number rises. */
export const hasNumber = (effect: TurnEffect): effect is Amount =>
  isAmount(effect) && !(effect.flags & DamageEffectFlags.NoFloatText);

export const amountOf = (effect: Amount): number =>
  effect.type === TurnEffectType.Damage ? effect.damage : effect.heal;

/**
 * A type beyond the list falls back to the plain burst.
 */
export const getBurstVFX = (type: DamageOrHealType): string => `${ELEMENTS[type] ?? "plain"}_burst`;

/**
 * Every timing other than Hit counts as Launch. An Imme effect asked for with Hit gives 2 & 1 = 0
 * and is not due; with ANY_TIMING, 3 & 1 = 1, it is.
 */
export function isDue({ timing }: TurnEffect, flags: PowerChangeTimingFlags): boolean {
  const { Launch, Hit } = PowerChangeTimingFlags;
  return (flags & (timing === EffectTiming.Hit ? Hit : Launch)) !== 0;
}

/**
 * Applies and shows an effect if its moment is among the flags. `shown` is what is left to show of a
 * number that has come in slices. True when the actor has flinched.
 */
export function defaultHandleTurnEffect(
  player: CombatPlayer,
  effect: TurnEffect,
  flags: PowerChangeTimingFlags,
  shown?: number,
): boolean {
  const before = findActor(player, effect.targetUID);
  if (!before || !isDue(effect, flags)) return false;
  // Life, rage and layers are noted before applyEffect changes them; the comparisons below need
  // the old values.
  const wasAlive = before.hp > 0;
  const { rage } = before;
  const layers = "buffID" in effect ? layersOf(before, effect.buffID) : 0;
  const actor = applyEffect(player, effect);
  if (!actor) return false;

  let hasFlinched = false;
  if (isAmount(effect)) {
    // The whole effect has been applied by now; only the number is cut. If a first slice of 30 out
    // of 100 has been shown, `shown` is 70 while the actor loses 100 here.
    hasFlinched = showAmount(player, actor, effect, shown ?? amountOf(effect));
    // Fires only when life crosses zero, in either direction, so a further blow on a fallen actor
    // does not replay the fall.
    if (wasAlive !== actor.hp > 0) showFallOrRise(player, actor);
  } else if (effect.type === TurnEffectType.BuffBegin) {
    // Only a gain in layers is announced: going from 2 to 3 shows the buff, renewing it at 3 does
    // not.
    if (effect.layer > layers) showNewBuff(player, actor, effect.buffID, effect.layer);
    refreshBuffLooks(player, actor);
  } else if (effect.type === TurnEffectType.BuffEnd) {
    refreshBuffLooks(player, actor);
  } else if (effect.type === TurnEffectType.PowerChanged) {
    const isRage = effect.powerType === PowerType.Rage;
    // The change is measured on the actor himself, so the text tells what he really gained or
    // lost.
    if (isRage && effect.flags & PowerChangeFlags.Effect)
      showRage(player, actor, actor.rage - rage);
  } else if (effect.type === TurnEffectType.Summon) {
    playOn(player, actor, CommonVFX.summon);
    playCombatSound(player.root, CombatSound.Summon);
  }
  return hasFlinched;
}

/** The number of a damage or heal, or one slice of it. True when the actor has flinched. */
export function showAmount(
  player: CombatPlayer,
  actor: Actor,
  effect: Amount,
  value: number,
): boolean {
  const { flags, timing, skillOrBuffID } = effect;
  // Without a number there is no sound, effect or flinch either, and onNumber is not told.
  if (flags & DamageEffectFlags.NoFloatText) return false;
  const isDamage = effect.type === TurnEffectType.Damage;
  // Who is well is healed of nothing: the total of the blow that did it stays.
  if (!isDamage && value === 0) return false;
  // Told before the tests for dodge and immunity, so a damage of 0 is reported as well. The value
  // may be a slice, not the total.
  player.onNumber?.(isDamage, value, actor.camp);
  // What a skill does at its hit has the skill's own effect.
  const isOfBuff = timing === EffectTiming.Imme;
  if (!isDamage) {
    popUp(player, actor, TextTypes.Heal, value, undefined, "+");
    if (isOfBuff && !(flags & DamageEffectFlags.LifeSteal)) playOn(player, actor, CommonVFX.heal);
    playCombatSound(player.root, CombatSound.Heal);
    return false;
  }

  // Tests the damage of the whole effect, not `value`: a share of 0.3 in a damage of 3 rounds down
  // to 0, and must still look like a blow instead of an immunity.
  if (flags & DamageEffectFlags.Dodge && effect.damage === 0) {
    popUp(player, actor, TextTypes.Text, "闪避");
    dodge(player, actor);
    return false;
  }
  if (effect.damage === 0) {
    popUp(player, actor, TextTypes.Text, "免伤");
    return false;
  }
  const isBlocked = flags & DamageEffectFlags.Block;
  // The ID is looked up as a buff only for immediate poison damage; otherwise the prefix has no
  // name in it, and an unblocked blow shows just the minus sign.
  const cause =
    isOfBuff && flags & DamageEffectFlags.Poison ? VQBuffTbl.getCfg(skillOrBuffID) : undefined;
  const prefix = `${isBlocked ? "格挡" : (cause?.name ?? "")}-`;
  popUp(player, actor, getTextType(flags), value, getElement(effect.damageType), prefix);
  // The parry replaces the burst, and is shown for skill hits too.
  if (isBlocked) playOn(player, actor, CommonVFX.block);
  else if (isOfBuff) playOn(player, actor, getBurstVFX(effect.damageType));
  playCombatSound(
    player.root,
    flags & DamageEffectFlags.Critical ? CombatSound.Crit : CombatSound.Hit,
  );
  return flinch(player, actor);
}

/** What comes by itself only fills the bar. */
function showRage(player: CombatPlayer, actor: Actor, change: number): void {
  // A loss brings its own minus sign from the number; no change shows nothing.
  if (change > 0) popUp(player, actor, TextTypes.Good, `怒气+${change}`);
  else if (change < 0) popUp(player, actor, TextTypes.Bad, `怒气${change}`);
}

function getTextType(flags: DamageEffectFlags): TextTypes {
  const isRestrain = flags & (DamageEffectFlags.Restrain | DamageEffectFlags.Restrain2);
  if (flags & DamageEffectFlags.Critical)
    return isRestrain ? TextTypes.RestrainCrit : TextTypes.Crit;
  return isRestrain ? TextTypes.Restrain : TextTypes.Normal;
}

function getElement(type: DamageOrHealType): TextDamageType {
  if (type === DamageOrHealType.BaiShou_Huo) return TextDamageType.Fire;
  if (type === DamageOrHealType.ShenJi_Bing) return TextDamageType.Ice;
  return type === DamageOrHealType.GuLing_Feng ? TextDamageType.Wind : TextDamageType.None;
}

function flinch(player: CombatPlayer, actor: Actor): boolean {
  const { view } = actor;
  // Counted over all actors of the fight. When two are flashing, a third who is hit is bruised for
  // 0.16 seconds instead, while one of the two may start his flash anew.
  const flashes = player.actors.filter(({ flash }) => flash).length;
  if (view.sk && (actor.flash || flashes < MOST_FLASHES)) actor.flash = beginFlash(view.sk);
  else actor.bruisedUntil = player.clock.time + BRUISE_SECONDS;
  // A cast, a fall or any other animation is not interrupted, but a second blow restarts the
  // flinch.
  const isStanding = view.lastAnim === view.idleAnim || view.lastAnim === Animations.behit;
  if (isStanding && !view.lockAnim && view.frozenCount === 0)
    playAnim(view, Animations.behit, false);
  // True even if the animation was held back: the blow has at least flashed or reddened the actor.
  return true;
}

function dodge(player: CombatPlayer, { view: { sk, scale } }: Actor): void {
  if (!sk) return;
  const { clock, tempCoroutines } = player;
  // By its pivot, which mirrors with it: the figure keeps its place, whatever else moves it.
  const hop = new Span(clock, DODGE.seconds, (share) => {
    // The sine leads from 0 to full way and back to 0. Easing out puts the peak at about 0.1 of
    // the 0.36 seconds, so he leaps aside quickly and returns slowly. The pivot is in the figure's
    // own units, hence the division: at scale 2 a pivot of 35 moves him by 70.
    sk.pivotX = (Math.sin(Ease.quadOut(share) * Math.PI) * DODGE.way) / scale;
  });
  hop.onEnd = () => (sk.pivotX = 0);
  const co = beginCoroutine(tempCoroutines);
  void co.task(hop).then(() => endCoroutine(tempCoroutines, co));
}

/**
 * Expects the new life to be on the actor already, since that alone decides between fall and rise.
 */
function showFallOrRise(player: CombatPlayer, actor: Actor): void {
  const { view } = actor;
  refreshBuffLooks(player, actor);
  if (actor.hp > 0) {
    playAnim(view, view.idleAnim, true);
    playOn(player, actor, CommonVFX.revive);
    return;
  }
  playAnim(view, Animations.die, false);
  const seconds = view.sk
    ? getAnimDuration(view.sk, getAnim(view.sk, view.dir, Animations.die))
    : 0;
  // The turn list reads this time: after a deciding turn it holds back the next step until the
  // fall is over. Without a skeleton the fall takes no time and holds up nothing.
  view.dieAnimEndTime = player.clock.time + seconds;
  playOn(player, actor, CommonVFX.fall);
  playCombatSound(player.root, CombatSound.Fall);
}

/** What a unit brings into the fight for good shows its sign; anything else is named. */
function showNewBuff(player: CombatPlayer, actor: Actor, buffID: number, layer: number): void {
  const row = VQBuffTbl.getCfg(buffID);
  if (!row || actor.hp <= 0) return;
  // A sign replaces both the name and the shimmer.
  const sign = getInbornVFX(buffID);
  if (sign) return showSign(player, actor, sign);
  const name = layer > 1 ? `${row.name}×${layer}` : row.name;
  popUp(player, actor, row.isPositive ? TextTypes.Good : TextTypes.Bad, name);
  if (row.buffVFX && row.buffVFXFirst) playOn(player, actor, row.buffVFX);
  else if (player.clock.time >= actor.nextShimmerTime) {
    actor.nextShimmerTime = player.clock.time + SHIMMER_SECONDS;
    playOn(player, actor, row.isPositive ? CommonVFX.good : CommonVFX.bad);
  }
}

/** Those that come together follow one another; too long a row is cut short. */
function showSign(player: CombatPlayer, actor: Actor, url: string): void {
  const { clock, tempCoroutines } = player;
  const wait = Math.max(0, actor.nextShimmerTime - clock.time);
  // Four signs at time 10 get waits of 0, 0.5, 1 and 1.5 seconds; the fourth reaches the limit of
  // 3 × 0.5 and is dropped.
  if (wait >= MOST_SIGNS * SHIMMER_SECONDS) return;
  actor.nextShimmerTime = clock.time + wait + SHIMMER_SECONDS;
  const co = beginCoroutine(tempCoroutines);
  void co.task(new Delay(clock, wait)).then(() => {
    endCoroutine(tempCoroutines, co);
    // Checked again because he may have fallen or been removed during the wait.
    if (actor.hp > 0 && !actor.destroyed) playOn(player, actor, url);
  });
}

function layersOf(actor: Actor, buffID: number): number {
  // A buff he does not hold counts as 0 layers, so its first layer passes as a gain.
  return actor.buffs.find((buff) => buff.buffID === buffID)?.stackNum ?? 0;
}

function playOn(player: CombatPlayer, actor: Actor, url: string): void {
  // Hidden actors get no effect, though their numbers and sounds still come.
  if (actor.hideFlags !== 0) return;
  const { view } = actor;
  // Offsets are relative to the actor: a grounded effect stands at his own position, the others at
  // his hit point. ActorTop then keeps it drawn just above him while it follows.
  const { x, y } = isVFXGrounded(url) ? { x: 0, y: 0 } : getHitPointOffset(view);
  void playFollowVFXOnce(actor, player, url, x, y, 1, view.defaultDir, VFXFlags.ActorTop);
}
