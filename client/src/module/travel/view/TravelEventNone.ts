/*
 * Shows an event by its title alone; execute is overridden to return false, so nothing is carried
 * out from this card.
 */
import { UI_TravelNone } from "../../../../res/ui/VQTravel";
import { TravelEventBase } from "./TravelEventBase";

export class TravelEventNone extends TravelEventBase {
  override creatUI(): UI_TravelNone {
    return UI_TravelNone.create();
  }

  override initShow(): void {
    const ui = this.getShow().ui as UI_TravelNone;
    ui.m_title.text = this.data.tbl.task_title;
  }

  override execute(): boolean {
    return false;
  }
}
