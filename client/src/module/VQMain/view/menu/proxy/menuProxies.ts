import { E } from "../../../../../manager/E";
import { EventName } from "../../../../../manager/EventName";
import { VQResUrlEm } from "../../../../../VQDefines";
import { JumpView } from "../../../../jump/JumpView";
import { EntranceProxyBase } from "../../entranceProxy/EntranceProxyBase";

const RANKINGS = 25;

export class DailyProxy extends EntranceProxyBase {
  override _onClickEntrance(): void {
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_TASK_MAIN_VIEW, [true, this._params.args, 1]);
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

declare module "../../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_MONTH_CARD_MAIN_VIEW]: [opens: boolean];
  }
}
