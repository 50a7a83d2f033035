/** What the player's deeds are worth to the season. It is counted after every request. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { COUNTER_CONDITION_OFFSET, GrowthLine, SeasonAction } from "../../../client/message/enums";
import { SeasonScoreData, UserSeasonBPTask } from "../../../client/message/vq/VQSeasonMsg";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import { sumProps } from "../../../client/src/module/VQProp/attributes";
import {
  branchKey,
  LOGIN_DAYS,
  pointsOfKind,
  ScoreKind,
  scoreLevel,
  scoreLevelsOf,
  scoreRulesOf,
  type Season,
  TaskPeriod,
  trialTasksOf,
} from "../../../client/src/module/VQSeason/rules";
import {
  type AttrMap,
  type AttrPair,
  conditionProgress,
  VQCollectibleInfoTbl,
  VQLanxujueTbl,
  VQSeasonBattlepassMissionTbl,
  VQSeasonMedalTbl,
  type VQSeasonScoreRuleTbl,
} from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { refreshPower, standingOf } from "../../players";
import { countedBy, countedThisWeek } from "./run";

/**
 * Residents' shares in levelUp rest on there being three kinds: 0.7 for the favourite and 0.15 for
 * both others make 1. A fourth would bring the sum to 1.15.
 */
export const kinds = [ScoreKind.Gameplay, ScoreKind.Progression, ScoreKind.Collection];

/** Brings the record up to date, and tells the client what is new. */
export function countDeeds(player: Player, running: Season): void {
  const season = running.row.id;
  countPassTasks(player, season);
  countTrial(player, season);
  countMedals(player, season);
  countScore(player, running);
  // Comes last, since the levels it looks up depend on the points that countScore has just
  // written.
  refreshSeasonProps(player, season);
}

export const passTasksOf = (season: number): VQSeasonBattlepassMissionTbl[] =>
  VQSeasonBattlepassMissionTbl.getAllCfg().filter((row) => row.season === season);

/**
 * Creates the missing records on the way, so calling it changes the player's data. Code that
 * merely looks reads tDic with optional chaining instead.
 */
export const passTask = (
  { data: { seasonData } }: Player,
  { type, mission }: VQSeasonBattlepassMissionTbl,
): UserSeasonBPTask => ((seasonData.bp.tDic[type] ??= {})[mission] ??= UserSeasonBPTask.with({}));

function countPassTasks(player: Player, season: number): void {
  // The task's trigger chooses the counter: the season's, the week's, or for anything else the
  // day's numArr.
  const doneIn = (period: number, type: number): number => {
    if (period === TaskPeriod.Season) return countedBy(player, type);
    if (period === TaskPeriod.Week) return countedThisWeek(player, type);
    return player.data.activeData.numArr[type] ?? 0;
  };
  const changes = passTasksOf(season).flatMap((row) => {
    const { type, mission, trigger, value } = row;
    // Capped at the goal: 7 deeds for a goal of 5 give 5, and further ones change nothing and send
    // nothing.
    const exp = Math.min(doneIn(trigger, type), value);
    // What has been reached stays until its period ends.
    if (exp <= (player.data.seasonData.bp.tDic[type]?.[mission]?.exp ?? 0)) return [];
    passTask(player, row).exp = exp;
    return [{ type, mission, exp }];
  });
  // All changed tasks go out in one message, while trial and medals push one per changed counter.
  if (changes.length > 0) player.push(eCmdType.season_bpTask, { texts: [toJson(changes)] });
}

function countTrial(player: Player, season: number): void {
  const { trial } = player.data.seasonData;
  // Several rows may want the same mission, and the set has it counted and told once.
  for (const mission of new Set(trialTasksOf(season).map((row) => row.mission))) {
    const done = countedBy(player, mission);
    // A missing entry counts as 0, so a mission with no deeds is neither stored nor sent.
    if (done <= (trial.mDic[mission] ?? 0)) continue;
    trial.mDic[mission] = done;
    player.push(eCmdType.season_trialTask, {
      numbers: [SeasonAction.Progress, mission, trial.score],
      texts: ["", String(done)],
    });
  }
}

/** The days come are counted for the fund and the days' gifts too, whether a medal wants them or not. */
function countMedals(player: Player, season: number): void {
  const { medal } = player.data.seasonData;
  const rows = VQSeasonMedalTbl.getArrBySeasonId(season);
  // The set also keeps LOGIN_DAYS from being counted twice when a medal wants it.
  for (const type of new Set([LOGIN_DAYS, ...rows.map((row) => row.type)])) {
    const done = countedBy(player, type);
    if (done <= (medal.typeDic[type] ?? 0)) continue;
    medal.typeDic[type] = done;
    const record = medal.dataDic[season];
    // Meeting one condition of a type is enough to enter the type in overArr, where it stands
    // once.
    const isNew = rows.some((row) => row.type === type && row.condition <= done);
    if (isNew && !record.overArr.includes(type)) record.overArr.push(type);
    player.push(eCmdType.season_medal, {
      numbers: [SeasonAction.Progress, 0, type],
      texts: ["", String(done), toJson(record)],
    });
  }
}

