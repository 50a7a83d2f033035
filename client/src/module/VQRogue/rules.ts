/** What client and server both judge the labyrinth by. */
import { RogueTargetKind } from "../../../message/enums";
import type { RogueUserData } from "../../../message/vq/VQRogueMsg";
import { VQRogueScoreRewardTbl } from "../../tbl";

/** What each deed adds to the week's score. */
export const SCORES: Partial<Record<number, number>> = {
  [RogueTargetKind.Monster]: 1,
  [RogueTargetKind.Chest]: 5,
  [RogueTargetKind.Boss]: 20,
};

/** The score rewards that wait to be claimed. */
export const reachedScores = ({ score, scoreRewards }: RogueUserData): VQRogueScoreRewardTbl[] =>
  VQRogueScoreRewardTbl.rows.filter((row) => row.score <= score && !scoreRewards.includes(row.id));
