import { stockOf } from "../../../client/message/applyInventory";
import { ActivityDataKind, enumStatus, ServerCounter } from "../../../client/message/enums";
import {
  firstDayOf,
  isOfGuilds,
  isSoldOut,
  kindOfEntry,
  MOST_AT_ONCE,
  productOf,
} from "../../../client/src/module/VQActivity/rules";
import { DrawAction } from "../../../client/src/module/VQActivityDraws/rules";
import { type ItemPair, VQActivity2Tbl } from "../../../client/src/tbl";
import { requireGuild } from "../../guilds";
import { buy, grant, pay, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { sendMail } from "../mails";
import type { Activity, Entry } from "./Activity";
import { OpenType } from "./calendar";
import { claim } from "./goals";
import type { Action, ActivityKind } from "./kinds";
import { sendRanking, totalOf } from "./ranking";

const CHANGE_MAIL = 3601;
/** The second kind of entries: what a purchase of the first kind opens. */
const FOLLOWING = 1;

/** Sells its entries for their `cost`, or gives them away, `value2` times each. The text is the amount. */
export const shop: ActivityKind = {
  act: (activity, entry, action) => void sellFor(activity, entry, action),
};

/** What comes only once changes the pieces left over, if nobody else takes them, at its price for coins. */
export const exchange: ActivityKind = {
  ...shop,
  close({ player, row, entries }) {
    const change = entries.find(({ row: { bonus } }) => bonus?.[0][0] === "MONEY")?.row;
    if (row.timeStage || !change?.cost) return;
    const left = change.cost
      .map(([key]): ItemPair => [key, stockOf(player.data, key)])
      .filter(([key, amount]) => amount > 0 && !isTakenElsewhere(key, row.id));
    if (left.length === 0) return;
    const sum = (pairs: readonly ItemPair[]) =>
      pairs.reduce((total, [, amount]) => total + amount, 0);
    const coins = Math.floor((sum(left) * change.bonus![0][1]) / sum(change.cost));
    player.send(pay(player, left));
    sendMail(player, CHANGE_MAIL, { values: [row.name], reward: [["MONEY", coins]], isPaid: true });
  },
};

const isTakenElsewhere = (item: ItemPair[0], activity: number): boolean =>
  VQActivity2Tbl.getAllCfg().some(
    ({ activityId, cost }) => activityId !== activity && cost?.some(([key]) => key === item),
  );

/** An offer opens with the steps explored, which are `allCount`. */
export const tiers: ActivityKind = {
  judge: (activity) => activity.setAll({ allCount: activity.counted(ServerCounter.Explorations) }),
  act(activity, entry, action) {
    if (activity.data.allCount < (entry.row.value ?? 0)) refuse(Refused.ConditionUnmet);
    sellFor(activity, entry, action);
  },
};

/** Bought as a whole; from then on a layer opens each day, the earlier ones at once. */
export const dailyChest: ActivityKind = {
  judge(activity) {
    const { entries, day } = activity;
    const isBought = entries.some(({ data, row }) => productOf(row) && data.count > 0);
    for (const entry of entries)
      if (kindOfEntry(entry.row.id) === FOLLOWING)
        activity.reach(entry, day, entry.row.value ?? 0, isBought);
  },
};

/** A pack for each day, and a great reward for all of them, chosen beforehand: its row is `numArr[0]`. */
export const openings: ActivityKind = {
  act(activity, entry, { type }) {
    const { data } = activity;
    if (kindOfEntry(entry.row.id) !== FOLLOWING) refuse(Refused.BadRequest);
    if (isGreatTaken(activity)) refuse(Refused.AlreadyClaimed);
    if (type === DrawAction.Other) return activity.setAll({ numArr: [entry.row.id] });
    if (type !== DrawAction.Claim || data.numArr[0] !== entry.row.id) refuse(Refused.BadRequest);
    if (!hasAllPacks(activity)) refuse(Refused.ConditionUnmet);
    activity.set(entry, { status: enumStatus.kelingqu });
    claim(activity, entry);
  },
  /** Whoever has bought every pack and chosen nothing gets the first of the great rewards. */
  owed(activity) {
    if (isGreatTaken(activity) || !hasAllPacks(activity)) return [];
    const great = activity.entries.filter(({ row }) => kindOfEntry(row.id) === FOLLOWING);
    const chosen = great.find(({ row }) => row.id === activity.data.numArr[0]) ?? great.at(0);
    return chosen?.row.bonus ?? [];
  },
};

const isGreatTaken = ({ entries }: Activity): boolean =>
  entries.some(({ data }) => data.status === enumStatus.yilingqu);

const hasAllPacks = ({ entries }: Activity): boolean =>
  entries.every(({ row, data }) => !productOf(row) || isSoldOut(row, data));

/** What is given to the fire is worth points; those of a guild are its members' together. */
export const bonfire: ActivityKind = {
  act(activity, entry, action) {
    if (isOfGuilds(activity.row)) requireGuild(activity.player);
    const amount = sellFor(activity, entry, action);
    const { score = 0 } = activity.held.notes;
    activity.setScore(score + (entry.row.score ?? 0) * amount);
    activity.setAll({ allCount: totalOf(activity) });
    // The page asks for no ranking while he is behind its last row, and he has a place from now on.
    if (score === 0) sendRanking(activity, { type: ActivityDataKind.Ranking, id: activity.id });
  },
};

/** Gives the amount that was bought. */
function sellFor(activity: Activity, entry: Entry, { text }: Action): number {
  const { player } = activity;
  const { row, data } = entry;
  const amount = wholeNumber(Number(text || 1), 1, MOST_AT_ONCE);
  if (productOf(row) || !row.bonus) refuse(Refused.BadRequest);
  const refusal = whyNot(activity, entry, amount);
  if (refusal) refuse(refusal);
  player.send(
    row.cost
      ? buy(player, times(row.cost, amount), times(row.bonus, amount))
      : grant(player, times(row.bonus, amount)),
  );
  activity.set(entry, { count: data.count + amount });
  return amount;
}

/** Whoever has bought the whole run at once, by its first entry, has it until the end. */
export const isWholeRun = ({ row, entries }: Activity, entry: Pick<Entry, "row">): boolean =>
  row.trigger === "Shop_Day" && entries.at(0)?.row === entry.row;

/** Stalls that stand together from the first day open one by one. */
const dayOfStall = ({ openType, startday }: Activity["row"]): number =>
  openType === OpenType.Tabs ? startday + 1 : 1;

/** Why he cannot have so many of an entry. */
export function whyNot(activity: Activity, { row, data }: Entry, amount = 1): Refused | undefined {
  if (activity.isOver) return Refused.Ended;
  const [whole] = activity.entries;
  const isPart = isWholeRun(activity, whole) && whole.row !== row;
  if (isPart && whole.data.count > 0) return Refused.SoldOut;
  if (activity.day < Math.max(firstDayOf(row), dayOfStall(activity.row))) return Refused.TooEarly;
  if (isSoldOut(row, { count: data.count + amount - 1 })) return Refused.PurchaseLimit;
  if (activity.row.trigger === "Shop" && activity.player.data.shipGrade < (row.value ?? 0))
    return Refused.LevelTooLow;
  return undefined;
}
