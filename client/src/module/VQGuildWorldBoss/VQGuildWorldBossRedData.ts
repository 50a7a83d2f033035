import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";

/** The sandworm is awake and he can still go there, or something of his waits to be fetched. */
export class VQGuildWorldBossRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED, // its hour comes by the clock alone
    EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH,
  ];

  override realRefresh(): void {
    const boss = VQGuildWorldBossMgr.ins;
    const calls = (boss.isAwake && boss.hitsLeft > 0) || boss.dueStage > 0;
    this.setCount(VQReddotConst.unionActivityWill, VQGuildMgr.ins.inGuild && calls);
  }
}
