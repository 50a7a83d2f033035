/*
 * Lists the rewards of one road with their state, and claims those that are due. onEnable settles
 * the road, and refresh then compares its score with each row and with the ids in weekRewardArr.
 * New reward data is what should bring a claimed row up to date, as claim itself changes nothing
 * here.
 */
import { TravelRequest } from "../../../../message/enums";
import { UI_TravelWeekView } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { TravelPortTbl, TravelWeekrewardTbl } from "../../../tbl";
import { tellTogether } from "../../popup/tellTogether";
import { TravelCtr } from "../TravelCtr";
import { weekScore, weekStanding } from "../week";

/** What the week's score on a road brings. */
export class TravelWeekView extends FUIBase<UI_TravelWeekView> {
  static override ui = UI_TravelWeekView;

  protected override readonly follows = [EventName.TRAVEL_WEEK_REWARD_DATA];

  private route = 0;

  /** Without a road that has something to claim, it opens on the given one. */
  override onEnable(route?: number): void {
    const due = TravelPortTbl.getCfgs().find(({ id }) => weekStanding(id).isClaimable)?.id;
    const asked = route || 1;
    // The asked road wins if it has something to claim itself; otherwise the first road in the
    // table that has, and failing that the asked one after all.
    this.route = weekStanding(asked).isClaimable ? asked : (due ?? asked);
    this.refresh();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    const { ui, route } = this;
    const score = weekScore(route);
    const { weekRewardArr } = DC.selfVo.travelData;
    ui.m_score.text = `${TravelPortTbl.getCfg(route)?.task_title ?? ""}：已有见闻 ${score}`;
    const rows = TravelWeekrewardTbl.getAllCfgById(route);
    const isDue = (row: TravelWeekrewardTbl) =>
      score >= row.travel_socre && !weekRewardArr.includes(row.id);
    const claim = () =>
      tellTogether(() => {
        // Whichever row is clicked, all due rows of the road are claimed, with one request each.
        // With rows at 10, 20 and 30, a score of 25 and the first already claimed, only the row at
        // 20 is sent.
        for (const { id } of rows.filter(isDue))
          TravelCtr.ins.TravelMsg(TravelRequest.WeekReward, id);
      });
    ui.m_list.setData(rows, (row, cell) => {
      const claimed = weekRewardArr.includes(row.id);
      cell.m_title.text = `见闻${row.travel_socre}`;
      cell.m_rewards.show(row.reward, { claimed });
      cell.m_claim.show({ reached: score >= row.travel_socre, claimed }, claim);
    });
  }
}
