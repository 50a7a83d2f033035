/** The week's course: groups, opponents, the fights of the evenings, and what is paid for them. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { BoutWinner, FightRecordType, FunctionOpenType } from "../../../client/message/enums";
import { cUnionRankingCompetitionFightInfo } from "../../../client/message/vq/unionCompetition";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import {
  BOUT_SECONDS,
  DAYS_TO_WIN,
  fightersIn,
  groupEnd,
  GROUPING_SECONDS,
  hoursOf,
  isHeld,
  MATCH_DAYS,
  placesIn,
  pointsAt,
  winnerOf,
} from "../../../client/src/module/VQGuildGVG/rules";
import { VQGuildGVGRankTbl, VQGuildGVGTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY, weekday, weekStart } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { allGuilds, findGuild, type Guild, LEFT_MAIL } from "../../guilds";
import { againstPlayer, computeFight, keepFightRecord } from "../fights";
import { shared } from "../friends/ties";
import { tellGuild as tellRecord } from "../guild/news";
import { powerOf } from "../guild/records";
import type { Player } from "../../Player";
import { hasEarnedFunction } from "../../players";
import { sendMail } from "../mails";
import { rankOf, setRank } from "./tier";
import {
  guildsIn,
  haveMet,
  lastWeeksMatches,
  type Match,
  scoreOf,
  staminaOf,
  standings,
  tellGuild,
  tierRow,
  type Week,
  weekOf,
} from "./week";

const { None, First, Second } = BoutWinner;
const GROUP_SIZE = 8;
const WHOLE = 10_000;
const FIGHTS = 3;
/** Rather than last week's opponent, a guild meets one that is off by this factor more. */
const TIRED_OF = 1.6;

interface Step {
  day: number;
  /** The pairing that is due; none for the awards. */
  bout?: number;
}

const next = alarm("competitionBout", (server, { day, bout }: Step) => {
  const { now } = server;
  if (bout === undefined) {
    endDay(server, day);
    if (day < MATCH_DAYS) next(server, hoursOf(now, day + 1).fight, { day: day + 1, bout: 0 });
    return;
  }
  if (bout === 0) seat(server, day);
  const isLast = !fight(server, day, bout);
  if (isLast) next(server, hoursOf(now, day).award, { day });
  else next(server, now + BOUT_SECONDS, { day, bout: bout + 1 });
});

export function matches(server: GameServer): void {
  // The time is the same every week.
  const end = groupEnd(server.now);

  const second = (end - weekStart(end)) % SECONDS_PER_DAY;

  // Where a resident leads, nobody is told that his guild has missed it.
  server.schedule.weekly("competitionSignUpEnds", weekday(end), second - GROUPING_SECONDS, () => {
    if (!isHeld(server.openedAt, server.now)) return;
    const { signed } = weekOf(server);
    for (const guild of allGuilds(server)) {
      const { leader } = guild.data;
      if (server.findPlayer(leader)?.isResident) signed[guild.id] ??= leader;
      tellGuild(guild);
    }
  });

  server.schedule.weekly("competitionGroups", weekday(end), second, () => {
    if (!isHeld(server.openedAt, server.now)) return;
    makeGroups(server);
    next(server, hoursOf(server.now, 1).fight, { day: 1, bout: 0 });
  });
}

const isWatched = (guild: Guild): boolean => guild.members.some(({ isResident }) => !isResident);

function makeGroups(server: GameServer): void {
  const week = weekOf(server);
  const signed = guildsIn(server, Object.keys(week.signed)).toSorted(
    (a, b) => rankOf(b) - rankOf(a) || powerOf(b) - powerOf(a),
  );
  const count = Math.ceil(signed.length / GROUP_SIZE);
  // Of the same size, so that no guild is left alone in the last.
  const size = Math.ceil(signed.length / count);
  week.groups = Array.from({ length: count }, (_, at) =>
    signed.slice(at * size, (at + 1) * size).map(({ id }) => id),
  );
  for (const guild of signed) week.lineups[guild.id] = residentsOf(guild);
  drawDay(server, 1);
}

/** The residents line up at once, the strongest in front. They make room for real players. */
function residentsOf(guild: Guild): string[] {
  return guild.members
    .filter(({ isResident }) => isResident)
    .toSorted((a, b) => b.seen.combatPower - a.seen.combatPower)
    .slice(0, placesIn(tierRow(guild)))
    .map(({ username }) => username);
}

/**
 * Everybody meets somebody new, as near to his own power as there is, and whom he has not met last week.
 * Who is watched comes first.
 */
