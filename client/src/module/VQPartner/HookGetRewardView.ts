/*
 * Shows the time gathered so far, the place and the reward rows. `setVirtual` has to run before
 * the first `refresh` with rows, as it supplies the function that fills a cell.
 */
import { type IdleRewardItem, UI_HookGetReward } from "../../../res/ui/VQPartner";
import type { ItemPair } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { VQIdleRewardData } from "../VQIdleReward/VQIdleRewardData";

/** What the dog has gathered, over the foot of his road. The page fills its rows. */
export class HookGetRewardView extends UI_HookGetReward.Base {
  private shown = "";

  setVirtual(render: (pair: ItemPair, cell: IdleRewardItem) => void): void {
    this.m_list_reward.setVirtual();
    this.renderRow = render;
  }

  refresh(rows: readonly ItemPair[]): void {
    const data = VQIdleRewardData.ins;
    const time = data.getCurTime();
    this.m_place.text = data.dogCfg.chaptername;
    this.m_time.text = DateUtil.getHMS_countdown(time);
    this.m_bar.set({ max: data.getMaxTime(), value: time });
    this.m_btn_get.grayed = !data.canReceive;
    this.m_empty.visible = rows.length === 0;
    this.m_list_reward.visible = rows.length > 0;
    // Rows are compared by content, not by array: pairs [5, 2] and [7, 1] join to "5,2,7,1". A
    // refresh with equal rows updates time and bar but leaves the list alone.
    if (rows.join() !== this.shown) this.m_list_reward.setData(rows, this.renderRow);
    this.shown = rows.join();
  }

  private renderRow: (pair: ItemPair, cell: IdleRewardItem) => void = () => {};
}
