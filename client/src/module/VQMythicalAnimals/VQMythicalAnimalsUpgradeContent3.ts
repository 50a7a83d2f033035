import type { UI_VQMythicalAnimalsUpgradeContent3 } from "../../../res/ui/VQMythicalAnimals";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { showProps } from "../VQProp/propText";
import { showPedestal } from "./beastLook";

/** All that the beast gives. */
export class VQMythicalAnimalsUpgradeContent3 extends FUIBase<UI_VQMythicalAnimalsUpgradeContent3> {
  refresh(): void {
    showPedestal(this.ui);
    showProps(this.ui.m_list, Object.entries(DC.dogzData.prop));
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_DOGZDATA_UPDATE, this, this.refresh);
    this.refresh();
  }
}
