/*
 * Puts ruins on the guild maps and pays out what comes of them. A ruin is an event in its guild's
 * world: it is placed by `newRuin`, gathered by its owner, then visited by mates who mind it and
 * by strangers who take a share, until the owner collects or the daily settlement mails it to him.
 * The event holds who has been there, while `hunterOf` holds each player's daily counts and the
 * ruins still due to him. Residents act through the same commands as players, driven by an alarm
 * that sets itself again.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eChatType,
  enumChatType,
  FunctionOpenType,
  RuinClaim,
  ServerCounter,
  unionSLGState,
  unionSLGType,
} from "../../../client/message/enums";
import type { unionSLGEvent } from "../../../client/message/vq/unionWorld";
import {
  hasRoom,
  isRuin,
  ownerReward,
  RUIN_GONE,
  setting,
  starRow,
  whyNoLoot,
  whyNoMinding,
  whyNoShare,
  whyNoTeam,
} from "../../../client/src/module/VQGuildRuinHunt/rules";
import { GuildActivity } from "../../../client/src/module/VQGuildWorld/rules/activities";
import {
  VQGuildRuinHuntEventTbl,
  VQGuildRuinSettingTbl,
  VQGuildWorldActivityTbl,
} from "../../../client/src/tbl";
import { dayStart, timeOfDay } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  findGuild,
  type Guild,
  guildOf,
  onMemberEnter,
  onMemberLeave,
  requireGuild,
} from "../../guilds";
import { count, drawByWeights, grant, hasEarnedFunction } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";
import { postCard } from "../chat/lines";
import { foeOf, wrong } from "../friends/foes";
import {
  addEvent,
  isRunning,
  onPopulate,
  onTarget,
  removeEvent,
  report,
  tellEvent,
} from "../guildWorld";
import { Spots } from "../guildWorld/cells";
import { isWanted } from "../guildWorld/events";
import { worldOf } from "../guildWorld/state";
import { sendMail } from "../mails";
import { countBy } from "./lootable";

const { GuildRuinHunt } = FunctionOpenType;
const { yiji } = unionSLGType;
const { yijicaiji } = unionSLGState;
/** A resident looks in after so many seconds, as long as something lies there. */
const VISITS = { soonest: 900, latest: 3600 };
const MINDED = 0.35;
/** The residents' ruins fall down after a while. */
const STANDS_SECONDS = 6 * 3600;
const NOBODY = "一阵风";

/**
 * Only `assists` and `loots` start anew each day. The other three have to last, as they decide
 * when he may share again and how many ruins come.
 */
const hunterOf = playerState("ruinHunter", () => ({
  assists: 0,
  loots: 0,
  sharedAt: 0,
  /** Up to when ruins have come for him. */
  foundAt: 0,
  /** So many he has not been at, and has nowhere: he has left their guild, or its country was full. */
  leftBehind: 0,
}));

/**
 * Ids rather than objects: the guild and the ruin are looked up again when the alarm rings, as
 * either may be gone by then.
 */
interface RuinPlace {
  guildId: string;
  guid: string;
}

const visitAt = alarm("ruinVisitors", (server, place: RuinPlace) => {
  const guild = findGuild(server, place.guildId);
  const event = guild && worldOf(guild).events[place.guid];
  // Returning here sets no further alarm, so the visits end once the ruin is gone or has no room
  // left.
  if (!guild || !event || !hasRoom(event)) return;
  // About 35 visits in 100 come from mates who mind the ruin, the rest from residents of other
  // guilds.
  const minds = server.chance.random() < MINDED;
  const isVisitor = (one: Player) => one.username !== event.xiezhuName;
  const visitors = server.residents.filter(
    (one) => isVisitor(one) && guildOf(one) && (guildOf(one) === guild) === minds,
  );
  if (minds) {
    const helper = visitors.length > 0 && server.chance.pick(visitors);
    // Going through the command keeps the residents to the same checks and daily counts as
    // players.
    if (helper) server.act(helper, eCmdType.unionRuinReward, [RuinClaim.Assistant], [event.guid]);
  } else {
    const owner = server.findPlayer(event.xiezhuName);
    const thief = owner && foeOf(owner, visitors);
    if (thief) server.act(thief, eCmdType.unionRuinSteal, [], [guild.id, event.guid]);
  }
  // The next visit is set whether or not this one found anybody or was accepted.
  awaitVisitor(server, place);
});

