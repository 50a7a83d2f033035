/** What a turn effect does to the values of its actor. Nothing here is seen or takes time. */
import {
  ActorType,
  MonsterStatSource,
  PowerChangeFlags,
  PowerType,
  TurnActionType,
  TurnEffectType,
} from "../../../../message/enums";
import type { TESummon, TurnAction, TurnEffect } from "../../../../message/fight/turnRecords";
import { createMonsterActor } from "./actorMakers";
import { findActor, setActorByUnitInitInfo, unhideActor } from "./actors";
import { refreshBuffInfo, removeBuffInfo } from "./buffs";
import { type Actor, ActorHideFlags, type CombatPlayer } from "./records";
import { resetPlayerZoom } from "./scenery";

type Summon = Omit<TESummon, "init">;

/** In order, with those of nested casts in their place. */
export function allEffectsOf({ effects }: Pick<TurnAction, "effects">): TurnEffect[] {
  return effects.flatMap((effect) =>
    effect.type === TurnEffectType.Cast ? [effect, ...allEffectsOf(effect.cast)] : effect,
  );
}

export function collectSummonEffects(actions: readonly TurnAction[]): Summon[] {
  return actions.flatMap(allEffectsOf).filter((effect) => effect.type === TurnEffectType.Summon);
}

/** Makes the turn's summons, unseen; true when there were new ones. They are made together. */
export function checkSummonBeforeSimulate(
  player: CombatPlayer,
  actions: readonly TurnAction[],
): boolean {
  let hasMade = false;
  for (const { targetUID: uid, camp, pos, monsterID, unitInfo } of collectSummonEffects(actions)) {
    if (findActor(player, uid)) break;
    const actor = createMonsterActor(player, camp, {
      type: ActorType.Monster,
      uid,
      pos,
      cfgID: monsterID,
      level: player.actors.find((mate) => mate.camp === camp)?.level ?? 1,
      statSource: MonsterStatSource.FromCustom,
      extraAttID: 0,
      uniqueAttID: 0,
      attrAdj: 0,
      monsterTitle: 0,
    });
    actor.hideFlags |= ActorHideFlags.Summon;
    setActorByUnitInitInfo(actor, unitInfo);
    player.actors.push(actor);
    hasMade = true;
  }
  return hasMade;
}

/** What an action changes apart from its effects. */
export function applyActionHead(player: CombatPlayer, action: TurnAction): void {
  if (action.type === TurnActionType.RoundBegin) {
    player.logicRound = action.round;
    player.round++;
  } else if (action.type === TurnActionType.Cast) {
    const caster = findActor(player, action.uid);
    if (!caster) return;
    caster.skill = action.skill;
    caster.skillCD = action.cd;
    caster.skillsCanCast = [...action.skillsCanCast];
  }
}

/**
 * The records hold whole values, so an actor's effects must be applied in their order. Answers the
 * actor; nothing for an effect that has been applied already, or whose unit is not shown.
 */
export function applyEffect(player: CombatPlayer, effect: TurnEffect): Actor | undefined {
  const actor = findActor(player, effect.targetUID);
  if (!actor || player.shownEffects.has(effect)) return undefined;
  player.shownEffects.add(effect);
  switch (effect.type) {
    case TurnEffectType.Damage:
      actor.hp = effect.hp;
      actor.hpMax = effect.hpMax;
      // As the statistics have it: without what went beyond his life.
      actor.totalBedamage += effect.damage + Math.min(0, effect.unclampedHP);
      break;
    case TurnEffectType.Heal:
      actor.hp = Math.min(effect.unclampedHP, effect.hpMax);
      actor.hpMax = effect.hpMax;
      break;
    case TurnEffectType.PowerChanged: {
      const { flags, powerType, value, valueMax } = effect;
      if (flags & PowerChangeFlags.Shield) [actor.shield, actor.shieldMax] = [value, valueMax];
      else if (powerType === PowerType.Rage) [actor.rage, actor.rageMax] = [value, valueMax];
      else [actor.energy, actor.energyMax] = [value, valueMax];
      break;
    }
    case TurnEffectType.BuffBegin:
      refreshBuffInfo(player, actor, effect);
      break;
    case TurnEffectType.BuffEnd:
      removeBuffInfo(actor, effect);
      break;
    case TurnEffectType.Summon:
      setActorByUnitInitInfo(actor, effect.unitInfo);
      unhideActor(actor, ActorHideFlags.Summon);
      resetPlayerZoom(player);
      break;
    case TurnEffectType.Cast:
      break;
  }
  return actor;
}
