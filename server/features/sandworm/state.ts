/** What a guild's sandworm keeps: its hours and mood, the day's damage and drums. */
import { cUnionShachongLog, frBossData } from "../../../client/message/vq/unionPlaces";
import {
  GuildActivity,
  isItsDay,
  isOpenAt,
  type Period,
} from "../../../client/src/module/VQGuildWorld/rules/activities";
import {
  type DrumEffect,
  usualStart,
  visitOn,
  wormOfLevel,
  worms,
} from "../../../client/src/module/VQGuildWorldBoss/rules";
import {
  VQGuildWorldActivityTbl,
  VQGuildWorldBossSettingTbl,
  type VQGuildWorldMonsterTbl,
} from "../../../client/src/tbl";
import { dayNumber, dayStart } from "../../../client/src/utils/calendar";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState, stateOf } from "../../state";

const wormState = stateOf("sandworm", (guild: Guild) => ({
  level: moodFor(guild),
  /** When the leaders have last chosen it. */
  chosenAt: 0,
  /** The hour that the leaders have chosen, "19:00"; empty where it comes at the usual one. */
  chosen: "",
  /** Of tomorrow; empty while nobody has chosen it. */
  next: "",
  /** The day to which all below belongs. */
  day: 0,
  /** The alarms of that day are set. */
  isPlanned: false,
  eventGuid: "",
  isSettled: false,
  damage: 0,
  /** What the drums give to everybody. */
  effects: [] as DrumEffect[],
  log: [] as cUnionShachongLog[],
}));

const hunterState = playerState("sandwormHunter", () => ({
  day: 0,
  /** Where he has done his damage. */
  guildId: "",
  own: new frBossData(),
  /** Of his damage, what he has done for guilds that he has left since. */
  elsewhere: 0,
  drums: 0,
  drummedAt: 0,
  effects: [] as DrumEffect[],
}));

/** The guild's strength tells what it can take on. */
function moodFor({ members }: Guild): number {
  const average =
    members.reduce((sum, { seen }) => sum + seen.combatPower, 0) / Math.max(members.length, 1);
  const levels = VQGuildWorldBossSettingTbl.getCfg(1)?.level_power ?? [];
  return levels.findLast(([, power]) => power <= average)?.[0] ?? worms()[0].level;
}

/** With the counts of the running day. */
export function wormOf(guild: Guild): ReturnType<typeof wormState> {
  const worm = wormState(guild);
  const day = dayStart(guild.server.now, resetTime());
  if (worm.day === day) return worm;
  const isLater = worm.day !== 0;
  Object.assign(worm, { day, isPlanned: false, isSettled: false, damage: 0, effects: [], log: [] });
  if (isLater && worm.next) Object.assign(worm, { chosen: worm.next, next: "" });
  return worm;
}

export function hunterOf(player: Player): ReturnType<typeof hunterState> {
  const hunter = hunterState(player);
  const day = dayStart(player.server.now, resetTime());
  if (hunter.day === day) return hunter;
  const hitNum = VQGuildWorldBossSettingTbl.getCfg(1)?.participationFrequency ?? 0;
  const own = Object.assign(new frBossData(), { qishu: day, hitNum });
  return Object.assign(hunter, {
    ...{ day, guildId: "", own, elsewhere: 0 },
    ...{ drums: 0, drummedAt: 0, effects: [] },
  });
}

/** The damage that he has done today for that guild. */
export function harmFor(player: Player, guild: Guild): number {
  const { guildId, own, elsewhere } = hunterOf(player);
  return guildId === guild.id ? own.harm - elsewhere : 0;
}

export const rowOf = (guild: Guild): VQGuildWorldMonsterTbl =>
  wormOfLevel(wormOf(guild).level) ?? worms()[0] ?? refuse(Refused.NotOpen);

/** Its hour of this day, if it comes at all. */
export function hourOf(guild: Guild): Period | undefined {
  const { server } = guild;
  const row = VQGuildWorldActivityTbl.getCfg(GuildActivity.Sandworm);
  const { day } = wormOf(guild);
  const isOpen =
    row !== undefined &&
    isOpenAt(row, dayNumber(server.openedAt, server.now, resetTime())) &&
    isItsDay(row, server.openedAt, day);
  return isOpen ? visitOn(day, startOf(guild)) : undefined;
}

export const startOf = (guild: Guild): string => wormOf(guild).chosen || usualStart();

export const isAwake = (guild: Guild): boolean =>
  hourOf(guild)?.isInTime(guild.server.now) ?? false;
