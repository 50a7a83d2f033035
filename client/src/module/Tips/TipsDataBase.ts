import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType } from "../../manager/FGUI/UIData";
import type { TipsEvent } from "./catalogue";

/** What a tips window shows. Take one from `FGUITipsManager.ins.getData`, fill it, and `show()` it. */
export abstract class TipsDataBase {
  /** What `show` raises. */
  abstract readonly eventName: string;

  title = "";
  /** False while its view is open. */
  isClose = false;
  /** The view closes itself after so many ms; 0 or less is never. */
  autoCloseTime = 0;
  /** The system opens it, not the player. No reset touches this. */
  isAutoOpen = false;
  /** The player waits for it: a view that is slow to come shows the loading display. */
  readonly isAwaited: boolean = true;
  data: unknown = undefined;
  aniType: number | undefined = undefined;
  /** The window in which the player has tapped for it. */
  askedIn: string | undefined = undefined;
  /** The tips that comes back when this one closes. */
  preTipEvent: TipsEvent | null | undefined = undefined;

  constructor() {
    E.ins.event(EventName.GOGGLEDEBUG, this);
  }

  resetBase(): void {
    this.title = "";
    this.isClose = false;
    this.autoCloseTime = 0;
    this.data = null;
    this.aniType = enumWindowAniType.None;
    this.preTipEvent = null;
  }

  /** Puts back the fields that the subclass adds. */
  reset(): void {}

  show(): void {
    E.untyped.event(this.eventName, this);
  }

  /** For the developer tools: fills the record with a sample. */
  test(_data?: unknown): void {
    throw new Error("未编写测试用例");
  }
}
