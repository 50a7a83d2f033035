import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { SLGArmyMgr } from "./mgr/SLGArmyMgr";
import { VqGuildActivityManager } from "./mgr/VqGuildActivityManager";
import { VQGuildSLGDataMgr } from "./mgr/VQGuildSLGDataMgr";
import { GuildActivity } from "./rules/activities";
import { rallyRewards } from "./rules/rallies";

/**
 * It is the hour of the rallies or of the golden pigs and he still has a turn, or a rally's reward
 * waits. His turns are known once he has been on the guild's map.
 */
export class GuildActivityRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_HANGUP_TIME_CHANGED, // the hour comes by the clock alone
    EventName.VQ_SLG_GET_SLG_MAP_INIT_SUCCESS,
    EventName.VQ_GUILD_WORLD_COUNT_REFRESH,
    EventName.VQ_SLG_MASS_CHANGE,
    EventName.VQ_GUILD_MASS_TASK_REWARD_REFRESH,
  ];

  override realRefresh(): void {
    const camp = VQGuildMgr.ins.inGuild ? VQGuildSLGDataMgr.ins.selfCampData : null;
    const { massCount = 0, joinMassCount = 0, massRewards = [] } = camp ?? {};
    const rewards = rallyRewards(massCount + joinMassCount, massRewards);
    const isDue = rewards.some(({ isReached, isClaimed }) => isReached && !isClaimed);
    const canRally = isNow(GuildActivity.Rallies) && rewards.some(({ isReached }) => !isReached);
    const canHunt = isNow(GuildActivity.GoldenPigs) && SLGArmyMgr.ins._jinzhuCount > 0;
    this.setCount(VQReddotConst.unionActivityAssmbly, camp !== null && (isDue || canRally));
    this.setCount(VQReddotConst.unionActivityPresent, camp !== null && canHunt);
  }
}

const isNow = (id: GuildActivity): boolean =>
  VqGuildActivityManager.ins.getById(id)?.isRunning() ?? false;
