/** A camp that is far weaker, or of a lower title, does less damage. */
import { BP, intDivide } from "../core/determinate";
import type { Combat } from "./Combat";
import { Camps, StatType } from "./types";
import type { Unit } from "./Unit";

/** What each title that a camp lacks costs it, in basis points. */
export const TITLE_SUPPRESSION_BP = 300;
const LEAST_TITLE_FACTOR = 0.7;
const FAIR_POWER_BP = 8000; // with this share of the other's power nothing is lost
const LEAST_POWER_BP = 5000;

const BY_TEAM = [
  StatType._POWER_SUP_ON_TEAM0,
  StatType._POWER_SUP_ON_TEAM1,
  StatType._POWER_SUP_ON_TEAM2,
];

export function getPowerSupOnFactor(opposing: number, own: number): number {
  const share = opposing === 0 ? BP : intDivide(own * BP, opposing);
  return share >= FAIR_POWER_BP ? 1 : Math.max(LEAST_POWER_BP, BP - FAIR_POWER_BP + share) / BP;
}

export function getLevelSupOnFactor(opposing: number, own: number, lvFactor: number): number {
  return Math.max(LEAST_TITLE_FACTOR, 1 - (Math.max(0, opposing - own) * lvFactor) / BP);
}

/** So much of the camp's damage reaches the other camp. Call it when all units stand. */
export function setPowerSupOn(combat: Combat, camp: Camps, factor: number): void {
  for (const unit of combat.units) {
    if (unit.camp !== camp)
      for (const stat of BY_TEAM) unit.stats.set(stat, Math.round(factor * BP));
  }
}

/** In basis points; 0 when none was set. */
export function getPowerSupOn(rootUnit: Unit, target: Unit): number | undefined {
  const stat: StatType | undefined = BY_TEAM[rootUnit.team];
  return target.camp === rootUnit.camp || stat === undefined ? undefined : target.stats.get(stat);
}

export function initPVESupOn(
  combat: Combat,
  bluePower: number,
  level: { powerSupOn: number; needFight: number },
  blueLevel: number,
  lvFactor: number,
  group: { monsterTitle: readonly number[] },
): void {
  const redPower = level.powerSupOn ? level.needFight : bluePower;
  initPVPSupOn(combat, bluePower, redPower, blueLevel, group.monsterTitle[0] ?? 0, lvFactor);
}

export function initPVPSupOn(
  combat: Combat,
  bluePower: number,
  redPower: number,
  blueLevel: number,
  redLevel: number,
  lvFactor: number,
): void {
  const blue =
    getPowerSupOnFactor(redPower, bluePower) * getLevelSupOnFactor(redLevel, blueLevel, lvFactor);
  const red =
    getPowerSupOnFactor(bluePower, redPower) * getLevelSupOnFactor(blueLevel, redLevel, lvFactor);
  setPowerSupOn(combat, Camps.Blue, blue);
  setPowerSupOn(combat, Camps.Red, red);
}
