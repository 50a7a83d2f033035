/*
 * Menu entrances that override their base class only where they differ: in what a tap opens, in
 * the icon, or in when the button shows. Taps lead out through an event or JumpView; the last
 * class follows the activity data instead and refreshes itself when that changes.
 */
import { E } from "../../../../../manager/E";
import { EventName } from "../../../../../manager/EventName";
import { onceManaged } from "../../../../../manager/FGUI";
import { VQResUrlEm } from "../../../../../VQDefines";
import { JumpView } from "../../../../jump/JumpView";
import { VQActivityManager } from "../../../../VQActivity/VQActivityManager";
import { EntranceProxyBase } from "../../entranceProxy/EntranceProxyBase";

const RANKINGS = 25;

export class DailyProxy extends EntranceProxyBase {
  override _onClickEntrance(): void {
    const { args } = this._params;
    onceManaged(() => E.ins.event(EventName.VQ_OPEN_OR_CLOSE_TASK_MAIN_VIEW, [true, args, 1]));
  }
}

export class RankProxy extends EntranceProxyBase {
  override _onClickEntrance(): void {
    JumpView.jump(RANKINGS, false);
  }
}

export class VQMonthCardProxy extends EntranceProxyBase {
  override _setEntranceIcon(): void {
    this._btn.icon = `${VQResUrlEm.ACTIVITY_ENTRANCE_ICON_URL}monthcard/icon.png`;
  }

  override _onClickEntrance(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_MONTH_CARD_MAIN_VIEW, [true]);
  }
}

/** Leads to an activity's page by its name. Once there are activities at all, this one must run. */
export class ActivityPageProxy extends EntranceProxyBase {
  override addEvent(): void {
    E.ins.on(EventName.ACTIVITY_DATA_CHANGE, this, this._refreshEntrance);
  }

  override _refreshEntrance(): void {
    const { ins } = VQActivityManager;
    const node = ins.getNodeByPage(String(this._params.leadsTo));
    // Of the combinations only one hides the button: the function is open but no activity has this
    // page. While the function is closed it stays visible.
    this._setBtnVisible(!this.isFunctionOpen || node !== undefined);
    // The node check comes first, so no count is asked for a missing activity.
    this._btn.m_red.visible = node !== undefined && ins.getActivityReddotCount(node) > 0;
  }
}

declare module "../../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_MONTH_CARD_MAIN_VIEW]: [opens: boolean];
  }
}
