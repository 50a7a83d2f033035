/*
 * Shows dayPower as a number and as a row of partly filled cells, and hands a click on the add
 * button to askForRest. It keeps no state of its own: refresh reads travelData afresh on enabling
 * and again on either travel event.
 */
import { clamp } from "../../../../../engine";
import { TravelRequest } from "../../../../message/enums";
import type { UI_TravelPowerBar } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { TravelConfig } from "../rules";
import { askForRest } from "./rests";

const { maxPower, powerBarCellCount } = TravelConfig;
const POWER_A_CELL = maxPower / powerBarCellCount;

/** The day's strength, a tenth to a cell. */
export class TravelPower extends FUIBase<UI_TravelPowerBar> {
  override onAwake(): void {
    this.ui.m_btn_add.onClick(this, () => askForRest(TravelRequest.BuyPower));
  }

  override onEnable(): void {
    E.ins
      .on(EventName.TRAVEL_PROP_DATA, this, this.refresh)
      .on(EventName.TRAVEL_RESET, this, this.refresh);
    this.refresh();
  }

  refresh(): void {
    const { dayPower } = DC.selfVo.travelData;
    const cells = Array.from({ length: powerBarCellCount }, (_, at) => at);
    this.ui.m_num.text = String(dayPower);
    this.ui.m_list.setData(cells, (at, cell) => {
      // With POWER_A_CELL at 10 and dayPower at 25, cells 0 and 1 get a share of 1, cell 2 gets
      // 0.5 and so an alpha of 0.675, and the later ones get 0 and are hidden.
      const share = clamp(dayPower / POWER_A_CELL - at, 0, 1);
      cell.m_fill.visible = share > 0;
      cell.m_fill.alpha = 0.35 + 0.65 * share;
    });
  }
}
