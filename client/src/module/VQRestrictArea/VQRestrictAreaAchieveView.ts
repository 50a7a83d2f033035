/*
 * Shows the guild's points, the rewards they reach and the log of finds. Each refresh reads the
 * controller's data and the achievement table anew; it runs on opening and whenever the controller
 * has changed the data. A claim on one row asks for all rewards that are due.
 */
import { UI_VQRestrictAreaAchieveView } from "../../../res/ui/VQRestrictArea";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RestrictAchieveTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { tellTogether } from "../popup/tellTogether";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { VQRestrictAreaCtrl } from "./VQRestrictAreaCtrl";

/** What the guild has found this week, and what that pays each member. */
export class VQRestrictAreaAchieveView extends FUIBase<UI_VQRestrictAreaAchieveView> {
  static override ui = UI_VQRestrictAreaAchieveView;
  protected override readonly follows = [EventName.SERVER_TIME_UPDATE];

  refresh(): void {
    const { ui } = this;
    const ctrl = VQRestrictAreaCtrl.ins;
    const { restricPoint: points, takenRewardIdx: taken, logArr } = ctrl.data;
    const { rows } = RestrictAchieveTbl;
    // The bar runs to the first goal above the points, and stays full on the last once all are
    // reached. With goals of 10 and 20 and 10 points it stands at 10 of 20.
    const next = rows.find((row) => row.achieve > points) ?? rows.at(-1);
    ui.m_points.setVars({ points });
    ui.m_bar.set({ max: next?.achieve ?? 1, value: Math.min(points, next?.achieve ?? 1) });
    // What can be claimed comes first, what is claimed last.
    const rank = (id: number, achieve: number) =>
      taken.includes(id) ? 2 : Number(achieve > points);
    // Rank 0 can be claimed, 1 is not reached, 2 is claimed. The sort is stable and makes a new
    // array, so equal ranks keep the table's order and the table stays as it is.
    const sorted = rows.toSorted((a, b) => rank(a.id, a.achieve) - rank(b.id, b.achieve));
    const due = rows.filter(({ id, achieve }) => rank(id, achieve) === 0);
    const claim = () => tellTogether(() => due.forEach(({ id }) => ctrl.takeReward(id)));
    ui.m_list.setData(sorted, ({ id, achieve, reward, active }, cell) => {
      const claimed = taken.includes(id);
      cell.m_title.text = `找到${achieve}分`;
      cell.m_active.setVars({ count: active });
      cell.m_rewards.show(reward, { claimed });
      cell.m_claim.show({ reached: points >= achieve, claimed }, claim);
    });
    ui.m_isEmpty.selectedIndex = Number(logArr.length === 0);
    ui.m_logs.setData(logArr.toReversed(), ({ username, nickname, headIcon, createTime }, cell) => {
      showPlayerHead(cell.m_head, { username, headIcon }, cell);
      cell.m_text.text = `${nickname}找到一件宝物`;
      cell.m_time.text = DateUtil.pastTimeDesc(createTime);
    });
  }

  override onEnable(): void {
    this.refresh();
  }
}
