/** A cast from its banner to the caster's way back. */
import { type Coroutine, type Handler, type Skeleton, SkeletonEvent } from "../../../../../engine";
import { Camps, CastType, SkillEffectType, SkillType } from "../../../../message/enums";
import type { CastAction, TurnEffect } from "../../../../message/fight/turnRecords";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import {
  VQArtifactSkillTbl,
  type VQSkillClientTbl,
  VQSkillEffectTbl,
  VQSkillTbl,
} from "../../../tbl";
import { TextDamageType, TextTypes } from "../combat-text";
import { HandlerFinish, SpineAnimStoped } from "../core/async_tasks";
import type { Vec2 } from "../core/rect";
import { debugLog } from "../core/utils";
import { findActor } from "./actors";
import { createVFXAtCasterPos } from "./anchors";
import { cCellSize, getHome, getMeleeAOEPosition, isBoss } from "./board";
import { collectTargets, simPostswing } from "./hit";
import { onCastLaunch } from "./launch";
import { actorReturn, isAt, moveTo, standAtEase } from "./movement";
import { popUp, popUpSkillName } from "./popups";
import { type Actor, ActorFlags, type CombatPlayer } from "./records";
import { defaultHandleTurnEffect, isDue, PowerChangeTimingFlags } from "./showEffect";
import { CombatSound, playCombatSound } from "./sounds";
import { Animations, getAnim, playAnim } from "./views";

const RUN_UP_SECONDS = 0.26;
/** In cells: between a striker and the edge of his target, and his step towards the eye. */
const STRIKING_GAP = 0.36;
/**
 * Added to x, which grows towards the eye, so whoever steps up stands a little in front of the
 * other figure.
 */
const SIDE_STEP = 0.04;
/** Of a boss. He does not turn round for it. */
const LUNGE = 0.15;

const FOLLOW_UP_WORDS: Partial<Record<CastType, string>> = {
  [CastType.Combo]: "连击",
  [CastType.HitBack]: "反击",
  [CastType.Assist]: "协击",
};

const ELEMENTS: Record<string, TextDamageType | undefined> = {
  fire: TextDamageType.Fire,
  ice: TextDamageType.Ice,
  wind: TextDamageType.Wind,
};

/**
 * The values of `moveType` in a skill's row. ToCamp runs to one fixed place for the whole camp,
 * ToTarget to the first target that is hit.
 */
enum MoveType {
  Stay,
  ToTarget,
  ToCamp,
}

/**
 * Animation is 0, so a row without `launchVFXevent` falls back to it.
 */
export enum launchEventSource {
  Animation,
  VFX,
}

const IGNORED_LAUNCH = {
  [launchEventSource.Animation]: "依据技能配置, 忽略动画中的Launch事件",
  [launchEventSource.VFX]: "依据技能配置, 忽略特效中的Launch事件",
};

declare module "../../../manager/E" {
  interface Payloads {
    /** The listener runs the handler when its show has ended. */
    [EventName.VQ_BATTLE_CAST_SKILL]: [
      skillId: number,
      caster: Actor,
      handler: Handler,
      skillCounter: number,
      targetActorUIDs: number[],
    ];
    [EventName.VQ_BATTLE_RANDOM_SKILL]: [
      camp: Camps,
      candidates: number[],
      chosen: number,
      spine: Skeleton | undefined,
      spineURL: string,
      handler: Handler,
    ];
  }
}

