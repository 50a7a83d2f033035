/*
 * Lights the red dot of the team realms when at least one land has an open gate and a reward
 * waiting behind it. The lands are tried in turn until one fits.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { hasReward } from "./rewards";
import { VQTeamTreasure } from "./VQTeamTreasure";

/** Behind one of the gates that he can go through, something waits. */
export class VQTeamRealmsRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.TeamRealms;
  /**
   * A new day is among them because it alone can meet a gate's day.
   */
  protected override readonly triggers = [
    EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED,
    EventName.VQ_TEAM_LINGJING_RANK_REWARD_GET,
    EventName.VQ_TEAM_DOUBLE_NUM_CHANGED,
    EventName.ENTER_NEW_DAY,
  ];

  override realRefresh(): void {
    const isDue = VQTeamTreasure.lands.some((land) => {
      // A new instance stands at depth 0, so the lowest depth is set before the gate's conditions
      // are asked. The rewards are then looked for at all shown depths.
      const gate = new VQTeamTreasure(land);
      gate.setDifficulty(gate.minDiff);
      return gate.CondKFDay() && gate.CondMainLevelPass() && hasReward(land);
    });
    this.setCount(VQReddotConst.playTeamRealms, isDue);
  }
}
