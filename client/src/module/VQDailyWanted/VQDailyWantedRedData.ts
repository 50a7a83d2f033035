/*
 * Sets the red dot of the daily wanted posters. `landCalls` decides over all lands whether there
 * is a dot, and a waiting boss reward is handed to `redIf` for its kind.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { redIf } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { isRewardDue } from "./rules";
import { VQDailyWantedMgr } from "./VQDailyWantedMgr";

/** Some land calls. */
export class VQDailyWantedRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.DailyWanted;
  protected override readonly countsLater = true;
  /**
   * The bag is among them because a land calls only while there is a paper for the hunt, and
   * papers are counted there.
   */
  protected override readonly triggers = [
    EventName.VQ_MONSTER_REWARD_UPDATE,
    EventName.VQ_MONSTER_REWARD_CLICK,
    EventName.UPDATE_BAG,
    EventName.VQ_COMBAT_POWER_CHANGED,
  ];

  override realRefresh(): void {
    const { mapInfos } = DC.selfVo.monsterRewardData;
    const isDue = mapInfos.some(isRewardDue);
    const calls = mapInfos.some(({ geoId }) => VQDailyWantedMgr.landCalls(geoId));
    this.setCount(VQReddotConst.dailyWanted, calls, redIf(isDue));
  }
}
