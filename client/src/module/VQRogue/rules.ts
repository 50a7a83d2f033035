/** What client and server both judge the labyrinth by. */
import { Chance } from "../../../../engine/core";
import { RogueTargetKind } from "../../../message/enums";
import type { RogueRoomData, RogueUserData } from "../../../message/vq/VQRogueMsg";
import { VQRogueChapterTbl, VQRogueRewardTbl, VQRogueScoreRewardTbl } from "../../tbl";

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

/** Keeps the seed within whole numbers. */
const SEED_RANGE = 2 ** 31;

/**
 * The chest at a place of the floor. No record tells it: both sides draw it from what chance has already
 * put into the floor's rooms.
 */
export function chestAt(
  { curRogueChapterId, rogueRoom }: Pick<RogueUserData, "curRogueChapterId" | "rogueRoom">,
  roomIndex: number,
  pos: number,
): VQRogueRewardTbl | undefined {
  const drawn = rogueRoom.flatMap(({ roomId, boons }) => [roomId, ...boons]);
  const seed = [...drawn, roomIndex, pos].reduce((sum, one) => (sum * 31 + one) % SEED_RANGE, 0);
  const kinds = VQRogueChapterTbl.getCfg(curRogueChapterId)?.rewardPool ?? [];
  const [kind = 0] = new Chance().seed(seed).weighted(kinds, ([, weight]) => weight) ?? [];
  return VQRogueRewardTbl.getCfg(kind);
}

/** The score rewards that wait to be claimed. */
export const reachedScores = ({ score, scoreRewards }: RogueUserData): VQRogueScoreRewardTbl[] =>
  VQRogueScoreRewardTbl.rows.filter((row) => row.score <= score && !scoreRewards.includes(row.id));
