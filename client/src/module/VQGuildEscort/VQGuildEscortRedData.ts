import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildEscortMgr } from "./VQGuildEscortMgr";

/** A car stands in the yard, or has come home. */
export class VQGuildEscortRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.GuildEscort;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED, // it comes home by the clock alone
    EventName.VQ_GUILD_ESCORT_SELF_CARINFO,
    EventName.VQ_GUILD_ESCORT_START,
    EventName.VQ_GUILD_ESCORT_GET_REWARD,
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.guildEscort, VQGuildEscortMgr.ins.isCalled);
  }
}
