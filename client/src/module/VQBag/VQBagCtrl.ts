/*
 * Turns a bus event into opening the bag window on a wanted tab, or closing it, so that callers
 * need not know the window.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

export enum BagTab {
  Item = 0,
  Equip = 1,
  Gem = 2,
}

/** Opens the bag for whoever asks on the bus. */
export class VQBagCtrl {
  static get ins(): VQBagCtrl {
    return single(VQBagCtrl);
  }

  /**
   * Listening begins with the construction, so an event sent before the first instance exists is
   * not heard by it.
   */
  constructor() {
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_BAG_MAIN_VIEW, this, this.openOrClose);
  }

  private openOrClose(opens: boolean, tab?: BagTab): void {
    const view = UINameConst.VQBagMainView;
    if (opens)
      FGUIManager.ins.createOrOpenPanel2(view, { args: tab, showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(view.uiName);
  }
}

/**
 * Adds the event's arguments to the bus's own type, so senders are checked at compile time.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_BAG_MAIN_VIEW]: [opens: boolean, tab?: BagTab];
  }
}
