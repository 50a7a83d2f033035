/*
 * Joins up to three activities on one page: logins, recharges and a gift for the whole. They are
 * found among those with the same position and `clientkey` by their `parameterone`. Logins and
 * recharges are matched by place in their lists, so the two must hold the days in the same order;
 * a tab and its two panels rest on that index. Picking a tab redraws the days alone, as the sum
 * and the gift do not depend on it.
 */
import { enumStatus } from "../../../message/enums";
import {
  type DayPanel,
  dayPicture,
  UI_VQActivitySanRiLianChongView,
} from "../../../res/ui/VQOffers";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { entriesOfNode, type PageEntry } from "../VQActivity/entries";
import { ActivityPage } from "../VQActivity/page/ActivityPage";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";

/** `parameterone` of the activities that the page shows together. */
enum Part {
  Login = 1,
  Recharge = 2,
  ThreeDays = 3,
}

type DayTab = UI_VQActivitySanRiLianChongView["m_dayList"]["cells"][number];

/** Three days of coming, three of paying, and a great gift for both. */
export class VQActivitySanRiLianChongView extends ActivityPage<UI_VQActivitySanRiLianChongView> {
  static override ui = UI_VQActivitySanRiLianChongView;

  private _node1: VQActivityNode | undefined;
  private _node2: VQActivityNode | undefined;
  private _node3: VQActivityNode | undefined;
  private selected = 0;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_dayList.onClickItem(this, (_, index) => this._onClickTab(index));
  }

  protected show(): void {
    const { pos, config } = this._node;
    const parts = VQActivityManager.ins
      .getNodeArrByPos(pos)
      .filter((one) => one.config.clientkey === config.clientkey);
    // `Number` lets a `parameterone` held as text match as well.
    const partOf = (part: Part) => parts.find((one) => Number(one.config.parameterone) === part);
    // An activity that is not found this time keeps its former node, so its part of the page stays
    // filled.
    this._node1 = partOf(Part.Login) ?? this._node1;
    this._node2 = partOf(Part.Recharge) ?? this._node2;
    this._node3 = partOf(Part.ThreeDays) ?? this._node3;
    this.ui.m_sum.setVars({ count: this._node2?.activityData.allCount ?? 0 });
    this._refresh3();
    this._refreshItem();
  }

  private _refreshItem(): void {
    const { ui, selected } = this;
    const logins = entriesOf(this._node1);
    const recharges = entriesOf(this._node2);
    // The logins decide how many tabs there are. A day without a recharge row still gets its tab,
    // and its recharge panel is hidden.
    ui.m_dayList.setData(logins, (login, tab, index) =>
      this._renderTabItem(tab, index, [login, recharges.at(index)]),
    );
    ui.m_dayList.selectedIndex = selected;
    const day = this._node1?.activityData.allCount ?? 0;
    this.showPanel(ui.m_login, logins.at(selected), `已来${day}天`);
    const goal = recharges.at(selected)?.row.value ?? 0;
    this.showPanel(ui.m_recharge, recharges.at(selected), `当天充${goal}元`);
  }

  private _renderTabItem(tab: DayTab, index: number, entries: (PageEntry | undefined)[]): void {
    tab.m_icon.url = ItemMgr.getItemIcon(entries[0]?.row.bonus?.[0]?.[0] ?? 0);
    tab.m_up.url = dayPicture(index + 1, 0);
    tab.m_down.url = dayPicture(index + 1, 1);
    // One dot serves both panels of the day: a reward ready in either of them lights it.
    tab.m_red.visible = entries.some((entry) => entry?.data.status === enumStatus.kelingqu);
  }

  /**
   * Uses the first row of the activity alone. With no row, or no activity, the widgets stay as
   * they are.
   */
  private _refresh3(): void {
    const [entry] = entriesOf(this._node3);
    if (!entry) return;
    const { ui } = this;
    const { row, data } = entry;
    ui.m_rewardList.show(row.bonus, { claimed: data.status === enumStatus.yilingqu });
    ui.m_progress.text = `累充：${data.count}/${row.value ?? 0}`;
    ui.m_claim.show(data.status, () => this.claim(entry), { why: "三天都充过才能领" });
  }

  /**
   * Serves both panels of the chosen day. The recharge panel is told apart by identity, because
   * the rule about having paid enough today holds for it alone.
   */
  private showPanel(panel: DayPanel, entry: PageEntry | undefined, words: string): void {
    panel.visible = entry !== undefined;
    if (!entry) return;
    const { row, data } = entry;
    const isClaimed = data.status === enumStatus.yilingqu;
    const isFresh = data.status === enumStatus.kelingqu;
    panel.m_state.selectedPage = isClaimed ? "done" : isFresh ? "fresh" : "open";
    panel.m_title.text = row.title;
    panel.m_day.text = words;
    panel.m_rewards.show(row.bonus, { claimed: isClaimed });
    const { moduleID } = row;
    // One day is reached a day, however much he pays.
    const paid = this._node2?.activityData.allCount ?? 0;
    // With a goal of 30 and 30 paid today, a further payment would not bring this day on. The way
    // to the shop is then left out, and the words put the player off until tomorrow.
    const isForLater = panel === this.ui.m_recharge && paid >= (row.value ?? 0);
    const onGo = moduleID && !isForLater ? () => JumpView.jump(moduleID) : undefined;
    const why = isForLater ? "今天充过了，明天再来" : "还没到这一天";
    panel.m_claim.show(data.status, () => this.claim(entry), { onGo, why });
  }

  private _onClickTab(index: number): void {
    this.selected = index;
    this._refreshItem();
  }
}

/**
 * Lets the parts of the page draw with an absent activity, which simply has no rows.
 */
const entriesOf = (node: VQActivityNode | undefined): PageEntry[] =>
  node ? entriesOfNode(node) : [];
