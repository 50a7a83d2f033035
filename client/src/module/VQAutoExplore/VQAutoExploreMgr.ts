import { game } from "../../game";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";

/** The switch of auto-exploration. */
export class VQAutoExploreMgr {
  static get ins(): VQAutoExploreMgr {
    return single(VQAutoExploreMgr);
  }

  isOpen = false;
  /** The auto button's own state. While it is off the switch cannot be turned on. */
  autoBtnState = false;

  /** Exploration waits while there is any. */
  readonly pauseFlags = new Set<string>();

  setOpen(isOpen: boolean): void {
    if (isOpen === this.isOpen || (isOpen && !this.autoBtnState)) return;
    this.isOpen = isOpen;
    E.ins.event(EventName.VQ_MAIN_VIEW_AUTO_EXPLORE_STATE_UPDATE, isOpen);
    if (isOpen) game.FakeTricksMgr?.ins.nextStep();
  }

  clearPause(): void {
    this.pauseFlags.clear();
  }

  setPause(isPause: boolean, flag: string): void {
    if (isPause) this.pauseFlags.add(flag);
    else this.pauseFlags.delete(flag);
  }
}

declare module "../../game" {
  interface Game {
    VQAutoExploreMgr: typeof VQAutoExploreMgr;
  }
}
game.VQAutoExploreMgr = VQAutoExploreMgr;
