/** What pushing a cart to one of the guild's wonders brings. For both sides. */
import type { unionWonderBuildBase } from "../../../../message/vq/unionWorks";
import { type ItemPair, VQGuildWonderBuildTbl, VQGuildWonderSettingTbl } from "../../../tbl";
import { SECONDS_PER_HOUR } from "../../../utils/calendar";

export type Cart = Pick<unionWonderBuildBase, "type" | "curCar" | "startTime">;

/** Seconds that the cart has been at work, as far as they count. */
export function hungUp({ startTime }: Pick<Cart, "startTime">, now: number): number {
  const most = VQGuildWonderSettingTbl.getCfg(1)?.hang_time ?? 0;
  return Math.min(Math.max(now - startTime, 0), most);
}

/** How often its reward is due. */
export function timesDue(cart: Cart, now: number): number {
  const time = VQGuildWonderBuildTbl.getCfg(cart.type)?.time;
  return time ? Math.floor(hungUp(cart, now) / time) : 0;
}

/** How long it takes until the next reward is due. */
export const tripHours = (kind: Cart["type"]): number =>
  (VQGuildWonderBuildTbl.getCfg(kind)?.time ?? 0) / SECONDS_PER_HOUR;

/** What that cart brings each time. */
export function cartReward({ type, curCar }: Pick<Cart, "type" | "curCar">): ItemPair[] {
  const row = VQGuildWonderBuildTbl.getCfg(type);
  return (row && [row.reward, row.reward2, row.reward3][curCar]) ?? [];
}

/** The rent of a cart; the first one has none. */
export const rentOf = (cart: number): ItemPair | undefined =>
  VQGuildWonderSettingTbl.getCfg(1)?.high_car_cost[cart - 1];
