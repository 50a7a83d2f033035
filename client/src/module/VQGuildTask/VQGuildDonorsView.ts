/*
 * Lists today's donors and, beside them, the player's own sums for today and this week. Opening
 * draws what VQGuildMgr already holds and then asks for both rankings; each refresh event draws
 * again.
 */
import { GuildMemberRank } from "../../../message/enums";
import { type DonorRow, UI_VQGuildDonorsView } from "../../../res/ui/VQGuildYard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";

const { DonatedToday, DonatedThisWeek } = GuildMemberRank;

/** What the members have put into the pot today. */
export class VQGuildDonorsView extends FUIBase<UI_VQGuildDonorsView> {
  static override ui = UI_VQGuildDonorsView;
  protected override readonly follows = [EventName.VQ_GUILD_RANK_REFRESH];

  override onEnable(): void {
    // Somebody has given more, or gone; or a new day begins.
    E.ins.on(EventName.VQ_GUILD_MEMBER_REFRESH, this, this.inquire);
    closeWithoutGuild(this);
    this.redraw();
    this.inquire();
  }

  protected override inquire(): void {
    // Two separate requests, so one ranking can be there while the other is still missing.
    VQGuildMgr.ins.getMemberRank(DonatedToday);
    VQGuildMgr.ins.getMemberRank(DonatedThisWeek);
  }

  protected override redraw(): void {
    const { memberRankings } = VQGuildMgr.ins;
    const today = memberRankings.get(DonatedToday);
    const week = memberRankings.get(DonatedThisWeek);
    const rows = today?.rows ?? [];
    // Hidden until both rankings are there, or a missing one would pass for a sum of 0.
    this.ui.m_mine.visible = today !== undefined && week !== undefined;
    this.ui.m_mine.setVars({
      today: today?.ownValue ?? 0,
      week: week?.ownValue ?? 0,
    });
    // Rows are shown in the order of the ranking; the index starts at 0, the places at 1.
    this.ui.m_list.setData(rows, ({ nickname, score }, cell: DonorRow, at) => {
      cell.m_place.text = `${at + 1}`;
      cell.m_name.text = nickname;
      cell.m_score.text = `${score}`;
    });
    this.ui.m_empty.visible = rows.length === 0;
  }
}
