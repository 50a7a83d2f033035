/*
 * Base for pages on which goods are exchanged for goods. Each cell shows cost, reward and limit, a
 * button to trade and a toggle for a reminder, while one button on the page silences the reminders
 * for the day. whyNoTrade is the common gate: it decides on the red dot and gives the trade button
 * its reason to refuse.
 */
import type { UIButton, UIComponent } from "../../../../engine";
import type { ExchangeRow } from "../../../res/ui/VQOffers";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { offer } from "../../manager/FGUI";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { buySome } from "../VQActivity/page/buySome";
import { remainTime } from "../VQActivity/page/remainTime";
import { isSoldOut } from "../VQActivity/rules";
import { callsFor, flag, isFlagged, isQuiet, keepQuiet } from "./reminders";

type Page = UIComponent & { m_btn_day: UIButton };

/** Goods for goods, with reminders of what the player is saving for. */
export abstract class ExchangePage<UI extends Page> extends ActivityPage<UI> {
  /**
   * The red dots depend on what the player holds, so the page follows the stock.
   */
  protected override readonly follows = [EventName.STOCK_CHANGED];
  protected override remainText = remainTime.gift;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_day.onClick(this, this.clickTipTime);
  }

  protected show(): void {
    this.ui.m_btn_day.selected = isQuiet(this._node.id);
  }

  protected _renderItem(entry: PageEntry, cell: ExchangeRow): void {
    const { row, data, aId } = entry;
    const isOver = isSoldOut(row, data);
    cell.m_c1.selectedIndex = Number(isOver);
    cell.m_c2.selectedIndex = 0;
    cell.m_cost.show(row.cost);
    cell.m_rewards.show(row.bonus, { claimed: isOver });
    cell.m_limit.text = `已换 ${data.count}/${row.value2 ?? 0}`;
    // The entry may belong to another activity than the page's own, so eT comes from the node with
    // its aId; the page's activity serves where no such node is found.
    const { eT } = this.nodes.find(({ id }) => id === aId)?.activityData ?? this._activityData;
    cell.m_btn.m_red.visible = !this.whyNoTrade(entry) && callsFor(row, data, eT);
    offer(
      this,
      cell.m_btn,
      () => this.whyNoTrade(entry),
      () => this._onClickReceiveBtn(entry),
    );
    cell.m_btn_tip.selected = isFlagged(row.id);
    cell.m_btn_tip.setClick(() => this._onClickTipsBtn(entry, cell.m_btn_tip));
  }

  protected whyNoTrade({ row, data }: PageEntry): string | undefined {
    return isSoldOut(row, data) ? "兑换次数已达上限" : undefined;
  }

  protected _onClickReceiveBtn(entry: PageEntry): void {
    const { row } = entry;
    // Locked by row, so a double tap on one offer does not hold up the others.
    if (!this._msgLock.take(row.id)) return;
    if (!DC.chkItemCostEnough(row.cost)) return;
    buySome(this, entry, "换");
  }

  protected _onClickTipsBtn({ data }: PageEntry, toggle: UIButton): void {
    flag(data.cfgId, toggle.selected);
    // The red dots depend on the flags, so they have to be worked out again.
    this.redraw();
  }

  /** The activities that the day's silence is for. */
  protected quietIds(): number[] {
    return [this._node.id];
  }

  private clickTipTime(): void {
    // Silences all of quietIds, which a subclass can widen, whereas show reads the state of the
    // page's own node alone.
    keepQuiet(this.quietIds(), this.ui.m_btn_day.selected);
  }
}
