import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { wonderKinds } from "./rules/places";
import { calls } from "./skills";
import { VQGuildWonderMgr } from "./VQGuildWonderMgr";

/** A skill of a wonder can be used or the own cart stands at home, or it has brought something. */
export class VQGuildWonderRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.GuildWonder;
  protected override readonly triggers = [
    EventName.VQ_GUILD_WONDER_DATA_REFRESH,
    EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH,
    EventName.VQ_GUILD_WONDER_SKILL_REFRESH,
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
    EventName.VQ_HANGUP_TIME_CHANGED, // a skill is ready by the clock alone
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    const { inGuild } = VQGuildMgr.ins;
    this.setCount(VQReddotConst.guildWonderSkill, inGuild && wonderKinds.some(calls));
    this.setCount(VQReddotConst.guildWonderCart, inGuild && VQGuildWonderMgr.ins.hasGoods);
  }
}
