import { EventName } from "../../manager/EventName";
import { FGUITipsManager } from "./FGUITipsManager";

/** The standard dialog with its usual buttons. `words` are markup. */
export function askToConfirm(words: string, onConfirm: () => void): void {
  const question = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  question.context = words;
  question.btnConfirmHandle = onConfirm;
  question.show();
}
