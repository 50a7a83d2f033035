/** The towers' floors, timed rewards and rankings. A floor that is begun has a record without a time. */
import { eCmdType } from "../../../client/message/commands";
import { toJson } from "../../../client/message/json";
import { OneExploresideTownData } from "../../../client/message/vq/VQExploreProgressMsg";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  landsWithTower,
  layoutOf,
  MazeNodeType,
  rankTiers,
  towerRankType,
} from "../../../client/src/module/VQExploreSideTower/rules";
import {
  VQExploreSideFBTbl,
  VQExploreSideTownSettingTbl,
  VQExploreSideTownTbl,
  VQMainLevelTbl,
  VQRankTbl,
} from "../../../client/src/tbl";
import { dayNumber, dayStart, SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { lerp } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { onGrowth } from "../../residents/growth";
import { zealOf } from "../../residents/zeal";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";
import { sendMail } from "../mails";
import { doneIn, onRanking, placeIn } from "../rankings";

const FLOOR_SCORE = 100;
export const CELL_SCORE = 5;
/** What was earned and not taken before the end. */
const LEFT_MAIL = 3600;
/** Per cent, of the floors for which they are strong enough. Many have been everywhere, as players go. */
const RESIDENTS = { least: 60, most: 150 };

/**
 * `scores` is kept by land. For a real player it grows with each cell and floor; for a resident it
 * is the whole sum he is heading for, which `scoreOf` scales down.
 */
const standingsOf = playerState("sideTowers", () => ({
  scores: {} as Record<string, number>,
  /** Once a resident is made, he enters no list that has ended. */
  isMade: false,
  /** The lands whose ranking has been paid. */
  settled: [] as number[],
}));

export function sideTowers(server: GameServer): void {
  // Closing times count from the start of the opening day, not from the minute of opening. A
  // `closeTime` of 7 ends the ranking 7 × 86,400 = 604,800 seconds after that start.
  const firstDay = dayStart(server.openedAt, resetTime());
  for (const { id, closeTime } of VQExploreSideTownSettingTbl.rows) {
    const type = towerRankType(id);
    const scoreOf = (player: Player) => {
      const score = standingsOf(player).scores[id] ?? 0;
      const done = player.isResident ? doneIn(player, type) : 1;
      // Keeps a resident's score to steps that cells and floors can make: 233 at half done is
      // 116.5, which becomes 115. A real player's score is a multiple of 5 already and does not
      // change.
      return Math.floor((score * done) / CELL_SCORE) * CELL_SCORE;
    };
    const end = firstDay + closeTime * SECONDS_PER_DAY;
    onRanking(server, type, scoreOf, { between: [server.openedAt, end] });
  }

  // Floors depend on the tables alone, so they are worked out once for a land and shared by all
  // residents.
  const floorsOf = new Map<number, Floor[]>();
  onGrowth(server, (resident) => {
    const standings = standingsOf(resident);
    const { scores } = standings;
    // Either sign shows that he was made before: the mark, or a score that is already there. Only
    // without both does he get scores for lands that have ended.
    const isNew = !standings.isMade && Object.keys(scores).length === 0;
    // Set even if no land gives a score below, or his next growth would take him for new again.
    standings.isMade = true;
    for (const land of landsWithTower(resident.data)) {
      // What has ended stands.
      if (!isNew && !isRunning(resident, land, server.now)) continue;
      const floors = floorsOf.get(land) ?? floorsIn(land);
      floorsOf.set(land, floors);
      // Replaces the score instead of adding to it, since `residentScore` works out the whole sum
      // from his present power.
      scores[land] = residentScore(resident, floors, zealOf(resident, towerRankType(land), 0));
    }
  });

  // Both payments note what they have handled, in `settled` and in the floor's `s`, so that
  // running them every day does not pay twice.
  server.onNewDay((player) => {
    if (player.isResident) return;
    payRankings(server, player);
    payLeftFloors(player);
  });

  server.onCommand(eCmdType.sideTown_reward, (player, [id]) => {
    const floor = VQExploreSideTownTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    const record = player.data.sideTData.stDic[id];
    // A floor that is only begun has a time of 0 and is refused here like one without a record.
    if (!record?.t) refuse(Refused.ConditionUnmet);
    if (record.s) refuse(Refused.AlreadyClaimed);
    // Goes by the present time, not by when the floor was cleared. After the end, `payLeftFloors`
    // sends what was earned in time by mail.
    if (!isRunning(player, floor.mapid, server.now)) refuse(Refused.Outdated);
    const inv = grant(player, floor.limitedTime_reward);
    record.s = 1;
    return { numbers: [0, id], texts: [toJson(record), toJson(inv)] };
  });
}

/** Notes a floor as begun, or with a time as cleared, and tells the client. */
export function noteFloor(player: Player, floor: VQExploreSideTownTbl, clearedAt = 0): void {
  const { stDic, curMapDic } = player.data.sideTData;
  const record = (stDic[floor.id] = OneExploresideTownData.with({ tId: floor.id, t: clearedAt }));
  // Beginning layer 3 leaves the land at 2, and clearing it makes that 3, from which `begin`
  // allows layer 4.
  curMapDic[floor.mapid] = clearedAt ? floor.layer : floor.layer - 1;
  if (clearedAt) addScore(player, floor.mapid, FLOOR_SCORE, clearedAt);
  player.push(eCmdType.sideTown_update, {
    numbers: [0, floor.mapid, curMapDic[floor.mapid]],
    texts: [toJson(record)],
  });
}

/** A tower that has ended can still be climbed, but its ranking stands. */
export function addScore(player: Player, land: number, score: number, now: number): void {
  const { scores } = standingsOf(player);
  if (isRunning(player, land, now)) scores[land] = (scores[land] ?? 0) + score;
}

/**
 * The closing day itself still counts as running. Callers pass the moment they ask about, which
 * may be the present or the time at which a floor was cleared.
 */
function isRunning({ data }: Player, land: number, now: number): boolean {
  return (
    dayNumber(data.svrOpenTime, now, resetTime()) <=
    (VQExploreSideTownSettingTbl.getCfg(land)?.closeTime ?? 0)
  );
}

/** The timed rewards of floors that were cleared in time, once their tower has ended. */
function payLeftFloors(player: Player): void {
  // Two moments are tested: the tower ran when the floor was cleared and does not run now. A floor
  // cleared too late brings nothing, and one in a running tower is left for the player to claim.
  const left = Object.values(player.data.sideTData.stDic).flatMap((record) => {
    const floor = VQExploreSideTownTbl.getCfg(record.tId);
    const isLeft =
      floor &&
      record.t &&
      !record.s &&
      isRunning(player, floor.mapid, record.t) &&
      !isRunning(player, floor.mapid, player.server.now);
    return isLeft ? { record, reward: floor.limitedTime_reward } : [];
  });
  if (left.length === 0) return;
  // Marked as taken when the mail is written, so that tomorrow's pass does not send it again.
  for (const { record } of left) record.s = 1;
  const reward = mergePairs(left.flatMap((one) => one.reward));
  sendMail(player, LEFT_MAIL, { values: ["支线塔"], reward, isPaid: false });
  sync(player, "sideTData");
}

function payRankings(server: GameServer, player: Player): void {
  const { scores, settled } = standingsOf(player);
  for (const row of VQExploreSideTownSettingTbl.rows) {
    const score = scores[row.id];
    if (!score || settled.includes(row.id) || isRunning(player, row.id, server.now)) continue;
    const ranking = towerRankType(row.id);
    const place = placeIn(player, ranking);
    // Takes the first tier that reaches as far as the place, so tiers must be in rising order.
    // With tiers ending at 1, 3 and 10, place 4 gets the third.
    const tier = rankTiers(row).find(({ last }) => place <= last);
    // Also noted when the place is below all tiers and no mail goes out, so that the land is not
    // looked at again.
    settled.push(row.id);
    const values = [VQRankTbl.getCfg(ranking)?.name ?? "", place];
    if (tier) sendMail(player, row.mailId, { values, reward: tier.reward, isPaid: false });
  }
}

interface Floor {
  power: number;
  score: number;
}

/** What each floor of a land's tower asks for, and is worth to whoever has been everywhere on it. */
function floorsIn(land: number): Floor[] {
  return VQExploreSideTownTbl.rows
    .filter(({ mapid }) => mapid === land)
    .map(({ fbId }) => {
      const maze = VQExploreSideFBTbl.getCfg(fbId);
      const cells = maze ? Object.values(layoutOf(maze)) : [];
      const powers = cells
        .filter(({ type }) => type === MazeNodeType.Fight)
        .map(({ tmpStr }) => VQMainLevelTbl.getCfg(Number(tmpStr))?.needFight ?? 0);
      // The hardest fight decides, and a floor without fights asks for 0. The start cell brings no
      // score: a maze of 21 cells is worth 100 + 20 × 5 = 200.
      return {
        power: Math.max(...powers, 0),
        score: FLOOR_SCORE + (cells.length - 1) * CELL_SCORE,
      };
    });
}

function residentScore({ data }: Player, floors: readonly Floor[], zeal: number): number {
  // Zeal 0 gives 60 per cent and zeal 0.5 gives 105, which is cut to the whole below. So of 800
  // points the first resident gets 480 and the second all 800.
  const share = lerp(RESIDENTS.least, RESIDENTS.most, zeal) / 100;
  // Each floor is judged by itself: one that is too strong for him does not shut out weaker floors
  // above it.
  const most = floors.reduce(
    (sum, { power, score }) => (power <= data.combatPower ? sum + score : sum),
    0,
  );
  return Math.floor(most * Math.min(share, 1));
}
