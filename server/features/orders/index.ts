import { enumBPType } from "../../../client/message/enums";
import { GetGiftC2GS, OneGiftData } from "../../../client/message/game/BagMsg";
import { GetBPRewardMSG } from "../../../client/message/game/BattlePassMsg";
import { ApplyGameOrderIdMSG } from "../../../client/message/game/RechargeMsg";
import { ZVSDKDefine, type ZVSDKResult } from "../../../client/message/ZVSDKDefine";
import { GiftTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { forgetOldOrders, openOrder, settleOrder } from "../../orders";
import { grant } from "../../player";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";
import { claimPass } from "../passes";
import { adverts } from "./adverts";
import { cards } from "./cards";
import { endlessGift } from "./endlessGift";
import { firstRecharge } from "./firstRecharge";
import { funds } from "./funds";
import { presents } from "./presents";
import { pushGifts } from "./pushGifts";
import { topUps } from "./topUps";
import { claimWelfarePass, welfarePass } from "./welfarePass";

const { Code } = ZVSDKDefine;
/** `VQGift.type` of the packs behind a button; codes and the side bar have ways of their own. */
const BUTTON_GIFT = 1;

/** Orders for money, what they deliver, and the free gift packs. */
export function orders(server: GameServer): void {
  const packs = [firstRecharge, endlessGift, pushGifts, presents, adverts];
  for (const feature of [topUps, cards, funds, welfarePass, ...packs]) feature(server);
  server.schedule.daily("oldOrders", resetTime(), () => forgetOldOrders(server));

  server.onRecord(ApplyGameOrderIdMSG, (player, request) => {
    request.gameOrderID = openOrder(player, request.cfgId, request.itemId);
    player.send(request);
  });

  // The till of the local platform, which takes no money. As any platform would, it tells the game
  // server itself what was paid: the page only learns that the payment went through.
  server.onHttp("/api/platform/till", ({ body }): ZVSDKResult => {
    const fields = new URLSearchParams(body);
    settleOrder(server, fields.get("payForm") ?? "", Number(fields.get("amount")));
    return { code: Code.Success };
  });

  server.onRecord(GetBPRewardMSG, (player, request) => {
    if (request.type === enumBPType.def) claimWelfarePass(player, request);
    else claimPass(player, request);
    player.send(request);
  });

  server.onRecord(GetGiftC2GS, (player, { cfgId }) => {
    const row = GiftTbl.getCfg(cfgId) ?? refuse(Refused.BadRequest);
    if (row.type !== BUTTON_GIFT) refuse(Refused.BadRequest);
    const { giftData } = player.data;
    let held = giftData.getOne(cfgId)?.[0];
    if (held && held.count >= row.count) refuse(Refused.AlreadyClaimed);
    if (!held) giftData.arr.push((held = OneGiftData.with({ cfgId })));
    held.count++;
    player.send(held);
    player.send(grant(player, row.reward));
  });
}
