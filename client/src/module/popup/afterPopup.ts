import { releaseOwner, timer } from "../../../../engine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo } from "../../manager/FGUI";
import { holdPopups, openFirst } from "./besidePopups";
import { PopupCtrl } from "./PopupCtrl";

/** For a view that comes unasked: `open` runs at once, or when the popup that shows is over, ahead of the next. */
export function afterPopup(view: UIInfo, open: () => void): void {
  if (!PopupCtrl.ins.isShowing) return openFirst(open);
  void FGUIManager.ins.preload(view);
  const way = {};
  const end = () => {
    releaseOwner(way);
    openFirst(open);
  };
  holdPopups(way, () => true);
  // The second half of a double tap, which may have ended the popup, opens no window.
  E.ins.once(EventName.POPUP_EXECUTE_COMPLETE, way, () => timer.callLater(way, end));
}
