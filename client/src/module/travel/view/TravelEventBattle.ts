/*
 * Draws the card of an event that is settled by a fight. Before the event is started, the card
 * shows the foe's properties, the rewards from the table and a forecast; afterwards it shows the
 * rewards held in the event data. The hint and the graying of the button are kept apart from the
 * rest, so the page can renew them when the dog's values change without building the card again.
 */
import { EnumTravelEventStatusDetail } from "../../../../message/enums";
import { UI_TravelBattle } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { foeOf, TravelConfig } from "../rules";
import { duel } from "../rules/duel";
import type { TravelEventBattleData } from "../TravelEventBattleData";
import { itemPairs, pointsIn } from "./gains";
import { TravelEventBase } from "./TravelEventBase";

const { UNSTART, DONE } = EnumTravelEventStatusDetail;

export class TravelEventBattle extends TravelEventBase<TravelEventBattleData, UI_TravelBattle> {
  override creatUI(): UI_TravelBattle {
    return UI_TravelBattle.create();
  }

  override initShow(): void {
    const { data } = this;
    const { ui } = this.getShow();
    const isAhead = data.status_code === UNSTART;
    data.getIcon(ui.m_icon);
    ui.m_title.text = data.tbl.task_title;
    ui.m_props.setData(isAhead ? data.monsterProps : [], (prop, cell) => {
      cell.m_name.text = prop.name;
      cell.m_value.text = String(prop.current);
    });
    const reward = isAhead ? (data.tbl.reward ?? []) : data.reward;
    ui.m_rewards.show(itemPairs(reward));
    this.showHint();
    if (isAhead) ui.m_btn.title = "上前";
    else if (data.status_code === DONE) ui.m_btn.title = "收下";
    else ui.m_btn.title = data.nextStatusCode() === DONE ? "看看收获" : "走吧";
    ui.m_btn.setClick(() => this.execute(data));
  }

  override showHint(): void {
    const { data } = this;
    const isAhead = data.status_code === UNSTART;
    const points = pointsIn(isAhead ? (data.tbl.reward ?? []) : data.reward);
    // Points are told as the number of events they can pay for: with a cancelCost of 2, 6 points
    // read as 3.
    const gain = points > 0 ? `能多绕开${points / TravelConfig.cancelCost}件事。` : "";
    const { ui } = this.getShow();
    ui.m_btn.grayed = !data.hasPower();
    ui.m_hint.text = isAhead
      ? `${this.odds()}费脚力${Math.abs(data.tbl.power_cost)}。${gain}`
      : `${data.monsterbl?.name ?? "它"}让开了路。${gain}`;
  }

  /** Nothing in the fight is left to chance. */
  private odds(): string {
    // The same duel rules are run here on the dog's present values, so a change in them can change
    // the forecast. A fight that is not won but leaves him something counts as a draw.
    const { blows, isWin, left } = duel(DC.selfVo.travelData, foeOf(this.data.data));
    if (isWin) return blows.length > 1 ? "得过几招。" : "一下就能赢。";
    return left > 0 ? "谁也拿谁没办法。" : "小黄打不过它。";
  }
}
