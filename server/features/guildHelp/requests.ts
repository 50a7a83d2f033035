/** What the members of a guild want help with. A feature posts a request and hears each hand that is lent. */
import { alarm } from "../../alarm";
import { eCmdType, type Json, toJson } from "../../../client/message/commands";
import { enumInvZ7Z8Str, type eUnionHelp, ServerCounter } from "../../../client/message/enums";
import { cUnionHelp, unionHelp } from "../../../client/message/vq/unionWorks";
import { VQGuildSettingTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  findGuild,
  type Guild,
  guildOf,
  onMemberEnter,
  onMemberLeave,
  requireGuild,
} from "../../guilds";
import { count, grant, times } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { playerState, stateOf, transientState } from "../../state";
import { distinctIn } from "../../requests";
import { awakeFirst, lastSeen } from "../friends/presence";
import { shared } from "../friends/ties";

/** A resident lends a hand to each request this often, as long as one is left who has not. */
const RESIDENTS_EVERY = 45;
/** Of what a resident wants, so many hands are left to real players. */
const LEFT_TO_PLAYERS = 2;
/**
 * Of what a player wants, one is left to those of the others who have played since yesterday: for so long, or
 * for half of its time.
 */
const LEFT_TO_FRIENDS = { hands: 1, seconds: 2 * SECONDS_PER_HOUR };
const LONGEST_LOG = 40;

type HelpHook = (owner: Player, request: unionHelp, helper: Player) => void;

const boardOf = stateOf("guildHelpBoard", (_: Guild) => ({
  requests: [] as unionHelp[],
  /** What was helped lately, the oldest first. */
  done: [] as unionHelp[],
  asked: 0,
}));
const helperOf = playerState("guildHelper", () => ({ today: 0, time: 0 }));
const deskOf = transientState((_: GameServer) => ({
  hooks: new Map<eUnionHelp, HelpHook>(),
}));

/** Runs for each member who helps a request of this kind, once he stands in its `useList`. */
export function onHelped(server: GameServer, type: eUnionHelp, hook: HelpHook): void {
  deskOf(server).hooks.set(type, hook);
}

/** Posts a request on the board of the player's guild. `str` tells what is helped. */
export function askForHelp(
  player: Player,
  type: eUnionHelp,
  str: string,
  { count: helpers, seconds }: { count: number; seconds: number },
): unionHelp {
  const guild = requireGuild(player);
  const { server, username } = player;
  const board = boardOf(guild);
  const guid = `${guild.id}_help${++board.asked}`;
  const request = Object.assign(new unionHelp(), {
    ...{ username, guid, type, str, time: server.now, validTime: seconds, count: helpers },
  });
  board.requests.push(request);
  tellBoard(guild);
  sendResident(server, server.now + RESIDENTS_EVERY, `${guild.id} ${guid}`);
  tellAt(server, server.now + seconds, guild.id);
  return request;
}

export function findHelp(player: Player, type: eUnionHelp, str: string): unionHelp | undefined {
  const guild = guildOf(player);
  return (
    guild &&
    openRequests(guild).find(
      (one) => one.username === player.username && one.type === type && one.str === str,
    )
  );
}

/** What is helped ends so much sooner, and the request for it too. */
export function shortenHelp(owner: Player, request: unionHelp, seconds: number): void {
  request.validTime -= seconds;
  tellAt(owner.server, request.time + request.validTime, requireGuild(owner).id);
}

/** What was helped is done, or has ended. */
export function endHelp(player: Player, type: eUnionHelp, str: string): void {
  const guild = guildOf(player);
  const request = findHelp(player, type, str);
  if (!guild || !request) return;
  takeDown(guild, ({ guid }) => guid === request.guid);
  tellBoard(guild);
}

const sendResident = alarm("guildHelpers", (server, place: string) => {
  const [guildId, guid] = place.split(" ");
  const guild = findGuild(server, guildId);
  const request = guild && openRequests(guild).find((one) => one.guid === guid);
  if (!request) return;
  const left = request.count - request.useList.length;
  if (server.findPlayer(request.username)?.isResident && left <= LEFT_TO_PLAYERS) return;
  const able = guild.members.filter((one) => canHelp(one, request));
  if (left > LEFT_TO_FRIENDS.hands || !able.some((one) => isFriendsTurn(one, request))) {
    // Each in turn: whoever has not helped for the longest time.
    const idle = able
      .filter(({ isResident }) => isResident)
      .toSorted((a, b) => helperOf(a).time - helperOf(b).time);
    const [helper] = awakeFirst(idle);
    if (!helper) return;
    server.act(helper, eCmdType.unionHelp, [], [toJson([guid])]);
  }
  sendResident(server, server.now + RESIDENTS_EVERY, place);
});

