/*
 * Copies the dog's numbers from travelData into the bar and the two labels, on enabling and again
 * on either travel event. A click on the add button goes to askForRest for a meal.
 */
import { TravelRequest } from "../../../../message/enums";
import type { UI_TravelProp } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { askForRest } from "./rests";

/** The dog's health, attack and speed. */
export class TravelProp extends FUIBase<UI_TravelProp> {
  override onAwake(): void {
    this.ui.m_btn_add.onClick(this, () => askForRest(TravelRequest.BuyHealth));
  }

  override onEnable(): void {
    E.ins
      .on(EventName.TRAVEL_PROP_DATA, this, this.refresh)
      .on(EventName.TRAVEL_RESET, this, this.refresh);
    this.refresh();
  }

  refresh(): void {
    const { curHPC, maxHPC, maxATT, maxSpeed } = DC.selfVo.travelData;
    const { ui } = this;
    // A maxHPC of 0 still gives the bar a range of 1, with a curHPC of 0 at its empty end.
    ui.m_hp.max = Math.max(maxHPC, 1);
    ui.m_hp.value = curHPC;
    ui.m_att.setVars({ value: maxATT });
    ui.m_speed.setVars({ value: maxSpeed });
  }
}