function drawDay(server: GameServer, day: number): void {
  const week = weekOf(server);
  for (const group of week.groups) {
    const rows = standings(server, group);
    const free = rows
      .flatMap(({ fId }) => findGuild(server, fId) ?? [])
      .toSorted((a, b) => Number(isWatched(b)) - Number(isWatched(a)));
    while (free.length > 1) {
      const guild = free.shift()!;
      const other = opponentOf(week, guild, free);
      free.splice(free.indexOf(other), 1);
      const scores = { firstScore: 0, secondScore: 0 };
      week.matches.push({ day, first: guild.id, second: other.id, ...scores, bouts: [] });
    }
  }
  for (const guild of guildsIn(server, week.groups.flat())) tellGuild(guild);
}

export function opponentOf(week: Week, guild: Guild, others: readonly Guild[]): Guild {
  const power = Math.max(1, powerOf(guild));
  const [least, most] = tierRow(guild).matchingRange.map((share) => share / WHOLE);
  const hasMet = (other: Guild) => haveMet(week.matches, guild, other);
  const last = lastWeeksMatches(guild.server);
  /** 0 within the range of its division. */
  const distance = (other: Guild) => {
    const ratio = Math.max(1, powerOf(other)) / power;
    return ratio < least ? Math.log(least / ratio) : Math.max(0, Math.log(ratio / most));
  };
  const strain = (other: Guild) =>
    distance(other) + (haveMet(last, guild, other) ? Math.log(TIRED_OF) : 0);
  return others.toSorted(
    (a, b) => Number(hasMet(a)) - Number(hasMet(b)) || strain(a) - strain(b),
  )[0];
}

/** From now on the line-ups stand. Each place meets the same place of the other side. */
function seat(server: GameServer, day: number): void {
  const week = weekOf(server);
  const ready = (guildId: string) =>
    (week.lineups[guildId] ?? []).filter((username) => {
      const player = server.findPlayer(username);
      return player !== undefined && staminaOf(player).count > 0;
    });
  for (const match of week.matches.filter((one) => one.day === day)) {
    const sides = [match.first, match.second];
    // For a guild that has dissolved since nobody comes: the other one wins all of its places.
    const guilds = guildsIn(server, sides);
    const places = Math.min(...guilds.map((guild) => fightersIn(tierRow(guild))));
    const [first, second] = sides.map((id) => ready(id).slice(0, places));
    match.bouts = Array.from({ length: Math.max(first.length, second.length) }, (_, place) =>
      Object.assign(new cUnionRankingCompetitionFightInfo(), {
        firstUser: userRecord(server, first[place]),
        secondUser: userRecord(server, second[place]),
      }),
    );
    for (const username of [...first, ...second]) staminaOf(server.findPlayer(username)!).count--;
  }
  for (const guild of guildsIn(server, week.groups.flat())) tellGuild(guild);
}

function userRecord(server: GameServer, username = ""): userBaseInfo {
  const player = server.findPlayer(username);
  return player ? shared(new userBaseInfo(), player.data) : new userBaseInfo();
}

/** Fights the pairing at that place of every match. False after the last. */
function fight(server: GameServer, day: number, place: number): boolean {
  const week = weekOf(server);
  const today = week.matches.filter((match) => match.day === day);
  for (const match of today) {
    const bout = match.bouts.at(place);
    const [first, second] = [match.first, match.second].map((id) => findGuild(server, id));
    if (!bout) continue;
    // It may also dissolve in the middle of the evening.
    if (!first) bout.firstUser = new userBaseInfo();
    if (!second) bout.secondUser = new userBaseInfo();
    const { firstUser, secondUser } = bout;
    const guilds = [first, second].flatMap((guild) => guild ?? []);
    const isContested = firstUser.username !== "" && secondUser.username !== "";
    if (isContested) settle(server, bout, guilds.some(isWatched));
    const winner = isContested ? winnerOf(bout) : firstUser.username ? First : Second;
    const guild = winner === First ? first : second;
    const { username } = winner === First ? firstUser : secondUser;
    if (!guild || !username) continue;
    const points = pointsAt(place, tierRow(guild));
    match[winner === First ? "firstScore" : "secondScore"] += points;
    week.scores[username] = (week.scores[username] ?? 0) + points;
    announce(match, place, guilds);
  }
  return today.some(({ bouts }) => bouts.length > place + 1);
}

/**
 * Three fights at the most, in which they change sides: who stands on the left acts first. Where
 * nobody watches, residents among themselves, their power tells how it has gone.
 */
