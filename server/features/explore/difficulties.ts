/*
 * Keeps the stars won against beaten bosses and the land boxes already claimed. The records follow
 * the story: recordsOf brings them in line with maxBossId whenever they are read, so go through it
 * and not through the stored map. A chosen difficulty takes effect in the next rematch, whose win
 * may add a star, and the stars of a land decide which boxes open.
 */
import { type BossDifficulties, eCmdType, toJson } from "../../../client/message/commands";
import { ServerCounter } from "../../../client/message/enums";
import {
  type BossRecord,
  hardestOpen,
  levelIdOf,
  starsOfLand,
} from "../../../client/src/module/VQExploreDifficult/rules";
import { firstEventOf } from "../../../client/src/module/VQLevel/rules";
import { VQAreaRewardTbl, VQExploreDifficultyTbl, VQMainLevelTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { playerState } from "../../state";
import { againstLevel, type FightPlan } from "../fights";

/**
 * A record holds the chosen difficulty at index 0 and the stars for difficulties 0 to 2 at indexes
 * 1 to 3.
 */
const starsOf = playerState("bossStars", () => ({
  /** By boss chapter. */
  records: new Map<number, BossRecord>(),
  claimed: [] as number[],
}));

/** The stars that he has won in a land. */
export const starsIn = (player: Player, land: number): number =>
  starsOfLand(recordsOf(player), land);

/** A beaten boss can be fought again at two higher difficulties. A land's stars open its boxes. */
export function difficulties(server: GameServer): void {
  server.onEnter((player) =>
    player.push(eCmdType.exploreDifficulty, {
      numbers: [0],
      texts: [
        toJson<BossDifficulties>(Object.fromEntries(recordsOf(player))),
        toJson(starsOf(player).claimed),
      ],
    }),
  );

  server.onCommand(eCmdType.setExploreDifficulty, (player, [chapterId, difficulty]) => {
    // No record means that the boss has not been passed yet.
    const record = recordsOf(player).get(chapterId) ?? refuse(Refused.NotOpen);
    if (wholeNumber(difficulty, 0) > hardestOpen(record)) refuse(Refused.ConditionUnmet);
    record[0] = difficulty;
    return { numbers: [chapterId, difficulty] };
  });

  server.onCommand(eCmdType.exploreDifficultyReward, (player, [id]) => {
    const { claimed } = starsOf(player);
    const row = VQAreaRewardTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    if (claimed.includes(id)) refuse(Refused.AlreadyClaimed);
    if (starsOfLand(recordsOf(player), row.mapId) < row.star) refuse(Refused.ConditionUnmet);
    // Noted as claimed, so that a second request for the same box is refused.
    claimed.push(id);
    return { numbers: [id], texts: [toJson(grant(player, row.reward))] };
  });
}

/** The fight against a boss who lies behind the player, at the stored difficulty. Each star pays and counts once. */
export function rematch(player: Player, eventId: number): FightPlan | undefined {
  const row = VQExploreDifficultyTbl.rows.find((one) => firstEventOf(one.chapterId) === eventId);
  const [difficulty] = (row && recordsOf(player).get(row.chapterId)) ?? [];
  // Compared with undefined because difficulty 0 is a valid choice.
  if (!row || difficulty === undefined) return undefined;
  const level = VQMainLevelTbl.getCfg(levelIdOf(row, difficulty)) ?? refuse(Refused.NotOpen);
  return {
    fight: againstLevel(player, level),
    // The star belongs to the difficulty read when the fight began, even if the player has chosen
    // another since. Difficulty 1 fills index 2. At difficulty 0 the star is there from the start,
    // so that win pays nothing.
    settle({ isWin }) {
      const record = recordsOf(player).get(row.chapterId);
      if (!isWin || !record || record[difficulty + 1]) return {};
      // Set before tellStars, so that the pushed record already shows the new star.
      record[difficulty + 1] = true;
      tellStars(player, row.chapterId);
      count(player, ServerCounter.BossesBeaten);
      return { reward: grant(player, level.reward) };
    },
  };
}

/**
 * Sends one record under the number 1, where entry sends them all under 0. A chapter without a
 * record sends nothing.
 */
export function tellStars(player: Player, chapterId: number): void {
  const record = recordsOf(player).get(chapterId);
  if (!record) return;
  const changed = toJson<BossDifficulties>({ [chapterId]: record });
  player.push(eCmdType.exploreDifficulty, { numbers: [1], texts: [changed] });
}

/** The first star is that of the story: every boss who has been passed has it. */
function recordsOf(player: Player): Map<number, BossRecord> {
  const { records } = starsOf(player);
  const { maxBossId } = player.data.vq_exploreChapterData;
  // With a maxBossId of 3001, chapter 3 gets a record and chapter 5, starting at 5001, has none.
  // Records that exist keep their stars, and those beyond the player's progress are dropped.
  for (const { chapterId } of VQExploreDifficultyTbl.rows)
    if (firstEventOf(chapterId) > maxBossId) records.delete(chapterId);
    else if (!records.has(chapterId)) records.set(chapterId, [0, true, false, false]);
  return records;
}
