import { weekStart } from "../../client/src/utils/calendar";
import { lerp } from "../../engine/core";
import type { Player } from "../Player";
import { resetTime } from "../resetTime";
import { zealOf } from "./zeal";

/** So many are strong enough to lead. */
const LEADERS = 10;
/** Steep: whoever is well below them hardly rises. */
const DECLINE = 4;
/** Nobody is at his best every week, nor in every contest. */
const FORM = { worst: 0.6, best: 1.5 };

/**
 * What a day of a season brings a resident where the strongest gain `most` points: they rise as a player
 * does who wins, else whoever beats half of them would stand above all.
 */
export function riseOf(resident: Player, most: number, contest: number): number {
  const { server, seen } = resident;
  const powers = server.residents.map((one) => one.seen.combatPower).sort((a, b) => b - a);
  const strength = Math.min(seen.combatPower / powers[LEADERS - 1], 1);
  const zeal = zealOf(resident, contest, weekStart(server.now, resetTime()));
  const form = lerp(FORM.worst, FORM.best, zeal);
  return Math.round(most * form * strength ** DECLINE);
}
