/**
 * How far a resident has come: a function of the clock, of which nothing is stored. All that others see of
 * him follows from it.
 */
import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import { lerp } from "../../engine/core";
import type { Player } from "../Player";
import { FIRST_RESIDENT_ID, RESIDENT_COUNT } from "../Population";
import { strideOf, zealOf } from "./zeal";

const LEVELS = { lowest: 3, highest: 90 };
/** Above 1, the levels crowd at the low end, where real players spend their first weeks. */
const CROWDING = 1.5;
/** From this rank on they begin side by side, so that each of the few strongest leads in his time. */
const STRONGEST = { from: 0.96, level: 88 };
/** What a player makes who looks in twice a day. */
const EXPLORATIONS_A_DAY = 90;
/**
 * So much of it does a resident on average, the same in all his life. Some are as quick as such a player: else
 * he would have outgrown them all in his third month.
 */
const PACE = { least: 0.15, usual: 0.45, most: 1.2 };
/** So much nearer to the usual pace is the strongest: who leads by far and hurries is never overtaken. */
const EVENING_OUT = 0.8;
/** In so many days each has his busy and his idle weeks. */
const CYCLE_DAYS = 120;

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

/** With what is done of the next one. */
export function explorationsOf(
  resident: Player,
  time = resident.server.now,
  phase?: number,
): number {
  const cycles = (time - resident.server.openedAt) / SECONDS_PER_DAY / CYCLE_DAYS;
  return startOf(resident) + paceOf(resident) * CYCLE_DAYS * strideOf(resident, cycles, phase);
}

/** As many, but for what he does by the way: it has busy weeks of its own. */
export const effortsOf = (resident: Player, contest: number): number =>
  explorationsOf(resident, resident.server.now, zealOf(resident, contest, 0));

/** His place on the road, which is his level as long as there is one. */
export function standingOf(resident: Player, time = resident.server.now): number {
  const explorations = explorationsOf(resident, time);
  return road.findLastIndex((needed) => needed <= explorations);
}

/** From 0 for the weakest to 1: the order in which they began. */
const rankOf = ({ id }: Player): number => (id - FIRST_RESIDENT_ID) / (RESIDENT_COUNT - 1);

/** A day. */
function paceOf(resident: Player): number {
  const { least, usual, most } = PACE;
  const own = lerp(least, most, lotOf(resident, PACE_LOT));
  return EXPLORATIONS_A_DAY * lerp(own, usual, EVENING_OUT * rankOf(resident) ** 3);
}

function startOf(resident: Player): number {
  const { lowest, highest } = LEVELS;
  const rank = rankOf(resident);
  const level =
    rank < STRONGEST.from ? Math.round(lerp(lowest, highest, rank ** CROWDING)) : STRONGEST.level;
  return explorationsTo(level) + stepFrom(level) * lotOf(resident, START_LOT);
}
