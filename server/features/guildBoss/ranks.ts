/** Guilds by all that they have done to their boss, players by their heaviest fight. */
import { eCmdType, type MemberRankRow, toJson } from "../../../client/message/commands";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import { VQGuildPersonalRankingRewardTbl, VQGuildRankingRewardTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild, guildOf, requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { shared } from "../friends/ties";
import { rankRow } from "../guild/records";
import { sendMail } from "../mails";
import { bestBlow, hoursOf, hunterOf, lairOf } from "./lair";

const MAILS = { guild: 6503, personal: 6504 };
const LEAST_ROWS = 100;
/** A resident's fight does so many times his power; the guilds of residents have a day's worth of them. */
const HARM = { ofPower: 0.15, fights: 3, everySeconds: 900 };

/** Nobody watches the residents' own guilds: what they have done follows from their power and the hour. */
function guildHarm(guild: Guild): number {
  if (guild.members.some(({ isResident }) => !isResident)) return lairOf(guild).harm;
  const { server } = guild;
  const { begin = Infinity, end = Infinity } = hoursOf(server) ?? {};
  const steps = Math.floor((server.now - begin) / HARM.everySeconds);
  const share = begin <= server.now ? (steps * HARM.everySeconds) / (end - begin) : 1;
  const power = guild.members.reduce((sum, { data }) => sum + data.combatPower, 0);
  return Math.round(power * HARM.ofPower * HARM.fights * share);
}

function best(player: Player): number {
  const blow = bestBlow(player);
  if (blow || !player.isResident || !guildOf(player)) return blow;
  return Math.round(player.data.combatPower * HARM.ofPower);
}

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

export function payRanks(server: GameServer): void {
  rankedPlayers(server).forEach(([player], place) => {
    const reward = VQGuildPersonalRankingRewardTbl.findCFG(place + 1)?.reward;
    if (reward) sendMail(player, MAILS.personal, { values: [place + 1], reward, isPaid: false });
  });
  rankedGuilds(server).forEach(([guild], place) => {
    const reward = VQGuildRankingRewardTbl.findCFG(place + 1)?.reward;
    for (const member of guild.members)
      if (reward && hunterOf(member, guild).own.harm > 0)
        sendMail(member, MAILS.guild, { values: [place + 1], reward, isPaid: false });
  });
}
