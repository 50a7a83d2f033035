/** What a new round does to buffs. */
import type { Combat } from "../Combat";
import type { Buff } from "../components/Buff";
import { getUnitDebugName } from "../debugNames";
import { BuffEffectType, BuffProcessTiming, StateType } from "../types";
import type { Unit } from "../Unit";
import { hasState } from "../unitState";
import { processBuffEffect, processBuffEffects, recordBuff } from "./lifecycle";
import { delBuff, snapshotBuffs } from "./removal";

export function updateBuffs(combat: Combat, unit: Unit): void {
  if (unit.buff.buffs.length === 0) return;
  if (hasState(unit, StateType.Phased) && updatePhasedBuffs(combat, unit)) return;
  for (const buff of snapshotBuffs(combat, unit)) {
    if (buff.triggerCD > 0) buff.triggerCD--;
    updatePeriodBuffEffects(combat, unit, buff);
    if (buff.removed || !growsOld(buff)) continue;
    processBuffEffects(BuffProcessTiming.OnDel, combat, buff, true);
    expire(combat, unit, buff);
  }
}

export function updatePeriodBuffEffects(combat: Combat, _unit: Unit, buff: Buff): void {
  for (const effect of buff.effects) {
    const period = effect.cfg.get("period");
    if (buff.removed || period <= 0 || ++effect.time < period) continue;
    effect.time = 0;
    processBuffEffect(BuffProcessTiming.OnPeriod, combat, buff, effect, true);
  }
}

/** For the banished time stands still, but for the banishment. Answers whether there is one. */
export function updatePhasedBuffs(combat: Combat, unit: Unit): boolean {
  const buff = unit.buff.buffs.find((borne) => borne.hasEffect(BuffEffectType.Sheep));
  if (!buff) return false;
  // The show counts by rounds: it must hear that these end a round later.
  for (const other of unit.buff.buffs)
    if (other !== buff && other.cfg.get("buffTime") > 0) recordBuff(combat, other);
  if (++buff.life >= buff.cfg.get("buffTime")) expire(combat, unit, buff);
  return true;
}

/** Adds a round to the buff's life, and answers whether its time is up. */
function growsOld(buff: Buff): boolean {
  const buffTime = buff.cfg.get("buffTime");
  return buffTime > 0 && ++buff.life >= buffTime;
}

function expire(combat: Combat, unit: Unit, buff: Buff): void {
  delBuff(combat, unit, buff);
  const { name, id } = buff.cfg.raw;
  combat.debugLog?.(`单位${getUnitDebugName(unit)}移除BUFF${name}(${id}), 因为BUFF生命期结束.`);
}
