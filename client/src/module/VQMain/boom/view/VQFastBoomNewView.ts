/*
 * Spends once per tap and reveals the resulting events one after another. While isPlayAni is set
 * by creatObjAni, a further tap does nothing; the timer of the last cell clears it. The same path
 * serves events that are not new, only without the gaps.
 */
import { timer } from "../../../../../../engine";
import { UI_VQFastBoomNewView } from "../../../../../res/ui/VQFastBoom";
import { DC } from "../../../../manager/DataCenter";
import { showSK } from "../../../../utils/VQViewUtils";
import { DOG_URL, personURL } from "../../../VQHangeUp/HangUpSource";
import { BoomScreen } from "../VQFastBommCtr";
import { BoomEventScreen } from "./BoomEventScreen";

const APPEAR_GAP_MS = 200;
const FIGURE_SCALE = 1.4;

/** Following the trail: one spend at a time, and its event on the spot. */
export class VQFastBoomNewView extends BoomEventScreen<UI_VQFastBoomNewView> {
  static override ui = UI_VQFastBoomNewView;

  protected readonly screen = BoomScreen.Events;
  protected readonly gatherGapMs = 100;

  onFastClick(times: number): void {
    if (this.isLocked || this.isPlayAni || !this.checkLimit(times)) return;
    // The price tested is that of a single spend, which fits the 1 that the button passes.
    if (DC.chkItemCostEnough([this.spend.getCost()])) this.send(times);
  }

  creatObjAni(): void {
    // With five new events the cells appear at 0, 200, 400, 600 and 800 ms.
    const gap = this.isRefreshAni ? APPEAR_GAP_MS : 0;
    // With no cells there is no timer to clear the flag, so it must start out false then.
    this.isPlayAni = this.child.length > 0;
    this.child.forEach((cell, at) =>
      timer.once(at * gap, this, () => {
        cell.rewardShow();
        if (cell === this.child.at(-1)) this.isPlayAni = false;
      }),
    );
  }

  override refresh(): void {
    super.refresh();
    this.ui.m_btn_fast.show(this.spend.getCost());
    this.ui.m_btn_fast.grayed = this.leftToday <= 0;
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_bg.icon = `dynamic/ui/uibg/${this.spend.setting.bg_pic}.jpg`;
    ui.m_btn_fast.onClick(this, () => this.onFastClick(1));
    void showSK(personURL("柳青"), ui.m_hero, { aniName: "run_a", scale: FIGURE_SCALE });
    void showSK(DOG_URL, ui.m_dog, { aniName: "run_a", scale: FIGURE_SCALE });
  }

  protected showEvents(isNew: boolean): void {
    this.isRefreshAni = isNew;
    this.creatObjAni();
  }

  /** A hidden button leaves its room to the other. */
  protected showsOpera(canWork: boolean): boolean {
    this.ui.m_btn_opera.visible = canWork || this.isPlayAni;
    return canWork;
  }
}
