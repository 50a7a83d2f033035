/*
 * Runs the weekly popup that announces the competition while sign-up is open. A week's number
 * serves as the key for what is owed, and isPointless discards it once it no longer applies. Both
 * ways through show end in finish: at once if the player is busy, otherwise when the preview
 * closes.
 */
import { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupExecutor } from "../popup/PopupExecutor";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { currentWeek, VQGuildGVGMgr } from "./VQGuildGVGMgr";

const views = UINameConst;
/** What may lie over the guild's map without being in use. */
const AROUND_MAP: readonly string[] = [
  views.VQMainView,
  views.VQMainBottomView,
  views.VQNoticeView,
  views.VQExploreLoadingView,
  views.VQGuildWorldView,
].map(({ uiName }) => uiName);

/** Tells whoever comes to the guild's map of the week's competition, unless he is busy there. */
export class VQGuildGVGPreCtrl extends PopupExecutor<undefined> {
  static get ins(): VQGuildGVGPreCtrl {
    return single(VQGuildGVGPreCtrl);
  }

  constructor() {
    super(PopupType.VQGuildGVGPreView);
  }

  owes(): [number, number] {
    const week = currentWeek();
    return [week, week];
  }

  isPointless(week: number): boolean {
    // A key from an earlier week is dropped even if sign-up is open again, since the new week has
    // its own.
    return week !== currentWeek() || !VQGuildMgr.ins.inGuild || !VQGuildGVGMgr.ins.isSignUpOpen;
  }

  protected show(): void {
    const { openingUIArr, pageNameOrderList } = FGUIManager.ins;
    // Panels still opening count as well, so one that is not yet up also makes him busy.
    const isBusy = [...openingUIArr, ...pageNameOrderList].some(
      (name) => !AROUND_MAP.includes(name),
    );
    if (isBusy) return this.finish();
    // Listens before opening, so that no closing of the preview can slip by.
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    this.openView(views.VQGuildGVGPreView, { isCloseOther: false });
  }

  private onPanel(opens: boolean, uiName: string): void {
    if (opens || uiName !== views.VQGuildGVGPreView.uiName) return;
    E.ins.offAllCaller(this);
    this.finish();
  }
}
