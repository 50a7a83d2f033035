/** What stands on a guild's map for a while. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { unionSLGState, type unionSLGType } from "../../../client/message/enums";
import { unionSLGEvent } from "../../../client/message/vq/unionWorld";
import {
  type GuildActivity,
  isItsDay,
  isOpenAt,
  periodsOf,
} from "../../../client/src/module/VQGuildWorld/rules/activities";
import { monsterOf, rangeOf } from "../../../client/src/module/VQGuildWorld/rules/targets";
import { VQGuildWorldActivityTbl, VQMonsterGroupTbl } from "../../../client/src/tbl";
import { dayNumber } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { findGuild, type Guild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { entryAt } from "../../requests";
import { resetTime } from "../../resetTime";
import { transientState } from "../../state";
import { takeBackCalls } from "../chat/lines";
import { cellNearCamp, freeSpot } from "./cells";
import { explorerOf, nextGuid, pushToGuild, worldOf } from "./state";

const POPULATE_EVERY = 180;
/** Of each monster, in ten-thousandths. */
const WHOLE = 10_000;

interface Ending {
  guildId: string;
  guid: string;
}

const clockOf = transientState((_: GameServer) => ({
  populators: [] as ((guild: Guild) => void)[],
  onGone: [] as ((guild: Guild, guid: string) => void)[],
}));

/** Runs when an event has left the map. */
export function onEventGone(server: GameServer, hook: (guild: Guild, guid: string) => void): void {
  clockOf(server).onGone.push(hook);
}

/**
 * Runs every few minutes and as an activity begins for the guilds with somebody online, and ahead of
 * whoever looks at a map.
 */
export function onPopulate(server: GameServer, populate: (guild: Guild) => void): void {
  clockOf(server).populators.push(populate);
}

export function populate(guild: Guild): void {
  const { events } = worldOf(guild);
  for (const { guid } of Object.values(events)) endIfDue(guild, guid);
  for (const one of clockOf(guild.server).populators) one(guild);
}

/** Whether a timed activity of the guild world runs now. */
export function isRunning(server: GameServer, activity: GuildActivity): boolean {
  const row = VQGuildWorldActivityTbl.getCfg(activity);
  const { openedAt, now } = server;
  return (
    row !== undefined &&
    isOpenAt(row, dayNumber(openedAt, now, resetTime())) &&
    isItsDay(row, openedAt, now) &&
    periodsOf(row, now).some((period) => period.isInTime(now))
  );
}

export interface NewEvent {
  type: unionSLGType;
  cfgid: number;
  /** Of the places kept for its kind (`VQGuildWorld.id`), else near the camp of `owner`. */
  spots?: number;
  owner?: Player;
  /** A cell that the caller has found free. */
  point?: number;
  /** It stays for ever without them. */
  seconds?: number;
}

/** None if there is no room for it. */
export function addEvent(guild: Guild, made: NewEvent): unionSLGEvent | undefined {
  const { type, cfgid, spots, owner, seconds = 0 } = made;
  const { now } = guild.server;
  const findCell = () =>
    spots ? freeSpot(guild, spots, rangeOf({ type, cfgid })) : owner && cellNearCamp(guild, owner);
  const point = made.point ?? findCell();
  if (!point) return undefined;
  const monster = monsterOf({ type, cfgid }, guild.data.level);
  const group = VQMonsterGroupTbl.getCfg(monster?.monstergroup ?? 0);
  const event = Object.assign(new unionSLGEvent(), {
    guid: nextGuid(guild, "event"),
    ...{ type, cfgid, point, time: now, endTime: seconds && now + seconds },
    xiezhuName: owner?.username ?? "",
    MonHps: (group?.monster ?? []).map((id) => (id ? WHOLE : 0)),
  });
  worldOf(guild).events[event.guid] = event;
  if (seconds) endAt(guild.server, event.endTime, { guildId: guild.id, guid: event.guid });
  tellEvent(guild, event);
  return event;
}

/** After each change of it. */
export function tellEvent(guild: Guild, event: unionSLGEvent): void {
  pushToGuild(guild, eCmdType.unionSLGEvent, { numbers: [0], texts: [toJson(event)] });
}

export function removeEvent(guild: Guild, guid: string): void {
  const { events, wounders } = worldOf(guild);
  const event = events[guid];
  if (!event) return;
  delete events[guid];
  delete wounders[guid];
  if (event.sharedAt) takeBackCalls(guild.server, guid);
  pushToGuild(guild, eCmdType.unionSLGEvent, { numbers: [1], texts: [toJson(event)] });
  for (const hook of clockOf(guild.server).onGone) hook(guild, guid);
}

/** An event of his guild, or one that only his radar shows. */
export function findTarget(player: Player, guid: string): unionSLGEvent | undefined {
  const guild = guildOf(player);
  const ofAll = guild && entryAt(worldOf(guild).events, guid);
  return ofAll ?? entryAt(explorerOf(player).radarEvents, guid);
}

/** Whether somebody is under way to it, or gathers for it. */
export const isWanted = (guild: Guild, guid: string): boolean =>
  Object.values(worldOf(guild).armies).some((own) => {
    const army = own[guid];
    return army && army.state !== unionSLGState.gohome;
  });

/** It goes when its time is over, but not while somebody is under way to it. */
export function endIfDue(guild: Guild, guid: string): void {
  const event = worldOf(guild).events[guid];
  if (!event?.endTime || event.endTime > guild.server.now) return;
  if (!isWanted(guild, guid)) removeEvent(guild, guid);
}

const endAt = alarm("guildEventEnds", (server, { guildId, guid }: Ending) => {
  const guild = findGuild(server, guildId);
  if (guild) endIfDue(guild, guid);
});

const populateAt = alarm("guildActivityBegins", populateAll);

export function eventClock(server: GameServer): void {
  server.schedule.every("guildWorldEvents", POPULATE_EVERY, () => {
    populateAll(server);
    // Whoever comes as an activity begins finds its monsters there.
    const { now } = server;
    const periods = VQGuildWorldActivityTbl.getAllCfg().flatMap((row) => periodsOf(row, now));
    const begins = new Set(periods.map(({ startTime }) => startTime));
    for (const time of begins)
      if (time > now && time <= now + POPULATE_EVERY) populateAt(server, time);
  });
}

function populateAll({ online }: GameServer): void {
  for (const guild of new Set(online.flatMap((player) => guildOf(player) ?? []))) populate(guild);
}
