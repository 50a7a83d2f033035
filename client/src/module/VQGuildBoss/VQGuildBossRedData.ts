import { FunctionOpenType, GuildBossReward } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildBossSettingTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

const { Hits, Kills, Harm, Help } = GuildBossReward;

/** Something can be claimed, or he is awake and a ticket is there. */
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
    const canFight =
      boss.isAwake && settings && boss.getBossLeftTimesInfo(left, settings).times > 0;
    const isDue = [Hits, Kills, Harm, Help].some((kind) => boss.due(kind).length > 0);
    this.setCount(
      VQReddotConst.guildBoss,
      VQGuildMgr.ins.inGuild && (canFight || isDue || boss.own.drops.length > 0),
    );
  }
}
