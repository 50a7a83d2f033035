import { timer, tweenMs, uiRoot } from "../../../../engine";
import { device } from "../../../../engine/host";
import { UI_VQNoticeView } from "../../../res/ui/VQNoticeView";
import { isBusy } from "../../manager/busy";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase } from "../../manager/FGUI";
import { ServerClock } from "../../utils/ServerClock";
import { clearPlaceOf } from "../VQFloatPromptItem/clearPlace";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { BulletManager } from "./BulletManager";

/** A reader follows letters at this pace, in units a second. */
const PACE = 230;
const PAUSE_MS = 600;
const WAIT_MS = 1000;
/** So soon a notice gives way to what has begun. */
const LOOK_MS = 200;
/** By then a view that opens has its place. */
const FILLED_MS = 400;
/**
 * Where a notch takes the free strip at the top, a notice runs between the columns of entrances, under the
 * hero: above him stand his progress and his gains.
 */
const BELOW_NOTCH = { sides: 284, wished: 1222, from: 72 } as const;

/** Lets one notice after the other run across the screen, but not through a fight or a story. */
export class VQNoticeView extends FUIBase<UI_VQNoticeView> {
  static override ui = UI_VQNoticeView;

  override onAwake(): void {
    const { ui } = this;
    ui.touchable = false;
    const { sides } = BELOW_NOTCH;
    if (device.safeTop > 0) ui.m_band.set({ left: sides, right: sides });
  }

  override onEnable(): void {
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, this, () => {
      timer.callLater(this, this.stayAbove);
      timer.once(FILLED_MS, this, this.keepClear);
    });
    this.showNext();
  }

  /** Its line runs on. */
  protected override redraw(): void {}

  /** `cut`: what a fight or a story has cut short is read from its beginning afterwards, if its end was unread. */
  private showNext(cut?: string): void {
    const { m_band, m_lane, m_desc } = this.ui;
    m_band.visible = false;
    timer.clearAll(this);
    // While the server is asked for its time, nobody knows how old the notices are.
    if (isBusy() || ServerClock.ins.isAsked)
      return timer.once(WAIT_MS, this, () => this.showNext(cut));
    const text = cut ?? BulletManager.next();
    if (text === undefined) return this.close();
    this.keepClear();
    m_band.visible = true;
    m_desc.text = text;
    m_desc.x = m_lane.width;
    const way = m_lane.width + m_desc.width;
    const run = tweenMs.to(m_desc, { x: -m_desc.width }, (way / PACE) * 1000, {
      owner: this,
      onComplete: () => timer.once(PAUSE_MS, this, () => this.showNext()),
    });
    timer.loop(LOOK_MS, this, () => {
      if (!run.playing || !isBusy()) return;
      run.stop();
      const isRead = m_desc.x + m_desc.width < m_lane.width / 2;
      this.showNext(isRead ? undefined : text);
    });
  }

  /** The ground of a window that comes after it would dim its words. */
  private stayAbove(): void {
    const { pageNameOrderList: names, topPageName } = FGUIManager.ins;
    const { name } = this.ui;
    if (names.indexOf(name) < names.indexOf(topPageName)) FGUIManager.ins.bringForward(name);
  }

  private keepClear(): void {
    const { m_band } = this.ui;
    const { wished, from } = BELOW_NOTCH;
    const reach = [from, uiRoot.height] as const;
    if (device.safeTop > 0)
      m_band.set({ top: clearPlaceOf(m_band, wished, reach, VQFloatPromptCtrl.ins.places) });
  }
}
