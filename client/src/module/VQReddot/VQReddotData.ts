import { timer } from "../../../../engine/core";
import { FunctionOpenType } from "../../../message/enums";
import { E } from "../../manager/E";
import type { EventName } from "../../manager/EventName";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import type { ReddotType } from "./ReddotType";
import { VQReddotManager } from "./VQReddotManager";

/**
 * Keeps a few leaves of the tree current. A subclass names its gate and its triggers, counts in
 * `realRefresh`, and is entered in `reddotDataClasses`. All count anew each day and with another guild.
 */
export class VQReddotData {
  /** Its function is open. Until then it leaves its dots alone. */
  open = false;

  protected readonly gate: number = FunctionOpenType.None;
  protected readonly triggers: readonly EventName[] = [];
  /** Counts once before the next frame: for a long count, where one reward raises many triggers. */
  protected readonly countsLater: boolean = false;

  init(): void {
    this.open = VQFunctionOpenMgr.ins.isOpen(this.gate);
    VQFunctionOpenMgr.ins.bindReddot(this.gate, this);
  }

  addEvent(): void {
    for (const event of this.triggers) E.ins.on(event, this, this.refreshReddot);
  }

  refreshReddot(): void {
    if (!this.open) return;
    if (this.countsLater) timer.callLater(this, this.realRefresh);
    else this.realRefresh();
  }

  realRefresh(): void {}

  functionOpenRefresh(): void {
    this.refreshReddot();
  }

  /** A yes counts 1. The type is told where it changes with what is counted. */
  protected setCount(name: string, count: number | boolean, type?: ReddotType): void {
    if (type !== undefined) VQReddotManager.ins.setReddotType(name, type);
    VQReddotManager.ins.setReddotCount(name, Number(count));
  }
}
