import { enumBPType } from "../../../client/message/enums";
import { GetBPRewardMSG } from "../../../client/message/game/BattlePassMsg";
import { ApplyGameOrderIdMSG } from "../../../client/message/game/RechargeMsg";
import { ZVSDKDefine, type ZVSDKResult } from "../../../client/message/ZVSDKDefine";
import type { GameServer } from "../../GameServer";
import {
  appraiseOrders,
  forgetOldOrders,
  noteHeard,
  openOrder,
  settleOrder,
  writeOfUnheard,
} from "../../orders";
import { resetTime } from "../../resetTime";
import { claimPass } from "../passes";
import { adverts } from "./adverts";
import { cards } from "./cards";
import { endlessGift } from "./endlessGift";
import { firstRecharge } from "./firstRecharge";
import { freePacks } from "./freePacks";
import { funds } from "./funds";
import { presents } from "./presents";
import { pushGifts } from "./pushGifts";
import { topUps } from "./topUps";
import { claimWelfarePass, welfarePass } from "./welfarePass";

const { Code } = ZVSDKDefine;

/** Orders for money, what they deliver, and the free gift packs. */
export function orders(server: GameServer): void {
  const packs = [firstRecharge, endlessGift, pushGifts, presents, adverts, freePacks];
  for (const feature of [topUps, cards, funds, welfarePass, ...packs]) feature(server);
  server.schedule.daily("oldOrders", resetTime(), () => forgetOldOrders(server));
  server.onNewDay(appraiseOrders);
  server.onRequest(noteHeard);
  server.onEnter(writeOfUnheard);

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
}
