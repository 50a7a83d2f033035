import type { unionLog } from "../../../../../message/vq/unionData";
import { type LogRow, UI_VQGuildLogView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { renderLog } from "../renderLog";

/** What has happened in the guild, the newest first. */
export class VQGuildLogView extends FUIBase<UI_VQGuildLogView> {
  static override ui = UI_VQGuildLogView;

  private lines: unionLog[] = [];

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (at, cell: LogRow) => renderLog(this.lines[at], cell);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GUILD_LOG_REFRESH, this, this.refresh);
    closeWithoutGuild(this);
    this.refresh();
  }

  private refresh(): void {
    this.lines = VQGuildMgr.ins.guildLogList.toReversed();
    this.ui.m_list.setData(this.lines);
    this.ui.m_empty.visible = this.lines.length === 0;
  }
}
