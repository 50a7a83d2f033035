/** What the guild map holds, for the guild and for each of its members. */
import type { Answer } from "../../Player";
import { type Commands, type TimedCount } from "../../../client/message/commands";
import { eCmdType } from "../../../client/message/commands";
import type {
  slgFightReport,
  slgMassInfo,
  unionCampsiteData,
  unionSLGEvent,
  unionSLGUser,
} from "../../../client/message/vq/unionWorld";
import { ScienceEffect } from "../../../client/src/module/VQGuildTechnology/rules";
import { GuildActivity } from "../../../client/src/module/VQGuildWorld/rules/activities";
import {
  attackLimit,
  attackSeconds,
  radarCharges,
  settled,
} from "../../../client/src/module/VQGuildWorld/rules/counts";
import { type Strength, TIRED } from "../../../client/src/module/VQGuildWorld/rules/targets";
import {
  VQGuildWorldActivityTbl,
  VQGuildWorldSettingTbl,
  type ItemPair,
} from "../../../client/src/tbl";
import { clamp } from "../../../engine/core";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { refuse } from "../../refuse";
import { playerState, stateOf } from "../../state";
import { scienceBonus } from "../guildScience";

export const worldOf = stateOf("guildWorld", (_: Guild) => ({
  camps: {} as Record<string, unionCampsiteData>,
  /** By user name, then by target. */
  armies: {} as Record<string, Record<string, unionSLGUser>>,
  events: {} as Record<string, unionSLGEvent>,
  rallies: {} as Record<string, slgMassInfo>,
  /** Who has wounded what still stands, by the event's guid. */
  wounders: {} as Record<string, string[]>,
  /** The seconds of the day at which rallies gather by themselves; none are those of the table. */
  rallyTimes: undefined as number[] | undefined,
  /** Up to when these times have been looked at. */
  calledAt: 0,
  /** The last fog that was lifted. */
  fog: 1,
  numbered: 0,
}));

type RallyDay = Pick<unionCampsiteData, "massTime" | "massCount" | "joinMassCount" | "massRewards">;

export const explorerOf = playerState("guildExplorer", ({ server: { now } }) => ({
  attacks: [attackLimit(), now] as TimedCount,
  pigAttacks: [pigAttacksADay(), now] as TimedCount,
  /** So many clerks he has beaten today. */
  clerks: 0,
  summons: [VQGuildWorldSettingTbl.callcount ?? 0, now] as TimedCount,
  /** Extra rewards brought to the guild this week. */
  extraRewards: [0, now] as TimedCount,
  radar: { level: 1, exp: 0, charges: [0, 0] as TimedCount, uses: 0, battles: 0 },
  radarEvents: {} as Record<string, unionSLGEvent>,
  reports: [] as slgFightReport[],
  /** What is fetched with a report, by its guid. */
  spoils: {} as Record<string, ItemPair[]>,
  /** The rows of the guild's monsters that he has beaten. */
  beaten: [] as number[],
  scoreReward: 0,
  /** How often he has marched in rallies, as he left his last guild: the day's rewards come once. */
  rallies: undefined as RallyDay | undefined,
  lastMove: 0,
  numbered: 0,
}));

const pigAttacksADay = (): number =>
  VQGuildWorldActivityTbl.getCfg(GuildActivity.GoldenPigs)?.dailyattacktime ?? 0;

/** What he may do each day, he may do again. */
export function renewStrength(player: Player, isNewWeek: boolean): void {
  const held = explorerOf(player);
  const { now } = player.server;
  held.pigAttacks = [pigAttacksADay(), now];
  held.clerks = 0;
  held.summons = [VQGuildWorldSettingTbl.callcount ?? 0, now];
  if (!isNewWeek) return;
  held.scoreReward = 0;
  held.extraRewards = [0, now];
}

export function attacksOf(player: Player, kind: Strength): TimedCount {
  const held = explorerOf(player);
  const { now } = player.server;
  const limit = attackLimit(scienceBonus(player, ScienceEffect.MarchesKept));
  if (kind === "attacks") held.attacks = settled(held.attacks, limit, attackSeconds(), now);
  return held[kind];
}

/** Residents come whenever they are called: only what they do by themselves asks for their strength. */
export function requireAttacks(player: Player, kind: Strength, count: number): void {
  if (!player.isResident && !hasAttacks(player, kind, count)) refuse(TIRED[kind]);
}

export const hasAttacks = (player: Player, kind: Strength, count: number): boolean =>
  attacksOf(player, kind)[0] >= count;

/** A negative count gives them back. */
export function spendAttacks(player: Player, kind: Strength, count: number): void {
  const [left, time] = attacksOf(player, kind);
  // Yesterday's march that is called back finds today's all there; the others are capped as they grow.
  const most = kind === "pigAttacks" ? pigAttacksADay() : Infinity;
  // A resident who has none left comes all the same, and is not the more tired for it.
  explorerOf(player)[kind] = [clamp(left - count, 0, most), time];
  tellCounts(player);
}

export function chargesOf(player: Player): TimedCount {
  const { radar } = explorerOf(player);
  return (radar.charges = radarCharges(radar.level, radar.charges, player.server.now));
}

export function tellCounts(player: Player): void {
  const { summons, pigAttacks, extraRewards, clerks } = explorerOf(player);
  const attacks = attacksOf(player, "attacks");
  player.push(eCmdType.unionSLGCount, {
    numbers: [...attacks, ...pigAttacks, ...summons, ...extraRewards, clerks],
  });
}

/** A guid of the guild's own. */
export const nextGuid = (guild: Guild, kind: string): string =>
  `${guild.id}_${kind}${++worldOf(guild).numbered}`;

/** To every member who is online. */
export function pushToGuild<T extends keyof Commands>(
  guild: Guild,
  command: T,
  answer: Answer<T>,
): void {
  for (const member of guild.online) member.push(command, answer);
}
