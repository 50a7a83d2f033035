/** The residents on the guild map: they march, lend a hand, and join whoever calls. */
import { alarm } from "../../alarm";
import { eCmdType } from "../../../client/message/commands";
import { unionSLGState, unionSLGType, UnitType } from "../../../client/message/enums";
import type { slgMassInfo } from "../../../client/message/vq/unionWorld";
import { marchCost } from "../../../client/src/module/VQGuildWorld/rules/targets";
import type { GameServer } from "../../GameServer";
import { findGuild, type Guild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { playerState } from "../../state";
import { awakeFirst, isOnline } from "../friends/presence";
import { hasArmies } from "./armies";
import { isWanted } from "./events";
import { canCome, onRally } from "./rallies";
import { hasAttacks, worldOf } from "./state";

const MARCH_EVERY = 75;
/** Of those who are about, at most so many march at a time, and so often one calls a rally. */
const MARCHING = { most: 5, rally: 0.15 };
/** So many answer a call. */
const ANSWERING = 2;
/** How long they think about it. */
const JOIN_AFTER = { first: 6, each: 9 };
/** Where a resident calls, the seats are the players' until so shortly before it sets off. */
const LAST_SECONDS = 20;
/** A letter lies over every screen: the residents ask a player by name no more often. */
const ASKED_EVERY = 4 * 3600;

const askedOf = playerState("guildRallyAsked", () => ({ at: 0 }));

interface Joining {
  guildId: string;
  rally: string;
  username: string;
}

const joinAt = alarm("guildRallyMates", (server, at: Joining) => {
  const resident = server.findPlayer(at.username);
  const rally = findGuild(server, at.guildId) && at.rally;
  if (resident && rally) server.act(resident, eCmdType.unionSLGMassJoin, [1], [rally]);
});

export function mates(server: GameServer): void {
  onRally(server, (guild, rally) => {
    const { guid, massUsername, inviteList, joinUsernames, endtime } = rally;
    const fits = (mate: Player) =>
      mate.username !== massUsername && !joinUsernames.includes(mate.username);
    const invited = guild.members.filter(
      (mate) => mate.isResident && fits(mate) && inviteList.includes(mate.username),
    );
    const free = guild.members.filter((mate) => mate.isResident && !hasArmies(guild, mate));
    const called = invited.length > 0 ? invited : awakeFirst(free.filter(fits)).slice(0, ANSWERING);
    const captain = server.findPlayer(massUsername);
    const isTheirs = captain?.isResident;
    if (isTheirs) thinkOfSomebody(guild, captain, rally);
    // While a captain's friends are about, the first half of the time is theirs.
    const hasFriends = guild.online.some(({ username }) => username !== massUsername);
    const theirTurn = hasFriends && invited.length === 0 ? (server.now + endtime) / 2 : server.now;
    const first = isTheirs ? endtime - LAST_SECONDS : Math.round(theirTurn) + JOIN_AFTER.first;
    called.forEach(({ username }, at) =>
      joinAt(server, first + at * JOIN_AFTER.each, {
        ...{ guildId: guild.id, rally: guid, username },
      }),
    );
  });

  server.schedule.every("guildMarches", MARCH_EVERY, () => {
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? [])))
      sendSomebody(guild);
  });
}

/** One who is about, and could come. */
function thinkOfSomebody(guild: Guild, captain: Player, rally: slgMassInfo): void {
  const { now } = guild.server;
  const guest = guild.online.find(
    (player) => now - askedOf(player).at >= ASKED_EVERY && canCome(player, rally),
  );
  if (!guest) return;
  const letter: [rally: string, user: string] = [rally.guid, guest.username];
  if (!guild.server.act(captain, eCmdType.unionMassInvite, [], letter)) askedOf(guest).at = now;
}

function sendSomebody(guild: Guild): void {
  const { server } = guild;
  const { armies, events } = worldOf(guild);
  const out = Object.values(armies).filter((own) =>
    Object.values(own).some(({ state }) => state !== unionSLGState.gohome),
  );
  const idle = idleIn(guild);
  if (idle.length === 0 || out.length >= MARCHING.most) return;
  const mate = server.chance.pick(idle);
  const calls = server.chance.random() < MARCHING.rally;
  const kinds = calls ? [unionSLGType.jijie] : [unionSLGType.monster, unionSLGType.xiezhu];
  // What somebody else is after is left to him.
  const targets = Object.values(events).filter(
    ({ guid, type, xiezhuName }) =>
      kinds.includes(type) && xiezhuName !== mate.username && !isWanted(guild, guid),
  );
  if (targets.length === 0) return;
  const target = server.chance.pick(targets);
  const { guid } = target;
  const cost = marchCost(target, guild.data.level);
  if (cost && !hasAttacks(mate, cost.of, cost.count)) return;
  if (calls) server.act(mate, eCmdType.unionSLGMass, [1, UnitType.None, 1], [guid]);
  else server.act(mate, eCmdType.unionSLGDispatch, [], [guid]);
}

const idleIn = (guild: Guild): Player[] =>
  guild.members.filter((mate) => mate.isResident && isOnline(mate) && !hasArmies(guild, mate));
