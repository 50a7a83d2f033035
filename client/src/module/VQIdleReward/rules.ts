/** What the dog brings home while the player is away. */
import { Chance } from "../../../../engine/core";
import { ExploreType, privilegeType } from "../../../message/enums";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import {
  type ItemPair,
  VQDogPlaceSettingTbl,
  VQDogPlaceTbl,
  VQFastIdleTbl,
  VQPrivilegeTbl,
} from "../../tbl";
import { gatheredIn, HOUR, type Privileges } from "../VQHangeUp/rules";
import { LIFE_CARD, MONTH_CARD } from "../VQWelfare/rules/cards";

/** The place's `box` boxes are found in this time. */
export const BOX_SECONDS = 4 * HOUR;
/** Rows of `VQMonthCard`: the month's card and the lasting one. */
export const MONTH_CARDS = [MONTH_CARD, LIFE_CARD] as const;

const WHOLE = 10_000;
const RAISED_BY: Record<string, privilegeType> = {
  MONEY: privilegeType.type101,
  101: privilegeType.type103,
};

export function idleSettings() {
  const row = VQDogPlaceSettingTbl.getCfg();
  if (!row) throw new Error("VQDogPlaceSetting has no row");
  return row;
}

export function dogPlaceOf(ud: UserDataGS2C): VQDogPlaceTbl {
  const chapter =
    ud.vq_exploreChapterData.exploreDic[ExploreType.explore]?.curExploreChapterId ?? 0;
  return VQDogPlaceTbl.rows.findLast((row) => row.chapterid <= chapter) ?? VQDogPlaceTbl.rows[0];
}

/**
 * An hour's worth, with what privileges and the guild's science (`idleRaises`) add. It goes to the
 * tenth of a piece: a few per cent of a slow find count too.
 */
export function idleRatesAt(
  place: VQDogPlaceTbl,
  privileges: Privileges,
  science: Record<string, number>,
): ItemPair[] {
  return place.power.map(([key, amount]) => {
    const privilege = key in RAISED_BY ? VQPrivilegeTbl.getValue(RAISED_BY[key], privileges) : 0;
    const raise = privilege + (science[key] ?? 0);
    return [key, Math.round((10 * amount * (WHOLE + raise)) / WHOLE) / 10];
  });
}

export const idleRatesOf = (
  ud: UserDataGS2C,
  privileges: Privileges,
  science: Record<string, number>,
): ItemPair[] => idleRatesAt(dogPlaceOf(ud), privileges, science);

export const longestIdleTime = (privileges: Privileges): number =>
  idleSettings().afkmaxtime + VQPrivilegeTbl.getValue(privilegeType.type105, privileges);

/** Things are found at fixed moments of the clock, so that claiming often loses nothing. */
export function foundBetween(from: number, to: number, rates: readonly ItemPair[]): ItemPair[] {
  return rates
    .map(([key, perHour]): ItemPair => [key, gatheredIn(to, perHour) - gatheredIn(from, perHour)])
    .filter(([, count]) => count > 0);
}

/** The finest first. They follow from the time of the last claim, so that the screen shows those that he gets. */
export function boxesBetween(from: number, to: number, place: VQDogPlaceTbl): ItemPair[] {
  const { box, boxitem, boxitemweight } = place;
  const count = box * (Math.floor(to / BOX_SECONDS) - Math.floor(from / BOX_SECONDS));
  const draws = new Chance().seed(from);
  const found = Array.from({ length: count }, () =>
    draws.weighted(boxitem, (key) => boxitemweight[boxitem.indexOf(key)]),
  );
  return boxitem
    .map((key): ItemPair => [key, found.filter((one) => one === key).length])
    .filter(([, num]) => num > 0)
    .toReversed();
}

export const holdsCard = ({ vipData }: UserDataGS2C, id: number, now: number): boolean =>
  (vipData.mcDic[id]?.eT ?? 0) > now;

export const hasMonthCard = (ud: UserDataGS2C, now: number): boolean =>
  holdsCard(ud, MONTH_CARD, now);

export const quickClaimsADay = (haveMonthCard: boolean, privileges: Privileges): number =>
  VQFastIdleTbl.getMaxCount(haveMonthCard) +
  VQPrivilegeTbl.getValue(privilegeType.type104, privileges);

/** The row of the quick claim that follows `count` others of the day. Privileges repeat the last. */
export function quickClaimAfter(
  count: number,
  haveMonthCard: boolean,
  privileges: Privileges,
): VQFastIdleTbl | undefined {
  const rows = VQFastIdleTbl.rows.filter((row) => haveMonthCard || row.monthCard === 0);
  if (count >= quickClaimsADay(haveMonthCard, privileges)) return undefined;
  return rows[Math.min(count, rows.length - 1)];
}
