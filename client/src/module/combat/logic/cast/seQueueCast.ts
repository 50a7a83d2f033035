/** The skill effects that cast other skills, free and at the same levels. */
import { makeCastQueueItem, queueCast } from "../Combat";
import type { Cast, SkillEffectInstance } from "../components/Cast";
import { createSkillInstance } from "../components/SkillInstance";
import { CastSkillFlags } from "../types";

/** One of several, at the end of this turn, whatever has become of the caster by then. */
export function seLuckyCast(cast: Cast, { cfg }: SkillEffectInstance): void {
  const ids = cfg.raw.param4;
  if (cast.isDerived || ids.length === 0) return;
  queue(cast, ids[cast.combat.random.nextInt() % ids.length], true, 0);
}

export function seLaterCast(cast: Cast, { cfg }: SkillEffectInstance): void {
  if (cast.isDerived) return;
  for (const id of cfg.raw.param4) queue(cast, id, false, cfg.raw.param2);
}

function queue(
  { combat, caster, statsUnit, rootUnit, skill: { level, lv2 } }: Cast,
  id: number,
  dontCheckIsCanCast: boolean,
  delayRounds: number,
): void {
  const skill = createSkillInstance(combat, { id, lv: level, lv2 });
  if (!skill) return;
  queueCast(
    combat,
    makeCastQueueItem(
      caster,
      statsUnit,
      rootUnit,
      skill,
      level,
      dontCheckIsCanCast,
      delayRounds,
      CastSkillFlags.Free,
    ),
  );
}
