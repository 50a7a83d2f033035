import { timer } from "../../../../engine/core";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import { FGUIManager } from "../../manager/FGUI";
import type { PVPStartViewC2Em } from "../../VQDefines";

/** The challenger's window has time to close. */
const WAIT_MS = 300;

/** The moment between the server's word and a duel. Nothing is shown in it. */
export function showPVPStartView(
  _otherData: SharedUserData,
  _type: PVPStartViewC2Em,
  cb: () => void,
  _autoClose = true,
): void {
  const { waits } = FGUIManager.ins;
  waits.add(cb);
  timer.once(WAIT_MS, null, () => {
    waits.delete(cb);
    cb();
  });
}
