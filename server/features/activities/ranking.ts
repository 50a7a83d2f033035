import {
  type Activity1Data,
  ActivityRankGS2C,
  type GetActivityDataC2GS,
} from "../../../client/message/game/ActivityMsg";
import { OneRankInfo } from "../../../client/message/game/OneRankInfo";
import { isOfGuilds, rewardOfPlace } from "../../../client/src/module/VQActivity/rules";
import { VQActivity1Tbl, VQActivityRankTbl } from "../../../client/src/tbl";
import { clamp, lerp } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild, guildOf, onMemberLeave } from "../../guilds";
import type { Player } from "../../Player";
import { standingOf } from "../../residents/life";
import { zealOf } from "../../residents/zeal";
import { type Contest, hasDeeds, leaveDeeds, sumFor } from "../guildDeeds";
import { sendMail } from "../mails";
import { rowOf } from "../rankings";
import { activitiesOf, type Activity, runningOf } from "./Activity";
import { paidAt, type Run, runAt } from "./calendar";
import type { ActivityKind } from "./kinds";

const LEAST_ROWS = 100;
/** `parameterone`: from here on it is no counter, but the row of the activity whose draws count. */
const ACTIVITIES_FROM = 1000;
/** How far the best of the residents come, of what the first place asks for. Usual players reach up to 1.5. */
const RESIDENTS_REACH = 1.7;
/** Below this level a resident has less to give: no beginner is far ahead of everybody. */
const EXPERIENCED = 30;
/** Of what a resident has set out to do. */
const LEAST_DONE = 0.75;
/** The powers by which the time that has passed makes his part: above 1 he does most towards the end. */
const [EARLIEST, LATEST] = [0.6, 1.7];
const MEMBERS_A_GUILD = 9;

/** The best of a counter's deeds since the start, or of another activity's draws. `notes.score` is the player's own. */
export const ranking: ActivityKind = {
  judge(activity) {
    const { row, player, held } = activity;
    const counter = row.parameterone ?? 0;
    activity.setScore(
      counter >= ACTIVITIES_FROM
        ? (runningOf(player).find((one) => one.row.id === counter)?.data.allCount ?? 0)
        : activity.countedOnce(counter),
    );
    if (!isOfGuilds(row)) activity.setAll({ allCount: held.notes.score });
  },
};

/** What a member has done for his guild stays with it. */
export function keepDeeds(server: GameServer): void {
  onMemberLeave(server, (player, guild) => {
    for (const row of VQActivity1Tbl.getAllCfg().filter(isOfGuilds)) {
      const run = runAt(row, player.data.svrOpenTime, server.now);
      if (run) leaveDeeds(player, guild, contestOf(row, run));
    }
  });
}

/** Pays what ends at this moment. */
export function payRankings(server: GameServer): void {
  const due = server.players.flatMap((player) =>
    runningOf(player).filter(({ row, data }) => row.checkrank && paidAt(row, data) === server.now),
  );
  for (const activity of due) {
    const { player, row } = activity;
    const [at, score] = paidPlace(activity);
    const reward = rewardOfPlace(row.id, at, score);
    if (reward) sendMail(player, row.maillid, { values: [row.name, at], reward, isPaid: false });
  }
}

/** Of the guilds for which he has done something the first pays him, also if he has left it. */
function paidPlace({ player, row, data }: Activity): [place: number, score: number] {
  const { server } = player;
  if (!isOfGuilds(row)) return placeOf(playersIn(server, row, data), player);
  const guilds = guildsIn(server, row, data);
  const contest = contestOf(row, data);
  return placeOf(guilds, guilds.find(([guild]) => hasDeeds(player, guild, contest))?.[0]);
}

