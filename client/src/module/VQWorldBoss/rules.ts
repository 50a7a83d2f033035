/** What client and server both judge the world boss by. */
import type { UserWorldBossData } from "../../../message/game/PlayModeMsg";
import { type ItemPair, VQWorldBossTbl } from "../../tbl";

type Day = Pick<UserWorldBossData, "dailyCount" | "dailyBuyCount">;

/** The free attempts come first. */
export function attemptsLeft(
  { freeTime }: Pick<VQWorldBossTbl, "freeTime">,
  { dailyCount, dailyBuyCount }: Day,
): number {
  const free = Math.max(freeTime - dailyCount, 0);
  return free > 0 ? free : Math.max(dailyBuyCount - (dailyCount - freeTime), 0);
}

/** Of the day's next attempt; nothing once all are bought. */
export function attemptPrice(
  { payTime, payCount }: Pick<VQWorldBossTbl, "payTime" | "payCount">,
  { dailyBuyCount }: Day,
): ItemPair | undefined {
  return dailyBuyCount < payTime ? (payCount[dailyBuyCount] ?? payCount.at(-1)) : undefined;
}

/** How many of the stages such a damage has reached. */
export function stagesAt(
  { rewardStage }: Pick<VQWorldBossTbl, "rewardStage">,
  harm: number,
): number {
  return rewardStage.filter((need) => harm >= need).length;
}

/** An entry of this kind names a row from which the reward is drawn. */
export const DRAWN = "REWARD";
