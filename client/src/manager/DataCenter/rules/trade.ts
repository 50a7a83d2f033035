/** The rules that the auction house and the exchange house share with their server. */
import type { UserDataGS2C } from "../../../../message/game/UserDataGS2C";
import { VQAuctionCompanySettingTbl, VQPlayerLevelTbl } from "../../../tbl";

interface LaunchSettings {
  first_launch?: number;
  second_launch?: number[];
  all_launch?: number;
}

/** How much a player may have on sale at once. The month card's share is the same in both houses. */
export function launchCount(settings: LaunchSettings, record: UserDataGS2C, now: number): number {
  const { first_launch = 0, second_launch = [], all_launch = 0 } = settings;
  const level = VQPlayerLevelTbl.getCfg(record.cLv)?.player_lv ?? 0;
  const firstMissed = second_launch.findIndex((needed) => level < needed);
  const byLevel = firstMissed < 0 ? second_launch.length : firstMissed;
  const byCard = record.vipData.mcET > now ? (VQAuctionCompanySettingTbl.moon_launch ?? 0) : 0;
  return Math.min(first_launch + byLevel + byCard, all_launch);
}

/** A row without a range of titles is for everybody. */
export function admitsTitle({ cLv: range }: { cLv: number[] | null }, cLv: number): boolean {
  return !range?.length || (range[0] <= cLv && cLv <= range[1]);
}