/** `effects` are those of the cast's own that come before any nested cast. */
export async function playCast(
  player: CombatPlayer,
  co: Coroutine,
  caster: Actor,
  cfg: VQSkillClientTbl,
  act: CastAction,
  effects: readonly TurnEffect[],
): Promise<void> {
  // Movement, pop-ups and animation go to the performer; targets, flags and the banner stay with
  // the caster. The two differ only for a soul whose hero is found.
  const performer = getPerformer(player, caster);
  const touched = collectTargets(
    player,
    caster,
    act,
    effects,
    cfg.multiHit.length > 0 ? cfg.multiHit : [1],
  );
  const targets = touched.filter(({ isHitTarget }) => isHitTarget);

  // The cast after one that draws a lot is what was drawn.
  const wasDrawn = caster.flags & ActorFlags.DrawsLot && VQArtifactSkillTbl.getCfg(act.skill);
  // The flag is read above before it is cleared here, and set again only if this skill draws a lot
  // itself. So it reaches exactly one cast further.
  caster.flags &= ~ActorFlags.DrawsLot;
  if (drawsLot(act.skill)) caster.flags |= ActorFlags.DrawsLot;
  if (wasDrawn) await randomSelectSkill(co, caster, act.skill);
  const hasBanner = await skillUIPass(
    player,
    co,
    caster,
    cfg,
    touched.map(({ actor }) => actor),
  );
  // A follow-up word takes the place of the skill's name. The name appears only when no banner has
  // told it already, and not for a normal attack.
  const word = FOLLOW_UP_WORDS[act.castType];
  if (word) popUp(player, performer, TextTypes.Good, word);
  else if (!hasBanner && VQSkillTbl.getCfg(act.skill)?.skillType !== SkillType.NormalAttack) {
    // The part before the first underscore picks the colour: "fire_hit" gives Fire, and a word
    // that ELEMENTS lacks gives None.
    const [element] = (cfg.hitVFX ?? cfg.campVFX ?? "").split("_");
    popUpSkillName(
      player,
      performer,
      cfg.name,
      ELEMENTS[element] ?? TextDamageType.None,
      cfg.getSkillIcon(),
    );
  }

  // Awaited before the run-up, because the striking place is worked out from where the target
  // stands at that time.
  const protector = await stepIn(player, co, act);
  await runUp(player, co, performer, cfg, targets[0]?.actor);

  // Created before the effect and the animation start, since the label callbacks of both finish
  // it.
  const launch = new HandlerFinish();
  const heard = (source: launchEventSource) => (label: string) => {
    if (label !== "launch") return;
    // Only the source that the row names may launch; the same label from the other one is merely
    // logged.
    if ((cfg.launchVFXevent || launchEventSource.Animation) === source) launch.defaultOnFinished();
    else debugLog(IGNORED_LAUNCH[source]);
  };
  const { promise: castVFX } = createVFXAtCasterPos(player, performer, {
    relativeURL: cfg.castVFX,
    scale: cfg.castVFXScale || 1,
    labelCallback: heard(launchEventSource.VFX),
  });
  const acting = simCastAction(co, performer, cfg, heard(launchEventSource.Animation));
  // A source without the label launches with its end.
  const source = cfg.launchVFXevent === launchEventSource.VFX ? (castVFX ?? acting) : acting;
  // Keeps the cast from hanging. If the performer has no figure or has fallen, `acting` resolves
  // without playing anything, and the launch follows at once.
  void source.then(() => launch.defaultOnFinished());
  await co.task(launch);

  playCombatSound(
    player.root,
    cfg.moveType === MoveType.Stay ? CombatSound.Spell : CombatSound.Swing,
  );
  // Stops at the first effect that is not due at launch, even if later ones would be, so effects
  // are not shown ahead of those before them.
  for (const effect of effects) {
    if (!isDue(effect, PowerChangeTimingFlags.Launch)) break;
    defaultHandleTurnEffect(player, effect, PowerChangeTimingFlags.Launch);
  }
  await onCastLaunch(player, co, performer, cfg, targets);
  simPostswing(
    player,
    touched.filter(({ isHitTarget }) => !isHitTarget),
  );
  // The action may last longer than the launch and its hits. Nobody walks home before it has
  // ended.
  await acting;

  // With another cast to follow, the performer stays where he is and `runUp` can skip the way; the
  // protector goes back in either case.
  const goers = [act.hasNext ? undefined : performer, protector].filter((one) => one !== undefined);
  await Promise.all(goers.map((actor) => actorReturn(player, co, actor)));
}

/** True when a banner has been shown. */
export async function skillUIPass(
  player: CombatPlayer,
  co: Coroutine,
  caster: Actor,
  cfg: VQSkillClientTbl,
  targets: readonly Actor[],
): Promise<boolean> {
  // Without a listener nobody would run the handler, and the await below would not end.
  if (!cfg.skillUIId || !E.ins.hasListener(EventName.VQ_BATTLE_CAST_SKILL)) return false;
  const task = new HandlerFinish();
  // A soul carries its hero's uid negated, so the absolute value makes both one entry: 12 and -12
  // are sent as a single 12.
  const uids = [...new Set([caster, ...targets].map(({ initParams }) => Math.abs(initParams.uid)))];
  // The counter is passed before it is raised, so a count that starts at 0 marks the first banner
  // with 0 and repeats with more.
  E.ins.event(EventName.VQ_BATTLE_CAST_SKILL, [
    cfg.id,
    caster,
    task.handler,
    player.skillCounter++,
    uids,
  ]);
  await co.task(task);
  return true;
}

export async function randomSelectSkill(
  co: Coroutine,
  caster: Actor,
  skill: number,
): Promise<void> {
  if (!E.ins.hasListener(EventName.VQ_BATTLE_RANDOM_SKILL)) return;
  const task = new HandlerFinish();
  // Every artifact skill flickers by, not only those that this caster could have drawn.
  const candidates = VQArtifactSkillTbl.getAllCfg().map(({ skillID }) => skillID);
  const { camp, view } = caster;
  E.ins.event(EventName.VQ_BATTLE_RANDOM_SKILL, [
    camp,
    candidates,
    skill,
    view.sk,
    view.url,
    task.handler,
  ]);
  await co.task(task);
}

