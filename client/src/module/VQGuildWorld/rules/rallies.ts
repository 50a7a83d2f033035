/** What a member gets for the rallies of a day, whether he has led or joined them. */
import { type ItemPair, VQGuildAssembleTbl, VQGuildWorldActivityTbl } from "../../../tbl";
import { GuildActivity } from "./activities";

/** The last one, once all others are reached. */
export const FINAL_RALLY_REWARD = 99999;

/** How many it takes, its captain among them. */
export const mostInRally = (): number => VQGuildAssembleTbl.getCfg(1)?.assemblenumber ?? 1;

export interface RallyReward {
  /** The number of rallies that it takes, or `FINAL_RALLY_REWARD`. */
  id: number;
  /** So many rallies. */
  needed: number;
  isReached: boolean;
  isClaimed: boolean;
  reward: readonly ItemPair[];
}

export function rallyRewards(count: number, claimed: readonly number[]): RallyReward[] {
  const most = VQGuildAssembleTbl.getCfg(1)?.assemblecannumber ?? 0;
  const reward = VQGuildWorldActivityTbl.getCfg(GuildActivity.Rallies)?.activityreward ?? [];
  const steps = Array.from({ length: most }, (_, at) => at + 1);
  return [...steps, FINAL_RALLY_REWARD].map((id) => {
    const needed = Math.min(id, most);
    const isReached = count >= needed;
    return { id, needed, isReached, isClaimed: claimed.includes(id), reward };
  });
}
