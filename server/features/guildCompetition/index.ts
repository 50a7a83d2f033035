/*
 * Handles what players ask of the weekly competition between guilds: signing the guild up, taking
 * and changing places in its line-up, and reading groups and fights. All of it works on the record
 * of the week, which holds the guilds signed up, the line-ups and the matches. Each command first
 * checks the guild and, where something may change, the stage of the week; then it alters the
 * record and pushes the outcome to the online members. Line-ups are changed in place, and their
 * order decides who fights.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eUnionRankingCompetitionStatus as Stage,
  FunctionOpenType,
} from "../../../client/message/enums";
import { GuildRight, hasRight } from "../../../client/src/module/VQGuild/rules/rights";
import {
  fightersIn,
  MATCH_DAYS,
  placesIn,
  stageAt,
  whyClosed,
  whyLocked,
} from "../../../client/src/module/VQGuildGVG/rules";
import type { CommandHandler, GameServer } from "../../GameServer";
import { type Guild, onMemberLeave, positionOf, requireGuild } from "../../guilds";
import { requireFunction } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { matches, payLeaver } from "./matches";
import {
  groupOf,
  groupRecord,
  groupRows,
  guildsIn,
  hasGuild,
  infoFor,
  membersOf,
  standings,
  tierRow,
  weekOf,
} from "./week";

/** The weekly competition of the guilds: sign-up, groups, three evenings of fights, and their prizes. */
export function guildCompetition(server: GameServer): void {
  matches(server);

  onMemberLeave(server, (player, guild) => {
    // He is paid whether or not he stands in the line-up; the rest is only for those who do.
    payLeaver(player, guild);
    const { username } = player;
    const { lineups } = weekOf(server);
    if (!lineups[guild.id]?.includes(username)) return;
    lineups[guild.id] = lineups[guild.id].filter((one) => one !== username);
    tellMembers(guild);
  });

  server.onCommand(eCmdType.unionRankingCompetitionInfo, info);
  server.onCommand(eCmdType.unionRankingCompetitionSignUp, signUp);
  server.onCommand(eCmdType.unionRankingCompetitionUserSignUp, userSignUp);
  server.onCommand(eCmdType.unionRankingCompetitionAdjustPosition, adjustPosition);
  server.onCommand(eCmdType.unionRankingCompetitionOtherSignUp, otherSignUp);
  server.onCommand(eCmdType.unionRankingCompetitionGroupInfo, groupInfo);
  server.onCommand(eCmdType.unionRankingCompetitionFightRecordGet, fightRecordGet);
}

const info: CommandHandler<eCmdType.unionRankingCompetitionInfo> = (player) => {
  const { server } = player;
  const guild = requireGuild(player);
  const group = groupOf(weekOf(server), guild.id);
  if (group) {
    // Standings and line-up are pushed ahead of the answer, and only once the guild is in a group.
    const rows = toJson(standings(server, group));
    player.push(eCmdType.unionRankingCompetitionFightRank, { texts: [rows] });
    const members = toJson(membersOf(server, guild.id));
    player.push(eCmdType.unionRankingCompetitionUserSignUp, { texts: [members] });
  }
  return infoFor(player);
};

const signUp: CommandHandler<eCmdType.unionRankingCompetitionSignUp> = (player, _, [id]) => {
  const { server } = player;
  const guild = requireOpen(player);
  if (id !== guild.id) refuse(Refused.BadRequest);
  if (stageAt(server.now) !== Stage.SignUp) refuse("这周的报名截止了");
  const { signed } = weekOf(server);
  // One sign-up serves the whole guild, and the name of whoever made it is kept. The others online
  // get the same message as he does.
  if (guild.id in signed) refuse("团里已经报过名了");
  signed[guild.id] = player.username;
  const answer = { texts: [guild.id, player.username] as [string, string] };
  for (const member of guild.online)
    if (member !== player) member.push(eCmdType.unionRankingCompetitionSignUp, answer);
  return answer;
};

const userSignUp: CommandHandler<eCmdType.unionRankingCompetitionUserSignUp> = (player) => {
  const guild = requireOpen(player);
  const lineup = requireLineup(guild);
  if (lineup.includes(player.username)) refuse("你已经在队里了");
  takePlace(guild, lineup, player);
  tellMembers(guild, player);
  return { texts: [toJson(membersOf(player.server, guild.id))] };
};

const adjustPosition: CommandHandler<eCmdType.unionRankingCompetitionAdjustPosition> = (
  player,
  [to],
  [username],
) => {
  const { server } = player;
  const guild = requireOpen(player);
  const lineup = requireLineup(guild);
  // Places are counted from 0, so a tier with 10 of them takes 0 to 9.
  wholeNumber(to, 0, placesIn(tierRow(guild)) - 1);
  const from = lineup.indexOf(username);
  if (from < 0) refuse(Refused.Outdated);
  // A place beyond the end of the line-up is empty and gives no player, which counts as free for
  // him.
  const other = server.findPlayer(lineup[to] ?? "");
  // He may take a resident's place for himself; all else is for those who lead.
  const isHisOwn = username === player.username && (!other || other.isResident);
  if (!isHisOwn && !hasRight(positionOf(player), GuildRight.Works)) refuse(Refused.NoRight);
  // A filled place is swapped with his. For an empty one he goes to the end, since the line-up has
  // no gaps: of four, whoever asks for place 6 ends up at 3.
  if (to < lineup.length) [lineup[from], lineup[to]] = [lineup[to], lineup[from]];
  else lineup.push(...lineup.splice(from, 1));
  const members = toJson(membersOf(server, guild.id));
  const answer = {
    numbers: [server.now] as [number],
    texts: [player.username, username, members] as [string, string, typeof members],
  };
  for (const member of guild.online)
    if (member !== player) member.push(eCmdType.unionRankingCompetitionAdjustPosition, answer);
  return answer;
};

