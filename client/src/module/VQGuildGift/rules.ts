/** Which bags are what. Both sides go by it. */
import { enumItemType } from "../../../message/enums";
import {
  type ItemKey,
  type ItemPair,
  VQGuildGiftTbl,
  VQGuildShopTbl,
  VQGuildSettingTbl,
  VQGuildWorldSettingTbl,
  VQItemTbl,
} from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";

/** Of the bags that one request may open. */
export const MOST_AT_ONCE = 100;
/** The `gift_type` of what comes from the guild's fights; all others are souvenirs. */
export const SPOIL = 6;

const FIRST_LEVEL = 1;

export const giftRow = (level: number, item: number): VQGuildGiftTbl | undefined =>
  VQGuildGiftTbl.getCfgByLvAndItemId(level, item);

export const giftKind = (item: number): number => giftRow(FIRST_LEVEL, item)?.gift_type ?? 0;

export const isSpoil = (item: number): boolean => giftKind(item) === SPOIL;

/** What a bag is known for, and the most of it that one member may find. */
export function worthOf(level: number, item: number): ItemPair {
  const [key = item] = (VQItemTbl.getCfg(item)?.effect?.[0] ?? []) as [ItemKey?];
  const found = (giftRow(level, item)?.showreward ?? []).filter(([one]) => one === key);
  return [key, Math.max(1, ...found.map(([, count]) => count))];
}

export const isLuckyBag = (item: number): boolean =>
  VQItemTbl.getCfg(item)?.type === enumItemType.tp_7;

/** The guild's level from which its shop has lucky bags. */
export const bagsSoldFrom = (): number =>
  VQGuildShopTbl.getShopArr().find(({ itemid: [[item]] }) => isLuckyBag(Number(item)))?.limit ??
  FIRST_LEVEL;

/** What the guild's tree gains by a bag that is hung on it. */
export const chipsOf = (item: number): number =>
  VQGuildWorldSettingTbl.getCfg(1)?.[`giftchip_${item}` as "giftchip_331"] ?? 0;

/** How many more bags of a kind he may open today. */
export const bagsLeft = (taken: number): number =>
  Math.max(0, (VQGuildSettingTbl.daily_gift_max ?? 0) - taken);

export const FULL_TODAY = "今天的份领满了，明天再来";

export const isHanging = ({ time }: { time: number }, now: number): boolean =>
  time + SECONDS_PER_DAY > now;
