import { timer, type UIComponent } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FUIBase } from "../../manager/FGUI";
import { FGUITipsManager } from "./FGUITipsManager";
import type { TipsDataBase } from "./TipsDataBase";

/**
 * The base of the views that show a tips record. `onEnable` runs at the opening and again for each
 * record that the open view is handed; a subclass calls it first, then draws `this.data`.
 */
export class TipsBase<UI extends UIComponent, Data extends TipsDataBase> extends FUIBase<UI> {
  declare data: Data;

  /** It closes when `TIPS_CLOSE` is raised. */
  protected closesOnRequest = true;
  /** It shows a record whose closing has not been told yet. */
  private showing = false;

  override onEnable(record: Data): void {
    this.data = record;
    this.showing = true;
    if (this.closesOnRequest) E.ins.on(EventName.TIPS_CLOSE, this, this.closePanel);
    timer.clear(this, this.closePanel);
    if (!record) return;
    record.isClose = false;
    if (record.autoCloseTime > 0) timer.once(record.autoCloseTime, this, this.closePanel);
  }

  override onClosePanel(): void {
    this.closePanel();
  }

  /** Closes the window, tells so, and brings back the tips that led here. */
  closePanel(): void {
    if (!this.showing) return;
    this.showing = false;
    const record: Data | undefined = this.data;
    // A listener may take the record from the pool again, which resets it.
    const previous = record?.preTipEvent;
    if (record) record.isClose = true;
    this.close(true, enumWindowAniType.Scale);
    E.ins.event(EventName.TIPS_PANEL_CLOSE, record);
    if (previous) FGUITipsManager.ins.getData(previous).show();
  }

  /** Whoever waits for the closing hears it also when the window is swept away from outside. */
  override disable(): void {
    super.disable();
    if (!this.showing) return;
    this.showing = false;
    FGUITipsManager.ins.tellClosed(this.data);
  }
}
