/** The list of turns, and how they are taken one after the other. */
import { beginCoroutine, destroyCoroutines, endCoroutine, tweens } from "../../../../../engine";
import {
  Camps,
  PowerChangeFlags,
  PowerType,
  SkillCantCastReason,
  TurnActionType,
  TurnEffectType,
} from "../../../../message/enums";
import type { TurnAction, TurnRecord } from "../../../../message/fight/turnRecords";
import { VQBulletTbl, VQSkillClientTbl } from "../../../tbl";
import { clearTextGroup } from "../combat-text";
import { isSimulating, simulate } from "./actions";
import { unhideActor, updateActor } from "./actors";
import {
  allEffectsOf,
  applyActionHead,
  applyEffect,
  checkSummonBeforeSimulate,
} from "./applyEffect";
import { getBuffLooks, getInbornVFX, refreshBuffLooks } from "./buffs";
import { endCastAction } from "./cast";
import { resetClaw } from "./claw";
import { actorReturn, enteringActors, isAway, putActorHome } from "./movement";
import { type Actor, ActorHideFlags, type CombatPlayer } from "./records";
import { getBurstVFX } from "./showEffect";
import { prepareVFX } from "./vfx";

/** As `actionIndex`: the turn in `turnData` only stands there until the next update takes one. */
const EXHAUSTED = Number.MAX_SAFE_INTEGER;
const TURNS_AHEAD = 2;

/** The list is copied: trimming it leaves the caller's whole. */
export function setCombatPlayerTurns(
  player: CombatPlayer,
  turns: readonly TurnRecord[],
  turnIndex: number,
): void {
  player.turns = [...turns];
  player.turnIndex = turnIndex;
  if (turns.length === 0) return;
  startAgain(player, turns[0]);
  adjustTurnsForGameFeel(player, turns, turnIndex);
}

/** As `setCombatPlayerTurns`, and the turns before the index are applied unseen. */
export function seekCombatPlayerTurns(
  player: CombatPlayer,
  turns: readonly TurnRecord[],
  turnIndex: number,
): void {
  setCombatPlayerTurns(player, turns, 0);
  while (player.turnIndex < turnIndex && next(player)) applyRestOfTurn(player);
  if (turnIndex > 0) for (const actor of player.actors) refreshBuffLooks(player, actor);
}

export function pushCombatPlayerTurns(player: CombatPlayer, turns: readonly TurnRecord[]): void {
  player.turns.push(...turns);
  if (turns.length > 0 && !player.turnData) startAgain(player, turns[0]);
}

/** Drops the turns that have not been taken. */
export function trimCombatPlayerTurns(player: CombatPlayer): void {
  player.turns.splice(player.turnIndex);
}

/** All stands at once as the last turn leaves it; the next update reports the end. */
export function skipCombatPlayerTurns(player: CombatPlayer): void {
  destroyCoroutines(player.coroutines);
  destroyCoroutines(player.tempCoroutines);
  for (const sk of player.onceVFXs.splice(0)) sk.destroy();
  resetClaw(player.claw);
  clearTextGroup(player.layers.floatLayer);

  if (player.turnData) applyRestOfTurn(player);
  while (player.turnIndex < player.turns.length && next(player)) applyRestOfTurn(player);
  for (const actor of enteringActors(player, Camps.Num))
    unhideActor(actor, ActorHideFlags.Entering);
  for (const actor of player.actors) {
    endCastAction(actor);
    putActorHome(player, actor);
    refreshBuffLooks(player, actor);
    actor.view.dieAnimEndTime = 0;
    for (const { sk } of actor.loopVFXs.values()) if (sk) tweens.finish(sk);
    // The fight may end before the next frame.
    updateActor(player, actor);
  }
}

/** True, once, when the list has been played out. An update takes one turn at most. */
export function advanceTurns(player: CombatPlayer): boolean {
  const { turnData } = player;
  if (isSimulating(player) || !turnData) return false;
  if (player.isActing) {
    // For one frame nobody acts: the battle screen lifts its mask in it.
    player.isActing = false;
    player.actionIndex++;
    return false;
  }
  for (; player.actionIndex < turnData.actions.length; player.actionIndex++) {
    simulate(player, turnData.actions[player.actionIndex]);
    player.isActing = isSimulating(player);
    if (player.isActing) return false;
  }
  if (sendStragglersHome(player) || isLastFallRunning(player, turnData)) return false;
  player.isFinished = !next(player);
  if (!player.isFinished) prepareComingVFXs(player);
  return player.isFinished;
}

export function isCombatPlayerHasTurnData(player: CombatPlayer): boolean {
  return player.turnData !== undefined;
}

export function getLastTurn(player: CombatPlayer): TurnRecord | undefined {
  return player.turns.at(-1);
}