/**
 * Plays the action once and resolves when it stops; `onLabel` hears the labels on the way. The
 * animation stays locked for that time.
 */
async function simCastAction(
  co: Coroutine,
  actor: Actor,
  cfg: VQSkillClientTbl,
  onLabel: (label: string) => void,
): Promise<void> {
  const { view } = actor;
  const { sk } = view;
  // The treasures of a fallen hero work without him.
  if (!sk || actor.hp <= 0 || actor.hideFlags !== 0) return;
  view.lockAnim = true;
  sk.marks.__last_skill_id = cfg.id;
  // Registered with the view as its caller, which is how `endCastAction` finds and removes it.
  // With another caller the listener would outlive the cast.
  sk.on(SkeletonEvent.LABEL, view, onLabel);
  await co.task(new SpineAnimStoped(sk, getAnim(sk, view.dir, cfg.action ?? Animations.idle)));
  endCastAction(actor);
  // hp is read again here, because the actor may have fallen during his own action; then he dies
  // instead of going back to idle.
  playAnim(view, actor.hp > 0 ? view.idleAnim : Animations.die, actor.hp > 0);
}

/** Also for a cast that is cut short. */
export function endCastAction({ view }: Actor): void {
  view.lockAnim = false;
  if (view.sk) view.sk.offAllCaller(view).marks.__last_skill_id = 0;
}

/** A soul has no figure: its hero acts for it. */
function getPerformer(player: CombatPlayer, caster: Actor): Actor {
  // The hero is looked up under the soul's uid negated. If he is not found, the soul itself
  // performs.
  const hero =
    caster.flags & ActorFlags.Soul ? findActor(player, -caster.initParams.uid) : undefined;
  return hero ?? caster;
}

function drawsLot(skill: number): boolean {
  const rows = VQSkillEffectTbl.getCfgBySkillID(skill);
  return rows.some(({ skillType }) => skillType === SkillEffectType.LuckyCast);
}

/** A protector leaps before the one who was meant. */
async function stepIn(
  player: CombatPlayer,
  co: Coroutine,
  { targetID, initTargetID }: CastAction,
): Promise<Actor | undefined> {
  // The two ids differ only when somebody else takes the blow. A protector who is missing or has
  // fallen does not leap, and the cast goes on without him.
  if (targetID === initTargetID) return undefined;
  const protector = findActor(player, targetID);
  const meant = findActor(player, initTargetID);
  if (!protector || !meant || protector.hp <= 0) return undefined;
  popUp(player, protector, TextTypes.Good, "守护");
  const { x, y } = meant.view.tilePos;
  // Blue stands at positive y and Red at negative, so "ahead" is towards 0 for both: before a Blue
  // actor at y 1.5 the protector lands at 1.14.
  const ahead = meant.camp === Camps.Blue ? -STRIKING_GAP : STRIKING_GAP;
  standAtEase(await moveTo(player, co, protector, x + SIDE_STEP, y + ahead, RUN_UP_SECONDS));
  return protector;
}

async function runUp(
  player: CombatPlayer,
  co: Coroutine,
  actor: Actor,
  { moveType }: VQSkillClientTbl,
  target: Actor | undefined,
): Promise<void> {
  // Casts on one's own camp are done from where the actor stands, whatever the row says.
  if (moveType === MoveType.Stay || !target || target.camp === actor.camp || actor.hp <= 0) return;
  const { x, y } =
    moveType === MoveType.ToCamp
      ? getMeleeAOEPosition(player, actor.camp)
      : isBoss(actor)
        ? getLungePlace(player, actor)
        : getStrikingPlace(target);
  // After a cast that had a next one the actor may already be in place, and then does not run
  // again.
  if (!isAt(actor, x, y)) standAtEase(await moveTo(player, co, actor, x, y, RUN_UP_SECONDS));
}

/**
 * In cells, from the drawn width: a figure two cells wide gives 1. Without a skeleton it is 0.
 */
const halfWidth = ({ view }: Actor): number => ((view.sk?.width ?? 0) * view.scale) / 2 / cCellSize;

/** A boss only lunges: beside his foe he would hide half of the other side. */
function getLungePlace(player: CombatPlayer, actor: Actor): Vec2 {
  // Measured from his home and not from where he is now, so that several lunges in a row do not
  // add up.
  const { x, y } = getHome(player, actor);
  return { x, y: y + (actor.camp === Camps.Red ? LUNGE : -LUNGE) };
}

function getStrikingPlace(target: Actor): Vec2 {
  const { camp, view } = target;
  // The wider the target, the farther off the striker stops. For a figure one cell wide the gap is
  // 0.36 + 0.5 = 0.86, so a Blue target at y 2 is struck from 1.14.
  const gap = STRIKING_GAP + halfWidth(target);
  return { x: view.tilePos.x + SIDE_STEP, y: view.tilePos.y + (camp === Camps.Blue ? -gap : gap) };
}
