/** What the pages of activities and the server both judge by. */
import { ActivityPosKind, VQActivityPos } from "../../../message/enums";
import type { Activity2Data } from "../../../message/game/ActivityMsg";
import { type ItemPair, VQActivity1Tbl, VQActivity2Tbl, VQActivityRankTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { bandOf } from "../VQRanking/rules";

/** `VQActivity1.openType` of an activity that begins with a player's function. */
export const CAREER = 1;

/** The scores of a ranking stand still for so long before they are paid. */
const SETTLING_SECONDS = 300;

/** `parameterone` beyond this is an item, whose gains are the points. */
export const ITEMS_FROM = 100;
/** Goods that one request buys. */
export const MOST_AT_ONCE = 9999;

const ROWS_A_KIND = 100;
const ROWS_AN_ACTIVITY = 1000;

type Sale = { trigger: string; value: number | string | null };
type Row = Pick<VQActivity2Tbl, "id" | "value" | "value2" | "desc" | "cost" | "limit">;

/** The role of an entry in its activity: the last three digits of its id are kind and place. */
export const kindOfEntry = (cfgId: number): number =>
  Math.floor((cfgId % ROWS_AN_ACTIVITY) / ROWS_A_KIND);

/** The kinds of a pass's rewards. */
export enum Track {
  Free = 1,
  Paid = 2,
}

/** Its place among those of its kind, from 1. */
export const indexOfEntry = (cfgId: number): number => cfgId % ROWS_A_KIND;

/** The day of a task or pack that belongs to one, else 0. */
export const dayOfEntry = ({ childId }: Pick<VQActivity2Tbl, "childId">): number =>
  Math.floor(childId / ROWS_A_KIND);

/** The row of `VQRecharge` that sells an entry for money, else 0. */
export const productOf = ({ desc }: Pick<VQActivity2Tbl, "desc">): number => Number(desc) || 0;

/** An entry without a limit never sells out. */
export const isSoldOut = ({ value2 }: Row, { count }: Pick<Activity2Data, "count">): boolean =>
  value2 !== null && value2 !== undefined && count >= value2;

/** The free pack that the row of a sale names, else 0. */
export const giftOf = ({ trigger, value }: Sale): number =>
  trigger.startsWith("Shop") ? Number(value) || 0 : 0;

/** A contest between guilds: their members' points count together. */
export const isOfGuilds = ({ trigger }: Pick<VQActivity1Tbl, "trigger">): boolean =>
  trigger.endsWith("_Family");

/** Up to when a run counts: the last days of a ranking only show its places. */
export const countsTo = (
  { limitday, checkrank }: Pick<VQActivity1Tbl, "limitday" | "checkrank">,
  { rT }: { rT: number },
): number => rT - limitday * SECONDS_PER_DAY - (checkrank ? SETTLING_SECONDS : 0);

/** Goods without a price. */
export const isFree = (row: Row): boolean =>
  !productOf(row) && typeof row.value2 === "number" && !Number(row.cost?.[0]?.[1]);

/** The day of the run from which an entry is sold. */
export const firstDayOf = ({ limit }: Pick<VQActivity2Tbl, "limit">): number =>
  typeof limit === "number" ? limit : 1;

/** What a place of an activity's ranking pays whoever has so many points. */
export const rewardOfPlace = (
  activityId: number,
  place: number,
  score: number,
): ItemPair[] | undefined =>
  bandOf(VQActivityRankTbl.getCfgArrByAId(activityId), place, score)?.bonus;

/** The advanced trial lets in whoever has all points of the first. `pointsOf` tells those of an activity by its row. */
export function letsIn(
  { pos }: Pick<VQActivity1Tbl, "pos">,
  pointsOf: (row: number) => number | undefined,
): boolean {
  if (pos !== VQActivityPos.TrialTaskPlus) return true;
  const track = VQActivity1Tbl.getAllCfg().find(
    (row) => row.pos === VQActivityPos.TrialTask && row.trigger === "Score",
  );
  const goals = VQActivity2Tbl.getCfgArrByAId(track?.id ?? 0).map(({ value }) => value ?? 0);
  return (pointsOf(track?.id ?? 0) ?? 0) >= Math.max(0, ...goals);
}

/** The first digit of an entrance position; anything but an `ActivityPosKind` is no kind. */
export function getActivityPosType(pos: number): ActivityPosKind {
  return Number(String(pos).charAt(0));
}
