import { DC } from "../../manager/DataCenter";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";
import { DAILY_DOTS } from "./VQReddotConst";

type Seen = Record<string, { count: number; time: number } | undefined>;

const isDaily = (name: string): boolean => DAILY_DOTS.includes(name);

/**
 * The dots that the player has looked at, on this device. One stays dark until its count grows; a daily one
 * for the rest of the day, also where there was nothing to count as he looked.
 */
export class SeenDots {
  private readonly seen: Seen;

  constructor(private readonly key: string) {
    this.seen = { ...LocalUtil.getAnyLocal<Seen>(key, DC.selfVo.username) };
  }

  mark(name: string, count: number): void {
    if (count > 0 || isDaily(name)) this.store(name, count);
  }

  /** What is left to show of a leaf's count. */
  unseen(name: string, count: number): number {
    const entry = this.seen[name];
    if (!entry) return count;
    if (isDaily(name)) return DateUtil.isAcrossTimePoint(entry.time) ? count : 0;
    // What is gone is forgotten, so that the next one calls again.
    if (count < entry.count) this.store(name, count);
    return count > entry.count ? count : 0;
  }

  private store(name: string, count: number): void {
    this.seen[name] = { count, time: ServerTime.serverTime };
    LocalUtil.setAnyLocal(this.key, this.seen, DC.selfVo.username);
  }
}
