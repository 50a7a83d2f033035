import { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQRoleGradeTbl } from "../../tbl";
import { PopupCtrl } from "../popup/PopupCtrl";
import { PopupExecutor } from "../popup/PopupExecutor";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import type { VQTipsLvUpData } from "../Tips/records/gains";

type Rise = readonly [oldLv: number, newLv: number];

/** Presents the role's new level. */
export class VQTipsLvUpCtrl extends PopupExecutor<VQTipsLvUpData> {
  static get ins(): VQTipsLvUpCtrl {
    return single(VQTipsLvUpCtrl);
  }

  /** The number is all that he needs, and the next one comes soon. */
  readonly isGlanced = true;

  constructor() {
    super(PopupType.VQRoleLvUp);
    E.ins.on(EventName.TIPS_PANEL_CLOSE, this, this.onTipsClosed);
    E.ins.on(EventName.VQ_ROLE_GRADE_CHANGED, this, this.onGradeChanged);
  }

  canWait(): boolean {
    return true;
  }

  owes({ oldLv, newLv }: VQTipsLvUpData): [number, Rise] {
    return [newLv, [oldLv, newLv]];
  }

  /** Levels that have risen while popups were held back, as in a fight, or unseen, are told as one rise. */
  join(rises: readonly Rise[]): VQTipsLvUpData {
    return recordOf(rises[0][0], rises[rises.length - 1][1]);
  }

  protected show(record: VQTipsLvUpData): void {
    record.show();
  }

  private onGradeChanged(oldLv: number, newLv: number): void {
    if (newLv > oldLv)
      E.ins.event(EventName.START_POPUP, [PopupType.VQRoleLvUp, recordOf(oldLv, newLv)]);
  }

  /** The view ends the popup, unless it has never come. */
  private onTipsClosed(record: unknown): void {
    const running = PopupCtrl.ins.getQueue(PopupType.VQRoleLvUp)?.executor;
    const view = FGUIManager.ins.getPanel(UINameConst.VQTipsLvUpView.uiName);
    if (running && running.data === record && !view) this.finish();
  }
}

function recordOf(oldLv: number, newLv: number): VQTipsLvUpData {
  const [oldProps, newProps] = [oldLv, newLv].map((lv) => VQRoleGradeTbl.getCfg(lv)?.prop ?? []);
  const record = FGUITipsManager.ins.getData(EventName.VQ_ROLE_LV_UP_TIP);
  return Object.assign(record, { oldLv, newLv, oldProps, newProps });
}
