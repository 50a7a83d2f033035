/** Late in a fight hits grow and heals fade, so that no wall of shields lasts for ever. */
import { BP } from "../core/determinate";
import type { Combat } from "./Combat";

export const LAST_ROUND_OF_DAY = 7;
const DAMAGE_BP_A_ROUND = 2000;
const HEAL_BP_A_ROUND = 1000; // nothing is left from round 17 on

export function getNightDamageFactor(combat: Combat): number {
  return BP + DAMAGE_BP_A_ROUND * roundsOfNight(combat);
}

export function getNightHealFactor(combat: Combat): number {
  return Math.max(0, BP - HEAL_BP_A_ROUND * roundsOfNight(combat));
}

function roundsOfNight({ round }: Combat): number {
  return Math.max(0, round - LAST_ROUND_OF_DAY);
}
