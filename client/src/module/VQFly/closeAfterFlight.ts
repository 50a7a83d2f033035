import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";

/**
 * The icon shows where a gain is, and only then the next popup comes: it would fly across its words.
 * Until it lands the window is unseen, and keeps the taps of who has hit the button twice. One that lies
 * below the player's own is over at once. `fly` tells whether anything flies.
 */
export function closeAfterFlight(
  view: FUIBase,
  fly: (land?: () => void) => boolean,
  close: () => void,
): void {
  const isAwaited = !FGUIManager.ins.isBelowHisOwn(view.ui);
  view.ui.alpha = 0;
  VQFloatPromptCtrl.ins.lookAgain();
  let flies = false;
  try {
    flies = fly(isAwaited ? () => void (view.destroyed || close()) : undefined);
  } finally {
    if (!isAwaited || !flies) close();
  }
}