/**
 * Stores an empty record when the season has none, so callers can write to the result directly.
 */
export const scoreOf = ({ data }: Player, season: number): SeasonScoreData =>
  (data.seasonData.scoreDic[season] ??= SeasonScoreData.with({}));

/** Points that were won stay. Those of the shelf are one shelf's, as it stood at its best. */
function countScore(player: Player, season: Season): void {
  const score = scoreOf(player, season.row.id);
  // branchDic is changed in place below, so its text is kept to tell at the end whether anything
  // moved.
  const before = toJson(score.branchDic);
  const standing = standingOf(player);
  // A condition1 above the offset is a state of the player, checked through conditionProgress with
  // the offset taken off. Others are plain counters.
  const isMet = ({ condition1: what, condition2: goal }: VQSeasonScoreRuleTbl) =>
    what > COUNTER_CONDITION_OFFSET
      ? conditionProgress(player.data, what - COUNTER_CONDITION_OFFSET, goal, 0, standing)[0] >=
        goal
      : countedBy(player, what) >= goal;
  for (const kind of kinds) {
    const isShelf = kind === ScoreKind.Collection;
    const branches = [...scoreRulesOf(season, kind, player.data)].map(([branch, rows]) => {
      const points = isShelf
        ? rows.map((row) => row.score * shownOfQuality(player, row.condition1))
        : rows.filter(isMet).map((row) => row.score);
      return { key: branchKey(kind, branch), points: sumOf(points) };
    });
    // A shelf must beat the recorded total as a whole, and then replaces its branches even where
    // one falls. With 30 and 20 recorded, a shelf of 45 and 10 wins by 55 to 50. Keeping the best
    // of both branches would give 65, which no shelf ever had.
    if (isShelf && sumOf(branches.map(({ points }) => points)) <= pointsOfKind(score, kind))
      continue;
    for (const { key, points } of branches) {
      const most = isShelf ? points : Math.max(points, score.branchDic[key] ?? 0);
      // Branches without points get no entry, and a shelf branch that fell to 0 loses its old one.
      if (most > 0) score.branchDic[key] = most;
      else delete score.branchDic[key];
    }
  }
  if (toJson(score.branchDic) !== before)
    player.push(eCmdType.season_score, {
      numbers: [SeasonAction.Progress, season.row.id],
      texts: ["", toJson(score)],
    });
}

const sumOf = (numbers: readonly number[]): number => numbers.reduce((sum, one) => sum + one, 0);

/** The levels of the collectibles of a quality that stand on the shelf. */
function shownOfQuality({ data }: Player, quality: number): number {
  // Without a matching preset the shelf is empty and the result is 0.
  const { curPresetId, presetArr } = data.collectionUserData;
  const shown = presetArr.find(({ presetId }) => presetId === curPresetId)?.presetArr ?? [];
  return shown.reduce((sum, { id }) => {
    const held = data.bagData.getCollection(id);
    const row = held && VQCollectibleInfoTbl.getCfg(held.cfgId);
    // The table holds quality times 100, so a rule's 5 matches rows with 500. Shown collectibles
    // of levels 3 and 4 add up to 7, which a rule worth 10 turns into 70 points. Ids not in the
    // bag add 0.
    return sum + (row?.quality === quality * 100 ? row.lv : 0);
  }, 0);
}

/** The reached levels hold for the season, the skill book's page for good. */
export function refreshSeasonProps(player: Player, season: number): void {
  // Serves players after countScore and residents after levelUp, both of which set the points
  // first.
  const { seasonData, propArr } = player.data;
  const score = scoreOf(player, season);
  const maps = [
    VQLanxujueTbl.getCfg(seasonData.vqjLv)?.prop,
    ...kinds.map(
      (kind) => scoreLevel(scoreLevelsOf(season, kind), pointsOfKind(score, kind))?.prop,
    ),
  ];
  const props = sumProps(maps.map((map: AttrMap | null | undefined) => pairsOf(map)));
  // Nothing to give and nothing set before leaves the line untouched. If something was set, empty
  // props go on and replace it.
  if (props.length === 0 && !propArr[GrowthLine.Season]) return;
  // Compares with the stored text, which spares the power refresh on the many requests that change
  // no level.
  if (propArr[GrowthLine.Season] === JSON.stringify(props)) return;
  setLineProps(GrowthLine.Season, player.data, props);
  refreshPower(player);
}

/**
 * Levels not yet reached and missing rows come as undefined and give an empty list.
 */
const pairsOf = (map: AttrMap | null | undefined): AttrPair[] => Object.entries(map ?? {});
