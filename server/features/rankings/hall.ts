/** The rankings of the hall, and the two of the whole world: all read from the player's record. */
import { eRankType, ServerCounter } from "../../../client/message/enums";
import type { UserDataGS2C } from "../../../client/message/game/UserDataGS2C";
import type { Seen } from "../../../client/message/seen";
import { fullScore } from "../../../client/src/module/VQBigWorld/rules";
import { POINTS_A_CHAPTER } from "../../../client/src/module/VQLevel/rules";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import { valueOfLand } from "../../../client/src/module/VQRanking/rules";
import { furthestExploreEvent, VQExploreChapterTbl, VQRankTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { explorationsOf } from "../../residents/life";
import { stateOf } from "../../state";
import { broadcast } from "../chat/lines";
import { onRanking, rankingOf } from "./board";

const FIRSTS_SECONDS = 300;
const FIRST_NOTICE = 1301;

/** By ranking: who was first at the last look. */
const firstsOf = stateOf("rankLeaders", (_: GameServer) => ({}) as Record<number, string>);

/**
 * Scores are worked out from the records whenever a ranking is read, so nothing has to be entered
 * when a record changes.
 */
export function hallRankings(server: GameServer): void {
  const byRecord = (type: eRankType, scoreOf: (data: Seen<UserDataGS2C>) => number) =>
    onRanking(server, type, (player) => scoreOf(player.seen));
  byRecord(eRankType.power, ({ combatPower }) => combatPower);
  byRecord(eRankType.title, ({ cLv }) => cLv);
  byRecord(eRankType.pets, (data) =>
    lineupPets(data).reduce((sum, { combatPower }) => sum + combatPower, 0),
  );
  // Residents have their steps from `explorationsOf`, rounded down to a whole score, and players
  // from their counter.
  onRanking(server, eRankType.steps, (player) =>
    player.isResident ? Math.floor(explorationsOf(player)) : explorations(player.seen),
  );
  byRecord(eRankType.artifacts, ({ vq_artifact }) => Object.keys(vq_artifact.artifactArr).length);
  byRecord(eRankType.worldRank_54, pointsWalked);
  byRecord(eRankType.worldRank_55, furthestLand);
  server.schedule.every("rankFirsts", FIRSTS_SECONDS, () => tellFirsts(server));
}

/** A player who has taken a first place since the last look is told of. Among players alone he has taken none. */
function tellFirsts(server: GameServer): void {
  // With nobody online the names of the last look stay, so a change in the meantime is noticed at
  // the first look with somebody there.
  if (server.online.length === 0 || !server.hasResidents) return;
  const firsts = firstsOf(server);
  for (const { id, name, show } of VQRankTbl.getAllCfg()) {
    if (!show) continue;
    const first = rankingOf(server, id)[0]?.[0];
    if (!first || firsts[id] === first.username) continue;
    // The first look at a ranking only notes who leads; otherwise a leader of long standing would
    // be announced as new. A resident's name is noted as well, silently, so a player who wins the
    // place back from him is announced again.
    const isKnown = firsts[id] !== undefined;
    firsts[id] = first.username;
    if (isKnown && !first.isResident) broadcast(server, FIRST_NOTICE, first.data.nickname, name);
  }
}

function explorations({ achieveData }: Seen<UserDataGS2C>): number {
  return achieveData.getType1One(ServerCounter.Explorations, 0)?.[0].val ?? 0;
}

/** The points of the line that lie behind him. */
function pointsWalked(data: Seen<UserDataGS2C>): number {
  const event = furthestExploreEvent(data);
  // The event number holds the chapter and the point within it. If a chapter took up 1000 numbers,
  // event 3012 would be point 12 of chapter 3; with totals of 40 and 50 for chapters 1 and 2 the
  // score is 102.
  const at = Math.floor(event / POINTS_A_CHAPTER);
  return VQExploreChapterTbl.getAllCfg().reduce(
    (sum, { id, total }) => sum + (id < at ? total : 0),
    event % POINTS_A_CHAPTER,
  );
}

function furthestLand({ exploreMapUserData }: Seen<UserDataGS2C>): number {
  const known = exploreMapUserData.exploreMapList.map(
    ({ exploreMapId: land, subLineFinishArr }) => {
      // Finished lines count up to the land's full score. A land with none gives 0, so merely
      // having entered it earns no place.
      const count = Math.min(subLineFinishArr.length, fullScore(land));
      return count && valueOfLand(land, count);
    },
  );
  // The leading 0 covers a player without lands, since `Math.max` of nothing is -Infinity.
  return Math.max(0, ...known);
}
