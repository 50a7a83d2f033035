import { timer } from "../../../../engine";
import { single } from "../../single";
import { GM_ViewMgr } from "./GM_ViewMgr";

/** One activity that plays itself. */
export interface IGM_ModuleExecutor {
  readonly moduleName: string;
  /** Its turn has come. */
  onAdd(): void;
  /** Does the next step. */
  onExecute(): void;
  /** Releases everything. */
  onRemove(): void;
}

/** The windows of one flow are gone before the next begins. */
const BETWEEN_FLOWS_MS = 1000;

/** Runs the flows one after the other, since all need the same screen. */
export class GM_ModuleMgr {
  static get ins(): GM_ModuleMgr {
    return single(GM_ModuleMgr);
  }

  /** In their order, by name. The first is played. */
  readonly modules = new Map<string, IGM_ModuleExecutor>();

  private playing: IGM_ModuleExecutor | undefined = undefined;

  /** A flow of that name which is there already goes on instead. */
  addExecutor(module: IGM_ModuleExecutor): void {
    if (this.modules.has(module.moduleName)) return;
    GM_ViewMgr.ins.addGM();
    this.modules.set(module.moduleName, module);
    if (!this.playing) timer.callLater(this, this.playNext);
  }

  removeExecutor(moduleName: string): void {
    const module = this.modules.get(moduleName);
    this.modules.delete(moduleName);
    if (!module || module !== this.playing) return;
    this.playing = undefined;
    GM_ViewMgr.ins.log(`${moduleName} 结束`);
    module.onRemove();
    timer.once(BETWEEN_FLOWS_MS, this, this.playNext);
  }

  removeAll(): void {
    for (const name of [...this.modules.keys()].reverse()) this.removeExecutor(name);
  }

  private playNext(): void {
    const [next] = this.modules.values();
    if (this.playing || !next) return;
    this.playing = next;
    GM_ViewMgr.ins.log(`${next.moduleName} 开始`);
    next.onAdd();
    // It may have found nothing to do.
    if (this.modules.has(next.moduleName)) next.onExecute();
  }
}
