/**
 * How far a resident has come: a function of the clock, of which nothing is stored. All that others see of
 * him follows from it.
 */
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import type { Player } from "../Player";
import { FIRST_RESIDENT_ID, RESIDENT_COUNT } from "../Population";
import { zealOf } from "./zeal";

const LEVELS = { lowest: 3, highest: 90 };
/** Above 1, the levels crowd at the low end, where real players spend their first weeks. */
const CROWDING = 1.5;
/** What a player makes who looks in twice a day. */
const EXPLORATIONS_A_DAY = 90;
/** So much of it does a resident, the same in all his life. */
const PACE = { least: 0.15, most: 0.8 };

/** What the levels before the twelfth take. */
const FIRST_STEPS = [2, 3, 4, 5, 6, 8, 9, 11, 12, 14, 16];
/** The explorations to the next level. */
export const stepFrom = (level: number): number =>
  FIRST_STEPS[level - 1] ?? Math.round(16 + 0.08 * (level ** 2 - 144));
/** The road goes on after the last level: whoever stands there still grows. */
const ROAD_LENGTH = 200;
const road = Array.from({ length: ROAD_LENGTH }, () => 0);
for (let level = 2; level < ROAD_LENGTH; level++)
  road[level] = road[level - 1] + stepFrom(level - 1);

/** What lies behind whoever has just come to the level. */
export const explorationsTo = (level: number): number => road[level];

/** What he has from birth is drawn like a contest that never begins anew. */
const [PACE_LOT, START_LOT] = [-1, -2];
const lotOf = (resident: Player, lot: number): number => zealOf(resident, lot, 0);

/** By now, with what is done of the next one. */
export function explorationsOf(resident: Player): number {
  const { openedAt, now } = resident.server;
  return startOf(resident) + ((now - openedAt) / SECONDS_PER_DAY) * paceOf(resident);
}

/** His place on the road, which is his level as long as there is one. */
export function standingOf(resident: Player): number {
  const explorations = explorationsOf(resident);
  return road.findLastIndex((needed) => needed <= explorations);
}

/** When he comes to the next place. */
export function nextStandingAt(resident: Player): number {
  const left = explorationsTo(standingOf(resident) + 1) - explorationsOf(resident);
  return resident.server.now + Math.ceil((left / paceOf(resident)) * SECONDS_PER_DAY);
}

/** A day. */
function paceOf(resident: Player): number {
  const { least, most } = PACE;
  return EXPLORATIONS_A_DAY * (least + (most - least) * lotOf(resident, PACE_LOT));
}

function startOf(resident: Player): number {
  const share = ((resident.id - FIRST_RESIDENT_ID) / (RESIDENT_COUNT - 1)) ** CROWDING;
  const level = Math.round(LEVELS.lowest + share * (LEVELS.highest - LEVELS.lowest));
  return explorationsTo(level) + stepFrom(level) * lotOf(resident, START_LOT);
}