/** The ranking of an activity, as its page has asked for it. */
export function sendRanking(
  activity: Activity,
  { type, id }: Pick<GetActivityDataC2GS, "type" | "id">,
): void {
  const { player, row, data } = activity;
  const { server } = player;
  let rankArr: OneRankInfo[];
  if (isOfGuilds(row)) {
    const guilds = guildsIn(server, row, data);
    activity.setAll({ allCount: totalOf(activity) });
    rankArr = shownTo(guildOf(player), guilds).map(([{ id: fId, data: guild }, value1]) =>
      OneRankInfo.with({ fId, fName: guild.name, fFlagStr: String(guild.logo), value1 }),
    );
  } else rankArr = shownTo(player, playersIn(server, row, data)).map(rowOf);
  player.send(ActivityRankGS2C.with({ type, id, rankArr }));
}

/** The points that count for the ranking: his guild's, or his own. */
export function totalOf({ player, row, data }: Activity): number {
  if (!isOfGuilds(row)) return ownScore(player, data.id);
  return placeOf(guildsIn(player.server, row, data), guildOf(player))[1];
}

/** A player's own points in an activity. */
export const ownScore = (player: Player, id: number): number =>
  heldBy(player, id)?.notes.score ?? 0;

const heldBy = (player: Player, id: number) =>
  activitiesOf(player).held.find(({ data }) => data.id === id);

type RunTimes = Pick<Run, "id" | "sT" | "eT">;
type Scored<T> = [one: T, score: number];

/** From 1; 0 for one who is not ranked. */
function placeOf<T>(ranked: Scored<T>[], wanted: T | undefined): [place: number, score: number] {
  const at = ranked.findIndex(([one]) => one === wanted);
  return [at + 1, ranked[at]?.[1] ?? 0];
}

/** The client finds the own place in the list: it reaches as far. */
function shownTo<T>(own: T | undefined, ranked: Scored<T>[]): Scored<T>[] {
  return ranked.slice(0, Math.max(LEAST_ROWS, placeOf(ranked, own)[0]));
}

/** Of equals, whoever had it first. */
function playersIn(server: GameServer, row: VQActivity1Tbl, run: Activity1Data): Scored<Player>[] {
  // The keenest residents come to theirs first.
  const scoredAt = (one: Player) =>
    one.isResident
      ? run.sT + (run.eT - run.sT) * (1 - zealOf(one, run.id, run.sT)) ** 2
      : (heldBy(one, run.id)?.notes.scoredAt ?? run.sT);
  return server.everybody
    .map((one): Scored<Player> => [one, scoreIn(one, row, run)])
    .filter(([, score]) => score > 0)
    .sort(([a, low], [b, high]) => high - low || scoredAt(a) - scoredAt(b));
}

function guildsIn(server: GameServer, row: VQActivity1Tbl, run: Activity1Data): Scored<Guild>[] {
  return allGuilds(server)
    .map((guild): Scored<Guild> => [guild, Math.round(sumFor(guild, contestOf(row, run)))])
    .filter(([, score]) => score > 0)
    .sort(([, a], [, b]) => b - a);
}

function contestOf(row: VQActivity1Tbl, run: RunTimes): Contest {
  // What a first place asks for, the residents of a guild reach together.
  const weightOf = (member: Player) => (member.isResident ? 1 / MEMBERS_A_GUILD : 1);
  const done = (player: Player) => scoreIn(player, row, run) * weightOf(player);
  return { name: `activity${row.id}`, run: run.id, done };
}

function scoreIn(player: Player, row: VQActivity1Tbl, run: RunTimes): number {
  if (!player.isResident) return ownScore(player, run.id);
  // Residents do not play for it: each has a place of his own, and comes nearer to it day by day.
  const top = VQActivityRankTbl.getCfgArrByAId(row.id).at(0)?.limit ?? 0;
  const time = clamp(player.server.now, run.sT, run.eT);
  const share = (time - run.sT) / (run.eT - run.sT);
  // Some hurry at the start, others at the end: no two are the same step apart.
  const haste = zealOf(player, -run.id, run.sT);
  const means = Math.min(standingOf(player, time) / EXPERIENCED, 1);
  const reach = means * zealOf(player, run.id, run.sT) ** 3 * lerp(LEAST_DONE, 1, haste);
  return Math.floor(top * RESIDENTS_REACH * reach * share ** lerp(LATEST, EARLIEST, haste));
}
