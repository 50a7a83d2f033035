import { timer } from "../../../../engine/core";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupCtrl } from "../popup/PopupCtrl";
import { claimableAchievements, CONDITION_EVENTS } from "./goals";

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

  private look(): void {
    if (!isToastSeen()) return;
    for (const { id } of claimableAchievements()) {
      if (this.told.has(id)) continue;
      this.told.add(id);
      E.ins.event(EventName.VQ_ACHIEVEMENT_REACHED, id);
    }
  }
}

function isToastSeen(): boolean {
  const { VQMainView, VQMainCampsiteView } = UINameConst;
  const homes: string[] = [VQMainView.uiName, VQMainCampsiteView.uiName];
  return homes.includes(FGUIManager.ins.topPageName) && !PopupCtrl.ins.isBusy;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_ACHIEVEMENT_REACHED]: [id: number];
  }
}
