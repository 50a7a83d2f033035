/** What the competition holds of its week: who has signed up, who meets whom, and who stands where. */
import { eCmdType, toJson, type CompetitionGroup } from "../../../client/message/commands";
import {
  cUnionRankingCompetitionUserInfo,
  type cUnionRankingCompetitionFightInfo,
} from "../../../client/message/vq/unionCompetition";
import { cUnionRankData } from "../../../client/message/vq/unionData";
import { stageAt, tierOf } from "../../../client/src/module/VQGuildGVG/rules";
import { type VQGuildGVGRankTbl, VQGuildGVGTbl } from "../../../client/src/tbl";
import { weekStart } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { findGuild, type Guild, guildOf } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { playerState, stateOf } from "../../state";
import { clothesOf } from "../faces";
import { shared } from "../friends/ties";
import { rankRow } from "../guild/records";
import { rankOf } from "./tier";

/** Two guilds on a match day, by their ids. The pairings stand once their fights begin. */
export interface Match {
  /**
   * Counted from 1 to MATCH_DAYS.
   */
  day: number;
  first: string;
  second: string;
  firstScore: number;
  secondScore: number;
  /**
   * Empty from the draw until seat fills it when the day's fights begin. The index is the place in
   * both line-ups.
   */
  bouts: cUnionRankingCompetitionFightInfo[];
}

const newWeek = (begun: number) => ({
  begun,
  /** Who has signed each guild up, by its id. */
  signed: {} as Record<string, string>,
  groups: [] as string[][],
  matches: [] as Match[],
  /** User names in their order, by the guild's id. */
  lineups: {} as Record<string, string[]>,
  /** What each player has won for his guild. */
  scores: {} as Record<string, number>,
  /** Who has had his pay of the week. */
  paid: [] as string[],
});
export type Week = ReturnType<typeof newWeek>;

/**
 * The state belongs to the server, so all features share one current week. Nobody should reach for
 * `week` directly, since only weekOf makes sure that it is the present one.
 */
const heldOf = stateOf("guildCompetition", (_: GameServer) => ({
  week: newWeek(0),
  /** Who met whom in the week before. */
  before: [] as Pick<Match, "first" | "second">[],
}));
/**
 * With a time of 0 the first staminaOf call finds the reset overdue and fills the count.
 */
const staminaState = playerState("competitionStamina", () => ({ count: 0, time: 0 }));

/**
 * No timer turns the week: the first call after weekStart has moved on does it. A Week kept across
 * that moment is stale, and what is written to it is lost, so callers fetch it anew.
 */
export function weekOf(server: GameServer): Week {
  const held = heldOf(server);
  const begun = weekStart(server.now);
  if (held.week.begun !== begun) {
    // This has to come before the week is replaced. Only the ids are kept, which is all that
    // haveMet needs.
    held.before = held.week.matches.map(({ first, second }) => ({ first, second }));
    held.week = newWeek(begun);
  }
  return held.week;
}

/** Whether they have met in one of these matches. */
export const haveMet = (
  matches: readonly Pick<Match, "first" | "second">[],
  one: Guild,
  other: Guild,
): boolean => matches.some((match) => hasGuild(match, one.id) && hasGuild(match, other.id));

/**
 * Does not turn the week itself. It is right only after weekOf has been called in the current
 * week, as opponentOf's callers do to get their Week.
 */
export const lastWeeksMatches = (server: GameServer): ReturnType<typeof heldOf>["before"] =>
  heldOf(server).before;

/**
 * Relies on each rank in the state having a row. payGroup keeps to this by setting only a rank
 * whose row it has found.
 */
export const tierRow = (guild: Guild): VQGuildGVGRankTbl => tierOf(rankOf(guild))!;

/**
 * Refills on reading, once per weekly reset, and what was left over does not add up. The held
 * object itself is returned, so that seat can take one off its count.
 */
export function staminaOf(player: Player): { count: number; time: number } {
  const held = staminaState(player);
  // Counted from resetTime, so this boundary need not fall together with that of weekOf.
  const reset = weekStart(player.server.now, resetTime());
  if (held.time < reset) Object.assign(held, { count: VQGuildGVGTbl.staminaMax ?? 0, time: reset });
  return held;
}

/**
 * Undefined until the groups are made, and afterwards for a guild that is in none.
 */
export const groupOf = (week: Week, guildId: string): string[] | undefined =>
  week.groups.find((group) => group.includes(guildId));

export const hasGuild = (
  { first, second }: Pick<Match, "first" | "second">,
  guildId: string,
): boolean => first === guildId || second === guildId;

/**
 * Adds up the guild's own side of its matches. With 3:1 as first and 2:5 as second it has 3 + 5 =
 * 8.
 */
