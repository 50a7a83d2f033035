import { UI_MainFastCostView } from "../../../../res/ui/VQMain/idleButtons";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQFastBommCtr } from "./VQFastBommCtr";

/** The way into quick exploration. Its tag tells of a roulette or a reward that waits. */
export class MainFastCostView extends UI_MainFastCostView.Base {
  start(): void {
    this.onClick(this, () => E.ins.event(EventName.VQ_FAST_BOOM_OPEN_CLOSE, [true]));
    E.ins.on(EventName.VQ_FAST_BOOM_COST_HINT_REFRESH_VIEW, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    const hasRoulette = DC.selfVo.z7z8Data.boomData.rouletteArr.length > 0;
    const visible = hasRoulette || VQFastBommCtr.ins.hasDaily;
    this.m_time.set({ title: hasRoulette ? "转盘" : "犒赏", visible });
  }
}