/** Ruins stand on the guild map for each member: he gathers there, mates mind them, others take a little. */
export function ruins(server: GameServer): void {
  onTarget(server, yiji, {
    check(player, event, guild) {
      const armies = Object.values(worldOf(guild).armies[player.username] ?? {});
      refuseIf(whyNoTeam(event, player.username, armies));
    },
    work: () => yijicaiji,
    settle([player], event, guild) {
      // The ruin stays on the map after the gathering: `isOver` marks it as ready for the owner to
      // collect, and only then may he claim it.
      event.isShow = event.isOver = true;
      tellEvent(guild, event);
      tellOwner(player, event, true, player);
      awaitVisitor(server, { guildId: guild.id, guid: event.guid });
      return true;
    },
  });

  // Members get their ruins before the residents fill up, so they come first where room is short.
  onPopulate(server, (guild) => {
    if (!isRunning(server, GuildActivity.Ruins)) return;
    for (const member of guild.members)
      if (!member.isResident && hasEarnedFunction(member, GuildRuinHunt, server.now))
        findRuins(member, guild);
    keepResidentsBusy(server, guild);
  });

  countBy(server, (guild, visitor) => {
    if (isRunning(server, GuildActivity.Ruins)) keepResidentsBusy(server, guild);
    // For a given visitor, ruins he has already taken from are left out; without one, every ruin
    // with room counts.
    const isOpen = (ruin: unionSLGEvent) =>
      hasRoom(ruin) && !(visitor && ruin.yijilueduo.includes(visitor.username));
    return ruinsOf(guild).filter(isOpen).length;
  });

  server.onNewDay((player) => {
    Object.assign(hunterOf(player), { assists: 0, loots: 0 });
    if (player.connection && guildOf(player)) tellCounts(player);
  });

  onMemberEnter(server, tellCounts);

  onMemberLeave(server, (player, guild) => {
    // If he has three ruins and one is finished, two are added to `leftBehind`, one is mailed, and
    // all three leave the map.
    const own = ruinsOf(guild, player);
    // The next guild's country has as many for him.
    hunterOf(player).leftBehind += own.filter(({ isOver }) => !isOver).length;
    for (const event of own) {
      mailReward(player, event);
      removeEvent(guild, event.guid);
    }
  });

  server.schedule.daily("ruinsEvening", resetTime(), () => {
    for (const player of server.players) {
      const guild = guildOf(player);
      for (const event of guild ? ruinsOf(guild, player) : []) {
        // Unfinished ruins stay for another day; only finished ones that nobody collected are
        // mailed and taken away.
        if (!event.isOver) continue;
        mailReward(player, event);
        removeEvent(guild!, event.guid);
      }
    }
  });

  server.onCommand(eCmdType.unionRuinReward, reward);
  server.onCommand(eCmdType.unionRuinSteal, steal);
  server.onCommand(eCmdType.unionRuinStealShare, stealShare);
}

/**
 * The next visitor comes between 15 minutes and an hour from now.
 */
const awaitVisitor = (server: GameServer, place: RuinPlace) =>
  visitAt(server, server.now + server.chance.int(VISITS.soonest, VISITS.latest), place);

const reward: CommandHandler<eCmdType.unionRuinReward> = (player, [kind], [guid]) => {
  const guild = requireGuild(player);
  const event = requireRuin(guild, guid);
  const row = rowOf(event);
  const held = hunterOf(player);
  const isOwner = event.xiezhuName === player.username;
  let reward = row.help_reward;
  if (kind === RuinClaim.Owner) {
    if (!isOwner) refuse(Refused.NoRight);
    if (!event.isOver) refuse(Refused.TooEarly);
    event.getReward = true;
    reward = ownerReward(row, event.yijilueduo.length);
    // Taking the ruin off the map is what prevents a second claim, as `requireRuin` no longer
    // finds it. The answer below still reads from the event in hand.
    removeEvent(guild, guid);
  } else {
    if (isOwner) refuse("自己的遗迹自己搬");
    // A ruin can be minded during the gathering or after it, but not before the owner's army has
    // begun.
    if (!isGathering(guild, event) && !event.isOver) refuse(Refused.ConditionUnmet);
    refuseIf(whyNoMinding(event, held.assists));
    held.assists++;
    event.byHelpName = player.username;
    count(player, ServerCounter.GuildHelps);
    tellEvent(guild, event);
  }
  return {
    numbers: [kind, held.assists, event.cfgid],
    texts: [guid, toJson(grant(player, reward)), event.byHelpName, toJson(event.yijilueduo)],
  };
};

