/** From a cast's launch to its last hit: what flies, what bursts, and when it lands. */
import { type Coroutine } from "../../../../../engine";
import { TurnEffectType } from "../../../../message/enums";
import { VQBulletTbl, type VQSkillClientTbl } from "../../../tbl";
import { HandlerFinish } from "../core/async_tasks";
import { isDirNeedFlipX } from "../core/Dir";
import type { Vec2 } from "../core/rect";
import { Delay } from "../core/time_scaled_async_tasks";
import {
  type Anchor,
  type AnchoredVFX,
  createVFXAtEachTargetPos,
  createVFXAtTargetCampMainPos,
} from "./anchors";
import { fireBullet } from "./bullets";
import { ClawGrip, launchClaw } from "./claw";
import { onCastHit, type TargetWithEffects } from "./hit";
import { type Actor, type CombatPlayer, VFXFlags } from "./records";
import { CommonVFX, getBurstVFX, hasNumber } from "./showEffect";
import { getHitPoint } from "./views";

const CLAW_ACTION = "attack_claw";
const CLAW_SECONDS = [0.18, 0.2, 0.2] as const;
/** All the hits of a cast together take about this long, and no two are further apart than the gap. */
const VOLLEY_SECONDS = 1.1;
const HIT_GAP = 0.24;
/** From the middle of a body to its hand. */
const REACH = 60;

/** `targets` are the hit targets. Completes with the last hit. */
export async function onCastLaunch(
  player: CombatPlayer,
  co: Coroutine,
  caster: Actor,
  cfg: VQSkillClientTbl,
  targets: readonly TargetWithEffects[],
): Promise<void> {
  const actors = targets.map(({ actor }) => actor);
  if (actors.length === 0) return;
  const bullet = VQBulletTbl.getCfg(cfg.bulletID);
  const hand = getHand(caster);
  if (bullet) {
    await Promise.all(
      actors.map(({ view }) => fireBullet(player, co, bullet, hand, getHitPoint(view))),
    );
  } else if (cfg.action === CLAW_ACTION) {
    const { x, y } = getHitPoint(actors[0].view);
    const uids = actors.map(({ initParams }) => initParams.uid);
    launchClaw(player.claw, hand.x, hand.y, x, y, ...CLAW_SECONDS, cfg, uids);
    await co.task(new ClawGrip(player.claw));
  }

  if (cfg.campVFX) {
    const vfx = {
      relativeURL: cfg.campVFX,
      scale: cfg.campVFXScale || 1,
      vfxFlags: VFXFlags.SimWait,
    };
    await untilLabel(co, "hit", vfx, (labelled) =>
      createVFXAtTargetCampMainPos(player, actors, caster.view.defaultDir, labelled),
    );
  }
  const relativeURL = cfg.hitVFX ?? bullet?.hitVFX ?? getPlainHitVFX(targets);
  const hitVFX = { relativeURL, scale: cfg.hitVFXScale || 1 };
  const playOnTargets = (vfx: AnchoredVFX) => createVFXAtEachTargetPos(player, caster, actors, vfx);
  const hits = Math.max(1, cfg.multiHit.length);
  for (let hit = 0; hit < hits; hit++) {
    if (hit > 0) await co.task(new Delay(player.clock, Math.min(HIT_GAP, VOLLEY_SECONDS / hits)));
    if (hit > 0 || cfg.campVFX) playOnTargets(hitVFX);
    else await untilLabel(co, "hit", hitVFX, playOnTargets);
    onCastHit(player, cfg, targets);
  }
}

/** Plays an effect, and waits for its label; for its end if it has none. */
export function untilLabel(
  co: Coroutine,
  label: string,
  vfx: AnchoredVFX,
  play: (vfx: AnchoredVFX) => Anchor,
): Promise<void> {
  const task = new HandlerFinish();
  const finish = () => task.defaultOnFinished();
  const { promise } = play({ ...vfx, labelCallback: (name) => name === label && finish() });
  if (promise) void promise.then(finish);
  else finish();
  return co.task(task);
}

/** For a skill that names no effect on its targets. */
function getPlainHitVFX(targets: readonly TargetWithEffects[]): string | undefined {
  for (const effect of targets.flatMap(({ effects }) => effects).filter(hasNumber)) {
    if (effect.type === TurnEffectType.Damage) return getBurstVFX(effect.damageType);
    if (effect.type === TurnEffectType.Heal) return CommonVFX.heal;
  }
  return undefined;
}

function getHand({ view }: Actor): Vec2 {
  const { x, y } = getHitPoint(view);
  return { x: x + (isDirNeedFlipX(view.dir) ? -REACH : REACH) * view.scale, y };
}
