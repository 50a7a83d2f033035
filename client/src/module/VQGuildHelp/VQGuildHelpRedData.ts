/*
 * Feeds the red dot of the help tab with the number of requests the player can still help.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildHelpMgr } from "./VQGuildHelpMgr";

/** Whom he can help. */
export class VQGuildHelpRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_GUILD_HELP_DATA_REFRESH,
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    // Own requests, full ones and those he has helped are left out: of five unfilled requests, one
    // his own and two helped, two count.
    this.setCount(VQReddotConst.guildHelp, VQGuildHelpMgr.ins.getHelpCount());
  }
}
