import { timer } from "../../../../engine/core";
import { E } from "../E";
import { EventName } from "../EventName";
import { FGUIManager } from "./FGUIManager";
import type { UIInfo } from "./UIInfo";

/**
 * For a window that tells what a deed has brought: while that of an earlier one stands there, `open`
 * waits until the player has closed it.
 */
export function openInTurn(window: UIInfo, open: () => void): void {
  const { uiName } = window;
  const { ins } = FGUIManager;
  if (!ins.getActivePanel(uiName) && !ins.isUIOpening(uiName)) return open();
  const turn = {};
  E.ins.on(EventName.OPEN_CLOSE_PANEL, turn, (opens: boolean, name: string) => {
    if (opens || name !== uiName) return;
    E.ins.offAllCaller(turn);
    // Of several that wait only the first finds the place free.
    timer.callLater(turn, () => openInTurn(window, open));
  });
}
