/** For what comes by itself beside the queue of popups: each is to be seen alone, and to its end. */
import { timer } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo } from "../../manager/FGUI";
import { PopupCtrl } from "./PopupCtrl";

/**
 * For a view that plays, or tells something for a while, and then goes by itself: a popup over it would hide
 * that. The popups wait until it has closed. What goes on below the player's own windows holds nobody up.
 */
export function holdPopups(view: FUIBase): void {
  const hold = {};
  const { name } = view.ui;
  const key = `beside ${name}`;
  const tell = () => PopupCtrl.ins.setCanPop(FGUIManager.ins.isBelowHisOwn(view.ui), key);
  E.ins
    .on(EventName.UI_TOP_PAGE_CHANGED, hold, tell)
    .on(EventName.UI_DESTROYED, hold, (uiName: string) => {
      if (uiName !== name) return;
      E.ins.offAllCaller(hold);
      PopupCtrl.ins.setCanPop(true, key);
    });
  tell();
}

/** Opens a view at once, or when the popup that shows is over, ahead of the next. */
export function afterPopup(view: UIInfo, open: () => void): void {
  const key = `ahead ${view.uiName}`;
  const isLoaded = FGUIManager.ins.preload(view);
  PopupCtrl.ins.setCanPop(false, key);
  if (!PopupCtrl.ins.isShowing) {
    open();
    return void isLoaded.then(() => PopupCtrl.ins.setCanPop(true, key));
  }
  const hold = {};
  const end = () => {
    open();
    PopupCtrl.ins.setCanPop(true, key);
  };
  // The second half of a double tap, which may have ended the popup, opens no window.
  E.ins.once(EventName.POPUP_EXECUTE_COMPLETE, hold, () => timer.callLater(hold, end));
}
