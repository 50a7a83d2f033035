/*
 * Sets one red dot of the team challenge to 1 or 0 from the season entry of the player's own town;
 * the triggers name the events after which the result may differ.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQCSTeamCCtrl } from "./ctrl/VQCSTeamCCtrl";
import { TeamChallengeStatus } from "./rules/season";

/** What the season has paid and nobody has fetched, and the coins that the finals give each guest. */
export class VQCSTeamCRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.TeamChallenge;
  protected override readonly triggers = [
    EventName.VQ_CSTEAMC_STATUS_CHANGED,
    EventName.VQ_CSTEAMC_CLIENT_STATUS_CHANGED,
    EventName.VQ_CSTEAMC_MATCH_DATA_UPDATE,
    EventName.VQ_CSTEAMC_REWARD_GET_UPDATE,
    EventName.VQ_CSTEAMC_DEPOSIT_UPDATE,
  ];

  override realRefresh(): void {
    const entry = VQCSTeamCCtrl.getMySvrData();
    // Before the entry has arrived the status counts as 0, a season not begun, so the dot stays
    // off.
    const status = entry?.timeInfo.clientStatus ?? 0;
    const isOver = status >= TeamChallengeStatus.Settle;
    const hasReward = VQCSTeamCCtrl.data.myTeamGUID !== undefined || VQCSTeamCCtrl.leftCoins > 0;
    const isDue = isOver && hasReward && !entry?.rewardIsGet;
    // `isOver` parts the two cases: the gift counts from the first bet until settlement, the
    // reward from settlement on.
    const hasGift = !isOver && status >= TeamChallengeStatus.FirstBet && !entry?.hasGuessed;
    this.setCount(VQReddotConst.playTeamChallengeReward, Number(isDue || hasGift));
  }
}
