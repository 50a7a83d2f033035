/** Hours, tickets and stages of the guild boss: the server judges by them, and the screens show them. */
import type { TeamMate } from "../../../message/commands";
import { eUnionBossStatue, GuildBossReward } from "../../../message/enums";
import type { unionBossData, unionBossPlayerData } from "../../../message/vq/unionPlaces";
import {
  type ItemPair,
  VQGuildBossHelpTbl,
  VQGuildBossSettingTbl,
  VQGuildBossTaskTbl,
  type VQGuildBossTbl,
} from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, timeOfDay, weekStart } from "../../utils/calendar";

export interface LairHours {
  begin: number;
  end: number;
}

/** The visit that runs, or the next one. */
export function lairHours(
  now: number,
  { opentime, endtime }: Pick<VQGuildBossSettingTbl, "opentime" | "endtime">,
): LairHours | undefined {
  const week = weekStart(now);
  const visits = [week, week + SECONDS_PER_WEEK].flatMap((monday) =>
    opentime.map((opens, at) => ({
      begin: monday + secondOfWeek(opens),
      end: monday + secondOfWeek(endtime[at]),
    })),
  );
  return visits.find(({ end }) => end > now);
}

export function whyNotHome(
  now: number,
  settings: Pick<VQGuildBossSettingTbl, "opentime" | "endtime">,
): string | undefined {
  const hours = lairHours(now, settings);
  return hours && hours.begin <= now ? undefined : "它还没来，门口只有风";
}

/** The guild's bosses are met by a full team. */
export const whyTooFew = (members: number, needed: number): string | undefined =>
  members < needed ? "需组齐队员, 才可开始挑战" : undefined;

/** `members`: with him who asks another one along. */
export const whyTooMany = (members: number, places: number): string | undefined =>
  members < places ? undefined : "队伍已满";

/** Whom a friend takes along comes in person, or lends him his shadow. */
export function whyNotAlong(
  { online, shadowsLeft = 0 }: Pick<TeamMate, "online" | "shadowsLeft">,
  isInPerson: boolean,
): string | undefined {
  if (isInPerson) return online ? undefined : "他不在线，可以借他的影子";
  return shadowsLeft > 0 ? undefined : "他的影子今天累坏了";
}

/** From Monday's midnight on. */
export function secondOfWeek([day, text]: [day: number, time: string]): number {
  const [hour, minute] = text.split(":").map(Number);
  return (day - 1) * SECONDS_PER_DAY + timeOfDay(hour, minute);
}

/** Tickets come back by the clock alone. */
export function ticketsAt(
  now: number,
  [held = 0, since = 0]: readonly number[],
  {
    ticketceiling,
    ticketrecovery,
  }: Pick<VQGuildBossSettingTbl, "ticketceiling" | "ticketrecovery">,
): { times: number; resetTimeLeft: number } {
  // The phone's clock may be a moment behind the server's.
  const regained = Math.max(0, Math.floor((now - since) / ticketrecovery));
  const times = Math.min(ticketceiling, held + regained);
  const next = since + (regained + 1) * ticketrecovery;
  return { times, resetTimeLeft: times >= ticketceiling ? 0 : Math.max(0, next - now) };
}

/** The place of the first threshold above the count, -1 when there is none. */
const nextStage = (thresholds: readonly number[], count: number): number =>
  thresholds.findIndex((need) => count < need);

export function killBonus(
  { bosskilltime, bosskillshow }: Pick<VQGuildBossTbl, "bosskilltime" | "bosskillshow">,
  killCount: number,
): number {
  const next = nextStage(bosskilltime, killCount);
  return bosskillshow[(next < 0 ? bosskilltime.length : next) - 1] ?? 0;
}

export function hitPhase({ rewardtime }: Pick<VQGuildBossTbl, "rewardtime">, hits: number) {
  const next = nextStage(rewardtime, hits);
  const index = next < 0 ? rewardtime.length - 1 : next;
  const maxCount = rewardtime[index];
  return { index, maxCount, showCount: next < 0 ? maxCount : hits };
}

export function isWeak(
  { statue, changeTime }: Pick<unionBossData, "statue" | "changeTime">,
  { weaktime }: Pick<VQGuildBossTbl, "weaktime">,
  now: number,
): boolean {
  return statue === eUnionBossStatue.weak && now < changeTime + weaktime;
}

export interface BossStage {
  id: number;
  need: number;
  reward: ItemPair[];
  words?: string;
}

export function stagesOf(kind: GuildBossReward, row: VQGuildBossTbl): BossStage[] {
  const listed = (needs: readonly number[], rewardAt: (at: number) => ItemPair[]) =>
    needs.map((need, at) => ({ id: at + 1, need, reward: rewardAt(at) }));
  switch (kind) {
    case GuildBossReward.Hits:
      return listed(row.rewardtime, (at) => [row.reward[at]]);
    case GuildBossReward.Kills:
      return listed(row.bosskilltime, (at) => row.bosskillreward[at]);
    case GuildBossReward.Harm:
      return VQGuildBossTaskTbl.ARRAY.map(({ id, damage, reward, task }) => ({
        ...{ id, reward, need: damage, words: task },
      }));
    case GuildBossReward.Help:
      return VQGuildBossHelpTbl.ARRAY.map(({ id, helptime, helploot }) => ({
        ...{ id, need: helptime, reward: helploot },
      }));
  }
}

/** The field with the last stage that has been claimed. */
export const claimedField = {
  [GuildBossReward.Hits]: "hitsId",
  [GuildBossReward.Kills]: "killsId",
  [GuildBossReward.Harm]: "taskId",
  [GuildBossReward.Help]: "helpId",
} as const;

/** What the guild has done pays those who were there. */
export const isForThePresent = (kind: GuildBossReward): boolean =>
  kind === GuildBossReward.Hits || kind === GuildBossReward.Kills;

export function doneOf(
  kind: GuildBossReward,
  boss: Pick<unionBossData, "beatCount" | "killCount">,
  own: Pick<unionBossPlayerData, "harm" | "helpCount">,
): number {
  switch (kind) {
    case GuildBossReward.Hits:
      return boss.beatCount;
    case GuildBossReward.Kills:
      return boss.killCount;
    case GuildBossReward.Harm:
      return own.harm;
    case GuildBossReward.Help:
      return own.helpCount;
  }
}

/** All that he can claim of a kind now. */
export function dueStages(
  kind: GuildBossReward,
  row: VQGuildBossTbl,
  boss: unionBossData,
  own: unionBossPlayerData,
): BossStage[] {
  if (isForThePresent(kind) && own.harm === 0) return [];
  const reached = doneOf(kind, boss, own);
  const last = own[claimedField[kind]];
  return stagesOf(kind, row).filter(({ id, need }) => id > last && need <= reached);
}

/** `calledAt`: when he has last called the guild to the boss. */
export function whyNoCall(calledAt: number, now: number): string | undefined {
  const left = calledAt + (VQGuildBossSettingTbl.getCfg(1)?.invitesend ?? 0) - now;
  return left > 0 ? `嗓子还哑着，${Math.ceil(left)}秒后再喊` : undefined;
}
