/*
 * Opens the bowl, taps its button until `canSpend` turns false, then opens the reward view, claims
 * what is claimable there and ends. Control passes between short timers and two kinds of event:
 * panel events hand over or take away the view, and the bowl's return to idle asks for the next
 * spend. The popups that come up in between are tapped away by two executors that the flow owns.
 */
import { timer } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst as views } from "../../manager/FGUI";
import type { GetRewardView } from "../../module/VQGetReward/GetRewardView";
import { VQFunctionOpenMgr } from "../../module/VQFunctionOpen/VQFunctionOpenMgr";
import { DailyState } from "../../module/VQMain/boom/rules";
import { VQFastBommCtr } from "../../module/VQMain/boom/VQFastBommCtr";
import type { VQFastBoomView } from "../../module/VQMain/boom/view/VQFastBoomView";
import { FlowModule, openView } from "./FlowModule";
import { GM_ViewUtil } from "./GM_ViewUtil";
import { attach, Tapper } from "./ViewExecutor";
import { GM_VQEquipCompareExecutor } from "./viewExecutors";

const STEP_MS = 500;
const IDLE = 0;

/** Nobody reads what each of the day's spends has brought. */
class SpoilsExecutor extends Tapper<GetRewardView> {
  /**
   * Above zero, this makes `Tapper` loop: ten taps a second from the opening until `onClose`
   * clears the timer.
   */
  protected override readonly everyMs = 100;
  protected controlOf = (ui: GetRewardView["ui"]) => ui.m_mask;
}

/** Spends at the bowl as long as the day and the purse allow, and takes the day's rewards. */
export class GM_FastBoomModule extends FlowModule {
  readonly moduleName = "GM_FastBoomModule";
  view: VQFastBoomView | undefined = undefined;
  readonly getNewview = new SpoilsExecutor();
  readonly equipView = new GM_VQEquipCompareExecutor();

  protected get progress(): unknown {
    // A further spend or a change of the bowl's state renews the base class's patience. Without a
    // view both values are undefined, so a bowl that never opens runs into the same limit.
    return [this.view?.spend.dayCount, this.view?.ui.m_ctr_state.selectedIndex];
  }

  override onAdd(): void {
    super.onAdd();
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    // A bowl that is open already sends no opening event, so it has to be picked up here for the
    // `onExecute` that follows.
    this.view = openView(views.VQFastBoomView);
  }

  onExecute(): void {
    const { view } = this;
    if (!view || view.destroyed) return this.openBowl();
    // Its dot stays dark for the rest of the day once the bowl has been closed.
    if (!VQFastBommCtr.ins.canSpend) {
      // No timer is set on this path: the opening of the reward view reaches `onPanel`, which
      // leads on to `takeRewards`.
      GM_ViewUtil.ins.fireEvent(view.ui.m_mask);
      return FGUIManager.ins.createOrOpenPanel2(views.VQFastBoomRewardView);
    }
    if (!view.sk) return this.executeIn(STEP_MS);
    const { m_ctr_state, m_btn_opera } = view.ui;
    // This method runs again for each spend; taking the handler off first keeps it from being
    // registered twice.
    m_ctr_state.offChanged(this, this.onState).onChanged(this, this.onState);
    GM_ViewUtil.ins.fireEvent(m_btn_opera);
    // A lock that still held has let the tap pass by.
    if (m_ctr_state.selectedIndex === IDLE) this.executeIn(STEP_MS);
  }

  override onRemove(): void {
    super.onRemove();
    this.view?.ui?.m_ctr_state.offChanged(this, this.onState);
    // The executors' timers run under their own names as callers, so the `clearAll` of the base
    // class does not reach them.
    this.getNewview.onClose();
    this.equipView.onClose();
    this.view = undefined;
    this.close(views.VQFastBoomView, views.VQFastBoomRewardView, views.VQGetRewardView);
  }

  private openBowl(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.FastCost, true)) return this.end();
    E.ins.event(EventName.VQ_FAST_BOOM_OPEN_CLOSE);
  }

  private onPanel(isOpen: boolean, name: string): void {
    if (name === views.VQGetRewardView.uiName) attach(this.getNewview, isOpen, name);
    else if (name === views.VQEquipCompareView.uiName) attach(this.equipView, isOpen, name);
    else if (name === views.VQFastBoomView.uiName) {
      this.view = isOpen ? FGUIManager.ins.getPanel(views.VQFastBoomView.uiName) : undefined;
      if (isOpen) this.executeIn(STEP_MS);
    } else if (isOpen && name === views.VQFastBoomRewardView.uiName)
      timer.once(STEP_MS, this, this.takeRewards);
  }

  private onState(): void {
    if (this.view?.ui.m_ctr_state.selectedIndex === IDLE) this.executeIn(STEP_MS);
  }

  private takeRewards(): void {
    const rewards = openView(views.VQFastBoomRewardView);
    // If the view has closed in the meantime, nothing more is scheduled and the base class's watch
    // ends the flow.
    if (!rewards) return;
    for (const { m_ctr_state, m_btn_award } of rewards.ui.m_list.cells)
      if (m_ctr_state.selectedIndex === DailyState.Claimable)
        GM_ViewUtil.ins.fireEvent(m_btn_award);
    this.end();
  }
}
