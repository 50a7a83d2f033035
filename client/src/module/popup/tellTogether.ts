import { timer } from "../../../../engine";
import { PopupType } from "../../../message/enums";
import { whetherAnswered } from "../../manager/ask";
import { single } from "../../single";
import { holdPopups } from "./besidePopups";
import { PopupCtrl } from "./PopupCtrl";

const CHECK_MS = 50;

/** The claims of one tap whose answers are still to come. */
class OpenClaims extends Set<object> {}

/** One tap takes all that is ready, each by a request of its own. What they bring is one list. */
export function tellTogether(claim: () => void): void {
  const isAnswered = whetherAnswered(claim);
  if (isAnswered()) return;
  const open = single(OpenClaims);
  const tap = {};
  open.add(tap);
  holdPopups(open, () => open.size > 0);
  timer.loop(CHECK_MS, tap, () => {
    if (!isAnswered()) return;
    timer.clearAll(tap);
    open.delete(tap);
    if (open.size === 0) PopupCtrl.ins.joinWaiting(PopupType.Settlement);
  });
}
