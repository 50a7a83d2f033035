/*
 * Gathers the rewards of both tracks of a pass and hands them to showOffer. For a pass counted by
 * login days, levels that can no longer be reached before its end are left out of the offer;
 * another pass shows all its levels.
 */
import { type enumBPType, ServerCounter } from "../../../message/enums";
import { UI_VQBattlePassBuyView } from "../../../res/ui/VQBattlePassBaseView";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQBattlePassHelper } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { PASS_COUNTERS, reachableDays } from "./rules";
import { TrackPurchaseView } from "./track/TrackPurchaseView";

/** Sells the paid track of a pass. */
export class VQBattlePassBuyView extends TrackPurchaseView {
  static override ui = UI_VQBattlePassBuyView;

  protected override readonly follows = [EventName.VQ_BATTLE_PASS_DATA_CHANGED];
  declare data: enumBPType;

  protected get isBought(): boolean {
    return DC.selfVo.bpData.getBPByType(this.data)?.[0].pay === 1;
  }

  override onEnable(type: enumBPType): void {
    const pass = DC.selfVo.bpData.getBPByType(type)?.[0];
    const levels = VQBattlePassHelper.getCfgArr(type, pass?.group ?? 0);
    const isByDays = PASS_COUNTERS[type]?.includes(ServerCounter.LoginDays);
    // Infinity lets each level through the filter, for a pass not counted by days and also when
    // there is no pass at all.
    const reach =
      pass && isByDays ? reachableDays(pass.value, pass.eT, ServerTime.serverTime) : Infinity;
    // With exp 10, 20, 30 and a reach of 25 two rows remain. That is fewer than all, so lastLevel
    // names the level at 20; when nothing is cut it stays undefined.
    const rows = levels.filter(({ exp }) => exp <= reach);
    this.showOffer({
      free: rows.flatMap(({ rewardNormal }) => rewardNormal),
      paid: rows.flatMap(({ rewardAdv }) => rewardAdv),
      dueLevels: pass?.lv ?? 0,
      lastLevel: rows.length < levels.length ? rows.at(-1)?.level : undefined,
      rechargeId: levels.at(0)?.rechargeid ?? 0,
    });
  }
}
