/** Guilds by all that they have done to their boss, players by their heaviest fight. */
import { eCmdType, type MemberRankRow, toJson } from "../../../client/message/commands";
import { eUnionBossStatue } from "../../../client/message/enums";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import { VQGuildPersonalRankingRewardTbl, VQGuildRankingRewardTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild, guildOf, requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { zealOf } from "../../residents/zeal";
import { computeFight } from "../fights";
import { shared } from "../friends/ties";
import { rankRow } from "../guild/records";
import { sendMail } from "../mails";
import { bestBlow, hoursOf, hunterOf, lairOf, settings } from "./lair";
import { harmOf, lineupOf } from "./lineup";

const MAILS = { guild: 6503, personal: 6504 };
const LEAST_ROWS = 100;
/** A resident's fight does so many times his power; the guilds of residents have a day's worth of them. */
const HARM = { ofPower: 0.15, fights: 3, everySeconds: 900 };
/** Some meet him weak, or after his falls. */
const MOST_LUCK = 0.4;

/** Nobody watches the residents' own guilds: what they have done follows from their power and the hour. */
function guildHarm(guild: Guild): number {
  if (guild.members.some(({ isResident }) => !isResident)) return lairOf(guild).harm;
  const { server } = guild;
  const { begin = Infinity, end = Infinity } = hoursOf(server) ?? {};
  const steps = Math.floor((server.now - begin) / HARM.everySeconds);
  const share = begin <= server.now ? (steps * HARM.everySeconds) / (end - begin) : 1;
  return Math.round(powerOf(guild.members) * HARM.ofPower * HARM.fights * share);
}

/** Its number among what residents are keen on. */
const GUILD_BOSS = 65;

/** The residents go in threes as well, each with those next to him in strength. */
function best(player: Player): number {
  const guild = guildOf(player);
  if (!player.isResident || !guild) return bestBlow(player);
  const lair = lairOf(guild);
  if (lair.openedAt === 0) return 0;
  lair.share ||= shareOf(guild);
  const luck = 1 + MOST_LUCK * zealOf(player, GUILD_BOSS, lair.openedAt);
  return Math.round(powerOf(teamOf(guild, player)) * lair.share * luck);
}

/** As three of middling strength show it, before he is weak or has fallen. */
function shareOf(guild: Guild): number {
  const { boss } = lairOf(guild);
  const { maxHp: curHp } = boss;
  const fresh = { ...boss, curHp, killCount: 0, statue: eUnionBossStatue.normal };
  const byPower = guild.members.toSorted(byStrength);
  const fighters = teamOf(guild, byPower[Math.floor(byPower.length / 2)]);
  return harmOf(computeFight(lineupOf(guild, fighters, fresh), 1)) / powerOf(fighters);
}

function teamOf({ members }: Guild, leader: Player): Player[] {
  const residents = members.filter((one) => one.isResident || one === leader).toSorted(byStrength);
  const size = settings().guildbossteam;
  const first = Math.min(residents.indexOf(leader), residents.length - size);
  return residents.slice(Math.max(first, 0)).slice(0, size);
}

const byStrength = (a: Player, b: Player) => b.seen.combatPower - a.seen.combatPower;
const powerOf = (players: readonly Player[]) =>
  players.reduce((sum, { seen }) => sum + seen.combatPower, 0);

function ranked<T>(all: readonly T[], scoreOf: (one: T) => number): [T, number][] {
  return all
    .map((one): [T, number] => [one, scoreOf(one)])
    .filter(([, score]) => score > 0)
    .sort(([, a], [, b]) => b - a);
}

const rankedGuilds = (server: GameServer) => ranked(allGuilds(server), guildHarm);
const rankedPlayers = (server: GameServer) => ranked([...server.everybody], best);

const placeOf = <T>(list: [T, number][], one: T) => list.findIndex(([it]) => it === one) + 1;

/** The client reads the own score and reward in the list: it reaches as far. */
const upTo = <T>(own: T, list: [T, number][]) =>
  list.slice(0, Math.max(LEAST_ROWS, placeOf(list, own)));

export function bossRanks(server: GameServer): void {
  server.onCommand(eCmdType.unionBossRank, (player, [isPersonal]) => {
    const own = requireGuild(player);
    if (isPersonal) {
      const list = rankedPlayers(server);
      const datas = upTo(player, list).map(([{ data }, score]): MemberRankRow => ({
        ...shared(new userBaseInfo(), data),
        score,
      }));
      return { numbers: [1], texts: [toJson({ datas, selfRank: placeOf(list, player) })] };
    }
    const list = rankedGuilds(server);
    const datas = upTo(own, list).map(([guild, score]) => rankRow(guild, score));
    return { numbers: [0], texts: [toJson({ datas, selfRank: placeOf(list, own) })] };
  });
}

const hasFought = (player: Player, guild: Guild): boolean =>
  lairOf(guild).leavers.includes(player.username) ||
  (guildOf(player) === guild && hunterOf(player, guild).own.harm > 0);

export function payRanks(server: GameServer): void {
  rankedPlayers(server).forEach(([player], place) => {
    const reward = VQGuildPersonalRankingRewardTbl.findCFG(place + 1)?.reward;
    if (reward) sendMail(player, MAILS.personal, { values: [place + 1], reward, isPaid: false });
  });
  const guilds = rankedGuilds(server);
  for (const player of server.players) {
    // Of the guilds whose boss he has fought, the first pays him, also if he has left it.
    const place = guilds.findIndex(([guild]) => hasFought(player, guild));
    const reward = VQGuildRankingRewardTbl.findCFG(place + 1)?.reward;
    if (!reward) continue;
    const values = [place + 1, guilds[place][0].data.name];
    sendMail(player, MAILS.guild, { values, reward, isPaid: false });
  }
}
