import { stage } from "../../../../engine";
import { game } from "../../game";
import { FGUIManager } from "./FGUIManager";
import type { FUIBase } from "./FUIBase";
import { NOT_OPENED } from "./loadFailure";
import type { UIInfo } from "./UIInfo";
import { loadView } from "./viewClasses";

/**
 * Loads what an open window shows next, as the page of a tab, the way a window is loaded: the player sees
 * that a slow one is coming, and gets the game back when it takes too long. It may come all the same. Who
 * goes elsewhere meanwhile ends the wait with `leaveLoad(uiInfo)`.
 */
export function loadPage(uiInfo: UIInfo, done: (ok: boolean) => void, window: FUIBase): void {
  let isLoading = true;
  let end = () => {};
  loadView(uiInfo, (ok) => {
    isLoading = false;
    end();
    done(ok);
  });
  // Nobody waits for a popup, but whoever taps on a tab of it does for that.
  const { isActiveOpen = true, isAwaited = true } = window.uiData ?? {};
  const isAsked = (isActiveOpen && isAwaited) || stage.input.tapped !== undefined;
  if (!isLoading || !isAsked) return;
  const load = new Promise<void>((resolve) => (end = resolve));
  FGUIManager.ins.awaitLoad(load, true, uiInfo).catch(() => game.FloatEffect?.upItems(NOT_OPENED));
}
