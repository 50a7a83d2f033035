/** What the travel screens and the server both judge by. */
import { EnumTravelEventStatusDetail, TravelEventKind } from "../../../../message/enums";
import type { OneTravelEvent, TravelData } from "../../../../message/game/TravelMsg";
import { type AttrPair, TravelEventTbl, TurnBaseMonTbl, TurnBasePlayerTbl } from "../../../tbl";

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

export const NO_POWER = "今天的脚力不够了";

/** What the dog can train before he leaves, in the order of a request. */
export const TALENTS = ["HPC", "ATT", "HPD"] as const;
export type Talent = (typeof TALENTS)[number];
export type TravelValues = Record<Talent, number>;

const { ING_0, ING_1, END } = EnumTravelEventStatusDetail;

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

/** Whether it waits for the player. An empty square does not. */
export const isHeld = ({ eCfgId, status }: Pick<OneTravelEvent, "eCfgId" | "status">): boolean =>
  status < END && (TravelEventTbl.getCfg(eCfgId)?.type ?? 0) !== TravelEventKind.None;

/** One can walk around what has not happened yet, unless it bars the road. */
export function canCancel({ eCfgId, status }: Pick<OneTravelEvent, "eCfgId" | "status">): boolean {
  const row = TravelEventTbl.getCfg(eCfgId);
  if (!row || row.must_do || row.type === TravelEventKind.None) return false;
  return status < (row.type === TravelEventKind.Battle ? ING_0 : ING_1);
}

/** His trip began, and he can go no further. */
export const isSpent = ({ curHPC, initHPC }: Pick<TravelData, "curHPC" | "initHPC">): boolean =>
  curHPC <= 0 && initHPC > 0;

/** What the next rest costs, or none when he has had them all. */
export const restPrice = <T>(prices: readonly T[], taken: number): T | undefined =>
  prices.at(taken);

/** What a rest or a meal brings, and how much of it he can take now. */
export interface RestGain {
  whole: number;
  fits: number;
}

export function powerOfRest({ dayPower }: Pick<TravelData, "dayPower">): RestGain {
  const whole = Number(TurnBasePlayerTbl.getCfg("buy_act")?.value ?? 0);
  return { whole, fits: Math.min(whole, TravelConfig.maxPower - dayPower) };
}

export function healthOfMeal({ curHPC, maxHPC }: Pick<TravelData, "curHPC" | "maxHPC">): RestGain {
  const share = Number(TurnBasePlayerTbl.getCfg("buy_hp")?.value ?? 0) / WHOLE;
  const whole = Math.ceil(maxHPC * share);
  return { whole, fits: Math.min(whole, maxHPC - curHPC) };
}

/** Something has to be done before all else. */
export const MUST_DO = "必须先完成当前事件才能前往其他事件";

export const whyNoStroll = (hasToDo: boolean, held: number, most: number): string => {
  if (hasToDo) return MUST_DO;
  return held >= most ? "先把眼前的事看完" : "";
};

export const whyNoDetour = (
  mayPass: boolean,
  { delPower }: Pick<TravelData, "delPower">,
): string => {
  if (!mayPass) return "这件事绕不过去";
  return delPower < TravelConfig.cancelCost ? "绕路的机会用完了" : "";
};

export const whyNoRest = ({ fits }: RestGain): string => (fits > 0 ? "" : "他精神正好");

export const whyNoTrip = ({ saoDang }: Pick<TravelData, "saoDang">): string =>
  saoDang ? "今天太累了，明天再来吧" : "";
