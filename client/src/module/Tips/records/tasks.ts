/*
 * Gives the task windows one shared record, whose subclasses differ only in their event. `show`
 * sends the record itself with that event, so its fields have to be filled before the call.
 */
import type { Callback } from "../../../../../engine/core";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { TipsDataBase } from "../TipsDataBase";

const SCROLL_SECONDS = 2;

/** Shown only through its subclasses, which name an event. */
export class TipsTaskDataBase extends TipsDataBase {
  /**
   * Annotated as `string` because the type inferred for a readonly field would be the literal, and
   * the subclasses could not override it with their events.
   */
  readonly eventName: string = "";
  taskUuid = 0;
  slotId = 0;
  closeHandel: Callback | null = null;
  scrollTime = SCROLL_SECONDS;

  override reset(): void {
    this.title = "";
    // Clears the handler too, or the next task's window would inherit it.
    this.data = this.closeHandel = null;
    this.taskUuid = this.slotId = 0;
    this.scrollTime = SCROLL_SECONDS;
  }

  override show(): void {
    if (!this.eventName) throw new Error("Method not implemented.");
    E.untyped.event(this.eventName, this);
  }
}

export class TipsTaskCommonDetailData extends TipsTaskDataBase {
  override readonly eventName = EventName.TIPS_TASK_COMMON_DETAIL_VIEW;
}

export class TipsRoleUpgradeData extends TipsTaskDataBase {
  override readonly eventName = EventName.TIPS_ROLE_UPGRADE_VIEW;
}

export class TipsTaskFlopData extends TipsTaskDataBase {
  override readonly eventName = EventName.TIPS_TASK_FLOP_VIEW;
}

export class TipsTaskOpenData extends TipsTaskDataBase {
  override readonly eventName = EventName.TIPS_TASK_OPEN_VIEW;
}

export class TipsTaskOpenFunData extends TipsTaskDataBase {
  override readonly eventName = EventName.TIPS_TASK_OPEN_FUNC_VIEW;
}