export const scoreOf = (week: Week, guildId: string): number =>
  week.matches.reduce((sum, match) => {
    if (!hasGuild(match, guildId)) return sum;
    return sum + (match.first === guildId ? match.firstScore : match.secondScore);
  }, 0);

/**
 * Keeps the order given but drops the ids of dissolved guilds, so the result can be shorter than
 * the input and indexes need not agree.
 */
export const guildsIn = (server: GameServer, group: readonly string[]): Guild[] =>
  group.flatMap((id) => findGuild(server, id) ?? []);

/** The best first. Of equals, the stronger comes first. */
export function standings(server: GameServer, group: readonly string[]): cUnionRankData[] {
  const week = weekOf(server);
  return guildsIn(server, group)
    .map((guild) => rankRow(guild, scoreOf(week, guild.id)))
    .sort((a, b) => b.score - a.score || b.power - a.power);
}

/** The standings, and behind them whoever has dissolved since: the matches still name them. */
export function groupRows(server: GameServer, group: readonly string[]): cUnionRankData[] {
  const rows = standings(server, group);
  const gone = group.filter((id) => !rows.some(({ fId }) => fId === id));
  const batch = server.newestRealm;
  const rowOf = (fId: string) =>
    Object.assign(new cUnionRankData(), { fId, fName: "散了的团", batch });
  // Added after the sorting, so that the places of the remaining guilds do not shift.
  return [...rows, ...gone.map(rowOf)];
}

/**
 * In the order of the line-up. Empty for a guild without one, and a user name with no player
 * behind it is passed over.
 */
export function membersOf(server: GameServer, guildId: string): cUnionRankingCompetitionUserInfo[] {
  const { lineups, scores } = weekOf(server);
  return (lineups[guildId] ?? []).flatMap((username) => {
    const player = server.findPlayer(username);
    if (!player) return [];
    const record = shared(new cUnionRankingCompetitionUserInfo(), player.data);
    return Object.assign(record, clothesOf(player), {
      username,
      count: staminaOf(player).count,
      score: scores[username] ?? 0,
      power: player.data.combatPower,
      lv: player.data.cLv,
    });
  });
}

export function groupRecord(server: GameServer, group: readonly string[]): CompetitionGroup {
  // Looking at the first side is enough, since drawDay pairs guilds of the same group only.
  const matches = weekOf(server).matches.filter(({ first }) => group.includes(first));
  return {
    guilds: groupRows(server, group),
    matches: matches.map(({ day, first, second, firstScore, secondScore }) => ({
      ...{ day, first, second, firstScore, secondScore },
    })),
  };
}

export function infoFor(player: Player): Answer<eCmdType.unionRankingCompetitionInfo> {
  const { server } = player;
  const guild = guildOf(player);
  const week = weekOf(server);
  const group = guild && groupOf(week, guild.id);
  const rows = group ? groupRows(server, group) : [];
  const own = rows.find(({ fId }) => fId === guild?.id);
  // Matches are added day by day, so the last one found is the latest drawn, whether or not it has
  // been fought.
  const last = guild && week.matches.findLast((match) => hasGuild(match, guild.id));
  // Searched among groupRows, so an opponent that has dissolved is still found. Without a match
  // there is none.
  const other = rows.find(({ fId }) => last && fId !== guild.id && hasGuild(last, fId));
  const { count, time } = staminaOf(player);
  // The order of the numbers is their meaning. A guild without a group gets -1 as its index, which
  // otherwise counts from 0, and both texts stay empty.
  return {
    numbers: [
      stageAt(server.now),
      Number(group !== undefined),
      Number(guild !== undefined && guild.id in week.signed),
      own ? rows.indexOf(own) : -1,
      own?.score ?? 0,
      count,
      time,
    ],
    texts: [own ? toJson(own) : "", other ? toJson(other) : ""],
  };
}

/** Everything that the screens show, to whoever of the guild is online. */
export function tellGuild(guild: Guild): void {
  const { server, id, online } = guild;
  // Spares the sorting and serialising below when nobody would receive it.
  if (online.length === 0) return;
  const group = groupOf(weekOf(server), id);
  // Made once for the whole guild, while infoFor runs for each member because it holds his own
  // stamina.
  const rows = group && toJson(standings(server, group));
  const members = toJson(membersOf(server, id));
  for (const member of online) {
    member.push(eCmdType.unionRankingCompetitionInfo, infoFor(member));
    // Before the groups are made only the info goes out.
    if (!rows) continue;
    member.push(eCmdType.unionRankingCompetitionFightRank, { texts: [rows] });
    member.push(eCmdType.unionRankingCompetitionUserSignUp, { texts: [members] });
  }
}
