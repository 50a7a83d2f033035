import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { DC } from "../../manager/DataCenter";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { firstGiftDue } from "./elementGifts";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";

/** The day's box waits, the mirage listens to a blessing, or on the road there is something to claim. */
export class VQGuildMirageRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_GUILD_MIRAGE_CHANGE,
    EventName.VQ_HANGUP_TIME_CHANGED, // it listens by the clock alone
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const { inGuild } = VQGuildMgr.ins;
    const waits = DC.mirageRewardList.length > 0 || firstGiftDue() >= 0;
    this.setCount(VQReddotConst.guildMirageReward1Box, inGuild && !VQGuildMirageMgr.ins.whyNoBox());
    const isHeard = VQGuildMirageMgr.ins.whyNoBlessing() === undefined;
    this.setCount(VQReddotConst.guildMirageReward1Bless, inGuild && isHeard);
    this.setCount(VQReddotConst.guildMirageReward1Road, inGuild && waits);
  }
}
