/*
 * Opens or closes the yard when an event asks for it. Creating the controller also creates
 * VQNTreasureMgr, whose handlers for server messages are thus in place before the yard is first
 * shown.
 */
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQNTreasureMgr } from "./VQNTreasureMgr";

/** Opens and closes the yard of the treasures. */
export class VQNTreasureCtrl {
  static get ins(): VQNTreasureCtrl {
    return single(VQNTreasureCtrl);
  }

  /** It hears of the player's treasures from the login on. */
  readonly mgr = VQNTreasureMgr.ins;

  constructor() {
    E.ins.on(EventName.VQ_OPEN_OR_CLOSE_NT_DISCOVERED_VIEW, this, this.openOrClose);
  }

  private openOrClose(opens: boolean, args?: unknown): void {
    const { VQNTreasureDiscoveredViewKey: view } = UINameConst;
    // Closing needs no arguments, so args matter only when opening.
    if (!opens) return FGUIManager.ins.closePanel(view.uiName);
    FGUIManager.ins.createOrOpenPanel2(view, {
      args,
      isCloseOther: false,
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
    });
  }
}

/**
 * Types the event's payload, so that senders and the handler above agree on it.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_NT_DISCOVERED_VIEW]: [opens: boolean, args?: unknown];
  }
}
