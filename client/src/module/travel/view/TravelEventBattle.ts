import { EnumTravelEventStatusDetail } from "../../../../message/enums";
import { UI_TravelBattle } from "../../../../res/ui/VQTravel";
import { TravelConfig } from "../rules";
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
    ui.m_hint.text = this.hint(pointsIn(reward));
    if (isAhead) ui.m_btn.title = "上前";
    else if (data.status_code === DONE) ui.m_btn.title = "收下";
    else ui.m_btn.title = data.nextStatusCode() === DONE ? "看看收获" : "走吧";
    ui.m_btn.setClick(() => this.execute(data));
  }

  private hint(points: number): string {
    const { data } = this;
    const gain = points > 0 ? `能多绕开${points / TravelConfig.cancelCost}件事。` : "";
    if (data.status_code === UNSTART) {
      const odds = data.canKill() ? "一下就能赢。" : "得过几招。";
      return `${odds}费脚力${Math.abs(data.tbl.power_cost)}。${gain}`;
    }
    return `${data.monsterbl?.name ?? "它"}让开了路。${gain}`;
  }
}