const isFriendsTurn = (member: Player, { time, validTime }: unionHelp): boolean =>
  !member.isResident &&
  member.server.now < time + Math.min(LEFT_TO_FRIENDS.seconds, validTime / 2) &&
  time - lastSeen(member) < SECONDS_PER_DAY;

/** The board is told when a request has run out. */
const tellAt = alarm("guildHelpEnds", (server, guildId: string) => {
  const guild = findGuild(server, guildId);
  if (!guild) return;
  takeDown(guild);
  tellBoard(guild);
});

export function helpRequests(server: GameServer): void {
  server.onNewDay((player) => {
    helperOf(player).today = 0;
    const guild = player.connection && guildOf(player);
    if (guild) tellHelper(player, boardTexts(guild));
  });

  onMemberEnter(server, (player, guild) => tellHelper(player, boardTexts(guild)));

  onMemberLeave(server, (player, guild) => {
    takeDown(guild, ({ username }) => username === player.username);
    tellBoard(guild);
  });

  server.onCommand(eCmdType.unionHelp, help);
}

const help: CommandHandler<eCmdType.unionHelp> = (player, _, [guids]) => {
  const { server } = player;
  const guild = requireGuild(player);
  const wanted = distinctIn(guids);
  const requests = openRequests(guild).filter(
    (one) => wanted.includes(one.guid) && canHelp(player, one),
  );
  if (requests.length === 0) refuse(Refused.AlreadyHelped);
  const held = helperOf(player);
  const { help_time = 0, help_reward = [] } = VQGuildSettingTbl;
  const paid = Math.min(requests.length, help_time - held.today);
  for (const request of requests) {
    request.useList.push(player.username);
    const owner = server.findPlayer(request.username);
    if (owner) deskOf(server).hooks.get(request.type as eUnionHelp)?.(owner, request, player);
    held.today++;
    count(player, ServerCounter.GuildHelps);
  }
  if (paid > 0) player.send(grant(player, times(help_reward, paid), enumInvZ7Z8Str.floatingText));
  held.time = server.now;
  takeDown(guild, (one) => one.useList.length >= one.count);
  tellBoard(guild);
  const isLeft = openRequests(guild).some((one) => canHelp(player, one));
  return { numbers: [held.today, held.time], texts: [isLeft ? "帮了一把" : ""] };
};

const canHelp = ({ username }: Player, request: unionHelp): boolean =>
  request.username !== username &&
  request.useList.length < request.count &&
  !request.useList.includes(username);

/** Those whose time is over are no longer there. */
function openRequests(guild: Guild): unionHelp[] {
  const { now } = guild.server;
  return boardOf(guild).requests.filter(({ time, validTime }) => time + validTime > now);
}

/** With those whose time is over. Whatever somebody has helped goes into the log. */
function takeDown(guild: Guild, isOver: (request: unionHelp) => boolean = () => false): void {
  const board = boardOf(guild);
  const open = openRequests(guild);
  const over = board.requests.filter((one) => !open.includes(one) || isOver(one));
  board.requests = board.requests.filter((one) => !over.includes(one));
  board.done = [...board.done, ...over.filter(({ useList }) => useList.length > 0)].slice(
    -LONGEST_LOG,
  );
}

/** The members' boards, each time that something on it changes. */
export function tellBoard(guild: Guild): void {
  const texts = boardTexts(guild);
  for (const member of guild.online) tellHelper(member, texts);
}

type BoardTexts = [open: Json<cUnionHelp[]>, done: Json<cUnionHelp[]>];

function boardTexts(guild: Guild): BoardTexts {
  const shown = (requests: unionHelp[]) =>
    toJson(
      requests.flatMap((request) => {
        const owner = guild.server.findPlayer(request.username);
        return owner ? Object.assign(shared(new cUnionHelp(), owner.seen), request) : [];
      }),
    );
  return [shown(openRequests(guild)), shown(boardOf(guild).done)];
}

function tellHelper(player: Player, texts: BoardTexts): void {
  const { today, time } = helperOf(player);
  player.push(eCmdType.unionHelpList, { numbers: [today, time], texts });
}
