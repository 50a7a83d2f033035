import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQQinLingMgr } from "./VQQinLingMgr";
import { BaoKuViewState } from "./VQQinLingTypes";

/** The examiner has something to give or a talk left; the vault has opened, or its door can be dealt with. */
export class VQQinLingRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.GuildTrial;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED, // the vault opens by the clock alone
    EventName.VQ_QIN_LING_REFRESH_REDDOT,
    EventName.VQ_QIN_LING_BAO_KU_REFRESH_CHARGE,
    EventName.VQ_QIN_LING_BAO_KU_DOOR_REFRESH,
    EventName.VQ_QIN_LING_BAO_KU_GET_REWARDS,
  ];

  override realRefresh(): void {
    const trial = VQQinLingMgr.ins;
    const isOn = VQGuildMgr.ins.inGuild && trial.isActivityStart;
    const isDue = trial.findFirstUnGetRewardIndex() >= 0;
    this.setCount(VQReddotConst.guildTrialReward, isOn && isDue);
    this.setCount(VQReddotConst.guildTrialFight, isOn && trial.canSoloFight());
    const callsAtVault = trial.shouldShowBaoKuRedDot() || (trial.isBaoKuOpen && isDoorWaiting());
    this.setCount(VQReddotConst.guildTrialVault, isOn && callsAtVault);
  }
}

/** What lies behind a broken one, or a knock that he still has: each day brings some. */
function isDoorWaiting(): boolean {
  const trial = VQQinLingMgr.ins;
  const isAtDoor = trial.viewState === BaoKuViewState.Door;
  return trial.hasRewards || (isAtDoor && (trial.canKnock(false) || trial.canKnock(true)));
}
