import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildBossSettingTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

/** Something can be claimed, or he is awake, and a ticket and enough members for a team are there. */
export class VQGuildBossRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED, // tickets and hours go by the clock alone
    EventName.VQ_GUILD_BOSS_CHANGED,
  ];

  override realRefresh(): void {
    const boss = VQGuildBossMgr.ins;
    const settings = VQGuildBossSettingTbl.getCfg(1);
    const left = { times: 0, resetTimeLeft: 0 };
    const { inGuild, selfGuildInfo } = VQGuildMgr.ins;
    const hasTeam = (selfGuildInfo?.count ?? 0) >= (settings?.guildbossteam ?? 0);
    const canFight =
      boss.isAwake && hasTeam && settings && boss.getBossLeftTimesInfo(left, settings).times > 0;
    this.setCount(VQReddotConst.guildBoss, inGuild && (canFight || boss.dueKind !== undefined));
  }
}
