import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { redIf } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { affordsAny, isRewardDue } from "./rules";
import { VQDailyWantedMgr } from "./VQDailyWantedMgr";

/** A boss's reward waits, or there is a paper in the bag for a target within reach. */
export class VQDailyWantedRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.DailyWanted;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_MONSTER_REWARD_UPDATE,
    EventName.VQ_MONSTER_REWARD_CLICK,
    EventName.UPDATE_BAG,
    EventName.VQ_COMBAT_POWER_CHANGED,
  ];

  override realRefresh(): void {
    const { mapInfos } = DC.selfVo.monsterRewardData;
    const isDue = mapInfos.some(isRewardDue);
    const canHunt =
      affordsAny(mapInfos, (key) => DC.getItemCostNum(key)) &&
      (VQDailyWantedMgr.dailyWantedHaveSkip() || VQDailyWantedMgr.dailyWantedHaveChallenge());
    this.setCount(VQReddotConst.dailyWanted, isDue || canHunt, redIf(isDue));
  }
}
