/*
 * Lights the team chapter's red dot while a first-win or counted reward can still be fetched. The
 * two triggers are the events by which the manager reports changed wins and claimed rewards, which
 * is what both checks depend on.
 */
import { FunctionOpenType } from "../../../message/enums";
import { EventName } from "../../manager/EventName";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { VQTeamChapterMgr } from "./VQTeamChapterMgr";

/** A chapter's first reward, or one for many wins, is there. */
export class VQTeamChapterRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.TeamRealms;
  protected override readonly triggers = [
    EventName.VQ_TEAM_CHAPTER_CHANGED,
    EventName.VQ_TEAM_CHAPTER_TASK_REWARD_CHANGED,
  ];

  override realRefresh(): void {
    const chapters = VQTeamChapterMgr.ins;
    this.setCount(
      VQReddotConst.playTeamChapter,
      chapters.hasFirstReward() || chapters.hasAccumRewards(),
    );
  }
}
