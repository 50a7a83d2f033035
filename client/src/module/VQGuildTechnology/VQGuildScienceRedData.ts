import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildScienceMgr } from "./VQGuildScienceMgr";

/**
 * He learns nothing, though something is there that he could pay for; or he leads, and a science
 * waits for his word. And the day's donations, which feed them all.
 */
export class VQGuildScienceRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_GUILD_SCIENCE_ALL_DATA_REFRESH,
    EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH,
    EventName.VQ_GUILD_SCIENCE_DONATE_DATA_REFRESH,
    EventName.CHANGEITEM_COUNT,
    EventName.CURRENCY_NUM_CHANGED,
    EventName.VQ_GUILD_INFO_CHANGE, // the fund and the level
    EventName.VQ_GUILD_MEMBER_REFRESH, // his position may be another
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const { ins } = VQGuildScienceMgr;
    const calls =
      ins.activeScienceIds.some((id) => ins.mayStudy(Number(id))) ||
      ins.donatingScience.some(({ id }) => ins.mayUnlock(id));
    this.setCount(VQReddotConst.guildScience, calls);
    this.setCount(VQReddotConst.guildDonate, ins.canDonate);
  }
}
