/** The skill effects that give and strip buffs. */
import { BP } from "../../core/determinate";
import { roll } from "../../core/order";
import { addBuff, removeUnitBuffs } from "../buff/lifecycle";
import { isControlBuff } from "../buff/lookups";
import type { Cast, SkillEffectInstance } from "../components/Cast";
import { single } from "../config";
import { cBuffStackMax, StatType } from "../types";
import type { Unit } from "../Unit";
import { getSkillEffectBasePoint } from "./basePoint";

export function seAddBuff(cast: Cast, eff: SkillEffectInstance, target: Unit): void {
  const { combat, caster } = cast;
  const { basePoint, param2, param4 } = eff.cfg.raw;
  for (const buffID of param4) {
    // A row without base points always starts from a full chance, while a row with them uses the
    // computed value.
    let chance = basePoint.length > 0 ? getSkillEffectBasePoint(cast, eff) : BP;
    // Control buffs on a foe are a contest of stats: 5000 with 2000 control against 3000
    // resistance leaves 4000. Allies and other buffs skip it.
    if (target.camp !== caster.camp && isControlBuff(combat, buffID)) {
      chance +=
        cast.statsUnit.stats.get(StatType._CONTROL) - target.stats.get(StatType._CONTROL_RED);
    }
    // Each buff rolls on its own, so one failure does not stop the ones after it.
    if (!roll(combat.random, chance)) continue;
    const buff = addBuff(combat, target, buffID, {
      caster,
      level: cast.skill.level,
      layers: param2 || 1,
      cast,
    });
    // addBuff may give nothing back, and then there is no result to record.
    if (buff) cast.buffResults.push(buff);
  }
}

export function seDelBuff(
  cast: Cast,
  eff: SkillEffectInstance,
  target: Unit,
  positive: boolean,
): void {
  const { combat } = cast;
  const { param1, param2, param4 } = eff.cfg.raw;
  // A param2 of 0 means no limit below the stack maximum, so whole stacks go.
  const layer = param2 || cBuffStackMax;
  combat.debugLog?.(`${describe(positive, layer)} 开始:`);
  const count = removeUnitBuffs(combat, target, positive, single(param1), layer, param4, cast);
  combat.debugLog?.(`${describe(positive, layer)}, 结束(删了${count}个BUFF)`);
}

function describe(positive: boolean, layer: number): string {
  return `技能效果: 删除BUFF${positive ? "正面" : "负面"}, 层数=${layer}`;
}
