/** The bargains of the help shop. Both sides go by these rules. */
import { type Pair, VQGuildHelpShopTbl, VQGuildLevelTbl, z7z8Tbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay } from "../../utils/calendar";

/** So long the members can cut a price. */
export const BARGAIN_SECONDS = SECONDS_PER_DAY;
const CERTAIN = 10_000;

/** Another few each day, one after the other through the whole table. */
export function goodsOfDay(guildLevel: number, now: number): VQGuildHelpShopTbl[] {
  const rows = VQGuildHelpShopTbl.getShopArr();
  const count = Math.min(VQGuildLevelTbl.getCfg(guildLevel)?.helpshop ?? 0, rows.length);
  const begin = timeOfDay(z7z8Tbl.getValueToNumber("server_reset") ?? 0);
  // The same at each level: when the guild rises, a bargain joins the others and none goes.
  const step = VQGuildLevelTbl.getCfg(1)?.helpshop ?? 0;
  const first = Math.floor(dayStart(now, begin) / SECONDS_PER_DAY) * step;
  return Array.from({ length: count }, (_, i) => rows[(first + i) % rows.length]);
}

/** What the next helper takes off, at least and at most; none once the price is as low as it gets. */
export function nextCut(row: VQGuildHelpShopTbl, price: number): Pair | undefined {
  const gone = 100 - (price * 100) / row.cost[0][1];
  const ranges: [number, Pair][] = [
    [10, row.bargain_range_10],
    [20, row.bargain_range_20],
    [30, row.bargain_range_30],
    [40, row.bargain_range_40],
    [50, row.bargain_range_50],
    [60, row.bargain_range_60],
  ];
  return ranges.find(([until]) => gone < until)?.[1];
}

/** The guild's level makes each cut larger. */
export const cutAt = (guildLevel: number, cut: number): number =>
  Math.round((cut * (VQGuildLevelTbl.getCfg(guildLevel)?.rete ?? CERTAIN)) / CERTAIN);
