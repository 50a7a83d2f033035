import type { ResourceRecoveryData } from "../../../message/vq/resourceRecovery";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";

/** Shows what the player has missed. The server has no request for it, so the get buttons do nothing. */
export class VQResRecoveryCtrl {
  static get ins(): VQResRecoveryCtrl {
    return single(VQResRecoveryCtrl);
  }

  open(kind: "exp" | "play", missed: ResourceRecoveryData): void {
    const options = { args: missed, showAni: enumWindowAniType.Scale };
    if (kind === "exp") FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEXPRecoveryView, options);
    else FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPlayResRecoveryView, options);
  }
}
