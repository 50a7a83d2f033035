import { UI_VQGuildLogView } from "../../../../../res/ui/VQGuild";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { renderLog } from "../renderLog";

/** What has happened in the guild, the newest first. */
export class VQGuildLogView extends FUIBase<UI_VQGuildLogView> {
  static override ui = UI_VQGuildLogView;
  protected override readonly follows = [EventName.VQ_GUILD_LOG_REFRESH];

  override onEnable(): void {
    closeWithoutGuild(this);
    this.redraw();
  }

  protected override redraw(): void {
    const lines = VQGuildMgr.ins.guildLogList.toReversed();
    this.ui.m_list.setData(lines, renderLog);
    this.ui.m_empty.visible = lines.length === 0;
  }
}
