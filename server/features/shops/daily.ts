import { eCmdType, toJson } from "../../../client/message/commands";
import { eShopType, ServerCounter } from "../../../client/message/enums";
import { ShopBuyMsg, ShopOneInfo } from "../../../client/message/game/ShopMsg";
import { offerOf } from "../../../client/src/module/VQShop/rules";
import { inRange, VQShopDailyRefreshTbl, VQShopDailyTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, pay } from "../../players";
import { Refused, refuse } from "../../refuse";

/** The list of a day's purchases also holds items that the currency bar sells. */
export const dailyShelf = {
  has: (id: number): boolean => VQShopDailyTbl.getCfg(id) !== undefined,
};

/** Lays the shelf out anew, each time for the price of the next row. */
export function dailyRefresh(server: GameServer): void {
  server.onCommand(eCmdType.dailyShopRefresh, (player, [seen]) => {
    const { shopData } = player.data;
    // A second tap before the answer still carries the old number.
    if (seen !== shopData.drc) refuse(Refused.Outdated);
    const row = VQShopDailyRefreshTbl.getCfgs().at(shopData.drc) ?? refuse(Refused.NoTimesLeft);
    const inv = pay(player, row.cost);
    const others = shopData.dailyArr.filter(({ cfgId }) => !dailyShelf.has(cfgId));
    shopData.drc++;
    shopData.dailyArr = [...drawDailyGoods(player, server.now), ...others];
    return { numbers: [shopData.drc], texts: [toJson(shopData.dailyArr), toJson(inv)] };
  });
}

/** All that is left on the shelf, if it is what the player has agreed to, or nothing. */
export function buyShelf(player: Player, agreed: readonly ShopOneInfo[]): void {
  const { dailyArr } = player.data.shopData;
  const left = dailyArr.filter((entry) => entry.count === 0 && dailyShelf.has(entry.cfgId));
  const offers = left.flatMap(({ cfgId }) => offerOf(eShopType.daily, cfgId) ?? []);
  if (offers.length === 0) refuse(Refused.SoldOut);
  const idsOf = (goods: readonly ShopOneInfo[]) => goods.map(({ cfgId }) => cfgId).toString();
  if (idsOf(agreed) !== idsOf(left)) refuse(Refused.Outdated);
  const [cost, goods] = [offers.flatMap((one) => one.cost), offers.flatMap((one) => one.goods)];
  player.send(buy(player, cost, goods));
  for (const entry of left) Object.assign(entry, { count: 1, sT: player.server.now });
  player.send(ShopBuyMsg.with({ type: eShopType.daily, uArr: left }));
  count(player, ServerCounter.ShopPurchases, left.length);
}

/** One row for each place on the shelf. */
export function drawDailyGoods({ data, chance }: Player, sT: number): ShopOneInfo[] {
  const rows = VQShopDailyTbl.getAllCfg().filter(
    (row) => !row.playerLevel || inRange(row.playerLevel, data.cLv),
  );
  return [...new Set(rows.map((row) => row.pos))].map((pos) => {
    const drawn = chance.weighted(
      rows.filter((row) => row.pos === pos),
      (row) => row.weight,
    );
    return ShopOneInfo.with({ cfgId: drawn?.id, sT });
  });
}
