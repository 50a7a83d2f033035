import { SECONDS_PER_DAY } from "../../client/src/utils/calendar";
import { Chance, lerp } from "../../engine/core";
import type { GameServer } from "../GameServer";
import type { Player } from "../Player";
import { FIRST_RESIDENT_ID, RESIDENT_COUNT } from "../Population";
import { transientState } from "../state";

interface Draw {
  period: number;
  /** By resident. */
  lots: number[];
}

/** By what was drawn for: the last draw. */
const drawsOf = transientState((_: GameServer) => new Map<number, Draw>());
/**
 * How keen a resident is on one contest, from 0 to 1: evenly spread, and the same whenever it is asked.
 * `period` is its week, day or run: each has other leaders.
 */
export function zealOf({ server, id }: Player, contest: number, period: number): number {
  const draws = drawsOf(server);
  let draw = draws.get(contest);
  if (draw?.period !== period) {
    const { seed } = server.settings;
    const ofContest = new Chance().seed(seed + contest).int(0, 2 ** 31);
    const chance = new Chance().seed(ofContest + period);
    const lots = Array.from(
      { length: RESIDENT_COUNT },
      (_, at) => (at + chance.random()) / RESIDENT_COUNT,
    );
    draw = { period, lots: chance.shuffle(lots) };
    draws.set(contest, draw);
  }
  return draw.lots[id - FIRST_RESIDENT_ID];
}

/** Nobody is at his best each time. */
const FORM = { worst: 0.75, best: 1.25 };

/** What he does then in a contest of strength, against what he usually does. */
export const formOf = (resident: Player, contest: number, period: number): number =>
  lerp(FORM.worst, FORM.best, zealOf(resident, contest, period));

const MOOD_SECONDS = 80 * SECONDS_PER_DAY;

/**
 * From 0 to 1: how much he cares by now for what never begins anew. It comes and goes over the months, with
 * each at his own time, so that nobody stays the keenest.
 */
export function moodOf(resident: Player, contest: number): number {
  const { now, openedAt } = resident.server;
  const turn = (now - openedAt) / MOOD_SECONDS + zealOf(resident, contest, 0);
  return (1 + Math.sin(2 * Math.PI * turn)) / 2;
}

/** Between 0, for as even as a clock, and 1, for who stops at times. */
const UNEVENNESS = 0.8;
/** The golden section: whole numbers times it lie evenly spread between the next ones. */
export const GOLDEN = 0.618034;
/** Evenly spread from 0 to 1, the same in every world, and neighbours lie far apart. */
export const bentOf = ({ id }: Player): number => ((id - FIRST_RESIDENT_ID) * GOLDEN) % 1;

/**
 * How far a resident has come after a share of the time, which may go on beyond 1: nobody goes on evenly, and
 * so neighbours overtake each other.
 */
export function strideOf(resident: Player, share: number, phase = bentOf(resident)): number {
  const swing = (at: number) => Math.sin(2 * Math.PI * at) / (2 * Math.PI);
  return share + UNEVENNESS * (swing(share + phase) - swing(phase));
}
