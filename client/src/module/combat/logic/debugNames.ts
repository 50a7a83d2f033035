/** Texts of the debug log. */
import type { Combat } from "./Combat";
import { BuffProcessTiming, Camps, DamageEffectFlags, StateType, StatType } from "./types";
import type { Unit } from "./Unit";

/**
 * Flags combine, so this is a list to walk, and its order is the order in the log line. The texts
 * bring their own "&" because they are stuck straight onto a sentence, as in "受到10000点伤害& 目标死亡".
 */
const FLAG_NAMES: [DamageEffectFlags, string][] = [
  [DamageEffectFlags.Dodge, "& 闪避"],
  [DamageEffectFlags.Critical, "& 暴击"],
  [DamageEffectFlags.Block, "& 格挡"],
  [DamageEffectFlags.Restrain, "& 克制"],
  [DamageEffectFlags.Combo, "& 连击"],
  [DamageEffectFlags.HitBack, "& 反击"],
  [DamageEffectFlags.LifeSteal, "& 吸血"],
  [DamageEffectFlags.Dizzy, "& 击晕"],
  [DamageEffectFlags.Kill, "& 目标死亡"],
];

const TIMING_NAMES: Partial<Record<BuffProcessTiming, string>> = {
  [BuffProcessTiming.OnAdd]: "Buff添加时",
  [BuffProcessTiming.OnDel]: "Buff移除时",
  [BuffProcessTiming.OnPeriod]: "Buff周期触发",
  [BuffProcessTiming.OnTrigger]: "触发器触发",
};

const STATE_NAMES: Partial<Record<StateType, string>> = {
  [StateType.AttackMeFirst]: "优先攻击我",
  [StateType.Dizzy]: "眩晕",
  [StateType.Invincible]: "无敌",
  [StateType.Hard]: "霸体",
  [StateType.Silence]: "沉默",
  [StateType._hack_you_cant_kill_me_]: "干不死我",
  [StateType.Frozen]: "定身",
};

export function getUnitDebugName(unit: Unit): string {
  // `pos` counts from 0 and is shown from 1: a blue unit with pos 0 and id 1 becomes [蓝1位#1].
  return `[${unit.camp === Camps.Blue ? "蓝" : "红"}${unit.pos + 1}位#${unit.id}]`;
}

export function getDamageEffectFlagsDebugName(flags: DamageEffectFlags): string {
  return FLAG_NAMES.map(([flag, name]) => (flags & flag ? name : "")).join("");
}

export function getBuffProcessTimingDebugName(timing: BuffProcessTiming): string {
  return TIMING_NAMES[timing] ?? "";
}

export function getStateTypeDebugName(state: StateType): string {
  // A state without an entry in the table gives an empty text, not "undefined".
  return STATE_NAMES[state] ?? "";
}

export function debugLogUnitStats(combat: Combat, unit: Unit): void {
  combat.debugLog?.(`${getUnitDebugName(unit)}的属性`);
  // StatType must stay a numeric enum that runs from 0 without gaps up to End, since
  // `StatType[stat]` reads the name back from the number. Stats at 0 are left out to keep the log
  // short.
  for (let stat = 0; stat < StatType.End; stat++) {
    const value = unit.stats.get(stat);
    if (value !== 0)
      combat.debugLog?.(`${combat.configSource.getStatDebugName(StatType[stat])} = ${value}`);
  }
}
