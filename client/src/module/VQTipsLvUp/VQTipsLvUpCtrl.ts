import { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { PopupCtrl } from "../popup/PopupCtrl";
import { PopupExecutor } from "../popup/PopupExecutor";
import type { VQTipsLvUpData } from "../Tips/records/gains";

/** Presents the role's new level. */
export class VQTipsLvUpCtrl extends PopupExecutor<VQTipsLvUpData> {
  static get ins(): VQTipsLvUpCtrl {
    return single(VQTipsLvUpCtrl);
  }

  constructor() {
    super(PopupType.VQRoleLvUp);
    E.ins.on(EventName.TIPS_PANEL_CLOSE, this, this.onTipsClosed);
  }

  protected show(record: VQTipsLvUpData): void {
    record.show();
  }

  /** The view ends the popup, unless it has never come. */
  private onTipsClosed(record: unknown): void {
    const running = PopupCtrl.ins.getQueue(PopupType.VQRoleLvUp)?.executor;
    const view = FGUIManager.ins.getPanel(UINameConst.VQTipsLvUpView.uiName);
    if (running && running.data === record && !view) this.finish();
  }
}