const steal: CommandHandler<eCmdType.unionRuinSteal> = (player, _, [guildId, guid]) => {
  const { server } = player;
  const own = requireGuild(player);
  const guild = findGuild(server, guildId) ?? refuse(Refused.NoSuchGuild);
  if (guild === own) refuse("自己人的东西不拿");
  const event = requireRuin(guild, guid);
  const held = hunterOf(player);
  // Checked before anything changes, so a refused attempt costs none of the day's loots.
  refuseIf(whyNoLoot(event, player.username, held.loots));
  held.loots++;
  // This list matters later: its length goes into the owner's reward, and its names go into his
  // mail.
  event.yijilueduo.push(player.username);
  tellEvent(guild, event);
  const owner = server.findPlayer(event.xiezhuName);
  // The thief gets his loot even if the owner can no longer be found; only the grudge and the
  // report fall away.
  if (owner) {
    wrong(player, owner);
    tellOwner(owner, event, false, player);
  }
  const inv = toJson(grant(player, rowOf(event).loot_reward));
  return { numbers: [held.loots], texts: [guildId, guid, inv] };
};

const stealShare: CommandHandler<eCmdType.unionRuinStealShare> = (player, _, [guildId, guid]) => {
  const { server } = player;
  const own = requireGuild(player);
  const guild = findGuild(server, guildId) ?? refuse(Refused.NoSuchGuild);
  const event = requireRuin(guild, guid);
  refuseIf(whyNoShare(event.isOver, isGathering(guild, event)));
  const held = hunterOf(player);
  // `sharedAt` starts at 0, so the first share has no wait. It is set only after the card is
  // posted, so a refused try does not lengthen the wait.
  if (server.now - held.sharedAt < setting("share_time")) refuse(Refused.TooEarly);
  const { name: title, star_level: stars } = rowOf(event);
  const card = { guild: guildId, guid, title, stars };
  postCard(player, enumChatType.family, eChatType.GuildRuinHuntShare, card);
  held.sharedAt = server.now;
  // The first number is 1 for a ruin of another guild and 0 for one of his own.
  return {
    numbers: [Number(guild !== own), held.sharedAt],
    texts: [guildId, guid, toJson(event.yijilueduo)],
  };
};

/** Half of them have been there long enough for something to lie ready. */
function keepResidentsBusy(server: GameServer, guild: Guild): void {
  if (server.settings.idleResidents) return;
  const most = VQGuildWorldActivityTbl.getCfg(GuildActivity.Ruins)?.eachrefreshrangemonsternumber;
  const owners = new Set(ruinsOf(guild).map(({ xiezhuName }) => xiezhuName));
  const free = guild.members.filter((one) => one.isResident && !owners.has(one.username));
  // With 8 residents of whom 3 have a ruin, `free` holds 5 and `busy` is 3. If `most` is 5, two
  // more are placed.
  const busy = guild.members.filter((one) => one.isResident).length - free.length;
  for (let left = (most ?? 0) - busy; left > 0 && free.length > 0; left--) {
    // `splice` takes the owner out of `free`, so nobody is drawn twice in one round.
    const [owner] = free.splice(server.chance.int(0, free.length - 1), 1);
    const event = newRuin(owner, guild, STANDS_SECONDS);
    // One ruin that cannot be placed ends the round for this guild.
    if (!event) return;
    if (server.chance.random() < 0.5) {
      event.isShow = event.isOver = true;
      tellEvent(guild, event);
    } else server.act(owner, eCmdType.unionSLGDispatch, [], [event.guid]);
  }
}

function tellCounts(player: Player): void {
  const { assists, loots, sharedAt } = hunterOf(player);
  player.push(eCmdType.unionRuinInfo, { numbers: [assists, loots, sharedAt] });
}

const rowOf = ({ cfgid }: unionSLGEvent): VQGuildRuinHuntEventTbl =>
  VQGuildRuinHuntEventTbl.getCfg(cfgid) ?? refuse(Refused.Outdated);

const ruinsOf = (guild: Guild, owner?: Player): unionSLGEvent[] =>
  Object.values(worldOf(guild).events).filter(
    (event) => isRuin(event) && (!owner || event.xiezhuName === owner.username),
  );

function requireRuin(guild: Guild, guid: string): unionSLGEvent {
  const event = worldOf(guild).events[guid];
  // An event of another kind is refused just like a missing one, so these commands cannot touch
  // it.
  return event && isRuin(event) ? event : refuse(RUIN_GONE);
}

