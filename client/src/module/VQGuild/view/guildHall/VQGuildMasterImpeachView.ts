/*
 * Asks the player whether to impeach the leader and sends the request through VQGuildMgr. The
 * apply button is tied by offer to whyNoRequest, which gathers the facts and leaves the verdict to
 * the shared rules. News of the guild either closes the view or refreshes the question.
 */
import { UI_VQGuildMasterImpeachView } from "../../../../../res/ui/VQGuild";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FUIBase, offer } from "../../../../manager/FGUI";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../../utils/calendar";
import { impeachmentSeconds, LEADER_AWAY_SECONDS, whyNoImpeachment } from "../../rules";
import { ServerTime } from "../../../../utils/ServerTime";
import { VQGuildMgr } from "../../VQGuildMgr";
import { leaderName } from "../heads";

/** Asks for the place of a leader who has not been seen for long. */
export class VQGuildMasterImpeachView extends FUIBase<UI_VQGuildMasterImpeachView> {
  static override ui = UI_VQGuildMasterImpeachView;
  protected override readonly follows = [EventName.VQ_GUILD_INFO_CHANGE];

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    offer(this, this.ui.m_btn_apply, whyNoRequest, () => VQGuildMgr.ins.guildImpeach());
  }

  override onEnable(): void {
    // Drawn directly and not through redraw, which would close the view where an impeacher is
    // already set.
    this.showQuestion();
  }

  /** Somebody has asked for it, he himself perhaps. Other news of the guild leave the question open. */
  protected override redraw(): void {
    if (VQGuildMgr.ins.selfGuildInfo?.impeacher) this.onClosePanel();
    else this.showQuestion();
  }

  private showQuestion(): void {
    this.ui.m_text.setVars({ name: leaderName() });
    // Both spans come in seconds and are shown in larger units: with 86400 seconds to a day,
    // 259200 would read as 3 days.
    this.ui.m_rule.setVars({
      days: LEADER_AWAY_SECONDS / SECONDS_PER_DAY,
      hours: impeachmentSeconds() / SECONDS_PER_HOUR,
    });
  }

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}

function whyNoRequest(): string | undefined {
  const { selfGuildInfo: guild } = VQGuildMgr.ins;
  const leader = VQGuildMgr.ins.getGuildMemberData(guild?.bName ?? "");
  // A leader who is online counts as seen at Infinity, later than any server time, so his offTime
  // plays no part while he is here.
  const seenAt = leader?.online ? Infinity : (leader?.offTime ?? 0);
  return whyNoImpeachment(guild?.impeacher ?? "", seenAt, ServerTime.serverTime);
}
