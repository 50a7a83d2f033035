import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { setting } from "./rules";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/** A ruin of his is ready to be fetched or waits for a team, or a mate's has nobody to mind it. */
export class VQGuildRuinHuntRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
    EventName.VQ_SLG_EVT_STATE_CHANGE,
    EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE,
    // While he was another guild's guest nothing told of his own.
    EventName.VQ_SLG_GET_SLG_MAP_INIT_SUCCESS,
    EventName.VQ_GUILD_WORLD_COUNT_REFRESH,
    EventName.VQ_HANGUP_TIME_CHANGED, // the mates' teams come and go while no map is shown
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const { canSendTeam, ownRuins, matesRuins, yijiXiezhuNum } = VQGuildRuinHuntMgr.ins;
    const { inGuild } = VQGuildMgr.ins;
    const canHelp = yijiXiezhuNum < setting("help_number");
    const isDue = ownRuins.some(({ isOver }) => isOver);
    const isCalled = canHelp && matesRuins.some(({ byHelpName }) => !byHelpName);
    this.setCount(VQReddotConst.guildRuinHuntPerson, inGuild && (isDue || canSendTeam));
    this.setCount(VQReddotConst.guildRuinHuntXiezhu, inGuild && isCalled);
  }
}
