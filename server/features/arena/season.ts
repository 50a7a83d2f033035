/** The evenings at 22:00: the day's places, on Sundays the week, every other Sunday the season. */
import { ArenaPayday, eRankType } from "../../../client/message/enums";
import { GetArenaSeasonGS2C } from "../../../client/message/game/ArenaMsg";
import { seasonAt } from "../../../client/src/module/VQArena/rules";
import {
  type ItemPair,
  VQArenaGroupTbl,
  VQArenaRankTbl,
  VQArenaWeekrewardTbl,
} from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay, weekday } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { sync } from "../../players";
import { broadcast } from "../chat/lines";
import { sendMail } from "../mails";
import { rankingOf, settleRanking } from "../rankings";
import {
  currentSeason,
  deedsOf,
  placeResident,
  raiseResident,
  setPoints,
  settingsOf,
} from "./standing";

const EVENING = timeOfDay(22);
/**
 * `weekday` is compared with 7 for a Sunday, not with 0.
 */
const SUNDAY = 7;
const [DAY_MAIL, WEEK_MAIL, SEASON_MAIL, TARGETS_MAIL] = [3000, 3001, 3002, 3006];
/** For a week at the top: the title goes with it. */
const CHAMPION_BADGE: ItemPair = [7801, 1];
/**
 * The same number as `DAY_MAIL`, but this one goes to `broadcast` as a notice. The two are not
 * interchangeable.
 */
const CHAMPION_NOTICE = 3000;
/** Of the points above those that one begins with. */
const POINTS_KEPT = 0.5;

export function arenaSeasons(server: GameServer): void {
  server.onEnter(sendSeason);
  server.schedule.daily("arenaEvening", EVENING, () => {
    // At 22:00 sharp `seasonAt` already gives the next season, so it is asked about the second
    // before. On the last evening that season's `end` equals the present time, and the season
    // counts as over.
    const ended = seasonAt(server.openedAt, server.now - 1);
    const isSeasonOver = ended.end <= server.now;
    // The order matters: places and week are paid from the points and fights that `endSeason` then
    // cuts and clears.
    payPlaces(server, DAY_MAIL, ArenaPayday.Evening);
    if (weekday(server.now) === SUNDAY) endWeek(server, isSeasonOver ? ended.id : undefined);
    if (isSeasonOver) endSeason(server);
    else if (!server.settings.idleResidents) server.residents.forEach(raiseResident);
    // Comes last, so that the players online hear of the season that holds from now on.
    for (const player of server.online) sendSeason(player);
  });
}

/** Each tier has its own places: whoever is among the first of all stands in the highest one. */
function payPlaces(server: GameServer, mail: number, payday: ArenaPayday): void {
  settleRanking(server, eRankType.arena, {
    mail,
    divisionOf: groupOf,
    bands: ({ seen }) => VQArenaRankTbl.getCfgArr(payday, groupOf(seen.arenaData.score)),
    values: (place, points) => [VQArenaGroupTbl.getCfgByScore(points)?.name ?? "", place],
  });
}

/** Names the champion, pays by tier whoever has fought, and the targets of an ending season that were reached and not claimed. */
function endWeek(server: GameServer, endedSeason?: number): void {
  // Walks down the ranking to the first who is a resident or has fought this week. It must come
  // before the loop below, which sets `weekFights` to 0.
  const [champion] =
    rankingOf(server, eRankType.arena).find(
      ([one]) => one.isResident || deedsOf(one).weekFights > 0,
    ) ?? [];
  if (champion) broadcast(server, CHAMPION_NOTICE, champion.data.nickname);
  for (const player of server.players) {
    const deeds = deedsOf(player);
    const { score, seasonFights, seasonTargets } = player.data.arenaData;
    // On a Sunday within a season `endedSeason` is undefined and no target is due yet.
    const forgotten = VQArenaWeekrewardTbl.getAllCfg().filter(
      ({ id, fight_val, competition_season }) =>
        competition_season === endedSeason &&
        fight_val <= seasonFights &&
        !seasonTargets.includes(id),
    );
    const targets = forgotten.flatMap((row) => row.reward);
    if (targets.length > 0)
      sendMail(player, TARGETS_MAIL, { values: [seasonFights], reward: targets, isPaid: false });
    const reward = [
      ...(VQArenaGroupTbl.getCfgByScore(score)?.reward ?? []),
      ...(player === champion ? [CHAMPION_BADGE] : []),
    ];
    // The badge travels in this mail. A champion who is no resident has fought, by the search
    // above, so he does not miss it.
    if (deeds.weekFights > 0)
      sendMail(player, WEEK_MAIL, { values: [deeds.weekFights], reward, isPaid: false });
    deeds.weekFights = 0;
  }
}

function endSeason(server: GameServer): void {
  payPlaces(server, SEASON_MAIL, ArenaPayday.SeasonEnd);
  const { init_score } = settingsOf(server);
  for (const player of server.everybody) {
    const { arenaData } = player.data;
    // With an `init_score` of 1000, 1300 points become 1000 + 150 = 1150. Whoever stands at or
    // below the first points keeps what he has.
    if (player.isResident) placeResident(player);
    else if (arenaData.score > init_score)
      setPoints(player, init_score + Math.floor((arenaData.score - init_score) * POINTS_KEPT));
    // `duanReward` is not reset here, so a tier's first prize stays claimed beyond the season.
    Object.assign(arenaData, { rank: 0, seasonFights: 0, seasonTargets: [] });
    sync(player, "arenaData");
  }
}

/**
 * Points without a row in the table fall into group 0.
 */
function groupOf(points: number): number {
  return VQArenaGroupTbl.getCfgByScore(points)?.group ?? 0;
}

/**
 * The fields named after the week carry the start and end of the whole season. `dayEndTime` is the
 * next 22:00, so it has to be sent anew each evening.
 */
function sendSeason(player: Player): void {
  const { server } = player;
  const { id, start, end } = currentSeason(server);
  player.send(
    GetArenaSeasonGS2C.with({
      dayEndTime: dayStart(server.now, EVENING) + SECONDS_PER_DAY,
      weekEndTime: end,
      weekStartTime: start,
      seasonId: id,
    }),
  );
}
