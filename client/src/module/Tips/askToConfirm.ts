import { EventName } from "../../manager/EventName";
import { DontShowWarnMgr, type WarnLayerEm } from "./DontShowWarnMgr";
import { FGUITipsManager } from "./FGUITipsManager";

interface QuestionOptions {
  title?: string;
  /** A second, smaller line. */
  next?: string;
  /** What stands on its buttons. */
  yes?: string;
  no?: string;
  /** Offers not to ask this again. Whoever has accepted is not asked. */
  layer?: WarnLayerEm;
}

/** A question with two buttons. `words` are markup: set players' names in with `marked`. */
export function askToConfirm(
  words: string,
  onConfirm: () => unknown,
  { title = "", next = "", yes = "", no = "", layer }: QuestionOptions = {},
): void {
  if (layer !== undefined && !DontShowWarnMgr.inst.isLayerNeedShow(layer)) return void onConfirm();
  const question = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  Object.assign(question, { title, context: words, context_next: next });
  Object.assign(question, { btnConfirmName: yes, btnCancelName: no });
  question.dontShowWarnType = layer ?? null;
  question.btnConfirmHandle = onConfirm;
  question.show();
}
