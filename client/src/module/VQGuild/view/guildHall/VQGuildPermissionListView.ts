/*
 * Draws a table of guild rights against positions, with a line that says how many places each
 * position has. It is built once in onAwake from static rules and a config table, so it follows no
 * events.
 */
import { type RightRow, UI_VQGuildPermissionListView } from "../../../../../res/ui/VQGuild";
import { enumWindowAniType, FUIBase } from "../../../../manager/FGUI";
import { VQGuildOrderTbl } from "../../../../tbl";
import { type GuildRight, hasRight, POSITIONS, rights } from "../../rules/rights";

/**
 * Object keys are strings, so each is turned back into a number. Whole-number keys come in
 * ascending order, which sets the order of the rows.
 */
const LISTED = Object.keys(rights).map((right) => Number(right) as GuildRight);

/** What each position may do. */
export class VQGuildPermissionListView extends FUIBase<UI_VQGuildPermissionListView> {
  static override ui = UI_VQGuildPermissionListView;

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (at, cell) => this.render(LISTED[at], cell);
    ui.m_list.numItems = LISTED.length;
    // The last row of the table is left out: of four positions, the first three are counted.
    const places = VQGuildOrderTbl.getAllCfg()
      .slice(0, -1)
      .map(({ name, count }) => `${name} ${count} 位`);
    ui.m_counts.text = places.join("，");
  }

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }

  private render(right: GuildRight, cell: RightRow): void {
    cell.m_title.text = rights[right].title;
    // The marks pair with POSITIONS by index, m_p1 with the first, so the order of both must
    // agree.
    [cell.m_p1, cell.m_p2, cell.m_p3, cell.m_p4].forEach((mark, at) => {
      mark.selectedIndex = Number(hasRight(POSITIONS[at], right));
    });
  }
}
