/*
 * Draws a bar from what weekStanding works out for the current cfgId, and a red mark while a
 * reward can be claimed. It draws on enabling and after a reset or new reward data; a click opens
 * the week view with the road that portTbl holds at that moment.
 */
import type { UI_TravelProgress } from "../../../../res/ui/VQTravel";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { TravelClientData } from "../TravelClientData";
import { weekStanding } from "../week";

/** The week's score on the way to its next reward. The game view moves it with the day's. */
export class TravelProgress extends FUIBase<UI_TravelProgress> {
  override onAwake(): void {
    this.ui.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.TravelWeekView, {
        args: TravelClientData.ins.portTbl?.id,
        showAni: enumWindowAniType.Scale,
      }),
    );
  }

  override onEnable(): void {
    E.ins
      .on(EventName.TRAVEL_RESET, this, this.refresh)
      .on(EventName.TRAVEL_WEEK_REWARD_DATA, this, this.refresh);
    this.refresh();
  }

  refresh(): void {
    const { score, next, isClaimable } = weekStanding(DC.selfVo.travelData.cfgId);
    const { ui } = this;
    ui.m_bar.max = next;
    // Past the last reward next stays at that reward's score, so 130 against 100 shows a full bar
    // of 100.
    ui.m_bar.value = Math.min(score, next);
    ui.m_red.visible = isClaimable;
  }
}
