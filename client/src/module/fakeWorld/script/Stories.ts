import { PopupType } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { single } from "../../../single";
import type { Waits } from "./Waits";

/** What has been told in this run. A point that is played again does not tell its story again. */
export class Stories {
  static get ins(): Stories {
    return single(Stories);
  }

  private readonly told = new Set<number>();
  private readonly opened = new Set<number>();

  /** Ends with the story. Group 0 is none. */
  async tell(waits: Waits, dialogGroupId: number): Promise<void> {
    if (!dialogGroupId || this.told.has(dialogGroupId)) return;
    this.told.add(dialogGroupId);
    await waits.listening((owner, done) => {
      E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, owner, (ended) => {
        if (ended === dialogGroupId) done();
      });
      // A story that is swept away unfinished raises only this.
      E.ins.on(EventName.POPUP_ALL_COMPLETE, owner, () => done());
      E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, dialogGroupId]);
    });
  }

  /** True once for each chapter. */
  opens(chapterId: number): boolean {
    if (this.opened.has(chapterId)) return false;
    this.opened.add(chapterId);
    return true;
  }
}
