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

/** Presents the role's new level. */
export class VQTipsLvUpCtrl extends PopupExecutor<VQTipsLvUpData> {
  static get ins(): VQTipsLvUpCtrl {
    return single(VQTipsLvUpCtrl);
  }

  constructor() {
    super(PopupType.VQRoleLvUp);
    E.ins.on(EventName.TIPS_PANEL_CLOSE, this, this.onTipsClosed);
    E.ins.on(EventName.VQ_ROLE_GRADE_CHANGED, this, this.onGradeChanged);
  }

  protected show(record: VQTipsLvUpData): void {
    record.show();
  }

  private onGradeChanged(oldLv: number, newLv: number): void {
    if (newLv <= oldLv) return;
    const [oldProps, newProps] = [oldLv, newLv].map((lv) => VQRoleGradeTbl.getCfg(lv)?.prop ?? []);
    // Levels that have risen while popups were held back, as in a fight, are told as one rise.
    const waiting = PopupCtrl.ins.getQueue(PopupType.VQRoleLvUp)?.executorArr.at(-1);
    if (waiting) return void Object.assign(waiting.data as VQTipsLvUpData, { newLv, newProps });
    const record = FGUITipsManager.ins.getData(EventName.VQ_ROLE_LV_UP_TIP);
    Object.assign(record, { oldLv, newLv, oldProps, newProps });
    E.ins.event(EventName.START_POPUP, [PopupType.VQRoleLvUp, record]);
  }

  /** The view ends the popup, unless it has never come. */
  private onTipsClosed(record: unknown): void {
    const running = PopupCtrl.ins.getQueue(PopupType.VQRoleLvUp)?.executor;
    const view = FGUIManager.ins.getPanel(UINameConst.VQTipsLvUpView.uiName);
    if (running && running.data === record && !view) this.finish();
  }
}
