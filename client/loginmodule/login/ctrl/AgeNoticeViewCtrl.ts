/*
 * Shows the age notice whenever its login event is raised, once init has subscribed to it; the
 * view is built at the first request and then reused.
 */
import { single } from "../../../src/single";
import { AGE_NOTICE } from "../const/agreements";
import { LoginE, OPEN_AGE_NOTICE } from "../event/LoginE";
import { ReadingView } from "../view/ReadingView";

/** What stands behind the age sign. */
export class AgeNoticeViewCtrl {
  static get ins(): AgeNoticeViewCtrl {
    return single(AgeNoticeViewCtrl);
  }

  private view: ReadingView | undefined;

  init(): void {
    LoginE.ins.on(OPEN_AGE_NOTICE, this, this.open);
  }

  private open(): void {
    (this.view ??= new ReadingView()).show(AGE_NOTICE);
  }
}
