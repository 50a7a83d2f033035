/** What a guild's cars have brought it this week. */
import { VQGuildEscortgoodsSettingTbl as Settings } from "../../../client/src/tbl";
import { dayStart, weekStart } from "../../../client/src/utils/calendar";
import type { Guild } from "../../guilds";
import { resetTime } from "../../resetTime";
import { stateOf } from "../../state";

const expState = stateOf("escortExp", (_: Guild) => ({ week: 0, today: 0, time: 0 }));

/**
 * Nothing clears the counters at the reset itself: a read zeroes whatever was last gained before
 * today's or this week's start, so readers must come through here instead of the raw state.
 */
export function escortExpOf(guild: Guild): { week: number; today: number; time: number } {
  const held = expState(guild);
  const { now } = guild.server;
  if (held.time < dayStart(now, resetTime())) held.today = 0;
  if (held.time < weekStart(now, resetTime())) held.week = 0;
  return held;
}

/** Beyond the day's most it is lost. */
export function gainEscortExp(guild: Guild, exp: number): void {
  const held = escortExpOf(guild);
  // With a limit of 100 and 90 already held today, 30 becomes min(30, 10), which adds 10.
  const gained = Math.min(exp, Math.max(0, (Settings.level_exp_limit ?? 0) - held.today));
  held.week += gained;
  held.today += gained;
  held.time = guild.server.now;
}
