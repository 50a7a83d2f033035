/*
 * Sells the tiers of the first recharge and hands out their rewards on request. A purchase
 * delivers no goods: it opens an entry in frDic, whose arr then collects the childId of each
 * reward claimed. Cumulative rewards are marked apart in frsDic. Purchase and claims answer in one
 * shape, with the tier as first text and the goods as second, and an empty text for whatever does
 * not apply.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { OneFirstRecharge } from "../../../client/message/game/RechargeMsg";
import {
  FirstRechargeReply,
  isCumulativeDue,
  isTierRewardDue,
} from "../../../client/src/module/VQFirstRecharge/rules";
import { VQFirstRechargeSubTbl, VQFirstRechargeTbl } from "../../../client/src/tbl";
import { dayNumber } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import { grant } from "../../players";
import { Refused, refuse } from "../../refuse";
import { resetTime } from "../../resetTime";

/** Tiers that are bought once, in their order, and pay by and by. */
export function firstRecharge(server: GameServer): void {
  sell(server, (player, { id }) => {
    const type = VQFirstRechargeTbl.getAllCfg().find((row) => row.rechargeId === id)?.type;
    if (type === undefined) return undefined;
    const { frDic } = player.data.vq_sGift;
    // Tier 3 needs an entry for tier 2, while tier 1 needs none before it.
    const isLocked = type > 1 && !frDic[type - 1];
    return {
      refusal: frDic[type] ? Refused.SoldOut : isLocked ? Refused.ConditionUnmet : undefined,
      deliver() {
        const tier = (frDic[type] = OneFirstRecharge.with({ type }));
        player.push(eCmdType.newFirstRecharge, {
          numbers: [FirstRechargeReply.TierBought, type],
          texts: [toJson(tier), ""],
        });
        // Nothing is handed over at once, because the rewards are claimed row by row through the
        // command below.
        return [];
      },
    };
  });

  server.onCommand(eCmdType.newFirstRecharge, (player, [kind, id]) => {
    const { vq_sGift: gift, cLv, svrOpenTime } = player.data;
    if (kind === FirstRechargeReply.Reward) {
      const row = VQFirstRechargeTbl.getCfg(id) ?? refuse(Refused.BadRequest);
      const tier = gift.frDic[row.type];
      // The tier may not be bought yet, hence the optional access. The code after the next check
      // uses tier directly, so it relies on isTierRewardDue being false without an entry.
      if (tier?.arr.includes(row.childId)) refuse(Refused.AlreadyClaimed);
      if (!isTierRewardDue(gift, row, cLv)) refuse(Refused.ConditionUnmet);
      tier.arr.push(row.childId);
      return { numbers: [kind, id], texts: [toJson(tier), toJson(grant(player, row.bonus))] };
    }
    if (kind !== FirstRechargeReply.Cumulative) refuse(Refused.BadRequest);
    const row = VQFirstRechargeSubTbl.getCfg(id) ?? refuse(Refused.BadRequest);
    if (gift.frsDic[id] === 1) refuse(Refused.AlreadyClaimed);
    if (!isCumulativeDue(gift, row, dayNumber(svrOpenTime, server.now, resetTime())))
      refuse(Refused.ConditionUnmet);
    // The mark is set before the goods are granted, and a second request stops at the check for 1
    // above.
    gift.frsDic[id] = 1;
    return { numbers: [kind, id], texts: ["", toJson(grant(player, row.bonus))] };
  });
}
