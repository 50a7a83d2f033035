/** The guild trial's rounds, levels and scores, as client and server both read them. */
import { QinLingRoomType } from "../../../message/enums";
import {
  VQQinLingFightTbl,
  type VQQinlingGiftTbl,
  VQQinLingSettingTbl as Settings,
  VQQinLingTbl,
} from "../../tbl";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_WEEK,
  weekday,
  weeksBetween,
  weekStart,
} from "../../utils/calendar";
// One offset for all weeks of the guild's modes.
import { dateOffset } from "../VQGuildEscort/rules";

export { dateOffset };

/** What knocks at a door; also the kind that the wire has. */
export enum Charge {
  Normal = 1,
  Power = 2,
}

const cycle = (): number => Settings.activity_cycle ?? 1;

/** 0 for the first week of the trial, -1 for the week before it. */
export const trialWeek = (openedAt: number, now: number): number =>
  weeksBetween(openedAt, now, dateOffset()) - (Settings.week_offset ?? 0);

export const isTrialWeek = (week: number): boolean => week >= 0 && week % cycle() === 0;

/** Counts the rounds from 0; a week of rest belongs to the round before it. */
export const roundOf = (week: number): number => Math.floor(week / cycle());

/** Whose round it is; 0 before the first. */
export const phaseOf = (week: number): number =>
  week < 0 ? 0 : (roundOf(week) % VQQinLingTbl.getAllCfg().length) + 1;

/** From this week to the next in which there is a trial; 0 in one of them. */
export function weeksUntilTrial(week: number): number {
  if (week < 0) return -week;
  return (cycle() - (week % cycle())) % cycle();
}

/** The weekday on which the vault opens, 1 is Monday. */
export const vaultDay = (): number => Settings.baoku_start?.[0] ?? 1;

/** 0 once it is open. */
export function secondsUntilVault(openedAt: number, now: number): number {
  const weeks = weeksUntilTrial(trialWeek(openedAt, now));
  const day = weekStart(now, dateOffset()) + (vaultDay() - 1) * SECONDS_PER_DAY;
  return Math.max(0, day + weeks * SECONDS_PER_WEEK - now);
}

/** The days on which its doors can be knocked at, today included; 0 while it is closed. */
export function vaultDays(openedAt: number, now: number): number {
  if (!isTrialWeek(trialWeek(openedAt, now))) return 0;
  return Math.max(0, weekday(now, dateOffset()) - vaultDay() + 1);
}

export const whyNoTrial = (openedAt: number, now: number): string | undefined =>
  isTrialWeek(trialWeek(openedAt, now)) ? undefined : "这周不考试，大家在家复习";

export const whyNoVault = (openedAt: number, now: number): string | undefined =>
  whyNoTrial(openedAt, now) ??
  (vaultDays(openedAt, now) > 0 ? undefined : "宝库还没开门，看门的在找钥匙");

/** `talks`: how often he has been to the examiner today. */
export const whyNoExam = (talks: number): string | undefined =>
  talks < (Settings.fight_max ?? 0) ? undefined : "每日挑战次数达到上限";

export const isRoomFull = (members: number): boolean => members >= (Settings.team_members ?? 0);

/** Nobody meets a room's boss alone. */
export const whyAlone = (members: number): string | undefined =>
  isRoomFull(members) ? undefined : "还差一个人，先找个帮手";

export const levelCount = (): number => Settings.baoku_strycture?.length ?? 0;

export const roomTypeOf = (level: number): QinLingRoomType =>
  Settings.baoku_strycture?.[level] || QinLingRoomType.None;

/** The life of the next door, from this level on. */
export function doorLife(level: number): number {
  const doors = (Settings.baoku_strycture ?? [])
    .slice(0, level)
    .filter((room) => room === QinLingRoomType.BaoKu).length;
  return Settings.baoku_hp?.[doors] ?? 0;
}

/** Counts the doors from 1, as the rows of their rewards do. */
export const doorNumber = (level: number): number =>
  (Settings.baoku_strycture ?? [])
    .slice(0, level + 1)
    .filter((room) => room === QinLingRoomType.BaoKu).length;

export const knockDamage = (charge: Charge): number =>
  (charge === Charge.Power ? Settings.highProps_damage : Settings.lowProps_damage) ?? 0;

/** The main level that is fought in a room; 0 where there is none. */
export const fightAt = (phase: number, level: number): number =>
  VQQinLingFightTbl.getCfg(phase)?.level[level] ?? 0;

/** The stages of the examiner's rewards that are reached and not paid, by their index. */
export function dueStages(
  phase: number,
  { accumDamage, rewardDamage }: { accumDamage: number; rewardDamage: number },
): number[] {
  const stages = VQQinLingTbl.getCfg(phase)?.rewardStage ?? [];
  return [...stages.keys()].filter((at) => accumDamage >= stages[at] && rewardDamage < stages[at]);
}

export function whyNoStage(
  phase: number,
  record: Parameters<typeof dueStages>[1],
): string | undefined {
  if (dueStages(phase, record).length > 0) return undefined;
  const last = VQQinLingTbl.getCfg(phase)?.rewardStage.at(-1) ?? Infinity;
  return record.rewardDamage >= last ? "每道线的谢礼都领完了" : "分数还没到下一道线";
}

/** What a help in a room counts for the helper and his guild. */
export const helpScore = (level: number): number => level + 1;

/** How many of a door's rewards the player may take. */
export const picksOf = (rewards: readonly unknown[]): number =>
  Math.min(Settings.type2RewardGroup_get ?? 0, rewards.length);

/** On its weekdays of a trial week. */
export function isOnSale({ open, close }: VQQinlingGiftTbl, week: number, now: number): boolean {
  const today = weekday(now, dateOffset());
  return isTrialWeek(week) && open <= today && today <= close;
}
