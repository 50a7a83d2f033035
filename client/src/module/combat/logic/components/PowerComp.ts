import { clamp } from "../../../../../../engine/core";
import { BP, intDivide } from "../../core/determinate";
import { StatType } from "../types";
import type { StatsComp } from "./StatsComp";

/** The resources of a unit that change during a fight. */
export class PowerComp {
  hp = 0;
  hpMax = 0;
  shield = 0;
  energy = 0;
  energyMax = 0;
  rage = 0;
  rageMax = 0;

  /** In basis points. */
  get hpPercent(): number {
    return intDivide(this.hp * BP, this.hpMax);
  }

  /** Answers by how much the rage really changed. */
  modRage(delta: number): number {
    const before = this.rage;
    this.rage = clamp(before + delta, 0, this.rageMax);
    return this.rage - before;
  }

  /** Answers by how much the energy really changed. */
  modEnergy(delta: number): number {
    const before = this.energy;
    this.energy = clamp(before + delta, 0, this.energyMax);
    return this.energy - before;
  }
}

export function createPowerFromStats(stats: StatsComp): PowerComp {
  const power = new PowerComp();
  power.hp = power.hpMax = stats.get(StatType.HP);
  power.shield = stats.get(StatType.SHIELD);
  power.energyMax = stats.get(StatType._ENERGY_MAX);
  power.energy = stats.get(StatType._ENERGY_INIT);
  power.rageMax = stats.get(StatType.RAGEMAX);
  power.rage = stats.get(StatType.RAGE);
  return power;
}
