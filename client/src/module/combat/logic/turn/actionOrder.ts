/** Who acts when in a round. */
import { fractionCompare, intDivide } from "../../core/determinate";
import { roll, sortBy } from "../../core/order";
import { getTargetCamp } from "../../core/utils";
import { collectActionQueueUnits, collectAliveUnitsOfCamp } from "../collectors";
import type { Combat } from "../Combat";
import { Camps, StatType } from "../types";
import type { Unit } from "../Unit";

const EVEN_CHANCE = 5000;

/** The camps take turns, each with its quickest unit first. */
export function buildActionOrder(combat: Combat, firstHand: Camps): void {
  const { lastSortedUnits, unitActionQueue } = combat;
  lastSortedUnits.length = unitActionQueue.length = 0;
  zigMerge(
    lastSortedUnits,
    quickestFirst(combat, firstHand),
    quickestFirst(combat, getTargetCamp(firstHand)),
  );
  unitActionQueue.push(...lastSortedUnits);
  combat.firstHandCamp = firstHand;
  combat.unitsChanged = false;
}

export function zigMerge<T>(result: T[], first: readonly T[], second: readonly T[]): T[] {
  for (let i = 0; i < first.length || i < second.length; i++) {
    if (i < first.length) result.push(first[i]);
    if (i < second.length) result.push(second[i]);
  }
  return result;
}

/** Of round 1: the quicker hero's camp. A tie, or a camp without a hero, gives Blue. */
export function defaultFirstHandCamp(combat: Combat): Camps {
  const blue = combat.souls[Camps.Blue].at(0);
  const red = combat.souls[Camps.Red].at(0);
  return blue && red && speedOf(red) > speedOf(blue) ? Camps.Red : Camps.Blue;
}

/** Of later rounds: one draw, weighted by the squares of the camps' mean speeds. */
export function drawFirstHandCamp(combat: Combat): Camps {
  const blue = weightOf(living(combat, Camps.Blue));
  const red = weightOf(living(combat, Camps.Red));
  return combat.random.nextInt() % (blue + red || 1) < blue ? Camps.Blue : Camps.Red;
}

/** The camp of the higher mean speed; only a tie costs a draw. */
export function calcFirstHandCampBySpeed(combat: Combat): Camps {
  const blue = living(combat, Camps.Blue);
  const red = living(combat, Camps.Red);
  const lead = fractionCompare(calcTotalSpeed(red), red.length, calcTotalSpeed(blue), blue.length);
  return lead > 0 || (lead === 0 && roll(combat.random, EVEN_CHANCE)) ? Camps.Red : Camps.Blue;
}

export function calcTotalSpeed(units: readonly Unit[]): number {
  return units.reduce((sum, unit) => sum + speedOf(unit), 0);
}

function quickestFirst(combat: Combat, camp: Camps): Unit[] {
  return sortBy(collectActionQueueUnits(combat, camp), (unit) => 0 - speedOf(unit));
}

function living(combat: Combat, camp: Camps): Unit[] {
  return collectAliveUnitsOfCamp(combat.arenaTurn.array(), combat, camp);
}

function weightOf(units: readonly Unit[]): number {
  const mean = intDivide(calcTotalSpeed(units), units.length);
  return mean * mean;
}

function speedOf(unit: Unit): number {
  return unit.stats.get(StatType.SPEED);
}
