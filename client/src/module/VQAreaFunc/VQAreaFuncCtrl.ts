import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";

/** Opens the area function tip for whoever asks. */
export class VQAreaFuncCtrl {
  constructor() {
    E.ins.on(EventName.VQ_AREA_FUNC_OPEN_OR_CLOSE_VIEW, this, (args) =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAreaFuncView, { args, destroyOther: false }),
    );
  }
}
