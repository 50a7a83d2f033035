/** What client and server both judge the labyrinth by. */
import { RogueTargetKind } from "../../../message/enums";
import type { RogueRoomData, RogueUserData } from "../../../message/vq/VQRogueMsg";
import { VQRogueScoreRewardTbl } from "../../tbl";

/** What each deed adds to the week's score. */
export const SCORES: Partial<Record<number, number>> = {
  [RogueTargetKind.Monster]: 1,
  [RogueTargetKind.Chest]: 5,
  [RogueTargetKind.Boss]: 20,
};

export const BOONS_OFFERED = 3;

/** What a lamp has, by its place in the room's record. */
export const boonsAt = (room: RogueRoomData | undefined, lamp: number): number[] =>
  room?.boons.slice(lamp * BOONS_OFFERED, (lamp + 1) * BOONS_OFFERED) ?? [];

/** The score rewards that wait to be claimed. */
export const reachedScores = ({ score, scoreRewards }: RogueUserData): VQRogueScoreRewardTbl[] =>
  VQRogueScoreRewardTbl.rows.filter((row) => row.score <= score && !scoreRewards.includes(row.id));
