/** A season by the clock: it lasts a week, and its stages follow one another as the table has them. */
import { eTeamChallengeStatus } from "../../../../message/enums";
import { VQTeamChallengeTbl } from "../../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, timeOfDay, weekStart } from "../../../utils/calendar";
import { getMatchNum } from "./bracket";

/** How the client shows the season; the names are `getClientStageName`. */
export enum TeamChallengeStatus {
  NotBegun = 0,
  SignUp = 1,
  Grouping = 2,
  Adjust = 3,
  PreMatch = 4,
  PostMatch = 5,
  FirstBet = 6,
  FirstFight = 7,
  SecondBet = 8,
  SecondFight = 9,
  ThirdBet = 10,
  ThirdFight = 11,
  FinalBet = 12,
  FinalFight = 13,
  Settle = 14,
  End = 15,
}

/** The levels that divide the stages of the bracket. */
export const [SECOND_STAGE, FINALS] = [64, 4];
/** From the beginning of a round until all its fights are decided. */
const FIGHT_SECONDS = 900;

export interface StageTime {
  status: eTeamChallengeStatus;
  start: number;
  end: number;
}

export function seasonBegin(now: number): number {
  const row = VQTeamChallengeTbl.getCfg();
  const [hour, minute] = row?.weak_sign[0] ?? [0, 0];
  const day = ((row?.weak || 1) - 1) * SECONDS_PER_DAY;
  const begin = weekStart(now) + day + timeOfDay(hour, minute);
  return begin > now ? begin - SECONDS_PER_WEEK : begin;
}

/** From the sign-up to the season's end. */
export function stagesFrom(begun: number): StageTime[] {
  let end = begun;
  return (VQTeamChallengeTbl.getCfg()?.stage_time ?? []).map((seconds, at) => {
    const start = end;
    end += seconds;
    return { status: at + 1, start, end };
  });
}

export function stageAt(now: number): StageTime {
  const stages = stagesFrom(seasonBegin(now));
  const last = stages.at(-1) ?? { status: eTeamChallengeStatus.NotOpen, start: now, end: now };
  return stages.find(({ end }) => now < end) ?? last;
}

/** Teams are made and changed while the lists are open. */
export const whyTeamsStand = (now: number): string | undefined =>
  stageAt(now).status === eTeamChallengeStatus.SignUp
    ? undefined
    : "这会儿不能改队伍，报名阶段再来";

/**
 * When the fights of a level are decided that have this one's positions for a prize: 32 is the round
 * in which 64 teams fight. The finals give the time of each match by its result node.
 */
export function fightEndTime(begun: number, first: number, level: number, index = 0): number {
  const stages = stagesFrom(begun);
  const startOf = (status: eTeamChallengeStatus) => stages[status - 1]?.start ?? begun;
  const { PreMatch, PostMatch, FinalsPostMatchEnd } = eTeamChallengeStatus;
  const { FinalsPostMatch2End, FinalsPostMatch3End, FinalsPostMatch4End } = eTeamChallengeStatus;
  const finals: Record<number, eTeamChallengeStatus> = {
    2: index === 0 ? FinalsPostMatchEnd : FinalsPostMatch2End,
    [-1]: FinalsPostMatch3End,
    1: FinalsPostMatch4End,
  };
  if (finals[level]) return startOf(finals[level]) + FIGHT_SECONDS;
  const [stage, from, to] =
    level >= SECOND_STAGE ? [PreMatch, first, SECOND_STAGE] : [PostMatch, SECOND_STAGE, FINALS];
  const { start, end } = stages[stage - 1] ?? { start: begun, end: begun };
  const rounds = getMatchNum(from, to);
  const round = getMatchNum(from, level) - 1;
  return start + Math.floor(((end - start) / Math.max(rounds, 1)) * round) + FIGHT_SECONDS;
}
