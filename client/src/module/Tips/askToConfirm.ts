import { timer } from "../../../../engine";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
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
  /** Where nothing else tells it: whoever has accepted less is asked again. */
  price?: number;
  /** Once this is false there is nothing left to decide, and the question goes. */
  holds?: () => boolean;
}

const WATCH_MS = 250;

/** A question with two buttons. `words` are markup: set players' names in with `marked`. */
export function askToConfirm(
  words: string,
  onConfirm: () => unknown,
  { title = "", next = "", yes = "", no = "", layer, price, holds }: QuestionOptions = {},
): void {
  if (layer !== undefined && !DontShowWarnMgr.inst.isLayerNeedShow(layer, price))
    return void (DontShowWarnMgr.inst.accepts() && onConfirm());
  // What a day sells has another price on the next, and need not be bought then.
  const isOfToday = layer !== undefined || price !== undefined;
  const askedAt = ServerTime.serverTime;
  const isOpen = () => (holds?.() ?? true) && (!isOfToday || DateUtil.isToday(askedAt));
  // Between two looks of the watch it may have been decided.
  const confirm = () => void (isOpen() && onConfirm());
  const question = FGUITipsManager.ins.getData(EventName.TIPS_SELECT_VIEW);
  Object.assign(question, { title, context: words, context_next: next });
  Object.assign(question, { btnConfirmName: yes, btnCancelName: no });
  question.dontShowWarnType = layer ?? null;
  question.price = price;
  question.btnConfirmHandle = confirm;
  question.show();
  if (!holds && !isOfToday) return;
  const watch = {};
  timer.loop(WATCH_MS, watch, () => {
    // The next question has the same record.
    const isAsked = !question.isClose && question.btnConfirmHandle === confirm;
    if (isAsked && isOpen()) return;
    timer.clearAll(watch);
    if (isAsked) FGUIManager.ins.closePanel(UINameConst.TipsSelectView.uiName);
  });
}
