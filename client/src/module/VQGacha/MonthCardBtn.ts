/*
 * Shows the shortcut while `mcET` is at or before the server's time, and opens the month card view
 * on a tap. Visibility is set on creation and then changes only when `refresh` is called.
 */
import type { UIComponent } from "../../../../engine";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { ServerTime } from "../../utils/ServerTime";

/** The shortcut to the month cards, for those who have none. */
export class MonthCardBtn {
  constructor(private readonly button: UIComponent) {
    button.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_MONTH_CARD_MAIN_VIEW, [true]),
    );
    this.refresh();
  }

  refresh(): void {
    this.button.visible = DC.selfVo.vipData.mcET <= ServerTime.serverTime;
  }
}
