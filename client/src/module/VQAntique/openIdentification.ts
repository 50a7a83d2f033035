import { EventName } from "../../manager/EventName";
import { FGUITipsManager } from "../Tips/FGUITipsManager";

/** The popup of a piece: a copy that waits is wiped and collected there, a kept one seen in the mirror. */
export function openIdentification(id: number): void {
  const record = FGUITipsManager.ins.getData(EventName.VQ_GET_NEW_ARTIFACT);
  record.id = id;
  record.show();
}
