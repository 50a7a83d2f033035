import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQDescribeTbl } from "../../tbl";
import { FGUITipsManager } from "./FGUITipsManager";
import { TipsSelectType } from "./TipsSelectData";

/** Shows a row of `VQDescribe`: how something works. */
export function showRules(id: number): void {
  const row = VQDescribeTbl.getCfg(id);
  if (!row) return console.warn(`VQDescribe has no row ${id}`);
  showRuleText(row.title ?? "", row.text ?? "");
}

/** For rules that stand in a sheet of their own. */
export function showRuleText(title: string, text: string): void {
  const notice = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  notice.type = TipsSelectType.Notice;
  notice.context = title;
  notice.context_next = text;
  notice.show();
}

/** The illustrated pages of a play, by their `type` in `VQGameplayTutorial`. */
export function showTutorial(type: number): void {
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GAME_PLAY_TUTORIAL_VIEW, [true, type]);
}
