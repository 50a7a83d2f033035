/** The residents in the guilds of real players: they come, greet, and write their names on the day's list. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { enumChatType, eUnionJob, RenameKind } from "../../../client/message/enums";
import { GuideChgNicknameMSG } from "../../../client/message/game/GLoginMsg";
import { bearsName, membersAt } from "../../../client/src/module/VQGuild/rules";
import type { GameServer } from "../../GameServer";
import {
  allGuilds,
  findGuild,
  type Guild,
  guildOf,
  leaveGuild,
  onMemberJoin,
  onMemberLeave,
  positionOf,
} from "../../guilds";
import type { Player } from "../../Player";
import { WELCOMES } from "../chat/sayings";
import { remark, remarkInGuild } from "../chat/smallTalk";
import { tellNewFace } from "../faces";
import { isOnline } from "../friends/presence";
import { playerState } from "../../state";
import { noteFarewell, sentAwayBy, waitingAt } from "./applications";
import { onceADay } from "./duties";
import { noteNewName } from "./sameName";
import { signsOf } from "./signIn";

/** A new guild soon has a few, then one now and then. No more than so many wait to be let in. */
const COMING = { first: 40, soon: 90, later: 3600, few: 5, waiting: 3 };
/** Of a guild's places; the rest is for real players. */
const MOST_OF_THEM = 0.6;
const LEAST_LEVEL = 12;
/**
 * So many can fight for a guild. Where nobody is free, a player's guild is brought up to it by the
 * residents' own, which keep as many themselves.
 */
const CREW = 10;
const EVERY = 600;
/** So many characters of a guild's name are enough to tell it by. */
const SHARED = 2;

const ownNameOf = playerState("nameBeforeGuilds", () => ({ nickname: "" }));

const come = alarm<string>("guildNewcomer", (server, id) => {
  const guild = findGuild(server, id);
  if (!guild || server.findPlayer(guild.data.leader)?.isResident) return;
  const sentAway = sentAwayBy(guild);
  const waiting = waitingAt(guild).filter(({ isResident }) => isResident);
  const residents = [...guild.members.filter(({ isResident }) => isResident), ...waiting];
  const places = membersAt(guild.data.level);
  const isClosed =
    server.settings.idleResidents ||
    waiting.length >= COMING.waiting ||
    residents.length >= places * MOST_OF_THEM ||
    guild.data.usernames.length >= places;
  const known = [...sentAway, ...waiting.map(({ username }) => username)];
  const isSmall = guild.data.usernames.length + waiting.length < CREW;
  const newcomer = isClosed ? undefined : findNewcomer(guild, known, isSmall);
  if (newcomer) {
    leaveGuild(newcomer);
    server.act(newcomer, eCmdType.unionJoin, [], [toJson([id])]);
  }
  // Whoever has sent some away has fewer coming.
  const isSoon = residents.length < COMING.few && sentAway.length === 0;
  come(server, server.now + (isSoon ? COMING.soon : COMING.later), id);
});

export function mates(server: GameServer): void {
  onMemberJoin(server, (player, guild) => {
    if (player.isResident) return remarkInGuild(guild, "joined", [player]);
    if (guild.data.leader === player.username)
      return come(server, server.now + COMING.first, guild.id);
    const awake = awakeIn(guild);
    if (awake.length > 0)
      remark(player.chance.pick(awake), enumChatType.family, player.chance.pick(WELCOMES));
  });

  onMemberLeave(server, (player, guild) => {
    if (!player.isResident) return;
    takeOwnName(player);
    noteFarewell(player, guild);
  });

  onceADay(
    server,
    "guildSigns",
    (member) => signsOf(member).count === 0,
    (member) => server.act(member, eCmdType.unionSign, [0]),
  );
  server.schedule.every("guildNames", EVERY, () => {
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? []))) {
      if (guild.data.namePrefix === "") shareName(guild);
      takeName(awakeIn(guild), guild);
    }
  });
}

/** A resident who leads has his guild share the beginning of its name, so that its players can bear it too. */
function shareName({ data, server }: Guild): void {
  const leader = server.findPlayer(data.leader);
  const prefix = [...data.name].slice(0, SHARED).join("");
  if (leader?.isResident)
    server.act(leader, eCmdType.unionSet, [], ["", "", "", "", prefix, "", ""]);
}

const awakeIn = ({ members }: Guild): Player[] =>
  members.filter((member) => member.isResident && isOnline(member));

/**
 * One after the other takes the name that the guild shares, each from the name that he came with. He goes
 * by that again once the guild shares none.
 */
function takeName(members: Player[], { data, server }: Guild): void {
  const { namePrefix } = data;
  if (namePrefix === "") return void members.some(takeOwnName);
  // Who cannot bear it, as somebody else does, stands in nobody's way.
  members.some((next) => {
    const { nickname, headIcon, headUrl, sex, curChat: chat } = next.seen;
    if (bearsName(nickname, namePrefix)) return false;
    const own = (ownNameOf(next).nickname ||= nickname);
    const request = { headIcon, headUrl, sex, chat, nickname: namePrefix + own };
    const type = RenameKind.ForcedByGuild;
    return server.act(next, GuideChgNicknameMSG.with({ ...request, type })) === undefined;
  });
}

/** Whether he has gone by another one until now. */
function takeOwnName(resident: Player): boolean {
  const { data, server } = resident;
  const [before, own] = [data.nickname, ownNameOf(resident).nickname || data.nickname];
  if (server.everybody.some((one) => one.seen.nickname === own)) return false; // he himself, mostly
  data.nickname = own;
  noteNewName(resident, before);
  tellNewFace(resident);
  return true;
}

function findNewcomer(
  { data, server }: Guild,
  known: readonly string[],
  isSmall: boolean,
): Player | undefined {
  const fits = (resident: Player) =>
    !known.includes(resident.username) &&
    resident.seen.shipGrade >= LEAST_LEVEL &&
    resident.seen.combatPower >= data.combatLimit;
  const free = server.residents.filter((resident) => !guildOf(resident) && fits(resident));
  if (free.length > 0) return server.chance.pick(free);
  if (!isSmall) return undefined;
  // The largest guild gives first, of its weakest, and none that a player is in.
  const [leaving] = allGuilds(server)
    .map(({ members }) => members)
    .filter((members) => members.length > CREW && members.every(({ isResident }) => isResident))
    .toSorted((a, b) => b.length - a.length)
    .flatMap((members) => members.toSorted((a, b) => a.seen.combatPower - b.seen.combatPower))
    .filter((one) => positionOf(one) === eUnionJob.member && fits(one));
  return leaving;
}
