/*
 * Tells the player how many points and how much time are still between him and the advanced trial,
 * and shows what its score track gives. It is opened with the position of that trial, finds the
 * basic one through the page that both share, and reads goals and points from there. Start and
 * rewards come from the advanced trial's own nodes.
 */
import { UI_VQActivityTrialTaskTipsView } from "../../../res/ui/VQFestival";
import { FUIBase } from "../../manager/FGUI";
import { VQActivity1Tbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { mergePairs } from "../item/rules";
import { entriesOfNode } from "../VQActivity/entries";
import { remainTime } from "../VQActivity/page/remainTime";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { inRole, Role } from "./dayTasks";

/** What still parts the player from the advanced trial, and what waits there. */
export class VQActivityTrialTaskTipsView extends FUIBase<UI_VQActivityTrialTaskTipsView> {
  static override ui = UI_VQActivityTrialTaskTipsView;
  override beginsAnew = true;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable(pos: number): void {
    const { ui } = this;
    const nodes = VQActivityManager.ins.getNodeArrByPos(pos);
    const page = nodes.at(0)?.config.clientkey;
    // Both trials have the same page.
    const basic = VQActivity1Tbl.getAllCfg()
      .filter((row) => row.clientkey === page && row.pos !== pos && row.parameterone === Role.Score)
      .flatMap((row) => VQActivityManager.ins.getNodeByCfgId(row.id) ?? [])
      .at(0);
    const goals = basic ? entriesOfNode(basic).map(({ row }) => row.value ?? 0) : [];
    // The leading 0 keeps the maximum at 0 when there are no goals; Math.max() of nothing would be
    // -Infinity.
    const max = Math.max(0, ...goals);
    const score = basic?.activityData.allCount ?? 0;
    // With a highest goal of 280 and 240 points, 40 are still missing.
    const missing = max > score ? `还差${max - score}分。` : "分攒够了。";
    const ahead = (nodes.at(0)?.activityData.sT ?? 0) - ServerTime.serverTime;
    const wait = ahead > 0 ? `再等${remainTime.bare(ahead)}开门。` : "";
    ui.m_text.text = `进阶试炼，积分满${max}才进得去。${missing}${wait}`;
    // Points beyond the highest goal do not push the bar past its end.
    ui.m_bar.set({ max, value: Math.min(score, max) });
    const track = inRole(nodes, Role.Score);
    const rewards = track ? entriesOfNode(track).flatMap(({ row }) => row.bonus ?? []) : [];
    ui.m_rewards.show(mergePairs(rewards));
  }
}