const otherSignUp: CommandHandler<eCmdType.unionRankingCompetitionOtherSignUp> = (
  player,
  _,
  [id],
) => {
  requireSameGroup(player, id);
  return { texts: [id, toJson(membersOf(player.server, id))] };
};

const groupInfo: CommandHandler<eCmdType.unionRankingCompetitionGroupInfo> = (player) => {
  const { server } = player;
  const group = groupOf(weekOf(server), requireGuild(player).id);
  // Before the groups are drawn up there is an empty text and no refusal.
  return { texts: [group ? toJson(groupRecord(server, group)) : ""] };
};

const fightRecordGet: CommandHandler<eCmdType.unionRankingCompetitionFightRecordGet> = (
  player,
  [day],
  [id],
) => {
  const { server } = player;
  wholeNumber(day, 1, MATCH_DAYS);
  const rows = groupRows(server, requireSameGroup(player, id));
  const match = weekOf(server).matches.find((one) => one.day === day && hasGuild(one, id));
  const rowOf = (guildId?: string) => rows.find(({ fId }) => fId === guildId);
  // The first row is that of the match's first guild, which need not be the one asked for. If no
  // match is found for that day, it is the asked guild's own, with no bouts and no opponent.
  const own = rowOf(match?.first ?? id) ?? refuse(Refused.NoSuchGuild);
  const other = rowOf(match?.second);
  return {
    numbers: [day],
    texts: [toJson(match?.bouts ?? []), toJson(own), other ? toJson(other) : ""],
  };
};

function requireOpen(player: Player): Guild {
  const { server } = player;
  requireFunction(player, FunctionOpenType.guildGVG, server.now);
  refuseIf(whyClosed(server.openedAt, server.now));
  return requireGuild(player);
}

/** The line-up, while it may be changed. */
function requireLineup(guild: Guild): string[] {
  // Gives the stored array itself, creating it if need be. Callers must change it in place,
  // because a copy would be lost.
  const { server, id } = guild;
  const week = weekOf(server);
  if (!groupOf(week, id)) refuse(Refused.TooEarly);
  refuseIf(whyLocked(stageAt(server.now)));
  return (week.lineups[id] ??= []);
}

/**
 * Players see only guilds of their own group. Without a group, even their own guild is refused.
 */
function requireSameGroup(player: Player, guildId: string): string[] {
  const group = groupOf(weekOf(player.server), requireGuild(player).id);
  return group?.includes(guildId) ? group : refuse(Refused.BadRequest);
}

/**
 * A real player fights: he takes the last place that a resident holds of those that fight against
 * every guild of the group. Once real players hold them all, he stands as near behind them as he can.
 */
function takePlace(guild: Guild, lineup: string[], { username, server }: Player): void {
  const tier = tierRow(guild);
  const group = guildsIn(server, groupOf(weekOf(server), guild.id) ?? [guild.id]);
  // The smallest number of fighters in the group counts, for places beyond it would not fight
  // against every guild. A name that is not found is treated as a resident and can be replaced.
  const fighters = Math.min(...group.map((one) => fightersIn(tierRow(one))));
  const isResident = (name: string) => server.findPlayer(name)?.isResident ?? true;
  const last = lineup.slice(0, fighters).findLastIndex(isResident);
  // If only players stand among the fighters, this is the first resident waiting behind them; the
  // newcomer goes in just before him.
  const place = last < 0 ? lineup.findIndex(isResident) : last;
  const isRoom = lineup.length < fighters;
  // While fighters are still lacking, or when no resident is left to give way, he is simply added
  // at the end, as long as the tier has a place.
  if (isRoom || place < 0) {
    if (lineup.length >= placesIn(tier)) refuse("队里站满了");
    lineup.push(username);
    return;
  }
  // A resident who made room is the first of those who wait: no other player moves for him.
  const resident = last < 0 ? [] : lineup.splice(place, 1);
  // Take three fighters and R1, P, R2, R3: R2 is the last resident who fights. The newcomer N gets
  // his place, and R2 comes back right behind the fighters, which gives R1, P, N, R2, R3. If the
  // tier has only four places, R3 is dropped.
  lineup.splice(place, 0, username);
  lineup.splice(fighters, 0, ...resident);
  // Whoever waits at the end goes home.
  if (lineup.length > placesIn(tier)) lineup.splice(lineup.findLastIndex(isResident), 1);
}

/**
 * The list is made once and sent to all who are online, except the one who gets it as his answer.
 */
function tellMembers(guild: Guild, except?: Player): void {
  const members = toJson(membersOf(guild.server, guild.id));
  for (const member of guild.online)
    if (member !== except)
      member.push(eCmdType.unionRankingCompetitionUserSignUp, { texts: [members] });
}
