/** What a guild and its members hold. Only `treasury.ts` writes it. */
import { daysBetween, weeksBetween } from "../../../client/src/utils/calendar";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { playerState, stateOf } from "../../state";

export const stockOf = stateOf("guildTreasury", (_: Guild) => ({
  exp: 0,
  /** Gained today, of the `maxExp` of its level. */
  dayExp: 0,
  dayExpTime: 0,
  fund: 0,
  giftChips: 0,
}));

const givenBy = playerState("guildDonations", ({ server }) => ({
  today: 0,
  week: 0,
  countedAt: server.now,
}));

/** What he has given today and this week. The others read it too, so it is true while he is away. */
export function donationsOf(player: Player): { today: number; week: number } {
  const given = givenBy(player);
  const { now } = player.server;
  if (daysBetween(given.countedAt, now, resetTime()) <= 0) return given;
  if (weeksBetween(given.countedAt, now, resetTime()) > 0) given.week = 0;
  return Object.assign(given, { today: 0, countedAt: now });
}
