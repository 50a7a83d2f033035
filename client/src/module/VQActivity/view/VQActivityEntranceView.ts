/*
 * Lists the open entrance positions as boards and draws them anew on changes of activities, gifts
 * or stock, and once a minute. `openPositions` works out the list afresh at each redraw from the
 * table and the manager, so the view itself keeps no state but its currency bar.
 */
import { timer } from "../../../../../engine";
import { UI_VQActivityEntranceView } from "../../../../res/ui/VQActivity";
import { ActivityPosKind, VQActivityPos } from "../../../../message/enums";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQActivity1Tbl } from "../../../tbl";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { getActivityPosType } from "../rules";
import { VQActivityManager } from "../VQActivityManager";
import { showBoards } from "./boards";

/** The times on the boards tell no seconds. */
const TIMES_MS = 60_000;

/** The street on which every activity has its board. */
export class VQActivityEntranceView extends FUIBase<UI_VQActivityEntranceView> {
  static override ui = UI_VQActivityEntranceView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.ACTIVITY_DATA_CHANGE,
    EventName.REFRESH_GIFT_DATA,
    EventName.STOCK_CHANGED,
  ];

  private currencies: VQCurrencyBar | undefined;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.currencies = new VQCurrencyBar(this.ui.m_top);
    this.currencies.onAwake();
  }

  override onEnable(): void {
    // None of the followed events marks the passing of time, so the timer keeps the times on the
    // boards current.
    timer.loop(TIMES_MS, this, this.redrawLater);
    this.redraw();
  }

  override onDestroy(): void {
    this.currencies?.onDestroy();
  }

  protected override redraw(): void {
    const { ui } = this;
    const places = openPositions();
    ui.m_empty.visible = places.length === 0;
    showBoards(ui.m_list, places);
  }
}

/** The large festivals first, then in the order of the activities. */
function openPositions(): number[] {
  const activities = VQActivityManager.ins;
  // A position ranks by the priority of its first node, the lower the earlier; without a node it
  // counts as 0.
  const order = (pos: number) => activities.getNodeArrByPos(pos)[0]?.config.priority ?? 0;
  const isLarge = (pos: number) => getActivityPosType(pos) === ActivityPosKind.Multi;
  // Several rows may share a position, hence the set. For a small `a` and a large `b` the first
  // difference is 1 - 0 = 1, which puts `b` ahead; for two of the same size it is 0, and `||`
  // passes on to the priority.
  return (
    [...new Set(VQActivity1Tbl.getAllCfg().map(({ pos }) => pos))]
      // The advanced trial lies behind the first.
      .filter((pos) => pos !== VQActivityPos.TrialTaskPlus && activities.isOpenByActivityPos(pos))
      .sort((a, b) => Number(isLarge(b)) - Number(isLarge(a)) || order(a) - order(b))
  );
}
