import { timer } from "../../../../engine/core";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupCtrl } from "../popup/PopupCtrl";
import { claimableAchievements, CONDITION_EVENTS } from "./goals";

/** The same deed may begin a story or a guide, which would darken the toast. */
const DEED_MS = 400;
/** By then a toast has gone: the next one would take its place unread. */
const TOAST_MS = 3000;

/**
 * Tells of an achievement when it is reached, or when the player is back before the toast: most are
 * reached in a window that covers it. Made once the record is there.
 */
export class AchievementWatch {
  static get ins(): AchievementWatch {
    return single(AchievementWatch);
  }

  private readonly told = new Set(claimableAchievements().map(({ id }) => id));

  constructor() {
    for (const event of [
      ...CONDITION_EVENTS,
      EventName.UI_TOP_PAGE_CHANGED,
      EventName.POPUP_ALL_COMPLETE,
    ])
      E.ins.on(event, this, () => timer.callLater(this, this.look));
  }

  private get untold(): number[] {
    return claimableAchievements().flatMap(({ id }) => (this.told.has(id) ? [] : id));
  }

  private look(): void {
    if (isToastSeen() && !timer.has(this, this.tell) && this.untold.length > 0)
      timer.once(DEED_MS, this, this.tell);
  }

  private tell(): void {
    const [next] = this.untold;
    if (next === undefined || !isToastSeen()) return;
    this.told.add(next);
    timer.once(TOAST_MS, this, this.tell);
    E.ins.event(EventName.VQ_ACHIEVEMENT_REACHED, next);
  }
}

function isToastSeen(): boolean {
  const { VQMainView, VQMainCampsiteView, VQGuideView } = UINameConst;
  const homes: string[] = [VQMainView.uiName, VQMainCampsiteView.uiName];
  const { ins: windows } = FGUIManager;
  const isGuided = windows.getActivePanel(VQGuideView.uiName) !== undefined;
  return homes.includes(windows.topPageName) && !isGuided && !PopupCtrl.ins.isBusy;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_ACHIEVEMENT_REACHED]: [id: number];
  }
}
