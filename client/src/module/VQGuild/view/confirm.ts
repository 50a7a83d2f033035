import { escapeMarkup } from "../../../../../engine";
import { EventName } from "../../../manager/EventName";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";

/** Asks before what cannot be undone. The question may hold a player's words. */
export function confirm(question: string, onConfirmed: () => void): void {
  const record = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  record.context = escapeMarkup(question);
  record.btnConfirmHandle = onConfirmed;
  record.show();
}
