import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildMgr } from "./VQGuildMgr";

/** The day's first signature, a reward of the shared name, and whoever waits for an answer of the leaders. */
export class VQGuildRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_GUILD_SIGN_IN_REFRESH,
    EventName.VQ_GUILD_APPLY_LIST_REFRESH,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_GUILD_INFO_CHANGE, // how many bear the shared name
    EventName.VQ_GUILD_SAME_NAME_REWARD_REFRESH,
    EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const { inGuild, signInCount, applyList } = VQGuildMgr.ins;
    this.setCount(VQReddotConst.guildSignIn, inGuild && signInCount === 0);
    this.setCount(VQReddotConst.guildSameName, !VQGuildMgr.ins.whyNoSameNameReward());
    this.setCount(VQReddotConst.guildApply, VQGuildMgr.isPresident() ? applyList.length : 0);
  }
}
