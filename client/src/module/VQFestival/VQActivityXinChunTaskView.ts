/*
 * Lists the small tasks of a festival, claims their rewards or leads to where a task is done, and
 * lets the points gained fly to the tab of the pass. A claim that comes back adds its points to
 * `_num`. They fly once no popup is in the way, which is tried after the claim and again when the
 * last popup has closed. Until they have flown they stay in `_num`, so several claims can fly
 * together.
 */
import { stage, timer } from "../../../../engine";
import { enumStatus, VQActivityPos } from "../../../message/enums";
import { UI_VQActivityXinChunTaskView } from "../../../res/ui/VQFestival";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQActivity1Tbl, VQActivity2Tbl } from "../../tbl";
import { FlyIcon } from "../../tools/FlyIcon";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { leadTo } from "../jump/leadTo";
import { PopupCtrl } from "../popup/PopupCtrl";
import type { PageEntry } from "../VQActivity/entries";
import { ActivityPage, artOf } from "../VQActivity/page/ActivityPage";
import { remainTime } from "../VQActivity/page/remainTime";
import type { VQActivityHallView } from "../VQActivity/view/VQActivityHallView";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityNet } from "../VQActivity/VQActivityNet";

/** The passes to which the points of these tasks fly. */
const excludeIdArr = [3651];
const ICON_SIDE = 128;
const SPREAD = 200;

/** The small tasks of a festival. */
export class VQActivityXinChunTaskView extends ActivityPage<UI_VQActivityXinChunTaskView> {
  static override ui = UI_VQActivityXinChunTaskView;
  protected override remainText = remainTime.short;
  /** Points that are yet to fly. */
  private _num = 0;

  override onEnable(): void {
    super.onEnable();
    E.ins
      .on(EventName.ON_ACTIVITYMSG, this, this.onClaimed)
      .on(EventName.POPUP_ALL_COMPLETE, this, this.floatPoints);
  }

  protected show(): void {
    const { m_list: list } = this.ui;
    // The key under which the pass counts its points, compared below with the keys of a task's
    // rewards.
    const points = VQActivity1Tbl.getCfg(excludeIdArr[0])?.parameterone;
    list.setData(this.inOrder(this.entriesOf()), (entry, cell) => {
      this.showEntry(cell, entry);
      // Points that are an item stand among the rewards.
      if (entry.row.bonus?.some(([key]) => key === points))
        cell.m_score.visible = cell.m_scoreIcon.visible = false;
      cell.m_btn.setClick(() => this._onClickPurchaseBtn(entry));
    });
  }

  private _onClickPurchaseBtn({ data, row, aId }: PageEntry): void {
    // Three cases by status: claimed gives a word, ready sends the claim under a lock, and the
    // rest goes on to the place where the task is done.
    if (data.status === enumStatus.yilingqu) return FloatEffect.upItems("奖励已领取");
    if (data.status === enumStatus.kelingqu) {
      if (this._msgLock.take(data.cfgId)) VQActivityNet.ins.ActivityMSG(aId, data.cfgId);
      return;
    }
    // Where the way is barred, he stays in the hall.
    if (row.moduleID && !JumpView.mayJump(row.moduleID)) return;
    const { pos } = this._node;
    VQActivityManager.ins.closeHallView(pos);
    // At this position the festival's ground is closed as well; else it would remain open after
    // the hall has gone.
    if (pos === VQActivityPos.ZhanLing2025)
      FGUIManager.ins.closePanel(UINameConst.VQActivityXinChun2025View.uiName);
    // A task without a module closes the hall and leads no further.
    if (row.moduleID) leadTo(row.moduleID, row.title, row.value ?? 0);
  }

  protected override get scoreIcon(): string {
    return artOf(this._node, "propIcon");
  }

  private onClaimed(id: number, _type: number, cfgId: number): void {
    // The event is heard for claims of other activities too, and those must not count here.
    if (!this._node || id !== this._node.id) return;
    this._num += VQActivity2Tbl.getCfg(cfgId)?.score ?? 0;
    // Put off with callLater(), so that claims arriving together are added up first: two of 10
    // points fly as 20.
    timer.callLater(this, this.floatPoints);
  }

  /** While the reward is shown, they would fly across it. */
  private floatPoints(): void {
    if (!PopupCtrl.ins.isBusy) this.floatIcon(this._num);
  }

  /** The points fly to the tab where they count. */
  private floatIcon(num: number): void {
    const hall = VQActivityManager.ins.getHallView(this._node.pos) as
      | VQActivityHallView
      | undefined;
    // The tab is found by the activity it shows, not by a fixed place, since the tabs of a hall
    // can differ.
    const index = hall
      ?.getTabArr()
      .findIndex(({ activityNode }) => excludeIdArr.includes(activityNode?.cfgId ?? 0));
    const tab = hall?.ui.m_tabList.cellAt(index ?? -1);
    // Without the hall or its tab nothing flies, and `_num` keeps the points for the next try.
    if (!tab || num <= 0) return;
    FlyIcon.fly({
      quantity: num,
      radius: SPREAD,
      iconUrl: this.scoreIcon,
      iconSize: { x: ICON_SIDE, y: ICON_SIDE },
      startPoint: { x: stage.width / 2, y: stage.height / 2 },
      endPoint: tab.localToGlobal(tab.width / 2, tab.height / 2),
    });
    // Cleared only after the flight has begun, so that the same points do not fly twice.
    this._num = 0;
  }
}
