import { stockOf } from "../../../client/message/applyInventory";
import { enumStatus, ServerCounter } from "../../../client/message/enums";
import { mergePairs } from "../../../client/src/module/item/rules";
import { dayOfEntry, ITEMS_FROM } from "../../../client/src/module/VQActivity/rules";
import type { ItemPair } from "../../../client/src/tbl";
import { buy, grant, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { type Activity, type Entry, runningOf } from "./Activity";
import type { Action, ActivityKind } from "./kinds";

/** `VQActivity2.viplevel` of a pass: the track that is paid for. */
const PAID_TRACK = 1;
/** `VQActivity1.parameterone` of a group of which one entry a day can be reached. */
const ONE_A_DAY = 2;
const kindsWithPoints = ["Task", "Battle_Pass_Party"];
const MOST_LEVELS = 100;

/** Nothing to reach: it only leads to others. */
export const counting: ActivityKind = {};

/** A reached entry pays once, and with it whatever else is `due`. */
export function claim(activity: Activity, entry: Entry, due: readonly Entry[] = [entry]): void {
  const { status } = entry.data;
  if (status === enumStatus.yilingqu) refuse(Refused.AlreadyClaimed);
  if (status !== enumStatus.kelingqu) refuse(Refused.ConditionUnmet);
  for (const one of due) activity.set(one, { status: enumStatus.yilingqu });
  const rewards = mergePairs(due.flatMap(({ row }) => row.bonus ?? []));
  if (rewards.length > 0) activity.player.send(grant(activity.player, rewards));
}

/** Counted deeds, each worth points for the tracks beside it. Those of a day to come wait for it. */
export const tasks: ActivityKind = {
  judge(activity) {
    for (const entry of activity.entries) {
      const { limit, value } = entry.row;
      if (typeof limit !== "number" || !value) continue;
      const done = Math.min(activity.counted(limit), value);
      activity.reach(entry, done, value, dayOfEntry(entry.row) <= activity.day);
    }
  },
  act(activity, entry, action) {
    if (entry.row.cost) return buyPoints(activity, entry, action);
    claim(activity, entry);
    earnPoints(activity, entry);
  },
};

/** Rewards for the points of the tasks beside it. */
export const score: ActivityKind = {
  judge(activity) {
    for (const entry of activity.entries) activity.reach(entry, activity.data.allCount);
  },
};

/** The days of a programme. One is done when all its tasks are. */
export const days: ActivityKind = {
  judge(activity) {
    const ofGroup = partners(activity).flatMap(({ entries }) => entries);
    for (const entry of activity.entries) {
      const day = entry.row.childId;
      const ofDay = ofGroup.filter(({ row }) => day > 0 && dayOfEntry(row) === day && row.moduleID);
      const isDone =
        ofDay.length > 0 && ofDay.every(({ data }) => data.status === enumStatus.yilingqu);
      activity.set(entry, {
        count: Number(day > 0 && day <= activity.day),
        status: isDone ? enumStatus.yilingqu : enumStatus.def0,
      });
    }
  },
};

/** `allCount` is the number of days on which the player has come. */
export const logins: ActivityKind = {
  judge(activity) {
    const come = activity.counted(ServerCounter.LoginDays);
    activity.setAll({ allCount: come });
    for (const entry of activity.entries) activity.reach(entry, come);
  },
};

/** `allCount` is what has been paid, in 元; with `dailyreset` today. */
export const recharge: ActivityKind = {
  judge(activity) {
    const { data, day, entries, held, row } = activity;
    if (row.parameterone !== ONE_A_DAY)
      return entries.forEach((entry) => activity.reach(entry, data.allCount));
    // In their order, on whatever days the player pays.
    const next = entries.find((entry) => entry.data.status === enumStatus.def0);
    if (!next || held.notes.reachedOn === day) return;
    activity.reach(next, data.allCount);
    if (next.data.status !== enumStatus.def0) held.notes.reachedOn = day;
  },
};

/** `allCount` is the number of days on which something was paid. */
export const rechargeDays: ActivityKind = {
  judge(activity) {
    for (const entry of activity.entries)
      activity.reach(entry, Math.min(activity.data.allCount, entry.row.value ?? 0));
  },
};

/** What an order brings to the activities that look at the money. */
export function countPayment(activity: Activity, yuan: number): void {
  const { row, data, held, day } = activity;
  if (activity.isOver) return;
  if (row.trigger === "Recharge") activity.setAll({ allCount: data.allCount + yuan });
  if (row.trigger !== "Recharge_Days" || held.notes.paidOn === day) return;
  held.notes.paidOn = day;
  activity.setAll({ allCount: data.allCount + 1 });
}

/**
 * Two tracks by points (`allCount`), the second of which is bought: `numArr` is not empty then. The
 * points are those of the linked tasks, the gains of the item in `parameterone`, or steps explored.
 */
export const pass: ActivityKind = {
  judge(activity) {
    const { row, player, held, data, entries } = activity;
    const item = row.parameterone;
    if (item) {
      const stock = stockOf(player.data, item);
      const gained = Math.max(0, stock - (held.notes.stock ?? stock));
      held.notes.stock = stock;
      activity.setAll({ allCount: data.allCount + gained });
    } else if (!entries.some((entry) => entry.row.activityChildId)) {
      activity.setAll({ allCount: activity.counted(ServerCounter.Explorations) });
    }
    reachTracks(activity);
  },
  /** One tap takes every level that is reached, on both tracks. */
  act(activity, entry) {
    const due = activity.entries.filter(({ data }) => data.status === enumStatus.kelingqu);
    claim(activity, entry, due);
  },
};

/** What a pass counts by its item is as good as gained when it comes by mail at the end. */
export function countMailed(activity: Activity, goods: readonly ItemPair[]): void {
  const { row, data } = activity;
  if (row.trigger !== "Pass" || !row.parameterone) return;
  const gained = goods.reduce(
    (sum, [item, count]) => sum + (Number(item) === row.parameterone ? count : 0),
    0,
  );
  activity.setAll({ allCount: data.allCount + gained });
}

/** Both tracks by the points; the paid one once it is bought. */
export function reachTracks(activity: Activity): void {
  const { data, entries } = activity;
  for (const entry of entries) {
    const isOpen = entry.row.viplevel !== PAID_TRACK || data.numArr.length > 0;
    if (entry.row.value) activity.reach(entry, data.allCount, entry.row.value, isOpen);
  }
}

/** Points for jade: a level or several of a pass. */
function buyPoints(activity: Activity, entry: Entry, { text }: Action): void {
  const { player } = activity;
  const levels = wholeNumber(Number(text || 1), 1, MOST_LEVELS);
  const passes = passesOf(activity);
  const top = Math.max(0, ...passes.flatMap((one) => one.entries.map(({ row }) => row.value ?? 0)));
  const points = (entry.row.score ?? 0) * levels;
  const held = passes.at(0)?.data.allCount ?? refuse(Refused.Outdated);
  // The last level may overshoot the end of the track, a further one may not.
  if (held + points - (entry.row.score ?? 0) >= top) refuse(Refused.TopLevel);
  player.send(buy(player, times(entry.row.cost, levels), []));
  activity.set(entry, { count: entry.data.count + levels });
  earn(activity, points);
}

/** What a task is worth to the tracks beside it. */
export function earnPoints(activity: Activity, entry: Entry): void {
  const { trigger } = activity.row;
  if (kindsWithPoints.includes(trigger)) earn(activity, pointsOf(activity, entry));
}

/** A task's points: its `score`, or how much it pays of the item by which its group counts. */
function pointsOf(activity: Activity, { row }: Entry): number {
  if (row.score) return row.score;
  const head = partners(activity).find((one) => one.row.trigger === "SevenDay_Party");
  const item = head?.row.value ?? 0;
  const paid = row.bonus?.find(([key]) => item > ITEMS_FROM && Number(key) === item);
  return paid?.[1] ?? 0;
}

function earn(activity: Activity, points: number): void {
  if (points === 0) return;
  const tracks = partners(activity).filter(({ row }) => row.trigger === "Score");
  for (const track of [...tracks, ...passesOf(activity)])
    track.setAll({ allCount: track.data.allCount + points });
}

/** The running activities that share a tab with it, itself among them. */
function partners({ player, row }: Activity): Activity[] {
  return runningOf(player).filter(
    (one) => one.row === row || (row.group && one.row.group === row.group),
  );
}

/** The passes whose points its tasks give. */
function passesOf({ player, row }: Activity): Activity[] {
  return runningOf(player).filter((one) =>
    one.entries.some((entry) => entry.row.activityChildId?.includes(row.id)),
  );
}
