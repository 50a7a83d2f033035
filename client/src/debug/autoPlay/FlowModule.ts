import { clock, timer } from "../../../../engine";
import { E } from "../../manager/E";
import { FGUIManager, type UIInfo } from "../../manager/FGUI";
import { GM_ModuleMgr, type IGM_ModuleExecutor } from "./GM_ModuleMgr";

/** Longer than the slowest step, and than any popup on the way. */
const PATIENCE_MS = 20_000;

/** Its steps are timers of its own. A flow that gets nowhere, because something is refused, ends. */
export abstract class FlowModule implements IGM_ModuleExecutor {
  abstract readonly moduleName: string;

  private reached = "";
  private reachedAt = 0;

  /** Changes with every step that counts. */
  protected abstract get progress(): unknown;

  abstract onExecute(): void;

  onAdd(): void {
    this.reachedAt = clock.now;
    timer.loop(1000, this, this.watch);
  }

  onRemove(): void {
    timer.clearAll(this);
    E.ins.offAllCaller(this);
  }

  protected end(): void {
    GM_ModuleMgr.ins.removeExecutor(this.moduleName);
  }

  /** The next step, in place of the one that waits. */
  protected executeIn(ms: number): void {
    timer.once(ms, this, this.onExecute);
  }

  protected close(...infos: UIInfo[]): void {
    for (const { uiName } of infos) FGUIManager.ins.closePanel(uiName);
  }

  private watch(): void {
    const now = JSON.stringify(this.progress);
    if (now !== this.reached || FGUIManager.isFight()) {
      this.reached = now;
      this.reachedAt = clock.now;
    } else if (clock.now - this.reachedAt >= PATIENCE_MS) this.end();
  }
}

/** The view, while it is open. */
export const openView = <V>({ uiName }: UIInfo<V>): V | undefined =>
  FGUIManager.ins.getActivePanel<V>(uiName);
