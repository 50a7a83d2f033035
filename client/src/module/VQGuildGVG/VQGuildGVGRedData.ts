import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildGVGMgr } from "./VQGuildGVGMgr";

/** The guild or the player is not on the list yet. */
export class VQGuildGVGRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.guildGVG;
  protected override readonly triggers = [
    EventName.VQ_GUILD_GVG_INFO,
    EventName.VQ_GUILD_GVG_SIGN,
    EventName.VQ_GUILD_GVG_SIGNLIST_CHANGE,
    EventName.VQ_HANGUP_TIME_CHANGED, // the sign-up ends by the clock alone
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.guildGVG, VQGuildGVGMgr.ins.isCalled);
  }
}
