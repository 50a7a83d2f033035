import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildActiveMgr } from "./VQGuildActiveMgr";

/** What the guild's tasks have earned him. */
export class VQGuildTaskRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_GUILD_ACTIVE_REFRESH,
    EventName.ACTIVE_TASK_DATA_CHANGE,
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const waiting = VQGuildMgr.ins.inGuild ? VQGuildActiveMgr.ins.claimable : 0;
    this.setCount(VQReddotConst.guildTask, waiting);
  }
}
