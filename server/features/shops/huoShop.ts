/*
 * Gives out the goods of the floors in three ways: for the shop's coin, for finished tasks and for
 * an order. The two commands check everything, pay out and then record the id in `shopData`. The
 * order handler instead returns a possible refusal and a `deliver` function, which records the
 * pack when it is called.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eShopType, FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import { ShopBuyMsg, ShopOneInfo } from "../../../client/message/game/ShopMsg";
import {
  findGoods,
  isClaimed,
  isFloorOpen,
  isSold,
  taskProgress,
} from "../../../client/src/module/VQHuoShop/rules";
import { VQHuoshopGiftTbl, VQHuoshopTaskTbl, VQHuoshopTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import { buy, count, grant, requireFunction, sync } from "../../players";
import { Refused, refuse } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";

/** The shop of many floors: goods that are sold once, tasks that pay its coins, and a pack for each land. */
export function huoShop(server: GameServer): void {
  server.onCommand(eCmdType.huo_shopBuy, (player, [id]) => {
    requireFunction(player, FunctionOpenType.HuoShop, server.now);
    const { data } = player;
    // The request names only the goods; land and layer come from the row that holds them.
    const { row, goods } = findGoods(id) ?? refuse(Refused.BadRequest);
    if (!isFloorOpen(data, row.geologyId, row.shop_layer)) refuse(Refused.NotOpen);
    if (isSold(data, id)) refuse(Refused.SoldOut);
    // Goods carry a bare number as price, and the first entry of `costArr` is the currency for all
    // of them.
    const inv = buy(player, [[VQHuoshopTbl.costArr[0], goods.price]], goods.goods);
    const entry = ShopOneInfo.with({ cfgId: id, count: 1, sT: server.now });
    data.shopData.huoArr.push(entry);
    player.send(ShopBuyMsg.with({ type: eShopType.huo, cfgId: id, uArr: [entry] }));
    count(player, ServerCounter.ShopPurchases);
    return { numbers: [id, 1], texts: ["", toJson(inv)] };
  });

  server.onCommand(eCmdType.huo_taskGet, (player, _, [ids]) => {
    requireFunction(player, FunctionOpenType.HuoShop, server.now);
    const { data } = player;
    // The loop below cannot notice an id given twice, since claims are recorded only at the end;
    // `distinctIn` has to see to that.
    const tasks = distinctIn(ids).map(
      (id) => VQHuoshopTaskTbl.getCfg(wholeNumber(id, 1)) ?? refuse(Refused.BadRequest),
    );
    if (tasks.length === 0) refuse(Refused.BadRequest);
    // All tasks are checked before anything is granted, so one unfinished task refuses the whole
    // request.
    for (const task of tasks) {
      if (isClaimed(data, task.id)) refuse(Refused.AlreadyClaimed);
      const [reached, target] = taskProgress(data, task);
      if (reached < target) refuse(Refused.ConditionUnmet);
    }
    const inv = grant(
      player,
      tasks.flatMap(({ reward }) => reward),
    );
    data.shopData.huoTaskArr.push(...tasks.map(({ id }) => id));
    return { texts: [toJson(tasks.map(({ id }) => id)), toJson(inv)] };
  });

  sell(server, (player, { id }) => {
    // An order that matches no pack gets undefined, which differs from a refusal: it is simply not
    // sold here.
    const row = VQHuoshopGiftTbl.getAllCfg().find(({ rechargeID }) => rechargeID === id);
    if (!row) return undefined;
    const { huoGiftArr } = player.data.shopData;
    return {
      refusal: huoGiftArr.includes(row.id) ? Refused.SoldOut : undefined,
      // Noting the pack here is what makes `refusal` report it as sold out on the next order.
      deliver() {
        player.data.shopData.huoGiftArr.push(row.id);
        sync(player, "shopData");
        return row.reward;
      },
    };
  });
}
