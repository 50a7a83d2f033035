/*
 * Works out whether the guild's boxes call the player, from the day's counts, the stock and the
 * guild membership.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGuildBoxTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { redIf } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";

/** A box can be paid for, and may still be opened today: the large ones always may. */
export class GuildBoxRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly countsLater = true;
  protected override readonly triggers = [
    EventName.VQ_OPEN_GUILD_BOX,
    EventName.UPDATE_BAG,
    EventName.VQ_GUILD_INFO_CHANGE,
  ];

  override realRefresh(): void {
    // A day_limit of 0 means no limit, and a box without a count has not been opened today. With a
    // limit of 3, a count of 2 still passes and a count of 3 does not.
    const due = VQGuildBoxTbl.getAllCfg().filter(
      ({ id, day_limit, cost }) =>
        (day_limit === 0 || (DC.selfVo.crossDayResetCount[id] ?? 0) < day_limit) &&
        DC.chkItemCostEnough(cost, false),
    );
    // The large ones are bought.
    const isWaiting = due.some(({ day_limit }) => day_limit > 0);
    // Without a guild nothing is due, however many keys are in stock.
    const isDue = VQGuildMgr.ins.inGuild && due.length > 0;
    this.setCount(VQReddotConst.guildBox, isDue, redIf(isWaiting));
  }
}
