import type { ItemPair } from "../../tbl";
import { bestGrade } from "../VQGacha/prizes";
import { type ScoreTrack, scoreTrackOf } from "../VQGacha/rules";

/** Calls begin at the third quality, which every pet has at least. */
const LEAST_GRADE = 3;

export class VQTreasureLotteryUtils {
  /** What the score track shows for a place on it. */
  static getScore(type: number, erLun: number, erCount: number): ScoreTrack | undefined {
    return scoreTrackOf(type, erLun, erCount);
  }

  /** The quality that names the call's animation. */
  static getMaxQuality(rewards: readonly ItemPair[]): number {
    return Math.max(LEAST_GRADE, bestGrade(rewards));
  }
}
