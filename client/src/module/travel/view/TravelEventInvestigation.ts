/*
 * Draws the card of an event that is told in steps: the story, a choice between options, the
 * outcome, and at last the rewards. The status picks which parts are filled, and the options are
 * there in ING_0 alone, when the common button gives way to them. Both kinds of button go through
 * the inherited execute, the options with their index. The changes listed for a result serve the
 * closing summary as well as the short hint beside an option.
 */
import { EnumTravelEventStatusDetail } from "../../../../message/enums";
import { UI_TravelInvestigation } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { TravelEventResultTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { meetsCondition } from "../rules/duel";
import type { TravelEventInvestigationData } from "../TravelEventInvestigationData";
import { eventIcon } from "./gains";
import { TravelEventBase } from "./TravelEventBase";

const { UNSTART, ING_0, ING_1, DONE } = EnumTravelEventStatusDetail;

export class TravelEventInvestigation extends TravelEventBase<
  TravelEventInvestigationData,
  UI_TravelInvestigation
> {
  override creatUI(): UI_TravelInvestigation {
    return UI_TravelInvestigation.create();
  }

  override initShow(): void {
    const { data } = this;
    const { ui } = this.getShow();
    const { status_code: status, result } = data;
    // This relies on the numeric order of the statuses: from ING_1 on, the text of the result
    // replaces that of the event.
    const isTold = status >= ING_1;
    ui.m_icon.url = eventIcon(data.tbl);
    ui.m_title.text = data.tbl.task_title;
    ui.m_story.text = (isTold ? result?.result_describe : data.listTbl?.event_describe) ?? "";
    ui.m_rewards.show(status === DONE ? data.reward : []);
    ui.m_gain.text = status === DONE ? this.gainText() : "";

    const options = status === ING_0 ? data.getOpeaList() : [];
    ui.m_list.setData(options, (option, cell) => {
      const isOpen = meetsCondition(DC.selfVo.travelData, option.cell);
      cell.m_btn.title = option.name;
      cell.m_btn.grayed = !isOpen;
      // The option's own condition goes first; without one, the line tells what its result would
      // bring.
      cell.m_need.text = option.condition || hintOf(TravelEventResultTbl.getCfg(option.resultId));
      // A closed option can still be tapped, but then just floats its condition and sends nothing.
      cell.m_btn.setClick(() =>
        isOpen ? this.execute(data, option.index) : FloatEffect.upItems(option.condition),
      );
    });
    ui.m_list.visible = options.length > 0;
    ui.m_btn.visible = status !== ING_0;
    const cost = Math.abs(data.tbl.power_cost);
    if (status === UNSTART) ui.m_btn.title = `看看去  脚力${cost}`;
    else ui.m_btn.title = status === DONE ? "收下" : "然后呢";
    ui.m_btn.setClick(() => this.execute(data));
    this.showHint();
  }

  override showHint(): void {
    this.getShow().ui.m_btn.grayed = !this.data.hasPower();
  }

  private gainText(): string {
    return changesBy(this.data.result)
      .map(([name, change]) => `${name}${change > 0 ? "+" : ""}${change}`)
      .join("  ");
  }
}

function changesBy(result: TravelEventResultTbl | undefined): [name: string, change: number][] {
  if (!result) return [];
  const changes: [string, number][] = [
    ["体力", result.hpc_change + result.hp_change],
    ["力气", result.att_change],
    ["速度", result.speed_change],
    ["脚力", result.power_cost],
    ["绕路", result.del_change],
  ];
  return changes.filter(([, change]) => change !== 0);
}

/** What the option is good for. One that leaves the dog as he is brings the most to take home. */
export function hintOf(result: TravelEventResultTbl | undefined): string {
  // The order of changesBy decides: with 力气 +2 and 速度 +1 the answer is 力气. Without a gain it is
  // the name of the first reward, and without rewards an empty text.
  const gain = changesBy(result).find(([, change]) => change > 0);
  const find = result?.reward?.at(0)?.[0];
  return gain?.[0] ?? (find === undefined ? "" : ItemMgr.getItemName(find));
}
