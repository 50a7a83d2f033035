import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQQinLingMgr } from "./VQQinLingMgr";

/** The examiner has something to give or a talk left, or the vault has opened. */
export class VQQinLingRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.GuildTrial;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED, // the vault opens by the clock alone
    EventName.VQ_QIN_LING_REFRESH_REDDOT,
  ];

  override realRefresh(): void {
    const trial = VQQinLingMgr.ins;
    const isOn = VQGuildMgr.ins.inGuild && trial.isActivityStart;
    const isDue = trial.findFirstUnGetRewardIndex() >= 0;
    this.setCount(VQReddotConst.guildTrialReward, isOn && isDue);
    this.setCount(VQReddotConst.guildTrialFight, isOn && trial.canSoloFight());
    this.setCount(VQReddotConst.guildTrialVault, isOn && trial.shouldShowBaoKuRedDot());
  }
}