function settle(
  server: GameServer,
  bout: cUnionRankingCompetitionFightInfo,
  isWatched: boolean,
): void {
  const players = [bout.firstUser, bout.secondUser].map(({ username }) =>
    server.findPlayer(username),
  );
  if (!players[0] || !players[1]) return;
  for (let round = 0; round < FIGHTS && winnerOf(bout) === None; round++) {
    const [left, right] = (round % 2 === 0 ? players : players.toReversed()) as [Player, Player];
    let isWin = server.chance.random() < oddsOf(left, right);
    if (isWatched) {
      const fought = computeFight(againstPlayer(left, right), server.chance.int(0, 2 ** 31 - 1));
      isWin = fought.isWin;
      bout.fightGUID[round] = keepFightRecord(server, FightRecordType.GuildGVG, fought.result);
    }
    bout.win[round] = (isWin ? left : right) === players[0] ? First : Second;
    bout.teams.push([left.username, right.username]);
  }
}

/** Twice the power wins eight times out of nine. */
function oddsOf({ seen: one }: Player, { seen: other }: Player): number {
  const [a, b] = [one.combatPower ** 3, other.combatPower ** 3];
  return a + b > 0 ? a / (a + b) : 0.5;
}

function announce(match: Match, place: number, guilds: readonly Guild[]): void {
  const { day, bouts, first, second, firstScore, secondScore } = match;
  for (const member of guilds.flatMap(({ online }) => online))
    member.push(eCmdType.unionRankingCompetitionFightRecord, {
      numbers: [day, place, firstScore, secondScore],
      texts: [toJson(bouts[place]), first, second],
    });
}

function endDay(server: GameServer, day: number): void {
  if (day < MATCH_DAYS) return drawDay(server, day + 1);
  const { groups } = weekOf(server);
  for (const group of groups) payGroup(server, group);
  for (const guild of guildsIn(server, groups.flat())) tellGuild(guild);
}

/** Whoever has lined up is paid, and the guild may change its division. */
function payGroup(server: GameServer, group: readonly string[]): void {
  const week = weekOf(server);
  const [resultMail, divisionMail] = VQGuildGVGTbl.mail ?? [];
  for (const [at, { fId }] of standings(server, group).entries()) {
    const guild = findGuild(server, fId);
    if (!guild) continue;
    const place = at + 1;
    const tier = tierRow(guild);
    const lineup = week.lineups[fId] ?? [];
    const winReward = daysWon(week, fId) >= DAYS_TO_WIN ? tier.winReward : [];
    const members = guild.members.filter(({ username }) => lineup.includes(username));
    const hoarse = Math.min(lineup.length, fightersIn(tier));
    for (const member of members) {
      const reward = [...(takesPay(week, member) ? tier.reward : []), ...winReward];
      sendMail(member, resultMail, { values: [place, hoarse], reward, isPaid: false });
    }

    const isPromoted = place <= tier.advanceRank && scoreOf(week, fId) > 0;
    const isRelegated = tier.demoteRank > 0 && place >= tier.demoteRank;
    const next = VQGuildGVGRankTbl.getCfg(tier.rankId + Number(isPromoted) - Number(isRelegated));
    if (!next || next === tier) continue;
    setRank(guild, next.rankId);
    tellRecord(guild);
    for (const member of guild.members)
      if (hasEarnedFunction(member, FunctionOpenType.guildGVG, server.now))
        sendMail(member, divisionMail, { values: [next.beizhu], reward: [], isPaid: false });
  }
}

/** Whoever leaves a guild for which he has fought this week has his pay at once, but for the winners' part. */
export function payLeaver(player: Player, guild: Guild): void {
  const week = weekOf(guild.server);
  const hasFought = week.matches.some(({ first, second, bouts }) =>
    bouts.some(
      ({ firstUser, secondUser }) =>
        (first === guild.id && firstUser.username === player.username) ||
        (second === guild.id && secondUser.username === player.username),
    ),
  );
  if (hasFought && takesPay(week, player))
    sendMail(player, LEFT_MAIL, { reward: tierRow(guild).reward, isPaid: false });
}

/** Once a week, whichever guilds he stands up for. */
function takesPay({ paid }: Week, { username }: Player): boolean {
  if (paid.includes(username)) return false;
  paid.push(username);
  return true;
}

const daysWon = (week: Week, guildId: string): number =>
  week.matches.filter(({ first, second, firstScore, secondScore }) =>
    first === guildId ? firstScore > secondScore : second === guildId && secondScore > firstScore,
  ).length;
