import { timer, tweenMs } from "../../../../engine";
import { UI_VQNoticeView } from "../../../res/ui/VQNoticeView";
import { FGUIManager, FUIBase } from "../../manager/FGUI";
import { BulletManager } from "./BulletManager";

/** A reader follows letters at this pace, in units a second. */
const PACE = 230;
const PAUSE_MS = 600;
const WAIT_MS = 1000;

/** Lets one notice after the other run across the screen, but not through a fight or a story. */
export class VQNoticeView extends FUIBase<UI_VQNoticeView> {
  static override ui = UI_VQNoticeView;

  override onAwake(): void {
    this.ui.touchable = false;
  }

  override onEnable(): void {
    this.showNext();
  }

  /** Its line runs on. */
  protected override redraw(): void {}

  private showNext(): void {
    const { m_band, m_lane, m_desc } = this.ui;
    const isBusy = FGUIManager.isFight() || FGUIManager.isSpecial() || FGUIManager.isSpecial2();
    m_band.visible = false;
    if (isBusy) return timer.once(WAIT_MS, this, this.showNext);
    const text = BulletManager.next();
    if (text === undefined) return this.close();
    m_band.visible = true;
    m_desc.text = text;
    m_desc.x = m_lane.width;
    const way = m_lane.width + m_desc.width;
    tweenMs.to(m_desc, { x: -m_desc.width }, (way / PACE) * 1000, {
      owner: this,
      onComplete: () => timer.once(PAUSE_MS, this, this.showNext),
    });
  }
}
