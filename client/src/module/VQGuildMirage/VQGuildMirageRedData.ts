import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildMirageMgr } from "./VQGuildMirageMgr";

/** The cars have brought something, or the day's box waits. */
export class VQGuildMirageRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_GUILD_MIRAGE_CHANGE,
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const isDue = VQGuildMgr.ins.inGuild && VQGuildMirageMgr.ins.isDue;
    this.setCount(VQReddotConst.guildMirageReward1, isDue);
  }
}
