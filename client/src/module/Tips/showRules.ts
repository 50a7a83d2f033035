import { EventName } from "../../manager/EventName";
import { VQDescribeTbl } from "../../tbl";
import { FGUITipsManager } from "./FGUITipsManager";
import { TipsSelectType } from "./TipsSelectData";

/** Shows a row of `VQDescribe`: how something works. */
export function showRules(id: number): void {
  const row = VQDescribeTbl.getCfg(id);
  if (!row) return console.warn(`VQDescribe has no row ${id}`);
  const notice = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  notice.type = TipsSelectType.Notice;
  notice.context = row.title ?? "";
  notice.context_next = row.text ?? "";
  notice.show();
}
