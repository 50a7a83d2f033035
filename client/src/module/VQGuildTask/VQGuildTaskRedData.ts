/*
 * Counts what can be claimed on the two pages of the notice board and hands the numbers to the red
 * dots. The triggers name the events after which the counts may differ.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { ActivenessKind } from "./rules";
import { VQGuildActiveMgr } from "./VQGuildActiveMgr";

/** What the guild's tasks and his marches on its map have earned him. */
export class VQGuildTaskRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.Guild;
  protected override readonly triggers = [
    EventName.VQ_GUILD_ACTIVE_REFRESH,
    EventName.ACTIVE_TASK_DATA_CHANGE,
    EventName.VQ_SLG_COUNT_REFRESH,
    EventName.VQ_GUILD_EXPED_SCORE_REFRESH,
    EventName.VQ_GUILD_EXPED_SCORE_REWARD_ID_REFRESH,
    EventName.VQ_QUIT_GUILD,
  ];

  override realRefresh(): void {
    // Outside a guild both counts become 0, so leaving one puts the dots out, whatever the manager
    // still holds.
    const { inGuild } = VQGuildMgr.ins;
    const { ins } = VQGuildActiveMgr;
    this.setCount(VQReddotConst.guildTaskGoals, inGuild ? ins.claimable : 0);
    this.setCount(
      VQReddotConst.guildTaskPoints,
      inGuild ? ins.dueOf(ActivenessKind.Exploration) : 0,
    );
  }
}
