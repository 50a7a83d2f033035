/** A fight on the road, and what the dog sets out with. */
import type { TravelData } from "../../../../message/game/TravelMsg";
import { type TravelPortTbl, type TravelPropTbl, TurnBasePlayerTbl } from "../../../tbl";
import { WHOLE, type Talent, type TravelValues } from "./index";

/** The road takes a share of what he brings; what he has just learnt it leaves him. */
export function startValues(
  row: TravelPropTbl,
  port: Pick<TravelPortTbl, "prop_reduce">,
  points: readonly number[],
): TravelValues {
  const valueOf = (talent: Talent, at: number) =>
    Math.round((row[talent] * (WHOLE - port.prop_reduce)) / WHOLE) +
    (row.add.find(([key]) => key === talent)?.[1] ?? 0) * (points[at] ?? 0);
  return { HPC: valueOf("HPC", 0), ATT: valueOf("ATT", 1), HPD: valueOf("HPD", 2) };
}

/** One blow of a fight, and what it leaves the other. */
export interface Blow {
  isDog: boolean;
  hit: number;
  left: number;
}

export interface Duel {
  blows: Blow[];
  isWin: boolean;
  /** The dog's health at the end; 0 where he has lost. */
  left: number;
}

/** The faster one begins, the dog where both are equal. Who still stands after the last blow walks on. */
export function duel(
  dog: Pick<TravelData, "curHPC" | "maxATT" | "maxSpeed">,
  foe: TravelValues,
): Duel {
  const blows: Blow[] = [];
  const most = Number(TurnBasePlayerTbl.getCfg("round_max")?.value ?? 0);
  const health = { dog: dog.curHPC, foe: foe.HPC };
  let isDog = dog.maxSpeed >= foe.HPD;
  while (health.dog > 0 && health.foe > 0 && blows.length < most) {
    const hit = isDog ? dog.maxATT : foe.ATT;
    const hurt = isDog ? "foe" : "dog";
    health[hurt] = Math.max(health[hurt] - hit, 0);
    blows.push({ isDog, hit, left: health[hurt] });
    isDog = !isDog;
  }
  return { blows, isWin: health.foe <= 0, left: health.dog };
}

/** A condition is [attribute, least value]; none is always met. */
export function meetsCondition(
  dog: Pick<TravelData, "maxHPC" | "maxATT" | "maxSpeed">,
  cell: unknown,
): boolean {
  if (!Array.isArray(cell)) return true;
  const [key, least] = cell as [Talent, number];
  return { HPC: dog.maxHPC, ATT: dog.maxATT, HPD: dog.maxSpeed }[key] >= least;
}
