/*
 * Lets the player give a member another position. The username arrives with onEnable and is kept;
 * each redraw looks the member up anew, so a refresh of the members updates the rows or closes the
 * view if he is gone. A tap on a row sends the change and closes.
 */
import type { eUnionJob } from "../../../../../message/enums";
import { type PositionRow, UI_VQGuildPositionView } from "../../../../../res/ui/VQGuild";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { VQGuildOrderTbl } from "../../../../tbl";
import { membersAt } from "../../rules";
import { POSITIONS } from "../../rules/rights";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";

/** The leader hands on his own place elsewhere, with a question first. */
const OFFERED = POSITIONS.slice(1);

export class VQGuildPositionView extends FUIBase<UI_VQGuildPositionView> {
  static override ui = UI_VQGuildPositionView;

  protected override readonly follows = [EventName.VQ_GUILD_MEMBER_REFRESH];
  private username = "";

  override onAwake(): void {
    this.ui.m_list.itemRenderer = (at, cell) => this.render(OFFERED[at], cell);
  }

  override onEnable(username: string): void {
    this.username = username;
    closeWithoutGuild(this);
    this.redraw();
  }

  protected override redraw(): void {
    const member = VQGuildMgr.ins.getGuildMemberData(this.username);
    if (!member) return this.close();
    this.ui.m_name.text = member.nickname;
    // The number of rows stays the same; setting it again sends each row through render with the
    // new holders.
    this.ui.m_list.numItems = OFFERED.length;
  }

  private render(position: eUnionJob, cell: PositionRow): void {
    const { ins } = VQGuildMgr;
    const holders = ins.guildAllMemberInfo?.filter((member) => member.position === position) ?? [];
    const current = ins.getGuildMemberData(this.username)?.position;
    cell.m_title.text = ins.getPosStr(position);
    const places = VQGuildOrderTbl.getCfg(position)?.count ?? 0;
    // The places in the table can exceed what the guild has room for at its level, so the smaller
    // number is shown: 50 places in a guild of 30 read as 30.
    cell.m_count.setVars({
      count: holders.length,
      most: Math.min(places, membersAt(ins.selfGuildInfo?.fLv ?? 0)),
    });
    cell.m_current.selectedIndex = Number(position === current);
    cell.setClick(() => {
      // A tap on the position he already holds sends nothing and just closes the view.
      if (position !== current) ins.changePosition(this.username, position);
      this.close();
    });
  }
}
