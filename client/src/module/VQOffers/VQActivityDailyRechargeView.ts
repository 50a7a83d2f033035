/*
 * Shows how far the day's payments have come towards a row of goals, and lists the baskets for
 * them. The `value` of the rows feeds the hint, the bar and the notes in the cells alike.
 */
import type { ActivityRow } from "../../../res/ui/VQActivity";
import { UI_VQActivityDailyRechargeView } from "../../../res/ui/VQOffers";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";

/** Baskets that come on top of what a day's purchases amount to. */
export class VQActivityDailyRechargeView extends ActivityPage<UI_VQActivityDailyRechargeView> {
  static override ui = UI_VQActivityDailyRechargeView;

  protected show(): void {
    const { ui } = this;
    const entries = this.entriesOf();
    const paid = this._activityData.allCount;
    const goals = entries.map(({ row }) => row.value ?? 0);
    // This takes the first goal in row order above the sum, so it is the nearest one as long as
    // the goals rise. With goals 6, 30 and 68 and 10 paid, the hint asks for 20 more; a goal met
    // exactly is passed over.
    const next = goals.find((goal) => goal > paid);
    const max = Math.max(...goals);
    ui.m_sum.setVars({ count: paid });
    ui.m_hint.text = next ? `再充${next - paid}元领下一份` : "今天的都到齐了";
    ui.m_bar.set({ max, value: Math.min(paid, max) });
    this.showEntries(ui.m_list, this.inOrder(entries));
  }

  protected override showEntry(cell: ActivityRow, entry: PageEntry): void {
    super.showEntry(cell, entry);
    cell.m_note.text = `当天充满${entry.row.value ?? 0}元`;
    cell.m_note.visible = true;
    cell.m_bar.visible = false;
  }
}
