/** Screens of the parts that fill themselves. They need the running game, so the gallery's page has none of them. */
import { component, list, row, type UI } from "../../engine";
import { enumStatus } from "../message/enums";
import * as kit from "../res/ui/VQCommon";
import { claimRow } from "../res/ui/VQCommon/rewardRows";
import { FUIBase } from "../src/manager/FGUI";
import type { ItemPair } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";

/**
 * The row is built on `claimRow`, which brings `m_rowBg`, `m_rewards` and `m_claim`; the title is
 * the one member added here.
 */
const GoalItem = component("Gallery", "GoalItem", claimRow({}, { m_title: kit.heading() }));

const UI_GoalsView = component(
  "Gallery",
  "GoalsView",
  kit.windowFrame(
    { title: "七日探宝行" },
    {
      m_time: kit.countdown("活动还剩 {time}"),
      m_list: list(GoalItem, { width: 936, grow: 1, gap: 14, padding: 6 }),
      costs: kit.inset({}, { m_cells: kit.cost({ cells: 144 }), m_cost: kit.cost() }),
      foot: row(
        { gap: 60 },
        {
          m_btn_free: kit.priceButton("刷新", { kind: "secondary", size: "pair" }),
          m_btn_buy: kit.priceButton("购买", { size: "pair" }),
        },
      ),
    },
  ),
);

export class GoalsView extends FUIBase<UI<typeof UI_GoalsView>> {
  static override ui = UI_GoalsView;

  /**
   * Belongs to the view and is changed by claiming, so a claimed goal stays claimed when
   * `onEnable` runs again on the same view. The three statuses lead to different looks of the
   * claim part.
   */
  readonly goals = [
    { name: "清扫三间墓室", status: enumStatus.kelingqu },
    { name: "击败石牛", status: enumStatus.def0, leadsOn: true },
    { name: "累计登录七天", status: enumStatus.def0 },
    { name: "收服一只灵兽", status: enumStatus.yilingqu },
    { name: "点亮十盏灯", status: enumStatus.yilingqu },
    { name: "加入探宝团", status: enumStatus.yilingqu },
  ];

  /**
   * Fills each part from the same pairs: four for the cells, two for the cost, the first for the
   * buying button, and `null` for the free one. Members named `m_` are reached straight from `ui`,
   * although they are declared inside `costs` and `foot`.
   */
  override onEnable(pairs: ItemPair[]): void {
    const { ui } = this;
    ui.m_time.until(ServerTime.serverTime + 11_565, { ended: "活动已结束" });
    ui.m_cells.show(pairs.slice(0, 4));
    ui.m_cost.show(pairs.slice(0, 2));
    ui.m_btn_free.show(null);
    ui.m_btn_buy.show(pairs[0]);
    this.showGoals(pairs);
  }

  /**
   * Draws all rows from `goals`. A claim changes the goal's status and calls this method again, so
   * the data stays the one source of what a row shows.
   */
  private showGoals(pairs: ItemPair[]): void {
    this.ui.m_list.setData(this.goals, (goal, cell, index) => {
      const claimed = goal.status === enumStatus.yilingqu;
      const claim = () => {
        goal.status = enumStatus.yilingqu;
        this.showGoals(pairs);
      };
      cell.m_title.text = goal.name;
      cell.m_rowBg.state = claimed ? "done" : "normal";
      // Each row starts one pair further on, which varies the number of rewards: with six pairs,
      // the first row shows six and the last row one. Past the end the slice is empty.
      cell.m_rewards.show(pairs.slice(index), { claimed });
      // Just the goal with `leadsOn` gets a way to go, which closes the view; the others pass
      // `null`.
      cell.m_claim.show(goal.status, claim, { onGo: goal.leadsOn ? () => this.close() : null });
    });
  }
}

const UI_RanksView = component(
  "Gallery",
  "RanksView",
  kit.windowFrame(
    { title: "战力排行" },
    { m_time: kit.countdown("{time} 后结算"), m_ranks: kit.rankList({ scoreTitle: "战力" }) },
  ),
);

export class RanksView extends FUIBase<UI<typeof UI_RanksView>> {
  static override ui = UI_RanksView;
}
