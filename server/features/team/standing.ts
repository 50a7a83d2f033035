/** What team play keeps for each player beside his rooms. */
import { eCmdType, type TeamGrades, toJson } from "../../../client/message/commands";
import { eTeambattleType } from "../../../client/message/enums";
import { ticketsNow } from "../../../client/src/module/VQTeam/rules";
import {
  furthestExploreEvent,
  VQExploreEventSpecialTbl,
  VQTeamFightSettingTbl,
  VQTeamTreasureMainTbl,
  VQTeamTreasureSetTbl,
} from "../../../client/src/tbl";
import { daysBetween } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";

/** So many refusals of a match within an hour bar him from the next. */
const MOST_REFUSALS = 3;
const REFUSAL_SECONDS = 3600;
/** One player in so many brings luck, each day others. */
const LUCKY_ONE_IN = 8;

export const standingOf = playerState("team", () => ({
  tickets: VQTeamTreasureSetTbl.joinCount_max ?? 0,
  ticketsTime: 0,
  ticketsBought: 0,
  boughtAt: 0,
  tokens: 0,
  tokenClaimedAt: 0,
  /** Goals without a ticket whose card has been turned. */
  paidToday: [] as string[],
  /** When he has refused a match. */
  refusals: [] as number[],
  barredUntil: 0,
  /** The best grades, and those up to which the first-time rewards are claimed. */
  history: {} as TeamGrades,
  maxHistory: {} as TeamGrades,
  /** By land, the row up to which it is unlocked. */
  unlocked: {} as Record<string, number>,
  passedGates: [] as number[],
  /** By row, the claimed tiers of the town's own reward. */
  townRewards: {} as Record<string, boolean[]>,
}));

export function standings(server: GameServer): void {
  server.onNewDay((player) => {
    const standing = standingOf(player);
    standing.tickets = ticketsNow(standing.tickets, true);
    standing.ticketsTime = server.now;
    standing.ticketsBought = 0;
    standing.paidToday = [];
    // The lord on the map is to be talked round anew.
    delete standing.history[eTeambattleType.elementLord];
  });
  server.onEnter(sendTokens);
  server.onCommand(eCmdType.teamHistory, recordsOf);
}

/** Those that he has gone through, and those of the lands that the main line has led him to. */
export function gatesOf(player: Player): number[] {
  const furthest = furthestExploreEvent(player.data);
  const reached = VQTeamTreasureMainTbl.getAllCfg().filter(({ id: land }) => {
    const bosses = VQExploreEventSpecialTbl.getAllCfg().filter(
      ({ geologyId, chapterFinalBoss }) => geologyId === land - 1 && chapterFinalBoss === 1,
    );
    return furthest >= Math.max(0, ...bosses.map(({ id }) => id));
  });
  return [...new Set([...standingOf(player).passedGates, ...reached.map(({ id }) => id)])];
}

function recordsOf(player: Player): Answer<eCmdType.teamHistory> {
  const own = standingOf(player);
  return {
    numbers: [own.tickets, own.ticketsTime, own.ticketsBought, own.boughtAt, own.barredUntil],
    texts: [
      toJson(own.history),
      toJson(own.maxHistory),
      toJson(own.unlocked),
      toJson(gatesOf(player)),
      toJson(own.townRewards),
      toJson(own.paidToday),
      toJson(own.passedGates),
    ],
  };
}

/** After anything of it has changed by itself. */
export function sendStanding(player: Player): void {
  player.push(eCmdType.teamHistory, recordsOf(player));
}

export function sendTokens(player: Player): void {
  const { tokens, tokenClaimedAt } = standingOf(player);
  player.push(eCmdType.teamDoubleUpdate, { numbers: [tokens, tokenClaimedAt] });
}

export const gradeIn = (grades: TeamGrades, type: number, land: number, difficulty: number) =>
  grades[type]?.[land]?.[difficulty] ?? 0;

export function setGrade(
  grades: TeamGrades,
  type: number,
  land: number,
  difficulty: number,
  grade: number,
): void {
  ((grades[type] ??= {})[land] ??= {})[difficulty] = grade;
}

export function noteRefusal(player: Player): void {
  const { now } = player.server;
  const standing = standingOf(player);
  standing.refusals = standing.refusals.filter((time) => time > now - REFUSAL_SECONDS);
  standing.refusals.push(now);
  if (standing.refusals.length < MOST_REFUSALS) return;
  standing.refusals = [];
  standing.barredUntil = now + (VQTeamFightSettingTbl.punish_time ?? 0);
}

/** Nobody chooses it: it goes round by the day. */
export const isLucky = ({ id, server }: Player): boolean =>
  (id * 7 + daysBetween(server.openedAt, server.now, resetTime())) % LUCKY_ONE_IN === 0;
