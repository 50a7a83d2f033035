/** Quick exploration, as client and server both judge it. */
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import type { BoomData } from "../../../../message/vq/VQExploreProgressMsg";
import type { ItemPair, VQBoomDailyTbl, VQBoomHintTbl, VQBoomSettingTbl } from "../../../tbl";

/** The row of `VQBoomSetting` that every spend names. */
export const SPEND_KIND = 2;
/** `BoomRouletteData.cLv` is the title's level times this, plus the grade. */
export const GRADES_A_TITLE = 10_000;

const FULL_PRICE = 10_000;

/** `VQBoomRate.type` */
export enum BoomEventType {
  Item = 1,
  Box = 2,
  Fight = 3,
  Hint = 4,
  Roulette = 5,
}

/** `VQBoomHint.type` */
export enum BoomHintType {
  Boss = 1,
  Merchant = 2,
  Dungeon = 3,
}

/** An event as it travels. The client adds its row of `VQBoomRateSetting`. */
export interface BoomEvent {
  type: BoomEventType;
  /** Booked already: whoever works the event only shows it. */
  inv: InventoryAddGS2C | null;
  hintId: number;
  hintGuid: string;
  rouletteGuid: string;
  /** Of several, the lowest is worked first. */
  q: number;
}

const ROULETTE_ORDER = 6;

export const boomEvent = (type: BoomEventType, fields: Partial<BoomEvent>): BoomEvent => ({
  type,
  inv: null,
  hintId: 0,
  hintGuid: "",
  rouletteGuid: "",
  q: type === BoomEventType.Roulette ? ROULETTE_ORDER : type,
  ...fields,
});

/** Pages of `m_ctr_state` of a day's reward. */
export enum DailyState {
  Waiting = 0,
  Claimable = 1,
  Taken = 2,
}

export function stateOfDaily(row: VQBoomDailyTbl, { dailyArr, dayCount }: BoomData): DailyState {
  if (dailyArr.includes(row.id)) return DailyState.Taken;
  return dayCount >= row.boom_time ? DailyState.Claimable : DailyState.Waiting;
}

export const isOverLimit = (setting: VQBoomSettingTbl, dayCount: number, times: number): boolean =>
  setting.daily_limit - times < dayCount;

export function priceOfGoods(
  { cost, discount }: VQBoomHintTbl,
  index: number,
): ItemPair | undefined {
  const price = cost?.[index];
  return price && [price[0], Math.ceil((price[1] * (discount ?? FULL_PRICE)) / FULL_PRICE)];
}
