/*
 * Sells levels of the season pass on top of the general level purchase screen. LevelPurchaseView
 * does the common work, while this class supplies the season's level range, the price, the rewards
 * of the chosen levels and the message that buys them.
 */
import { eCmdType } from "../../../message/commands";
import { SeasonAction } from "../../../message/enums";
import { UI_VQSeasonBattlePassLevelPurchaseView } from "../../../res/ui/VQSeason";
import { DC } from "../../manager/DataCenter";
import { type ItemPair, VQSeasonBattlepassLevelTbl, VQSeasonTbl } from "../../tbl";
import { LevelPurchaseView } from "../VQBattlePass/track/LevelPurchaseView";
import { levelAt } from "./rules";
import { VQSeasonHelper } from "./VQSeasonHelper";
import { VQSeasonNet } from "./VQSeasonNet";

/** Levels of the season's pass. */
export class VQSeasonBattlePassLevelPurchaseView extends LevelPurchaseView {
  static override ui = UI_VQSeasonBattlePassLevelPurchaseView;

  _cfgArr: VQSeasonBattlepassLevelTbl[] = [];

  /** The sale ends with the season. */
  protected override redraw(): void {
    if (VQSeasonHelper.isOver) this.close();
    else super.redraw();
  }

  protected countLevels(): void {
    const { seasonId } = VQSeasonHelper;
    // The rows come first, because the current level and the maximum are both read from them. At
    // level 12 of 50, _max is 38.
    this._cfgArr = VQSeasonBattlepassLevelTbl.getArrBySeasonId(seasonId);
    this._curLevel = levelAt(this._cfgArr, DC.selfVo.seasonData.bp.exp);
    // A season without a price keeps the _cost that was set before.
    this._cost = VQSeasonTbl.getCfg(seasonId)?.expcost[0] ?? this._cost;
    this._max = (this._cfgArr.at(-1)?.level ?? 0) - this._curLevel;
  }

  /**
   * The lower bound is left out: from 3 to 5 gathers levels 4 and 5. Paid rewards join only when
   * the pass is bought.
   */
  protected rewardsOf(from: number, to: number): ItemPair[] {
    const isPaid = DC.selfVo.seasonData.bp.pay === 1;
    return this._cfgArr
      .filter(({ level }) => level > from && level <= to)
      .flatMap(({ rewardNormal, rewardAdv }) => [...rewardNormal, ...(isPaid ? rewardAdv : [])]);
  }

  protected send(levels: number): void {
    VQSeasonNet.sendMsg(eCmdType.season_bpExpUpdate, [SeasonAction.Claim, levels]);
  }
}
