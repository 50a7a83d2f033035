/*
 * Offers the paid track of the season pass. On opening it hands showOffer the rewards of both
 * tracks and the recharge to buy; later season data redraws the screen, or closes it once the
 * season is over.
 */
import { UI_VQSeasonBattlePassPurchaseView } from "../../../res/ui/VQSeason";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQSeasonBattlepassLevelTbl, VQSeasonTbl } from "../../tbl";
import { TrackPurchaseView } from "../VQBattlePass/track/TrackPurchaseView";
import { levelAt } from "./rules";
import { VQSeasonHelper } from "./VQSeasonHelper";

export class VQSeasonBattlePassPurchaseView extends TrackPurchaseView {
  static override ui = UI_VQSeasonBattlePassPurchaseView;
  protected override readonly follows = [EventName.VQ_SEASON_NET_DATA_CHANGED];

  protected get isBought(): boolean {
    return DC.selfVo.seasonData.bp.pay === 1;
  }

  /** The sale ends with the season. */
  protected override redraw(): void {
    if (VQSeasonHelper.isOver) this.close();
    else super.redraw();
  }

  override onEnable(): void {
    const { seasonId } = VQSeasonHelper;
    const rows = VQSeasonBattlepassLevelTbl.getArrBySeasonId(seasonId);
    // Both lists cover the levels of the whole season, not just those reached. dueLevels tells how
    // far the player has already come, and a season without a row gives the recharge id 0.
    this.showOffer({
      free: rows.flatMap(({ rewardNormal }) => rewardNormal),
      paid: rows.flatMap(({ rewardAdv }) => rewardAdv),
      dueLevels: levelAt(rows, DC.selfVo.seasonData.bp.exp),
      rechargeId: VQSeasonTbl.getCfg(seasonId)?.rechargeid ?? 0,
    });
  }
}
