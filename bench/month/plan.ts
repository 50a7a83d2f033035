/** Where a free player stands on an evening, by docs/world.md 3.1. */
import { stepFrom } from "../../server/residents/life";

const EXPLORATIONS_A_DAY = 90;
/** The levels at which the team has grown by one. */
const TEAM = [1, 3, 6, 9, 15, 24];
const POWER_OF_UNIT = 102;
/** So much stronger than the plan's pets are those of quality 700, which all of his have after a month. */
const BEST_PETS = 0.4;
const DAYS_TO_BEST = 30;

/** With the share of the next level that is done. */
export function plannedLevel(day: number): number {
  let left = EXPLORATIONS_A_DAY * day;
  let level = 1;
  for (; left >= stepFrom(level); level++) left -= stepFrom(level);
  return level + left / stepFrom(level);
}

export function plannedPower(day: number): number {
  const level = plannedLevel(day);
  const pets = TEAM.filter((from) => from <= level).length - 1;
  const ofPet = 1 + BEST_PETS * Math.min(1, day / DAYS_TO_BEST);
  return (1 + pets * ofPet) * POWER_OF_UNIT * (40 + 10 * level + 0.8 * level ** 2);
}
