/** What the travel screens and the server both judge by. */
import { EnumTravelEventStatusDetail, TravelEventKind } from "../../../message/enums";
import type { OneTravelEvent, TravelData } from "../../../message/game/TravelMsg";
import {
  type AttrPair,
  TravelEventTbl,
  type TravelPortTbl,
  type TravelPropTbl,
  TurnBaseMonTbl,
  TurnBasePlayerTbl,
} from "../../tbl";

export const TravelConfig = {
  /** Width and height of a cell of the board. */
  mapCellSize: 100,
  powerBarCellCount: 10,
  maxPower: 100,
  /** Points that it takes to walk around an event. */
  cancelCost: 1,
  /** Events that wait for the player at once. */
  maxHeld: 6,
} as const;

export const WHOLE = 10_000;

/** What the dog can train before he leaves, in the order of a request. */
export const TALENTS = ["HPC", "ATT", "HPD"] as const;
export type Talent = (typeof TALENTS)[number];
export type TravelValues = Record<Talent, number>;

const { ING_0, ING_1, END } = EnumTravelEventStatusDetail;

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

/** A monster's attributes at the strength of its event. */
export function propsAt(props: readonly AttrPair[], val: number): AttrPair[] {
  return props
    .filter(([key]) => TALENTS.some((talent) => talent === key))
    .map(([key, value]) => [key, Math.round((value * val) / WHOLE)]);
}

export function foeOf({ eCfgId, val }: Pick<OneTravelEvent, "eCfgId" | "val">): TravelValues {
  const row = TurnBaseMonTbl.getCfg(TravelEventTbl.getCfg(eCfgId)?.monster ?? 0);
  const props = Object.fromEntries(propsAt(row?.prop ?? [], val));
  return { HPC: props.HPC ?? 0, ATT: props.ATT ?? 0, HPD: props.HPD ?? 0 };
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

/** Whether it waits for the player. An empty square does not. */
export const isHeld = ({ eCfgId, status }: Pick<OneTravelEvent, "eCfgId" | "status">): boolean =>
  status < END && (TravelEventTbl.getCfg(eCfgId)?.type ?? 0) !== TravelEventKind.None;

/** One can walk around what has not happened yet, unless it bars the road. */
export function canCancel({ eCfgId, status }: Pick<OneTravelEvent, "eCfgId" | "status">): boolean {
  const row = TravelEventTbl.getCfg(eCfgId);
  if (!row || row.must_do || row.type === TravelEventKind.None) return false;
  return status < (row.type === TravelEventKind.Battle ? ING_0 : ING_1);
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

/** His trip began, and he can go no further. */
export const isSpent = ({ curHPC, initHPC }: Pick<TravelData, "curHPC" | "initHPC">): boolean =>
  curHPC <= 0 && initHPC > 0;

/** What the next rest costs, or none when he has had them all. */
export const restPrice = <T>(prices: readonly T[], taken: number): T | undefined =>
  prices.at(taken);
