/*
 * Lists the attributes in the beast's shared data below its figure, name and power; redraw reads
 * them afresh each time and the page keeps no copy, so enabling it needs nothing but that call.
 */
import type { UI_VQMythicalAnimalsUpgradeContent3 } from "../../../res/ui/VQMythicalAnimals";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { showProps } from "../VQProp/propText";
import { showPedestal } from "./beastLook";

/** All that the beast gives. */
export class VQMythicalAnimalsUpgradeContent3 extends FUIBase<UI_VQMythicalAnimalsUpgradeContent3> {
  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  protected override redraw(): void {
    showPedestal(this.ui);
    showProps(this.ui.m_list, Object.entries(DC.dogzData.prop));
  }

  override onEnable(): void {
    this.redraw();
  }
}
