/*
 * Shows the guild's log as rows of text, day, hour and up to three heads. The log list of
 * VQGuildMgr goes through deedsOf, and the view draws it on opening and again at each log refresh
 * event.
 */
import { type DayRow, UI_VQGuildLogView } from "../../../../../res/ui/VQGuild";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { DateUtil } from "../../../../utils/DateUitl";
import { opensCard } from "../../../VQOtherPlayer/playerHead";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { type Deed, deedsOf, doerOf } from "../deeds";

/** What has happened in the guild. */
export class VQGuildLogView extends FUIBase<UI_VQGuildLogView> {
  static override ui = UI_VQGuildLogView;
  protected override readonly follows = [EventName.VQ_GUILD_LOG_REFRESH];

  override onEnable(): void {
    closeWithoutGuild(this);
    this.redraw();
  }

  protected override redraw(): void {
    const deeds = deedsOf(VQGuildMgr.ins.guildLogList);
    this.ui.m_list.setData(deeds, renderDeed);
    this.ui.m_empty.visible = deeds.length === 0;
  }
}

function renderDeed({ text, day, time, people }: Deed, cell: DayRow): void {
  // The slots fill from the left: with two people in a deed, at(2) is undefined and the third head
  // is hidden. Visibility is set both ways, so a row drawn again with more people shows its heads
  // again.
  [cell.m_head0, cell.m_head1, cell.m_head2].forEach((head, at) => {
    const line = people.at(at);
    head.visible = line !== undefined;
    if (!line) return;
    head.setOtherHead(line.headIcon);
    opensCard(head, doerOf(line));
  });
  cell.m_text.text = text;
  cell.m_day.text = day;
  // The deed's time is in seconds and getHM gets milliseconds: 90 becomes 90000.
  cell.m_hour.text = DateUtil.getHM(time * 1000);
}
