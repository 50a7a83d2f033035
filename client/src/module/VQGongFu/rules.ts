/** What client and server both judge the weekly tournament by. */
import { BetKind, FighterState } from "../../../message/enums";
import type { cTournamentFightDetail, cTournamentUser } from "../../../message/vq/tournamentData";
import {
  type ItemPair,
  VQGongFuGroupTbl,
  VQGongFuGuessTbl,
  VQGongFuGuessTypeTbl,
  VQGongFuTbl,
} from "../../tbl";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  timeOfDay,
  weekStart,
} from "../../utils/calendar";

/** What is bet on the matches. */
export const BET_COIN = 244;

export const DIVISIONS = [1, 2, 3];
export const GROUP_SIZE = 5;
export const GROUPS = 6;

export enum TournamentStage {
  Gathering = 1,
  Drawn = 2,
  Fighting = 3,
  Result = 4,
}

const SUNDAY_AS_LAST = 7;
const FIGHTS_BY_DEFAULT = 5;
export const INTERVAL_BY_DEFAULT = 60;
/** Between the end of a match and the next one. */
const REST_SECONDS = 20;

type State = cTournamentFightDetail["state"];

function settings(): VQGongFuTbl {
  const row = VQGongFuTbl.getCfg();
  if (!row) throw new Error("the tournament has no settings");
  return row;
}

/** When the tournament of this week began: its Monday morning. */
export function tournamentBegin(now: number): number {
  const [day, hour] = settings().open_time;
  const begin = weekStart(now, timeOfDay(hour)) + (day - 1) * SECONDS_PER_DAY;
  return begin > now ? begin - SECONDS_PER_WEEK : begin;
}

/** A weekday and hour, as the tables have them, in the week that began then. */
export function timeIn(begin: number, [day, hour]: readonly number[]): number {
  return (
    weekStart(begin) + ((day || SUNDAY_AS_LAST) - 1) * SECONDS_PER_DAY + hour * SECONDS_PER_HOUR
  );
}

/** The lowest division begins, and one follows a day. */
export function fightStart(begin: number, division: number): number {
  const [day, hour] = settings().fight_time;
  return timeIn(begin, [day + DIVISIONS.length - division, hour]);
}

export function stageAt(now: number, isEnd: boolean): [stage: TournamentStage, end: number] {
  const begin = tournamentBegin(now);
  const { lock_time, fight_time, result_time } = settings();
  const [lock, fight, result] = [lock_time, fight_time, result_time].map((time) =>
    timeIn(begin, time),
  );
  if (now < lock) return [TournamentStage.Gathering, lock];
  if (now < fight) return [TournamentStage.Drawn, fight];
  if (now < result && !isEnd) return [TournamentStage.Fighting, result];
  return [TournamentStage.Result, begin + SECONDS_PER_WEEK];
}

/** From one match to the next. */
export const matchInterval = (): number =>
  VQGongFuTbl.getCfg()?.fight_interval || INTERVAL_BY_DEFAULT;

/** So long the ring keeps a match's outcome to itself. */
export const matchSeconds = (): number => matchInterval() - REST_SECONDS;

/** The groups of a list, the strongest first. */
export function groupsOf<T>(list: readonly T[]): T[][] {
  return Array.from({ length: GROUPS }, (_, group) =>
    list.slice(group * GROUP_SIZE, (group + 1) * GROUP_SIZE),
  );
}

/** For taking part, by the place in the division's list; whoever has won and was never beaten gets more. */
export function joinReward(at: number, fightStatus: number | undefined): ItemPair[] {
  const row = VQGongFuGroupTbl.getAllCfg()[Math.floor(at / GROUP_SIZE)];
  return row ? [...row.reward, ...(fightStatus === FighterState.Won ? row.frist_reward : [])] : [];
}

export function isUnbeaten({ username }: Pick<cTournamentUser, "username">, state: State): boolean {
  return state[username]?.[0] !== FighterState.Lost;
}

/** Those of a side who can still be sent into the ring. */
export function fightersIn<T extends Pick<cTournamentUser, "username">>(
  list: readonly T[],
  state: State,
): T[] {
  const most = settings().fight_max || FIGHTS_BY_DEFAULT;
  return list.filter((one) => isUnbeaten(one, state) && (state[one.username]?.[1] ?? 0) < most);
}

/** After a match: 0 when the blue side has won the division with it, 1 the red one, -1 neither yet. */
export function victoryAfter(
  blue: readonly cTournamentUser[],
  red: readonly cTournamentUser[],
  state: State,
): -1 | 0 | 1 {
  const [blueLeft, redLeft] = [blue, red].map((list) => fightersIn(list, state).length);
  if (blueLeft > 0 && redLeft > 0) return -1;
  if (blueLeft !== redLeft) return blueLeft > 0 ? 0 : 1;
  const [blueStands, redStands] = [blue, red].map((list) => survivorsIn(list, state).length);
  return blueStands >= redStands ? 0 : 1;
}

export function survivorsIn<T extends Pick<cTournamentUser, "username">>(
  list: readonly T[],
  state: State,
): T[] {
  return list.filter((one) => isUnbeaten(one, state));
}

/** The guess on a division, and when it takes coins. */
export function guessOf(division: number, kind: BetKind): VQGongFuGuessTbl | undefined {
  return VQGongFuGuessTbl.getAllCfg().find((row) => row.qu === division && row.type === kind);
}

export function takesBets(row: VQGongFuGuessTbl, now: number): boolean {
  const begin = tournamentBegin(now);
  return timeIn(begin, row.open_time) <= now && now < timeIn(begin, row.close_time);
}

export const BETS_CLOSED = "已经截止，看灯吧";

/** `staked` is what he has put on it already. */
export function whyNoBet(
  row: VQGongFuGuessTbl,
  staked: number,
  now: number,
  coins = 1,
): string | undefined {
  if (now < timeIn(tournamentBegin(now), row.open_time)) return "还没开始";
  if (!takesBets(row, now)) return BETS_CLOSED;
  return staked + coins > row.guess_max ? "这一场放满了" : undefined;
}

/** In the order of a pool's lists. */
export function optionsOf(kind: BetKind | 0): VQGongFuGuessTypeTbl[] {
  return VQGongFuGuessTypeTbl.getAllCfg().filter(({ type }) => type === kind);
}

/** How many survivors are how many: the option's index. */
export function survivorOption(count: number): number {
  const options = optionsOf(BetKind.Survivors);
  const at = options.findIndex(({ range }) => range && count <= range[1]);
  return at < 0 ? options.length - 1 : at;
}

const WHOLE = 10_000;

/** What a coin on this option would bring at the pool as it is. */
export function returnOf(
  pool: { betTotal: number; betMoney: readonly number[] },
  option: number,
  { max_return }: Pick<VQGongFuGuessTbl, "max_return">,
): number {
  return Math.min(pool.betTotal / Math.max(pool.betMoney[option] ?? 0, 1), max_return / WHOLE);
}
