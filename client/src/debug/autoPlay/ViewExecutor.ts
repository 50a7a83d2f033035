import { timer, type UIObject } from "../../../../engine";
import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import { GM_ViewUtil } from "./GM_ViewUtil";

/** Gets one view out of the way while it is open. */
export interface IGM_ViewExecutor {
  /** None while the panel is closed. */
  view: FUIBase | undefined;
  onOpen(): void;
  onClose(): void;
}

/** It does nothing by itself. Its timers end with its panel. */
export class ViewExecutor<V extends FUIBase = FUIBase> implements IGM_ViewExecutor {
  view: V | undefined = undefined;

  onOpen(): void {}

  onClose(): void {
    timer.clearAll(this);
  }
}

/** Taps one control: at once, or again and again until the panel closes. */
export abstract class Tapper<V extends FUIBase> extends ViewExecutor<V> {
  /** 0 for a single tap. */
  protected readonly everyMs: number = 0;
  protected readonly afterMs: number = 0;

  protected abstract controlOf(ui: V["ui"]): UIObject | null | undefined;

  override onOpen(): void {
    if (this.everyMs > 0) timer.loop(this.everyMs, this, this.tap);
    else if (this.afterMs > 0) timer.once(this.afterMs, this, this.tap);
    else this.tap();
  }

  protected tap(): void {
    if (this.view && !this.view.destroyed)
      GM_ViewUtil.ins.fireClickFgui(this.controlOf(this.view.ui));
  }
}

/** Gives an executor its panel as it opens, and takes it away as it closes. */
export function attach(executor: IGM_ViewExecutor, isOpen: boolean, panelName: string): void {
  if (!isOpen) {
    executor.onClose();
    executor.view = undefined;
    return;
  }
  executor.view = FGUIManager.ins.getPanel(panelName);
  // After the view's own start.
  if (executor.view) timer.callLater(executor, executor.onOpen);
}
