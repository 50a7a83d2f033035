/*
 * Sells the welfare's pass and hands out its level rewards on a free and a paid track. Buying only
 * sets `pay` on the player's record; `passState` then decides which tracks of a level can be
 * claimed. The record is made by `recordOf` when something first has to be written, so reading
 * code must cope with its absence.
 */
import { enumBPType, PassRewardKind } from "../../../client/message/enums";
import { GetBPRewardMSG, OneBPData } from "../../../client/message/game/BattlePassMsg";
import { FundState } from "../../../client/src/module/VQGeneralFund/rules";
import { passState, welfarePass as passOf } from "../../../client/src/module/VQWelfare/rules/pass";
import { type ItemPair, VQBattlePassTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { grant, sync } from "../../players";
import { Refused, refuse } from "../../refuse";

/** The welfare's pass, which rises with exploring. */
export function welfarePass(server: GameServer): void {
  sell(server, (player, { id }) => {
    // The product id is taken from the table's first row and stands for the whole pass.
    if (VQBattlePassTbl.getCfg(1)?.rechargeid !== id) return undefined;
    return {
      refusal: passOf(player.data)?.pay === 1 ? Refused.SoldOut : undefined,
      // Nothing is handed over here: the paid rewards are claimed level by level afterwards.
      deliver() {
        recordOf(player).pay = 1;
        sync(player, "bpData");
        return [];
      },
    };
  });
}

/** Claims a level of it. The passes of the seasons have a feature of their own. */
export function claimWelfarePass(player: Player, { lv, rType }: GetBPRewardMSG): void {
  const row = VQBattlePassTbl.getAllCfg().find(({ level }) => level === lv);
  if (!row || !(rType in PassRewardKind)) refuse(Refused.BadRequest);
  // `false` is the free track and `true` the paid one. Each kind shuts out only the other, so any
  // third kind asks for both.
  const kinds = [false, true].filter(
    (isPaid) => rType !== (isPaid ? PassRewardKind.Free : PassRewardKind.Paid),
  );
  // When both tracks are asked for, one that is not ready is passed over; the claim fails only if
  // neither is.
  const due = kinds.filter(
    (isPaid) => passState(player.data, row, isPaid) === FundState.CanReceive,
  );
  if (due.length === 0) refuse(Refused.ConditionUnmet);
  const pass = recordOf(player);
  const rewards: ItemPair[] = [];
  for (const isPaid of due) {
    // `r1Arr` holds the claimed levels of the paid track and `rnArr` those of the free one. They
    // are written before the grant.
    (isPaid ? pass.r1Arr : pass.rnArr).push(lv);
    rewards.push(...(isPaid ? row.rewardAdv : row.rewardNormal));
  }
  sync(player, "bpData");
  player.send(grant(player, rewards));
}

/**
 * Adds the new record to `bpArr` at once, so changes made to the returned object are kept.
 */
function recordOf(player: Player): OneBPData {
  const held = passOf(player.data);
  if (held) return held;
  const pass = OneBPData.with({ type: enumBPType.def });
  player.data.bpData.bpArr.push(pass);
  return pass;
}