/** How many rounds have begun on this player, over all its fights. */
export function getRound(player: CombatPlayer): number {
  return player.round;
}

/** The round of the fight that is being played, as its records count. */
export function getLogicRound(player: CombatPlayer): number {
  return player.logicRound;
}

export function getRound1(turns: readonly TurnRecord[], turnIndex: number): TurnAction | undefined {
  const first = turnIndex === 0 ? turns[0]?.actions[0] : undefined;
  return first?.type === TurnActionType.RoundBegin && first.round === 1 ? first : undefined;
}

export function isBigSkillCanCast(player: CombatPlayer, skillIndex: number): boolean {
  return player.turnData?.bigSkillCantCastReasons[skillIndex] === SkillCantCastReason.Can;
}

export function anyBigSkillCanCast(player: CombatPlayer): boolean {
  return player.turnData?.bigSkillCantCastReasons.includes(SkillCantCastReason.Can) ?? false;
}

/** As the turn on the screen leaves it, also where its casts are still to be seen. */
export function energyAfterTurn({ turnData }: CombatPlayer, { energy, initParams }: Actor): number {
  const effects = (turnData?.actions ?? []).flatMap(allEffectsOf);
  const last = effects.findLast(
    (effect) =>
      effect.type === TurnEffectType.PowerChanged &&
      effect.targetUID === initParams.uid &&
      effect.powerType === PowerType.Energy &&
      !(effect.flags & PowerChangeFlags.Shield),
  );
  return last?.type === TurnEffectType.PowerChanged ? last.value : energy;
}

function startAgain(player: CombatPlayer, marker: TurnRecord): void {
  player.isFinished = false;
  player.turnData = marker;
  player.actionIndex = EXHAUSTED;
}

/** The records stay as they are; the round reads 1 from the start. */
function adjustTurnsForGameFeel(
  player: CombatPlayer,
  turns: readonly TurnRecord[],
  turnIndex: number,
): void {
  if (getRound1(turns, turnIndex)) player.logicRound = 1;
}

/** Of the turn just taken and those after it. Not all at once: the figures' pixels come first. */
export function prepareComingVFXs(player: CombatPlayer): void {
  const { turns, turnIndex } = player;
  const coming = turns.slice(Math.max(0, turnIndex - 1), turnIndex + TURNS_AHEAD);
  const urls = new Set<string | null | undefined>();
  for (const action of coming.flatMap(({ actions }) => actions)) {
    const cfg = action.type === TurnActionType.Cast && VQSkillClientTbl.getCfg(action.skill);
    if (cfg) urls.add(cfg.castVFX).add(cfg.hitVFX).add(cfg.campVFX);
    if (cfg) urls.add(VQBulletTbl.getCfg(cfg.bulletID)?.loopVFX);
    for (const effect of action.effects) {
      if (effect.type === TurnEffectType.Damage) urls.add(getBurstVFX(effect.damageType));
      if (effect.type !== TurnEffectType.BuffBegin) continue;
      urls.add(getInbornVFX(effect.buffID));
      for (const { URL } of getBuffLooks(effect.buffID)) urls.add(URL);
    }
  }
  for (const url of urls) if (url) prepareVFX(player, url);
}

/** False when there is no turn left. Summons that it makes have a frame to load in. */
function next(player: CombatPlayer): boolean {
  const turn = (player.turnData = player.turns.at(player.turnIndex));
  if (!turn) return false;
  player.turnIndex++;
  player.globalTurnIndex++;
  player.skillCounter = player.actionIndex = 0;
  for (const actor of player.actors) actor.skillsCanCast = [];
  checkSummonBeforeSimulate(player, turn.actions);
  return true;
}

function applyRestOfTurn(player: CombatPlayer): void {
  for (const action of player.turnData?.actions.slice(player.actionIndex) ?? []) {
    // The running action has had its head, and some of its effects.
    if (!player.isActing) {
      player.shownEffects.clear();
      applyActionHead(player, action);
    }
    player.isActing = false;
    for (const effect of allEffectsOf(action)) applyEffect(player, effect);
  }
  player.isActing = false;
  player.actionIndex = EXHAUSTED;
}

/** Who waited for a follow-up that did not come, or was raised where he fell. */
function sendStragglersHome(player: CombatPlayer): boolean {
  const stragglers = player.actors.filter((actor) => isAway(player, actor));
  for (const actor of stragglers) {
    const co = beginCoroutine(player.coroutines);
    void actorReturn(player, co, actor).then(() => endCoroutine(player.coroutines, co));
  }
  return stragglers.length > 0;
}

function isLastFallRunning({ actors, clock }: CombatPlayer, turn: TurnRecord): boolean {
  const isDecided = turn.blueAliveNum === 0 || turn.redAliveNum === 0;
  return isDecided && actors.some(({ hp, view }) => hp <= 0 && view.dieAnimEndTime > clock.time);
}