/**
 * Armies are kept by owner and then by event. One that is there in any other state, or none at
 * all, does not count as gathering.
 */
const isGathering = (guild: Guild, { guid, xiezhuName }: unionSLGEvent): boolean =>
  worldOf(guild).armies[xiezhuName]?.[guid]?.state === yijicaiji;

/** New ones come at fixed hours, as long as he has room for them. */
function findRuins(player: Player, guild: Guild): void {
  const { now } = player.server;
  const held = hunterOf(player);
  const row = starRow(player.data.cLv);
  const { fresh_time = [], max_show = 0 } = VQGuildRuinSettingTbl.getCfg() ?? {};
  // Only times later than `foundAt` are due, so a batch already received does not come again.
  const due = fresh_time
    .map((hour) => dayStart(now, timeOfDay(hour)))
    .filter((time) => time > held.foundAt);
  // Whoever was away for a day finds all its batches, and a newcomer the last one.
  const batches = held.foundAt > 0 ? due.length : Math.min(1, due.length);
  // With 3 batches of 2 and 1 left behind, 7 are coming. If `max_show` is 5 and 1 stands, 4 are
  // tried; should only 3 find a place, 1 is kept in `leftBehind`.
  const coming = batches * (row?.fresh_number ?? 0) + held.leftBehind;
  // Leaving here does not move `foundAt`, so batches that are due stay due.
  if (!row || coming === 0) return;
  let left = Math.min(coming, max_show - ruinsOf(guild, player).length);
  while (left > 0 && newRuin(player, guild)) left--;
  // The old `foundAt` is among the values, so it holds when nothing is due. `left` is below 0 when
  // more stand than `max_show` allows, hence the 0.
  Object.assign(held, { foundAt: Math.max(held.foundAt, ...due), leftBehind: Math.max(0, left) });
}

function newRuin(owner: Player, guild: Guild, seconds?: number): unionSLGEvent | undefined {
  const row = starRow(owner.data.cLv);
  if (!row) return undefined;
  // The kind is drawn by weight first; the ruin is then the first row with that kind and the star
  // for the owner's level.
  const kind = drawByWeights(owner.chance, row.fresh_type, row.type_weight);
  const ruin = VQGuildRuinHuntEventTbl.getAllCfg().find(
    ({ star_level, type }) => star_level === row.star && type === kind,
  );
  if (!ruin) return undefined;
  const made = { type: yiji, cfgid: ruin.id, spots: Spots.Ruins, owner, seconds };
  // Another's ruin makes way only for a resident or somebody online. For an absent owner it would
  // just swap one waiting ruin for another.
  const isHere = owner.isResident || owner.connection;
  return addEvent(guild, made) ?? (isHere && makeRoom(guild) ? addEvent(guild, made) : undefined);
}

/** In a full country a ruin that waits for an absent member goes, and is there again when he is. */
function makeRoom(guild: Guild): boolean {
  for (const { guid, xiezhuName, isOver } of ruinsOf(guild)) {
    const owner = guild.server.findPlayer(xiezhuName);
    // Finished ruins stay because a reward lies in them, and wanted ones are passed over too.
    if (!owner || owner.isResident || owner.connection || isOver || isWanted(guild, guid)) continue;
    // Noted before the ruin goes, so that `findRuins` gives its owner another in its place.
    hunterOf(owner).leftBehind++;
    removeEvent(guild, guid);
    return true;
  }
  return false;
}

function mailReward(player: Player, event: unionSLGEvent): void {
  if (!event.isOver || player.isResident) return;
  // Looters who can no longer be found drop out of the names, but still count in the reward. With
  // no names left, `NOBODY` stands in.
  const names = event.yijilueduo.flatMap(
    (username) => player.server.findPlayer(username)?.data.nickname ?? [],
  );
  sendMail(player, VQGuildRuinSettingTbl.getValue("maill_id") ?? 0, {
    values: [names.join("、") || NOBODY],
    reward: ownerReward(rowOf(event), event.yijilueduo.length),
    isPaid: false,
  });
}

/** The report of his own gathering, or of somebody who has been there since. */
function tellOwner(owner: Player, event: unionSLGEvent, isWin: boolean, who: Player): void {
  const { guid: eventGuid, point, type, cfgid: cfgID } = event;
  report(owner, { eventGuid, point, type, cfgID, isWin, usernames: [who.username] });
}
